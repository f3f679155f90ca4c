/*
 * Builds the arena's screen, passes touches on to IArenaRankEventCall and shows what it is given;
 * it decides nothing about the rules. The constructor creates the panels and binds the buttons,
 * after which the owner pushes counts, prices and boxes in. Whatever takes the place of the wait
 * goes through ShowOnly, which also ends a countdown under way. The boxes over the podiums are
 * kept and reused, and m_areBoxesShown remembers whether they may be seen when new data arrives.
 * After Destroy the screen can't be used again.
 */
#include "game/pvp/arena/ArenaRankSysUI.h"

#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Slider.h"
#include "game/core/VornCore.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

constexpr const char *waitBox = "AttackTimeBox", *refreshBox = "RefreshTimeBox", *buyBox = "NoCountBox",
                     *refreshButton = "Button_Refresh";

}  // namespace

// Members are initialised in the order of their declaration: AddBox needs m_callBack and the
// slider needs m_gameObject, so those two must stay declared before them.
ArenaRankSysUI::ArenaRankSysUI(Ref<IArenaRankEventCall> callBack)
    : m_gameObject(PubMethod::OnScreen("ArenaRankSys/ArenaRankSystem")),
      m_callBack(callBack),
      m_challegeRecordUI(New<ArenaRankChallegeRecordUI>(callBack)),
      m_checkUI(New<ArenaRankCheckUI>()),
      m_rewardPanel(New<ArenaRankRewardPanel>(callBack)),
      m_dailyRewardPanel(New<ArenaRankDailyRewardPanel>(callBack)),
      m_localPlayerUI(AddBox()),
      m_sceneSlider(m_gameObject->FindComponent<Slider>("Slider_SceneMove")) {
  using Call = void (IArenaRankEventCall::*)();
  static const std::pair<const char*, Call> buttons[] = {
      {"Button_Daily", &IArenaRankEventCall::OnShowDailyReward},
      {"Button_Reward", &IArenaRankEventCall::OnShowRankReward},
      {"Button_RankList", &IArenaRankEventCall::OnToRankList},
      {"Button_ChallegeRecord", &IArenaRankEventCall::OnShowBattleRecord},
      {"Button_WorShip", &IArenaRankEventCall::OnOneKeyWarship},
      {refreshButton, &IArenaRankEventCall::OnRefreshRankList},
      {"Button_AddChallegeCount", &IArenaRankEventCall::OnBuyAttackCount},
      {"Button_Back", &IArenaRankEventCall::OnBackBtn}};
  // The method pointer is copied into the closure, because the touch comes long after the loop has
  // ended.
  for (auto [name, call] : buttons)
    AddBtnMsg(m_gameObject, name, {this, [this, call = call] { ((*m_callBack).*call)(); }});
  m_attackReset = New<RefreshTimeDownAndCost>(m_gameObject->Find(waitBox),
                                              Callback<>(this, [this] { m_callBack->OnResetAttack(); }));
  m_refreshReset = New<RefreshTimeDownAndCost>(m_gameObject->Find(refreshBox),
                                               Callback<>(this, [this] { m_callBack->OnResetRefresh(); }));
  m_sceneSlider->changes = {this, [this] { m_callBack->OnSliderValueChange(m_sceneSlider->GetValue()); }};
}

// The panels and boxes are destroyed one by one, as the boxes are put on screen as objects of
// their own. The root goes last.
void ArenaRankSysUI::Destroy() {
  m_challegeRecordUI->Destroy();
  m_checkUI->Destroy();
  m_rewardPanel->Destroy();
  m_dailyRewardPanel->Destroy();
  for (const auto& box : m_playerUILsit) box->Destroy();
  m_playerUILsit.Clear();
  m_localPlayerUI->Destroy();
  ::Destroy(std::exchange(m_gameObject, nullptr));
}

// --- Challenges.

void ArenaRankSysUI::SetRemainCount(Text count) {
  Widgets::SetText(m_gameObject, "Label_CountValue", count);
}

// The tasks are stopped first: a countdown still running could otherwise end later and bring back
// the refresh button over the box chosen now.
void ArenaRankSysUI::ShowOnly(const Ref<GameObject>& box) {
  m_gameObject->Get<Panel>()->StopAllTasks();
  for (const char* name : {waitBox, refreshBox, buyBox, refreshButton})
    m_gameObject->Find(name)->SetActive(m_gameObject->Find(name) == box);
}

