// The cross-server tournament. Its screens read the client's ConquerSystem, which also asks for the list of
// battles as the rounds go on.
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/pvp/tournament/ConquerSystem.h"

using namespace GameClient;

namespace {

// Gives the system itself, not a copy, so what the callbacks set is what the screens read. It must
// exist before the first of these callbacks.
ConquerSystem& Tournament() {
  return *game_client_->conquer_system_;
}

// Nulls are left out. A count of 0 gives a formation with an empty list, not a null one, which
// handleConquerGetConqueror uses for failures.
Ref<ConquerFormation> FormationOf(const Records<SConquerCardInfo>& cards, int count) {
  auto formation = New<ConquerFormation>();
  formation->cards_ = cards.SkippingNull(count);
  return formation;
}

}  // namespace

namespace GameClientAdapter {

void handleConquerSyncInfo(Ref<SConquerInfo> info, Ref<SConquerPeakTop3Info> top3, int my_rank) {
  Tournament().setMyRank(my_rank);
  if (top3) {
    // Emptied first, so nothing of the earlier three remains. Without top3 they stay as they are.
    Tournament().ClearTop3Info();
    Tournament().setTop3Info(*top3);
  }
  // Without info no event is raised, although the rank and the top three may have changed by now.
  if (!info) return;
  Tournament().setConquerInfo(*info);
  ServerEvents::handleConquerSyncInfo();
}

void handleConquerJoin(int ret, std::uint8_t joined, int conqueror_count) {
  // Both values are stored whatever ret says; listeners get ret to tell success from failure.
  Tournament().setSelfJoined(joined);
  Tournament().setConquerorCount(conqueror_count);
  ServerEvents::handleConquerJoin(ret);
}

void handleConquerGetFormation(int ret, std::int64_t remain_time, int count,
                               Records<SConquerCardInfo> cards) {
  // A failure leaves the formation and time that are known, but listeners hear of it all the same.
  if (ret == EConquerErrorCode_OK) {
    Tournament().setMyFormation(FormationOf(cards, count));
    Tournament().setEmbattleTime(remain_time);
  }
  ServerEvents::handleConquerGetFormation(ret);
}

void handleConquerGetConqueror(int ret, int stage, Ref<SConquerorInfo> info, int count,
                               Records<SConquerCardInfo> cards) {
  // Success without a conqueror is dropped without an event. A failure goes on with an empty
  // conqueror and an empty formation, so listeners get objects in both cases.
  if (ret == EConquerErrorCode_OK && !info) return;
  auto conqueror = New<ConquerorInfo>();
  if (ret == EConquerErrorCode_OK) conqueror->CopyFrom(*info);
  // The stage is cut to a byte before it becomes the enum, so 258 would count as 2.
  ServerEvents::handleConquerGetConqueror(ret, EConquerStage(std::uint8_t(stage)), conqueror,
                                          FormationOf(cards, ret == EConquerErrorCode_OK ? count : 0));
}

// --- Stages, rounds and battles.

void handleConquerBeginStage(std::uint8_t stage) {
  // Stored before the events, so listeners read the new stage. Stages other than these two raise
  // none.
  Tournament().setStage(EConquerStage(stage));
  if (Tournament().getStage() == EConquerStage_Elimination) ServerEvents::handleConquerBeginElim();
  if (Tournament().getStage() == EConquerStage_Peak) ServerEvents::handleConquerBeginPeak();
}
// The end of a stage is only told; the stored stage stays until the next one begins.
void handleConquerEndStage(std::uint8_t stage) {
  if (stage == EConquerStage_Elimination) ServerEvents::handleConquerEndElim();
  if (stage == EConquerStage_Peak) ServerEvents::handleConquerEndPeak();
}

void handleConquerBeginRound(std::uint8_t stage, std::uint8_t round, int battleId) {
  // The first elimination round starts a new list. It is emptied before the request below, so the
  // battles of the answer aren't lost.
  if (round == EConquerElimRound_1) Tournament().clearBattleList();
  Tournament().setStage(EConquerStage(stage));
  Tournament().setRound(round);
  // Asked only after stage and round are set, so that the system is up to date by then.
  ConquerSystem::sendSyncBattleInfoMessage(battleId);
  ServerEvents::handleConquerBeginRound(battleId);
}
void handleConquerStartBattle(int battleId) {
  // No event is raised here. Screens hear of the battle once the answers to the two requests
  // arrive.
  Tournament().setBattleStatus(battleId, EConquerBattleStatus_Battling);
  ConquerSystem::sendSyncBattleInfoMessage(battleId);  // from now on line-ups are for the next round
  ConquerSystem::sendSyncBattleResultMessage(battleId);
}
void handleConquerEndRound(std::uint8_t, std::uint8_t round, int battleId) {
  Tournament().setBattleStatus(battleId, EConquerBattleStatus_Over);
  ServerEvents::handleConquerEndRound(battleId);
  // Rounds before the final ask for the battles again; from the final on there is no next round to
  // ask for.
  if (round < EConquerPeakRound_Final) ConquerSystem::sendSyncBattleInfoMessage(battleId);
}

void handleConquerSyncBattleInfo(int ret, int battleId, Ref<SConquerBattleList> list) {
  // On success the list must be there. After a failure it isn't touched, so it may be absent.
  if (ret == EConquerErrorCode_OK) Tournament().addBattleInfo(*list);
  ServerEvents::handleConquerSyncBattleInfo(ret, battleId);
}
void handleConquerSyncBattleResult(int ret, int battleId, Ref<SConquerorBattleResult> result) {
  if (ret == EConquerErrorCode_OK) Tournament().updateBattleResult(battleId, *result);
  // The same event as for the battle info, so one listener serves both answers.
  ServerEvents::handleConquerSyncBattleInfo(ret, battleId);
}
void handleConquerSyncPeakInfo(int ret, Ref<SConquerPeakInfo> info) {
  if (ret == EConquerErrorCode_OK) Tournament().setPeakInfo(*info);
  ServerEvents::handleConquerSyncPeakInfo(ret);
}

void handleConquerDrawReward(int ret, int battleId, int count, Records<PlayerReward> rewards) {
  // Marked before the event, so a screen that redraws then sees the reward as drawn. After a
  // failure the count of 0 gives an empty list.
  if (ret == EConquerErrorCode_OK) Tournament().setBattleDrawedReward(battleId);
  ServerEvents::handleConquerDrawReward(ret, battleId,
                                        rewards.SkippingNull(ret == EConquerErrorCode_OK ? count : 0));
}
void handleConquerLogInfo(int log_begin, int log_end, Records<SConquerLogInfo> lines) {
  // log_end isn't included: 10 to 13 are three lines. The difference is taken in 64 bits because
  // that of two ints can overflow, and it is checked before it is narrowed again. If the end lies
  // before the beginning, the list is empty.
  auto count = std::int64_t{log_end} - log_begin;
  if (count > lines.Slots()) Throw("too many lines of the tournament's log");
  // Nulls stay as empty entries, so the line at index i is number log_begin + i.
  ServerEvents::handleConquerLogInfo(log_begin, lines.WithNone(static_cast<int>(count)));
}

// --- Bets, the ranking and the shop.

void handleConquerGetBetInfo(int bet_ret, int isBet, int normal_jackpot_Money, int senior_jackpot_Money,
                             int count, Records<SConquerBetInfo> infos) {
  if (bet_ret == EConquerErrorCode_OK) {
    // Emptied only on success, so a failure keeps the bets known so far. It comes before the loop,
    // which adds them one by one.
    Tournament().clearBetInfos();
    Tournament().setBetOthersInfo(isBet, normal_jackpot_Money, senior_jackpot_Money);
    for (auto info : infos.SkippingNull(count)) Tournament().setBetInfos(*info);
  }
  ServerEvents::handleConquerGetBetInfo(bet_ret);
}
void handleConquerBetIn(int bet_index, int bet_type, int bet_ret) {
  if (bet_ret == EConquerErrorCode_OK) Tournament().setBetIn(bet_index);
  ServerEvents::handleConquerBetIn(bet_ret, bet_index, bet_type);
}

void handleConquerRankList(int err_code, int count, Ref<SconquerRankList> own,
                           Records<SconquerRankList> infos) {
  if (err_code == EConquerErrorCode_OK) {
    // An empty row takes the place of an absent one, so the values of an earlier ranking don't
    // stay.
    Tournament().updateRankInfos(own ? own : New<SconquerRankList>());  // who isn't ranked has no row
    Tournament().ClearRankInfos();
    for (auto info : infos.SkippingNull(count)) Tournament().AddRankInfos(info);
  }
  ServerEvents::handleConquerRankList(err_code);
}

void handleConquerShopInfo(int err_code, int count, Records<SConquerShopInfo> infos) {
  // Emptied whatever err_code says, unlike the ranking above, so the shop shows only what came
  // with this call.
  Tournament().clearShopInfo();
  // Copied from the native records once. Listeners get these copies, while the system gets items
  // of its own made from them.
  auto items = infos.SkippingNull(count);
  for (auto info : items) {
    auto item = New<ConquerShopInfo>();
    item->CopyFrom(*info);
    Tournament().setShopInfo(item);
  }
  ServerEvents::handleConquerShopInfo(err_code, items);
}

}  // namespace GameClientAdapter
