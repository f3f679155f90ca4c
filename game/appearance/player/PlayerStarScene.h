// The four constellations of the star chart, one of which is shown: five stars and the lines between them.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class PlayerStarScene : public UIBase {
 public:
  PlayerStarScene(Ref<GameObject> scene, Callback<int> clicked);
  void Refresh(int lit, int constellation, int selected);
  void SetSelect(int selected);  // -1 for none
  void PlayStarActivateParticle(int star);

 private:
  Ref<GameObject> Star(int index) const { return m_shown->Find(Str("StarList", index)); }
  void ShowLine(int index, bool isLit);

  Callback<int> m_clicked;
  Ref<GameObject> m_shown;
};
