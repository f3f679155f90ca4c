#include "game/battle/hud/BattleUIMgr.h"

BattleUIMgr::BattleUIMgr(Ref<IBattleUICallBack>, Ref<Camera>) {}

void BattleUIMgr::Update(double) {
  NotBuilt("BattleUIMgr::Update");
}
void BattleUIMgr::Uninitiate() {
  NotBuilt("BattleUIMgr::Uninitiate");
}
void BattleUIMgr::OnApplicationPause(bool) {
  NotBuilt("BattleUIMgr::OnApplicationPause");
}
Ref<UICamera> BattleUIMgr::GetUICamera() const {
  return NotBuilt("BattleUIMgr::GetUICamera");
}
void BattleUIMgr::EnableBattlePanel(bool) {
  NotBuilt("BattleUIMgr::EnableBattlePanel");
}
void BattleUIMgr::SetMainPanelActive(bool) {
  NotBuilt("BattleUIMgr::SetMainPanelActive");
}
void BattleUIMgr::ShowAllUI(bool) {
  NotBuilt("BattleUIMgr::ShowAllUI");
}
void BattleUIMgr::ShowHeroUI(bool) {
  NotBuilt("BattleUIMgr::ShowHeroUI");
}
void BattleUIMgr::ShowSkillIcons(bool) {
  NotBuilt("BattleUIMgr::ShowSkillIcons");
}
void BattleUIMgr::ShowBuffPanel(bool) {
  NotBuilt("BattleUIMgr::ShowBuffPanel");
}
void BattleUIMgr::ShowAutoLock(bool) {
  NotBuilt("BattleUIMgr::ShowAutoLock");
}
void BattleUIMgr::ShowLeftBottomBtns(bool) {
  NotBuilt("BattleUIMgr::ShowLeftBottomBtns");
}
void BattleUIMgr::SetHeroSliderPoolActive(bool) {
  NotBuilt("BattleUIMgr::SetHeroSliderPoolActive");
}
void BattleUIMgr::ShowBattleSpeed(bool) {
  NotBuilt("BattleUIMgr::ShowBattleSpeed");
}
void BattleUIMgr::ShowSkipBattleBtn(bool) {
  NotBuilt("BattleUIMgr::ShowSkipBattleBtn");
}
void BattleUIMgr::ShowWaitForOpposite(bool) {
  NotBuilt("BattleUIMgr::ShowWaitForOpposite");
}
void BattleUIMgr::ShowAddSpeedSkipPanel(bool) {
  NotBuilt("BattleUIMgr::ShowAddSpeedSkipPanel");
}
void BattleUIMgr::ShowSkipOp(bool, Text) {
  NotBuilt("BattleUIMgr::ShowSkipOp");
}
void BattleUIMgr::PlayStartAnimation() {
  NotBuilt("BattleUIMgr::PlayStartAnimation");
}
void BattleUIMgr::DestroyFirstBattle() {
  NotBuilt("BattleUIMgr::DestroyFirstBattle");
}
void BattleUIMgr::HideBothComboAndKillBox() {
  NotBuilt("BattleUIMgr::HideBothComboAndKillBox");
}
void BattleUIMgr::EnableSetting(bool) {
  NotBuilt("BattleUIMgr::EnableSetting");
}
void BattleUIMgr::EnableSound(bool) {
  NotBuilt("BattleUIMgr::EnableSound");
}
void BattleUIMgr::EnableMusic(bool) {
  NotBuilt("BattleUIMgr::EnableMusic");
}
void BattleUIMgr::HandleAutoFightCmd(bool) {
  NotBuilt("BattleUIMgr::HandleAutoFightCmd");
}
void BattleUIMgr::SetFightSpeed(int) {
  NotBuilt("BattleUIMgr::SetFightSpeed");
}
void BattleUIMgr::SetDialogUI(Ref<DialogUIMgr>) {
  NotBuilt("BattleUIMgr::SetDialogUI");
}
void BattleUIMgr::Guide(Text) {
  NotBuilt("BattleUIMgr::Guide");
}
void BattleUIMgr::SetGuideTarget(Ref<BattleHero>) {
  NotBuilt("BattleUIMgr::SetGuideTarget");
}
void BattleUIMgr::SetHeroSpeak(int, Text, float, Callback<>) {
  NotBuilt("BattleUIMgr::SetHeroSpeak");
}
void BattleUIMgr::ShowHeroSpeak(int) {
  NotBuilt("BattleUIMgr::ShowHeroSpeak");
}
void BattleUIMgr::AddHero(int, Ref<BattleHero>) {
  NotBuilt("BattleUIMgr::AddHero");
}
void BattleUIMgr::RemoveClientUnitCmd(int) {
  NotBuilt("BattleUIMgr::RemoveClientUnitCmd");
}
void BattleUIMgr::HandleUnitDeadCmd(int) {
  NotBuilt("BattleUIMgr::HandleUnitDeadCmd");
}
void BattleUIMgr::HandleUnitReviveCmd(int) {
  NotBuilt("BattleUIMgr::HandleUnitReviveCmd");
}
void BattleUIMgr::HandleUnitPropChangeCmd(int, Text, double) {
  NotBuilt("BattleUIMgr::HandleUnitPropChangeCmd");
}
void BattleUIMgr::setUnitPropCmd(int, Text, double) {
  NotBuilt("BattleUIMgr::setUnitPropCmd");
}
void BattleUIMgr::RefreshHp(int, int, int) {
  NotBuilt("BattleUIMgr::RefreshHp");
}
void BattleUIMgr::HandleAddStateCmd(int, Ref<GameClient::SkillState>) {
  NotBuilt("BattleUIMgr::HandleAddStateCmd");
}
void BattleUIMgr::HandleRemoveStateCmd(int, int) {
  NotBuilt("BattleUIMgr::HandleRemoveStateCmd");
}
void BattleUIMgr::HandleStateRoundChangeCmd(int, int, int, int) {
  NotBuilt("BattleUIMgr::HandleStateRoundChangeCmd");
}
void BattleUIMgr::RefreshBuffPanel(Ref<GameClient::SkillBuffData>, List<Ref<GameClient::BuffStateData>>, bool,
                                   Text, Text) {
  NotBuilt("BattleUIMgr::RefreshBuffPanel");
}
void BattleUIMgr::ShowAttack(int, Skill) {
  NotBuilt("BattleUIMgr::ShowAttack");
}
void BattleUIMgr::ShowAttackEndCmd(int, int, Skill) {
  NotBuilt("BattleUIMgr::ShowAttackEndCmd");
}
void BattleUIMgr::HandleUnitAttackEndCmd(int) {
  NotBuilt("BattleUIMgr::HandleUnitAttackEndCmd");
}
void BattleUIMgr::ShowDamage(bool, int, int, int, Ref<GameClient::DamageShowData>, Skill, List<Text>) {
  NotBuilt("BattleUIMgr::ShowDamage");
}
void BattleUIMgr::ShowExtraDamageCmd(int, Ref<GameClient::SDamageInfo>) {
  NotBuilt("BattleUIMgr::ShowExtraDamageCmd");
}
void BattleUIMgr::ShowStateDamageCmd(int, int, Text) {
  NotBuilt("BattleUIMgr::ShowStateDamageCmd");
}
void BattleUIMgr::SetBeatBackSkill(int) {
  NotBuilt("BattleUIMgr::SetBeatBackSkill");
}
void BattleUIMgr::ShowComboBox(int) {
  NotBuilt("BattleUIMgr::ShowComboBox");
}
void BattleUIMgr::ClearComBoBox() {
  NotBuilt("BattleUIMgr::ClearComBoBox");
}
void BattleUIMgr::ShowKillCountBox(int) {
  NotBuilt("BattleUIMgr::ShowKillCountBox");
}
void BattleUIMgr::ShowAddAngry() {
  NotBuilt("BattleUIMgr::ShowAddAngry");
}
void BattleUIMgr::HandleRoundBeginCmd(Text, int) {
  NotBuilt("BattleUIMgr::HandleRoundBeginCmd");
}
void BattleUIMgr::HandleFightPointCmd(bool, int, int, int) {
  NotBuilt("BattleUIMgr::HandleFightPointCmd");
}
void BattleUIMgr::SetRemainAttackTime(int) {
  NotBuilt("BattleUIMgr::SetRemainAttackTime");
}
void BattleUIMgr::ShowWaiting(int, bool) {
  NotBuilt("BattleUIMgr::ShowWaiting");
}
void BattleUIMgr::ShowWaiting(List<int>, bool) {
  NotBuilt("BattleUIMgr::ShowWaiting");
}
void BattleUIMgr::SetCurSkillHeroID(int) {
  NotBuilt("BattleUIMgr::SetCurSkillHeroID");
}
void BattleUIMgr::SetSkils(List<Skill>, Skill) {
  NotBuilt("BattleUIMgr::SetSkils");
}
void BattleUIMgr::SkillAvailable(Skill, int) {
  NotBuilt("BattleUIMgr::SkillAvailable");
}
void BattleUIMgr::SkillSelected(Skill) {
  NotBuilt("BattleUIMgr::SkillSelected");
}
void BattleUIMgr::SetSkillTarget(int, int, List<Ref<GameClient::SSkillTarget>>) {
  NotBuilt("BattleUIMgr::SetSkillTarget");
}
void BattleUIMgr::ClearTarget() {
  NotBuilt("BattleUIMgr::ClearTarget");
}
void BattleUIMgr::HandleCoolDownCmd(Map<int, Map<int, int>>) {
  NotBuilt("BattleUIMgr::HandleCoolDownCmd");
}
void BattleUIMgr::ShowPressArrow(Vec3) {
  NotBuilt("BattleUIMgr::ShowPressArrow");
}
void BattleUIMgr::HideAllSkillTips() {
  NotBuilt("BattleUIMgr::HideAllSkillTips");
}
void BattleUIMgr::ShowLeftPanel(bool) {
  NotBuilt("BattleUIMgr::ShowLeftPanel");
}
void BattleUIMgr::OpenLeft(bool, bool) {
  NotBuilt("BattleUIMgr::OpenLeft");
}
void BattleUIMgr::SetLeftBoxData(List<Ref<LeftBoxUIData>>, Ref<LeftBoxUIData>, bool, bool) {
  NotBuilt("BattleUIMgr::SetLeftBoxData");
}
int BattleUIMgr::GetCurUnitId() const {
  return NotBuilt("BattleUIMgr::GetCurUnitId");
}
int BattleUIMgr::GetNowUnitIndex(int) const {
  return NotBuilt("BattleUIMgr::GetNowUnitIndex");
}
void BattleUIMgr::MoveSpeedBox(int, int, Ref<LeftBoxUIData>, Callback<>) {
  NotBuilt("BattleUIMgr::MoveSpeedBox");
}
void BattleUIMgr::EnableSpeedScrollView(bool) {
  NotBuilt("BattleUIMgr::EnableSpeedScrollView");
}
void BattleUIMgr::ShowSelectBox(int, bool) {
  NotBuilt("BattleUIMgr::ShowSelectBox");
}
void BattleUIMgr::HideAllSelectBox() {
  NotBuilt("BattleUIMgr::HideAllSelectBox");
}
void BattleUIMgr::SetHeroSpeed(List<std::pair<int, double>>) {
  NotBuilt("BattleUIMgr::SetHeroSpeed");
}
void BattleUIMgr::HideHeroSpeed() {
  NotBuilt("BattleUIMgr::HideHeroSpeed");
}
