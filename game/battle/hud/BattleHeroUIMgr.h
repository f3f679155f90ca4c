// BattleHeroUIMgr: what floats over a hero in a battle. A wound shows at once, and a grey bar drains after
// it. Those of a great skill are seen when the field is.
#pragma once

#include "game/battle/hud/BattleUnitUI.h"

class Slider;

class BattleHeroUIMgr : public BattleUnitUI {
 public:
  BattleHeroUIMgr(Ref<ResourcePool> heroUIPool, Ref<GameObject> parent, Ref<Camera> gameCamera,
                  Ref<BattleHero> hero, Ref<HeroSpeakDialog> speakDialog);

  void Place() override;
  void Update(double time) override;
  void ShowHeroUI(bool show) override;  // never while the hero is dead
  void RemoveHero() override;

  void SetHeroHp(int curHp, int totalHp) override;
  void HideField(bool isHidden) override;
  void SetDamage(int damage) override { SetHeroHp(m_curHP - damage, m_totalHP); }
  void ShowAttack(const Ref<GameClient::SSkillData>& skill) override;
  void HideAttack() override { m_skillEffect->SetActive(false); }
  void HandleUnitAttackEndCmd() override;
  void RecyclePopups() override;
  void ShowAddAngry(int amount) override;

  void SetSkillTarget(const Ref<GameClient::SSkillTarget>& target) override;
  void ClearTarget() override;
  bool IsChosenAt(Vec3 point) const override;
  void ShowWaiting(bool show) override;
  void SetSpeed(int place) override;
  void HideSpeed() override;

 private:
  BattleHeroUIMgr(Ref<ResourcePool> heroUIPool, Ref<GameObject> heroUI, Ref<HeroSpeakDialog> speakDialog);
  void ReadHpAtOnce() override;
  void SetBars(int green, int grey);
  void KeepSkillInSight();

  Ref<ResourcePool> m_heroUIPool;  // where the tree came from, and goes back to
  Ref<GameObject> m_heroUI, m_heroUIHidable, m_waiting, m_heroSliderBg, m_skillEffect, m_speedGO;
  Ref<Slider> m_HPSliderGreen, m_HPSliderGray;
  Ref<Sprite> m_arrow;
  int m_curHP = 0, m_preHP = 0, m_totalHP = 1;  // now, before the last change, at most
  int m_curHPGray = 0;
  int m_keptHP = 0;         // from which it falls
  double m_fallsFrom = -1;  // then, by the clock
  int m_defaultSkillID = 0;
  static constexpr float skillUp = 70;
  Vec3 m_calledAt;                      // there he was when he called out his skill,
  Vec3 m_skillPlace = {0, skillUp, 0};  // and its name over him, higher where others are told of
};