void ArenaRankSysUI::ShowBuy(int price) {
  ShowOnly(m_gameObject->Find(buyBox));
  Widgets::SetPrice(m_gameObject, "Label_AddCost", GameClient::ECostType_Money, price);
}
void ArenaRankSysUI::ShowRefresh() {
  ShowOnly(m_gameObject->Find(refreshButton));
}
void ArenaRankSysUI::ShowAttackRemain(int seconds, int price) {
  CountDown(m_attackReset, waitBox, seconds, price);
}
void ArenaRankSysUI::SetRefreshRemain(int seconds, int price) {
  CountDown(m_refreshReset, refreshBox, seconds, price);
}

void ArenaRankSysUI::CountDown(const Ref<RefreshTimeDownAndCost>& box, const char* name, int seconds,
                               int price) {
  // The order matters: ShowOnly stops the panel's tasks and would end the new countdown if it came
  // second.
  ShowOnly(m_gameObject->Find(name));
  m_gameObject->Get<Panel>()->StartTask(
      {this, [=, this] {
         // The closure keeps its own Ref to the box. Price comes before seconds here, the reverse
         // of CountDown; both are int, so a mix-up would compile.
         return box->StartAttackTimeDown(price, seconds, {this, &ArenaRankSysUI::ShowRefresh});
       }});
}

// Both reward buttons have a child named Sprite_Tip, so the search has to start from the button.
void ArenaRankSysUI::ShowDailyRedTips(bool show) {
  m_gameObject->Find("Button_Daily")->Find("Sprite_Tip")->SetActive(show);
}
void ArenaRankSysUI::ShowRankRedTips(bool show) {
  m_gameObject->Find("Button_Reward")->Find("Sprite_Tip")->SetActive(show);
}

// --- The boxes over the podiums.

Ref<ArenaPlayerBoxUI> ArenaRankSysUI::AddBox() {
  return New<ArenaPlayerBoxUI>(PubMethod::OnScreen("ArenaRankSys/ArenaPlayerUIBox"), m_callBack);
}

// Goes only through the boxes in use, so that spare ones aren't brought back with them.
void ArenaRankSysUI::ShowUIBox(bool show) {
  m_areBoxesShown = show;
  for (int i = 0; i < m_boxesInUse; ++i) m_playerUILsit[i]->SetActive(show);
  m_localPlayerUI->SetActive(show);
}

void ArenaRankSysUI::SetPlayerUIList(const List<Ref<ArenaPlayerBoxData>>& boxes) {
  // The pool grows but doesn't shrink: after 5 boxes, a list of 3 gives the last two nullptr, and
  // a later list of 6 adds one.
  m_boxesInUse = boxes.Count();
  while (m_playerUILsit.Count() < m_boxesInUse) m_playerUILsit.Add(AddBox());
  for (int i = 0; i < m_playerUILsit.Count(); ++i)
    m_playerUILsit[i]->Show(i < m_boxesInUse ? boxes[i] : nullptr);
  // Applied again, so that new data doesn't show boxes over an open reward panel.
  ShowUIBox(m_areBoxesShown);
}
void ArenaRankSysUI::SetLocalPlayerUIData(const Ref<ArenaPlayerBoxData>& box) {
  m_localPlayerUI->Show(box);
  m_localPlayerUI->SetActive(m_areBoxesShown);
}

void ArenaRankSysUI::SetPlayerUIPos(int index, Vec3 position) {
  if (index >= 0 && index < m_playerUILsit.Count()) m_playerUILsit[index]->SetPos(position);
}

// Silences the others first, so at most one speaks. With 5 boxes, index 2 is the third box, while
// -1 or 7 means the player's own.
void ArenaRankSysUI::ShowTalk(bool show, int index) {
  for (const auto& box : m_playerUILsit) box->ShowTalk(false);
  bool isOwn = index < 0 || index >= m_playerUILsit.Count();
  m_localPlayerUI->ShowTalk(isOwn && show);
  if (!isOwn) m_playerUILsit[index]->ShowTalk(show);
}

void ArenaRankSysUI::SetSliderValue(float value) {
  m_sceneSlider->SetValue(value);
}
float ArenaRankSysUI::SliderValue() const {
  return m_sceneSlider->GetValue();
}
