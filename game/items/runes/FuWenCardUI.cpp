/*
 * Shows a hero's head together with the runes in its slots. FuWenCardData looks the hero up in the
 * card bag and prepares the head, but leaves its m_equips as they were made; FuWenCardUI puts both
 * on screen and reports the hero's number when its button is pressed. Cells and m_equips share one
 * index, the slot.
 */
#include "game/items/runes/FuWenCardUI.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace GameClient;

FuWenCardData::FuWenCardData(int cardID) : m_cardID(cardID), m_cardData(New<NormalCardHeadData>()) {
  auto card = game_client_->card_bag_->getGameCard(cardID);
  // The empty head made above stays, so m_cardData is there even for a hero that the bag does not
  // have.
  if (!card) return;
  m_cardData = PubMethod::GetNormalCardHeadData(card->card_data_, card->game_card_->card_star_level_,
                                                card->game_card_->card_official_rank_,
                                                card->game_card_->card_level_, false, true);
  m_cardData->CardName =
      Str(card->cardName_, PubMethod::GetRealNameByQuality("", card->game_card_->card_official_rank_));
}

List<Ref<FuWenSysItemUI>> GetRuneCells(const Ref<GameObject>& parent, const char* name) {
  auto cells = List<Ref<FuWenSysItemUI>>::New();
  for (int slot = 0; slot < runeSlots; ++slot) {
    cells.Add(New<FuWenSysItemUI>(parent->Find(Str(name, slot).View())));
  }
  return cells;
}

void ShowWornRunes(const List<Ref<FuWenSysItemUI>>& cells, const FuWenCardData& hero, bool enableCollider) {
  // Runs over the cells, so the hero's m_equips must have at least as many entries, empty ones
  // included.
  for (int slot = 0; slot < cells.Count(); ++slot) {
    cells[slot]->SetData(hero.m_equips[slot], true, enableCollider, false);
    cells[slot]->SetLock(slot, hero.m_cardID);
  }
}

FuWenCardUI::FuWenCardUI(Ref<GameObject> go, Callback<int> callBack)
    : m_card(go),
      m_head(New<NormalCardHeadUI>(go->Find("HeadUI"))),
      m_equips(GetRuneCells(go->Find("Equips"), "Equip")) {
  // Reads m_cardID when pressed, so a card that has been given another hero reports the new one.
  VNCommonFunc::AddBtnMsg(go, "Button_ReSelect", {this, [=, this] { callBack(m_cardID); }});
}

void FuWenCardUI::SetData(const Ref<FuWenCardData>& data) {
  m_card->SetActive(static_cast<bool>(data));
  // Only hidden: m_cardID, and so CardID(), keeps the hero shown before.
  if (!data) return;
  m_cardID = data->m_cardID;
  m_head->SetData(data->m_cardData, true);
  ShowWornRunes(m_equips, *data, false);
}
