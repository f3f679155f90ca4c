/*
 * Turns the outcome of a battle into the screens that follow it. Take brings score and rewards,
 * while handlers of server events store ranks, level-ups, runes and streak rewards as they arrive.
 * Show picks a screen by the kind of battle, and helpers fill its data from the rewards. When a
 * screen of victory is done, callbacks lead through streak rewards, then a wanted item or a new
 * hero, to CheckLevelUp. Open has to come before Show, since without the screens nothing appears.
 * m_dialogData ties the parts together: a server event sets it, the level-up dialog reads it, and
 * TellsNews empties it.
 */
#include "game/battle/results/AfterBattle.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/base/SortBy.h"
#include "engine/draw/TextLayout.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/flow/FieldSysPara.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/formation/FormationLogic.h"
#include "game/battle/results/AfterBattleUIMgr.h"
#include "game/battle/results/AfterHeroUIMgr.h"
#include "game/battle/results/NormalBattleWinPanel.h"
#include "game/battle/results/PlayerBattleResultHead.h"
#include "game/battle/results/RankNoUpDialog.h"
#include "game/battle/results/ShowRewardBattleWinPanel.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/AutoGuideOpenConfig.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/heroes/speech/HeroSpeakMap.h"
#include "game/items/bag/GetSpecialItemDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/RuneBag.h"
#include "game/pvp/arena/ArenaRankSys.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/ui/LevelCap.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace GameClient;

namespace {

// A level without a row in its table yields 0, which PartOfLevel and GetAfterHeroBaseData take to
// mean that there is no further level to fill.
float NextExp(int level, bool isLeader) {
  if (isLeader) {
    auto row = getPlayerExpData(level);
    return row ? row->next_exp_ : 0;
  }
  auto row = getCardExpData(level);
  return row ? row->next_exp_ : 0;
}

// The highest level's bar is full.
float PartOfLevel(float experience, int level, bool isLeader) {
  // With 50 of 200 points the bar stands at 0.25. The test for 0 also keeps the division from
  // going wrong at a level without a successor.
  float next = NextExp(level, isLeader);
  return next > 0 ? experience / next : 1;
}

int Profession() {
  auto player = game_client_->player_;
  return player ? player->player_pro_id_ : 0;
}

// Whom the player has challenged, or fought in a battle that is shown again.
BattleResultHeadInfo OpponentInArena(const BattleResultHeadInfo& unknown) {
  // The challenged player goes first; the arena's record is asked only when there is none.
  if (auto rival = ArenaRankSys::m_curChallengePlayer) {
    return {rival->playerName_, PubMethod::GetPlayerTextureIconById(rival->head_icon_id_),
            rival->player_level_, rival->fability_, rival->head_icon_id_};
  }
  auto record = ArenaRankSys::GetArenaRecordData();
  if (!record) return unknown;
  auto rival = ArenaRankSys::GetEnemyChallegeInfo(record->m_id);
  // The record holds the level as text, and one that can't be parsed counts as 1. Without the
  // enemy's entry the strength is shown as 0.
  return {record->m_playerName, record->m_icon, ParseInt32(record->m_playerLevel).value_or(1),
          rival ? rival->fability_ : 0, record->head_icon_id_};
}

// After a defeat: what is most amiss with the line-up.
Text WhatHelps(int lineUp) {
  constexpr int levelsBehind = 2, places = 6;
  constexpr int bringMore = 10791, train = 5590, rearrange = 5591, grow = 5592;
  auto player = game_client_->player_;
  auto heroes = getArmyFormation(lineUp);
  int owned = game_client_->card_bag_->GetActivedCards().Count();
  // An empty place counts only if the player has a hero for it: with 4 heroes owned, 4 in the
  // line-up are enough, and with 9 owned it takes 6. Line-ups other than the normal one skip this
  // advice.
  if (lineUp == EArmyForm_Normal && heroes.Count() < std::min(places, owned)) return Lang(bringMore);
  // One hero who is far enough behind decides it. For a player of level 30, a hero of level 28 is
  // weak (28 + 2 <= 30) and one of level 29 isn't.
  bool isWeak = heroes.Values().FindIndex([&](const Ref<GameCard>& card) {
    return card && player && card->game_card_->card_level_ + levelsBehind <= player->player_level_;
  }) >= 0;
  // The order is a ranking: low levels are named before wrong places, and the general advice to
  // grow is left for a line-up with neither.
  return Lang(isWeak ? train : FormationLogic::MisplacedIn(heroes).Count() ? rearrange : grow);
}

// Of a battle between others.
Text WhoWon(int side) {
  // The side is an index into the replay's players: 0 for the side HasWon speaks of, 1 for the
  // other. If nobody is found there, the hint stays empty.
  auto winner = getPvpPlayersReplay(side);
  // "{0} has won (after a battle between others)"
  return winner ? Lang(10727, {TextLayout::Literal(winner->playerName_)}) : Text("");
}

}  // namespace

