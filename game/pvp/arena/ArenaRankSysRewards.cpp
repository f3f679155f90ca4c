// The arena's rewards, and the battles of the past.
#include "abi/ArenaResults.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "engine/draw/Material.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/CompetitionData.h"
#include "game/pvp/arena/ArenaRankSceneMgr.h"
#include "game/pvp/arena/ArenaRankSys.h"
#include "game/pvp/arena/ArenaRankSysUI.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

namespace {

// Whether the goal is reached is asked first, so guid is looked up in taken only for a goal that
// is reached. The search covers the whole array of 100.
ArenaRewardReceiveState StateOf(bool isReached, const std::array<int, 100>& taken, int guid) {
  if (!isReached) return ArenaRewardReceiveState::NotAchieved;
  bool isTaken = std::find(taken.begin(), taken.end(), guid) != taken.end();
  return isTaken ? ArenaRewardReceiveState::Received : ArenaRewardReceiveState::Achieved;
}
// A smaller number is a better place, and the best place so far counts, not the present one. With
// a best of 40, the reward for place 50 is reached and that for place 30 is not.
ArenaRewardReceiveState StateOf(const SChallegePlayer& own, const SChallegeMaxSortReward& row) {
  return StateOf(own.history_best_rank_ <= row.rank_, own.rank_rewards_, row.guid_);
}
// Here more is better: with 60 points the row for 50 is reached and the row for 80 is not.
ArenaRewardReceiveState StateOf(const SChallegePlayer& own, const SChallegeEverydayReward& row) {
  return StateOf(own.daily_grade_ >= row.reputation_, own.dailiy_grade_rewards_, row.guid_);
}

// Equal rewards become one, at the place of the first.
void AddTo(const List<Ref<PlayerReward>>& total, const List<Ref<PlayerReward>>& rewards) {
  // Two rewards are equal if type and id agree. 10 of A and 1 of B, joined by 5 of A, give 15 of A
  // and 1 of B.
  for (const auto& reward : rewards) {
    auto same = total.Find([&](const Ref<PlayerReward>& one) {
      return one->reward_type_ == reward->reward_type_ && one->reward_id_ == reward->reward_id_;
    });
    same ? void(same->reward_count_ += reward->reward_count_) : total.Add(reward);
  }
}

}  // namespace

// --- Views.

void ArenaRankSys::ShowRewardView(bool show) {
  // Podiums and the boxes over them go and come together. Neither pointer is checked, so this may
  // run only once the scene and the screen exist.
  m_sceneMgr->ShowScene(!show);
  m_sysUI->ShowUIBox(!show);
}
// Show(true) must come first, because it builds the panel on the first opening and the refresh is
// tied to the panel's root.
void ArenaRankSys::OnShowRankReward() {
  m_sysUI->RankRewards()->Show(true);
  Follow(m_sysUI->RankRewards()->GetRoot(), {this, &ArenaRankSys::RefreshRankRewardData});
  // Show has scrolled already, but on the first opening there were no rows yet, so it is asked
  // again after the refresh is set up.
  m_sysUI->RankRewards()->ShowFirstOpen();
  ShowRewardView(true);
  Visit::OpensAgain(m_sysUI->RankRewards()->GetRoot(), {this, &ArenaRankSys::OnShowRankReward});
}
void ArenaRankSys::OnShowDailyReward() {
  m_sysUI->DailyRewards()->Show(true);
  ShowRewardView(true);
  Follow(m_sysUI->DailyRewards()->GetRoot(), {this, &ArenaRankSys::RefreshDailyReward});
  m_sysUI->DailyRewards()->ShowFirstOpen();
  Visit::OpensAgain(m_sysUI->DailyRewards()->GetRoot(), {this, &ArenaRankSys::OnShowDailyReward});
  GuideSys::ExcuteNextGuide();
}
// Closes both panels without asking which one was open; hiding one that was never built does
// nothing.
void ArenaRankSys::BackToMain() {
  m_sysUI->RankRewards()->Show(false);
  m_sysUI->DailyRewards()->Show(false);
  ShowRewardView(false);
}

// --- For the best place, the farthest first.

