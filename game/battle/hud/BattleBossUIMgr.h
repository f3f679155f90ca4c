// BattleBossUIMgr: a boss's frame at the top of the battle's screen: its health in several bars, its states,
// and its skills with the rounds until they are ready. A touch tells what the skills do.
#pragma once

#include "engine/base/Map.h"
#include "game/battle/hud/BossHpUI.h"

class BattleHero;

// The skills of a boss, one below the other. All bosses share it.
class BattleBossSkillTipsDialog : public Shared {
 public:
  explicit BattleBossSkillTipsDialog(Ref<GameObject> dialog);
  void Refresh(const Ref<BattleHero>& boss);
  void Show(bool show);

 private:
  Ref<GameObject> m_dialog, m_list;
};

class BattleBossUIMgr : public Shared {
 public:
  BattleBossUIMgr(Ref<GameObject> frame, Ref<BattleHero> boss, Ref<BattleBossSkillTipsDialog> tips);
  Ref<GameObject> GetFrame() const { return m_frame; }
  Ref<BattleHero> GetBoss() const { return m_boss; }

  void Update(double time) { m_hp->Update(time); }
  void SetHeroHp(double hp, double most) { m_hp->SetHeroHp(static_cast<int>(hp), static_cast<int>(most)); }
  void ShowStates(const List<Text>& icons);
  void HandleCoolDownCmd(const Map<int, int>& roundsLeft);  // by skill

 private:
  Ref<GameObject> m_frame;
  Ref<BattleHero> m_boss;
  Ref<BossHpUI> m_hp;
};
