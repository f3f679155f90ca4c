// What the native library tells of the players around.
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/SocialEvents.h"
#include "game/pets/PetDataHelper.h"
#include "game/scene/LobbyPlayerInfo.h"

namespace {

// The id is kept twice: m_dbPlayerID holds all 64 bits, m_playerID the lower 32. From 4294967301
// the latter gets 5, so large ids can be told apart by m_dbPlayerID alone.
Ref<LobbyPlayerInfo> InfoOf(std::int64_t playerId) {
  auto info = New<LobbyPlayerInfo>();
  info->m_playerID = static_cast<int>(playerId);
  info->m_dbPlayerID = playerId;
  return info;
}

// Copies what the record holds; fields it doesn't set, such as m_playerPower and startPos, keep
// their defaults. The title is looked up just when show_title_ is 2, otherwise titleName stays
// empty.
void Describe(const Ref<LobbyPlayerInfo>& info, const Ref<GameClient::Locate_PlayerInfo_Pack>& player) {
  constexpr int shownTitle = 2;
  info->m_playerLv = player->lev_;
  info->m_playerType = player->prof_;
  info->m_vipLevel = player->vip_;
  info->wingId = player->wingId_;
  info->showFashion = player->show_appearace_;
  info->fashionId = player->fashioId_;
  info->hairPlantId = player->hair_plant_id_;
  info->customHairColor = player->custom_hair_color_;
  info->bodyPlantId = player->body_plant_id_;
  info->customBodyColor = player->custom_body_color_;
  info->relationValue = player->relationVal_;
  info->state = static_cast<VNEnum::PlayerStateEnum>(player->stat_);
  info->m_playerName = player->name_;
  info->familyId = static_cast<int>(player->family_id_);
  info->faminlyName = player->family_name_;
  info->headIconId = player->headIcon_id_;
  info->m_isFight = player->is_fight_ == 1;
  if (player->show_title_ == shownTitle)
    info->titleName = GameClient::getSmartNameData(player->title_id_)->smart_name_;
  info->m_petCharacterInfo = PetDataHelper::GetPetCharacterInfo(player);
}

// The handlers call this as ::Send, so that the name is looked up outside ServerEvents.
void Send(const char* command, Values arguments) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(FromServerData::CreateFromServerEvent(command, arguments));
}

}  // namespace

// The record may be missing: the event is sent all the same, with an info that holds nothing but
// the ids and defaults.
void ServerEvents::handleLocatePlayerGotoInfo(std::int64_t p_id, std::int32_t scene, float x, float y,
                                              Ref<GameClient::Locate_PlayerInfo_Pack> gps_player) {
  auto info = InfoOf(p_id);
  if (gps_player) Describe(info, gps_player);
  ::Send("handleLocatePlayerGoto", {scene, info, x, y});
}

// Here the info carries just the ids and the state, so its level or name says nothing about the
// player. The position lies on the ground: x 3 and y 5 become {3, 0, 5}.
void ServerEvents::handleLocatePlayerSync(Ref<GameClient::Locate_PlayerSync> data) {
  auto info = InfoOf(data->id_);
  info->state = static_cast<VNEnum::PlayerStateEnum>(data->stat_);
  ::Send("handleLocatePlayerSync", {info, Vec3{data->x_, 0, data->y_}});
}
