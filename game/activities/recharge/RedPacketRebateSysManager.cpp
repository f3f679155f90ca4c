/*
 * Shows a week's red packets and lets the player open them, with the figures coming from the
 * server. show only notes the wish to open and asks for data; OnInfo stores the answer, then
 * builds or redraws the page, or closes it once the stage is neither Collecting nor Opening.
 * Opening a packet sends a command, and OnOpened tells the result and asks for fresh data through
 * show. The page reads the manager's public fields directly, so they must be set before it is
 * drawn.
 */
#include "game/activities/recharge/RedPacketRebateSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "engine/draw/Theme.h"
#include "engine/scene/Task.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RunningActivity.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// The prefab's slots are named "0" to "6". Slots beyond the days that were told are hidden; days
// beyond the seventh would be neither drawn nor counted in the total.
constexpr int slots = 7;

const Theme::Names redPacketLooks{{"shuzi_0", "num_0"}, {"shuzi_1", "num_1"}, {"shuzi_2", "num_2"},
                                  {"shuzi_3", "num_3"}, {"shuzi_4", "num_4"}, {"shuzi_5", "num_5"},
                                  {"shuzi_6", "num_6"}, {"shuzi_7", "num_7"}};

}  // namespace

// --- The page.

class UIRedPacketRebatePanelScript : public Shared {
 public:
  using Manager = RedPacketRebateSysManager;

  explicit UIRedPacketRebatePanelScript(Manager* owner)
      : m_owner(owner), m_root(PubMethod::OnScreen("RedPacketRebateSys/RedPacketRebateSysPanel")) {
    AddBtnMsg(m_root, "Button_Back", {this, [this](Ref<GameObject>) { m_owner->hide(); }});
    BindHelp(m_root, "Button_ShuoMing", "RedPacketRebate");
    for (int i = 0; i < slots; ++i) {
      // The seven day names must be consecutive texts: slot 0 takes 2876 and slot 6 takes 2882.
      constexpr int firstDay = 2876;
      auto slot = m_root->Find(Str(i));
      SetText(slot, "Label_weikai", Str(Lang(firstDay + i), Lang(2884)));  // "is yet to come"
      AddBtnMsg(slot, {this, [=, this](Ref<GameObject>) { m_owner->Open(i); }});
    }
    // The countdown runs on between two answers of the server, so the label is rewritten each
    // second.
    m_second = TimerHelper::SetRepeatTimer({this, &UIRedPacketRebatePanelScript::ShowTime}, 1);
  }
  void Destroy() {
    // If the page is closed while the opening effect still runs, the diamonds are told here;
    // otherwise that message would be lost with the page.
    TellWon();
    std::exchange(m_root, nullptr)->Destroy();
  }

  void Show() {
    // cur_day counts from 1 and today is included in the days that remain: on day 3 of 7 the text
    // below says 7 - 3 + 1 = 5.
    auto days = m_owner->days;
    auto row = getRedPacketRebateData(m_owner->subID);
    // rebate_ is a share, so 0.25 is written as 25 percent. Without a row for subID the line stays
    // empty.
    constexpr float percent = 100;
    // "{0}% of the diamonds that are spent is saved and can be..."
    SetText(m_root, "Label_Description_0", row ? Lang(2885, {row->rebate_ * percent}) : ::Text(""));
    // "{0} more days until the packets open"
    SetText(m_root, "Label_Description_1",
            m_owner->stage == Rebate::Collecting ? Lang(2886, {days.Count() - m_owner->cur_day + 1})
                                                 : ::Text(""));
    std::int64_t total = 0;
    for (int i = 0; i < slots; ++i) {
      m_root->Find(Str(i))->SetActive(i < days.Count());
      if (i >= days.Count()) continue;
      // i counts from 0 and cur_day from 1, so i < cur_day includes today: on day 3 the slots 0, 1
      // and 2 have come. Once the packets can be opened, the whole week has.
      ShowDay(m_root->Find(Str(i)), *days[i], m_owner->stage == Rebate::Opening || i < m_owner->cur_day);
      total += days[i]->money_saved_;
    }
    SetText(m_root, "Label_leiji_num", Str(total));
    ShowTime();
  }

  // The packet opens for a moment before its diamonds show.
  void Reward(std::int64_t diamonds) {
    // Added up and not replaced: if another packet is opened during the effect, the first
    // ShowReward to end tells the sum of both and the later one finds 0.
    m_won += diamonds;
    m_root->Get<Panel>()->StartTask({this, &UIRedPacketRebatePanelScript::ShowReward});
  }

 private:
  static void SetText(const Ref<GameObject>& root, const char* label, const ::Text& text) {
    Widgets::SetText(root, label, text);
  }

  void ShowDay(const Ref<GameObject>& slot, const SRedPacketRebateDayData& day, bool hasCome) {
    // drawed_ counts only in the opening stage; before that a packet is drawn as closed.
    bool isOpened = m_owner->stage == Rebate::Opening && day.drawed_;
    slot->Find("Sprite_yiling")->SetActive(isOpened);
    slot->Find("Sprite_yuan_0")->SetActive(!isOpened);
    slot->Find("Label_yicun")->SetActive(hasCome);
    slot->Find("Sprite_yicun_zuan")->SetActive(hasCome);
    slot->Find("Label_weikai")->SetActive(!hasCome);
    SetText(slot, "Label_yicunNum", hasCome ? Str(day.money_saved_) : ::Text(""));
  }

