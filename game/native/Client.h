// The client's data model: what the screens read about the player. There is one client for the life of the
// process, the core object (VornCore); GameClient::game_client_ is it. The functions of the native callbacks
// write here, then raise their event. A re-login rebuilds the model (resetGameClient): references kept from
// before then hold the old.
//
// GameClient is a namespace spread over headers by domain. The object has the model and its life; whatever is
// asked of the client beyond its fields is a function of the namespace, GameClient::getRandName(1): in
// game/native/model/ for the player, heroes and units, in game/native/config/ for the rows of the native
// library's tables.
#pragma once

#include "abi/ClientEnums.h"
#include "abi/KnownRows.h"
#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "engine/base/Record.h"

class CardBag;
class CardFormation;
class ChatSystem;
class ConquerSystem;
class DamageShowInfos;
class FashionBag;
class GameItemBag;
class GameScene;
class LocalSave;
class MailBag;
class NetSession;
class PetBag;
class RuneBag;
class WingsBag;
struct AttackRecorder;
struct GameClientUnit;
struct GeneralFashionBag;
struct RuneInst;
struct WarSoulBag;

namespace GameClient {

class CommerceActivityManager;
struct AddTimesData;
struct Family_PlayerActiveSet;
struct FamilyInviteDef;
struct FamilyPray_Active;
struct FieldReward;
struct FriendSystem;
struct GeneralSystem;
struct HomeLandWishTreeInfo;
struct KTeamInfo_Pack;
struct KTeamPartner_Pack;
struct KWEMForbiddenSystem;
struct Locate_PlayerInfo_Pack;
struct PlayerQuest;
struct PlayerReward;
struct SBackflowData;
struct SBackflowInfo;
struct SEnhancePromotion;
struct SFamily_Active;
struct SFamily_ChestInfo;
struct SFamily_FamilyInfo_Pack;
struct SFamily_RobberInfo;
struct SFamilyPlayer_Active;
struct SFamilyPlayer_Pack;
struct SFightFieldData;
struct SLumoGroupInfo;
struct SMineMiner_Pack;
struct SPlatformComentInfo;
struct SPlayerLoginData;
struct SShopRefreshedItem;
struct SSkillData;
struct STimeLimitDiscountData;
struct SUserPlayer;
struct ViewTimeLimitFishingData;

constexpr int UNIT_PROP_MAX = 100;
constexpr std::uint16_t TABLE_MAX_NUM = 512, DROPITEMS_MAX_NUM = 32;
constexpr int MAX_FATE_NUM = 6, MAX_REWARD = 5, MAX_TEAM_GENERAL = 3;

// --- Shared by all clients that the process makes one after another.
class Client;
extern Ref<Client>& game_client_;  // never destroyed: the native library may call until the very end
extern Text rd_path_, rd_pre_path_, wr_path_;
extern double server_time_offset_;  // added to the device's clock for the server's
extern double player_point_cd_;     // seconds to the next stamina point
extern int player_point_last_level_, player_point_last_max_;
extern List<Text> unitPropsDict_;  // property names by index, UNIT_PROP_MAX of them
extern Map<Text, int> unitPropsIndexes_;
extern int client_load_state_;  // 1 set up, 2 the native library loads its files, 3 loaded
extern int load_file_index_;    // the next of them; -1 when none is being loaded
extern int load_file_max_;
extern Map<int, Ref<SEnhancePromotion>> enhance_promotion_data_map_;

// What the client knows of the last battle. A new one begins with all of it anew (HandleCreateFieldCmd);
// until then it stays, since the results are shown when the field is left. Lists and maps are there from the
// start.
struct BattleModel {
  BattleModel();

  Ref<SFightFieldData> field_data_;    // none once the field is left
  int local_corp_id_ = 0;              // the player's side
  std::uint8_t delay_unit_state_ = 0;  // see BattleUnits.h
  int delay_close_field_ = 0;
  Map<int, Ref<GameClientUnit>> client_units_;
  List<Ref<WaitDialog>> wait_dialogs_;
  Ref<DamageShowInfos> damage_show_infos_;
  Map<Text, int> state_variables_;  // named by the native library

