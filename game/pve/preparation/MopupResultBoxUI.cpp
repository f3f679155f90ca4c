/*
 * Draws one entry of the sweep results: either the note that all sweeps are done, or a title with
 * experience, coins and up to ten item icons. The icons are created once and filled or hidden at
 * each Show, so a box can be used again for other data.
 */
#include "game/pve/preparation/MopupResultBoxUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/pve/preparation/MopupResultDialogUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/ItemNormalUI.h"

using VNCommonFunc::Trigger;

namespace {

constexpr int itemsOfRow = 5, heightOfOne = 135, heightOfTwo = 225;

}  // namespace

MopupResultBoxUI::MopupResultBoxUI(Ref<GameObject> parent, Callback<Ref<ItemNormalUI>> itemEvent)
    : UIBase("PrewarSys/MopupResultBox", parent) {
  Show("PrivilegeIcon", false);
  for (std::size_t i = 0; i < m_rewardBoxList.size(); ++i) {
    auto box = m_root->Find(Str("RewardDialogBox", i));
    // Each handler keeps its own icon, and the release reports null so that the listener can close
    // its note.
    auto icon = m_rewardBoxList[i] = New<ItemNormalUI>(box);
    VNCommonFunc::AddBtnMsg(box, {this, [=] { itemEvent(icon); }}, Trigger::OnPress);
    VNCommonFunc::AddBtnMsg(box, {this, [=] { itemEvent(nullptr); }}, Trigger::OnRelease);
  }
}

void MopupResultBoxUI::SetAmount(const char* label, Text amount) {
  auto found = m_root->FindComponent<Label>(label);
  found->SetText(amount);
  // The label's parent is switched, which takes everything else in that row with it.
  found->Owner()->Parent()->SetActive(!(amount == "0"));
}

void MopupResultBoxUI::Show(Ref<MopupResultData> data, bool isDouble) {
  // The window disables boxes it has no data for, so a reused one must be enabled again.
  Enable(true);
  Show("Panel_FinishShow", data->IsFinish);
  Show("Panel_Result", !data->IsFinish);
  // The finishing entry has no amounts or items to fill in.
  if (data->IsFinish) return;
  Widgets::SetText(m_root, "Label_Title", data->Title);
  SetAmount("Label_RewardExpCount", data->ExpCount);
  SetAmount("Label_RewardCoinCount", data->CoinCount);
  auto items = data->rewardDataList;
  Show("small_result_Sprite_01", items.Count() > 0);
  Show("Label_NoRewardShow", items.Count() == 0);
  // Runs over the icons and not the items: left-over icons are hidden, and items after the tenth
  // are left out.
  for (int i = 0; i < static_cast<int>(m_rewardBoxList.size()); ++i) {
    auto icon = m_rewardBoxList[i];
    if (i >= items.Count()) {
      icon->Hide();
      continue;
    }
    icon->Show(items[i]);
    icon->HideItemName();
    icon->ShowDoubleTips(isDouble);
  }
  // Five items still fit one row with a height of 135; a sixth shows the second part and raises it
  // to 225.
  bool hasTwoRows = items.Count() > itemsOfRow;
  Show("small_result_Sprite_02", hasTwoRows);
  m_root->FindComponent<Sprite>("Sprite_BGTop")->SetHeight(hasTwoRows ? heightOfTwo : heightOfOne);
}
