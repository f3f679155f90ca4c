/*
 * Turns the configured rows of a hero's destinies into CardDestinyData, and from these makes the
 * coloured texts and the icons that the windows show. The functions of CardDestinyDataMap look
 * rows up by hero, destiny and level, and leave out those that don't exist. An object describes
 * one configured level; the level that the player has reached isn't stored in it but passed to the
 * methods that depend on it.
 */
#include "game/heroes/destiny/CardDestinyData.h"

#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "engine/base/Format.h"
#include "game/core/VornCore.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/PetBag.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

// Destinies are numbered from 0 and levels from 1, so the loops run from 0 to 5 and from 1 to 6.
constexpr int destinies = 6, levels = 6;

Text Gray(const Text& text) {
  return Format("[b2b2b2]{0}[-]", text);
}
Text Yellow(const Text& text) {
  return Format("[ffe957]{0}[-]", text);
}
Text Green(const Text& text) {
  return Format("[5aff7d]{0}[-]", text);
}

// Ids of 0 or less are empty places: 12, 0, 7 adds 12 and 7. The const reference doesn't hinder
// Add, because it fixes the list's handle and not its elements.
template <class Ids>
void AddUsed(const List<int>& used, const Ids& ids) {
  for (int id : ids) {
    if (id > 0) used.Add(id);
  }
}

}  // namespace

// A null row leaves the defaults: ids of 0, empty texts and empty lists.
CardDestinyData::CardDestinyData(const Ref<SFateData>& row) {
  if (!row) return;
  cardId = row->card_id_;
  destinyId = row->index_;
  level = row->level_;
  destinyType = row->fate_type_;
  destinyName = row->fate_name_;
  description = row->fate_des_;
  effectDesc = row->fate_effect_;
  AddUsed(destinyIds, row->need_cards);
  AddUsed(petIds, row->select_pets_);
}

// Below level 1 the destiny isn't active yet, hence gray.
Text CardDestinyData::GetNameWithColor(int destinyLevel) const {
  return destinyLevel < 1 ? Gray(destinyName) : Yellow(destinyName);
}

// An unknown hero gives an empty name inside the colour marks, so the text itself is not empty.
Text CardDestinyData::GetMainCardName() const {
  auto hero = getCardData(cardId);
  return Yellow(hero ? hero->cardName_ : "");
}

// The hero itself comes first, then the others, as in "A/B/C". Each name carries its own colour
// marks, and the slashes stay outside them. A hero without data or name is skipped along with its
// slash.
Text CardDestinyData::GetCardNames() const {
  List<int> heroes = List<int>::New();
  heroes.Add(cardId);
  for (int id : destinyIds) heroes.Add(id);
  Text names = "";
  for (int id : heroes) {
    auto hero = getCardData(id);
    if (!hero || hero->cardName_.IsEmpty()) continue;
    Text name = PubMethod::CheckCardActived(id) ? Green(hero->cardName_) : Gray(hero->cardName_);
    names = names.IsEmpty() ? name : Str(names, "/", name);
  }
  return names;
}

Text CardDestinyData::GetPetNames() const {
  Text names = "";
  for (int id : petIds) {
    auto pet = getPetData(id);
    if (!pet || pet->petName_.IsEmpty()) continue;
    // "between the names of pets"
    names = names.IsEmpty() ? pet->petName_ : Str(names, Lang(10062), pet->petName_);
  }
  return names;
}

// Yellow once the reached level is at least this row's: for a row of level 3, a reached level of 2
// leaves the text plain, and 3 or 4 colours it.
Text CardDestinyData::GetEffectDescWithColor(int destinyLevel) const {
  return destinyLevel >= level ? Yellow(effectDesc) : effectDesc;
}