// --- The battle hands over what came of it.

AfterBattle::AfterBattle(Ref<FieldSysPara> battle, Callback<> leave) : m_battle(battle), m_leave(leave) {
  // Kept from the start, because FindScreen and TellsNews ask for it after the battle, when this
  // very victory may have changed the answer.
  m_isFirstAttack = !fightFieldPassed(battle->m_fieldID);
  // The handlers mostly just store what arrives, since an event may come before its screen is due.
  // The new rank is the exception: it can open the arena's panel itself.
  On(ServerEvents::handleStrikeGuide, &AfterBattle::HandleStrikeGuide);
  On(ServerEvents::handleUseRuneBox, &AfterBattle::ShowRuneDialogs);
  On(ServerEvents::handleChallegeHistoryRankCmd, &AfterBattle::handleChallegeHistoryRankCmd);
  On(ServerEvents::HandlePvpSerialResultCmd, &AfterBattle::HandlePvpSerialResultCmd);
  On(ServerEvents::handleRevangeReplayExtraInfoCmd, &AfterBattle::handleRevangeReplayExtraInfoCmd);
  On(ServerEvents::HandlePlayerLevelUpCmd, &AfterBattle::ShowPlayerLevelUp);
}

void AfterBattle::Open(Ref<AfterBattleUIMgr> screens, Ref<VNCameraMgr> camera) {
  m_afterBattleUIMgr = screens;
  m_cameraMgr = camera;
}

// Has to come before Show, which reads these values at once; nothing here refreshes a screen that
// is already open. The rewards may be null: lists of rewards are empty then, and the arena's panel
// doesn't open.
void AfterBattle::Take(std::uint8_t fieldScore, Ref<FieldReward> rewards, float criRate) {
  m_fieldScore = fieldScore;
  m_rewards = rewards;
  m_critRate = criRate;
}

void AfterBattle::Update(double time) {
  if (m_afterBattleUIMgr) m_afterBattleUIMgr->Update(time);
}

void AfterBattle::Show() {
  // Set even if there are no screens. handleChallegeHistoryRankCmd reads it to tell whether a new
  // rank should open the panel or wait for this call.
  m_isShown = true;
  if (m_afterBattleUIMgr) IsVictory() ? ShowWin() : ShowLose();
}

void AfterBattle::Close() {
  m_cameraMgr = nullptr;
  // The member is emptied before Uninitiate runs, so a second Close does nothing, and a timer or
  // event that fires later finds no screens to use.
  if (auto screens = std::exchange(m_afterBattleUIMgr, nullptr)) screens->Uninitiate();
}

bool AfterBattle::IsVictory() const {
  // Who watches others has not lost, so such a film takes the path of a victory even when HasWon
  // is false.
  return HasWon() || IsBetweenOthers();
}

// In all other films the player's side has fought.
bool AfterBattle::IsBetweenOthers() const {
  if (!m_battle->m_isFilm || m_battle->m_sceneType != ESceneType_Conquer) return false;
  // The replay's first fighter is compared with the player by name. If either is missing, the film
  // counts as the player's own.
  auto fighter = getPvpPlayersReplay(0);
  auto player = game_client_->player_;
  return fighter && player && fighter->playerName_ != player->playerName_;
}

bool AfterBattle::IsHeroStory() const {
  return m_battle->m_sceneType == ESceneType_GeneralStory ||
         m_battle->m_sceneType == ESceneType_HardGeneralStory;
}

// --- Won.

