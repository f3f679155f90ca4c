/*
 * Asks the server about the snatch with text commands and hands its answers to the screen. The
 * screen lives from EnterSys to ExitSys, and each answer's handler first checks m_ui, so one that
 * arrives after leaving is dropped. The constructor puts the object into system_, which
 * GetInstance returns, so it must have run before anyone asks for the system.
 */
#include "game/activities/IndianaSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/lots/IndianaUI.h"
#include "game/core/AccountResets.h"
#include "game/core/VornCore.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

namespace {

constexpr int done = 1;

IndianaSys* system_ = nullptr;  // systems live as long as the process
// Cleared by the AtReLogin callback below, so that the next GetInstance sends its request again.
bool isAsked = false;

const AtReLogin forget([] {
  isAsked = false;
  IndianaSys::isShow = false;
});

}  // namespace

IndianaSys::IndianaSys() : SubSysBase(ESubSys::Indiana) {
  system_ = this;
}
IndianaSys::~IndianaSys() = default;

Ref<IndianaSys> IndianaSys::GetInstance() {
  // std::exchange yields the old value while setting the flag, so repeated calls send nothing
  // more.
  if (!std::exchange(isAsked, true)) VornCore::HandleGMCmd("requestSnatchInfo 0");
  return system_;
}

void IndianaSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleSnatchAwardInfoRespone, &IndianaSys::OnInfo);
  On(ServerEvents::handleSnatchBoxRespone, &IndianaSys::OnChest);
  On(ServerEvents::handleSnatchAwardSingleRespone, &IndianaSys::OnOne);
  On(ServerEvents::handleSnatchAwardMultiRespone, &IndianaSys::OnTen);
}

void IndianaSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_ui = New<IndianaUI>();
  MarkAsSeen(ActivityType_Snatch);
  VornCore::HandleGMCmd("requestSnatchInfo 1");
}
void IndianaSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_ui) m_ui->Update();
}
void IndianaSys::ExitSys() {
  // m_ui is already null when Destroy runs, so whatever that sets off finds no screen.
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  SubSysBase::ExitSys();
}

bool IndianaSys::HotUpdate() {
  // Nothing is redrawn here: the answer comes to OnInfo, which fills the screen.
  if (m_ui) VornCore::HandleGMCmd("requestSnatchInfo 1");
  return static_cast<bool>(m_ui);
}

void IndianaSys::OnInfo(Ref<SnatchAwardInfo> info) {
  if (m_ui) m_ui->Show(info);
}

void IndianaSys::OnChest(std::int32_t result, List<Reward> rewards) {
  if (!m_ui) return;
  // Any result but 1 leaves the chest closed and shows its preview.
  if (result != done) return m_ui->PreviewChest();
  m_ui->ChestOpened();
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, nullptr, "Plan1");
}

void IndianaSys::OnOne(std::int32_t result, std::int32_t lucky, std::int32_t isFinal, Reward reward) {
  if (m_ui && result == done) m_ui->Spin({reward}, lucky, isFinal == 1);
}
void IndianaSys::OnTen(std::int32_t result, std::int32_t lucky, std::int32_t isFinal, List<Reward> rewards) {
  if (m_ui && result == done) m_ui->Spin(rewards, lucky, isFinal == 1);
}
