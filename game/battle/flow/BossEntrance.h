// BossEntrance: a boss comes as an event. He leaps down before the camera, ink is swept behind him, and his
// name is struck across the screen, while he is seen as he is drawn; nobody else is seen meanwhile. Those who
// come together are seen together, as figures.
// When he begins to rage one sees his eyes, and then how he towers over the heroes (Awakening), or who isn't
// painted on the other side, in flames.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/battle/flow/Awakening.h"

class BattleHero;
class BattleSceneMgr;
class BattleUIMgr;
class VNCameraMgr;

class BossEntrance : public Shared {
 public:
  static constexpr double seconds = 2;  // at any speed of the battle

  BossEntrance(Ref<BattleUIMgr> hud, Ref<VNCameraMgr> camera);
  void SetScene(Ref<BattleSceneMgr> scene) { m_scene = scene; }

  // The battle waits until one has seen those who stand there already; others are still to come.
  void Announce(Callback<> answer);
  void Join(const Ref<BattleHero>& boss);  // he has just come
  void Rage(const Ref<BattleHero>& boss);  // he is weakened, and grows stronger for it
  void Update(double time);
  void Leave();  // the battle is over, whoever comes

 private:
  struct Show {
    const char* screen = "";
    bool isArrival = false;
    double named = 0.3, threatens = 0, lasts = seconds;
    const char *ink = nullptr, *gesture = nullptr, *spell = nullptr;  // of who fights by them
    // The camera: in metres, degrees from straight before him, and pictures.
    float away = 0, eyes = 0, chest = 0, beside = 0, aside = 0;
  };
  void Begin(const Show& show);
  void Look() const;
  void StrikeNames();
  void ShowDrawn();
  void ShowEyes();
  void Threaten();
  void End();

  const Ref<BattleUIMgr> m_hud;
  const Ref<VNCameraMgr> m_camera;
  Ref<BattleSceneMgr> m_scene;
  List<Ref<BattleHero>> m_bosses = List<Ref<BattleHero>>::New();  // who are seen now
  Ref<GameObject> m_screen, m_ink, m_drawn;
  Awakening m_awakening;
  Callback<> m_answer;
  Show m_show = {};
  double m_time = 0, m_begin = 0;
  bool m_isHeld = false;  // the field's picture
};