  void ShowTime() { SetText(m_root, "Label_Time", PubMethod::TimeLeft(m_owner->remainTime.Left())); }

  Task ShowReward() {
    constexpr double opens = 2;
    m_root->Find("Obj_Rebate")->SetActive(true);
    co_await Seconds(opens);
    m_root->Find("Obj_Rebate")->SetActive(false);
    TellWon();
  }
  void TellWon() {
    // Emptied before the dialog opens, so that the same diamonds are not told twice.
    std::int64_t diamonds = std::exchange(m_won, 0);
    if (!diamonds) return;
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
        List<Ref<PlayerReward>>{PlayerReward::Of(ERewardType_Money, 0, diamonds)}, false);
  }

  // The manager holds this page through a Ref and lets go of it in hide, so a plain pointer is
  // enough for the way back.
  Manager* m_owner;
  Ref<GameObject> m_root;
  std::int64_t m_won = 0;  // and not told yet
  Timer m_second;
};

// --- What the server tells.

RedPacketRebateSysManager::RedPacketRebateSysManager() {
  On(ServerEvents::handleRedPacketRebate, &RedPacketRebateSysManager::OnInfo);
  On(ServerEvents::handleDrawRedPacketRebateReward, &RedPacketRebateSysManager::OnOpened);
}

void RedPacketRebateSysManager::Destroy() {
  hide();
  ServerListener::Destroy();
}

void RedPacketRebateSysManager::Init() {
  // exchange returns the old value, so the first call alone sends the request. m_opens stays
  // false, and the answer fills the fields without opening the page.
  if (!std::exchange(m_isAsked, true)) VornCore::HandleGMCmd("getRedPacketRebateInfo");
}

void RedPacketRebateSysManager::OnInfo(std::int32_t newStage, std::int32_t newSubID, std::int32_t newDay,
                                       std::int64_t secondsLeft, List<Day> newDays) {
  stage = newStage;
  subID = newSubID;
  cur_day = newDay;
  days = newDays;
  remainTime.Start(static_cast<double>(secondsLeft));
  // The wish is used up by this answer. Later ones redraw an open page but don't open a closed
  // one.
  bool opens = std::exchange(m_opens, false);
  if (stage != Rebate::Collecting && stage != Rebate::Opening) {
    // The player is told only if the page was open or asked for; the answer to the login request
    // stays silent.
    if (opens || m_panel) Toast(2869);  // "The red packets are over"
    return hide();
  }
  if (opens && !m_panel) {
    m_panel = New<UIRedPacketRebatePanelScript>(this);
    LobbySceneMgr::GetInstance()->ShowSceneFake(true);
    MarkAsSeen(ActivityType_RedPacketRebate);
  }
  if (m_panel) m_panel->Show();
}

void RedPacketRebateSysManager::OnOpened(std::int32_t error, std::int32_t day) {
  static const Map<int, int> refusals = {{Rebate::IsOver, 2869},    // "The red packets are over"
                                         {Rebate::TooEarly, 2870},  // "The red packets can't be opened yet"
                                         {Rebate::IsOpened, 2871},  // "This red packet was opened already"
                                         {Rebate::IsEmpty, 2872},   // "This red packet is empty"
                                         {Rebate::Failed, 2873}};   // "The red packet could not be opened"
  TellAnswer(error, refusals);
  // If the page was closed before the answer came, this must end here: show below would open it
  // again.
  if (!m_panel) return;
  // An error of 0 is success. The amount has to be read now, from the days already known, because
  // show brings a new list. day is the index from 0 that Open sent.
  if (!error && day >= 0 && day < days.Count()) m_panel->Reward(days[day]->money_saved_);
  show();
}

// --- What the player does.

bool RedPacketRebateSysManager::haveRedPoint() {
  // An empty packet or one already opened gives no red point; FindIndex yields a negative number
  // when nothing is left.
  return stage == Rebate::Opening &&
         days.FindIndex([](const Day& day) { return !day->drawed_ && day->money_saved_ > 0; }) >= 0;
}

void RedPacketRebateSysManager::show() {
  m_opens = true;
  VornCore::HandleGMCmd("getRedPacketRebateInfo");
}
void RedPacketRebateSysManager::hide() {
  // Cleared even without a page, so that an answer still on its way does not open one after the
  // player has left.
  m_opens = false;
  if (!m_panel) return;
  std::exchange(m_panel, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

void RedPacketRebateSysManager::Open(int day) {
  if (stage == Rebate::Collecting) return Toast(2874);  // "The red packets can't be opened yet"
  // day is a slot's index from 0. The range is checked before the list is read, and a packet
  // already opened sends nothing. In a stage other than these two the touch has no effect.
  if (stage == Rebate::Opening && day < days.Count() && !days[day]->drawed_)
    VornCore::HandleGMCmd(Str("drawRedPacketRebateReward ", day));
}