AfterBattle::Screen AfterBattle::FindScreen() const {
  // The first match wins, so the order matters: the kind's own results go before the scene's type,
  // and a nightmare field is settled before the question of a first victory.
  auto type = m_battle->m_sceneType;
  auto results = BattleKindOf(type).results;
  if (!IsVictory()) return Screen::None;
  if (results == BattleResults::Rank) return Screen::Rank;
  if (results == BattleResults::Heroes) return Screen::Heroes;
  if (type == ESceneType_Mine) return Screen::Robbery;
  if (type == ESceneType_Expedition) return Screen::Expedition;
  // Story fields whose id is GV_NightMareBase or higher are nightmares, and show their rewards on
  // a first victory as on later ones.
  bool isNightmare = IsHeroStory() && m_battle->m_fieldID >= getGlobalVar("GV_NightMareBase");
  if (results == BattleResults::Rewards || isNightmare) return Screen::Rewards;
  // A story field below that bound that had not been passed when this object was made gets
  // FirstRewards; won again, it gets the usual screen.
  return IsHeroStory() && m_isFirstAttack ? Screen::FirstRewards : Screen::Usual;
}

void AfterBattle::ShowWin() {
  auto player = game_client_->player_;
  switch (FindScreen()) {
    case Screen::None:
      return;
    case Screen::Rank:
      return CheckRankResult();
    case Screen::Heroes:
      return ShowHeroWin();
    case Screen::Robbery:
      // A rate of 1.5 goes through as it is; a rate of 1 changes nothing and is passed as 0, like
      // anything below it.
      return ShowRewardWin(
          {.titleType = RewardBattleTitle::Rob, .critRate = m_critRate > 1 ? m_critRate : 0});
    case Screen::Expedition: {
      bool isDouble = player && getVipFuncNum(player->player_vip_level_, EVipFuncType_ExtraExpReward) > 0;
      return ShowRewardWin({.fieldScore = m_fieldScore, .showVipDouble = isDouble});
    }
    case Screen::Rewards:
      return ShowRewardWin({});
    case Screen::FirstRewards:
      return ShowRewardWin({.titleType = RewardBattleTitle::First});
    case Screen::Usual:
      return ShowNormalWin();
  }
}

void AfterBattle::ShowNormalWin() {
  auto data = New<NormalBattleWinData>();
  int coins = 0;
  // Coins are taken out of the list here and come back through the second argument, so that the
  // panel can show them as a sum of their own.
  data->RewardDataList = GetAndOprFieldRewards(ERewardType_Coin, coins);
  data->Reward->reward_type_ = ERewardType_Coin;
  data->Reward->reward_count_ = coins;
  data->FieldScore = m_fieldScore;
  GetLeaderAndHeroInfo(data->HeroDataList, data->MainHeroBaseData, data->LeadLevelUp);
  auto player = game_client_->player_;
  // In a film these fields keep their defaults, and the hint below speaks of the winner instead.
  if (player && !m_battle->m_isFilm) {
    data->headBoxId = player->headIcon_id_;
    data->PlayerName = player->playerName_;
    data->HeadIcon = PubMethod::GetPlayerIconMaterialById(PubMethod::CheckHeadIconId(data->headBoxId));
  }
  if (m_battle->m_isFilm) data->Hint = WhoWon(HasWon() ? 0 : 1);
  // The key is a hero's place in m_row: with ids 7, 3, 9 in the row, hero 3 gets the key 1. A hero
  // who isn't in the row gets a negative key.
  SortBy(data->HeroDataList,
         [this](auto& hero) { return m_row.FindIndex([&](int id) { return id == hero->CardData->Id; }); });
  // A leader who isn't in the row would give a negative index, so the place is held at 0.
  data->LordsPlace = std::max(m_row.FindIndex([](int id) { return isLeaderCard(id); }), 0);
  data->Prize = FindPrize();
  auto speeches = VNLocalDataManager::GetLocalDataMap<HeroSpeakMap>();
  // The speech is looked up by m_best followed by "_Wins". Of several the first is used, and
  // without one Said is left as it is.
  auto words = speeches ? speeches->GetHeroSpeakData(Str(m_best, "_Wins")) : nullptr;
  if (words && words.Count()) data->Said = words[0]->Contents;
  auto stage = getFieldData(m_battle->m_fieldID);
  // A stage without a row in the table is no byway, so its stars depend on the two other
  // conditions alone.
  bool isByway = stage && stage->field_type_ < 2 && !stage->is_primary_ && !stage->boss_flag_;
  data->ShowStar = !isByway && !IsBetweenOthers() && BattleKindOf(m_battle->m_sceneType).showsStars;
  m_afterBattleUIMgr->ShowNormalFieldWin(data, {this, &AfterBattle::FinishBattleEndShow});
}