void ArenaRankSys::RefreshRankRewardData() {
  auto own = GetChallegePlayer();
  auto rows = getChallegeMaxSortRewardAll();
  // Descending by place: 10, 100, 1 become 100, 10, 1. The easiest goal is at the top and the
  // first place at the bottom.
  rows.Sort([](const auto& one, const auto& other) { return other->rank_ - one->rank_; });
  auto rewards = List<Ref<ArenaRankRewardItemData>>::New();
  auto total = Rewards::New();
  for (const auto& row : rows) {
    auto reward = New<ArenaRankRewardItemData>();
    reward->Id = row->guid_;
    reward->State = StateOf(*own, *row);
    // Only these rows get a background of their own. The daily rows leave RewardBg empty, and the
    // row then keeps the look it has.
    reward->RewardBg = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(
        Str("ArenaSys/", row->color_atlas_));
    reward->Title = Lang(67, {row->rank_});  // "Place {0} reached"
    reward->ItemList = PubMethod::GetItemNormalDataList(row->getAllAwards());
    rewards.Add(reward);
    // Sums up what has been taken so far. The total starts anew with each refresh, so nothing is
    // counted twice.
    if (reward->State == ArenaRewardReceiveState::Received) AddTo(total, row->getAllAwards());
  }
  m_sysUI->RankRewards()->SetRankReward(rewards, own->history_best_rank_);
  m_sysUI->RankRewards()->SetReceiveReward(PubMethod::GetItemNormalDataList(total));
}

// Uses the same StateOf as the rows in the panels, so a dot shows for the very rewards that the
// panel offers.
void ArenaRankSys::ShowDots() {
  auto own = GetChallegePlayer();
  bool waits = getChallegeMaxSortRewardAll().FindIndex([&](const auto& row) {
    return StateOf(*own, *row) == ArenaRewardReceiveState::Achieved;
  }) >= 0;
  // A best place of 0 would pass the test "best <= place" for each row; asking for a present place
  // above 0 keeps the dot dark for a player without a place.
  m_sysUI->ShowRankRedTips(own->rank_ > 0 && waits);
  m_sysUI->ShowDailyRedTips(CheckHaveDailyReward());
}

// The state is what the touched row shows. A reward already taken does nothing, and the row isn't
// changed here: the command only asks for the reward.
void ArenaRankSys::ReceiveReward(int guid, ArenaRewardReceiveState state) {
  if (state == ArenaRewardReceiveState::NotAchieved) Toast(103);  // "You haven't reached this place yet"
  if (state == ArenaRewardReceiveState::Achieved)
    VornCore::HandleGMCmd(Str("challege_get_achieved_award ", guid));
}

// --- For a day's points.

void ArenaRankSys::RefreshDailyReward() {
  auto own = GetChallegePlayer();
  auto rewards = List<Ref<ArenaRankRewardItemData>>::New();
  // The rows stay in the order of the table; unlike the rewards for places they aren't sorted.
  for (const auto& row : getChallegeEverydayRewardAll()) {
    auto reward = New<ArenaRankRewardItemData>();
    reward->Id = row->guid_;
    reward->State = StateOf(*own, *row);
    reward->Title = Lang(78, {row->reputation_});  // "{0} points"
    reward->ItemList = PubMethod::GetItemNormalDataList(row->getAllAwards());
    rewards.Add(reward);
  }
  m_sysUI->DailyRewards()->SetDailyRewardData(own->daily_grade_, rewards);
}

// Asked by the dot and again at the touch of the button that takes all, so both follow the same
// rule.
bool ArenaRankSys::CheckHaveDailyReward() {
  auto own = GetChallegePlayer();
  return getChallegeEverydayRewardAll().FindIndex(
             [&](const auto& row) { return StateOf(*own, *row) == ArenaRewardReceiveState::Achieved; }) >= 0;
}

// The first number of the command tells one from all: "0 12" takes the reward with guid 12, while
// ReceiveAllDailyReward sends "1 0", with 0 in the place of the guid.
void ArenaRankSys::ReceiveDailyReward(int guid, ArenaRewardReceiveState state) {
  if (state == ArenaRewardReceiveState::NotAchieved) Toast(105);  // "Not enough points today"
  if (state == ArenaRewardReceiveState::Achieved)
    VornCore::HandleGMCmd(Str("challegeEverydayReward 0 ", guid));
}
void ArenaRankSys::ReceiveAllDailyReward() {
  // "No rewards to take"
  CheckHaveDailyReward() ? VornCore::HandleGMCmd("challegeEverydayReward 1 0") : Toast(104);
}

