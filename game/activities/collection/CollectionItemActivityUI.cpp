/*
 * Builds and fills the screen of one activity from what its owner, the CollectionItemActivitySys,
 * holds. Fill goes through the owner's ranking for the places and the player's own count, takes
 * the prizes from the configured records, and hands the owner's state to ShowState, which fills
 * the exchanges. Rows come from cell pools, so a row object is told what to show rather than built
 * for one entry. A tap on an exchange sends a command through VornCore and changes nothing here;
 * the rows change when they are filled again.
 */
#include "game/activities/collection/CollectionItemActivityUI.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RunningActivity.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/config/ActivityData.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr double secondsBetweenRefreshes = 60;
constexpr int shownPlaces = 10;

}  // namespace

// --- An exchange.

CollectionItemActivityAward::CollectionItemActivityAward(Ref<GameObject> row)
    : m_row(row), m_cost(row->Find("ActivityItem")), m_reward(row->Find("ExchagneItem")) {}

// Precondition: getDropRankItem(index + 1) exists, because data is used unchecked. ShowState
// passes only such indexes. The records count from 1 and state.items from 0, so items[2] belongs
// to record 3.
void CollectionItemActivityAward::Show(int index, const DropRankStateData& state) {
  auto exchange = state.items[index];
  auto data = getDropRankItem(index + 1);
  m_cost.Show(List<Ref<PlayerReward>>{PlayerReward::Of(ERewardType_Item, data->cost_id_, data->cost_num_)});
  // Has to follow m_cost.Show: m_cost[0] is the icon which that call fills from its list of one.
  m_cost[0]->Icon()->ItemCount()->SetText(RedUnless(state.cur_item_num >= data->cost_num_, data->cost_num_));
  m_reward.Show(data->getRewards());
  // The server's state gives what remains and what is used, so the total is their sum: 3 remaining
  // and 2 used give "3/5".
  int left = exchange->remain_times_;
  // "Left: (before 3/5)"
  Widgets::SetText(m_row, "Label_LastTimes", Str(Lang(464), left, "/", left + exchange->cur_exchange_times_));

  // Above 0 it is the text that tells why not, 0 means that the exchange can be made, and -1
  // refuses without a text. The order decides which reason wins: before expire_time it is 465
  // whatever else holds, and with no times left it is 466 even if the player also holds too
  // little. With 2 left, 30 held, a cost of 50 and a state other than Ready it is 467.
  int refusal = getDateSec() < static_cast<double>(state.expire_time) ? 465
                : exchange->state_ == DropExchange::Ready && left > 0 ? 0
                : left == 0                                           ? 466
                : state.cur_item_num < data->cost_num_                ? 467
                                                                      : -1;
  auto button = m_row->Find("Button_Exchange");
  LookUsable(button, refusal == 0);
  // The tap works with copies of the refusal and the id as they were at this filling, so a state
  // that changes later counts once Show has run again.
  ChangeBtnMsg(button, {this, [refusal, id = exchange->item_sid_](Ref<GameObject>) {
                          if (refusal > 0) Toast(refusal);
                          if (refusal == 0) VornCore::HandleGMCmd(Str("exchangeDropRankRewards ", id));
                        }});
}

// --- A place, and what it brings.

void CollectRankUI::SetText(const char* label, const ::Text& text, int place) {
  // Places 1 to 3 take their colour from index place - 1, so the second gets "[e052fe]". Any other
  // place, such as the 0 passed for the plain number, leaves the text as it is.
  constexpr const char* colors[] = {"[ffac4b]", "[e052fe]", "[17c6ff]"};
  Widgets::SetText(m_row, label, place >= 1 && place <= 3 ? Str(colors[place - 1], text, "[-]") : text);
}

// The first three places show a sprite, such as "ranking_no2", and the others a number. Both parts
// are switched at each call, since a pooled row may have stood for another place before.
void CollectRankUI::Show(const Ref<SBillBoardData>& player) {
  int place = player->sort_index;
  bool isMedal = place <= 3;
  m_row->Find("Label_RankNum")->SetActive(!isMedal);
  m_row->Find("Sprite_RankNum")->SetActive(isMedal);
  if (isMedal) GetComponentByName<Sprite>(m_row, "Sprite_RankNum")->SetSpriteName(Str("ranking_no", place));
  SetText("Label_RankNum", Str(place), 0);
  // The name is made literal before SetText puts the colour codes around it, so those codes stay
  // outside of what is treated as literal.
  SetText("Label_RankName", TextLayout::Literal(player->playerName_), place);
  SetText("Label_CollectionCount", Str(player->billboard_prop1_), place);
}

