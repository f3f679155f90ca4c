/*
 * Shows the two month cards and keeps the last state that the server sent for each. The
 * constructor subscribes to the events and then asks for the state; OnState and OnCard store the
 * answers, and Draw works from the stored records. Buying leads over to the recharge store,
 * fetching sends a command, and the next OnCard tells whether a fetch succeeded.
 */
#include "game/activities/recharge/ActivityMonthcardSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab monthCardTab({ActivityType_Monthcard}, &ActivityMonthcardSysManager::GetInstance);

const Theme::Names monthCardLooks{{"yueka_weijihuo", "=未使用"}, {"yueka_yijihuo", "=使用中"}};

// These are the server's card ids as well as the sides of the page, so the numbers can't be
// changed freely.
constexpr int left = 1, right = 2;
constexpr std::int64_t secondsOfDay = 86400;

// Whatever isn't the left card counts as the right one, so ids have to be checked beforehand, as
// OnCard does.
const char* SideOf(int card) {
  return card == left ? "Left" : "Right";
}

}  // namespace

ActivityMonthcardSysManager::ActivityMonthcardSysManager()
    : WelfarePage("ActivityMonthcardSys/ActivityMonthcardPanel") {
  On(ServerEvents::HandleMonthCardSysInfoCmd, &ActivityMonthcardSysManager::OnState);
  On(ServerEvents::HandleMonthCardInfoCmd, &ActivityMonthcardSysManager::OnCard);
  // Sent after both handlers are registered, so that even an immediate answer finds them.
  VornCore::HandleGMCmd("getMonthCardSysInfo");
}

void ActivityMonthcardSysManager::Enter(ActivityType type) {
  if (!m_isOpen) return Toast(6);  // "The month cards aren't on offer now"
  // The first visit itself counts as a reason for the red tip, as HaveReward shows. Entering
  // clears it here and tells the other side.
  if (m_isFirstTime || HaveGet()) {
    m_isFirstTime = false;
    VornCore::HandleGMCmd("setIsFirstIn 0");
  }
  WelfarePage::Enter(type);
}

bool ActivityMonthcardSysManager::HaveGet() const {
  for (auto [id, card] : m_MonthcardServerData) {
    if (card->state == RewardState::Reached) return true;
  }
  return false;
}

void ActivityMonthcardSysManager::Build() {
  for (int card : {left, right}) {
    AddBtnMsg(m_root, Str("Btn_", SideOf(card), "_Buy"), {this, [this](Ref<GameObject>) { OnBuy(); }});
    AddBtnMsg(m_root, Str("Btn_", SideOf(card), "_Get"),
              {this, [this, card](Ref<GameObject>) { OnGet(card); }});
  }
}

void ActivityMonthcardSysManager::Draw() {
  ShowIndexTexts("Label_Title", "Label_Description");
  for (int card : {left, right}) {
    // A card of which the server hasn't told yet is skipped, and its widgets stay as they are.
    if (auto data = m_MonthcardServerData.Find(card)) DrawCard(SideOf(card), *data);
  }
}

// Widget names are put together from the side: "Btn_", "Left" and "_Buy" give Btn_Left_Buy. One of
// three widgets shows at a time: buy while the card is open, get while a reward waits, and the
// mark for a fetched reward in the remaining states.
void ActivityMonthcardSysManager::DrawCard(const char* side, const MonthcardServerData& card) {
  auto show = [&](const char* before, const char* behind, bool shows) {
    m_root->Find(Str(before, side, behind))->SetActive(shows);
  };
  auto write = [&](const char* behind, const Text& text) {
    Widgets::SetText(m_root, Str("Label_", side, behind), text);
  };
  bool isBought = card.state != RewardState::Open, isWaiting = card.state == RewardState::Reached;
  GetComponentByName<Sprite>(m_root, Str("Sprite_", side, "_jihuo"))
      ->SetSpriteName(isBought ? "yueka_yijihuo" : "yueka_weijihuo");
  write("_DailyGet", Str(card.daily_getMoney));
  // "{0} days left", "Runs for {0} days"
  write("_DurationTime",
        isBought ? Lang(15, {card.duration / secondsOfDay}) : Lang(10439, {card.sustainDays}));
  show("Btn_", "_Buy", !isBought);
  show("Btn_", "_Get", isWaiting);
  show("Sprite_", "_have", isBought && !isWaiting);
  write("_allGet", Str(card.get_money));
}

// The store is told that the player came for a month card; ChargeSys::OnClose sets the same state
// back to 0.
void ActivityMonthcardSysManager::OnBuy() {
  GoTo(ELimitSystemType_Charge);
  VornCore::HandleGMCmd("setMonthCardRechargeState 1");
}
void ActivityMonthcardSysManager::OnGet(int card) {
  VornCore::HandleGMCmd(Str("getMonthCardRewards ", card));
}

void ActivityMonthcardSysManager::OnState(int state, std::uint8_t isFirstTime) {
  m_isOpen = state == ActivityStatus::IsHeld;
  m_isFirstTime = isFirstTime == 1;
}

// Each message makes a new record instead of changing the old one. That way "before" still holds
// the earlier state when the two are compared.
void ActivityMonthcardSysManager::OnCard(int id, int state, std::int64_t duration, int getMoney, int,
                                         int days, int daily) {
  if (id != left && id != right) return;
  auto card = New<MonthcardServerData>();
  card->id = id;
  card->state = state;
  card->duration = duration;
  card->get_money = getMoney;
  card->sustainDays = days;
  card->daily_getMoney = daily;
  auto before = m_MonthcardServerData.Find(id);
  m_MonthcardServerData.Set(id, card);
  if (!IsShown()) return;
  // The reward box opens on the step from reached to a later state. A repeated message with the
  // later state finds it already in "before" and opens nothing.
  bool wasFetched = before && before->state == RewardState::Reached && state > RewardState::Reached;
  if (wasFetched) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
        List<Ref<PlayerReward>>{PlayerReward::Of(ERewardType_Money, 0, daily)}, false);
  }
  Draw();
}
