/*
 * Tells whether a hero can be improved at this moment, by asking the rules of each way to grow or
 * equip him and looking into the player's bag. IsWaiting joins CanGrow with CanEquip, and each
 * chain stops at the first check that holds, so later ones needn't run. Nothing is stored here:
 * each call reads the card and the bag anew.
 */
#include "game/heroes/list/HeroRedTips.h"

#include "abi/ActivityEnums.h"
#include "abi/EnumNames.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpChecker.h"
#include "game/heroes/awakening/CardAwakePanelUI.h"
#include "game/heroes/equipment/CardEquipPanelUI.h"
#include "game/heroes/growth/GrowthTerms.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

bool CanRaiseSkill(const Ref<GameCard>& card) {
  auto slots = List<ESkillSlot>::New();
  return LazyUpChecker::CheckCardSkill(card, slots, true);
}

bool CanAwaken(const Ref<GameCard>& card) {
  if (card->game_card_->card_star_level_ < topStar) return false;
  auto levels = List<int>::New();
  // GetCardAwakePoint wants the whole list beside the single level and counts places from 1, so
  // index 0 is asked as 1.
  for (int level : card->game_card_->awaken_level_) levels.Add(level);
  for (int i = 0; i < levels.Count(); ++i) {
    if (CardAwakePanelUI::GetCardAwakePoint(i + 1, levels[i], levels, card->card_data_->fragment_id_))
      return true;
  }
  return false;
}

}  // namespace

int HeroRedTips::Fragments(const GameCard& card) {
  return game_client_->item_bag_->getItemCount(card.card_data_->fragment_id_);
}

int HeroRedTips::FragmentsNeeded(const GameCard& card) {
  auto need = [](int star) {
    auto row = getCardStarData(static_cast<std::uint8_t>(star));
    return row ? row->next_fragment_num_ : 0;
  };
  int star = card.game_card_->card_star_level_;
  // Star 0 is a hero who hasn't joined, and he pays for the steps up to his first stars:
  // init_star_ 3 adds rows 0, 1 and 2. One at star 2 pays row 2 alone. A missing row counts as 0.
  if (star > 0) return need(star);
  int sum = 0;
  for (int i = 0; i < card.card_data_->init_star_; ++i) sum += need(i);
  return sum;
}

bool HeroRedTips::CanGrow(const Ref<GameCard>& card) {
  return GrowthTerms::OfRank(*card).AreMet() || CanRaiseSkill(card) || GrowthTerms::OfStar(*card).AreMet() ||
         CanAwaken(card) || LazyUpChecker::CheckCardUniqueSkillRedTip(card);
}

bool HeroRedTips::CanEquip(const Ref<GameCard>& card) {
  for (auto piece : card->equips_) {
    auto point = CardEquipPanelUI::GetCardEquipPoint(piece, card);
    if (point && (point->bAwake || point->bIntensify)) return true;
  }
  return PubMethod::CheckSysOpen(ELimitSystemType_Equip, true) &&
         PetDataHelper::CheckCardCanEquipPet(card->game_card_->card_sid_, 0);
}

bool HeroRedTips::IsWaiting(const Ref<GameCard>& card) {
  return CanGrow(card) || CanEquip(card);
}