void AfterBattle::ShowRewardWin(RewardBattleWinData data) {
  int profession = Profession(), none = 0;
  List<Ref<AfterHaveHeadData>> heroes;
  Ref<AfterHeroBaseData> leader;
  GetLeaderAndHeroInfo(heroes, leader, data.leadLevelUp);
  // ERewardType_Max sets no kind apart, so coins stay among the rows, and the count is there just
  // to satisfy the signature.
  data.rewardDataList = GetAndOprFieldRewards(ERewardType_Max, none);
  data.playerTexuture = PubMethod::GetLocalPlayerHead()->HeadIcon;
  data.isBoy1AndGirl2 = profession == EPlayerProfession_1 || profession == EPlayerProfession_4;
  data.sceneType = m_battle->m_sceneType;
  m_afterBattleUIMgr->ShowRewardBattleWinPanel(data, {this, &AfterBattle::FinishBattleEndShow});
}

// What the heroes have won comes in a window of its own.
void AfterBattle::ShowHeroWin() {
  List<Ref<AfterHaveHeadData>> heroes;
  Ref<AfterHeroBaseData> leader;
  bool leadLevelUp = false;
  int none = 0;
  GetLeaderAndHeroInfo(heroes, leader, leadLevelUp);
  auto rewards = GetAndOprFieldRewards(ERewardType_Max, none);
  // Runs after this method has returned, when the heroes' panel is done, so it holds a copy of the
  // list instead of a reference to the local one.
  auto showRewards = [=, this] {
    // The camera stays off while the window is open. CheckLevelUp, at the end of the chain that
    // starts with FinishBattleEndShow, turns it on again.
    if (m_cameraMgr) m_cameraMgr->EnableCamera(false);
    auto window = RewardBoxDialogUIMgr::GetInstance();
    window->ShowDialog(rewards, false, {this, &AfterBattle::FinishBattleEndShow});
    window->ShowStar(m_fieldScore);
  };
  auto player = game_client_->player_;
  m_afterBattleUIMgr->ShowHeroBattleWinPanel(m_fieldScore, heroes, leader, player ? player->playerName_ : "",
                                             PubMethod::GetLocalPlayerHead()->HeadIcon, {this, showRewards});
}

// --- Lost.

void AfterBattle::ShowLose() {
  const BattleKind& kind = BattleKindOf(m_battle->m_sceneType);
  // Who watches a film isn't offered an upgrade, whatever the kind of battle allows.
  bool offersUpgrade = kind.offersUpgrade && !m_battle->m_isFilm;
  switch (kind.results) {
    case BattleResults::Rank:
      // Victory and defeat share this panel; CheckRankResult tells them apart by the score.
      return CheckRankResult();
    case BattleResults::Heroes:
      return m_afterBattleUIMgr->ShowNoLeaderLosePanel(offersUpgrade);
    case BattleResults::Rewards:
      return m_afterBattleUIMgr->ShowPlayerBattleLosePanel(
          m_battle->m_sceneType == ESceneType_Mine, PubMethod::GetLocalPlayerHead()->HeadIcon, offersUpgrade);
    case BattleResults::Campaign:
      int lineUp = m_battle->m_formationId;
      // This is the path of a defeat, so the winner of a film is side 1. After a battle of the
      // player's own, the advice looks at the line-up that fought.
      Text hint = m_battle->m_isFilm ? WhoWon(1) : WhatHelps(lineUp);
      m_afterBattleUIMgr->ShowNormalFieldLose(PubMethod::CheckSysOpen(ELimitSystemType_Rune),
                                              PubMethod::CheckSysOpen(ELimitSystemType_PlayerSystem),
                                              offersUpgrade, hint);
  }
}

// --- How the heroes grew.

