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
struct ClientCacher;
struct DelayDeadUnit;
struct DelayStateHandler;
struct DelayUnitPropChange;
struct GameClientUnit;
struct GeneralFashionBag;
struct PBroadcastFamWarStage;
struct RuneInst;
struct WaitDialog;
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
struct ItemData;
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
constexpr int LEADER_CARD_BEGIN = 1989;  // a player's own hero is this plus the profession
constexpr std::uint16_t LOWER_EXP_DAN = 30013, MID_EXP_DAN = 30014, ADVANCED_EXP_DAN = 30015,
                        SUPER_EXP_DAN = 30016;
constexpr std::uint16_t MOP_UP_VOUCHER = 30017;
constexpr std::uint16_t NORMAL_SCENEID_MAX = 200, HARD_SCENEID_MIN = 201, HARD_SCENEID_MAX = 300;
constexpr std::uint16_t ACTIVITY_SCENEID_MIN = 301, ACTIVITY_SCENEID_MAX = 400;
constexpr std::uint16_t ACTIVITY_SKILL_SCENEID_MIN = 401, ACTIVITY_SKILL_SCENEID_MAX = 450;
constexpr std::uint16_t EXPEDITION_SCENE_ID = 4001;
constexpr std::uint16_t ACT_POINT_ID_MAIN = 1001, ACT_POINT_ID_MAX = 1003;
constexpr std::uint16_t LOWER_PET_EXP_DAN = 30055, MID_PET_EXP_DAN = 30056, ADVANCED_PET_EXP_DAN = 30057,
                        SUPER_PET_EXP_DAN = 30058, MONSTER_SOUL = 30059;
constexpr std::uint16_t TABLE_MAX_NUM = 512, DROPITEMS_MAX_NUM = 32;
constexpr int MAX_FATE_NUM = 6, MAX_REWARD = 5, MAX_TEAM_GENERAL = 3;

// --- Shared by all clients that the process makes one after another.
class Client;
extern Ref<Client> game_client_;
extern Text rd_path_, rd_pre_path_, wr_path_;
extern DateTime base_date_;  // 2000-01-01 UTC in the device's wall clock: the native library's epoch
extern DateTime date_1970_;  // 1970-01-01 UTC likewise
extern double zone_offset_;
extern double server_time_offset_;  // added to the device's clock for the server's
extern double player_point_cd_;     // seconds to the next stamina point
extern int player_point_last_level_, player_point_last_max_;
extern List<Text> unitPropsDict_;  // property names by index, UNIT_PROP_MAX of them
extern Map<Text, int> unitPropsIndexes_;
extern Map<Text, Text> Prefix_Name_Map;  // how a rune with that property is called
extern int client_load_state_;           // 1 set up, 2 the native library loads its files, 3 loaded
extern int load_file_index_;             // the next of them; -1 when none is being loaded
extern int load_file_max_;
extern Map<int, Ref<SEnhancePromotion>> enhance_promotion_data_map_;

class Client : public Shared {
 public:
  Client();
  ~Client() override;

  // --- Life towards the native library.
  void initGameClient();
  void resetGameClient();
  void before_update();
  void update();
  void updatePlayer(double interval);
  void closeGameClient();
  void saveNativeSaves();  // hands the local save back to the native library, 100 entries at most
  virtual void handleClientDestroy() {}
  virtual void client_tick() {}
  Ref<NetSession>& Net() { return net_session_; }
  void sendRawMessage(Text protocol_str, List<std::uint8_t> msg_data);
  int tloginPlayer(Ref<SPlayerLoginData> login_data, int serverId);  // -1 while the native library loads
  void setClientMode(EClientMode client_mode, Text ip_str, int port, EGatePlatform platform, Text openId);
  int initNetWork(Text ip_str, int port, EGatePlatform platform, Text openId);
  void beginStopGame(double m_second);
  void endStopGame(double m_second);

