/*
 * Turns head ids into pictures, materials, frame sprites and atlases, and works out names and
 * badges of players. One id carries two choices: the last two digits pick the picture and the
 * hundreds pick the frame, so 305 means picture 5 in frame 3. Lookups that find no row fall back
 * to a default picture, sprite name or atlas. The loading of a frame's atlas alone ends in a
 * callback, apart from the sprite names.
 */
#include "game/ui/pubmethod/Heads.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Material.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/Heroes.h"
#include "game/resources/GameResourceMgr.h"
#include "game/tools/HeadIconDataMap.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace GameClient;

namespace PubMethod {

namespace {

template <class T>
Ref<T> Load(Text path) {
  return VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<T>(path);
}

// Gives the frame's row, or null. The division drops the rest towards zero, so 305 gives frame 3
// and -50 gives frame 0, while -100 and below are turned away before the lookup. A row that
// carries another id than the one asked for counts as none.
Ref<HeadBackIcon> FrameOf(int headId) {
  int frame = headId / 100;
  auto row = headId > -100 ? getHeadIconData(frame) : nullptr;
  return row && row->m_nID == frame ? row : nullptr;
}

}  // namespace

Text GetPlayerTextureIconById(int id) {
  auto table = VNLocalDataManager::GetLocalDataMap<HeadIconDataMap>();
  auto row = table ? table->GetDataById(id % 100) : nullptr;
  if (row) return row->icon;
  return "HeadIcon/Nan1";
}

Ref<Picture> GetPlayerIconTextureById(int id) {
  return Load<Picture>(GetPlayerTextureIconById(id));
}

// With getInstance the caller gets a copy to change freely; without it, the loaded material
// itself.
Ref<Material> GetPlayerIconMaterialById(int id, bool getInstance) {
  auto material = GetPlayerIconMaterialByName(GetPlayerTextureIconById(id));
  return material && getInstance ? material->Copy() : material;
}

Ref<Material> GetPlayerIconMaterialByName(Text icon) {
  return Load<Material>(icon);
}

// Zero and negative ids mean that no head was chosen, and the player's player_pro_id_ stands in.
// The player must exist.
int CheckHeadIconId(int headIconId) {
  return headIconId > 0 ? headIconId : game_client_->player_->player_pro_id_;
}

Ref<NormalPlayerHeadData> GetLocalPlayerHead() {
  auto head = New<NormalPlayerHeadData>();
  auto player = game_client_->player_;
  // Before there is a player the result is an empty head, not null.
  if (!player) return head;
  head->PlayerName = player->playerName_;
  head->Level = Str(player->player_level_);
  head->HeadIcon = GetPlayerIconMaterialById(CheckHeadIconId(player->headIcon_id_));
  head->VipLevel = player->player_vip_level_;
  head->BattleValue = Str(GetBattleFightValue());
  // The frame takes the raw id, unlike the picture above: with an id of 0 the picture follows
  // player_pro_id_ while the frame is number 0.
  head->HeadBoxId = player->headIcon_id_;
  return head;
}

// Puts the player's name and face on a leader's card. It changes the hero passed in and returns
// that same object; other cards, or an empty player name, leave it as it was. A face of 0 changes
// the name only.
Ref<NormalCardHeadData> InTeamOf(const Text& player, const Ref<NormalCardHeadData>& hero, int face) {
  if (!isLeaderCard(hero->Id) || player.IsEmpty()) return hero;
  hero->CardName = TextLayout::Literal(player);
  if (!face) return hero;
  Text picture = GetPlayerTextureIconById(face);
  hero->Icon = picture.Split("/").Last();
  // Cuts off the last part and its slash: "HeadIcon/Nan1" has 13 characters and "Nan1" has 4, so
  // the first 8 remain, "HeadIcon".
  hero->atlasName = picture.Sub(0, static_cast<int>(picture.Size() - hero->Icon.Size()) - 1);
  hero->UseAtlas = GetAtlasByAtlasName(hero->atlasName);
  return hero;
}

// Only leader cards bear a player's name. The replay's player for that side comes first, then the
// local player if the side is his own; failing both, the card's name stays.
Text GetNameInBattle(const SCardData& hero, int side) {
  if (!isLeaderCard(hero.card_sid_)) return hero.cardName_;
  auto player = getPvpPlayersReplay(side);
  if (player) return TextLayout::Literal(player->playerName_);
  bool isOwn = side == game_client_->local_corp_id_;
  return isOwn ? TextLayout::Literal(game_client_->player_->playerName_) : hero.cardName_;
}

Text GetPlayerHeadBoxName(PlayerHeadBoxType type, int boxId) {
  auto frame = FrameOf(boxId);
  if (!frame) return "protagonist";
  if (type == PlayerHeadBoxType::vipBox) return frame->m_pVIPIcon;
  if (type == PlayerHeadBoxType::levelBox) return frame->m_pLvIcon;
  // The field reads "sprite:atlas"; the part before the colon is the sprite's name.
  return frame->m_pBackIcon.Split(":")[0];
}

Ref<Atlas> GetPlayerHeadBoxAtlas(PlayerHeadBoxType type, int boxId) {
  // Level boxes skip the lookup, so they get the default atlas, as do frames whose field names no
  // atlas.
  auto frame = type == PlayerHeadBoxType::levelBox ? nullptr : FrameOf(boxId);
  auto parts = frame ? frame->m_pBackIcon.Split(":") : List<Text>::New();
  return GetAtlasByAtlasName(parts.Count() > 1 ? parts[1] : "PlayerIconBoxAtlas/PlayerIconBoxAtlas");
}

void SetPlayerHeadBoxAtlas(int headID, const Ref<Sprite>& headBox, const Ref<Sprite>& otherBox) {
  auto frame = FrameOf(headID);
  auto parts = frame ? frame->m_pBackIcon.Split(":") : List<Text>::New();
  // Without an atlas of its own the frame changes nothing, and the sprites keep the atlas they
  // have.
  if (parts.Count() < 2) return;
  // The sprites are captured by value, because the load may finish after this function has
  // returned. If what was loaded isn't an atlas, they stay unchanged.
  auto set = [headBox, otherBox](Ref<Shared> loaded) {
    auto atlas = Cast<Atlas>(loaded);
    for (auto sprite : {headBox, otherBox}) {
      if (atlas && sprite) sprite->SetAtlas(atlas);
    }
  };
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  // The file name is the last part of the path with its ending: "Dir/Box" asks for "Box.prefab" at
  // "Dir/Box".
  resources->LoadResCheckUpdate(Str(parts[1].Split("/").Last(), ".prefab"), parts[1], AssetType::AT_Atlas,
                                {resources.Get(), set}, true);
}

void ShowPlayerHeadBox(int headID, const Ref<Sprite>& headBox, const Ref<Sprite>& levelBox,
                       const Ref<Sprite>& vipBox) {
  auto show = [headID](const Ref<Sprite>& sprite, PlayerHeadBoxType type) {
    if (sprite) sprite->SetSpriteName(GetPlayerHeadBoxName(type, headID));
  };
  show(headBox, PlayerHeadBoxType::headBox);
  show(levelBox, PlayerHeadBoxType::levelBox);
  show(vipBox, PlayerHeadBoxType::vipBox);
  // The level box is left out here, in line with GetPlayerHeadBoxAtlas.
  SetPlayerHeadBoxAtlas(headID, headBox, vipBox);
}

Text GetPlayerLobbyIconName() {
  auto player = game_client_->player_;
  bool isChat = player->loginform == 1;
  // The lobby that counts is 1 for a loginform of 1, and 2 for any other. A match gives the plain
  // icon; otherwise a lobbytrace other than 0 gives the "_1" icon, and 0 gives none. So loginform
  // 1 with lobbyform 2 and lobbytrace 1 ends in "brisko_2_1".
  if (player->lobbyform == (isChat ? 1 : 2)) return isChat ? "brisko_2" : "Lumo_1";
  if (player->lobbytrace == 0) return "";
  return isChat ? "brisko_2_1" : "Lumo_1_1";
}

Text GetPlayerLumoVipFlagIconName() {
  auto player = game_client_ ? game_client_->player_ : nullptr;
  if (!player || player->loginform != 2) return "";
  // Bit 4 wins over bit 1: a flag of 5 gives "Lumo_3", 1 gives "Lumo_2" and 2 gives no icon.
  return player->lumovipflag & 4 ? "Lumo_3" : player->lumovipflag & 1 ? "Lumo_2" : "";
}

}  // namespace PubMethod
