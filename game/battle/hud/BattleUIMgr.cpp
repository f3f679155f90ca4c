#include "game/battle/hud/BattleUIMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleBuffPanel.h"
#include "game/battle/hud/BattleHerosUIMgr.h"
#include "game/battle/hud/BattleMainPanel.h"
#include "game/battle/hud/FieldHitEffectUIBox.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

BattleUIMgr::BattleUIMgr(Ref<IBattleUICallBack> callBack, Ref<Camera> camera)
    : m_panel(New<BattleMainPanel>(callBack)),
      m_heros(New<BattleHerosUIMgr>(m_panel->GetRoot()->Find("Heroes"), camera)),
      m_setting(
          PubMethod::GetInstanceGObyPath("FieldSys/BattleSetting", VornCore::GetIntance()->GetUICameraGO())),
      m_buffPanel(New<BattleBuffPanel>(m_panel->GetRoot()->Find("BuffPanel"))),
      m_comboCountBox(New<FieldHitEffectUIBox>(m_panel->GetRoot()->Find("ComboCountPanel"), false, 2)),
      m_killCountBox(New<FieldHitEffectUIBox>(m_panel->GetRoot()->Find("KillCountPanel"), false, 2)) {
  HideBothComboAndKillBox();
  m_setting->SetActive(false);
  AddBtnMsg(m_setting, "ContinueBtn", {this, [callBack] { callBack->OnPause(false); }});
  AddBtnMsg(m_setting, "SoundBtn", {this, [callBack] { callBack->OnSound(); }});
  AddBtnMsg(m_setting, "MusicBtn", {this, [callBack] { callBack->OnMusic(); }});
  AddBtnMsg(m_setting, "QuitBtn", {this, [callBack] {
                                     callBack->OnPause(false);
                                     callBack->OnQuitScene();
                                   }});
}

void BattleUIMgr::Update(double time) {
  m_time = time;
  m_heros->Update(time);
  CountDown();
  ShowPress();
}

// In real seconds, however fast the battle goes; it waits while that stands still.
void BattleUIMgr::CountDown() {
  if (m_remainAttackTime <= 0 || Clock::TimeScale() <= 0) return;
  if (m_attackStartTime < 0) m_attackStartTime = m_time;
  int left = m_remainAttackTime - static_cast<int>((m_time - m_attackStartTime) / Clock::TimeScale());
  if (left >= 1) return m_panel->SetText("Label_RemainAttackTime", ToText(left));
  m_remainAttackTime = 0;
}
void BattleUIMgr::Uninitiate() {
  m_panel->Destroy();
  Destroy(m_setting);
}

// Health may have changed meanwhile.
void BattleUIMgr::OnApplicationPause(bool pauseStatus) {
  if (pauseStatus) return;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto numbers = hero->GetHeroEntity()->GetHeroProperty();
    m_heros->SetHp(id, numbers->Get(BattleHeroPropertyType::hp_),
                   numbers->Get(BattleHeroPropertyType::hp_max_));
  }
}

// --- What is shown at all.

void BattleUIMgr::EnableBattlePanel(bool enable) {
  m_panel->GetRoot()->SetActive(enable);
}
void BattleUIMgr::SetMainPanelActive(bool show) {
  m_panel->Show("BattleMainPanel", show);
}
void BattleUIMgr::ShowAllUI(bool show) {
  EnableBattlePanel(show);
}
void BattleUIMgr::ShowHeroUI(bool show) {
  m_panel->Show("Heroes", show);
}
void BattleUIMgr::ShowSkillIcons(bool show) {
  m_panel->ShowSkillIcons(show);
}
void BattleUIMgr::ShowBuffPanel(bool show) {
  m_buffPanel->Show(show);
}
void BattleUIMgr::ShowAutoLock(bool show) {
  m_panel->Show("Sprite_Lock", show);
}
void BattleUIMgr::ShowLeftBottomBtns(bool show) {
  m_panel->Show("LeftBottomBtns", show);
}
void BattleUIMgr::SetHeroSliderPoolActive(bool show) {
  ShowHeroUI(show);
}
void BattleUIMgr::ShowBattleSpeed(bool show) {
  m_panel->Show("Button_BattleSpeed", show);
}
void BattleUIMgr::ShowSkipBattleBtn(bool show) {
  m_panel->Show("Button_Skip", show);
}
void BattleUIMgr::ShowWaitForOpposite(bool show) {
  m_panel->Show("Label_WaitForOpposite", show);
}
void BattleUIMgr::ShowAddSpeedSkipPanel(bool show) {
  m_panel->Show("SkipShowPanel", show);
}
void BattleUIMgr::ShowSkipOp(bool show, Text text) {
  m_panel->SetText("Label_SkipOp", text);
  m_panel->Show("Btn_SkipOp", show);
}
void BattleUIMgr::PlayStartAnimation() {
  EnableBattlePanel(true);
  m_panel->CountUp("StartBanner", "開戦！");
}
void BattleUIMgr::DestroyFirstBattle() {}
void BattleUIMgr::HideBothComboAndKillBox() {
  m_comboCountBox->Hide(true);
  m_killCountBox->Hide(true);
}