void AfterBattle::GetLeaderAndHeroInfo(List<Ref<AfterHaveHeadData>>& heroList,
                                       Ref<AfterHeroBaseData>& leaderData, bool& leadLevelUp) {
  // Both results are reset first, so nothing of an earlier call remains. Missing rewards or a
  // missing card_exp_ end the loop at once.
  heroList = List<Ref<AfterHaveHeadData>>::New();
  leaderData = nullptr;
  for (int i = 0; m_rewards && m_rewards->card_exp_ && i < m_rewards->card_exp_.Count(); ++i) {
    auto reward = m_rewards->card_exp_[i];
    // The player's own leader goes into leaderData and is measured by the player's table. In a
    // film a leader isn't the player, so he joins the other heroes in the list.
    if (isLeaderCard(reward->card_sid_) && !m_battle->m_isFilm) {
      leaderData = GetAfterHeroBaseData(reward, m_rewards->player_inc_exp_, true);
      continue;
    }
    auto card = getCardData(reward->card_sid_);
    // A card that the tables don't know is left out of the list, not shown empty.
    if (!card) continue;
    auto hero = New<AfterHaveHeadData>();
    hero->BaseData = GetAfterHeroBaseData(reward, m_rewards->card_inc_exp_, false);
    hero->CardData = PubMethod::GetNormalCardHeadData(card, reward->star_level_, reward->official_rank_,
                                                      reward->new_level_);
    if (auto winner = getPvpPlayersReplay(HasWon() ? 0 : 1))  // of a film
      PubMethod::InTeamOf(winner->playerName_, hero->CardData, winner->headIcon_id_);
    heroList.Add(hero);
  }
  // From here on the leader is there for the callers, even if no reward names him.
  if (!leaderData) leaderData = GetLeaderAsIs();
  // A leader who hasn't fought has equal levels before and after, so a level-up announced by the
  // server counts as well.
  leadLevelUp = leaderData->LevelBefore < leaderData->LevelAfter || m_dialogData;
}

// Of a leader who hasn't fought.
Ref<AfterHeroBaseData> AfterBattle::GetLeaderAsIs() {
  auto data = New<AfterHeroBaseData>();
  auto leader = game_client_->player_ ? getPlayerGameCard() : nullptr;
  if (!leader) return data;
  if (m_rewards) data->ExpInc = m_rewards->player_inc_exp_;
  int level = leader->game_card_->card_level_;
  // One state is known, so the bar starts and ends at the same point, while ExpInc still tells
  // what the player has gained.
  data->LevelBefore = data->LevelAfter = level;
  data->ExpBefore = data->ExpAfter = PartOfLevel(leader->game_card_->card_exp_, level, true);
  return data;
}

Ref<AfterHeroBaseData> AfterBattle::GetAfterHeroBaseData(const Ref<SCardExpReward>& reward, float incExp,
                                                         bool isLeader) {
  auto data = New<AfterHeroBaseData>();
  if (!reward) return data;
  // A hero with 40 points at level 10 both before and after has gained nothing and shows 0,
  // although incExp is the same for the whole line-up.
  bool hasGained = NextExp(reward->old_level_, isLeader) > 0 &&
                   (reward->old_level_ != reward->new_level_ || reward->old_exp_ != reward->new_exp_);
  data->ExpInc = hasGained ? incExp : 0;  // a full bar waits for the player's next level
  data->LevelBefore = reward->old_level_;
  data->LevelAfter = reward->new_level_;
  // Each end is measured by its own level. From 80 of 100 at level 5 to 30 of 150 at level 6, the
  // bar goes from 0.8 to 0.2, and the two levels tell that it was filled in between.
  data->ExpBefore = PartOfLevel(reward->old_exp_, reward->old_level_, isLeader);
  data->ExpAfter = PartOfLevel(reward->new_exp_, reward->new_level_, isLeader);
  return data;
}

// --- What was won. One kind is counted apart.

List<Ref<ItemNormalData>> AfterBattle::GetAndOprFieldRewards(ERewardType rewardMoneyType, int& rewardCount) {
  auto rows = List<Ref<ItemNormalData>>::New();
  rewardCount = 0;
  if (!m_rewards) return rows;
  auto merged = Rewards::New();
  // Merging goes into a fresh list, so m_rewards stays as the server sent it and can be read again
  // by FindPrize and the checks that follow.
  if (m_rewards->other_reward_) PubMethod::MergePlayerReward(m_rewards->other_reward_, merged);
  for (auto reward : merged) {
    if (reward->reward_type_ == rewardMoneyType) {
      // Assigned, not added, so it relies on the merge leaving one entry of this kind. A fraction
      // is cut off: 120.9 counts as 120.
      rewardCount = TruncateToInt(reward->reward_count_);
    } else if (auto row = GetRewardItem(reward)) {
      row->ItemName = "";
      rows.Add(row);
    }
  }
  // Extra rewards are neither merged nor compared with rewardMoneyType, so coins among them get a
  // row and don't enter the count.
  for (int i = 0; m_rewards->ex_other_rewards_ && i < m_rewards->ex_other_rewards_.Count(); ++i) {
    auto row = GetRewardItem(m_rewards->ex_other_rewards_[i]);
    if (!row) continue;
    row->ItemName = Lang(1180);  // "Extra reward"
    row->QualityColor = Color::FromBytes(255, 233, 87);
    rows.Add(row);
  }
  return rows;
}

