// How items, rewards and heroes look everywhere: frames and colours by quality, atlases and their grey and
// torn-off variants, icons of rewards and costs, stars and badges.
#pragma once

#include <optional>

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Math.h"
#include "game/items/bag/SpecialItemInfoDataMap.h"

class Atlas;
class Material;
class Sprite;

namespace PubMethod {

// --- Qualities, 1 to 23; others are white and have no frame.
Text GetQualityBGName(int quality, int type, bool isCardDebris);  // of an item (0) or a hero's head (1)
struct QulitySpriteNameInfo {
  Text CardQualityName, ItemQualityName = "", DebrisQualityName = "";
};
std::optional<QulitySpriteNameInfo> GetQualityBothName(int quality);  // all its frames
inline constexpr std::uint8_t m_runeColorToSpriteNameDic[] = {1, 2, 4, 7,
                                                              12};  // qualities of the runes' colours
inline Text GetUniqueSkillMaxQualityBGName() {
  return "settinggoods7";
}
inline bool IsNeedSpecialShow(int quality) {
  return quality > 6;
}
Color GetQualityColor(int quality);
Text GetQualityStringColor(int quality);  // "E052FE", for the markup of labels
Text GetHexColorString(Color color);
Text GetRealNameByQuality(Text key, int quality);  // its colour and "+2" behind the key

// --- Atlases and kinds of items.
Ref<Atlas> GetAtlasByAtlasName(Text atlasName, bool isCardDebris = false, bool isGray = false);
inline Text GetClipAtlasName(Text atlasName) {
  return Str(atlasName, "_Clip");
}
inline Text GetGrayAtlasName(Text atlasName) {
  return Str(atlasName, "_Gray");
}
bool IsCardDebris(int itemType);  // fragments of heroes and their fashion
bool IsDebris(int itemType);      // of anything
inline Text GetDebrisBg(int itemType) {
  return IsCardDebris(itemType) ? "settingfragment" : "settinggoods";
}
Text DebrisIcon(int itemType);

// --- Icons.
struct IconLook {
  Text icon = "", name = "";
  Ref<Atlas> atlas;
};
IconLook GetIconNameAndAtlas(const Ref<GameClient::PlayerReward>& reward, bool isGray = false);
IconLook GetIconNameAndAtlas(GameClient::ECostType costType, int costId, bool isGray = false);
inline Ref<SpecialItemInfo> GetSpecialItemInfo(GameClient::ERewardType type) {
  return SpecialItemInfoDataMap::Of(type);
}
inline Ref<SpecialItemInfo> GetSpecialItemInfo(GameClient::ECostType type) {
  return SpecialItemInfoDataMap::Of(type);
}
int GetQualitylevelByPlayerReward(const Ref<GameClient::PlayerReward>& data);
bool SetSpriteTexToRewardType(const Ref<Sprite>& sprite, GameClient::ERewardType rewardType, int itemID);
IconLook GetShopRefreshScrollIconNameAndAtlas(GameClient::EShopType type);
Ref<Material> GetSkillIcon(Text skillRes, bool isGray = false);
void GetSkillIcon(Text skillRes, bool isGray, Callback<Ref<Material>> loaded);

// --- Badges.
void GetShowStarInfo(int starLevel, int& starCount, Text& starIcon);  // up to five stars of one colour
Text GetForceTypeIcon(int forceType);
Text GetForceLanguageStr(int forceType);
Text GetCardAttackTypeName(int attackType);
// Screens know three kinds of heroes: fighters are shown with the marksmen, healers with the mages. Who wants
// None or Max wants all.
bool IsOfAttackType(int attackType, int wanted);
Text GetSysIcon(const Ref<GameClient::SLimitSystemData>& system, bool isLobby = false);
Text GetSysIcon(GameClient::ELimitSystemType system, bool isLobby = false);
void GetNumToSpriteArr(const List<Ref<Sprite>>& sprites, int num);  // a digit each, the others hidden

}  // namespace PubMethod
