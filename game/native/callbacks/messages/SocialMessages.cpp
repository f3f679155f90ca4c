// Messages of the arena's honours, friends on other platforms and returning players.
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/BattleRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/ItemRecords.h"
#include "abi/MessageCodes.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/callbacks/messages/Messages.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

void ShareAGift(MessageReader& message) {
  auto data = New<ShareAGiftData>();
  message.Fill(data->cur_act_info);
  data->reward_info = message.NextList(TypeIdCount<int, float>);
  // The url is not passed on, but it stands before the status in the message, so it has to be read
  // to reach it.
  message.Fill(data->url);
  int status = message.Next<int>();
  auto activity = data->cur_act_info;
  HandleShareGiftStatusCmd(activity->act_id, activity->open_flag, activity->begin_time, activity->end_time,
                           activity->remain_time, data->reward_info, status);
}

// --- The arena's honours.

void ArenaWorship(MessageReader& message) {
  std::int64_t player, worship;
  int type, id, count, flag;
  // The message puts the player before the worship, while the handler takes them the other way
  // round. The type, id and count are read only to get to the flag behind them.
  message.Fill(player, worship, type, id, count, flag);
  handleRankedArenaWorship(worship, player, flag);
}
void OwnArenaWorship(MessageReader& message) {
  std::int64_t player, worship;
  message.Fill(player, worship);
  handleTRankedArenaWorship(worship, player);
}

// Reads one opponent and leaves the reader at the count of that opponent's cards, where
// ArenaPlayers goes on. The fields carry no names in the message, so the order of the Fill calls
// and of their arguments is the format itself; swapping two of them would shift or mix up the
// values.
Ref<SChallegeInfo> ArenaPlayer(MessageReader& message) {
  auto player = New<SChallegeInfo>();
  message.Fill(player->db_player_id_, player->old_sort_index_, player->sort_index_, player->head_icon_id_,
               player->player_level_, player->player_vip_level_);
  message.Fill(player->loginform, player->lobbyform, player->lobbytrace, player->lumovipflag);
  message.Fill(player->win_count_, player->fability_, player->challege_grade_, player->player_pro_,
               player->playerName_, player->familyName_);
  message.Fill(player->wing_id_, player->fashion_id_, player->hair_id_, player->hair_color_, player->body_id_,
               player->body_color_, player->weapon_level_);
  message.Fill(player->worship_number, player->worship_flag, player->declaration_text,
               player->signature_text);
  return player;
}

Ref<ChallegeCardInfo> ArenaHero(MessageReader& message) {
  auto hero = New<ChallegeCardInfo>();
  message.Fill(hero->card_sid_, hero->fight_ability_, hero->speed_);
  // Level, rank and star take a single byte each, unlike the fields above, so they are read by
  // ReadByte and not by Fill.
  hero->level_ = message.ReadByte();
  hero->rank_ = message.ReadByte();
  hero->star_ = message.ReadByte();
  return hero;
}

// Builds two collections from one pass: the players in the order of the message, and their heroes
// by player id and then by slot. Two players with three cards each give a list of two and a map of
// two maps with three heroes each. A count of zero or less skips its loop.
void ArenaPlayers(MessageReader& message) {
  auto players = List<Ref<SChallegeInfo>>::New();
  auto heroes = Map<std::int64_t, Map<int, Ref<ChallegeCardInfo>>>::New();
  for (int left = message.Next<int>(); left > 0; --left) {
    auto player = ArenaPlayer(message);
    auto bySlot = Map<int, Ref<ChallegeCardInfo>>::New();
    for (int cards = message.Next<int>(); cards > 0; --cards) {
      // The slot is read in a statement of its own because C++ does not fix the order in which the
      // arguments of a call are evaluated; two reads inside one Add could come out swapped.
      int slot = message.ReadByte();
      bySlot.Add(slot, ArenaHero(message));
    }
    players.Add(player);
    // Added even when the player has no cards, so a listed player has a map in heroes, if an empty
    // one.
    heroes.Add(player->db_player_id_, bySlot);
  }
  handleRankedArenaChallengeList(players, heroes);
}

// --- Friends, and the family's group, on another platform.

