// The four constellations of the star chart, one of which is shown: five stars and the lines between them.
// One sees it whole, or flies to a star that is touched; beside the stars the sky can be dragged, and a touch
// leads back.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/ui/UIBase.h"

// Lies behind the stars and takes what isn't meant for them.
class SkyDrag : public Component {
 public:
  Listeners<bool> Pressed;
  Listeners<Vec2> Dragged;
  Listeners<> Clicked;

  void OnPress(bool down) override { Pressed(down); }
  void OnDrag(Vec2 pixels) override { Dragged(pixels); }
  void OnClick() override { Clicked(); }
  bool TakesDrags() const override { return true; }

 protected:
  void DropReferences() override;
};

class PlayerStarScene : public UIBase {
 public:
  // Told the star that was touched, or -1 when one goes back.
  PlayerStarScene(Ref<GameObject> scene, Callback<int> clicked);
  void Refresh(int lit, int constellation, int selected);
  void SetSelect(int selected);  // -1 for none
  void PlayStarActivateParticle(int star);
  void MoveToStar(int star);
  bool IsAtStar() const { return m_star >= 0; }
  void Update();  // goes on flying

 private:
  Ref<GameObject> Star(int index) const { return m_shown->Find(Str("StarList", index)); }
  void ShowLine(int index, bool isLit);
  void MoveBack();
  void Drag(Vec2 by);
  void OnPress(bool down);

  Callback<int> m_clicked;
  Ref<GameObject> m_shown, m_sky;
  Ref<SkyDrag> m_background;
  int m_star = -1;         // that one is at
  Vec3 m_place;            // of the sky, where it is going
  float m_way = 0;         // of the finger that is down, in squares of pixels
  bool m_isMoved = false;  // by it
};
