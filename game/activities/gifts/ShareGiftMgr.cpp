/*
 * Shows one gift for sharing and follows its state as the server reports it. OnStatus stores the
 * activity's id, times and state, and Draw uses that id to find the rewards and the state to
 * choose a button. A click sends a command and leaves m_state alone; it changes when OnStatus or
 * OnReward runs.
 */
#include "game/activities/gifts/ShareGiftMgr.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "engine/device/Application.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;
using namespace VNCommonFunc;
using State = RewardState::Code;

namespace {

// Passes the function and not an instance, so this line itself makes no page.
const WelfareTab tab({ActivityType_ShareGift}, &ShareGiftMgr::GetInstance);

}  // namespace

ShareGiftMgr::ShareGiftMgr() : NoticePage(3012, "ShareGift/ShareGift") {
  On("HandleShareGiftStatusCmd", &ShareGiftMgr::OnStatus);
  On(ServerEvents::handleShareAGiftStatus, &ShareGiftMgr::OnReward);
}

void ShareGiftMgr::Enter(ActivityType type) {
  VornCore::HandleGMCmd("requestSharedAllInfo");
  NoticePage::Enter(type);
}

void ShareGiftMgr::Build() {
  NoticePage::Build();
  AddBtnMsg(m_root, "Button_NotComplete", {this, [this](Ref<GameObject>) { OnClickGoBtn(); }});
  AddBtnMsg(m_root, "Button_Get",
            {this, [](Ref<GameObject>) { VornCore::HandleGMCmd("requestSharedStatus"); }});
  m_rewards = RewardIcons(m_root->Find("Con_Item"));
}

void ShareGiftMgr::Draw() {
  NoticePage::Draw();
  Widgets::SetText(m_root, "Label_Description", Lang(10067));  // "Share the game and take a reward"
  auto row = getShareAGiftData(m_id);
  // Before OnStatus has set m_id there may be no row; an empty list then stands in for the
  // rewards.
  m_rewards.Show(row ? row->getRewards() : Rewards::New());
  m_root->Find("Button_NotComplete")->SetActive(m_state == State::Open);
  m_root->Find("Button_Get")->SetActive(m_state == State::Reached);
  m_root->Find("Sprite_Complete")->SetActive(m_state == State::Taken);
}

void ShareGiftMgr::OnClickGoBtn() {
  VornCore::HandleGMCmd("serReceiveSharedStatus 1");
  auto row = getShareAGiftData(m_id);
  // The command has already gone out, so a missing row or empty address merely leaves the browser
  // closed.
  if (row && !row->url.IsEmpty()) Application::OpenUrl(row->url.View());
}

void ShareGiftMgr::SetState(int state) {
  // Keeps the cast within the states up to Taken: -1 becomes 0, and a number above Taken becomes
  // Taken.
  m_state = static_cast<State>(std::clamp(state, 0, ToInt(State::Taken)));
}

void ShareGiftMgr::OnStatus(std::int32_t activity, bool isOpen, std::int64_t begin, std::int64_t end,
                            std::int64_t secondsLeft, Rewards, std::int32_t state) {
  m_id = activity;
  TakeTimes(isOpen, begin, end, secondsLeft);
  SetState(state);
}

// Only what was granted is shown as won.
void ShareGiftMgr::OnReward(std::int32_t state) {
  // Must come first, as the next line decides by the clamped m_state.
  SetState(state);
  auto row = m_state == State::Taken ? getShareAGiftData(m_id) : nullptr;
  if (row && row->getRewards().Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(row->getRewards(), false);
}