void FriendBind(MessageReader& message) {
  int result = message.Next<int>();
  // The id is stored whatever the result says, and before the event, so a handler that looks at
  // the client already finds the new one.
  game_client_->bind_friend_open_id_ = message.ReadText();
  handleFriendBind(result, game_client_->bind_friend_open_id_);
}
void BoundFriend(MessageReader& message) {
  // Updates the same field as FriendBind, but raises no event.
  game_client_->bind_friend_open_id_ = message.ReadText();
}

void FriendQuery(MessageReader& message) {
  Text open_id, name;
  int level, icon;
  message.Fill(open_id, name, level, icon);
  // The open id of the message is compared with name_ of the friends in the list. Only a friend
  // found there gets the new level; the event is raised either way.
  auto known =
      game_client_->friend_sys_->lumo_friends_.Find([&](auto& one) { return one->name_ == open_id; });
  if (known) known->level_ = level;
  handleFriendBindQueryResult(open_id, name, level, icon);
}

// The event is a template parameter, so that one body can serve two message codes and each
// instance still has the plain signature that the table in SocialMessages takes.
template <const auto& event>
void Group(MessageReader& message) {
  int result = message.Next<int>();
  // The group follows only a result of 0. Any other result clears the stored group, so the
  // handlers of the event never find an old one beside a failure.
  game_client_->family_lumo_group = result == 0 ? message.Next<Ref<SLumoGroupInfo>>() : nullptr;
  event(result);
}
void NoGroup(MessageReader& message) {
  int result = message.Next<int>();
  // Only a successful leave clears the group; after a failure the stored one still holds.
  if (result == 0) game_client_->family_lumo_group = nullptr;
  handleUnbindLumoGroup(result);
}

void PrivilegeReward(MessageReader& message) {
  constexpr int days = 7;
  // The message opens with its number of days. With any other number than seven nothing more is
  // read and no event is raised, since the loops below count on exactly seven rewards followed by
  // seven states.
  if (message.Next<int>() != days) return;
  auto rewards = List<Ref<PlayerReward>>::New();
  auto states = List<int>::New();
  while (rewards.Count() < days) rewards.Add(message.Next<Ref<PlayerReward>>());
  while (states.Count() < days) states.Add(message.Next<int>());
  handleLumoPrivilegeReward(rewards, states);
}

// --- The platform.

void RatingPrompt(MessageReader& message) {
  int told = message.Next<int>();
  // Only 0 and 1 are handled. Both mark the prompt as shown, but the texts are read and the box is
  // opened only for 0.
  if (told < 0 || told > 1) return;
  auto prompt = game_client_->plat_comment_info;
  prompt->is_show = true;
  if (told == 1) return;
  message.Fill(prompt->addr_comment, prompt->title_content, prompt->text_content, prompt->refuse_button,
               prompt->accept_button);
  auto core = VornCore::GetInstance();
  // The texts are already stored in plat_comment_info when the coroutine starts, and the box opens
  // three seconds later without holding up the messages. The lambda captures nothing, so nothing
  // local has to outlive this function.
  core->StartCoroutine({core.Get(), []() -> Task {
                          co_await Seconds(3);
                          PubMethod::ShowAppRateMsgBox();
                        }});
}

void ExpExchange(MessageReader& message) {
  auto discounts = Map<int, float>::New();
  auto goods = Map<int, Ref<ExpExchangeConfigItem>>::New();
  int result = message.Next<int>();
  // Only a finished exchange brings the two lists. After any other result the event still goes
  // out, with both maps empty but not null.
  if (result == ExperienceExchange::Done) {
    for (int left = message.Next<int>(); left > 0; --left) {
      int id = message.Next<int>();
      discounts.Set(id, message.Next<float>());
    }
    for (int left = message.Next<int>(); left > 0; --left) {
      auto item = New<ExpExchangeConfigItem>();
      message.Fill(item->id_, item->exp_price_);
      item->rewards_ = message.NextList(IdTypeCount<std::uint8_t, float>);
      goods.Set(item->id_, item);
    }
  }
  handleExpExchangeRequestRsp(result, discounts, goods);
}

// --- Returning players.

void Credit(MessageReader& message) {
  int credit = message.Next<int>();
  // Stored before the event, so that handlers see the same credit on the player as in their
  // argument.
  game_client_->player_->backflow_credit_ = credit;
  handleBackflowCreditChange(credit);
}

