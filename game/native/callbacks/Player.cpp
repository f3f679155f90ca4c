// What the player has and how far the player has come: currencies, level, stamina, campaign and expedition.
#include "game/native/model/Player.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "abi/SocialResults.h"
#include "engine/draw/TextLayout.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/LevelCap.h"

using namespace GameClient;

namespace GameClientAdapter {

// Writes what the commands bring into player_ and the client's other fields. Where an event
// follows, the fields of player_ are written first, so listeners read the new values; many
// handlers only store and tell nothing. Those that write to player_ count on it being set, save
// the one for lottery tickets, which tests it. The closed and forbidden systems are kept as lists
// that are changed in place. The two membership tests compare database ids with the player's own.
bool IsMyFamilyMembers(const List<Ref<SFamilyPlayer_Pack>>& members) {
  auto me = getPlayerDBId();
  return members.FindIndex([=](auto& member) { return member->player_id_ == me; }) >= 0;
}
bool IsMyTeam(const List<Ref<KTeamPartner_Pack>>& members) {
  auto me = getPlayerDBId();
  // A search without a match gives a negative index, so an empty team answers false.
  return members.FindIndex([=](auto& member) { return member->p_id_ == me; }) >= 0;
}

// --- Currencies.

void HandleMoneyChangeCmd(std::int64_t money, std::int64_t charged_total_money) {
  auto player = game_client_->player_;
  // Money is kept as a double, which is exact for whole numbers up to 2 to the power of 53. The
  // charged total stays a 64-bit integer.
  player->money_ = static_cast<double>(money);
  player->charge_total_money_ = charged_total_money;
  ServerEvents::HandleMoneyChangeCmd();
}

void HandleLotteryTicketChangeCmd(int ticket1_num, int ticket10_num) {
  auto player = game_client_->player_;
  // Ticket counts that come before there is a player are dropped, and no event is told for them.
  if (!player) return;
  player->lottery_ticket1_ = ticket1_num;
  player->lottery_ticket10_ = ticket10_num;
  ServerEvents::HandleLotteryTicketChangeCmd();
}

void HandleSoulChangeCmd(std::int64_t soul) {
  // The cast takes its type from the field itself, so it follows when the type of soul_ is
  // changed.
  game_client_->player_->soul_ = static_cast<decltype(SUserPlayer::soul_)>(soul);
}
void HandleAppearaceTicketChangeCmd(std::int64_t appearace_ticket_num) {
  game_client_->player_->appearace_ticket_num_ = static_cast<double>(appearace_ticket_num);
}
void HandleSetShowAppearaceCmd(std::uint8_t show_appearace) {
  game_client_->player_->show_appearace_ = show_appearace;
}
void HandleCoinChangeCmd(std::int64_t coin) {
  game_client_->player_->coin_ = static_cast<double>(coin);
}
void HandlePetSoulNumChangeCmd(std::uint32_t num) {
  game_client_->player_->m_uPetSoulNum = num;
}
void HandleTreasureCoinChangeCmd(int coin) {
  game_client_->player_->treasure_coin_ = coin;
}
void HandleCreditChangeCmd(int credit) {
  game_client_->player_->credit_ = credit;
}
void HandleHunShiChangeCmd(int hunshi) {
  game_client_->player_->hunshi_ = hunshi;
}
void HandleRiskCoinChangeCmd(int risk_coin) {
  game_client_->player_->risk_coin_ = risk_coin;
}
void HandleInspectCoinChangeCmd(int inspect_coin) {
  game_client_->player_->inspect_coin_ = inspect_coin;
}
void HandleInspectSeniorCoinChangeCmd(int inspect_seniorcoin) {
  game_client_->player_->inspect_seniorcoin_ = inspect_seniorcoin;
}
void HandlePvpCoinChangeCmd(int pvp_coin) {
  game_client_->player_->pvp_coin_ = pvp_coin;
}
void HandleFamilyPrayCoinChangeCmd(int coin) {
  game_client_->player_->family_pray_coin_ = coin;
}
void HandleActPointChangeCmd(int act_point) {
  game_client_->player_->act_point_ = act_point;
}
void HandlePlayerFieldScoreChangeCmd(int field_score) {
  game_client_->player_->player_field_score_ = field_score;
}
void HandleCardExpPoolCmd(double card_exp_pool) {
  game_client_->player_->card_exp_pool_ = card_exp_pool;
}

// --- Account and growth.

void HandlePlayerExpChangeCmd(float exp) {
  game_client_->player_->player_exp_ = exp;
  ServerEvents::HandlePlayerExpChangeCmd(exp);
  auto core = VornCore::GetInstance();
  // In the field the level cap isn't spoken of at once; only a flag is left on the core.
  // Everywhere else TellLevelCap runs right away, after the listeners have had the new experience.
  if (core->CurSubSys() == ESubSys::FIELD) {
    core->needMaxLvExp = true;
  } else {
    TellLevelCap();
  }
}

void HandleSkipLoginCmd() {
  game_client_->player_->playerID_ = Me();
}

void HandlePlayerLevelUpCmd(int, int cur_level, int) {
  // Only the middle argument is used, and no event is told; other code sees the new level when it
  // reads player_.
  game_client_->player_->player_level_ = cur_level;
}

void HandlePlayerStarUpCmd(int star_level, int image_index) {
  auto player = game_client_->player_;
  player->player_star_level_ = star_level;
  player->player_image_index_ = image_index;
}

void HandleVipChangeCmd(int vip_level, double vip_exp) {
  auto player = game_client_->player_;
  player->player_vip_level_ = vip_level;
  player->player_vip_exp_ = vip_exp;
}

void HandlePlayPointCmd(float play_point) {
  game_client_->player_->play_point_ = play_point;
  ServerEvents::HandlePlayPointCmd(play_point);
  // Set after the event, so a listener that reads player_point_cd_ while it is being told still
  // finds the previous time.
  player_point_cd_ = getNextPointCDTime();
}

void HandleGetSkillPoint(float skill_Point_num, std::int64_t time) {
  auto player = game_client_->player_;
  player->skill_Point_num_ = skill_Point_num;
  player->skill_Point_time_ = time;
}

// --- The campaign and the expedition.

void HandleFieldProgressCmd(int normal_scene_id, int normal_node_id, int hard_scene_id, int hard_node_id) {
  auto player = game_client_->player_;
  // The normal campaign is kept in trank_scene_id_ and trunk_node_id_, which belong together
  // despite their spelling; the hard one has its own pair. All four are overwritten at once, so a
  // scene never stands beside a node from an older command.
  player->trank_scene_id_ = normal_scene_id;
  player->trunk_node_id_ = normal_node_id;
  player->hard_scene_id_ = hard_scene_id;
  player->hard_node_id_ = hard_node_id;
}

void HandleExpeditionNodeCmd(int expedition_node_id, int expedition_pass_times) {
  auto player = game_client_->player_;
  player->expedition_node_id_ = expedition_node_id;
  player->expedition_pass_times_ = expedition_pass_times;
}

void handleExpeditionAddHpEnd(int) {
  // The count is kept here by adding one for each command, and the argument is ignored. A command
  // handled twice would count twice.
  ++game_client_->player_->expedition_add_hp_time_;
}

void handleExpeditionRoundRewardCmd(int pass_time) {
  // This is the same field that HandleExpeditionNodeCmd writes. Both set it outright, so the later
  // command wins.
  game_client_->player_->expedition_pass_times_ = pass_time;
  ServerEvents::handleExpeditionRoundReward();
}

void handleExpeditionStarRewardCmd(std::uint8_t is_notice, int count, List<int> stars) {
  ServerEvents::handleExpeditionStarReward(is_notice, FirstOf(stars, count));
}

void handleDianFengScore(int, int, int) {
  // The three numbers are not used; the player's data is brought up to date as a whole instead.
  refreshUserPlayer();
}

// --- Each day, and around the account.

void handleDailyUpdatePropCmd(int challege_count, int sign_today, int sign_vip_reward, std::int64_t sign_time,
                              int fatigue) {
  auto player = game_client_->player_;
  player->challege_left_count_ = challege_count;
  player->sign_today_ = sign_today;
  player->sign_vip_reward_ = sign_vip_reward;
  player->sign_time_ = sign_time;
  player->friend_dungeon_fatige_ = fatigue;
  ServerEvents::handleDailyUpdateProp();
}
void HandleSignInCmd(int sign_today, int vip_reward, int sign_num) {
  // Two of these fields, sign_today_ and sign_vip_reward_, are also written by
  // handleDailyUpdatePropCmd. That one tells an event, this one doesn't.
  auto player = game_client_->player_;
  player->sign_today_ = sign_today;
  player->sign_vip_reward_ = vip_reward;
  player->sign_num_ = sign_num;
}
void handlePlayerRenameRsp(Text new_name, int ret) {
  // Any other result leaves every copy of the old name in place, and nothing is told.
  if (ret == Renaming::Done) {
    game_client_->player_->playerName_ = new_name;
    // The hero's card may be missing, and then only this copy is passed over. The card's name goes
    // through TextLayout::Literal, while player_ and the family keep the text as it came.
    if (auto hero = getPlayerGameCard()) hero->cardName_ = TextLayout::Literal(new_name);
    auto family = game_client_->family_data_;
    // The family has its own copy of its leader's name, which must follow only when the player is
    // that leader; for other members it would put the wrong name there.
    if (family && family->leader_id_ == getPlayerDBId()) family->leader_name_ = new_name;
  }
}
void handleResetRealNameFlagCmd(std::uint8_t flag) {
  game_client_->player_->real_name_flag_ = flag;
  // The flag is raised before the event, so listeners that ask LobbySys already find it set.
  LobbySys::SetHasReceiveResetRealNameFlag(true);
  ServerEvents::handleResetRealNameFlag();
}
void HandleUpdatePreventionInfoCmd(std::uint8_t ucSended, int nTotalSec) {
  game_client_->m_ucSended = ucSended;
  game_client_->m_nTotalSec = nTotalSec;
  ServerEvents::HandleUpdatePreventionInfoCmd(ucSended, nTotalSec);
}
void handleRQRequestSwitchRsp(int size, List<int> switches) {
  ServerEvents::handleRQRequestSwitchRsp(FirstOf(switches, size));
}
void handleFightCooldownCmd(std::uint8_t fight_cooldown) {
  // Only the end of the cooldown is told. Any other value is dropped without being stored.
  if (fight_cooldown == 0) ServerEvents::handleFightCooldown(0);
}

// --- Systems that are closed, for all or for this player.

void HandleCloseSystemArrayCmd(std::uint8_t, List<int> guid) {
  auto closed = game_client_->close_system_;
  closed.Clear();
  // Both 0 and -1 are empty slots: {12, 0, -1, 30} closes 12 and 30. The list was emptied first,
  // so a system missing from this command counts as open again.
  closed.AddRange(guid.FindAll([](int system) { return system != 0 && system != -1; }));
  ServerEvents::HandleCloseSystemArray(closed);
}
void handleCloseSystem(int guid) {
  auto closed = game_client_->close_system_;
  // A system that is already closed is neither listed a second time nor told again.
  if (closed.Contains(guid)) return;
  closed.Add(guid);
  ServerEvents::handleCloseSystem(guid);
}
void handleOpenSystem(int guid) {
  // Remove answers whether the system was in the list, so opening one that wasn't closed stays
  // silent.
  if (game_client_->close_system_.Remove(guid)) ServerEvents::handleOpenSystem(guid);
}
void HandleKWEMForbiddenCmd(int count, Records<KWEMForbiddenSystem> items) {
  auto forbidden = game_client_->kwem_forbid_system_;
  forbidden.Clear();
  // The count is limited by AtMost before the records are read, and they are put into the client's
  // own list. The event hands out that same list, so a listener that holds on to it will find it
  // refilled by the next command.
  items.First(items.AtMost(count), forbidden);
  ServerEvents::HandleKWEMForbiddenCmd(forbidden);
}

}  // namespace GameClientAdapter
