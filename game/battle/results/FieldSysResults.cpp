// What the screens after a battle show, and what follows them.

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/battle/FieldSys.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/results/AfterBattleUIMgr.h"
#include "game/battle/results/RankBattleWinLosePanel.h"
#include "game/battle/results/RankResultInfo.h"
#include "game/config/TI18N.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/pvp/ArenaRankSys.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// The leader's levels are looked up in the players' table, those of other cards in the cards'
// table. A level without a row gives 0, which PartOfLevel must catch before it divides.
float NextExp(int level, bool isLeader) {
  if (isLeader) {
    auto row = getPlayerExpData(level);
    return row ? row->next_exp_ : 0;
  }
  auto row = getCardExpData(level);
  return row ? row->next_exp_ : 0;
}

// Experience as a fraction of next_exp_: 30 of 120 gives 0.25. The result is not capped, so
// experience above next_exp_ gives more than 1.
float PartOfLevel(float experience, int level, bool isLeader) {
  float next = NextExp(level, isLeader);
  return next > 0 ? experience / next : 0;
}

}  // namespace

void FieldSys::ShowWin() {
  // The arena's screen may still have to wait for the rank, so CheckRankResult takes over for
  // victory and defeat alike and tells them apart by m_fieldScore.
  if (SceneType() == ESceneType_Challege) return CheckRankResult();
  auto data = New<NormalBattleWinData>();
  bool leadLevelUp = false;
  data->FieldScore = m_fieldScore;
  GetLeaderAndHeroInfo(data->HeroDataList, data->MainHeroBaseData, leadLevelUp);
  data->RewardDataList = GetAndOprFieldRewards(ERewardType_Coin, data->Coins);
  m_afterBattleUIMgr->ShowNormalFieldWin(data);
  FinishBattleEndShow();
}

void FieldSys::ShowLose() {
  if (SceneType() == ESceneType_Challege) return CheckRankResult();
  m_afterBattleUIMgr->ShowNormalFieldLose(
      PubMethod::CheckSysOpen(ELimitSystemType_Rune), PubMethod::CheckSysOpen(ELimitSystemType_PlayerSystem),
      !IsType({ESceneType_Conquer, ESceneType_FamBigWar, ESceneType_Dungeon, ESceneType_Show, ESceneType_MatchPvp}));
}

// --- How the heroes grew.

void FieldSys::GetLeaderAndHeroInfo(List<Ref<AfterHaveHeadData>>& heroList,
                                    Ref<AfterHeroBaseData>& leaderData, bool& leadLevelUp) {
  // The null checks stand in the loop's condition so that a battle without rewards still reaches
  // the code below, which must run in every case.
  for (int i = 0; m_rewards && m_rewards->card_exp_ && i < m_rewards->card_exp_.Count(); ++i) {
    auto reward = m_rewards->card_exp_[i];
    // The leader goes into leaderData and not into the list, and gets the player's gain instead of
    // the cards'.
    if (isLeaderCard(reward->card_sid_)) {
      leaderData = GetAfterHeroBaseData(reward, m_rewards->player_inc_exp_, true);
      continue;
    }
    auto card = getCardData(reward->card_sid_);
    // A card that the tables do not know has no name to show and is left out.
    if (!card) continue;
    auto hero = New<AfterHaveHeadData>();
    hero->BaseData = GetAfterHeroBaseData(reward, m_rewards->card_inc_exp_, false);
    hero->Name = card->cardName_;
    heroList.Add(hero);
  }
  // The result must never be null: NormalBattleWinPanel reads LevelAfter from it without a check.
  if (!leaderData) {
    leaderData = New<AfterHeroBaseData>();
    if (m_rewards) leaderData->ExpInc = m_rewards->player_inc_exp_;
  }
  // ShowPlayerLevelUp fills m_dialogData, so a level reported by that message counts even where
  // the leader's card shows no rise.
  leadLevelUp = leaderData->LevelBefore < leaderData->LevelAfter || m_dialogData;
}

// The gain comes from the caller, since it is one number for all heroes and not part of a card's
// own record. Without a record the data keeps its defaults.
Ref<AfterHeroBaseData> FieldSys::GetAfterHeroBaseData(const Ref<SCardExpReward>& reward, float incExp,
                                                      bool isLeader) {
  auto data = New<AfterHeroBaseData>();
  if (!reward) return data;
  data->ExpInc = incExp;
  data->LevelBefore = reward->old_level_;
  data->LevelAfter = reward->new_level_;
  // Each fraction is measured against its own level. From level 4 with 90 of 100 to level 5 with
  // 30 of 120 gives 0.9 before and 0.25 after, so the second may be the smaller one although the
  // hero has grown.
  data->ExpBefore = PartOfLevel(reward->old_exp_, reward->old_level_, isLeader);
  data->ExpAfter = PartOfLevel(reward->new_exp_, reward->new_level_, isLeader);
  return data;
}

// --- What was won. One kind is counted apart.

