// FirstPlace: whoever leads a ranking, as a figure below a ribbon with the name. Its part of the screen is
// the form `firstplace`.
#pragma once

#include "game/social/players/PlayerFigure.h"

class FirstPlace : public Shared {
 public:
  explicit FirstPlace(Ref<GameObject> screen);
  void Show(const Ref<PlayerModelInfoData>& model, const Text& name);
  void ShowNobody();
  void Rest(bool rests);  // while its screen is hidden
  void Destroy();

 private:
  void ShowParts(bool isSomebody);

  Ref<GameObject> m_screen;
  Ref<PlayerFigure> m_figure;
  Ref<PlayerModelInfoData> m_model;  // none: nobody
  bool m_rests = false;
};
