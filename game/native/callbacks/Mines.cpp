// Other players in the scene, and the mines: the last robbery and the miners that were found are kept for the
// mine's own questions.
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/HeroRecords.h"
#include "abi/MineResults.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pvp/mines/PlayerMineInfoData.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

// The native records of players have these in common.
template <class Pack>
void TakeLooks(LobbyPlayerInfo& info, const Pack& pack) {
  // Any record with these member names will do; here it is used with SMineMiner_Pack and
  // Locate_PlayerInfo_Pack. A record that lacks one of them fails to compile.
  constexpr int withTitle = 2;
  info.wingId = pack.wingId_;
  info.showFashion = pack.show_appearace_;
  info.fashionId = pack.fashioId_;
  info.hairPlantId = pack.hair_plant_id_;
  info.customHairColor = pack.custom_hair_color_;
  info.bodyPlantId = pack.body_plant_id_;
  info.customBodyColor = pack.custom_body_color_;
  info.headIconId = pack.headIcon_id_;
  // The title is looked up only when it is to be shown; for any other value of show_title_ the
  // name is empty and title_id_ isn't read at all.
  info.titleName = pack.show_title_ == withTitle ? getSmartNameData(pack.title_id_)->smart_name_ : "";
}
// Takes over the looks from a record that is already filled. The title name isn't among them, so
// info keeps the one it has.
void CopyLooks(LobbyPlayerInfo& info, const LobbyPlayerInfo& from) {
  info.wingId = from.wingId;
  info.showFashion = from.showFashion;
  info.fashionId = from.fashionId;
  info.hairPlantId = from.hairPlantId;
  info.customHairColor = from.customHairColor;
  info.bodyPlantId = from.bodyPlantId;
  info.customBodyColor = from.customBodyColor;
  info.headIconId = from.headIconId;
}

void SetId(LobbyPlayerInfo& info, std::int64_t id) {
  // The narrow id keeps only the low 32 bits: 4294967301 becomes 5. Two players can therefore
  // share an m_playerID, and only m_dbPlayerID tells them apart for certain.
  info.m_playerID = static_cast<int>(id);
  info.m_dbPlayerID = id;
}

void FillMiner(PlayerMineInfoData& info, const SMineMiner_Pack& miner, const Ref<LobbyPlayerInfo>& looks) {
  SetId(info, miner.p_id_);
  info.m_playerLv = miner.lev_;
  info.m_playerType = miner.prof_;
  info.m_playerPower = miner.fight_ability_;
  info.m_vipLevel = miner.vip_;
  info.m_playerName = miner.playerName_;
  info.faminlyName = miner.familyName_;
  info.minePos = miner.pos_;
  info.imageIndex = miner.image_index_;
  info.mineralType = EMineralType(miner.mineral_type_);
  info.robbedTimes = miner.rob_times_;
  info.beginTime = miner.begin_time_;
  info.resourceCount = miner.res_;
  // Null means that the looks come from elsewhere; Describe then takes them from the miner's own
  // record.
  if (looks) CopyLooks(info, *looks);
}

// The player, who isn't mining.
void FillIdler(PlayerMineInfoData& info, std::int64_t id, const Ref<LobbyPlayerInfo>& me) {
  // Set before the null test, so the -1 that stands for not mining holds even when the lobby
  // doesn't know the player yet. In that case the other fields, the id included, keep their
  // defaults.
  info.minePos = -1;
  if (!me) return;
  SetId(info, id);
  CopyLooks(info, *me);
  info.m_playerLv = me->m_playerLv;
  info.m_playerType = me->m_playerType;
  info.m_playerPower = me->m_playerPower;
  info.m_vipLevel = me->m_vipLevel;
  info.relationValue = me->relationValue;
  info.state = me->state;
  info.m_playerName = me->m_playerName;
  info.familyId = me->familyId;
  info.faminlyName = me->faminlyName;
}

// A miner as he is shown: the player as he stands in the lobby, others as the mine tells.
Ref<PlayerMineInfoData> Describe(const SMineMiner_Pack& miner, bool isMe, List<Ref<SCardDisplayInfo>> cards) {
  auto info = New<PlayerMineInfoData>();
  auto me = CommonBuildingsMgr::GetInstance()->getMyPlayerInfo();
  // Level 0 marks a record without a miner in it. The lobby's player is shown then, whatever isMe
  // says, and only the id is taken from the record.
  if (miner.lev_ == 0) {
    FillIdler(*info, miner.p_id_, me);
  } else {
    // Exactly one source gives the looks: for the player the lobby's record, if there is one, and
    // for others the miner's record through TakeLooks. Null is passed for others so that the
    // player's looks don't end up on them.
    FillMiner(*info, miner, isMe ? me : nullptr);
    if (!isMe) TakeLooks(*info, miner);
  }
  info->m_displayInfoList = cards;
  return info;
}

}  // namespace

