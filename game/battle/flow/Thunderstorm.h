// Thunderstorm: the field punishes all who stand on it. The boss is seen as he calls the lightning down, and it
// strikes one after the other. Its banner (FieldWarnningDialog_GodWrath) names it, and lasts as long.
#pragma once

#include "engine/scene/GameObject.h"

class BattleSceneMgr;
class BattleUIMgr;
class VNCameraMgr;

class Thunderstorm : public Shared {
 public:
  Thunderstorm(Ref<BattleUIMgr> hud, Ref<VNCameraMgr> camera) : m_hud(hud), m_camera(camera) {}
  void SetScene(Ref<BattleSceneMgr> scene) { m_scene = scene; }

  void Break();
  void Update(double time);
  void End();

 private:
  void ShowCaller(const Text& model);

  const Ref<BattleUIMgr> m_hud;
  const Ref<VNCameraMgr> m_camera;
  Ref<BattleSceneMgr> m_scene;
  Ref<GameObject> m_caller;  // as he is drawn, until it strikes
  double m_time = 0, m_strikes = -1;  // -1: it has struck
  bool m_isThere = false;
};
