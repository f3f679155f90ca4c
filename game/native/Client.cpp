/*
 * Keeps the running client and its link to the native library. Initialising builds a fresh model,
 * registers the client and creates its native counterpart; after that update runs each frame,
 * measures the time passed on the server's clock and passes it to the player, the scene and the
 * library. Login, pausing, saving and sending are forwarded with the client's local number. The
 * free functions below provide the clocks, the loading of the property names and small
 * conversions, and they share the global values at the top, above all the server's time offset.
 */
#include "game/native/Client.h"

#include <ctime>

#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CityWarRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "engine/scene/Clock.h"
#include "game/core/Changes.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/import/Agents.h"
#include "game/native/import/Client.h"
#include "game/native/import/Competition.h"
#include "game/native/import/Family.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/CommerceActivityManager.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/GameScene.h"
#include "game/native/model/GeneralFashionBag.h"
#include "game/native/model/LocalSave.h"
#include "game/native/model/MailBag.h"
#include "game/native/model/PetBag.h"
#include "game/native/model/Player.h"
#include "game/native/model/RuneBag.h"
#include "game/native/model/WarSoulBag.h"
#include "game/native/model/WingsBag.h"
#include "game/net/NetSession.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/social/chat/ChatSystem.h"

namespace GameClient {

// The holder is created on the heap and never deleted, so code that runs while the program ends
// can still read it.
Ref<Client>& game_client_ = *new Ref<Client>();
Text rd_path_, rd_pre_path_, wr_path_;
// The offset is in seconds and is added to the device's clock wherever server time is needed. The
// second value counts down to the next play point.
double server_time_offset_ = 0, player_point_cd_ = 0;
int player_point_last_level_ = 0, player_point_last_max_ = 0;
// Names by index; the map below finds the index by name. startLoadConfig fills both from the same
// list.
List<Text> unitPropsDict_ = List<Text>::New(UNIT_PROP_MAX);
Map<Text, int> unitPropsIndexes_;
int client_load_state_ = 0, load_file_index_ = -1, load_file_max_ = 0;
Map<int, Ref<SEnhancePromotion>> enhance_promotion_data_map_ = Map<int, Ref<SEnhancePromotion>>::New();

// New is static and is called through the member just to get its type, so it doesn't matter that
// the member isn't built yet. The containers start empty instead of null.
ClientModel::ClientModel()
    : close_system_(close_system_.New()),
      kwem_forbid_system_(kwem_forbid_system_.New()),
      quests_(quests_.New()),
      achievements(achievements.New()),
      branch_quests_(branch_quests_.New()),
      shop_items_(shop_items_.New()),
      shop_notify_(shop_notify_.New()),
      delay_mopUpRewardHandlers(delay_mopUpRewardHandlers.New()),
      show_runes_(show_runes_.New()),
      apply_pvp_list_(apply_pvp_list_.New()),
      receive_pvp_list_(receive_pvp_list_.New()),
      range_mine_players(range_mine_players.New()),
      mine_player_cards_info(mine_player_cards_info.New()),
      family_chests(family_chests.New()),
      family_robbers(family_robbers.New()),
      m_homeWishTreesInfo(m_homeWishTreesInfo.New()),
      m_homeWishPlayerStateDic(m_homeWishPlayerStateDic.New()),
      activity_type_progress(activity_type_progress.New()),
      activity_type_done(activity_type_done.New()),
      backflow_datas_(backflow_datas_.New()),
      backflow_datas_by_value_(backflow_datas_by_value_.New()),
      backflow_credit_tips(backflow_credit_tips.New()) {}

void Client::resetGameClient() {
  // The new model is completed aside and swapped in as a whole, so nobody sees a half-filled one.
  ClientModel fresh;
  fresh.local_save_ = New<LocalSave>();
  fresh.item_bag_ = New<GameItemBag>();
  fresh.card_bag_ = New<CardBag>();
  fresh.pet_bag_ = New<PetBag>();
  fresh.mail_bag_ = New<MailBag>();
  fresh.rune_bag_ = New<RuneBag>();
  fresh.Fashion_bag_ = New<FashionBag>();
  fresh.wings_bag_ = New<WingsBag>();
  fresh.war_soul_bag_ = New<WarSoulBag>();
  fresh.general_fashion_bag_ = New<GeneralFashionBag>();
  fresh.card_formation_ = New<CardFormation>();
  fresh.general_sys_ = New<GeneralSystem>();
  fresh.friend_sys_ = New<FriendSystem>();
  fresh.chat_system_ = New<ChatSystem>();
  fresh.conquer_system_ = New<ConquerSystem>();
  fresh.commerceActMgr = New<CommerceActivityManager>();
  fresh.m_addTimesData = New<AddTimesData>();
  fresh.m_timeLimitDiscountData = New<STimeLimitDiscountData>();
  fresh.plat_comment_info = New<SPlatformComentInfo>();
  fresh.backflow_info = New<SBackflowInfo>();
  std::swap<ClientModel>(*this, fresh);  // the old one is dropped when nobody finds it here any more
  // This map lives outside the model, so the swap doesn't touch it and it has to be emptied
  // separately.
  enhance_promotion_data_map_.Clear();
  if (!m_netSession) m_netSession = New<NetSession>(this);
}

void Client::initGameClient() {
  resetGameClient();
  // The first client stays the global one; initialising another doesn't replace it.
  if (!game_client_) game_client_ = this;
  GameClientAdapter::openGameWork();
  GameClientAdapter::regGameClient(this);
  ClientImport::createGameClient(local_client_id_);
  // Gives the first update a starting point; otherwise its interval would reach back to whatever
  // time was stored before.
  last_update_time_ = server_time();
  svr_open_days_ = ClientImport::getServerOpenDays(local_client_id_);
}

// --- Each frame.

void Client::before_update() {
  announceDeaths();
}

void Client::update() {
  DateTime now = server_time();
  // If the clock was set back by 3 seconds, this frame counts as 0, and the next one measures from
  // the new time.
  double interval = std::max(0.0, (now - last_update_time_).TotalSeconds());  // the server may set it back
  updatePlayer(interval);
  if (game_scene_) game_scene_->updateGameScene(interval);
  last_update_time_ = now;
  int days = ClientImport::getServerOpenDays(local_client_id_);
  // Values below 1 are ignored as not yet known. The first known number is stored without an
  // event: from 0 to 5 nobody is told, from 5 to 6 the listeners are.
  if (days < 1 || days == svr_open_days_) return;
  if (svr_open_days_ > 0) ServerEvents::handleServerOpenDays(svr_open_days_, days);
  svr_open_days_ = days;
}

void Client::updatePlayer(double interval) {
  if (!player_) return;
  // The row is looked up when the level changes, not in each frame.
  if (player_->player_level_ != player_point_last_level_) {
    player_point_last_level_ = player_->player_level_;
    Ref<SPlayerExpData> row = getPlayerExpData(player_point_last_level_);
    if (!row) Throw("player_exp_data null!");
    player_point_last_max_ = row->play_point_max_;
  }
  // Compared as whole points: with a limit of 100, 99.6 counts as 99 and still gains one, giving
  // 100.6. At the limit the countdown stands still.
  if (TruncateToInt(player_->play_point_) < player_point_last_max_) {
    player_point_cd_ -= interval;
    if (player_point_cd_ <= 0) {
      player_->play_point_ += 1;
      Changes::Tell();
      ServerEvents::HandlePlayPointCmd(player_->play_point_);
      // Starts over at the full span, so a long frame gives one point and the rest of its time
      // isn't carried over.
      player_point_cd_ = SecondsPerPoint();
    }
  }
  // Runs whether or not the play points are full.
  ClientImport::tickIncreaseMineFood(local_client_id_, interval);
}

// --- Login, connection, end.

int Client::tloginPlayer(Ref<SPlayerLoginData> login_data, int serverId) {
  // Refused with -1 while a load index is set; it is -1 when nothing is being loaded.
  if (load_file_index_ >= 0) return -1;
  account_name_ = login_data->GetValueStr(ELoginDataType_OpenID);
  // Set before the native call, so anything that call triggers already finds the client loading.
  client_work_state_ = EWorkState_Load;
  return ClientImport::tloginPlayer(local_client_id_, account_name_, login_data->serialData(), client_mode_,
                                    serverId);
}

void Client::setClientMode(EClientMode client_mode, Text ip_str, int port, EGatePlatform platform,
                           Text openId) {
  client_mode_ = client_mode;
  if (client_mode == EClientMode_Online) {
    client_net_id_ = 0;
    m_netSession->init(ip_str, port, platform, openId);
    m_netSession->Connect();
  } else {
    // Without a network the library gets no function for sending, and the connection is reported
    // as made at once, so listeners go on as they would online.
    ClientImport::setSendGameMessage(nullptr);
    ServerEvents::HandleConnectOKCmd();
  }
}

void Client::beginStopGame(double m_second) {
  // The ping rests for as long as the game is stopped; endStopGame starts it again.
  m_netSession->PausePing(true);
  ClientImport::beginStopGame(local_client_id_, m_second);
}

void Client::endStopGame(double m_second) {
  m_netSession->PausePing(false);
  ClientImport::endStopGame(local_client_id_, m_second);
}

void Client::closeGameClient() {
  // Without an account name there has been no login, so nothing is saved under an empty name.
  if (!account_name_.IsEmpty() && local_save_) {
    Guarded("saving", [this] { local_save_->writeSave(); });
    saveNativeSaves();
  }
  client_work_state_ = EWorkState_Close;
  // The client is put among those waiting to close; its native counterpart isn't ended here.
  GameClientAdapter::wait_close_clients_.Set(local_client_id_, this);
}

void Client::saveNativeSaves() {
  // Both lists are always 100 long, and count says how many entries are filled. Entries beyond the
  // hundredth are left out.
  constexpr int most = 100;
  List<Text> names = List<Text>::New(most), values = List<Text>::New(most);
  int count = 0;
  for (auto [name, value] : local_save_->nodes_) {
    if (count == most) break;
    names[count] = name;
    values[count++] = value;
  }
  ClientImport::saveNativeSaves(local_client_id_, count, names, values);
}

void Client::sendRawMessage(Text protocol_str, List<std::uint8_t> msg_data) {
  // Outside the running state the message is dropped without a word to the caller.
  if (client_work_state_ == EWorkState_Running) m_netSession->WriteRawMessage(protocol_str, msg_data);
}

// --- The clocks.

DateTime server_time() {
  // Local wall-clock time; getDateSec gives the same moment as seconds since 1970 in UTC.
  return Clock::LocalNow().AddSeconds(server_time_offset_);
}
Text DayOfWeek() {
  return server_time().DayName();
}
double getDateSec() {
  return getDeviceSec() + server_time_offset_;
}
double getDeviceSec() {
  return (Clock::UtcNow() - DateTime(1970, 1, 1)).TotalSeconds();
}
DateTime getDateTime(double nts_time) {
  auto seconds = static_cast<std::time_t>(nts_time);
  std::tm local{};
  localtime_r(&seconds, &local);  // summer time may begin or end until then
  // The zone's offset at that very moment is added: at UTC+8, 0 becomes 28800 and thus 08:00 on
  // the first day of 1970.
  return DateTime::FromUnix(nts_time + static_cast<double>(local.tm_gmtoff));
}
DateTime getLocalDateTime() {
  return getDateTime(getDateSec());
}
DateTime getDateTimeFromDailySec(double daily_sec) {
  // Counts from midnight of the device's current day: 5400 gives 01:30.
  return Clock::LocalNow().Date().AddSeconds(daily_sec);
}

// --- The native environment.

void setCommand(Text cmd_str) {
  GameClientAdapter::setCommand(GameClientAdapter::cur_local_client_id_, cmd_str);
}

void initGameClientEnv(void (*out_put)(Text log_str, int log_type)) {
  // Set before the start, so that messages logged during it already have somewhere to go.
  GameClientAdapter::outputlog_ = out_put;
  GameClientAdapter::initGameClientEnv();
}

void startLoadConfig() {
  GameClientAdapter::beginLoadEvn();
  std::array<std::int32_t, UNIT_PROP_MAX> indexes{};
  std::array<Address, UNIT_PROP_MAX> names{};
  // The count comes from the library and is held within the arrays' size.
  int count = Clamp(ClientImport::getPropDictionary(indexes, names), 0, UNIT_PROP_MAX);
  unitPropsIndexes_ = Map<Text, int>::New();
  for (int i = 0; i < count; ++i) {
    // Entries without a name or with an index outside the table are skipped, since the index is
    // used for writing below.
    if (!names[i] || indexes[i] < 0 || indexes[i] >= UNIT_PROP_MAX) continue;
    Text name = reinterpret_cast<const char*>(names[i]);
    unitPropsDict_[indexes[i]] = name;
    // If a name comes twice, the later index wins here, while both places in the list keep the
    // name.
    unitPropsIndexes_.Set(name, indexes[i]);
  }
  player_point_cd_ = SecondsPerPoint();
  // The server's time equals the device's until an offset is set.
  server_time_offset_ = 0;
  GameClientAdapter::outputLog(EGameLogLevel::EGameLogLevel_0, "initGameWorkEnv.....");
}

void gameClientUpdate() {
  GameClientAdapter::gameUpdate();
}
void closeGameWork() {
  GameClientAdapter::closeGameWork();
}

int serialRGB(int r, int g, int b) {
  // Red takes the lowest byte: (255, 128, 0) gives 255 + 128 * 256 = 33023. Each part must lie
  // within 0 to 255, or it spills into its neighbours.
  return r | (g << 8) | (b << 16);
}

void unserialRGB(int rgb, int& r, int& g, int& b) {
  // Reverses serialRGB: 33023 gives 255, 128 and 0 again. The masks drop anything above the three
  // bytes.
  r = rgb & 0xff;
  g = rgb >> 8 & 0xff;
  b = rgb >> 16 & 0xff;
}

Text getBulletinBoard() {
  return GameClientAdapter::bulletin_board_;
}
void SetBulletinBoard(Text content) {
  GameClientAdapter::bulletin_board_ = content;
}

}  // namespace GameClient
