// The screen of the prayer lots: a draw turns up digit after digit.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/core/GameEvent.h"
#include "game/ui/Suspense.h"

class SortitionSys;

class SortitionSysUI : public Shared {
 public:
  explicit SortitionSysUI(Back<SortitionSys> owner);
  void destory();

  void RefreshInfo();      // the player's numbers, points and place
  void RefreshRankInfo();  // the first three, and the lucky digit
  void InitData();         // what the places bring, prices and times
  void RefreshLeftTime();  // until today's end
  void RefreshPartyLeftTime();
  void DisplayEffect();  // of what was asked for, then the new state

 private:
  void Draw();
  void ShowDigits(const std::string& number);
  void Count(const char* label, int seconds, EventMainType atZero);
  Task DisPlaySortitionEffect();
  void ShowHits();
  Task DisplayRestoreEffect();
  Task SetEffect(Ref<GameObject> spt_luck_num, float waitTime);
  void ShowTips(Ref<GameObject> go, int award);
  void HideTips(Ref<GameObject> go);

  Back<SortitionSys> m_sortitionSys;
  Ref<GameObject> m_sortitionPrefabIns;
  List<Ref<GameClient::SPrayLotsRankAward>> m_awards;
  int m_leftSecond = 0;    // of the daily countdown as it began, until the other one was set by it
  bool m_isShown = false;  // an effect is
  Suspense m_suspense;
};
