/*
 * Shows chests that cost money, a single one or all those of a sweep, and leaves opening and
 * closing to the callback. In a sweep SetData first works out price and state of the bulk buttons
 * from the whole list, then fills the chests. A bulk press has to pass AskToSpend before the
 * callback hears of it. Counts and prices on screen change only when new data is set.
 */
#include "game/pve/expedition/ExpeditionPayBoxes.h"

#include "abi/ItemEnums.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;
using GameClient::ERewardType_Money;

namespace {

// Entry i belongs to child i of Bottom_Btns, so that object needs a child for each entry.
constexpr int btnTimesArray[] = {1, 2, 5, 10};
constexpr Color emptied = {0.45f, 0.45f, 0.45f, 1};
const Color canOpen = Color::FromHex("f5f5f5"), cannotOpen = Color::FromHex("8796a2");

}  // namespace

// --- One by itself.

ExpeditionPayBoxUI::ExpeditionPayBoxUI(Ref<IExpeditionUICallBack> callBack)
    : UIBase("ExpeditionSys/ExpeditionPayBox") {
  // Both handlers are bound once and read m_data at the moment of the press, so they act on the
  // chest last set. Before there is data a press does nothing.
  auto open = [=, this] {
    if (callBack && m_data) callBack->OnOpenPayBox(m_data->nodeId, m_data->boxId, m_data->costMoney);
  };
  auto close = [=, this] {
    if (callBack && m_data) callBack->OnClosePayBox(m_data->nodeId, m_data->boxId);
  };
  AddBtnMsg(m_root, "Btn_Open", {this, open});
  AddBtnMsg(m_root, "Btn_Close", {this, close});
}

// The data must not be null, since the price is read from it.
void ExpeditionPayBoxUI::SetData(Ref<ExpeditionPayBoxItemData> data) {
  Enable(true);
  m_data = data;
  Widgets::SetPrice(m_root, "Label_CostMoney", GameClient::ECostType_Money, data->costMoney);
}

// --- Among others.

ExpeditionPayBoxItemUI::ExpeditionPayBoxItemUI(Ref<GameObject> box) : m_root(box) {
  // An emptied chest still reports the press; the callback gets its data, counts included.
  AddBtnMsg(box, "Sprite_Box", {this, [this] {
                                  if (m_callBack) m_callBack->OnClickPayBox(m_data);
                                }});
}
// The callback comes with the data because the row is constructed from its object alone.
void ExpeditionPayBoxItemUI::Show(Ref<ExpeditionPayBoxItemData> data, Ref<IExpeditionUICallBack> callBack) {
  m_data = data;
  m_callBack = callBack;
  // "Opened {0}/{1}"
  Widgets::SetText(m_root, "Label_OpenTimes", Lang(551, {data->usedTimes, data->maxTimes}));
  // At 2 of 3 openings the chest keeps its full colour, at 3 of 3 it turns grey.
  m_root->FindComponent<Sprite>("Sprite_Box")
      ->SetColor(data->usedTimes < data->maxTimes ? Color{1, 1, 1, 1} : emptied);
}