  int round_count_ = 0;
  int round_unit_id_ = 0;  // whose turn it is
  List<Ref<GameClientUnit>> round_units_;
  List<Ref<GameClientUnit>> next_round_units_;
  Ref<AttackRecorder> attack_recorder_;  // none outside an attack's show
  Ref<SSkillData> cur_show_skill_;

  // What a robbery in the mines has brought, and who was robbed: 0 for nobody.
  int mine_rob_win_ = 0, mine_rob_money_ = 0, mine_rob_rand_item_id_ = 0, mine_rob_rand_item_num_ = 0;
  int mine_rob_is_coin_ = 0, mine_rob_item_id_ = 0, mine_rob_num_ = 0;
  std::int64_t mine_rob_user_id_ = 0;
};

// What the client knows of the account that is logged in. A reset makes it anew, so that nothing of one
// account is left for the next. Here, too, lists and maps are there from the start, unless it says otherwise.
struct ClientModel : BattleModel {
  ClientModel();

  // --- The client itself.
  EWorkState client_work_state_ = EWorkState_Idle;
  EClientMode client_mode_ = EClientMode_OfflineDirect;
  int local_client_id_ = 0;  // a new one for each login; 0 when it isn't registered
  int client_net_id_ = 0;    // of its connection, 0 for none
  Text account_name_;
  Ref<LocalSave> local_save_;
  DateTime last_update_time_;
  int svr_open_days_ = 0;
  List<int> close_system_;  // systems that the server has closed
  List<Ref<KWEMForbiddenSystem>> kwem_forbid_system_;
  std::uint8_t m_ucSended = 0;  // of the limit on playing time
  int m_nTotalSec = 0;

  // --- The player, and what is the player's.
  Address player_ptr_ = 0;   // the native record
  Ref<SUserPlayer> player_;  // its copy
  Ref<GameItemBag> item_bag_;
  Ref<CardBag> card_bag_;
  Ref<PetBag> pet_bag_;
  Ref<MailBag> mail_bag_;
  Ref<RuneBag> rune_bag_;
  Ref<FashionBag> Fashion_bag_;
  Ref<WingsBag> wings_bag_;
  Ref<WarSoulBag> war_soul_bag_;
  Ref<GeneralFashionBag> general_fashion_bag_;
  Ref<CardFormation> card_formation_;
  Ref<GeneralSystem> general_sys_;
  Map<int, Ref<PlayerQuest>> quests_;
  Map<std::uint8_t, int> achievements;
  Map<std::uint8_t, int> branch_quests_;
  Map<std::uint8_t, List<Ref<SShopRefreshedItem>>> shop_items_;  // by shop
  // Shops that the server refreshed, still to be announced.
  List<std::uint8_t> shop_notify_;

  // --- Scenes, and what sweeps of them bring.
  Ref<GameScene> game_scene_;
  List<Ref<FieldReward>> delay_mopUpRewardHandlers;
  Ref<FieldReward> delay_mopUpLastReward_;
  DateTime last_fight_time_;

  // --- Others: friends, chat, teams and duels.
  Ref<FriendSystem> friend_sys_;
  Ref<ChatSystem> chat_system_;
  Map<Text, Ref<RuneInst>> show_runes_;  // linked in chat messages, by the link's key
  Text bind_friend_open_id_;
  Ref<KTeamInfo_Pack> team_info_;
  List<Ref<KTeamPartner_Pack>> team_members_;  // none without a team
  int dungeon_id_ = 0;
  List<Ref<PlayerReward>> dungeon_win_rewards_;  // none until they are told, as the next
  List<Ref<PlayerReward>> dungeon_kill_rewards_;
  Map<std::int64_t, std::int64_t> apply_pvp_list_;                   // player to end time, 10 at most
  Map<std::int64_t, Ref<Locate_PlayerInfo_Pack>> receive_pvp_list_;  // by end time

  // --- The arena, the tournament and the mines.
  Ref<ChallegeMaxReward> challege_reward_;  // for a new best rank in the arena, until it is shown
  Ref<ConquerSystem> conquer_system_;
  std::int64_t miner_db_id_ = 0;  // found by the last search
  Map<std::int64_t, Ref<SMineMiner_Pack>> range_mine_players;
  Map<std::int64_t, int> mine_player_cards_info;  // their heroes' mean level

