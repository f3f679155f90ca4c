// The dialog of StatisticsDialogMgr: two lists, ours and theirs, with a row for each who fought. The numbers
// count up together, so that the longest bar is the last to stop.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class Label;
class NormalCardHeadUI;
class Slider;
struct GameClientDamageInfo;

class AfterStatisticsHero : public Shared {
 public:
  explicit AfterStatisticsHero(Ref<GameObject> panel);
  void Enable(bool enable) { m_panel->SetActive(enable); }
  void SetHero(Ref<GameClientDamageInfo> damage, int maxDamage);  // the second: the most that anyone dealt
  void ResetHero(double time);                                    // counts from 0 again
  void Update(double time);

 private:
  Ref<GameObject> m_panel;
  Ref<NormalCardHeadUI> m_cardHead;
  Ref<Label> m_damageLabel;
  Ref<Slider> m_damageSlider;
  int m_damage = 0, m_maxDamage = 1;
  double m_startTime = -1;  // -1 until the first update
};

class AfterStatistics : public Shared {
 public:
  AfterStatistics(Ref<GameObject> panel, Callback<> close);
  void SetStatistics(Map<int, Ref<GameClientDamageInfo>> damageShow);
  void Enable(bool enable);
  void Update(double time);

 private:
  // The leader stands first, the others as they came.
  struct Team {
    const char *box, *row;
    Ref<GameObject> list = nullptr;
    List<Ref<AfterStatisticsHero>> heros = List<Ref<AfterStatisticsHero>>::New();
  };
  void Fill(Team& team, const List<Ref<GameClientDamageInfo>>& units, int maxDamage);

  Ref<GameObject> m_panel;
  Team m_mine{"MyTeam", "FieldSys/HeroMyTeam"}, m_opponent{"Opponent", "FieldSys/HeroOpponent"};
  double m_time = -1;  // -1 before the first update
};