// --- Settings.

void BattleUIMgr::EnableSetting(bool enable) {
  if (m_setting) m_setting->SetActive(enable);
}
void BattleUIMgr::EnableSound(bool on) {
  m_setting->Find("SoundBtn")->FindComponent<Label>("Label")->SetText(on ? "効果音 オン" : "効果音 オフ");
}
void BattleUIMgr::EnableMusic(bool on) {
  m_setting->Find("MusicBtn")->FindComponent<Label>("Label")->SetText(on ? "音楽 オン" : "音楽 オフ");
}
void BattleUIMgr::HandleAutoFightCmd(bool autoFightFlag) {
  m_panel->SetAutoFight(autoFightFlag);
  if (autoFightFlag) ClearTarget();
}
void BattleUIMgr::SetFightSpeed(int speed) {
  m_panel->SetText("Label_BattleSpeed", Str("x", speed));
}

// --- Stories and lessons.

void BattleUIMgr::SetDialogUI(Ref<DialogUIMgr>) {}
void BattleUIMgr::Guide(Text) {
  NotBuilt("BattleUIMgr::Guide");
}
void BattleUIMgr::SetGuideTarget(Ref<BattleHero>) {}
void BattleUIMgr::SetHeroSpeak(int id, Text str, float time, Callback<> callback) {
  m_heros->SetSpeech(id, str, time, callback);
}
void BattleUIMgr::ShowHeroSpeak(int id) {
  m_heros->ShowSpeech(id);
}

// --- Units.

void BattleUIMgr::AddHero(int heroID, Ref<BattleHero> hero) {
  m_heros->AddHero(heroID, hero);
}
void BattleUIMgr::RemoveClientUnitCmd(int heroID) {
  m_heros->RemoveHero(heroID);
}
void BattleUIMgr::HandleUnitDeadCmd(int) {}
void BattleUIMgr::HandleUnitReviveCmd(int) {}
void BattleUIMgr::HandleUnitPropChangeCmd(int heroID, Text propName, double proVal) {
  setUnitPropCmd(heroID, propName, proVal);
}
void BattleUIMgr::setUnitPropCmd(int unit_id, Text prop_name, double prop_val) {
  if (prop_name == "hp_") m_heros->SetHp(unit_id, prop_val, -1);
  if (prop_name == "hp_max_") m_heros->SetHp(unit_id, -1, prop_val);
}
void BattleUIMgr::RefreshHp(int heroId, int hp, int maxhp) {
  m_heros->SetHp(heroId, hp, maxhp);
}
void BattleUIMgr::HandleAddStateCmd(int targetID, Ref<GameClient::SkillState> state) {
  m_heros->AddState(targetID, state);
}
void BattleUIMgr::HandleRemoveStateCmd(int targetID, int stateID) {
  m_heros->RemoveState(targetID, stateID);
}
void BattleUIMgr::HandleStateRoundChangeCmd(int, int, int, int) {}
void BattleUIMgr::RefreshBuffPanel(Ref<GameClient::SkillBuffData> buff,
                                   List<Ref<GameClient::BuffStateData>> states, bool showHp, Text name,
                                   Text element) {
  m_buffPanel->Refresh(buff, states, showHp, name, element);
}

// --- Attacks.

void BattleUIMgr::ShowAttack(int attackHeroID, Skill skillData) {
  m_heros->SetTargets(nullptr);
  m_heros->ShowSkill(attackHeroID, skillData->skillName_);
}
void BattleUIMgr::ShowAttackEndCmd(int, int, Skill) {
  m_heros->HideSkills();
}
void BattleUIMgr::HandleUnitAttackEndCmd(int) {}
void BattleUIMgr::ShowDamage(bool isMyteamAttacker, int attackerID, int targetID, int,
                             Ref<GameClient::DamageShowData> damage, Skill, List<Text> attackedStates) {
  m_heros->ShowDamage(targetID, damage->damage_info_, false);
  m_heros->ShowNumber(attackerID, damage->damage_info_->damage_back_);
  m_heros->ShowNumber(attackerID, -damage->damage_info_->absorb_hp_);
  for (int i = 0; attackedStates && i < attackedStates.Count(); ++i) {
    m_heros->ShowText(targetID, attackedStates[i], {0.8f, 0.85f, 0.9f, 1});
  }
  if (isMyteamAttacker) {
    ShowComboBox(damage->damage_info_->combo_count_);
  } else {
    ClearComBoBox();
  }
}
void BattleUIMgr::ShowExtraDamageCmd(int, Ref<GameClient::SDamageInfo> damage) {
  m_heros->ShowNumber(damage->target_id_, damage->damage_sum_);
  ShowComboBox(damage->combo_count_);
}
void BattleUIMgr::ShowStateDamageCmd(int unitID, int damage, Text damage_str) {
  m_heros->ShowText(unitID, damage_str, {0.96f, 0.3f, 0.1f, 1});
  m_heros->ShowNumber(unitID, damage);
}
void BattleUIMgr::SetBeatBackSkill(int attackerID) {
  m_heros->ShowText(attackerID, "反撃", {1, 0.87f, 0, 1});
}
void BattleUIMgr::ShowComboBox(int count) {
  m_comboCountBox->SetCount(count, true);
}
void BattleUIMgr::ClearComBoBox() {
  m_comboCountBox->ClearCount();
}
void BattleUIMgr::ShowKillCountBox(int count) {
  m_killCountBox->SetCount(count, true);
}
void BattleUIMgr::ShowAddAngry() {}

