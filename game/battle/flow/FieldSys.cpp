#include "game/battle/FieldSys.h"

#include "game/core/StillToCome.h"
#include "game/ui/pubmethod/Navigation.h"

FieldSys::FieldSys() : SubSysBase(ESubSys::FIELD) {}
FieldSys::~FieldSys() = default;
void FieldSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  StillToCome("FieldSys::EnterSys");
  PubMethod::ToLobby(false);
}
void FieldSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
}
void FieldSys::ExitSys() {
  SubSysBase::ExitSys();
}
void FieldSys::OnApplicationPause(bool) {}
void FieldSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
}
void FieldSys::OnHeroClickSkill(int) {
  NotBuilt("FieldSys::OnHeroClickSkill");
}
void FieldSys::OnAutoFight(bool) {
  NotBuilt("FieldSys::OnAutoFight");
}
void FieldSys::OnSound() {
  NotBuilt("FieldSys::OnSound");
}
void FieldSys::OnMusic() {
  NotBuilt("FieldSys::OnMusic");
}
void FieldSys::OnFinishScene() {
  NotBuilt("FieldSys::OnFinishScene");
}
void FieldSys::OnQuitScene() {
  NotBuilt("FieldSys::OnQuitScene");
}
void FieldSys::OnFightAgain() {
  NotBuilt("FieldSys::OnFightAgain");
}
void FieldSys::OnCounsellorSkill(int) {
  NotBuilt("FieldSys::OnCounsellorSkill");
}
void FieldSys::OnSetSpeed() {
  NotBuilt("FieldSys::OnSetSpeed");
}
void FieldSys::OnPause(bool) {
  NotBuilt("FieldSys::OnPause");
}
void FieldSys::OnDialogFinished(Ref<BattleHero>) {
  NotBuilt("FieldSys::OnDialogFinished");
}
void FieldSys::OnDestoryFirstBattle() {
  NotBuilt("FieldSys::OnDestoryFirstBattle");
}
void FieldSys::SkipOpClick() {
  NotBuilt("FieldSys::SkipOpClick");
}
void FieldSys::ShowStatistics() {
  NotBuilt("FieldSys::ShowStatistics");
}
void FieldSys::ShowUpgrade() {
  NotBuilt("FieldSys::ShowUpgrade");
}
void FieldSys::OnUpgradeBtnEvent(UpgradeSelfBtnType) {
  NotBuilt("FieldSys::OnUpgradeBtnEvent");
}
void FieldSys::SetLeftPanel() {
  NotBuilt("FieldSys::SetLeftPanel");
}
void FieldSys::OnSkipBattle() {
  NotBuilt("FieldSys::OnSkipBattle");
}
void FieldSys::OnDialogFinish() {
  NotBuilt("FieldSys::OnDialogFinish");
}
void FieldSys::OnMouseDown() {}
void FieldSys::OnLongPress(Vec3) {}
void FieldSys::OnShortPress() {}