// Reads one task in the order of the message. The rewards are a list with a length of its own in
// the middle, so content can be read only after them.
Ref<SBackflowData> Task(MessageReader& message) {
  auto task = New<SBackflowData>();
  message.Fill(task->guid_, task->exp_, task->coin_, task->complete_value_, task->state_, task->is_daily_);
  message.Fill(task->main_type_, task->second_type_, task->third_type_, task->need_value_,
               task->cur_levelDays);
  message.Fill(task->mainTypeTitle, task->scecondTypeTitle, task->showProgress, task->jumpSys, task->showTyp);
  task->rewards_ = message.NextList(TypeIdCount<int, int>);
  message.Fill(task->content);
  return task;
}

// The first task of three types stays.
void FileByTypes(const Ref<SBackflowData>& task) {
  // Gives the map under a key and puts an empty one there first if there is none. The parameter is
  // auto because the two levels have different map types; Find serves only to name the inner type
  // for New. A task with types 2, 5 and 1 thus ends up under 2, then 5, then 1.
  auto inner = [](auto map, std::uint8_t key) {
    if (!map.Contains(key)) map.Add(key, map.Find(key).New());
    return map[key];
  };
  auto tasks = inner(inner(game_client_->backflow_datas_by_value_, task->main_type_), task->second_type_);
  if (!tasks.Contains(task->third_type_)) tasks.Add(task->third_type_, task);
}

// Merges counted pairs of key and value into a map of the client; keys that the message does not
// name keep their values. The const reference fixes only the handle, not the contents, which are
// changed here.
void Progress(MessageReader& message, const Map<int, int>& progress) {
  for (int left = message.Next<int>(); left > 0; --left) {
    int key = message.Next<int>();
    progress.Set(key, message.Next<int>());
  }
}

void WholeReturn(MessageReader& message) {
  message.Fill(game_client_->bind_friend_open_id_);
  auto info = game_client_->backflow_info;
  message.Fill(info->is_open, info->cycle_days, info->level1Days, info->level2Days, info->level3Days,
               info->expItem_id, info->cardItem_id, info->slotHalfPriceNum, info->slotFreeNum);
  message.Fill(info->slotDropItemRate, info->logout_days_, info->end_time, info->goldexplore,
               info->slotResetTotal);
  info->dropRate.AddRange(message.Next<List<int>>());
  Progress(message, game_client_->activity_type_progress);
  Progress(message, game_client_->activity_type_done);
  for (int left = message.Next<int>(); left > 0; --left) {
    auto task = Task(message);
    // The same task object goes into both maps, so what ReturnProgress or ReturnRewardRows later
    // changes by guid also shows in the map by types, if the task was filed there.
    game_client_->backflow_datas_.Set(task->guid_, task);
    FileByTypes(task);
  }
  // Raised once, after all figures and tasks are in place, so a handler never sees half of the
  // state.
  handleBackflowSynState();
}

void ReturnRewards(MessageReader& message) {
  handleBackFlowReqRward(message.NextList([](MessageReader& message) {
    auto award = New<SBackflowAwardInfo>();
    // The guid and the state arrive as whole ints but are kept as bytes. Reading them as bytes
    // would leave the reader in the middle of the entry.
    award->guid = static_cast<std::uint8_t>(message.Next<int>());
    message.Fill(award->result);
    award->state = static_cast<std::uint8_t>(message.Next<int>());
    return award;
  }));
}

void ReturnProgress(MessageReader& message) {
  for (int left = message.Next<int>(); left > 0; --left) {
    int guid, complete, activity, progress, done;
    std::uint8_t state;
    // The entry is read in full before the task is looked up. So the continue for an unknown guid
    // skips just that entry, and the reader stands at the next one.
    message.Fill(guid, state, complete, activity, progress, done);
    // Only the low byte of the guid is looked up, so guids must stay below 256 to be told apart:
    // 258 would find task 2.
    auto task = game_client_->backflow_datas_.Find(static_cast<std::uint8_t>(guid));
    if (!task) continue;
    task->state_ = state;
    task->complete_value_ = complete;
    // These figures belong to the activity, not to the task, yet they are taken over only when the
    // task is known.
    game_client_->activity_type_progress.Set(activity, progress);
    game_client_->activity_type_done.Set(activity, done);
  }
}

