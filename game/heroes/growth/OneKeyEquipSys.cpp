/*
 * Works out which pieces a hero can put on, and asks first if some have to be made. SetData calls
 * Plan, which also sets m_cost, and then either opens the window or runs m_confirm at once. The
 * confirm callback takes no arguments, so its owner reads the price through GetCostValue.
 */
#include "game/heroes/growth/OneKeyEquipSys.h"

#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Grid.h"
#include "game/core/VornCore.h"
#include "game/items/synthesis/SynthesisPlan.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

OneKeyEquipSys::OneKeyEquipSys(Callback<> confirm)
    : m_dialog(PubMethod::OnScreen("CardInfoSys/OnKeyEquipUI")), m_confirm(confirm) {
  for (const char* close : {"Sprite_Close", "Sprite_CloseBg", "Button_Cancel"}) {
    AddBtnMsg(m_dialog, close, {this, [this] { SetActive(false); }});
  }
  // The window isn't hidden here; that is left to whoever gets the callback.
  AddBtnMsg(m_dialog, "Button_Submit", {this, [this] { m_confirm(); }});
  SetActive(false);
}

void OneKeyEquipSys::SetData(int cardId) {
  auto card = game_client_->card_bag_->getGameCard(cardId);
  // Cleared first, because without a card Plan doesn't run and the last hero's price would remain.
  m_cost = 0;
  auto things = card ? Plan(card) : std::vector<Thing>();
  bool isMade = std::any_of(things.begin(), things.end(), [](const Thing& thing) { return thing.isMade; });
  if (isMade) return ShowThings(*card, things);
  // Reached when all the pieces come from the bag, and also when there is nothing to put on or no
  // such card, so the callback has to cope with an empty result.
  m_confirm();
}

// What can be put on: out of the bag, or made for it.
std::vector<OneKeyEquipSys::Thing> OneKeyEquipSys::Plan(const Ref<GameCard>& card) {
  constexpr std::uint8_t slots = 6;
  std::vector<Thing> things;
  // One plan serves all the slots, so that Coins(), read after the loop, gives a single price for
  // everything.
  SynthesisPlan plan;
  for (std::uint8_t slot = 0; slot < slots; ++slot) {
    Ref<ItemData> item;
    auto state = checkEquipItem(card->game_card_->card_sid_, slot, item);
    if (!item || state == EquipmentState::Equiped) continue;
    const SItemData& row = *item->sitem_data_;
    if (card->game_card_->card_level_ < row.need_level_) continue;
    int needed = getEquipItemMaxNum(card->game_card_->card_sid_, slot);
    // With 2 needed and 1 owned the piece counts as made, even though part of it is there. This is
    // settled before Provide, which may still turn the slot down.
    bool isMade = PubMethod::Owned(row.item_sid_) < needed;
    // A slot that can't be provided is left out, and the others go on.
    if (plan.Provide(row.item_sid_, needed)) things.push_back({item, isMade});
  }
  m_cost = static_cast<int>(plan.Coins());
  return things;
}

void OneKeyEquipSys::ShowThings(const GameCard& card, const std::vector<Thing>& things) {
  SetActive(true);
  SetText(m_dialog, "Label_Tips", Lang(352, {card.cardName_}));  // "What is missing is put together and..."
  Widgets::SetPrice(m_dialog, "Label_CostValue", ECostType_Coin, m_cost);
  auto cells = m_dialog->Find("Equips");
  for (int i = 0; i < cells->ChildCount(); ++i) {
    auto cell = cells->Child(i);
    // Cells past the list are hidden, and things past the last cell aren't drawn.
    cell->SetActive(i < std::ssize(things));
    if (!cell->IsActive()) continue;
    const ItemData& item = *things[i].item;
    SetSprite(cell, "Sprite_ItemBg", PubMethod::GetQualityBGName(item.sitem_data_->quality_level_, 0, false));
    SetSprite(cell, "Sprite_ItemIcon", item.itemIcon_, PubMethod::GetAtlasByAtlasName(item.itemAtlas_));
    // Despite its name this label gets no text here; it is switched on to mark the pieces that
    // will be made.
    Show(cell, "Label_ItemName", things[i].isMade);
  }
  // Comes after the loop, when it is settled which cells are visible.
  cells->Get<Grid>()->Reposition();
}
