// BattleHerosUIMgr: what the screen tells of each unit of a battle, by the unit's id. Up to three bosses have
// frames at the top, in the order in which they stand; everybody else carries it over the head. Ids that are
// unknown here are harmless.
#pragma once

#include "game/battle/hud/BattleBossUIMgr.h"

class BattleHerosUIMgr : public Shared {
 public:
  BattleHerosUIMgr(Ref<GameObject> battlePanel, Callback<Ref<GameObject>> guideEvent);
  void ResetCamera(Ref<Camera> gameCamera) { m_gameCamera = gameCamera; }  // of the units that come now
  void Update(double time);
  void ExitHide();  // the battle has ended: all units go
  void Uninitiate();

  void AddHero(int heroID, Ref<BattleHero> hero);
  void RemoveClientUnitCmd(int heroID);
  void HandleUnitDeadCmd(int heroId);
  void HandleUnitReviveCmd(int heroId);

  // Its own operations (BattleUnitUI), where there is such a unit.
  template <class... Args, class... Given>
  void Tell(int id, void (BattleUnitUI::*operation)(Args...), Given&&... arguments) {
    if (auto unit = m_units.Find(id)) (unit.Get()->*operation)(std::forward<Given>(arguments)...);
  }
  template <class... Args, class... Given>
  void TellAll(void (BattleUnitUI::*operation)(Args...), const Given&... arguments) {
    for (auto unit : m_units.Values()) (unit.Get()->*operation)(arguments...);
  }

  // --- What concerns several units.
  void ShowDamage(int attackerID, int targetID, int relation, const Ref<GameClient::DamageShowData>& damage,
                  const Ref<GameClient::SSkillData>& raiseSkill, const List<Text>& attackedStates);
  void SetSkillTarget(const List<Ref<GameClient::SSkillTarget>>& targets);  // the others are none
  bool Breaks(int id, int damage) const;                                    // one of a boss's bars
  int ChosenAt(Vec3 point) const;                                           // -1: nobody
  void HandleCoolDownCmd(const Map<int, Map<int, int>>& heroCoolDown);      // by unit, then by skill
  void SetHeroSpeed(const List<std::pair<int, double>>& speeds);            // in the order in which they act
  void SetHeroSliderPoolActive(bool show);
  void ShowSpeeches(bool show);  // those that are hidden wait
  void FadeBossPanel(float seconds, float alpha);
  void HideAllSkillTips();

 private:
  void AddBoss(int heroID, const Ref<BattleHero>& boss);
  void ResetBossPanel();
  Ref<HeroSpeakDialog> MakeSpeakDialog();

  Ref<GameObject> m_heroSliders, m_speakDialogParent, m_bossPanel;
  Ref<Camera> m_gameCamera;
  Ref<ResourcePool> m_heroUIPool;
  BattleBossUIMgr::Layouts m_bossLayouts;
  Ref<BattleBossSkillTipsDialog> m_bossSkillTips;
  std::array<Ref<BattleBossUIMgr>, 3> m_bossUI;  // in the order in which they come

  Map<int, Ref<BattleUnitUI>> m_units = Map<int, Ref<BattleUnitUI>>::New();
  Map<int, Ref<BattleHero>> m_bosses = Map<int, Ref<BattleHero>>::New();
  Map<int, int> m_bossHPIdxMap = Map<int, int>::New();  // of each boss: its place in m_bossUI
  bool m_isSkipping = false;                            // every second update of the bars is left out
};
