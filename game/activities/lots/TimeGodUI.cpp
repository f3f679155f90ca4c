/*
 * Builds and fills the event's screen from the state that TimeGodSys hands to Enter. Enter stores
 * that state first, because the tier list, the chests and the chest tips all read m_info later,
 * and then refills heroes, ranking, tiers and chests. Times, prices and the day's count are pushed
 * in separately by the owner. Buttons go back to the owner, except the two arrows, which turn the
 * heroes here. The tables of tiers, prices and chest rewards come from the native configuration,
 * not from the state.
 */
#include "game/activities/lots/TimeGodUI.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/activities/common/TaskRewardsPanel.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/native/Client.h"
#include "game/native/config/LotteryData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Player.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Each line of the list may have several rows, one for each reward.
List<GodCardTier> TiersOf(int activity) {
  auto tiers = List<GodCardTier>::New();
  int line = -1;
  for (const auto& row : getAllGodCardTopListActivityData(activity)) {
    if (row->line_ != line) tiers.Add({});
    line = row->line_;
    GodCardTier& tier = tiers.Last();
    // "4|10" gives the places 4 to 10, and "1" gives 1 to 1. A part that is no number counts as 0.
    auto places = row->top_.SplitFilled("|");
    if (places.Count()) tier.first = ParseInt32(places[0]).value_or(0);
    tier.last = places.Count() > 1 ? ParseInt32(places[1]).value_or(0) : tier.first;
    tier.neededPoints = row->score_limit_;
    tier.rewards.Add(PlayerReward::Of(row->item_type_, row->item_id_, row->num_));
  }
  return tiers;
}

Text ColorOf(int place) {
  constexpr const char* colors[] = {"[ffe957]", "[e052fe]", "[17c6ff]", "[caefff]"};
  // The first three places have a color each and all later ones share the fourth: place 7 is
  // clamped to 4 and takes index 3. Place 0 would get the color of the first.
  return colors[std::clamp(place, 1, 4) - 1];
}

}  // namespace

// --- Rows.

TimeGodUI::RewardListItem::RewardListItem(Ref<GameObject> row)
    : m_row(row), m_rewards(row->Find("Table_Rewards")) {}

void TimeGodUI::RewardListItem::Show(const GodCardTier& tier, bool isOwn) {
  m_row->Get<Sprite>()->SetSpriteName(isOwn ? "Row_Own" : "Row");
  Widgets::SetText(m_row, "Label_Num", Lang(3694, {ColorOf(tier.first), tier.Places()}));  // "{0}Place {1}"
  // "Any points", "From {0} points on"
  Widgets::SetText(m_row, "Label_LimitScore",
                   tier.neededPoints < 1 ? Lang(3696) : Lang(3695, {tier.neededPoints}));
  m_rewards.Show(tier.rewards);
}

void TimeGodUI::RankItem::Show(const Ref<PlayerGodCardActTopItem>& player) {
  // SetRankData lets only places above 0 through, so a medal is 1, 2 or 3 and its sprite name ends
  // in that digit.
  bool isOwn = player->db_player_id_ == getPlayerDBId(), isMedal = player->top_ <= 3;
  m_row->Get<Sprite>()->SetSpriteName(isOwn ? "Row_Own" : "Row");
  auto medal = GetComponentByName<Sprite>(m_row, "Sprite_Rank");
  // Medal and number exclude each other, and both are set on every call, so a row that is filled
  // again keeps nothing of its former player.
  medal->Owner()->SetActive(isMedal);
  if (isMedal) medal->SetSpriteName(Str("ranking_no", player->top_));
  Widgets::SetText(m_row, "Label_Rank", isMedal ? Text("") : Str(player->top_));
  Text color = ColorOf(player->top_);
  Widgets::SetText(m_row, "Label_Name", Str(color, TextLayout::Literal(player->name_), "[-]"));
  Widgets::SetText(m_row, "Label_Value", Str(color, player->score_, "[-]"));
}

// --- The screen.

TimeGodUI::TimeGodUI(Back<TimeGodSys> owner)
    : m_owner(owner),
      m_root(PubMethod::OnScreen("TimeGodSysPrefab/TimeGodSys")),
      m_figure(New<HeroFigure>("Texture")),
      m_ranking(m_root->Find("ScrollView_Rank"), PubMethod::Template("TimeGodSysPrefab/TimeGod_RankInfo")),
      m_tiers(m_root->Find("ScrollView_Reward"), PubMethod::Template("TimeGodSysPrefab/TimeGod_RewardInfo")) {
  // Both lists look up their views in m_root while the members are initialised, so m_root must
  // stay declared ahead of them in the class.
  GetComponentByName<TextureWidget>(m_root, "Texture")->SetMainTexture(m_figure->GetPicture());
  // Drops the pressed object that the button passes along, since none of these actions needs it.
  auto bind = [this](const char* button, Callback<> action) {
    AddBtnMsg(m_root, button, {this, [action](Ref<GameObject>) { action(); }});
  };
  bind("Button_Close", {this, [this] { m_owner->closeSys(); }});
  bind("Button_Refresh", {this, [this] { m_owner->RefreshClick(); }});
  bind("Button_Single", {this, [this] { m_owner->OnClick(TimeGodBtnType::Single); }});
  bind("Button_More", {this, [this] { m_owner->OnClick(TimeGodBtnType::More); }});
  bind("ShowReward", {this, [this] { m_owner->OnClick(TimeGodBtnType::ShowReward); }});
  bind("Button_Last", {this, [this] { TurnTo(m_hero - 1); }});
  bind("Button_Next", {this, [this] { TurnTo(m_hero + 1); }});
  BindHelp(m_root, "IntroduceBtn", "TimeGodSys");
  // The prefab decides how many chests there are; SetRewardData gives them their scores later.
  for (auto chest : m_root->Find("Gifts")->Children()) m_chests.push_back(New<RewardChest>(chest));
  Widgets::SetText(m_root, "Label_bubble",
                   VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>()->GetText("TimeGod_Bubble"));
  m_root->SetActive(false);  // until the server has told
}

