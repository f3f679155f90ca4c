// Players' heads: the picture, the frame around it, and badges. A head's number is the frame's times 100 plus
// the picture's; 0 shows the picture of the profession.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class Atlas;
class Material;
class Picture;
class Sprite;
struct NormalCardHeadData;
struct NormalPlayerHeadData;

ENUM(PlayerHeadBoxType, std::int32_t, headBox = 0, levelBox = 1, vipBox = 2)

namespace PubMethod {

Text GetPlayerTextureIconById(int id);  // the path of its picture
Ref<Picture> GetPlayerIconTextureById(int id);
Ref<Material> GetPlayerIconMaterialById(int id,
                                        bool getInstance = false);  // getInstance: a copy of one's own
Ref<Material> GetPlayerIconMaterialByName(Text icon);
int CheckHeadIconId(int headIconId);
Ref<NormalPlayerHeadData> GetLocalPlayerHead();
// Of a hero in that player's team: his own hero carries his name, and his face where it is known.
Ref<NormalCardHeadData> InTeamOf(const Text& player, const Ref<NormalCardHeadData>& hero, int face = 0);
Text GetNameInBattle(const GameClient::SCardData& hero, int side);  // the same in the last battle

Text GetPlayerHeadBoxName(PlayerHeadBoxType type, int boxId);
Ref<Atlas> GetPlayerHeadBoxAtlas(PlayerHeadBoxType type, int boxId);
// Gives both sprites the frame's atlas; either may be none.
void SetPlayerHeadBoxAtlas(int headID, const Ref<Sprite>& headBox, const Ref<Sprite>& otherBox);
// The whole frame; each of the sprites may be none.
void ShowPlayerHeadBox(int headID, const Ref<Sprite>& headBox, const Ref<Sprite>& levelBox,
                       const Ref<Sprite>& vipBox);

// The service that the player came through; "" for no badge.
Text GetPlayerLobbyIconName();
Text GetPlayerLumoVipFlagIconName();

}  // namespace PubMethod
