#include "game/heroes/growth/OneKeyEquipSys.h"

#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Grid.h"
#include "game/core/VornCore.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::SetTexts;

OneKeyEquipSys::OneKeyEquipSys(Callback<> confirm)
    : m_dialog(PubMethod::GetInstanceGObyPath("CardInfoSys/OnKeyEquipUI",
                                              VornCore::GetIntance()->GetUICameraGO())),
      m_confirm(confirm) {
  SetTexts(m_dialog, {{"Label_Title", 348}, {"Label_CostName", 349}});
  SetTexts(m_dialog->Find("Button_Submit"), {{"Label", 350}});
  SetTexts(m_dialog->Find("Button_Cancel"), {{"Label", 351}});
  for (const char* close : {"Sprite_Close", "Sprite_CloseBg", "Button_Cancel"}) {
    AddBtnMsg(m_dialog, close, {this, [this] { SetActive(false); }});
  }
  AddBtnMsg(m_dialog, "Button_Submit", {this, [this] { m_confirm(); }});
  SetActive(false);
}

void OneKeyEquipSys::SetData(int cardId) {
  auto card = game_client_->card_bag_->getGameCard(cardId);
  m_left = m_left.New();
  for (auto sid : game_client_->item_bag_->sid_items.Keys())
    m_left.Set(sid, game_client_->item_bag_->getItemCount(sid));
  m_cost = 0;
  auto things = card ? Plan(card) : std::vector<Thing>();
  bool isMade = std::any_of(things.begin(), things.end(), [](const Thing& thing) { return thing.isMade; });
  if (isMade) return ShowThings(*card, things);
  m_confirm();
}

// What can be put on: out of the bag, or made for it.
std::vector<OneKeyEquipSys::Thing> OneKeyEquipSys::Plan(const Ref<GameCard>& card) {
  constexpr std::uint8_t slots = 6;
  std::vector<Thing> things;
  for (std::uint8_t slot = 0; slot < slots; ++slot) {
    Ref<ItemData> item;
    auto state = checkEquipItem(card->game_card_->card_sid_, slot, item);
    if (!item || state == EquipmentState::Equiped) continue;
    const SItemData& row = *item->sitem_data_;
    if (card->game_card_->card_level_ < row.need_level_) continue;
    bool isMade = game_client_->item_bag_->getItemCount(row.item_sid_) < 1;
    int cost = 0;
    if (!isMade) {
      m_left.Set(row.item_sid_, m_left.Find(row.item_sid_) - 1);
    } else if (!Make(item, cost)) {
      continue;
    }
    m_cost += cost;
    things.push_back({item, isMade});
  }
  return things;
}

// Out of its materials, which may have to be made as well, or out of fragments.
bool OneKeyEquipSys::Make(const Ref<ItemData>& item, int& cost, int depth) {
  constexpr int deepest = 10;
  if (!item || depth > deepest) return false;
  if (item->materials_ && item->materials_.Count()) {
    cost += item->sitem_data_->cost_coin_;
    for (const auto& material : item->materials_) {
      int left = m_left.Find(material->item_sid_);
      m_left.Set(material->item_sid_, std::max(0, left - material->count_));
      if (left < material->count_ && !Make(getItemData(material->item_sid_), cost, depth + 1)) return false;
    }
    return true;
  }
  auto fragment = item->sitem_data_->fragment_id_ ? getItemData(item->sitem_data_->fragment_id_) : nullptr;
  if (!fragment) return false;
  const SItemData& row = *fragment->sitem_data_;
  int left = m_left.Find(row.item_sid_);
  if (left < row.item_effect_param2_) return false;
  m_left.Set(row.item_sid_, left - row.item_effect_param2_);
  cost += row.cost_coin_;
  return true;
}

void OneKeyEquipSys::ShowThings(const GameCard& card, const std::vector<Thing>& things) {
  SetActive(true);
  SetText(m_dialog, "Label_Tips", Lang(352, {card.cardName_}));
  SetText(m_dialog, "Label_CostValue", ToText(m_cost));
  auto cells = m_dialog->Find("Equips");
  for (int i = 0; i < cells->ChildCount(); ++i) {
    auto cell = cells->Child(i);
    cell->SetActive(i < std::ssize(things));
    if (!cell->IsActive()) continue;
    const ItemData& item = *things[i].item;
    SetSprite(cell, "Sprite_ItemBg", PubMethod::GetQualityBGName(item.sitem_data_->quality_level_, 0, false));
    SetSprite(cell, "Sprite_ItemIcon", item.itemIcon_, PubMethod::GetAtlasByAtlasName(item.itemAtlas_));
    Show(cell, "Label_ItemName", things[i].isMade);
  }
  cells->Get<Grid>()->Reposition();
}
