// What appears over the board of the travel game for a moment: the end of a journey, the pursuer's hand on
// the player, and what he says.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class TravelBoardScene;

// Won or lost. A touch closes it.
class UIResultPanel : public UIBase {
 public:
  explicit UIResultPanel(Text prefabPath);  // hidden
  void Show(Callback<> closed);

 private:
  Callback<> m_cb;
};

class UIFailDialog : public UIBase {
 public:
  explicit UIFailDialog(Ref<GameObject> parent);  // hidden
  void Show(const TravelBoardScene& scene);
};

class UINpcDialog : public UIBase {
 public:
  explicit UINpcDialog(Ref<GameObject> parent);  // hidden
  void Show(Text text, Ref<GameObject> speaker);
  void Update(const TravelBoardScene& scene);

 private:
  Ref<GameObject> m_target;
  float m_left = 0;  // seconds
};
