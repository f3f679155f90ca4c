// What the outfit on the screen takes: to be made, or to awaken once more.
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Slider.h"
#include "game/appearance/outfits/FashionBuyFragDialog.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/appearance/outfits/FashionSysUI.h"
#include "game/core/Chosen.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using Widgets::SetText;
using Widgets::Show;

namespace {

// Both tint label text: `enough` leaves it white, `missing` turns it reddish when the player can't
// pay.
constexpr Color enough{1, 1, 1, 1}, missing{1, 0.6f, 0.5f, 1};

// An item without a row costs 0. Callers take a price above 0 to mean that it can be bought, so an
// unknown item gets no plus sign and no buying dialog.
int PriceOf(int item) {
  auto row = getItemData(item);
  return row ? row->sitem_data_->cost_value_ : 0;
}

}  // namespace

// Builds the cells only; their counts and colours come from RefreshAwakeCostCount, which finds the
// cells in m_currentItems. That is why InitFahsionInfoUI runs this first and Fill at its end.
void FashionSysUI::SetWakeCost() {
  for (auto item : m_currentItems.Values()) ::Destroy(item->BoxGO());
  m_currentItems.Clear();
  auto next = m_sys->GetCurFashionAwakeCost();
  Show(m_root, "CoastUI", static_cast<bool>(next));
  Show(m_root, "Label_Complete", m_sys->GetFashionLv() == FashionSys::levels);
  if (!next) return;
  for (auto cost : next->getRewards()) {
    // Coins get no cell. RefreshAwakeCostCount adds them up for the one label lb_wakeCost.
    if (cost->reward_type_ != ERewardType_Coin) AddCost(cost);
  }
  m_root->Find("gd_cost")->Get<Layout>()->Reposition();
}

void FashionSysUI::AddCost(const Ref<PlayerReward>& cost) {
  constexpr float size = 0.75f;
  auto object = PubMethod::GetInstanceGObyPath("FashionSys/FashionRewardItemPrefab", m_root->Find("gd_cost"));
  if (!object) return;
  object->SetLocalScale({size, size, size});
  int id = cost->reward_id_, need = static_cast<int>(cost->reward_count_);
  auto item = New<ItemNormalUI>(object);
  item->Show(PubMethod::GetItemNormalData(id));
  item->HideItemName();
  // The item's id is the key by which RefreshAwakeCostCount and its counts find this cell again.
  m_currentItems.Set(id, item);
  bool isFragment = id == m_sys->GetCurrFashionData()->fragment_id_;
  Show(object, "Sprite_Plus", isFragment && PriceOf(id) > 0);
  // The handler keeps copies of the id and the amount, so it doesn't depend on the cost record.
  // How many the player owns is read when the cell is pressed.
  VNCommonFunc::AddBtnMsg(object, {this, [=, this] { OnPressCost(id, need); }},
                          VNCommonFunc::Trigger::OnPress);
}

void FashionSysUI::RefreshAwakeCostCount() {
  auto next = m_sys->GetCurFashionAwakeCost();
  if (!next) return;
  double coins = 0;
  for (auto cost : next->getRewards()) {
    if (cost->reward_type_ == ERewardType_Coin) coins += cost->reward_count_;
    // For coins this is null, so the loop goes on to the next cost once they have been added to
    // the sum.
    auto item = cost->reward_type_ == ERewardType_Coin ? nullptr : m_currentItems.Find(cost->reward_id_);
    if (!item) continue;
    // With 3 owned of 5 needed the cell reads "3/5" and turns reddish.
    item->ItemCount()->SetText(Str(OwnedOf(cost->reward_id_), "/", cost->reward_count_));
    item->ChangeCountColor(CanPay(*cost) ? enough : missing);
  }
  SetText(m_root, "lb_wakeCost", Str(coins));
  // The colour is judged by the sum of all coin costs, not by each of them alone.
  m_root->FindComponent<Label>("lb_wakeCost")->SetColor(CanPay(ECostType_Coin, coins) ? enough : missing);
  LookUsable(m_root->Find("Btn_WakeUp"), m_sys->TermsOfAwakening().AreMet());
}

// Fragments are bought, missing stones made where that is possible, and of the rest it is told where it is.
void FashionSysUI::OnPressCost(int item, int need) {
  // With 5 needed and 3 owned, 2 are lacking. At 0 or below nothing is offered for making, and the
  // press leads to the dialog that tells where the item is found.
  int lacking = need - OwnedOf(item);
  if (item == m_sys->GetCurrFashionData()->fragment_id_) {
    if (PriceOf(item) > 0) ShowBuyFrag();
    return;
  }
  // When the stones take up the offer the press ends here; otherwise the player is still told
  // where to get the item.
  if (lacking > 0 && m_stones->Offer(item, lacking, true)) return;
  PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(item));
}

// As long as the player hasn't got it there are its fragments in place of the next awakening.
void FashionSysUI::SetDebris() {
  auto fashion = m_sys->GetCurrFashionData();
  auto panel = m_root->Find("FashionDebris");
  panel->SetActive(fashion && !FashionSys::IsOwned(fashion->fashion_id_));
  // The panel is switched on only when there is an outfit, so from here on `fashion` isn't null.
  if (!panel->IsActive()) return;
  int owned = OwnedOf(fashion->fragment_id_), need = fashion->fragment_num_;
  auto fragment = PubMethod::GetItemNormalData(fashion->fragment_id_);
  SetText(panel, "Label_Debris", Str(owned, "/", need));
  Widgets::SetSprite(panel, "Sprite_ItemIcon", fragment->ItemIcon, fragment->UseAtlas);
  Widgets::SetSprite(panel, "Sprite_Quality",
                     PubMethod::GetQualityBGName(FashionSys::QualityOf(fashion), 0, true));
  // The cast keeps the fraction: 30 of 80 gives 0.375, where whole numbers would give 0. A need of
  // 0 counts as 1, which avoids a division by zero.
  panel->FindComponent<Slider>("Slider_Debris")->SetValue(static_cast<float>(owned) / std::max(need, 1));
  LookUsable(panel->Find("Button_Compose"), owned >= need, "button2");
  Show(panel, "RedTip", owned >= need);
  Show(panel, "Button_AddDebris", PriceOf(fashion->fragment_id_) > 0);
}

void FashionSysUI::ShowBuyFrag() {
  // The dialog is made at the first use and then kept, so its price is handed over anew at each
  // opening: the chosen outfit may have changed since.
  if (!m_buyFragDialog)
    m_buyFragDialog = New<FashionBuyFragDialog>(m_root, Callback<int>{m_sys.Get(), &FashionSys::OnBuyFrag});
  m_buyFragDialog->Show(PriceOf(m_sys->GetCurrFashionData()->fragment_id_));
  Visit::OpensAgain(m_buyFragDialog->GetRoot(), {m_sys.Get(), &FashionSys::ShowBuyFrag});
}
// Only hides the dialog, so that ShowBuyFrag can use it again; before the first purchase there is
// none, and nothing happens.
void FashionSysUI::HideBuyFragDialog() {
  if (m_buyFragDialog) m_buyFragDialog->Enable(false);
}
