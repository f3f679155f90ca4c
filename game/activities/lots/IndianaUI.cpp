/*
 * Shows the ring of prizes, the lucky value and the chests, and plays the run of the light.
 * RefreshUIInfo stores the server's record in m_saInfo, which the other methods read and also
 * bring up to date after a win. OnSnatch checks the terms and sends the wish to the owner; the
 * answer enters at SingleRespone, which fills m_won. While m_won is filled, snatches and chests
 * are locked and Update moves the light. RefreshRewardInfo ends both kinds of snatch, empties
 * m_won and shows the rewards.
 */
#include "game/activities/lots/IndianaUI.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/common/TaskRewardsPanel.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/LotteryData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// The light goes four full rounds before its last stretch, and near the end each step waits five
// frames longer than the one before.
constexpr int snatchFields = 14, rounds = 4, slowFields = 6, framesSlower = 5;
constexpr int limitOfSnatches = 4;
constexpr float barWidth = 220, lightWidth = 28;  // of the lucky value
// Snatches needed for each chest, by its index. There must be an entry for every child of
// "otherReward", since refreshBoxTimes reads one for each chest.
constexpr int snatchesFor[] = {5, 20, 50, 100, 200};

// Clockwise from the upper left corner, which holds the grand prize.
Vec3 PlaceOfSnatch(int field) {
  // Fields 0 to 5 form the top row, 6 and 7 go down the right side, 8 to 12 run back along the
  // bottom and 13 closes the left side. Field 7 lies at 450, -245 and field 13 at -350, -67.5.
  constexpr float left = -350, top = 110, across = 160, down = 177.5f;
  auto i = static_cast<float>(field);
  return field <= 5    ? Vec3{left + across * i, top, 0}
         : field <= 7  ? Vec3{left + across * 5, top - down * (i - 5), 0}
         : field <= 12 ? Vec3{left + across * (12 - i), top - down * 2, 0}
                       : Vec3{left, top - down, 0};
}

}  // namespace

IndianaUI::IndianaUI(Callback<IndianaEventType> uiEventCall)
    : m_uiEventCall(uiEventCall),
      m_root(PubMethod::OnScreen("IndianaSys/IndianaPanel")),
      m_ring(m_root->Find("rewardItems")) {
  auto close = [this] { m_uiEventCall(IndianaEventType::Close); };
  AddBtnMsg(m_root, "Button_Close", {this, close});
  CloseWith(ActivityType_Snatch, m_root, {this, close});
  AddBtnMsg(m_root, "Btn_one", {this, [this](Ref<GameObject>) { OnSnatch(1); }});
  AddBtnMsg(m_root, "Btn_ten", {this, [this](Ref<GameObject>) { OnSnatch(10); }});
  BindHelp(m_root, "Btn_Help", "duobao");
  auto chests = m_root->Find("otherReward");
  for (int i = 0; i < chests->ChildCount(); ++i) {
    auto chest = New<RewardChest>(chests->Child(i));
    chest->WhenTouched({this, [this, i] { onBoxClick(i); }});
    m_chests.Add(chest);
  }
  // The parts stay hidden until RefreshUIInfo has something to put in them.
  SetUIUNVisible(false);
}