namespace GameClientAdapter {

// --- Others in the scene.

void handleLocatePlayerGotoInfoCmd(std::int64_t p_id, int scene, float x, float y,
                                   Ref<Locate_PlayerInfo_Pack> gps_player) {
  auto info = New<LobbyPlayerInfo>();
  // The id is set outside the test below, so without a gps_player the listeners still learn who it
  // is, though the rest of info keeps its defaults.
  SetId(*info, p_id);
  if (gps_player) {
    TakeLooks(*info, *gps_player);
    info->m_playerLv = gps_player->lev_;
    info->m_playerType = gps_player->prof_;
    info->m_vipLevel = gps_player->vip_;
    info->relationValue = gps_player->relationVal_;
    info->state = VNEnum::PlayerStateEnum(gps_player->stat_);
    info->m_playerName = gps_player->name_;
    info->familyId = static_cast<int>(gps_player->family_id_);
    info->faminlyName = gps_player->family_name_;
    info->m_isFight = gps_player->is_fight_ == 1;
    info->m_petCharacterInfo = PetDataHelper::GetPetCharacterInfo(gps_player);
  }
  ServerEvents::handleLocatePlayerGoto(scene, info, x, y);
}

void handleLocatePlayerSyncCmd(Ref<Locate_PlayerSync> data) {
  // Only id and state are filled in. Listeners should treat this as an update of someone they know
  // and not as a full record.
  auto info = New<LobbyPlayerInfo>();
  SetId(*info, data->id_);
  info->state = VNEnum::PlayerStateEnum(data->stat_);
  // The command's y is the depth on the ground and becomes z, with a height of 0: x 3 and y 7 give
  // (3, 0, 7).
  ServerEvents::handleLocatePlayerSync(info, Vec3{data->x_, 0, data->y_});
}

// --- Mines.

void handleSearchMinersRspCmd(int kind, Ref<SMineMiner_Pack> miner, Records<SCardDisplayInfo> shown) {
  auto player = miner->p_id_;
  // An id below 1 stands for nobody, so no card slots are read for it and the list stays empty.
  auto cards = shown.SkippingNull(player < 1 ? 0 : shown.Slots());
  if (player >= 1) {
    int levels = 0;
    for (auto card : cards) levels += card->level_;
    // The average level is a whole number, rounded down: levels 10 and 11 give 21 / 2 = 10. The
    // test keeps the division from meeting a count of 0, and without cards an average stored
    // earlier stays.
    if (cards.Count() > 0) game_client_->mine_player_cards_info.Set(player, levels / cards.Count());
    // A later find of the same player replaces the earlier record, so there is one for each id.
    game_client_->range_mine_players.Set(player, miner);
    if (kind == Miner::Player) game_client_->miner_db_id_ = player;
  }
  // Finding nobody is passed over silently when others were searched for. For the player's own
  // search it goes on, so that Describe can show the player as not mining.
  if (kind == Miner::Other && player == 0) return;
  ServerEvents::handleSearchMinersRspCmd(Describe(*miner, kind == Miner::Player, cards),
                                         kind == Miner::Player);
}

void handleMineRobTargetFreshRspCmd(int ret, Ref<SMineMiner_Pack> miner, Records<SCardDisplayInfo> shown) {
  auto cards = shown.SkippingNull(shown.Slots());
  if (ret == MineResult::Refused) Toast(10460);  // "Nobody else to choose"
  // Unlike the search above, this hands on the miner's record as it came and keeps nothing in the
  // client. Results other than these two are ignored.
  if (ret == MineResult::Done) ServerEvents::HandleFreshMineRobPlayerResourceCmd(ret, cards, miner);
}
void handleMineBeginRobRspCmd(int ret, int) {
  if (ret == MineResult::Refused) Toast(10459);  // "Not enough food"
}
void handleUpdateMiningRspCmd(int ret, Ref<SMineMiner_Pack> miner) {
  ServerEvents::handleUpdateMiningRspCmd(ret, miner->p_id_);
}

void handleMineRobPlayerResultCmd(int is_win, int is_coin, int profit_id, int profit_num, int money_num,
                                  int rand_item_id, int rand_item_num, std::int64_t user_id) {
  // The eight fields describe one robbery and are overwritten together. No event is told, so
  // whoever shows the result has to read them before the next one comes.
  auto client = game_client_;
  client->mine_rob_win_ = is_win;
  client->mine_rob_is_coin_ = is_coin;
  client->mine_rob_item_id_ = profit_id;
  client->mine_rob_num_ = profit_num;
  client->mine_rob_money_ = money_num;
  client->mine_rob_rand_item_id_ = rand_item_id;
  client->mine_rob_rand_item_num_ = rand_item_num;
  client->mine_rob_user_id_ = user_id;
}
void handleMineGetRobLogsRspCmd(int count, Records<SMineRobbedLog_Pack> logs) {
  ServerEvents::handleMineGetRobLogsRspCmd(logs.First(count));
}

void handleMineMinerLottoryRspCmd(int ret, int remainLottoryCnt, int count, Records<PlayerReward> rewards) {
  ServerEvents::handleMineMinerLottoryRsp(ret, remainLottoryCnt, rewards.WithNone(count));
}
void handleMinePlayerMiningRewardCmd(int count, Records<PlayerReward> rewards, int lottoryCnt) {
  ServerEvents::HandleMinePlayerMiningRewardCmd(rewards.WithNone(count), lottoryCnt);
}
void handleMineUpdateFoodCmd(int ret, int num) {
  // Only a purchase changes the stored food; for any other result num is passed to the listeners
  // but not kept. The store comes first, so they read the new amount.
  if (ret == MineFood::Bought) game_client_->player_->mine_food_ = static_cast<float>(num);
  ServerEvents::handleMineUpdateFoodCmd(ret, num);
}

}  // namespace GameClientAdapter