  // --- The model.
  Ref<CommerceActivityManager> commerceActMgr;
  EWorkState client_work_state_ = EWorkState::EWorkState_Idle;
  int local_client_id_ = 0;
  Text account_name_;
  Text account_pwd_;
  Map<std::uint16_t, Ref<ItemData>> item_datas_;
  int round_count_ = 0;
  int round_unit_id_ = 0;
  EClientMode client_mode_ = EClientMode::EClientMode_OfflineDirect;
  Map<Text, int> state_variables_;
  Address player_ptr_ = 0;
  Ref<SUserPlayer> player_;
  Ref<GameScene> game_scene_;
  DateTime last_update_time_;
  int local_corp_id_ = 0;  // the player's side in the current fight
  Ref<GameItemBag> item_bag_;
  Ref<CardBag> card_bag_;
  Ref<PetBag> pet_bag_;
  Ref<MailBag> mail_bag_;
  Ref<RuneBag> rune_bag_;
  Ref<FashionBag> Fashion_bag_;
  Ref<WingsBag> wings_bag_;
  Ref<WarSoulBag> war_soul_bag_;
  Ref<GeneralFashionBag> general_fashion_bag_;
  Map<Text, Ref<RuneInst>> show_runes_;
  Ref<FriendSystem> friend_sys_;
  Ref<GeneralSystem> general_sys_;
  Ref<SFightFieldData> field_data_;
  Ref<CardFormation> card_formation_;
  Ref<ChatSystem> chat_system_;
  Ref<ClientCacher> client_cacher_;
  Map<int, Ref<PlayerQuest>> quests_;
  Map<std::uint8_t, int> achievements;
  Map<std::uint8_t, int> branch_quests_;
  Map<std::uint8_t, List<Ref<SShopRefreshedItem>>> shop_items_;
  List<std::uint8_t> shop_notify_;
  std::uint8_t delay_state_flag_ = 0;
  List<Ref<DelayStateHandler>> delay_statehandlers_;
  List<Ref<DelayDeadUnit>> delay_deadhandlers_;
  List<int> delay_revivehandlers_;
  List<Ref<DelayUnitPropChange>> delay_prophandlers_;
  List<Ref<FieldReward>> delay_mopUpRewardHandlers;
  Ref<FieldReward> delay_mopUpLastReward_;
  List<Ref<GameClientUnit>> round_units_;
  List<Ref<GameClientUnit>> next_round_units_;
  List<int> close_system_;
  List<Ref<KWEMForbiddenSystem>> kwem_forbid_system_;
  int mine_rob_win_ = 0, mine_rob_money_ = 0, mine_rob_rand_item_id_ = 0, mine_rob_rand_item_num_ = 0;
  int mine_rob_is_coin_ = 0, mine_rob_item_id_ = 0, mine_rob_num_ = 0;
  std::int64_t mine_rob_user_id_ = 0;
  std::int64_t miner_db_id_ = 0;
  Map<std::int64_t, Ref<SMineMiner_Pack>> range_mine_players;
  Map<std::int64_t, int> mine_player_cards_info;
  std::uint8_t m_ucSended = 0;
  int m_nTotalSec = 0;
  List<Ref<WaitDialog>> wait_dialogs_;
  std::uint8_t delay_unit_state_ = 0;
  Map<int, Ref<GameClientUnit>> client_units_;
  Ref<DamageShowInfos> damage_show_infos_;
  int delay_close_field_ = 0;
  Ref<SSkillData> cur_show_skill_;
  Ref<LocalSave> local_save_;
  DateTime last_fight_time_;
  Ref<SLumoGroupInfo> family_lumo_group;
  Ref<SFamilyPlayer_Active> family_player_active_;
  Ref<SFamily_Active> family_active_;
  Ref<FamilyPray_Active> family_pray_;
  Ref<Family_PlayerActiveSet> family_player_activeset_;
  Ref<SFamilyPlayer_Pack> family_player_;
  List<Ref<SFamilyPlayer_Pack>> family_members_;
  Ref<SFamily_FamilyInfo_Pack> family_data_;
  Ref<SFamily_FamilyInfo_Pack> family_data_old_;
  Queue<Ref<FamilyInviteDef>> family_invite_queue_;
  List<Ref<SFamily_ChestInfo>> family_chests;
  List<Ref<SFamily_RobberInfo>> family_robbers;
  List<Ref<KTeamPartner_Pack>> team_members_;
  Ref<KTeamInfo_Pack> team_info_;
  Ref<AddTimesData> m_addTimesData;
  Ref<ConquerSystem> conquer_system_;
  Ref<STimeLimitDiscountData> m_timeLimitDiscountData;
  List<Ref<HomeLandWishTreeInfo>> m_homeWishTreesInfo;
  Ref<HomeLandWishTreeInfo> m_homeWishTreeInfo;
  Map<std::int64_t, int> m_homeWishPlayerStateDic;
  Text bind_friend_open_id_;
  Ref<SBackflowInfo> backflow_info;
  Map<int, int> activity_type_progress;
  Map<int, int> activity_type_done;
  Map<std::uint8_t, Ref<SBackflowData>> backflow_datas_;
  Map<std::uint8_t, Map<std::uint8_t, Map<std::uint8_t, Ref<SBackflowData>>>> backflow_datas_by_value_;
  List<Text> backflow_credit_tips;
  Ref<SPlatformComentInfo> plat_comment_info;
  int svr_open_days_ = 0;
  Ref<ViewTimeLimitFishingData> m_viewTimeLimitFishingData;
  Ref<PBroadcastFamWarStage> famBigWarState;
  Ref<PBroadcastFamWarStage> famCrossWarState;
  int dungeon_id_ = 0;
  List<Ref<PlayerReward>> dungeon_win_rewards_;
  List<Ref<PlayerReward>> dungeon_kill_rewards_;
  Map<std::int64_t, std::int64_t> apply_pvp_list_;  // player to end time, 10 at most
  Map<std::int64_t, Ref<Locate_PlayerInfo_Pack>> receive_pvp_list_;
  int client_net_id_ = 0;
  Ref<AttackRecorder> attack_recorder_;  // none outside an attack show
  Text ip_str_;
  int port_ = 0;
  Ref<NetSession> net_session_;  // kept over resets
};

// --- The clocks: the device's, corrected by the server.
DateTime server_time();
Text DayOfWeek();     // its English name
double getDateSec();  // seconds since 1970-01-01 UTC
DateTime getDateTime(double nts_time);
DateTime getLocalDateTime();
DateTime getDateTimeFromDailySec(double daily_sec);  // today's midnight and so many seconds

// Queues one line for the native library: the verb, then each argument after one blank. It gets there in the
// next frame's native pass.
bool setCommand(Text cmd_str);

// --- The native environment.
using ClientOutputFun = void (*)(Text log_str, int log_type);
void initGameClientEnv(ClientOutputFun out_put, Text rd_path, Text wr_path);
void startLoadConfig();
void initLanguageMap();
bool gameClientUpdate();
void closeGameWork();

int serialRGB(int r, int g, int b);
void unserialRGB(int rgb, int& r, int& g, int& b);
Text getBulletinBoard();
void SetBulletinBoard(Text content);
Text transToUTF8(Text wstr);

}  // namespace GameClient
