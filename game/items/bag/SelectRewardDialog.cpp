/*
 * A window and its dialog let the player pick rewards and a number of gifts. The window owns the
 * slots and the count and reports clicks through two callbacks; the dialog owns the choice,
 * accepts or refuses a click and tells the window which slot to mark. Confirming leads to a
 * question, and a yes there closes the window and hands places and count to the caller. The chosen
 * places and the chosen items are two lists that must stay in step.
 */
#include "game/items/bag/SelectRewardDialog.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

// --- The window.

SelectRewardDialogUI::SelectRewardDialogUI(Ref<GameObject> gameObject, Callback<bool, int> callBack,
                                           Callback<int, Ref<ItemNormalData>> selectedItem)
    : m_gameObject(gameObject),
      m_itemParent(gameObject->Find("RewardsList")),
      m_callBack(callBack),
      m_selectedItem(selectedItem) {
  // Slots are the prefab's own children, looked up as RewardItem0, RewardItem1 and so on, so their
  // number limits how many rewards can be shown.
  for (int i = 0; i < m_itemParent->ChildCount(); ++i) AddItem(i, m_itemParent->Find(Str("RewardItem", i)));
  AddBtnMsg(m_gameObject, "Btn_OK", {this, [this](Ref<GameObject>) { m_callBack(true, m_curCount); }});
  AddBtnMsg(m_gameObject, "Button_Close", {this, [this](Ref<GameObject>) { m_callBack(false, 0); }});
  auto area = m_gameObject->Find("OprArea");
  AddBtnMsg(area, "Btn_Max", {this, [this](Ref<GameObject>) { SetCount(m_maxCount); }});
  AddBtnMsg(area, "Btn_Min", {this, [this](Ref<GameObject>) { SetCount(1); }});
  AddBtnMsg(area, "Btn_Add",
            {this, [this](Ref<GameObject>) { SetCount(std::min(m_maxCount, m_curCount + 1)); }});
  AddBtnMsg(area, "Btn_Reduce", {this, [this](Ref<GameObject>) { SetCount(std::max(1, m_curCount - 1)); }});
}

void SelectRewardDialogUI::AddItem(int index, const Ref<GameObject>& slot) {
  auto item = New<CanSelectItemUI>(slot);
  ShowTipsWhileHeld(item->Icon(), m_itemParent);
  m_itemList.Add(item);
  // The data is read at the click, not captured here, so a slot filled anew by a later Show
  // reports its present item.
  AddBtnMsg(slot, {this, [this, index, item = item.Get()](Ref<GameObject>) {
                     m_selectedItem(index, item->BoxData());
                   }});
}

void SelectRewardDialogUI::SetCount(int count) {
  m_curCount = count;
  Widgets::SetText(m_gameObject, "Label_SaleCount", Str(m_curCount, "/", m_maxCount));
}

void SelectRewardDialogUI::Show(List<Ref<ItemNormalData>> itemDataList, int itemCount) {
  // The limit must be set before SetCount, whose label prints both: 7 gifts start as "7/7", and
  // reducing gives "6/7".
  m_maxCount = itemCount;
  SetCount(itemCount);
  for (int i = 0; i < m_itemList.Count(); ++i) {
    // The window is reused, so a slot is hidden and its mark removed before it can show something
    // of the last choice.
    m_itemList[i]->Hide();
    if (i >= itemDataList.Count()) continue;
    m_itemList[i]->SetData(itemDataList[i]);
    m_itemList[i]->SetSelected(false);
  }
  m_itemParent->Get<Grid>()->Reposition();
}

void SelectRewardDialogUI::SetSelected(int index, bool show) {
  if (index >= 0 && index < m_itemList.Count()) m_itemList[index]->SetSelected(show);
}

void SelectRewardDialogUI::Destroy() {
  if (m_gameObject) std::exchange(m_gameObject, nullptr)->Destroy();
}

// --- The choice.

void SelectRewardDialog::Show(List<Ref<ItemNormalData>> itemList, int selectCount, int itemCount,
                              Callback<List<int>, int> useItemCall) {
  // With 250 gifts the window offers 100 at a time.
  constexpr int mostGifts = 100;
  if (!m_dialogUI) {
    auto window = PubMethod::OnScreen("SelectRewardDialog/SelectRewardDialog");
    m_dialogUI =
        New<SelectRewardDialogUI>(window, Callback<bool, int>{this, &SelectRewardDialog::OnBtnClick},
                                  Callback<int, Ref<ItemNormalData>>{this, &SelectRewardDialog::OnItemClick});
  }
  m_useItemCall = useItemCall;
  // The last list may have gone to a caller with the answer; a new one leaves that untouched.
  m_selectedIndex = List<int>::New();
  m_selectedItem.Clear();
  m_maxCount = selectCount;
  m_dialogUI->Show(itemList, std::min(itemCount, mostGifts));
}

void SelectRewardDialog::OnItemClick(int index, Ref<ItemNormalData> data) {
  // The position found in one list serves for both. With places 2, 0 chosen, a click on 2 removes
  // position 0 from each and leaves 0.
  int chosen = m_selectedIndex.IndexOf(index);
  if (chosen >= 0) {
    m_selectedIndex.RemoveAt(chosen);
    m_selectedItem.RemoveAt(chosen);
  } else if (m_selectedIndex.Count() < m_maxCount) {
    m_selectedIndex.Add(index);
    m_selectedItem.Add(data);
  } else {
    return Toast(Str(Lang(2509), m_maxCount, Lang(2510)));  // "You can choose", "at most"
  }
  m_dialogUI->SetSelected(index, chosen < 0);
}

void SelectRewardDialog::OnBtnClick(bool confirms, int count) {
  if (!confirms) return Destroy();
  if (!m_selectedIndex.Count()) return Toast(2504);                  // "Choose a reward first"
  // The separator starts empty and is filled after the first item, so none leads the list. Amounts
  // are totals: 3 gifts with 20 pieces each read 60.
  Text question = Str(Lang(2505), count, Lang(2506)), between = "";  // "Open", "gifts and take:"
  for (auto item : m_selectedItem) {
    // "x"
    question = Str(question, std::exchange(between, "、"), "[ffe957]", count * item->ItemCount, Lang(2507),
                   item->ItemName, "[-]");
  }
  // The window stays open behind the question, and another button than the right one keeps the
  // choice.
  auto answer = [this, count](DialogEventType button, Value) {
    if (button != DialogEventType::RightBtn) return;
    Destroy();
    m_useItemCall(m_selectedIndex, count);
  };
  // "Is that right?"
  PublicDialogSys::GetInstance()->ShowTextDialog(Str(question, Lang(2508)), false, {this, answer});
}

void SelectRewardDialog::Destroy() {
  // The chosen places are not cleared here, because the confirmed answer still passes them on
  // after this call.
  m_selectedItem.Clear();
  if (m_dialogUI) std::exchange(m_dialogUI, nullptr)->Destroy();
}