// The rarest, as the colour of its frame tells; none of what every battle may bring.
Ref<ItemNormalData> AfterBattle::FindPrize() {
  // The last character of the frame's name is the rank, and characters compare like digits here:
  // '5' beats '4', and '3' is too common. An item without a frame ranks as '0' and can't be the
  // prize.
  constexpr char purple = '4';
  auto rarity = [](const Ref<ItemNormalData>& item) {
    std::string_view frame = item->QualityBgName.View();
    return frame.empty() ? '0' : frame.back();
  };
  Ref<ItemNormalData> best;
  for (int i = 0; m_rewards && m_rewards->other_reward_ && i < m_rewards->other_reward_.Count(); ++i) {
    auto reward = m_rewards->other_reward_[i];
    auto item = reward->reward_type_ == ERewardType_Coin ? nullptr : GetRewardItem(reward);
    // The comparison is strict, so of two equally rare items the earlier one stays.
    if (item && rarity(item) >= purple && (!best || rarity(best) < rarity(item))) best = item;
  }
  return best;
}

Ref<ItemNormalData> AfterBattle::GetRewardItem(const Ref<PlayerReward>& reward) {
  // An item unknown to the tables gives null, and the callers skip it. Other kinds of reward
  // aren't looked up here.
  if (reward->reward_type_ == ERewardType_Item && !getItemData(reward->reward_id_)) return nullptr;
  return PubMethod::GetItemNormalData(reward);
}

// --- What follows.

// One after the other, since a window takes the place of the one before, and what is new may lead away.
void AfterBattle::FinishBattleEndShow() {
  ShowSerialRewards({this, [this] {
                       // A wanted item takes precedence over a new hero, and one of the two at
                       // most is shown. Whichever is shown goes on to CheckLevelUp by its own
                       // callback, so it is called here just when both return false; otherwise it
                       // would open over their window.
                       if (!CheckWantedItem() && !CheckHeroCard()) CheckLevelUp();
                     }});
}

// What the player came for.
bool AfterBattle::CheckWantedItem() {
  int wanted = m_battle->m_getItemId;
  // An id of 0 or less means that the player came for nothing in particular. Extra rewards aren't
  // searched.
  if (wanted <= 0 || !m_rewards || !m_rewards->other_reward_) return false;
  auto found = m_rewards->other_reward_.Find([=](const Ref<PlayerReward>& reward) {
    return reward->reward_type_ == ERewardType_Item && reward->reward_id_ == wanted;
  });
  if (!found) return false;
  GetSpecialItemDialog::Show(GetSpecialItemDialog::GetDialogData(wanted, m_battle->m_getItemCount),
                             {this, &AfterBattle::CheckLevelUp});
  return true;
}

// For victories in a row, then for having ended another's.
void AfterBattle::ShowSerialRewards(const Callback<>& goOn) {
  auto show = [](const Rewards& rewards, ERewardBoxDialogTitleType title, Callback<> then) {
    // An empty list goes on at once, so the chain doesn't stop at a window that has nothing to
    // show.
    if (!rewards || !rewards.Count()) return then();
    auto window = RewardBoxDialogUIMgr::GetInstance();
    window->SetTitle(title);
    window->ShowDialog(rewards, false, then);
  };
  // goOn is a reference, and this runs when the first window closes, after the method has
  // returned. The lambda therefore holds a copy of it.
  Callback<> showShut = {this,
                         [=, this] { show(m_shutRewards, ERewardBoxDialogTitleType::ShutDownSerial, goOn); }};
  show(m_serialRewards, ERewardBoxDialogTitleType::SerialWin, showShut);
}

