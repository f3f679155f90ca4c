// BattleMainPanel: the screen over a battlefield: the round, the time left to choose, the battle's buttons,
// counters of hits and fallen foes, and what a lesson points at. The heroes, the skills and the order of
// turns are parts of their own. It outlives its battle and serves the next one.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/battle/hud/AttackSpeedBox.h"
#include "game/battle/hud/BattleHerosUIMgr.h"
#include "game/battle/hud/BattleSkillPanel.h"
#include "game/battle/hud/FieldHitEffectUIBox.h"
#include "game/battle/hud/IBattleUICallBack.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

class BattleBuffPanel;
class UISpriteLabel;

class BattleMainPanel : public Shared, public IInteractedSysUiCallback {
 public:
  explicit BattleMainPanel(Ref<IBattleUICallBack> callBack);
  void Enable(bool enable) override;  // for a battle, and after it
  void Destroy() override;
  void ResetCamera(Ref<Camera> gameCamera);
  void Update(double time);

  BattleHerosUIMgr& Heros() const { return *m_heros; }
  BattleSkillPanel& Skills() const { return *m_skills; }
  AttackSpeedBox& Order() const { return *m_order; }
  BattleBuffPanel& BuffPanel() const { return *m_buffPanel; }
  FieldHitEffectUIBox& ComboCountBox() const { return *m_comboCountBox; }
  FieldHitEffectUIBox& KillCountBox() const { return *m_killCountBox; }

  void SetEnable(bool enable) { m_battlePanel->SetActive(enable); }
  void Show(const char* part, bool show);
  void SetText(const char* label, const Text& text);
  void ShowHeroUI(bool show);

  // --- The player's turn.
  void ShowSkillIcons(bool show);  // hidden while the heroes fight by themselves
  void HandleAutoFightCmd(bool autoFightFlag);
  void BattleSpeedInfo(int speed);
  void SetRemainAttackTime(int time);  // in real seconds; 0: there is no limit
  void ShowPressArrow(Vec3 pos);       // a ring that closes round the finger

  // --- Lessons. With a target hero it is the one to strike.
  void Guide(const Text& guideContext);
  void SetGuideTarget(Ref<BattleHero> targetHero);

 private:
  void CountDown();
  void ShowPress();
  void ProcessGuide(Ref<GameObject> go);
  void ShowGuideBtns(bool show);

  Ref<IBattleUICallBack> m_callBack;
  Ref<GameObject> m_battlePanel, m_pressTips;
  Ref<BattleHerosUIMgr> m_heros;
  Ref<BattleSkillPanel> m_skills;
  Ref<AttackSpeedBox> m_order;
  Ref<BattleBuffPanel> m_buffPanel;
  Ref<FieldHitEffectUIBox> m_killCountBox, m_comboCountBox;
  Ref<UISpriteLabel> m_remainAttackTimeLabel;
  Ref<Camera> m_gameCamera;

  Ref<BattleHero> m_targetHero;
  Ref<GameObject> m_guideGO;  // what the lesson points at
  bool m_autoFightFlag = false, m_skillShowFlag = false;
  double m_time = 0;
  int m_remainAttackTime = 0;
  double m_attackStartTime = -1;  // -1: the countdown begins with the next update
  double m_pressStartTime = -1;   // -1: nothing is pressed
};