// --- They have come.

void ArenaRankSys::OnRewards(int, Rewards rewards) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

// This reward comes as three bare numbers, so a PlayerReward is made of them for the dialog.
void ArenaRankSys::OnWorshipReward(int type, int id, int count) {
  auto reward = PlayerReward::Of(type, id, count);
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(PubMethod::GetItemNormalData(reward), true, nullptr);
}

// --- Battles of the past.

void ArenaRankSys::OnShowBattleRecord() {
  // Nothing opens here; the dialog is filled when OnLogs receives the records.
  VornCore::HandleGMCmd("getChallegeLogs");
}

void ArenaRankSys::OnLogs(List<Ref<SChallegeLog>> logs) {
  // Records that come while the scene is still loading are dropped, and m_revengeInfoDic isn't
  // filled from them either.
  if (!m_sysUI) return;
  auto records = List<Ref<ArenaRecordData>>::New();
  for (const auto& log : logs) {
    auto record = New<ArenaRecordData>();
    // A positive change is a fall, since the place number grows: 3 is shown as "↓3", -5 as "↑5", 0
    // as text 71.
    int outcome = log->fight_result_, change = log->rank_change_;
    // Seen from the player's side: a won attack and a held defence both count as victories.
    bool isWon = outcome == ArenaOutcome::AttackWon || outcome == ArenaOutcome::DefenceHeld;
    bool isDone = log->revenge_flag_ == ArenaRevenge::IsTaken;
    record->m_id = log->log_id_;
    record->m_challegeTime = getDateTime(log->log_time_).ToText("yyyy/MM/dd HH:mm");
    record->m_result = isWon ? "judge1" : "judge2";
    record->head_icon_id_ = log->head_icon_id_;
    record->m_icon = PubMethod::GetPlayerTextureIconById(log->head_icon_id_);
    record->m_playerLevel = Str(log->target_level_);
    record->m_playerName = log->playerName_;
    // "No change (in the place of ↑3)"
    record->m_curNumValue = change ? Str(change > 0 ? "↓" : "↑", std::abs(change)) : Lang(71);
    record->m_resultLabel = Lang(outcome == ArenaOutcome::AttackLost    ? 73
                                 : outcome == ArenaOutcome::DefenceLost ? 74
                                 : outcome == ArenaOutcome::DefenceHeld ? 75
                                                                        : 72);
    // Revenge is offered for a lost defence alone. Once it is taken the button stays, with another
    // label and sprite.
    record->m_showReveng = outcome == ArenaOutcome::DefenceLost;
    record->m_revengeLabel = Lang(isDone ? 76 : 77);
    record->m_revengeSprite = isDone ? "button2_0" : "button2";
    record->m_revengeFlag = ArenaRevenge::Code(log->revenge_flag_);
    records.Add(record);
    // The opponent is rebuilt from the record for GetEnemyChallegeInfo. Only these four fields are
    // filled, so neither the player's id nor a place can be read from it. The key is the record's
    // id: two fights with the same player make two entries, and a record that comes again replaces
    // its own.
    auto rival = New<SChallegeInfo>();
    rival->head_icon_id_ = log->head_icon_id_;
    rival->playerName_ = log->playerName_;
    rival->player_level_ = log->target_level_;
    rival->fability_ = log->fight_ability_;
    m_revengeInfoDic.Set(log->log_id_, rival);
  }
  m_sysUI->Records()->SetRecordDialog(records);
}

// The result names whom the player challenged last, unless there is nobody.
void ArenaRankSys::OnReplayBtn(Ref<ArenaRecordData> record) {
  // Both statics are set before WatchBattle, so that whatever it starts finds this record and no
  // opponent left over from an earlier challenge.
  m_curChallengePlayer = nullptr;
  m_arenaRecordData = record;
  WatchBattle(Str("replayChallege ", record->m_id));
}

void ArenaRankSys::OnRecordInfoBtn(std::int64_t id) {
  // This id is a player's, not a record's as in OnReplayBtn. The player's own line-up is at hand
  // and needs no command.
  if (id == m_localPlayerDBId) return ShowRankFormation(id);
  VornCore::HandleGMCmd(Str("getChallegeLogPlayer ", id));
}