// Whoever leaves while the light runs sees at once what was won.
void IndianaUI::Destroy() {
  // This must come before the root is destroyed, because RefreshRewardInfo still changes objects
  // under it.
  if (m_won) RefreshRewardInfo();
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void IndianaUI::SetUIUNVisible(bool setActive) {
  for (const char* part : {"infopanel", "FixedBG"}) m_root->Find(part)->SetActive(setActive);
}

void IndianaUI::RefreshUIInfo(Ref<SnatchAwardInfo> info) {
  m_saInfo = info;
  SetUIUNVisible(true);
  // Both times come from the server, so the span between them doesn't depend on the clock of the
  // device.
  m_timeLeft.Start(static_cast<double>(info->endTime - info->currentTime));
  auto prizes = Rewards::New();
  // The grand prize goes in first and so gets field 0. The roulette prizes follow until fourteen
  // fields are filled, and any further ones are left out.
  if (info->final_award_item) prizes.Add(info->final_award_item);
  for (auto prize : info->snatch_award_items[SnatchFuncType::fun_roulette]) {
    if (prizes.Count() < snatchFields) prizes.Add(prize);
  }
  m_ring.Show(prizes);
  for (int i = 0; i < prizes.Count(); ++i) {
    m_ring[i]->Icon()->BoxGO()->SetLocalPosition(PlaceOfSnatch(i));
    m_ring[i]->Icon()->nameShow(true);
  }
  Widgets::SetPrice(m_root, "oneDiamondlabel", ECostType_Money,
                    info->snatch_cost_items[SnatchBugType::buy_1]->cost_num);
  Widgets::SetPrice(m_root, "tenDiamondlabel", ECostType_Money,
                    info->snatch_cost_items[SnatchBugType::buy_10]->cost_num);
  refreshBoxTimes();
  SetLuckyNum(info->lucky_value);
  SetLimitCountVisible();
}

void IndianaUI::SetLuckyNum(int lucky) {
  Widgets::SetText(m_root, "LuckyNum", Str(lucky));
  auto most = static_cast<float>(getGlobalVar("SnatchLuckyMax"));
  // A maximum of zero or less gives an empty bar instead of a division by it, and a value above
  // the maximum counts as a full one.
  float share = most > 0 ? std::min(static_cast<float>(lucky) / most, 1.f) : 0;
  auto bar = GetComponentByName<Slider>(m_root, "slider");
  bar->SetValue(share);
  // The light may go 96 to either side, so that its own width stays within the bar. A share of 0.5
  // puts it at 0, while a share of 1 would give 110 and is held at 96.
  constexpr float mostAside = (barWidth - lightWidth) / 2;
  m_root->Find("FXU_Lucky")
      ->SetLocalPosition({std::clamp(barWidth * (share - 0.5f), -mostAside, mostAside), 0, 0});
}

void IndianaUI::SetLimitCountVisible() {
  // A maximum below 1 means that there is no limit: the count is hidden here, and OnSnatch lets
  // any number pass.
  int most = getCheckLotteryLimitMax(limitOfSnatches);
  m_root->Find("banshu")->SetActive(most > 0);
  Widgets::SetText(m_root, "UsedCount", Str(getCheckLotteryLimitCurCnt(limitOfSnatches), "/", most));
}

// --- The chests beside it.

void IndianaUI::refreshBoxTimes() {
  for (int i = 0; i < m_chests.Count(); ++i) {
    // Chests are keyed from 1 in the record but counted from 0 here. A taken chest stays empty
    // whatever the count; of the others, 60 snatches open those for 5, 20 and 50 and leave those
    // for 100 and 200 closed.
    bool isTaken = m_saInfo->snatch_box_reward_states.Find(SnatchFuncType(i + 1)) != 0;
    m_chests[i]->SetState(isTaken                                   ? GiftState::Empty
                          : m_saInfo->snatch_times < snatchesFor[i] ? GiftState::Close
                                                                    : GiftState::Open);
    m_chests[i]->SetValue(snatchesFor[i]);
  }
}

void IndianaUI::onBoxClick(int index) {
  // A chest that is still closed is asked for too, because the server's refusal is what brings up
  // its preview through ShowCenterTip.
  if (!m_saInfo || m_won || m_saInfo->snatch_box_reward_states.Find(SnatchFuncType(index + 1)) != 0) return;
  m_chest = index;
  VornCore::HandleGMCmd(Str("requestSnatchBox ", index + 1));
}
void IndianaUI::refreshBoxinfo() {
  // The stored record is changed by hand, so the chest turns empty without another request for the
  // whole state.
  m_saInfo->snatch_box_reward_states.Set(SnatchFuncType(m_chest + 1), 1);
  refreshBoxTimes();
}
void IndianaUI::ShowCenterTip() {
  if (!m_preview) m_preview = New<TaskRewardsPanel>(m_root);
  auto content = New<TaskRewardsPanelData>();
  // Snatches still missing: a chest for 50 after 42 snatches gives 8, and one already passed gives
  // 0.
  content->actPoint = std::max(snatchesFor[m_chest] - m_saInfo->snatch_times, 0);
  content->rewards =
      PubMethod::GetItemNormalDataList(m_saInfo->snatch_award_items[SnatchFuncType(m_chest + 1)]);
  // "Inside the chest", "Opens after {0} snatches"
  m_preview->ShowTaskRewardsPanel(content, Lang(1604), Lang(1605, {snatchesFor[m_chest]}));
}

// --- To snatch. Nothing else happens while the light runs.

void IndianaUI::OnSnatch(int times) {
  if (!m_saInfo || m_won) return;
  if (!m_timeLeft.Left()) {
    IndianaSys::isShow = false;
    return Toast(1601);  // "The snatching is over"
  }
  int most = getCheckLotteryLimitMax(limitOfSnatches);
  auto price = m_saInfo->snatch_cost_items[times == 1 ? SnatchBugType::buy_1 : SnatchBugType::buy_10];
  constexpr int several = 10741;
  // The whole number must fit under the limit: with 95 of 100 used, one snatch passes but ten
  // don't.
  auto terms = Terms()
                   .Need(most < 1 || getCheckLotteryLimitCurCnt(limitOfSnatches) + times <= most,
                         Lang(times == 1 ? 1602 : 1603))
                   .Take(ECostType_Money, price->cost_num);
  // A single snatch goes ahead unless something is lacking. Ten go through AskToSpend, which gets
  // OnSnatch itself as its callback, so time, limit and price are checked again when it is called.
  if (times == 1
          ? terms.TellLack()
          : !AskToSpend({"snatch", Lang(several, {times})}, terms, {this, [=, this] { OnSnatch(times); }}))
    return;
  // Begun here and ended in RefreshRewardInfo, which both one and ten snatches reach.
  m_suspense.Begin();
  m_uiEventCall(times == 1 ? IndianaEventType::One : IndianaEventType::Ten);
}

void IndianaUI::SingleRespone(Rewards won, int lucky, bool isGrand) {
  SetLuckyNum(lucky);
  m_root->Find("FXU_Lucky_01")->SetActive(true);
  m_won = won;
  m_isGrand = isGrand;
  // LookReady reads m_won, so it has to follow the assignment to turn the buttons off.
  LookReady();
  // Several rewards have no single field to stop on, so they are shown without a run.
  if (won.Count() != 1) return RefreshRewardInfo();
  // Type, number and count must all agree, which tells apart two fields that hold the same item in
  // different amounts.
  int field = m_ring.Things().FindIndex([&](auto& thing) {
    return thing->RewardType == won[0]->reward_type_ && thing->ItemId == won[0]->reward_id_ &&
           thing->ItemCount == static_cast<int>(won[0]->reward_count_);
  });
  m_field = m_wait = 0;
  // A prize that isn't found gives -1 and counts as field 0. Field 3 makes a target of 3 + 14 * 4
  // = 59, and 59 % 14 leads back to 3.
  m_target = std::max(field, 0) + snatchFields * rounds;
  m_root->Find("selectsprite")->SetActive(true);
}

void IndianaUI::LookReady() {
  for (const char* button : {"Btn_one", "Btn_ten"}) SetUsable(m_root->Find(button), !m_won, "button4");
}

void IndianaUI::RefreshRewardInfo() {
  // Emptied first, so that LookReady finds the buttons free again and Update leaves the light
  // alone.
  auto won = std::exchange(m_won, nullptr);
  m_suspense.End();
  LookReady();
  for (const char* light : {"selectsprite", "FXU_Lucky_01"}) m_root->Find(light)->SetActive(false);
  // The count is carried on locally, one for each reward, so that chests can open before the
  // server sends a new state.
  m_saInfo->snatch_times += won.Count();
  refreshBoxTimes();
  SetLimitCountVisible();
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(won, false, nullptr, "Plan1", false, m_isGrand);
}

void IndianaUI::Update() {
  if (m_second.Passes() && m_saInfo)
    Widgets::SetText(m_root, "HourTimeLabel", PubMethod::TimeLeft(m_timeLeft.Left()));
  if (!m_won || m_wait-- > 0) return;
  // The test comes before the step, so the light rests on its target for the full last wait before
  // the dialog opens.
  if (m_field == m_target) return RefreshRewardInfo();
  ++m_field;
  // With six or more fields to go there is no extra wait. Five to go wait 5 frames, one to go
  // waits 25, and the target itself waits 30.
  m_wait = std::max(slowFields - (m_target - m_field), 0) * framesSlower;
  m_root->Find("selectsprite")->SetLocalPosition(PlaceOfSnatch(m_field % snatchFields));
}