// --- Rounds and the player's turn.

void BattleUIMgr::HandleRoundBeginCmd(Text roundCount, int) {
  m_panel->SetText("Label_CurRound", Str("第", roundCount, "ターン"));
  ClearComBoBox();
}
void BattleUIMgr::HandleFightPointCmd(bool localTeam, int fightPoint, int, int) {
  if (localTeam) m_panel->SetRage(fightPoint);
}
void BattleUIMgr::SetRemainAttackTime(int time) {
  m_remainAttackTime = time;
  m_attackStartTime = -1;
  m_panel->SetText("Label_RemainAttackTime", ToText(time));
  m_panel->Show("Label_RemainAttackTime", time > 0);
}
void BattleUIMgr::ShowWaiting(int id, bool show) {
  m_heros->ShowWaiting(id, show);
}
void BattleUIMgr::ShowWaiting(List<int> idList, bool show) {
  for (int id : idList) m_heros->ShowWaiting(id, show);
}
void BattleUIMgr::SetCurSkillHeroID(int heroID) {
  m_panel->SetCurSkillHeroID(heroID);
}
void BattleUIMgr::SetSkils(List<Skill> skills, Skill defaultSkill) {
  m_panel->SetSkils(skills, defaultSkill);
}
void BattleUIMgr::SkillAvailable(Skill skill, int available) {
  m_panel->SkillAvailable(skill, available);
}
void BattleUIMgr::SkillSelected(Skill skill) {
  m_panel->SkillSelected(skill);
}
void BattleUIMgr::SetSkillTarget(int, int, List<Ref<GameClient::SSkillTarget>> targets) {
  m_heros->SetTargets(targets);
}
void BattleUIMgr::ClearTarget() {
  m_heros->SetTargets(nullptr);
}
void BattleUIMgr::HandleCoolDownCmd(Map<int, Map<int, int>> roundsLeft) {
  m_panel->HandleCoolDownCmd(roundsLeft);
  m_heros->HandleCoolDownCmd(roundsLeft);
}
void BattleUIMgr::HideAllSkillTips() {
  m_heros->HideBossTips();
}

// A ring that closes round the finger.
void BattleUIMgr::ShowPressArrow(Vec3 screenPos) {
  constexpr float overTheFinger = 50;
  auto ring = m_panel->GetRoot()->Find("PressTips");
  auto camera = VornCore::GetIntance()->GetUICameraGO()->Get<Camera>();
  if (!ring || !camera) return;
  ring->SetPosition(camera->ScreenToWorld(screenPos));
  ring->SetLocalPosition(Vec3{ring->LocalPosition().x, ring->LocalPosition().y + overTheFinger, 0});
  m_pressStartTime = m_time;
  ring->SetActive(true);
}
void BattleUIMgr::ShowPress() {
  constexpr double length = 0.3;
  if (m_pressStartTime < 0) return;
  double part = (m_time - m_pressStartTime) / length;
  m_panel->GetRoot()->FindComponent<Sprite>("Tips_Arrow")->SetFill(static_cast<float>(std::min(part, 1.)));
  if (part < 1) return;
  m_pressStartTime = -1;
  m_panel->Show("PressTips", false);
}

// --- The order in which heroes act.

void BattleUIMgr::ShowLeftPanel(bool show) {
  m_panel->Show("AttackSpeedBox", show);
}
void BattleUIMgr::OpenLeft(bool open, bool) {
  m_panel->Show("Sprite_SpeedBg", open);
}
void BattleUIMgr::SetLeftBoxData(List<Ref<LeftBoxUIData>> waiting, Ref<LeftBoxUIData> current, bool, bool) {
  m_panel->SetOrder(waiting, current);
}
int BattleUIMgr::GetCurUnitId() const {
  return m_panel->GetCurUnitId();
}
int BattleUIMgr::GetNowUnitIndex(int unitId) const {
  return m_panel->GetNowUnitIndex(unitId);
}
void BattleUIMgr::MoveSpeedBox(int, int, Ref<LeftBoxUIData>, Callback<> finishCall) {
  finishCall();
}
void BattleUIMgr::EnableSpeedScrollView(bool) {}
void BattleUIMgr::ShowSelectBox(int, bool) {}
void BattleUIMgr::HideAllSelectBox() {}
void BattleUIMgr::SetHeroSpeed(List<std::pair<int, double>>) {}
void BattleUIMgr::HideHeroSpeed() {}