void TimeGodUI::Destroy() {
  // The rewards panel was given the UI camera as its parent object, not m_root, so it is destroyed
  // on its own. Emptying each member first makes a second call harmless.
  if (m_chestRewards) std::exchange(m_chestRewards, nullptr)->Destroy();
  if (m_figure) std::exchange(m_figure, nullptr)->Destroy();
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void TimeGodUI::Enter(const Ref<STimeLimitGodCardInfo>& info) {
  // True only for the first state, when m_info was still empty.
  bool isFirst = !std::exchange(m_info, info);
  m_root->SetActive(true);
  m_heroes.Clear();
  for (const auto& row : getTimeGodCardDatas()) {
    if (row->guid_ == info->open_) m_heroes.Add(row->card_id_);
  }
  // Later states leave the shown hero alone, so a refresh does not turn the player back or load
  // the figure again.
  if (isFirst) TurnTo(m_hero);
  auto own = info->top_list_.Find([](auto& player) { return player->db_player_id_ == getPlayerDBId(); });
  Widgets::SetText(m_root, "Label_Rank", own ? Str(own->top_) : Lang(3284));  // "Not ranked"
  Widgets::SetText(m_root, "Label_Accumulate", Str(info->player_score_));
  SetRankData(info->top_list_);
  // Place 0 stands for a player who is not in the list, and no tier becomes their own.
  SetRewardListData(own ? own->top_ : 0);
  SetRewardData();
}

// --- The hero.

void TimeGodUI::TurnTo(int hero) {
  int count = m_heroes.Count();
  for (const char* arrow : {"Button_Last", "Button_Next"}) m_root->Find(arrow)->SetActive(count > 1);
  if (!count) return;
  // Wraps at both ends: with three heroes, -1 becomes 2 and 3 becomes 0. It also brings a
  // remembered index back into range when this event has fewer heroes, so 5 becomes 2.
  m_hero = (hero + count) % count;
  auto card = game_client_->card_bag_->getGameCard(m_heroes[m_hero]);
  m_figure->Show(card);
  Widgets::SetText(m_root, "Label_PlayerName", card ? card->card_data_->cardName_ : "");
}

// --- What a draw costs.

int TimeGodUI::PriceOf(int times) {
  int coinOne, coinTen, moneyOne, moneyTen, one, ten;
  // Fills six prices, of which this event uses the last two. Any number of draws other than 1 gets
  // the price of ten.
  getLotteryCardCostNum(coinOne, coinTen, moneyOne, moneyTen, one, ten);
  return times == 1 ? one : ten;
}

void TimeGodUI::SetTotaltimeData(int secondsLeft) {
  Widgets::SetText(m_root, "Label_TotalTime", PubMethod::TimeLeft(secondsLeft));
}
// The tip has three cases: a draw is free now, some seconds are left until the next one, or
// neither. The last happens when the wait is over but the day's limit allows no further draw, and
// then the tip stays empty.
void TimeGodUI::SetTitle(bool isFree, int secondsToFree) {
  Widgets::SetPrice(m_root, "Label_SingleDiamondCount", ECostType_Money,
                    isFree ? Lang(3315) : Str(PriceOf(1)));  // "Free"
  Widgets::SetPrice(m_root, "Label_MoreDiamondCount", ECostType_Money, PriceOf(10));
  // "until the next free one (behind the time)"
  Widgets::SetText(m_root, "Label_GetTips",
                   isFree              ? Lang(3285)  // "One is free now!"
                   : secondsToFree > 0 ? Str(PubMethod::Span(secondsToFree), Lang(3286))
                                       : Text(""));
}
void TimeGodUI::SetLimitBuyCount() {
  constexpr int limit = ECheckLotteryLimitType_LotteryCardAct;
  // A maximum below 1 means no limit, as in the owner's check, and leaves the label empty.
  int most = getCheckLotteryLimitMax(limit), drawn = getCheckLotteryLimitCurCnt(limit);
  Widgets::SetText(m_root, "Label_BuyCount",
                   most < 1       ? Text("")
                   : drawn > most ? Lang(3313)                   // "No more draws"
                                  : Lang(3314, {drawn, most}));  // "Draws {0}/{1}"
}

// --- Places.

void TimeGodUI::SetRankData(const List<Ref<PlayerGodCardActTopItem>>& players) {
  // Players without a place are left out, and the rest are sorted with the best place first.
  auto placed = players.FindAll([](auto& player) { return player->top_ > 0; });
  placed.Sort([](auto& one, auto& other) { return one->top_ - other->top_; });
  m_ranking.Update(placed);
}

// Of the tiers that the player's place and points reach, the best one is the player's own; who has a better
// place is told how many points its reward still takes.
void TimeGodUI::SetRewardListData(int place) {
  auto tiers = TiersOf(m_info->open_);
  // Takes the first match, so the tiers must be listed from the best down. A tier for a single
  // place wants exactly that place, while a range also takes better ones. Someone in place 2 who
  // lacks the points for it is refused by the tier of place 3, but can still get 4～10 if the
  // points suffice for that.
  int own = tiers.FindIndex([&](const GodCardTier& tier) {
    bool isReached = tier.first == tier.last ? place == tier.first : place <= tier.last;
    return place > 0 && isReached && m_info->player_score_ >= tier.neededPoints;
  });
  // "None yet", "For place {0}"
  Widgets::SetText(m_root, "Label_AllAccumulate", own < 0 ? Lang(10371) : Lang(10372, {tiers[own].Places()}));
  // Looks at the place alone, without the points, to tell what is missing: a tier that needs 500
  // points leaves 80 to go at 420. Nothing is shown if the points are enough or no tier holds the
  // place.
  int ofPlace = tiers.FindIndex([=](auto& tier) { return place >= tier.first && place <= tier.last; });
  int missing = ofPlace < 0 ? 0 : tiers[ofPlace].neededPoints - m_info->player_score_;
  // "The reward of place {0} takes {1} more points"
  Widgets::SetText(m_root, "Label_Missing",
                   missing > 0 ? Lang(10771, {tiers[ofPlace].Places(), missing}) : Text(""));
  // The counter follows the order in which rows are filled, which has to be that of the tiers for
  // the right row to be marked.
  m_tiers.Update(tiers, [&, index = 0](RewardListItem& row, const GodCardTier& tier) mutable {
    row.Show(tier, index++ == own);
  });
  // Scrolls only when the player's tier has changed, so a refresh does not pull the list away from
  // where the player moved it. Without a tier of their own, the last one brought into view stays
  // remembered.
  if (own < 0 || own == std::exchange(m_ownTier, own)) return;
  m_root->Find("ScrollView_Reward")->Get<ScrollView>()->ShowSpecialOne(m_tiers[own]->Object());
}

// --- Chests.

void TimeGodUI::SetRewardData() {
  auto scores = m_info->god_act_scores_;
  std::size_t i = 0;
  int opened = 0;
  for (auto [score, state] : scores) {
    // A taken chest was reached before, so it still counts towards the bar.
    opened += state >= RunningState::Reached;
    if (i == m_chests.size()) break;
    m_chests[i]->SetValue(score);
    m_chests[i]->SetState(state == RunningState::Reached ? GiftState::Open
                          : state == RunningState::Taken ? GiftState::Empty
                                                         : GiftState::Close);
    // The score is copied into the handler, because the touch comes long after this loop has
    // ended.
    m_chests[i++]->WhenTouched(
        {this, [this, score = score] { m_owner->OnClick(TimeGodBtnType::GetReward, score); }});
  }
  // The bar shows the share of chests reached, not of points: two of five fill it to 0.4. With no
  // scores it is set to 0, which avoids dividing by zero.
  int count = scores.Count();
  GetComponentByName<Slider>(m_root, "Progress_ActPoint")
      ->SetValue(count ? static_cast<float>(opened) / static_cast<float>(count) : 0);
}

TimeGodUI::Rewards TimeGodUI::RewardsOf(int activity, int score) {
  // If several rows match the score, the last one counts. If none does, the list is empty, and the
  // owner then opens no reward box.
  auto rows = getAllGodCardOneScoreRewards(activity, score);
  return rows.Count() ? getGodCardOneScoreRewardDetialInfo(rows[rows.Count() - 1])->rewards_ : Rewards::New();
}

void TimeGodUI::ShowRewardTips(int score) {
  // Made on first use and kept until Destroy.
  if (!m_chestRewards) m_chestRewards = New<TaskRewardsPanel>(VornCore::GetInstance()->GetUICameraGO());
  auto data = New<TaskRewardsPanelData>();
  // Points still wanted: a chest at 300 shows 120 to a player with 180. The owner calls this only
  // for chests not yet reached.
  data->actPoint = score - m_info->player_score_;
  data->rewards = PubMethod::GetItemNormalDataList(RewardsOf(m_info->open_, score));
  m_chestRewards->ShowTaskRewardsPanel(data);
}