void ReturnTips(MessageReader& message) {
  int left = message.ReadByte();
  // Without new tips the old ones stay and no event is raised. Otherwise the client's own list is
  // emptied and filled again, and the event gets that very list.
  if (left == 0) return;
  auto tips = game_client_->backflow_credit_tips;
  tips.Clear();
  for (; left > 0; --left) tips.Add(message.ReadText());
  handleBackflowShopTips(tips);
}

void ReturnPrivilege(MessageReader& message) {
  int guid = message.Next<int>();
  handleBackFlowPrivilegeState(static_cast<std::uint8_t>(guid), message.ReadByte());
}

void ReturnEnd(MessageReader& message) {
  message.Fill(game_client_->backflow_info->is_open);
  handleBackFlowEndState(game_client_->backflow_info->is_open);
}

void ReturnRewardRows(MessageReader& message) {
  for (int left = message.Next<int>(); left > 0; --left) {
    auto task = game_client_->backflow_datas_.Find(message.ReadByte());
    // Read before the test for the task, since the rewards of an unknown guid also have to be
    // passed over to reach the next row.
    auto rewards = message.NextList(TypeIdCount<int, int>);
    if (task) task->rewards_ = rewards;
  }
  handleBackFlowCsvUpdate();
}

// A second dispatch inside one message code: the first int picks the reader, which goes on from
// there in the same message. A number without a row leaves the rest unread and does nothing. A new
// kind needs a row here, not in SocialMessages.
void ReturningPlayer(MessageReader& message) {
  constexpr MessageKind kinds[] = {
      {ReturnNews::Whole, WholeReturn},          {ReturnNews::Rewards, ReturnRewards},
      {ReturnNews::Progress, ReturnProgress},    {ReturnNews::ShopTips, ReturnTips},
      {ReturnNews::Privilege, ReturnPrivilege},  {ReturnNews::End, ReturnEnd},
      {ReturnNews::RewardRows, ReturnRewardRows}};
  int told = message.Next<int>();
  for (const MessageKind& kind : kinds) {
    if (kind.code == told) kind.receive(message);
  }
}

}  // namespace

MessageKinds SocialMessages() {
  // The table is static, so it outlives the call and what is returned can refer to it. Codes with
  // Raises or Answers name only their event; the others have a reader of their own above, and
  // Group serves two codes.
  static const MessageKind kinds[] = {{MessageCode::ShareGift, ShareAGift},
                                      {MessageCode::ShareGiftState, Raises<handleShareAGiftStatus>},
                                      {MessageCode::ArenaHonour, ArenaWorship},
                                      {MessageCode::ArenaDeclaration, Raises<handleRankedArenaDeclaration>},
                                      {MessageCode::ArenaSignature, Raises<handleRankedArenaSignature>},
                                      {MessageCode::ArenaOpponents, ArenaPlayers},
                                      {MessageCode::ArenaHonours, Raises<handleRankedArenaWorshipNum>},
                                      {MessageCode::OwnArenaHonour, OwnArenaWorship},
                                      {MessageCode::ArenaHonoured, Raises<handleWorshipReward>},
                                      {MessageCode::ReturnCredit, Credit},
                                      {MessageCode::ReturningPlayer, ReturningPlayer},
                                      {MessageCode::FriendCalledBack, Raises<handleFriendCallback>},
                                      {MessageCode::FriendBond, FriendBind},
                                      {MessageCode::FriendFound, FriendQuery},
                                      {MessageCode::RatingPrompt, RatingPrompt},
                                      {MessageCode::GroupInfo, Group<handleQueryLumoGroupInfo>},
                                      {MessageCode::GroupBond, Group<handleBindLumoGroupResp>},
                                      {MessageCode::GroupLeft, NoGroup},
                                      {MessageCode::BoundFriend, BoundFriend},
                                      {MessageCode::GiftCode, Raises<handleActivateCodeExchange>},
                                      {MessageCode::ExperienceGoods, ExpExchange},
                                      {MessageCode::ExperienceExchanged, Answers<handleExpExchangeReward>},
                                      {MessageCode::PlatformGifts, PrivilegeReward}};
  return kinds;
}