List<Ref<ItemNormalData>> FieldSys::GetAndOprFieldRewards(ERewardType rewardMoneyType, int& rewardCount) {
  auto rows = List<Ref<ItemNormalData>>::New();
  // Set before the first return, so that the caller has a valid count even without rewards.
  rewardCount = 0;
  if (!m_rewards) return rows;
  auto merged = Rewards::New();
  if (m_rewards->other_reward_) PubMethod::MergePlayerReward(m_rewards->other_reward_, merged);
  for (auto reward : merged) {
    if (reward->reward_type_ == rewardMoneyType) {
      // Assigned and not added up: this counts on the merge leaving a single entry of the kind.
      rewardCount = static_cast<int>(reward->reward_count_);
    } else if (auto row = GetRewardItem(reward)) {
      row->ItemName = "";
      rows.Add(row);
    }
  }
  // The extra rewards are neither merged nor searched for rewardMoneyType. Coins among them become
  // a row of their own, behind the usual rewards, and do not enter rewardCount.
  for (int i = 0; m_rewards->ex_other_rewards_ && i < m_rewards->ex_other_rewards_.Count(); ++i) {
    auto row = GetRewardItem(m_rewards->ex_other_rewards_[i]);
    if (!row) continue;
    row->ItemName = TI18N::GetLang(1180);
    rows.Add(row);
  }
  return rows;
}

// Null for an item whose id the item table does not know; both loops above drop such a reward.
// Other kinds of reward are not looked up here.
Ref<ItemNormalData> FieldSys::GetRewardItem(const Ref<PlayerReward>& reward) {
  if (reward->reward_type_ == ERewardType_Item && !getItemData(reward->reward_id_)) return nullptr;
  return PubMethod::GetItemNormalData(reward, false, "Plan1");
}

// --- What follows.

void FieldSys::FinishBattleEndShow() {
  // At most one of the two starts from here: when CheckHeroCard returns true, CheckLevelUp is not
  // called.
  if (!CheckHeroCard()) CheckLevelUp();
}

// The arena's result needs both the battle's and the new rank, which come in either order.
void FieldSys::CheckRankResult() {
  // Leaving without a screen is normal here. The function has to be called again once the lacking
  // part has come.
  if (!m_rewards || !m_rankResult || !m_afterBattleUIMgr) return;
  // Without a player the defaults remain: level 1 and a battle value of 0.
  BattleResultHeadInfo own;
  if (auto player = game_client_->player_) {
    own = {player->playerName_, PubMethod::GetPlayerTextureIconById(player->headIcon_id_),
           player->player_level_, 0, player->headIcon_id_};
  }
  auto& replay = ArenaRankSys::m_revangeReplayHeadInfo;
  BattleResultHeadInfo other = own;  // until the arena tells whom one fought
  if (replay.isActive) {
    own = {replay.player_name, PubMethod::GetPlayerTextureIconById(replay.head_icon_id), replay.player_level,
           replay.fability, own.HeadIconId};
  }
  m_afterBattleUIMgr->ShowRankWinLose(own, other, m_fieldScore != 0, m_rankResult);
  // The replay's data outlives this battle. Left active, it would also take the player's place in
  // the next result.
  replay = {};
}

// The message holds three numbers: the level before, the level now and the growth in power.
// Nothing is shown yet; the values are only kept in m_dialogData. If a level has no row or there
// is no player, m_dialogData stays as it was.
void FieldSys::ShowPlayerLevelUp(Ref<FromServerData> serverData) {
  int before = serverData->Get<int>(0), now = serverData->Get<int>(1);
  auto old = getPlayerExpData(before), current = getPlayerExpData(now);
  auto player = game_client_->player_;
  if (!old || !current || !player) return;
  // Taken as the value before the rise, to which the message's third number is added: 100 and 20
  // give 120.
  int power = static_cast<int>(player->play_point_);
  m_dialogData = LeadLevelUpDialogData{.PreLeadLevel = before,
                                       .CurLeadLevel = now,
                                       .PrePower = power,
                                       .CurPower = power + serverData->Get<int>(2),
                                       .PreHeroMaxLevel = old->card_level_max_,
                                       .CurHeroMaxLevel = current->card_level_max_,
                                       .PreHpMax = old->play_point_max_,
                                       .CurHpMax = current->play_point_max_};
}

void FieldSys::ToLobbyCallBack(bool now) {
  // Comes before the guide's check, so the camera is on again even when leaving is refused.
  if (m_cameraMgr) m_cameraMgr->EnableCamera(true);
  // A refusal returns before m_toLobby is touched and leaves the field running.
  if (now && GuideSys::FieldGuideType == GuideInFieldState::Forbiden) {
    return PublicDialogSys::GetInstance()->ShowFlashDialog(TI18N::GetLang(1179));
  }
  // With now false this takes back an earlier wish to leave, and the field is not finished here.
  m_toLobby = now;
  if (now) FinishField();
}
