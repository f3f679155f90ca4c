/*
 * Passes messages between the server and the snatching screen. Requests leave as text commands
 * through VornCore::HandleGMCmd, and the answers come back as server events bound in
 * RegisterHandler. The screen lives from EnterSys to ExitSys, so each handler checks m_IndianaUI
 * first and drops an answer that arrives while no screen is open. Entering asks for the state, a
 * button leads through OnBtnClick to a snatch request, and the answer to that sets the screen's
 * light running or its reward dialog showing.
 */
#include "game/activities/lots/IndianaSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/lots/IndianaUI.h"
#include "game/core/AccountResets.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

const AtReLogin forgetSnatch([] { IndianaSys::isShow = false; });

}  // namespace

IndianaSys::IndianaSys() : SubSysBase(ESubSys::Indiana) {}

Ref<IndianaSys> IndianaSys::GetInstance() {
  auto system = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<IndianaSys>();
  // The flag is set in the same step that tests it, so later calls send nothing.
  if (!std::exchange(system->m_isAsked, true)) VornCore::HandleGMCmd("requestSnatchInfo 0");
  return system;
}

void IndianaSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleSnatchAwardInfoRespone, &IndianaSys::RefreshUIInfo);
  On(ServerEvents::handleSnatchBoxRespone, &IndianaSys::BoxRespone);
  On(ServerEvents::handleSnatchAwardSingleRespone, &IndianaSys::SingleRespone);
  On(ServerEvents::handleSnatchAwardMultiRespone, &IndianaSys::MultiRespone);
  On(ServerEvents::handlePlayerLotteryLimitUpdate, &IndianaSys::SetLimitCountVisible);
}

void IndianaSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // The screen is made before the request goes out, so that the answer finds it.
  m_IndianaUI = New<IndianaUI>(Callback<IndianaEventType>(this, &IndianaSys::OnBtnClick));
  MarkAsSeen(ActivityType_Snatch);
  VornCore::HandleGMCmd("requestSnatchInfo 1");
}
void IndianaSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_IndianaUI) m_IndianaUI->Update();
}
void IndianaSys::ExitSys() {
  // The member is emptied before Destroy runs, so nothing that Destroy sets off can reach the
  // dying screen through it.
  if (m_IndianaUI) std::exchange(m_IndianaUI, nullptr)->Destroy();
  SubSysBase::ExitSys();
}

// Help has no branch here, as the screen binds its help button itself.
void IndianaSys::OnBtnClick(IndianaEventType eventType) {
  if (eventType == IndianaEventType::Close) PubMethod::NormalBackToLastSysCall();
  if (eventType == IndianaEventType::One) VornCore::HandleGMCmd("requestSnatchAward 1");
  if (eventType == IndianaEventType::Ten) VornCore::HandleGMCmd("requestSnatchAward 10");
}

bool IndianaSys::HotUpdate() {
  if (m_IndianaUI) VornCore::HandleGMCmd("requestSnatchInfo 1");
  return static_cast<bool>(m_IndianaUI);
}

void IndianaSys::RefreshUIInfo(Ref<SnatchAwardInfo> info) {
  if (m_IndianaUI) m_IndianaUI->RefreshUIInfo(info);
}

void IndianaSys::SetLimitCountVisible() {
  if (m_IndianaUI) m_IndianaUI->SetLimitCountVisible();
}

// The answer names no chest, so both ways rely on the one the screen remembers as touched last: a
// refusal previews its contents, a success marks it as taken and then shows the rewards.
void IndianaSys::BoxRespone(std::int32_t result, List<Reward> rewards) {
  if (!m_IndianaUI) return;
  if (result != ActivityResult::Done) return m_IndianaUI->ShowCenterTip();
  m_IndianaUI->refreshBoxinfo();
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

void IndianaSys::SingleRespone(std::int32_t result, std::int32_t lucky, std::int32_t isFinal, Reward reward) {
  // One reward is wrapped into a list of one, and that count is what makes the screen run its
  // light.
  if (m_IndianaUI && result == ActivityResult::Done)
    m_IndianaUI->SingleRespone({reward}, lucky, isFinal == 1);
}
void IndianaSys::MultiRespone(std::int32_t result, std::int32_t lucky, std::int32_t isFinal,
                              List<Reward> rewards) {
  if (m_IndianaUI && result == ActivityResult::Done) m_IndianaUI->SingleRespone(rewards, lucky, isFinal == 1);
}