  // --- The family and its wars.
  Ref<SFamily_FamilyInfo_Pack> family_data_;  // none without a family
  Ref<SFamily_FamilyInfo_Pack> family_data_old_;
  Ref<SFamilyPlayer_Pack> family_player_;         // the player as its member
  List<Ref<SFamilyPlayer_Pack>> family_members_;  // none without a family
  Ref<SFamilyPlayer_Active> family_player_active_;
  Ref<SFamily_Active> family_active_;
  Ref<FamilyPray_Active> family_pray_;
  Ref<Family_PlayerActiveSet> family_player_activeset_;
  Queue<Ref<FamilyInviteDef>> family_invite_queue_;
  List<Ref<SFamily_ChestInfo>> family_chests;
  List<Ref<SFamily_RobberInfo>> family_robbers;
  Ref<SLumoGroupInfo> family_lumo_group;
  Ref<PBroadcastFamWarStage> famBigWarState;
  Ref<PBroadcastFamWarStage> famCrossWarState;

  // --- Activities.
  Ref<CommerceActivityManager> commerceActMgr;
  Ref<AddTimesData> m_addTimesData;
  Ref<STimeLimitDiscountData> m_timeLimitDiscountData;
  Ref<ViewTimeLimitFishingData> m_viewTimeLimitFishingData;
  Ref<SPlatformComentInfo> plat_comment_info;
  List<Ref<HomeLandWishTreeInfo>> m_homeWishTreesInfo;
  Ref<HomeLandWishTreeInfo> m_homeWishTreeInfo;  // the player's
  Map<std::int64_t, int> m_homeWishPlayerStateDic;

  // --- The returning player.
  Ref<SBackflowInfo> backflow_info;
  Map<int, int> activity_type_progress;
  Map<int, int> activity_type_done;
  Map<std::uint8_t, Ref<SBackflowData>> backflow_datas_;
  Map<std::uint8_t, Map<std::uint8_t, Map<std::uint8_t, Ref<SBackflowData>>>> backflow_datas_by_value_;
  List<Text> backflow_credit_tips;
};

class Client : public Shared, public ClientModel {
 public:
  void initGameClient();  // a new model and a new native client
  void resetGameClient();
  void closeGameClient();  // saves, and asks the next native pass to close it

  // --- In the native pass.
  void before_update();
  void update();

  // --- Login and connection.
  void setClientMode(EClientMode client_mode, Text ip_str, int port, EGatePlatform platform, Text openId);
  int tloginPlayer(Ref<SPlayerLoginData> login_data, int serverId);  // -1 while the native library loads
  Ref<NetSession> Net() const { return m_netSession; }
  void sendRawMessage(Text protocol_str, List<std::uint8_t> msg_data);
  void beginStopGame(double m_second);
  void endStopGame(double m_second);

 private:
  void updatePlayer(double interval);
  void saveNativeSaves();

  Ref<NetSession> m_netSession;  // outlives logins
};

// The client's number in the native library.
inline int Me() {
  return game_client_->local_client_id_;
}

// --- The clocks: the device's, corrected by the server. Seconds count from 1970-01-01 UTC; dates are local.
DateTime server_time();
Text DayOfWeek();  // its English name
double getDateSec();
double getDeviceSec();  // without the correction
DateTime getDateTime(double nts_time);
DateTime getLocalDateTime();
DateTime getDateTimeFromDailySec(double daily_sec);  // so many after the device's last midnight

// Queues one line for the native library: the verb, then each argument after one blank. It gets there in the
// next frame's native pass.
void setCommand(Text cmd_str);

// --- The native environment, for the core.
void initGameClientEnv(void (*out_put)(Text log_str, int log_type));
void startLoadConfig();
void gameClientUpdate();  // the native pass, once a frame
void closeGameWork();

// --- Small things.
int serialRGB(int r, int g, int b);
void unserialRGB(int rgb, int& r, int& g, int& b);
Text getBulletinBoard();
void SetBulletinBoard(Text content);

}  // namespace GameClient
