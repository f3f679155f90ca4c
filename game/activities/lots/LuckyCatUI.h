// The lucky cat's screen: lights run round it while a number rolls to what it gives.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/activities/lots/LuckyCatSys.h"
#include "game/ui/Countdown.h"
#include "game/ui/Suspense.h"

class Sprite;

class LuckyCatUI : public Shared {
 public:
  explicit LuckyCatUI(Back<LuckyCatSys> owner);
  void Destroy();

  void RefreshUI(Ref<GameClient::FontuneCatInfo> info);
  void showNumEffect(int draw, int diamonds);
  void Update();

 private:
  void OnBuy(Ref<GameObject>);
  void refreshDiamond();
  void ShowDigits();
  void ShowRecords();
  void AddRecord(int diamonds);
  void showNumEffectEnd();

  Back<LuckyCatSys> m_owner;
  Ref<GameObject> m_root;
  std::vector<Ref<Sprite>> m_lights, m_digits;  // the units first
  Ref<GameClient::FontuneCatInfo> m_info;
  Countdown m_timeLeft;
  EachSecond m_second;
  int m_draw = 0;         // the next one
  int m_won = 0;          // what the number rolls to
  double m_rolling = -1;  // seconds since it began; below 0 while it stands
  double m_lightTime = 0;
  int m_light = 0;
  Suspense m_suspense;
};
