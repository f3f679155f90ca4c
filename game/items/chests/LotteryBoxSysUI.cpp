/*
 * The screen builds one box for a chest and fills the row of displayed rewards; clicks go back to
 * LotteryBoxSys with the chest's id. Boxes are changed through partial updates in which empty
 * parts leave a label or icon as it was. A price and the free sign exclude each other, so the
 * order of Refresh and RefreshForFree matters.
 */
#include "game/items/chests/LotteryBoxSysUI.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/items/chests/LotteryBoxSys.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

// --- A chest.

LotteryBoxItemUI::LotteryBoxItemUI(Ref<GameObject> gameObject, Ref<LotteryBoxItemData> data,
                                   Back<LotteryBoxSys> callback)
    : m_gameObject(gameObject), m_data(data), m_callback(callback) {
  // The prefab's texts are emptied here, because Refresh skips empty parts and would leave them
  // standing until the server reports.
  for (const char* label :
       {"Label_OneCost", "Label_TenCost", "Label_BuyNum", "Label_Description", "Label_FreeTime"}) {
    Widgets::SetText(m_gameObject, label, "");
  }
  Widgets::SetText(m_gameObject, "Label_Title", data->title);
  SetIcon("Sprite_Left", data->icon, nullptr);
  // Without a daily limit there is nothing to count against, so the counter is hidden.
  m_gameObject->Find("BuyNum")->SetActive(data->limitTimes > 0);
  AddBtnMsg(m_gameObject, "Btn_One",
            {this, [this](Ref<GameObject>) { m_callback->OnLottery(m_data->id, true); }});
  AddBtnMsg(m_gameObject, "Btn_Ten",
            {this, [this](Ref<GameObject>) { m_callback->OnLottery(m_data->id, false); }});
  AddBtnMsg(m_gameObject, "Btn_Preview",
            {this, [this](Ref<GameObject>) { m_callback->OnPreview(m_data->id); }});
}

// No atlas or an empty name keeps the present one, which lets the constructor set a picture by
// name alone.
void LotteryBoxItemUI::SetIcon(const char* sprite, const Text& icon, const Ref<Atlas>& atlas) {
  auto widget = GetComponentByName<Sprite>(m_gameObject, sprite);
  if (atlas) widget->SetAtlas(atlas);
  if (!icon.IsEmpty()) widget->SetSpriteName(icon);
}

// With a discount the price before it stands beside; keys held of keys needed are no number.
void LotteryBoxItemUI::ShowPrice(const Text& price, float discount) {
  // Key texts like "12/10" and the word for free don't parse, so they never get the discount view.
  // A price of 20 at 0.5 shows 40 as the one before.
  auto number = ParseInt32(price);
  // Testing for more than 0 also guards the division below.
  bool isLower = discount > 0 && discount != 1 && number;
  m_gameObject->Find("Label_OneCost")->SetActive(!isLower);
  m_gameObject->Find("OneDiscount")->SetActive(isLower);
  Widgets::SetPrice(m_gameObject, "Label_OneCost", GameClient::ECostType_Money, price);
  if (!isLower) return;
  Widgets::SetPrice(m_gameObject, "Label_OneDiscountCost", GameClient::ECostType_Money, price);
  Widgets::SetText(m_gameObject, "Label_OneOriginCost",
                   Str(TruncateToInt(static_cast<float>(*number) / discount)));
}

void LotteryBoxItemUI::Refresh(const LotteryBoxItemRefreshData& change) {
  SetIcon("Sprite_OneCost", change.cost1Icon, change.cost1Atlas);
  SetIcon("Sprite_TenCost", change.cost10Icon, change.cost10Atlas);
  // Writing a price takes the free sign away, so a caller that wants it must call RefreshForFree
  // afterwards.
  if (!change.cost1Str.IsEmpty()) {
    ShowPrice(change.cost1Str, change.discount);
    Widgets::Show(m_gameObject, "Sprite_Free", false);
  }
  if (!change.cost10Str.IsEmpty())
    Widgets::SetPrice(m_gameObject, "Label_TenCost", GameClient::ECostType_Money, change.cost10Str);
  // The update carries just today's openings; the limit comes from the chest's own data, as in
  // "3/10".
  if (!change.currentTimes.IsEmpty())
    Widgets::SetText(m_gameObject, "Label_BuyNum", Str(change.currentTimes, "/", m_data->limitTimes));
  if (!change.description.IsEmpty()) Widgets::SetText(m_gameObject, "Label_Description", change.description);
}

void LotteryBoxItemUI::RefreshTime(Text time) {
  Widgets::SetText(m_gameObject, "Label_FreeTime", time);
}
void LotteryBoxItemUI::RefreshForFree() {
  // A discount of 1 hides the earlier price, which may still be showing from the last Refresh.
  ShowPrice(Lang(1725), 1);  // "Free"
  Widgets::Show(m_gameObject, "Sprite_Free", true);
}

// --- The screen.

LotteryBoxSysUI::LotteryBoxSysUI(Back<LotteryBoxSys> callback)
    : gameObject(PubMethod::OnScreen("LotteryBoxSys/LotteryBoxSys")), m_callback(callback) {
  AddBtnMsg(gameObject, "Button_Back", {this, [this](Ref<GameObject>) { m_callback->OnBack(); }});
  AddBtnMsg(gameObject, "Btn_GoShop", {this, [this](Ref<GameObject>) { m_callback->OnGoShop(); }});
  BindHelp(gameObject, "Button_Tips", "LotteryBox");
}

void LotteryBoxSysUI::InitData(Ref<LotteryBoxConfigData> data) {
  // Without data the row of rewards stays empty, and the rest of the screen works on.
  if (!data) return;
  auto grid = GetComponentByName<Grid>(gameObject, "Rewards");
  for (auto reward : data->items) {
    auto item =
        New<ItemNormalUI>(PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", grid->Owner()));
    item->Show(PubMethod::GetItemNormalData(reward));
    item->HideItemName();
    ShowTipsWhileHeld(item, gameObject);
  }
  // The grid is laid out once all rewards are in it, and the view returns to its start after that.
  grid->Reposition();
  if (auto view = grid->Owner()->InParents<ScrollView>()) view->ResetPosition();
}

void LotteryBoxSysUI::InitBoxData(List<Ref<LotteryBoxItemData>> chests) {
  // With fewer than two chests no box is made, and m_boxes stays empty.
  if (chests.Count() < 2) return;
  auto boxes = gameObject->Find("Boxs");
  // The shorter of the two lists ends the loop. The chest at place i takes child i, so the list's
  // order decides where a chest stands.
  for (int i = 0; i < std::min(boxes->ChildCount(), chests.Count()); ++i) {
    m_boxes.Set(chests[i]->id, New<LotteryBoxItemUI>(boxes->Child(i), chests[i], m_callback));
  }
}

void LotteryBoxSysUI::RefreshTCoin(Text coins) {
  Widgets::SetText(gameObject, "Label_TCoinNum", coins);
}
void LotteryBoxSysUI::ShowBackflowTips(bool show) {
  // The label may be absent from the prefab.
  if (auto tips = gameObject->Find("Label_BackflowTips")) tips->SetActive(show);
}
void LotteryBoxSysUI::Destroy() {
  // The boxes are let go before the objects they point to are destroyed; a second call finds
  // nothing left to do.
  m_boxes.Clear();
  if (gameObject) std::exchange(gameObject, nullptr)->Destroy();
}