// The arena's result needs both the battle's and the new rank, which come in either order.
// The panel has the only way out: when the new rank doesn't come, it shows the old one.
void AfterBattle::CheckRankResult() {
  constexpr float longestWait = 5;
  // The timer starts while the rank is missing. The handler of the new rank fills m_rankResult
  // before it calls this method, so it doesn't start another.
  if (!m_rankResult && m_afterBattleUIMgr) {
    auto giveUp = [this] {
      // The rank may have come during the wait; the panel is then already settled and must not be
      // filled with the old one.
      if (m_rankResult) return;
      m_rankResult = New<RankResultInfo>();
      if (auto player = game_client_->player_) m_rankResult->RankNo = player->challege_sort_;
      // With m_rankResult filled, this second pass gets past the test below, provided that the
      // rewards and the screens are there.
      CheckRankResult();
    };
    TimerHelper::SetTimer({this, giveUp}, longestWait);
  }
  if (!m_rewards || !m_rankResult || !m_afterBattleUIMgr) return;
  BattleResultHeadInfo own;
  if (auto player = game_client_->player_) {
    own = {player->playerName_, PubMethod::GetPlayerTextureIconById(player->headIcon_id_),
           player->player_level_, ArenaRankSys::GetArenaBattleValue(EArmyForm_Challege),
           player->headIcon_id_};
  }
  // Has to stand before the replay's data replace own, because the player's own data are what
  // OpponentInArena returns when it finds no opponent.
  BattleResultHeadInfo other = OpponentInArena(own);
  if (const auto& replay = m_revangeReplayHeadInfo; replay.IsActive()) {
    own = {replay.player_name, PubMethod::GetPlayerTextureIconById(replay.head_icon_id), replay.player_level,
           replay.fability, own.HeadIconId};
  }
  // A score other than 0 is a victory.
  m_afterBattleUIMgr->ShowRankWinLose(own, other, m_fieldScore != 0, m_rankResult, !m_battle->m_isFilm);
}