// The prize's id serves as its place here, which gives prizes 1 to 3 the same colours as the
// players in those places.
void CollectRankUI::Show(const Ref<SCollectMasterData>& prize) {
  SetText("Label_Index", prize->c_level_, prize->id_);
  SetText("Label_RewardInfo", prize->c_info_, prize->id_);
}

// --- The screen.

CollectionItemActivityUI::CollectionItemActivityUI(Back<CollectionItemActivitySys> owner)
    : m_owner(owner),
      m_root(PubMethod::OnScreen("CollectionItemActivitySys/CollectionItemActivityUI")),
      m_ranking(m_root->Find("CollectionRankInfo"),
                PubMethod::Template("CollectionItemActivitySys/RankInfo")),
      m_prizes(m_root->Find("ExchangeRewardInfo"),
               PubMethod::Template("CollectionItemActivitySys/RewardInfo")),
      m_exchanges(m_root->Find("ExchangeScrollView"),
                  PubMethod::Template("CollectionItemActivitySys/ExchangeInfo")),
      m_held(m_root->Find("HaveGather")),
      m_lastRefresh(Clock::UnscaledTime()) {
  AddBtnMsg(m_root, "Button_Close", {this, [this](Ref<GameObject>) { m_owner->DestroySelf(); }});
  // Takes effect only if the activity is listed as running at this moment; see CloseWith.
  CloseWith(ActivityType_DropRank, m_root, {this, [this] { m_owner->DestroySelf(); }});
  AddBtnMsg(m_root, "Btn_Refresh", {this, &CollectionItemActivityUI::OnRefresh});
  BindHelp(m_root, "Btn_Help", "CollectionItem");
  // Follow is the one route by which Fill gets called, so whatever should appear on the screen has
  // to be reached from there.
  Follow(m_root, {this, &CollectionItemActivityUI::Fill});
}

// m_root is emptied before the object is destroyed, so a second call, or one that comes in during
// the destruction, finds nothing to do.
void CollectionItemActivityUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

// Anew at most once a minute.
void CollectionItemActivityUI::OnRefresh(Ref<GameObject>) {
  // The time starts with the construction of the screen, so the first refresh also has to wait
  // until more than 60 seconds have passed. A refused tap leaves m_lastRefresh alone and doesn't
  // prolong the wait.
  if (Clock::UnscaledTime() - m_lastRefresh <= secondsBetweenRefreshes)
    return Toast(3293);  // "Wait a little"
  m_lastRefresh = Clock::UnscaledTime();
  m_owner->Show();
}

void CollectionItemActivityUI::Fill() {
  auto shown = m_owner->Ranking().FindAll([](auto& player) { return player->sort_index <= shownPlaces; });
  m_ranking.Update(shown);
  m_root->Find("Label_Nobody")->SetActive(!shown.Count());
  // Searched in the whole ranking and not in the shown part, so a player in place 14 still sees
  // the own count. Without an entry it is 0.
  auto own = m_owner->Ranking().Find(
      [](auto& player) { return player->db_player_id_ == game_client_->player_->playerID_; });
  Widgets::SetText(m_root, "Label_OwnCount", Str(own ? own->billboard_prop1_ : 0));
  m_prizes.Update(getCollectMasterDatas());
  ShowState(m_owner->State());
}

void CollectionItemActivityUI::ShowState(const DropRankStateData& state) {
  Widgets::SetText(m_root, "Label_HaveItemCount", Str(state.cur_item_num));
  // The own place comes from the player's record, not from the ranking that Fill has searched. 0,
  // negative numbers and places from 11 on read as unranked.
  int place = game_client_->player_->drop_rank_sort_;
  bool isOutside = place <= 0 || place > shownPlaces;  // what was exchanged still counts
  Widgets::SetText(m_root, "Label_SortIndex", isOutside ? Lang(470) : Str(place));  // "Unranked"
  // Without an item id there is nothing to make an icon of, and m_held stays as it was.
  if (state.gather_item_sid) {
    m_held.Show(List<Ref<PlayerReward>>{
        PlayerReward::Of(ERewardType_Item, state.gather_item_sid, state.cur_item_num)});
  }
  Widgets::Show(m_root, "Label_ExchangeStart", getDateSec() < static_cast<double>(state.expire_time));
  // Keeps the indexes of those exchanges that have a record. If record 3 is missing among five,
  // the list is 0, 1, 3, 4: the third row then shows index 3 with record 4, and ids and records
  // stay in step although a row is left out.
  auto known = List<int>::New();
  for (int i = 0; i < state.items.Count(); ++i) {
    if (getDropRankItem(i + 1)) known.Add(i);
  }
  m_exchanges.Update(known, [&](CollectionItemActivityAward& row, int index) { row.Show(index, state); });
}

void CollectionItemActivityUI::update(int secondsLeft) {
  Widgets::SetText(m_root, "Label_EndTime", PubMethod::TimeLeft(secondsLeft));
}
