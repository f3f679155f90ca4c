// The events that do more than box their arguments and send.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/EnumNames.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "game/activities/carnival/FestiCarnivalServerData.h"
#include "game/activities/discounts/PlayerDailyDiscountStatus.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/config/PreserveSetting.h"
#include "game/core/GameEventMgr.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/LevelCap.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/net/JsonMessages.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pvp/mines/PlayerMineInfoData.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
//
#include "game/native/events/EventBodies.h"

using namespace GameClient;

namespace {

Ref<VornCore> Core() {
  return VornCore::GetInstance();
}

// --- Other players.

// The native records of players have these in common.
template <class Pack>
void TakeLooks(LobbyPlayerInfo& info, const Pack& pack) {
  constexpr int withTitle = 2;
  info.wingId = pack.wingId_;
  info.showFashion = pack.show_appearace_;
  info.fashionId = pack.fashioId_;
  info.hairPlantId = pack.hair_plant_id_;
  info.customHairColor = pack.custom_hair_color_;
  info.bodyPlantId = pack.body_plant_id_;
  info.customBodyColor = pack.custom_body_color_;
  info.headIconId = pack.headIcon_id_;
  // Only the value 2 shows a title. For any other the title's row isn't looked up, and a name left
  // from before is cleared.
  info.titleName = pack.show_title_ == withTitle ? getSmartNameData(pack.title_id_)->smart_name_ : "";
}
// Works between two records of the game's own, where TakeLooks reads a native one. The title isn't
// copied, so titleName stays as it was in info.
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
  // The id is kept twice: cut to 32 bits here and whole in m_dbPlayerID. An id of 4294967297 would
  // be 1 in m_playerID, so only the other field tells big ids apart.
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
  // The looks may be null. Then the wings, fashion and colours stay unset here, and the caller has
  // to fill them, as handleSearchMinersRspCmd does with TakeLooks.
  if (looks) CopyLooks(info, *looks);
}

// The player, who isn't mining.
void FillIdler(PlayerMineInfoData& info, std::int64_t id, const Ref<LobbyPlayerInfo>& me) {
  // Set before the check for me, so the record shows that there is no mine even when nothing else
  // can be filled in.
  info.minePos = -1;
  if (!me) return;
  // The id is the one from the message; all other values come from the lobby's record of the
  // player.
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

// --- Activities.

template <class Data>
Ref<Data> CarnivalTask(int guid, int status, int value, int weight) {
  // Both carnivals' records have the same four fields under the same names, so one template serves
  // them, and the caller picks the type that its event's listeners expect.
  auto task = New<Data>();
  task->id = guid;
  task->progress = value;
  task->state = ECarnivalTaskStatus(status);
  task->point = weight;
  return task;
}

// Mails are told without any list of arguments.
void SendMailEvent(const char* command) {
  auto data = New<FromServerData>();
  // The event is put together by hand here instead of through Send, and m_cmd is the only field
  // that gets a value.
  data->m_cmd = command;
  Core()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::FromServer, data));
}

}  // namespace