void AfterBattle::ShowPlayerLevelUp(Ref<FromServerData> serverData) {
  // The server sends the old level, the new level and the power gained, in this order.
  int before = serverData->Get<int>(0), now = serverData->Get<int>(1);
  auto old = getPlayerExpData(before), current = getPlayerExpData(now);
  auto player = game_client_->player_;
  if (!old || !current || !player) return;
  // The player's points as they stand now are taken as the value before, and the gain is added for
  // the value after: 40 and a gain of 20 are shown as 40 and 60.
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

void AfterBattle::ToLobbyCallBack(bool now) {
  bool isForbidden = GuideSys::FieldGuideType == GuideInFieldState::Forbiden;
  if (now && isForbidden) Toast(1179);  // "The battle can't be left now"
  // Settled before m_leave runs, so that it already holds when the battle is left. A forbidden way
  // to the lobby changes the destination, not the leaving itself: m_leave is called in either
  // case.
  m_toLobby = now && !isForbidden;
  m_leave();
}

// --- What the battle has brought, one after the other: a hero, a level, runes.

bool AfterBattle::CheckHeroCard() {
  if (!m_rewards || !m_rewards->other_reward_) return false;
  // The first hero among the rewards is the one shown; further ones don't get a window.
  auto hero = m_rewards->other_reward_.Find([](const Ref<PlayerReward>& reward) {
    return reward->reward_type_ == ERewardType_Card || reward->reward_type_ == ERewardType_CardToFrag;
  });
  if (!hero) return false;
  // A reward of type CardToFrag carries a number of fragments in its count, while a whole card
  // passes 0. In both cases reward_id_ names the hero.
  int fragments = hero->reward_type_ == ERewardType_CardToFrag ? static_cast<int>(hero->reward_count_) : 0;
  CardShowDialog::GetInstance()->Show(game_client_->card_bag_->getGameCard(hero->reward_id_),
                                      {this, &AfterBattle::AfterHeroCard}, fragments, true);
  return true;
}

void AfterBattle::AfterHeroCard() {
  // Stands between the hero and the level-up, and its callback keeps the chain going.
  DestinyActiveShowMgr::GetInstance()->Show({this, &AfterBattle::CheckLevelUp}, -1, -1);
}

void AfterBattle::CheckLevelUp() {
  // The dialog's callback leads back here. The flag, set on the first pass, lets the second go on
  // to the steps below instead of opening the dialog again. m_dialogData itself must stay, because
  // TellsNews still needs its levels.
  if (m_dialogData && !std::exchange(m_isLevelShown, true)) return ShowLeaderLevelUpDialog();
  // Asking also clears the mark, so the level cap is told once.
  if (std::exchange(VornCore::GetInstance()->needMaxLvExp, false)) TellLevelCap();
  if (m_cameraMgr) m_cameraMgr->EnableCamera(true);
  for (auto rune : m_runeInstList) {
    if (rune) PublicDialogSys::GetInstance()->ShowRewardRuneDialog(rune);
  }
  // Emptied, so that another pass through this method doesn't show the same runes again.
  m_runeInstList.Clear();
}

void AfterBattle::ShowLeaderLevelUpDialog() {
  constexpr float softer = 0.5f;
  AudioEventData::Send(AudioEventData::CreateAudioSetVolumeEvent(AudioType::FightWin, softer));
  LeadLevelUpDialog::ShowLeadLevelUpDialog(*m_dialogData, {this, &AfterBattle::CheckLevelUp});
}

// What is new, once the player has read the results and goes on.
bool AfterBattle::TellsNews() {
  Callback<bool> toLobby = {this, &AfterBattle::ToLobbyCallBack};
  bool isShown = false;
  if (IsHeroStory() && m_fieldScore != 0 && m_isFirstAttack) {
    isShown = NewSysOpenDialog::CheckFieldNeedShow(m_battle->m_fieldID, toLobby);
    // The field has just been asked about, so the stage stored by HandleStrikeGuide is dropped, or
    // the next step could announce the same news twice.
    m_checkFieldOpenInfo.reset();
  }
  // Taking the value out means that a second call finds nothing left to tell. The |= still runs
  // the check on its right when something is shown already, so stage and level both get their
  // turn.
  if (auto stage = std::exchange(m_checkFieldOpenInfo, std::nullopt)) {
    isShown |= NewSysOpenDialog::CheckFieldNeedShow(stage->SceneId, stage->NodeId, toLobby);
  }
  if (auto level = std::exchange(m_dialogData, std::nullopt)) {
    isShown |= NewSysOpenDialog::CheckLevelNeedShow(level->PreLeadLevel, level->CurLeadLevel, toLobby);
  }
  // Who goes to see a merchant would leave a raid, so he waits for its end.
  bool isInRaid = m_battle->m_sceneType == ESceneType_Dungeon;
  // The shop is asked about last, and just if no other news is shown. True tells the caller that a
  // dialog is up, which leaves through toLobby.
  return isShown || (!isInRaid && NewSysOpenDialog::CheckLobbyShopDialog(toLobby));
}

void AfterBattle::ShowRuneDialogs(List<int> runeIds) {
  // Runes are gathered here and shown by CheckLevelUp at the end of the chain. One that the bag
  // doesn't find may be null, which the loop there skips.
  for (int id : runeIds) m_runeInstList.Add(game_client_->rune_bag_->GetRuneInst(id));
}

// --- What comes apart from the results.

void AfterBattle::handleChallegeHistoryRankCmd(int old_grade, int new_grade, int old_sort, int new_sort,
                                               int old_sort_max, int reward_money) {
  // This dialog doesn't wait for the results; it opens as soon as the event brings money.
  if (reward_money > 0) RankNoUpDialog::GetInstance()->Show(reward_money, new_sort, old_sort_max);
  m_rankResult = New<RankResultInfo>();
  m_rankResult->RankPoint = new_grade;
  m_rankResult->ChangePoint = new_grade - old_grade;
  m_rankResult->RankNo = new_sort;
  // Subtracted the other way round than the points, because a smaller rank is better: from 50 to
  // 42 gives 8, so a rise is positive in both fields.
  m_rankResult->RankChangeNo = old_sort - new_sort;
  // A rank that comes before Show is merely kept. One that comes after the wait has run out
  // replaces the old rank and opens the panel with the new one.
  if (m_isShown) CheckRankResult();
}

void AfterBattle::HandlePvpSerialResultCmd(Rewards serial_rewards, Rewards shut_rewards) {
  // Kept for ShowSerialRewards, which runs when the player has finished with the results, so they
  // have to arrive before that.
  m_serialRewards = serial_rewards;
  m_shutRewards = shut_rewards;
}

void AfterBattle::handleRevangeReplayExtraInfoCmd(int level_id, Text player_name, int head_icon_id,
                                                  int fability) {
  // Stored without touching an open panel; CheckRankResult uses it in place of the player's own
  // data the next time it runs.
  m_revangeReplayHeadInfo = {level_id, player_name, head_icon_id, fability};
}

// A stage of the campaign is won: its lesson may begin, and what it opens is announced after the battle.
void AfterBattle::HandleStrikeGuide(int, int sceneId, int nodeId) {
  // One stage is remembered at a time, and a later event replaces it, until TellsNews takes it
  // out.
  m_checkFieldOpenInfo = {sceneId, nodeId};
  auto lessons = VNLocalDataManager::GetLocalDataMap<AutoGuideOpenConfig>();
  // -1 stands for no lesson, also when the table itself is missing, and leaves the guide as it
  // was.
  int lesson = lessons ? lessons->GetAutoGuideId(sceneId, nodeId) : -1;
  if (lesson != -1) GuideSys::SetAutoGuideId(lesson);
}
