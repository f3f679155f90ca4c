/*
 * Carries the requests of the lucky cat's screen to the server and the answers back to it.
 * EnterSys makes the screen and asks for the details, which handleFortueCateDetailInfo hands on; a
 * purchase goes out through OnBtnClick and returns in handleBuyFortueCate, which starts the
 * rolling number. Answers that come while the screen is closed are dropped.
 */
#include "game/activities/lots/LuckyCatSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/LotteryRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/lots/LuckyCatUI.h"
#include "game/core/AccountResets.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/native/events/LotteryEvents.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

const AtReLogin forgetCat([] { LuckyCatSys::isShow = false; });

}  // namespace

LuckyCatSys::LuckyCatSys() : SubSysBase(ESubSys::LuckyCat) {}

Ref<LuckyCatSys> LuckyCatSys::GetInstance() {
  auto system = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<LuckyCatSys>();
  if (!std::exchange(system->m_isAsked, true)) VornCore::HandleGMCmd("requestFortuneCat 0 0");
  return system;
}

void LuckyCatSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleFortueCateDetailInfo, &LuckyCatSys::handleFortueCateDetailInfo);
  On(ServerEvents::handleBuyFortueCate, &LuckyCatSys::handleBuyFortueCate);
}

void LuckyCatSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // The screen has to exist before the request is sent, or the handler would drop the answer.
  m_luckyCatUI = New<LuckyCatUI>(this);
  MarkAsSeen(ActivityType_FortuneCat);
  VornCore::HandleGMCmd("requestFortuneCat 1 0");
}
void LuckyCatSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_luckyCatUI) m_luckyCatUI->Update();
}
void LuckyCatSys::ExitSys() {
  // The screen goes before the base class leaves, and it may still show a pending win while it
  // does.
  DestroyDialog();
  SubSysBase::ExitSys();
}
void LuckyCatSys::DestroyDialog() {
  if (m_luckyCatUI) std::exchange(m_luckyCatUI, nullptr)->Destroy();
}

void LuckyCatSys::OnBtnClick(LuckyCatSysEventType eventType, int draw) {
  if (eventType == LuckyCatSysEventType::BuyClick) {
    // The first number tells the requests apart: 0 for the first question, 1 on entering, 2 to
    // buy. The second is the draw wanted.
    VornCore::HandleGMCmd(Str("requestFortuneCat 2 ", draw));
    PubMethod::PlaySound(AudioType::Sound_LuckyCat);
  }
  if (eventType == LuckyCatSysEventType::Close) {
    PubMethod::NormalBackToLastSysCall();
    // The sound begun by a purchase may still be playing when the screen is left.
    PubMethod::CloseSound({AudioType::Sound_LuckyCat});
  }
}

void LuckyCatSys::handleFortueCateDetailInfo(Ref<FontuneCatInfo> info) {
  if (m_luckyCatUI) m_luckyCatUI->RefreshUI(info);
}
void LuckyCatSys::handleBuyFortueCate(std::int32_t result, std::int32_t, std::int32_t draw,
                                      std::int32_t diamonds) {
  // Just a finished purchase rolls the number; the second value of the answer isn't used.
  if (m_luckyCatUI && result == ActivityResult::Done) m_luckyCatUI->showNumEffect(draw, diamonds);
}
