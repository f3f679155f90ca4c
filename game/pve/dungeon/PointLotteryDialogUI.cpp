/*
 * Shows the prizes in a ring of boxes and runs a light round them to the one that was drawn. Show
 * fills the boxes, StartLottery starts the light as a task of the panel, and RunLight moves it on
 * step by step. Whatever ends the light goes through Stop, which reports the prize to the dialog
 * if a light was on.
 */
#include "game/pve/dungeon/PointLotteryDialogUI.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/pve/dungeon/PointLotteryDialog.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

PointItemBoxUI::PointItemBoxUI(Ref<GameObject> boxGO)
    : m_boxGO(boxGO), m_itemNormalUI(New<ItemNormalUI>(boxGO)) {}

void PointItemBoxUI::Show(Ref<ItemNormalData> data) {
  m_boxGO->SetActive(true);
  m_itemNormalUI->Show(data);
  SetSelected(false);
}
void PointItemBoxUI::SetSelected(bool selected) {
  m_boxGO->Find("Sprite_SelectedBg")->SetActive(selected);
}
void PointItemBoxUI::Hide() {
  m_boxGO->SetActive(false);
}
Ref<ItemNormalData> PointItemBoxUI::GetItemData() const {
  return m_itemNormalUI->DialogData();
}

PointLotteryDialogUI::PointLotteryDialogUI(Ref<GameObject> dialogGO, Ref<PointLotteryDialog> callBack)
    : m_dialogGO(dialogGO), m_dialogPanel(dialogGO->Get<Panel>()), m_callBack(callBack) {
  constexpr int prizes = 14;
  for (int i = 0; i < prizes; ++i)
    m_itemList.Add(New<PointItemBoxUI>(dialogGO->Find(Str("RewardItem", i).View())));
  AddBtnMsg(dialogGO, "Btn_LotteryOne", {this, [this](Ref<GameObject>) { m_callBack->OnLotteryClick(); }});
  AddBtnMsg(dialogGO, "Button_Close", {this, [this](Ref<GameObject>) { m_callBack->OnCloseClick(); }});
}

void PointLotteryDialogUI::ShowButtons(bool show) {
  for (const char* button : {"Btn_LotteryOne", "Button_Close"}) m_dialogGO->Find(button)->SetActive(show);
}
// However the light ends, as when the player is called away, the prize is told.
void PointLotteryDialogUI::Stop() {
  m_dialogPanel->StopAllTasks();
  m_suspense.End();
  ShowButtons(true);
  // The flag is cleared before the call, so a Stop that the dialog causes in answer doesn't report
  // again.
  if (std::exchange(m_isLightOn, false)) m_callBack->OnLotteryShowFinish();
}

void PointLotteryDialogUI::Show(List<Ref<ItemNormalData>> itemDataList, int costPoint, std::int64_t havePoint,
                                Text costSprite, Text decrip) {
  m_dialogGO->SetActive(true);
  Stop();
  for (int i = 0; i < m_itemList.Count(); ++i) {
    // With 10 prizes, boxes 10 to 13 are hidden.
    i < itemDataList.Count() ? m_itemList[i]->Show(itemDataList[i]) : m_itemList[i]->Hide();
  }
  Widgets::SetText(m_dialogGO, "Label_Descrip", decrip);
  m_dialogGO->FindComponent<Sprite>("Sprite_CostType")->SetSpriteName(costSprite);
  // With 30 points and a price of 50 this is "[ff0000]30/50", in red; from 50 points on the colour
  // code is left out.
  Widgets::SetText(m_dialogGO, "Label_Cost",
                   Str(havePoint < costPoint ? "[ff0000]" : "", havePoint, "/", costPoint));
  LookUsable(m_dialogGO->Find("Btn_LotteryOne"), havePoint >= costPoint, "button4");
}

void PointLotteryDialogUI::Hide() {
  Stop();
  m_dialogGO->SetActive(false);
}
void PointLotteryDialogUI::Destroy() {
  Hide();
  ::Destroy(m_dialogGO);
}

void PointLotteryDialogUI::StartLottery(int resultIndex) {
  Stop();
  // Set after Stop, which would otherwise take the new light for a finished one and tell the prize
  // at once.
  m_isLightOn = true;
  m_suspense.Begin();
  ShowButtons(false);
  m_dialogPanel->StartTask({this, [this, resultIndex] { return RunLight(resultIndex); }});
}

// It goes round a few times, slower each time, and its last steps slow down further.
Task PointLotteryDialogUI::RunLight(int resultIndex) {
  constexpr double secondsOfRound = 4, slowerBy = 0.1, pause = 0.5;
  constexpr int lastSteps = 5;
  int count = m_itemList.Count(), rounds = RandomIntIncl(3, 5);
  // Full rounds come first, then the way to the prize: with 14 boxes, 3 rounds and index 2 this is
  // 2 + 28 = 30, and 30 % 14 is 2 again. An index past the boxes ends at the last one.
  int total = std::min(resultIndex, count - 1) + count * (rounds - 1);
  double wait = 0.2;
  for (int step = 0; step <= total; ++step) {
    // Adding count - 1 steps back without going below 0: at step 0 of 14 boxes it darkens box 13.
    m_itemList[(step + count - 1) % count]->SetSelected(false);
    m_itemList[step % count]->SetSelected(true);
    int left = total - step;
    if (left == 0) break;
    // With 14 boxes and 3 rounds a step takes 4 / (4 * 14), about 0.07 seconds, in the first round
    // and 4 / (3 * 14), about 0.1, in the second. The last 5 steps add 0.1 each.
    wait = left > lastSteps ? secondsOfRound / ((rounds - step / count + 1) * count) : wait + slowerBy;
    co_await Seconds(wait);
  }
  co_await Seconds(pause);
  Stop();
}