ExpeditionPayBoxInMopupBtnAndCostUI::ExpeditionPayBoxInMopupBtnAndCostUI(Ref<GameObject> place, int times,
                                                                         Ref<IExpeditionUICallBack> callBack)
    : m_root(place), m_callBack(callBack), m_times(times) {
  Widgets::SetText(place, "Label_BtnName", Str(Lang(549), times, Lang(550)));  // "Each", "times"
  AddBtnMsg(place, "Btn_Open", {this, [this] { Open(); }});
}
// Passes itself to AskToSpend as the step to take up again, and goes on only if the answer is
// true. Each run reads m_cost afresh, so the price last set is the one that counts.
void ExpeditionPayBoxInMopupBtnAndCostUI::Open() {
  // "Chests are opened {0} times"
  if (AskToSpend({"expedition", Lang(10707, {m_times})}, Terms().Take(GameClient::ECostType_Money, m_cost),
                 {this, &ExpeditionPayBoxInMopupBtnAndCostUI::Open}))
    m_callBack->OnOpenPayBoxs(m_times);
}
void ExpeditionPayBoxInMopupBtnAndCostUI::SetCost(int cost) {
  m_cost = cost;
  Widgets::SetPrice(m_root, "Label_CostMoney", GameClient::ECostType_Money, cost);
}
void ExpeditionPayBoxInMopupBtnAndCostUI::EnableBtn(bool enable) {
  auto button = m_root->Find("Btn_Open");
  LookUsable(button->Find("Sprite"), enable, "button4");
  button->FindComponent<Label>("Label_BtnName")->SetColor(enable ? canOpen : cannotOpen);
  // The look alone would not stop a press, so the collider is switched along with it.
  button->Get<BoxCollider2D>()->SetEnabled(enable);
}

ExpeditionPayBoxInMopupUI::ExpeditionPayBoxInMopupUI(Ref<GameObject> parent,
                                                     Ref<IExpeditionUICallBack> callBack)
    : UIBase("ExpeditionSys/ExpeditionPayBoxInMopup", parent),
      m_callBack(callBack),
      m_boxes(CellsOf<ExpeditionPayBoxItemUI>(m_root->Find("Items"), "ExpeditionSys/ExpeditionPayBoxItem")) {
  auto places = m_root->Find("Bottom_Btns")->Children();
  for (std::size_t i = 0; i < std::size(btnTimesArray); ++i)
    m_buttons.Add(
        New<ExpeditionPayBoxInMopupBtnAndCostUI>(places[static_cast<int>(i)], btnTimesArray[i], callBack));
}

void ExpeditionPayBoxInMopupUI::SetData(Ref<ExpeditionPayBoxInMopupData> data) {
  m_data = data;
  // Null data, or data without a list, hides the whole content.
  Enable(data && data->boxItemDatas);
  if (!IsEnabled()) return;
  const Boxes& boxes = data->boxItemDatas;
  SetBtnAndCostInfo(boxes);
  auto fill = [this](ExpeditionPayBoxItemUI& box, const Ref<ExpeditionPayBoxItemData>& item) {
    box.Show(item, m_callBack);
  };
  // A list no longer than the rows at hand is filled in place, and the scroll pivot is left alone.
  // Only a longer one sets the pivot and lays the rows out anew.
  if (boxes.Count() <= m_boxes.Count()) return m_boxes.Update(boxes, fill);
  m_root->FindComponent<ScrollView>("Items")->SetContentPivot(
      boxes.Count() > BOX_MAX_SHOW_NUM ? Pivot::TopLeft : Pivot::Center);
  m_boxes.Show(boxes, fill);
}

// All boxes are opened equally often, as long as each of them allows it.
void ExpeditionPayBoxInMopupUI::SetBtnAndCostInfo(const Boxes& boxes) {
  // Take a chest with 1 of 5 openings used at 10 and one with 0 of 2 used at 20: most is 5, left
  // is 2, sum is 30. The buttons for 1 and 2 cost 30 and 60 and work, the one for 5 shows 150 but
  // is disabled, and the one for 10 is hidden. An empty list leaves most at 0, which hides them
  // all.
  int most = 0, sum = 0, left = std::numeric_limits<int>::max();
  for (const auto& box : boxes) {
    most = std::max(most, box->maxTimes);
    left = std::min(left, box->maxTimes - box->usedTimes);
    sum += box->costMoney;
  }
  for (const auto& button : m_buttons) {
    button->Enable(button->Times() <= most);
    button->SetCost(button->Times() * sum);
    button->EnableBtn(button->Times() <= left);
  }
  // Comes after the loop, so that the layout is made for the buttons that remain visible.
  m_root->FindComponent<Layout>("Bottom_Btns")->Reposition();
}
