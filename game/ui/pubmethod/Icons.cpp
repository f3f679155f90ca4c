/*
 * Turns qualities, rewards, costs and kinds of items into the sprite names, colours, atlases and
 * materials that screens show. Frames and colours by quality both go through BandOf, so they agree
 * on where a colour begins. Icons of rewards and costs are looked for in GetSpecialItemInfo first
 * and then in the config record for their type; a missing record gives an empty IconLook, or
 * quality 1, rather than a failure. Atlas names become loaded atlases in GetAtlasByAtlasName.
 * Wings and fashion look different for each profession, so their icons need game_client_->player_
 * to be there.
 */
#include "game/ui/pubmethod/Icons.h"

#include "abi/AppearanceRecords.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Material.h"
#include "engine/ui/Sprite.h"
#include "game/config/LanguageMap.h"
#include "game/core/VornCore.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/resources/GameResourceMgr.h"

using namespace GameClient;

namespace PubMethod {

namespace {

constexpr const char* greyShader = "Unlit/Transparent ETC Mask Grayed";

// Each colour begins with its plain quality; "+1" and so on follow.
struct Band {
  // The band runs from here to just before the next band's first; the last one ends at
  // lastQuality.
  int first;
  const char* color;
};
// Keep these in rising order: BandOf takes the last match, and GetQualityBGName uses the place in
// this array as the frame's number.
constexpr Band bands[] = {{1, "CAEFFF"}, {2, "5AFF7D"},  {4, "17C6FF"},
                          {7, "E052FE"}, {12, "FFE957"}, {17, "FF3A68"}};
// Heads have one frame fewer than there are qualities, so 22 and 23 share settingprofession22.
constexpr int lastQuality = 23, lastHeadFrame = 22;

// Keeps the last band that begins at or below the quality: 9 passes 1, 2, 4 and 7 and ends at
// E052FE. Below 1 and above 23 the answer is null, which callers must check.
const Band* BandOf(int quality) {
  const Band* found = nullptr;
  for (const Band& band : bands) {
    if (quality >= band.first && quality <= lastQuality) found = &band;
  }
  return found;
}

int Profession() {
  return game_client_->player_->player_pro_id_;
}

// A hero's fragment item.
Ref<ItemData> FragmentOf(int cardSid) {
  auto card = getCardData(cardSid);
  return card ? getItemData(card->fragment_id_) : nullptr;
}

// With CardToFrag the reward's id is a hero's, so the item is found through that hero's
// fragment_id_.
Ref<ItemData> ItemOf(const Ref<PlayerReward>& reward) {
  return reward->reward_type_ == ERewardType_CardToFrag ? FragmentOf(reward->reward_id_)
                                                        : getItemData(reward->reward_id_);
}

IconLook LookOf(const Ref<ItemData>& item, bool isGray) {
  if (!item) return {};
  // Fragments of heroes and fashion take the torn "_Clip" atlas, though the icon's name stays the
  // same.
  bool isTorn = IsCardDebris(item->sitem_data_->item_type_);
  return {item->itemIcon_, item->itemName_, GetAtlasByAtlasName(item->itemAtlas_, isTorn, isGray)};
}

// Greys a copy, so that others who hold the loaded material keep its colours.
Ref<Material> SkillMaterial(Ref<Material> material, bool isGray) {
  if (!material || !isGray) return material;
  auto grey = material->Copy();
  grey->SetShader(greyShader);
  return grey;
}

// A skill without a picture of its own gets that of 70001.
Text SkillPath(const Text& skillRes) {
  return Str("SkillIcon/", skillRes.IsEmpty() ? Text("70001") : skillRes);
}

}  // namespace

// --- Qualities.

Text GetQualityBGName(int quality, int type, bool isCardDebris) {
  const Band* band = BandOf(quality);
  if (!band) return "";
  // Heads have a frame for each single quality, not for each colour, so the quality itself is the
  // number.
  if (type == 1 && !isCardDebris) return Str("settingprofession", std::min(quality, lastHeadFrame));
  // Items have no "+1" below red.
  bool isRed = band == std::end(bands) - 1;
  // Fragments pass whatever the type, but 8 gives "" for them as for items, since only 7 begins
  // its colour. 17 to 23 share the red frame.
  if ((type != 0 && !isCardDebris) || (quality != band->first && !isRed)) return "";
  // The band's place counted from 1: quality 7 is the fourth band, hence settinggoods4 or
  // settingfragment4.
  return Str(isCardDebris ? "settingfragment" : "settinggoods", band - bands + 1);
}

// Only the head's name is sure to be filled: quality 8 gives settingprofession8 and two empty
// names.
std::optional<QulitySpriteNameInfo> GetQualityBothName(int quality) {
  if (!BandOf(quality)) return std::nullopt;
  return QulitySpriteNameInfo{GetQualityBGName(quality, 1, false), GetQualityBGName(quality, 0, false),
                              GetQualityBGName(quality, 0, true)};
}

Color GetQualityColor(int quality) {
  const Band* band = BandOf(quality);
  return band ? Color::FromHex(band->color) : Color();
}

Text GetQualityStringColor(int quality) {
  const Band* band = BandOf(quality);
  return band ? band->color : "FFFFFF";
}

Text GetHexColorString(Color color) {
  return color.Hex().Upper();
}

// Quality 9 is two above the band's first, 7, so the key is followed by "[E052FE]+2"; quality 7
// gets the colour alone. Outside 1 to 23 the colour is white and no number follows.
Text GetRealNameByQuality(Text key, int quality) {
  const Band* band = BandOf(quality);
  int more = band ? quality - band->first : 0;
  return Str(key, "[", GetQualityStringColor(quality), "]", more > 0 ? Str("+", more) : "");
}

// --- Atlases and kinds of items.

Ref<Atlas> GetAtlasByAtlasName(Text atlasName, bool isCardDebris, bool isGray) {
  if (atlasName.IsEmpty()) return nullptr;
  // The order matters for the name: an atlas both torn and grey is called "..._Clip_Gray".
  if (isCardDebris) atlasName = GetClipAtlasName(atlasName);
  if (isGray) atlasName = GetGrayAtlasName(atlasName);
  return VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Atlas>(atlasName);
}

bool IsCardDebris(int itemType) {
  return itemType == ToInt(EItemType_CardFragment) || itemType == ToInt(EItemType_GeneralFashionFragment);
}
bool IsDebris(int itemType) {
  return IsCardDebris(itemType) || itemType == ToInt(EItemType_OtherFragment) ||
         itemType == ToInt(EItemType_PetFragment);
}
Text DebrisIcon(int itemType) {
  return itemType == ToInt(EItemType_CardFragment) ? "corner1" : "corner2";
}

// --- Icons.

IconLook GetIconNameAndAtlas(const Ref<PlayerReward>& reward, bool isGray) {
  // Special kinds come first because their look hangs on the type alone; reward_id_ is not read
  // for them.
  if (auto special = GetSpecialItemInfo(static_cast<ERewardType>(reward->reward_type_))) {
    return {special->Icon, special->Name, GetAtlasByAtlasName(special->Atlas, false, isGray)};
  }
  switch (reward->reward_type_) {
    case ERewardType_Item:
    case ERewardType_CardToFrag:
      return LookOf(ItemOf(reward), isGray);
    case ERewardType_Card:
      if (auto card = getCardData(reward->reward_id_)) {
        return {card->cardIcon_, card->cardName_, GetAtlasByAtlasName(card->atlasName_, false, isGray)};
      }
      break;
    case ERewardType_Wing:
      if (auto wings = getWingsData(reward->reward_id_)) {
        // Wings, fashion and pets take their plain atlas here; isGray has no part in it.
        return {wings->icon_, wings->name_, GetAtlasByAtlasName(wings->getWingsAtlas(Profession()))};
      }
      break;
    case ERewardType_Fashion:
      if (auto fashion = getFashionData(reward->reward_id_)) {
        int profession = Profession();
        return {fashion->getFashionIcon(profession), fashion->name_,
                GetAtlasByAtlasName(fashion->getFashionAtlas(profession))};
      }
      break;
    case ERewardType_Pet:
      if (auto pet = getPetData(reward->reward_id_)) {
        return {pet->normalIcon_, pet->petName_, GetAtlasByAtlasName(pet->normalAtlas_)};
      }
      break;
  }
  return {};
}

// Costs of special kinds come back without a name; only items bring one.
IconLook GetIconNameAndAtlas(ECostType costType, int costId, bool isGray) {
  if (auto special = GetSpecialItemInfo(costType)) {
    return {special->Icon, "", GetAtlasByAtlasName(special->Atlas, false, isGray)};
  }
  return costType == ECostType_Item ? LookOf(getItemData(costId), isGray) : IconLook();
}

// Heroes, special kinds and missing records count as quality 1.
int GetQualitylevelByPlayerReward(const Ref<PlayerReward>& data) {
  int white = 1;
  switch (data->reward_type_) {
    case ERewardType_Item:
    case ERewardType_CardToFrag: {
      auto item = ItemOf(data);
      return item ? item->sitem_data_->quality_level_ : white;
    }
    case ERewardType_Wing: {
      auto wings = getWingsData(data->reward_id_);
      return wings ? wings->quality_ : white;
    }
    case ERewardType_Fashion: {
      auto fashion = getFashionData(data->reward_id_);
      return fashion ? fashion->quality_ : white;
    }
    case ERewardType_Pet: {
      auto pet = getPetData(data->reward_id_);
      return pet ? pet->quality_ : white;
    }
    default:
      return white;
  }
}

// False means the sprite kept its old picture. Unless the type is a special kind, itemID is read
// as an item's id. Only the name is set, so the sprite must already have the right atlas.
bool SetSpriteTexToRewardType(const Ref<Sprite>& sprite, ERewardType rewardType, int itemID) {
  if (!sprite) return false;
  if (auto special = GetSpecialItemInfo(rewardType)) {
    sprite->SetSpriteName(special->Icon);
    return true;
  }
  auto item = getItemData(itemID);
  if (item) sprite->SetSpriteName(item->itemIcon_);
  return static_cast<bool>(item);
}

IconLook GetShopRefreshScrollIconNameAndAtlas(EShopType type) {
  Text icon = "";
  switch (type) {
    case EShopType_Common:
      icon = "32313";
      break;
    case EShopType_Mystic:
      icon = "32319";
      break;
    case EShopType_Money:
      icon = "32320";
      break;
    case EShopType_Challege:
      icon = "32316";
      break;
    case EShopType_Expedition:
      icon = "32317";
      break;
    case EShopType_Family:
      icon = "32321";
      break;
    default:
      break;
  }
  // Shops not listed above still get the atlas, with an empty icon name.
  return {icon, "", GetAtlasByAtlasName("ShareResources/Props_Atlas1")};
}

Ref<Material> GetSkillIcon(Text skillRes, bool isGray) {
  return SkillMaterial(
      VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(SkillPath(skillRes)), isGray);
}

// Calls loaded before returning, so whatever the callback uses must be ready beforehand.
void GetSkillIcon(Text skillRes, bool isGray, Callback<Ref<Material>> loaded) {
  loaded(GetSkillIcon(skillRes, isGray));
}

// --- Badges.

void GetShowStarInfo(int starLevel, int& starCount, Text& starIcon) {
  // Stars are counted in rows of five, each with its own icon: level 5 is five of star3_0, level 6
  // is one of star3_1, level 12 is two of star3_2.
  constexpr int row = 5;
  starCount = starLevel < 1 ? 0 : (starLevel - 1) % row + 1;
  starIcon = Str("star3_", starLevel < 1 ? 1 : (starLevel - 1) / row);
}

// Outside 1 to 6 the bare number is returned as the name.
Text GetForceTypeIcon(int forceType) {
  return forceType >= 1 && forceType <= 6 ? Str("country", forceType) : Str(forceType);
}

Text GetForceLanguageStr(int forceType) {
  return LanguageMap::Named(NameOf(static_cast<EForceType>(forceType)));
}

Text GetCardAttackTypeName(int attackType) {
  switch (attackType) {
    case ECardAttackType_Tank:
      return "career3";
    case ECardAttackType_BanRou:
    case ECardAttackType_AD:
      return "career2";
    case ECardAttackType_AP:
    case ECardAttackType_FuZhu:
      return "career1";
    default:
      return "";
  }
}

// Works one way only: wanting AD also finds BanRou, while wanting BanRou finds nothing but BanRou.
bool IsOfAttackType(int attackType, int wanted) {
  return wanted == ECardAttackType_None || wanted == ECardAttackType_Max || attackType == wanted ||
         (attackType == ECardAttackType_BanRou && wanted == ECardAttackType_AD) ||
         (attackType == ECardAttackType_FuZhu && wanted == ECardAttackType_AP);
}

Text GetSysIcon(const Ref<SLimitSystemData>& system, bool isLobby) {
  if (!system || system->icon_name_.IsEmpty()) return "";
  // The field may hold two names, as in "a|b": the lobby takes b, others a. A single name serves
  // both.
  auto icons = system->icon_name_.Split("|");
  return icons[isLobby && icons.Count() > 1 ? 1 : 0];
}
Text GetSysIcon(ELimitSystemType system, bool isLobby) {
  return GetSysIcon(getLimitSystemData(system), isLobby);
}

// Digits fill the sprites from the first on: 42 in three sprites shows 4 and 2 and hides the
// third. Digits beyond the last sprite are not shown.
void GetNumToSpriteArr(const List<Ref<Sprite>>& sprites, int num) {
  Text digits = Str(num);
  for (int i = 0; i < sprites.Count(); ++i) {
    bool shown = i < static_cast<int>(digits.Size());
    sprites[i]->Owner()->SetActive(shown);
    if (shown) sprites[i]->SetSpriteName(digits.Sub(i, 1));
  }
}

}  // namespace PubMethod
