/*
 * Keeps the state of the daily gift and turns the clicks of its screen into requests. The server's
 * answer comes to handleSelectGiveActivity, which replaces m_date, starts the countdown again and
 * redraws an open screen. Marking an offer changes m_date alone; the server learns of it when
 * SureSelect sends the mark. Enter and Exit create and drop the screen together with its timer and
 * the lobby's fake scene.
 */
#include "game/activities/lots/SelectRewardGaveYouSys.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/activities/lots/SelectRewardGaveYouUI.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/events/LotteryEvents.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"

namespace {

// The position of a name is the number that is sent, so the order must not change.
enum class Operation { Show, Choose, Take, NewOffer, Ask };

void Send(Operation operation, const Text& more = "") {
  // The caller puts the space in front of more: Choose with \" 2\" gives
  // \"commerceAct_singleoperate 56 1 2\".
  VornCore::HandleGMCmd(Str("commerceAct_singleoperate 56 ", ToInt(operation), more));
}

}  // namespace

SelectRewardGaveYouSys::SelectRewardGaveYouSys() {
  On(ServerEvents::handleSelectGiveActivity, &SelectRewardGaveYouSys::handleSelectGiveActivity);
}

void SelectRewardGaveYouSys::Destroy() {
  ServerListener::Destroy();
  Exit();
}

void SelectRewardGaveYouSys::Init() {
  if (!std::exchange(m_isInit, true)) Send(Operation::Ask);
}

void SelectRewardGaveYouSys::Enter() {
  if (m_ui) return;
  // Created before the request, so that the answer finds a screen to fill.
  m_ui = New<SelectRewardGaveYouUI>(this);
  m_timer = TimerHelper::SetRepeatTimer({this, &SelectRewardGaveYouSys::ShowTime}, 1);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  Send(Operation::Show);
}

void SelectRewardGaveYouSys::Exit() {
  m_timer.Stop();
  // Exit also runs when no screen is open, as when the event ends; the scene is then left alone.
  if (!m_ui) return;
  std::exchange(m_ui, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

bool SelectRewardGaveYouSys::HotUpdate() {
  if (m_ui) Send(Operation::Show);
  return static_cast<bool>(m_ui);
}

// The lobby hears of it as well, for its button.
void SelectRewardGaveYouSys::handleSelectGiveActivity(std::int32_t state, std::int64_t secondsLeft,
                                                      std::int64_t, std::int32_t, std::int32_t price,
                                                      std::int32_t, std::int32_t today, std::int32_t tomorrow,
                                                      std::int32_t result, Rewards rewards) {
  m_sysStatue = state;
  if (!m_sysStatue) {
    if (m_ui) Toast(2998);  // "This event is over"
    return Exit();
  }
  // Without rewards the old offer stays, though the new state already counts.
  if (!rewards || !rewards.Count()) return;
  // The mark outlasts the taking of today's gift; after anything else there may be other offers.
  m_date = {price, today, tomorrow, rewards, result == ActivityResult::Done ? m_date.marked : 0};
  m_timeLeft.Start(static_cast<double>(secondsLeft));
  if (result == ActivityResult::Done) {
    // The first entry is today's gift, the one just taken.
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(PubMethod::GetItemNormalData(rewards[0]), true);
  }
  if (m_ui) m_ui->SetData(m_date);
}

void SelectRewardGaveYouSys::ShowTime() {
  if (m_ui) m_ui->SetTheSysCountDown(m_timeLeft.Left());
}

void SelectRewardGaveYouSys::OnClickBtn(theSysBtnType type, int id) {
  switch (type) {
    case theSysBtnType::Close:
      return Exit();
    case theSysBtnType::Refresh:
      return ClickRefresh();
    case theSysBtnType::Select:
      return ClickSelectReward(id);
    case theSysBtnType::GetReward:
      return Send(Operation::Take);
    case theSysBtnType::SureSelect:
      return SureSelect();
  }
}

void SelectRewardGaveYouSys::ClickSelectReward(int reward) {
  // Once tomorrow is settled, a mark could no longer be sent.
  if (m_date.tomorrow != GiftOffer::NotChosen) return Toast(3000);  // "Tomorrow's reward is settled"
  m_date.marked = reward;
  m_ui->SetData(m_date);
}
void SelectRewardGaveYouSys::SureSelect() {
  // Offers count from 1, so a mark of 0 means that none was picked.
  if (m_date.tomorrow != GiftOffer::NotChosen || !m_date.marked)
    return Toast(2999);  // "Choose tomorrow's reward"
  Send(Operation::Choose, Str(" ", m_date.marked));
}
void SelectRewardGaveYouSys::ClickRefresh() {
  // The price is the one from the last answer; a new offer is asked for when TellLack finds
  // nothing missing.
  if (!Terms().Take(GameClient::ECostType_Money, m_date.refreshPrice).TellLack()) Send(Operation::NewOffer);
}
