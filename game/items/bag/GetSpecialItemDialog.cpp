/*
 * Shows briefly how many of an item there are against how many are needed, then calls what is to
 * follow. GetDialogData works out both numbers, and Show hands them to the one shared Dialog. The
 * end of its fade or a touch on the background closes it, and both go through Close, which
 * destroys the window and then makes the call.
 */
#include "game/items/bag/GetSpecialItemDialog.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/TweenAlpha.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Fragments count towards what they are collected for.
int NeededOf(const SItemData& row, int needCount) {
  if (row.item_type_ == EItemType_OtherFragment) return row.item_effect_param2_;
  // Items that are not fragments use the caller's number, with a negative one taken as 0.
  if (row.item_type_ != EItemType_CardFragment) return std::max(needCount, 0);
  // For a hero's fragments the need is that of the hero's next star, found by the present star
  // level. Without the hero's card or a row for that star, the caller's number counts.
  auto hero = game_client_->card_bag_->getGameCard(row.item_effect_param1_);
  auto star = hero ? getCardStarData(hero->game_card_->card_star_level_) : nullptr;
  return star ? star->next_fragment_num_ : std::max(needCount, 0);
}

class Dialog : public Shared {
 public:
  void Show(const GetSpecialItemData& data, Callback<> closeCall) {
    m_closeCall = closeCall;
    if (!m_dialogGO) {
      m_dialogGO = PubMethod::OnScreen("PublicDialog/GetSpecialItemDialog");
      // Wired only when the window is made, as the window stays the same until Close or Destroy
      // drops it.
      m_dialogGO->Get<TweenAlpha>()->AddFinished({this, &Dialog::Close});
      AddBtnMsg(m_dialogGO, "Sprite_Background", {this, [this] { Close(); }});
    }
    // A touch ends it. Nobody leaves behind its back what is still to follow.
    Widgets::Show(m_dialogGO, "Sprite_Background", static_cast<bool>(closeCall));
    New<ItemNormalUI>(m_dialogGO->Find("ItemBox"))->Show(data.ItemNormalData, " ");
    Widgets::SetText(m_dialogGO, "Label_NeedCount", Str(data.ItemNormalData->ItemCount, "/", data.NeedCount));
    m_dialogGO->Find("Sprite_Finish")->SetActive(data.Finish);
    m_dialogGO->SetActive(true);
    Tweener::PlayAll(m_dialogGO);
  }

  void Destroy() {
    if (m_dialogGO) std::exchange(m_dialogGO, nullptr)->Destroy();
  }

 private:
  void Close() {
    // The window goes first and the call is taken out of the member before it is made, so the call
    // may open the dialog again without its new window or callback being lost. A second Close
    // finds no call and does nothing more.
    Destroy();
    if (auto call = std::exchange(m_closeCall, nullptr)) call();
  }

  Ref<GameObject> m_dialogGO;
  Callback<> m_closeCall;
};

}  // namespace

Ref<GetSpecialItemData> GetSpecialItemDialog::GetDialogData(int itemId, int needCount) {
  auto item = getItemData(itemId);
  if (!item) return nullptr;
  auto data = New<GetSpecialItemData>();
  data->ItemNormalData = PubMethod::GetItemNormalData(itemId);
  data->NeedCount = NeededOf(*item->sitem_data_, needCount);
  // Owning 12 of 10 needed is finished, 9 of 10 is not; a need of 0 is met from the start.
  data->Finish = data->ItemNormalData->ItemCount >= data->NeedCount;
  return data;
}

void GetSpecialItemDialog::Show(Ref<GetSpecialItemData> data, Callback<> closeCall) {
  if (data) return TheOne<Dialog>()->Show(*data, closeCall);
  // With no data there is no window to wait for, so what follows is called at once.
  if (closeCall) closeCall();
}