namespace ServerEvents {

// --- The connection.

void HandleGameExceptionCmd(Text func_api) {
  // Both the client and the adapter's work are closed before the event goes out, so whoever hears
  // it must not count on a running client.
  game_client_->closeGameClient();
  GameClientAdapter::closeGameWork();
  Send("HandleGameExceptionCmd", {func_api});
}

void HandleConnectFailCmd() {
  Core()->ShowConnectGO(false);
  Toast(10457);
}

void handleProtocolResponseCmd(Text context_str, std::int32_t result) {
  // The check stands first so that it runs for every response; with the two sides swapped, a
  // negative result would skip it. Either a match or a negative result ends the connecting
  // display, and the event is sent in any case.
  if (checkResponseProtocol(context_str) || result < 0) Core()->ShowConnectGO(false);
  Send("handleProtocolResponseCmd", {context_str, result});
}

void handleMacroJsonResp(EMacroJsonId id, Text str) {
  MacroProtocolProcessor::handleMacroJsonResp(id, str);
}
void handleClientOnlyJsonResp(EClientOnlyJsonId id, Text str) {
  ClientOnlyProtocolProcessor::handleClientOnlyJsonResp(id, str);
}

// --- The player.

void HandlePlayerExpChangeCmd(float exp) {
  Send("HandlePlayerExpChangeCmd", {exp});
  // In the field the notice about the level cap is put off: only a flag is set for later. In any
  // other system it is told at once, after the event about the experience.
  if (Core()->CurSubSys() == ESubSys::FIELD) {
    Core()->needMaxLvExp = true;
  } else {
    TellLevelCap();
  }
}

void HandleNewMailCmd() {
  SendMailEvent("HandleNewMailCmd");
}
void HandleModMailStateCmd() {
  SendMailEvent("HandleModMailStateCmd");
}
void HandleDelMailCmd() {
  SendMailEvent("HandleDelMailCmd");
}

void handlePlatformComment() {
  // The lambda captures nothing, so the coroutine needs nothing from this call when it goes on
  // after the three seconds. Anything added to it should come in as a parameter, as captures would
  // be gone with the lambda.
  Core()->StartCoroutine({Core().Get(), []() -> Task {
                            co_await Seconds(3);
                            PubMethod::ShowAppRateMsgBox();
                          }});
}

void handleRQModifySwitchRsp(std::int32_t ret) {
  // Any other ret is dropped without an event.
  if (ret == 0) Send("handleRQModifySwitchRsp", {});
}

void handleResetRealNameFlag() {
  // The flag is set before the event, so a listener that asks LobbySys finds it already true.
  LobbySys::SetHasReceiveResetRealNameFlag(true);
  Send("handleResetRealNameFlag", {});
}

// --- The family.

void HandleFamilyCoinChangeCmd(std::int32_t coin, std::int32_t weekly_coin, std::int32_t history_coin) {
  // Changes the client's own record of the member in place and sends no event. The fields are
  // floats, which hold every whole number exactly only up to 16777216.
  auto member = game_client_->family_player_;
  member->family_contrib_ = static_cast<float>(coin);
  member->family_contrib_weekly_ = static_cast<float>(weekly_coin);
  member->family_contrib_history_ = static_cast<float>(history_coin);
}

void handleFamilyLeaderChangeRsp(std::int32_t ret, std::int64_t old_leader, std::int64_t new_leader) {
  auto member = game_client_->family_player_;
  // Only the player's own rank is kept here. If the lead goes from 7 to 9, player 7 falls to
  // RankBase, player 9 gets RankLeader and anyone else keeps the rank they had. A ret other than 0
  // changes no rank.
  if (ret == 0 && member->player_id_ == old_leader) {
    member->rank_ = ToInt(FamilyMemberLevel::RankBase);
  } else if (ret == 0 && member->player_id_ == new_leader) {
    member->rank_ = ToInt(FamilyMemberLevel::RankLeader);
  }
  // Sent for a failed change too, so listeners have to look at ret first. The rank is already up
  // to date by then.
  Send("handleFamilyLeaderChangeRsp", {ret, old_leader, new_leader});
}

// --- Other players.

void handleLocatePlayerGotoInfo(std::int64_t p_id, std::int32_t scene, float x, float y,
                                Ref<Locate_PlayerInfo_Pack> gps_player) {
  auto info = New<LobbyPlayerInfo>();
  SetId(*info, p_id);
  // Without a record of the player the event still goes out, with the scene and the position, but
  // info then holds no more than the id.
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
  // The event's name is not that of this function; listeners have to register for
  // handleLocatePlayerGoto.
  Send("handleLocatePlayerGoto", {scene, info, x, y});
}

void handleLocatePlayerSync(Ref<Locate_PlayerSync> data) {
  auto info = New<LobbyPlayerInfo>();
  // Just the id and the state are filled in, so listeners must not copy the other fields over what
  // they know of the player.
  SetId(*info, data->id_);
  info->state = VNEnum::PlayerStateEnum(data->stat_);
  // The map's second coordinate becomes z, and the height is 0: x_ 12 and y_ 5 arrive as Vec3{12,
  // 0, 5}.
  Send("handleLocatePlayerSync", {info, Vec3{data->x_, 0, data->y_}});
}

// --- Mines.

void handleSearchMinersRspCmd(std::int32_t kind, Ref<SMineMiner_Pack> infos,
                              List<Ref<SCardDisplayInfo>> cards) {
  // The values are those that kind has in the message, 0 and 1, so their order matters. Inside
  // this function Me is this constant and not the function of that name in GameClient.
  enum Kind { Me, Others };
  // An answer about somebody else without an id is dropped. One about the player goes on even with
  // id 0.
  if (kind == Others && infos->p_id_ == 0) return;
  auto info = New<PlayerMineInfoData>();
  auto me = CommonBuildingsMgr::GetInstance()->getMyPlayerInfo();
  // Level 0 stands for a record without a miner. Then minePos becomes -1 and the rest is taken
  // from the lobby's record.
  if (infos->lev_ == 0) {
    FillIdler(*info, infos->p_id_, me);
  } else {
    // The player's own looks come from the lobby's record, so null is passed for others, whose
    // looks and title the next line takes from the message.
    FillMiner(*info, *infos, kind == Me ? me : nullptr);
    if (kind != Me) TakeLooks(*info, *infos);
  }
  info->m_displayInfoList = cards;
  Send("handleSearchMinersRspCmd", {info, kind == Me});
}

void handleMineRobTargetFreshRspCmd(std::int32_t ret, Ref<SMineMiner_Pack> miner,
                                    List<Ref<SCardDisplayInfo>> cards) {
  // A ret of 1 gives just the toast, 0 just the event, and any other value nothing. The event has
  // a name of its own, and its arguments are in another order than the parameters.
  if (ret == 1) Toast(10460);
  if (ret == 0) Send("HandleFreshMineRobPlayerResourceCmd", {ret, cards, miner});
}

void handleMineBeginRobRspCmd(std::int32_t ret, std::int32_t) {
  if (ret == 1) Toast(10459);
}

// --- The heroes' fashions.

void handleGeneralFashionAwake(std::int32_t fashionId, std::int32_t awakeLvl) {
  // The four answers about fashions go straight to FashionSys. No event is sent from here, so
  // other screens hear of a change only if that system tells them.
  Core()->GetSubSysMgr()->GetSubSys<FashionSys>()->AckFashionAwake(fashionId, awakeLvl);
}
void handleGeneralFashionWear(std::int32_t fashionId, std::int32_t errCode) {
  Core()->GetSubSysMgr()->GetSubSys<FashionSys>()->AckFashionWear(fashionId, errCode);
}
void handleGeneralFashionCardStateUpdate(Ref<GeneralFashionState> gfState) {
  Core()->GetSubSysMgr()->GetSubSys<FashionSys>()->AckFashionStatu(gfState);
}
void handleGeneralFashionSkill(std::int32_t fashionId, std::int32_t yorn) {
  Core()->GetSubSysMgr()->GetSubSys<FashionSys>()->AckFashionSkill(fashionId, yorn);
}

// --- Activities. Some share a message, and their type tells which event it is.

void HandleCarnivalItemStatusCmd(std::int32_t guid, std::int32_t status, std::int32_t value,
                                 std::int32_t weight) {
  Send("HandleCarnivalItemStatusCmd", {CarnivalTask<CarnivalServerData>(guid, status, value, weight)});
}
void HandleHoildayCarnivalItemStatusCmd(std::int32_t guid, std::int32_t status, std::int32_t value,
                                        std::int32_t weight) {
  Send("HandleHoildayCarnivalItemStatusCmd",
       {CarnivalTask<FestiCarnivalServerData>(guid, status, value, weight)});
}

void HandleDailyDiscountTotalStatusCmd(std::int32_t sys_on, std::int64_t end_second, std::int32_t day_index,
                                       std::int32_t normal_buy_limit, std::int32_t normal_buy_count,
                                       std::int32_t vip_buy_limit, std::int32_t vip_buy_count) {
  // A reference, so that the record made on the first message is stored in the data manager and
  // not in a local copy. Later messages fill the same object again, and whoever holds it sees the
  // new values.
  auto& status = Core()->GetDataMgr()->m_playerDailyDiscountStatus;
  if (!status) status = New<PlayerDailyDiscountStatus>();
  status->SetData(sys_on, end_second, day_index, normal_buy_limit, normal_buy_count, vip_buy_limit,
                  vip_buy_count);
  Send("HandleDailyDiscountTotalStatusCmd",
       {sys_on, end_second, day_index, normal_buy_limit, normal_buy_count, vip_buy_limit, vip_buy_count});
}

void handleCompetitiveActivityInfo(std::int32_t type, std::int32_t state_, std::int64_t end_time,
                                   List<Ref<SActivityReward>> items) {
  // The type picks the event, and types without a case are ignored. Only handlePlayPointInfo is
  // given the type as well, so its arguments are shifted by one against the other two.
  switch (type) {
    case ActivityType_ExpendedPlayerPoint:
      return Send("handlePlayPointInfo", {type, state_, end_time, items});
    case ActivityType_BattleTrials:
      return Send("HandleBattleTrialsStatusCmd", {state_, end_time, items});
    case ActivityType_SportsGift:
      return Send("HandleSportsGiftStatusCmd", {state_, end_time, items});
  }
}
void handleSendItemState(std::int32_t type, Ref<SActivityReward> item) {
  // The play points' listeners get the whole row, the others only two numbers: a row with item_id_
  // 5 and state_ 2 is sent as {5, 2}.
  switch (type) {
    case ActivityType_ExpendedPlayerPoint:
      return Send("handlePlayPointItemRefresh", {item});
    case ActivityType_BattleTrials:
      return Send("HandleBattleTrialsRewardCmd", {item->item_id_, item->state_});
    case ActivityType_SportsGift:
      return Send("HandleSportsGiftRewardCmd", {item->item_id_, item->state_});
  }
}
// The welfare hall shows its buttons anew when all have heard of it.
void handleActivitySortIndex(Map<std::int32_t, Ref<ActivityInfo>> activitySortMap) {
  auto hall = WelfareSysManager::GetInstance();
  // Stored before the event, so that listeners who ask the hall for the order already find the new
  // one.
  hall->activitySortMap = activitySortMap;
  Send("HandleRestStatusCmd", {activitySortMap});
  hall->ServerSetButtonIsShow(activitySortMap);
}

void handleSendGroupPuchase(std::int32_t state, std::int32_t id) {
  // The group is noted before the event, so listeners can read it from the manager too. This
  // happens whatever the state is.
  GrouponSysMrg::GetInstance()->groupID = id;
  Send("handleGrouponSimpleInfo", {state, id});
}

void handleSpurtInfo(std::int32_t type, std::int32_t state_, std::int64_t end_time,
                     List<Ref<SActivityReward>> items) {
  // The message is meant for one type alone; with any other nothing is sent.
  if (type == ActivityType_Spurt) Send("handleSpurtInfo", {type, state_, end_time, items});
}
void handleRechargeActInfo(std::int32_t type, std::int32_t state_, std::int64_t end_time,
                           List<Ref<SActivityReward>> items) {
  // Works like handleSpurtInfo, but the event is called handle_CE_ChargeInfo.
  if (type == ActivityType_RechargeGift) Send("handle_CE_ChargeInfo", {type, state_, end_time, items});
}

void handleAddTimesData(Ref<AddTimesData> atd) {
  // Handed to the data manager without an event from here, as is the shop's data in
  // handleRefreshShop.
  Core()->GetDataMgr()->SetAddTimesData(atd);
}
void handleRefreshShop(Ref<VarietyStoreData> atd) {
  Core()->GetDataMgr()->SetVarietyStoreData(atd);
}
void handleTimeLimitDiscountData(Ref<STimeLimitDiscountData> data) {
  // This one is stored and also sent, in that order, so the manager and the event's argument agree
  // for every listener.
  Core()->GetDataMgr()->m_timeLimitDiscountData = data;
  Send("handleTimeLimitDiscountData", {data});
}
void handleDoubleDropActivityData(std::int32_t activity_id, std::int64_t begin_time, std::int64_t end_time,
                                  std::int32_t remain_time, std::int32_t sys_type) {
  Send("handleDoubleDropActivityData", {activity_id, begin_time, end_time, remain_time, sys_type});
  // Stored only after the event. A listener that reads sysType from the data manager while Send
  // runs finds the former value; the new one is the event's fifth argument.
  Core()->GetDataMgr()->sysType = sys_type;
}

void handleShareAGiftAllInfo(Ref<ShareAGiftData> atd, std::int32_t cur_gift_status) {
  auto activity = atd->cur_act_info;
  // The nested record is laid out flat: five values of the activity, then the rewards and the
  // gift's status. Listeners go by position, so a new value belongs at the end.
  Send("HandleShareGiftStatusCmd",
       {activity->act_id, activity->open_flag, activity->begin_time, activity->end_time,
        activity->remain_time, atd->reward_info, cur_gift_status});
}

void handleCommerceConfigFileHotUpdate(Text filename, List<std::uint8_t> actTypeList) {
  // No list at all is let pass here, and an empty one sends nothing either.
  if (!actTypeList) return;
  // Sends one event for each type with the same file name, so the list {3, 8} makes two. The type
  // comes first, the other way round from this function's parameters.
  for (int type : actTypeList) Send("handleCommerceConfigFileHotUpdate", {ActivityType(type), filename});
}

}  // namespace ServerEvents
