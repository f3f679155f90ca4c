/*
 * Builds the records that icon cells draw from, turning a pet, a fragment, a reward or an item id
 * into atlas, icon, quality and grey state. Configuration comes from the global lookups, while
 * counts and a hero's rank come from the player's bags. If a lookup by id finds nothing, the
 * constructor returns early and the defaults of the header stay in place.
 */
#include "game/pets/keeping/PetCommonItemUIBaseData.h"

#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/core/VornCore.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

PetCommonItemUIBaseData::PetCommonItemUIBaseData(const Ref<PetItemData>& pet)
    : atlasName(pet->GetAtlas()), iconName(pet->GetIcon()), quality(pet->quality) {}

PetCommonItemUIBaseData::PetCommonItemUIBaseData(ERewardType type, int sId, int awakenRank)
    : type(type), sId(sId) {
  if (type == ERewardType_Pet) {
    auto pet = getPetData(sId);
    if (!pet) return;
    // With a threshold of 5, rank 4 keeps the normal picture and rank 5 takes the human one; a
    // threshold of 0 means no human form.
    bool isHuman = pet->be_human_awaken_rank_ >= 1 && awakenRank >= pet->be_human_awaken_rank_;
    isGray = awakenRank < 0;
    atlasName = isHuman ? pet->humanAtlas_ : pet->normalAtlas_;
    iconName = isHuman ? pet->humanIcon_ : pet->normalIcon_;
    quality = static_cast<std::uint8_t>(pet->quality_);
  } else if (type == ERewardType_Card) {
    // Set before the lookup, so that an unknown hero still gets a hero's frame.
    qualityType = 1;
    auto hero = getCardData(sId);
    if (!hero) return;
    isGray = !PubMethod::CheckCardActived(sId);
    atlasName = hero->atlasName_;
    iconName = hero->cardIcon_;
    auto bag = VornCore::GetInstance()->card_bag_;
    auto owned = isGray || !bag ? nullptr : bag->getGameCard(sId);
    // Without an owned card the quality falls back to 1.
    quality = owned ? static_cast<std::uint8_t>(owned->game_card_->card_official_rank_) : 1;
  } else {
    EngineLog(LogLevel::Warning, "no icon of a pet's screen for reward type " + std::to_string(ToInt(type)));
  }
}

PetCommonItemData::PetCommonItemData(const Ref<PetItemData>& pet)
    : PetCommonItemUIBaseData(pet),
      protectionShow(pet->IsProtecting()),
      levelShow(true),
      name(pet->GetNameWithQuality()),
      level(ToText(pet->level)) {}

PetCommonItemData::PetCommonItemData(const Ref<PetFragmentData>& fragment)
    : cornerShow(true), name(fragment->GetNameWithQuality()) {
  atlasName = fragment->atlas;
  iconName = fragment->icon;
  quality = fragment->quality;
}

PetCommonUpItemData::PetCommonUpItemData(std::uint16_t itemSid, int needCount) : needCount(needCount) {
  auto item = getItemData(itemSid);
  if (!item || !item->sitem_data_) return;
  // Set only once the item is known: an unknown one keeps sId 0 and count 0, but its needCount.
  sId = itemSid;
  atlasName = item->itemAtlas_;
  iconName = item->itemIcon_;
  quality = static_cast<std::uint8_t>(item->sitem_data_->quality_level_);
  count = game_client_->item_bag_->getItemCount(itemSid);
  // Grey means none at all: 3 of 5 needed are still drawn in colour, though IsEnough is false.
  isGray = count < 1;
  showCorner = PubMethod::IsDebris(item->sitem_data_->item_type_);
}