// The description is a pattern whose places depend on the type. Gather and Update fill {0} with
// the names of the heroes; Pet fills {0} with the main hero and {1} with the pets. The effect
// follows directly, so any space between them has to come from the texts. Other types give an
// empty text.
Text CardDestinyData::GetRealDesc(int destinyLevel) const {
  switch (destinyType) {
    case EFateType_Gather:
    case EFateType_Update:
      return Str(Format(description.View(), GetCardNames()), GetEffectDescWithColor(destinyLevel));
    case EFateType_Pet:
      return Str(Format(description.View(), GetMainCardName(), GetPetNames()),
                 GetEffectDescWithColor(destinyLevel));
    default:
      return "";
  }
}

// The hero's own icon must stay first: DestinyActiveShowUI draws a cord to each icon after it.
List<Ref<PetCommonItemUIBaseData>> CardDestinyData::GetIconList(int destinyLevel) const {
  auto icons = List<Ref<PetCommonItemUIBaseData>>::New();
  icons.Add(New<PetCommonItemUIBaseData>(ERewardType_Card, cardId));
  if (destinyType == EFateType_Gather || destinyType == EFateType_Update) {
    for (int id : destinyIds) icons.Add(New<PetCommonItemUIBaseData>(ERewardType_Card, id));
  } else if (destinyType == EFateType_Pet && destinyLevel < 1) {
    // Before the destiny is active, these are the pets that could fulfil it, with -1 in place of
    // an awakening rank.
    for (int id : petIds) icons.Add(New<PetCommonItemUIBaseData>(ERewardType_Pet, id, -1));
  } else if (destinyType == EFateType_Pet) {
    auto bag = VornCore::GetInstance()->pet_bag_;
    // Once it is active, the pets come from the hero's combined ones instead, each with its real
    // rank. Those that the bag doesn't hold, or holds without data, are left out; without a bag
    // only the hero remains.
    for (int id : getCardCombinePets(cardId)) {
      auto pet = bag ? bag->getGamePet(id) : nullptr;
      if (!pet || !pet->pet_data_ || !pet->game_pet_) continue;
      icons.Add(New<PetCommonItemUIBaseData>(ERewardType_Pet, pet->pet_data_->pet_sid_,
                                             pet->game_pet_->pet_awaken_rank_));
    }
  }
  return icons;
}

// Gives null when there is no such row, which callers have to check.
Ref<CardDestinyData> CardDestinyDataMap::GetDataByIdAndLevel(int cardId, int destinyId, int level) {
  auto row = getFateData(cardId, destinyId, level);
  return row ? New<CardDestinyData>(row) : nullptr;
}

// The row of level 1 stands for the whole destiny wherever no level is asked for.
Ref<CardDestinyData> CardDestinyDataMap::GetFirstDataById(int cardId, int destinyId) {
  return GetDataByIdAndLevel(cardId, destinyId, 1);
}

List<Ref<CardDestinyData>> CardDestinyDataMap::GetDataListByCardId(int cardId) {
  auto rows = List<Ref<CardDestinyData>>::New();
  for (int destiny = 0; destiny < destinies; ++destiny) {
    if (auto row = GetFirstDataById(cardId, destiny)) rows.Add(row);
  }
  return rows;
}

// A missing level is skipped and doesn't end the search, so a destiny with rows for levels 1 to 3
// gives three entries.
List<Ref<CardDestinyData>> CardDestinyDataMap::GetDataListById(int cardId, int destinyId) {
  auto rows = List<Ref<CardDestinyData>>::New();
  for (int level = 1; level <= levels; ++level) {
    if (auto row = GetDataByIdAndLevel(cardId, destinyId, level)) rows.Add(row);
  }
  return rows;
}

// Collects the others from the level 1 rows, each id once and in the order found. If two destinies
// need hero 7, it is listed once. Pets are not included.
List<int> CardDestinyDataMap::GetFateCardIdsByCardId(int cardId) {
  constexpr int numbers = 10;
  List<int> ids = List<int>::New();
  for (int destiny = 0; destiny < numbers; ++destiny) {
    auto row = GetFirstDataById(cardId, destiny);
    if (!row) continue;
    for (int id : row->destinyIds) {
      if (!ids.Contains(id)) ids.Add(id);
    }
  }
  return ids;
}
