/*
 * Works out what the player could improve right now, from the state of heroes, bag and player. Two
 * pieces of shared state stand behind the checks: hero strengths remembered between sorts, and the
 * result of the last collection, kept by event. GetLazyUpEvents takes the top heroes from the
 * sort, runs the hero checks on each and then the player checks, and puts the events it found in
 * table order. GetEventCards reads that same result, so its answer is as old as the last
 * collection.
 */
#include "game/guide/LazyUpChecker.h"

#include <algorithm>
#include <limits>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/base/SortBy.h"
#include "engine/scene/Clock.h"
#include "game/activities/logins/DailyRewardDialog.h"
#include "game/activities/schedule/ScheduleDialog.h"
#include "game/appearance/lord/PlayerPredefine.h"
#include "game/appearance/starchart/PlayerStarSys.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpConfigMap.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/generals/GeneralSys.h"
#include "game/heroes/growth/GrowthTerms.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/Competition.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace LazyUpChecker {

namespace {

// lastSortTime is the game time of the last refill; -1 means there was none yet and forces one.
// Only SortCard empties the map, so a strength looked up outside a sort stays until a later sort
// finds it too old.
struct Strengths {
  Map<int, int> ofHero = Map<int, int>::New();
  double lastSortTime = -1;
};
Strengths* const strengths = new Strengths();

// By event, in the order in which they were found; heroes only for events that are theirs.
auto* const found = new Map<ELazyUpEvent, List<int>>(Map<ELazyUpEvent, List<int>>::New());

int Owned(int item) {
  return VornCore::GetInstance()->item_bag_->getItemCount(item);
}
bool HasCoins(int price) {
  return CanPay(ECostType_Coin, price);
}

}  // namespace

// --- The strongest first.

void SortCard(const List<int>& cards, bool noCheat) {
  constexpr double rememberedFor = 2;
  double now = Clock::GameTime();
  // Sorts close together share one set of strengths, so heroes aren't measured again each time.
  // After a refill at 10.0 a sort at 12.0 still reuses it, since the test is strict; one at 12.1
  // starts afresh.
  if (strengths->lastSortTime < 0 || now - strengths->lastSortTime > rememberedFor) {
    strengths->ofHero.Clear();  // others are asked for when they are wanted
    for (int card : cards) strengths->ofHero.Set(card, getUnitZhanLi(card));
    strengths->lastSortTime = now;
  }
  SortBy(cards, [=](int card) {
    // false sorts before true, so the leader gets the smaller first part, and the minus sign puts
    // greater strength first. A leader of 500 with others of 700 and 900 gives (0,-500), (1,-700),
    // (1,-900): leader, 900, 700. With noCheat it is 900, 700, 500.
    bool isFirst = !noCheat && isLeaderCard(card);
    return std::tuple(!isFirst, -GetCardZhanLi(card));
  });
}

int GetCardZhanLi(int cardId) {
  if (!strengths->ofHero.Contains(cardId)) strengths->ofHero.Set(cardId, getUnitZhanLi(cardId));
  return strengths->ofHero[cardId];
}

Map<int, int> GetZhanLiCache() {
  return strengths->ofHero;
}

List<Ref<GameCard>> GetSortedActivedCards(bool noCheat) {
  auto bag = VornCore::GetInstance()->card_bag_;
  auto ids = bag->GetActivedCards().Keys();
  // The sort reorders ids in place, and the cards are then fetched in that order.
  SortCard(ids, noCheat);
  auto cards = List<Ref<GameCard>>::New();
  for (int id : ids) cards.Add(bag->getGameCard(id));
  return cards;
}

// Sorts all active heroes and cuts the result: fewer than topNum gives all of them, zero or less
// an empty list.
List<Ref<GameCard>> GetTopCard(int topNum, bool noCheat) {
  auto top = List<Ref<GameCard>>::New();
  for (auto card : GetSortedActivedCards(noCheat)) {
    if (top.Count() >= topNum) break;
    top.Add(card);
  }
  return top;
}

// --- Skills.

bool CheckCardSkill(Ref<GameCard> gameCard, List<ESkillSlot>& slots, bool quick) {
  // The caller's list is replaced before anything can return, so old slots never survive a failed
  // or quick check.
  slots = List<ESkillSlot>::New();
  // CheckOpen answers true while the system is still closed to the player, hence the early return
  // here and the negations elsewhere.
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_SkillLevelUp)) return false;
  for (int position : gameCard->official_rank_skill_.Keys()) {
    auto slot = static_cast<ESkillSlot>(position);
    if (!CheckCardSkillBySkillSlot(gameCard, slot)) continue;
    if (quick) return true;
    slots.Add(slot);
  }
  return slots.Count() > 0;
}

// The later skills lag behind the hero's level.
static int LevelsBehind(ESkillSlot slot) {
  // The lag is added to the skill's level before comparing with the hero's. With a lag of 10 and a
  // hero of level 30, a skill of level 19 can rise (29 < 30), one of level 20 can't. Other slots
  // have no lag.
  const char* value = slot == ESkillSlot_4   ? "GV_LearnSkillLevel_5"
                      : slot == ESkillSlot_3 ? "GV_LearnSkillLevel_4"
                                             : nullptr;
  return value ? TruncateToInt(getGlobalVar(value)) : 0;
}

bool CheckCardSkillBySkillSlot(Ref<GameCard> gameCard, ESkillSlot slot) {
  // ESkillSlot_MaxNormal holds the unique skill, which has costs and checks of its own, so it is
  // turned away here.
  auto unit = slot == ESkillSlot_MaxNormal ? nullptr : gameCard->official_rank_skill_.Find(slot);
  auto now = unit ? unit->skill_data_ : nullptr;
  if (!now) return false;
  int level = now->skill_show_level_, sid = gameCard->game_card_->card_sid_;
  // The next level must have a row, but the price is read from the row of the current level:
  // raising 4 to 5 pays what level 4 lists.
  auto next = getSkillData(now->skill_id_, level + 1);
  auto cost = getSSkillLevelData(slot, static_cast<std::uint8_t>(level));
  auto player = game_client_->player_;
  // The null tests must stay in front, as the cost is read further along. A running
  // skill_Point_time_ blocks every skill, whatever the player can pay.
  return next && cost && player->skill_Point_time_ == 0 && unit->flag_ == HeroSkill::Open &&
         level + LevelsBehind(slot) < gameCard->game_card_->card_level_ && HasCoins(cost->cost_coin_) &&
         player->soul_ >= cost->cost_soul_ && !isMaxLevelSkill(sid, slot);
}

Ref<UnitSkill> GetUniqueSkill(Ref<GameCard> gameCard) {
  // A hero without a unique skill has too few entries to reach that slot; the count is tested
  // before the lookup.
  auto skills = gameCard->official_rank_skill_;
  return skills && skills.Count() > ESkillSlot_MaxNormal ? skills.Find(ESkillSlot_MaxNormal) : nullptr;
}
bool CheckCardHasUniqueSkill(Ref<GameCard> gameCard) {
  return static_cast<bool>(GetUniqueSkill(gameCard));
}

// The order of the tests picks the message. A missing skill or a system closed by the server comes
// first, then an open skill gives the empty text, and only a locked one gets a level compared.
Text CheckCardUniqueSkillOpen(Ref<GameCard> gameCard) {
  constexpr int hasNone = 10255, levelNeeded = 10256, stillLocked = 3726;
  auto unique = GetUniqueSkill(gameCard);
  if (!unique || !PubMethod::IsServerCloseSys(ELimitSystemType_UniqueSkillSys, false).IsEmpty()) {
    return Lang(hasNone);
  }
  if (unique->flag_ == HeroSkill::Open) return "";
  auto first = getSUniqueSkillCsvData(unique->skill_data_->skill_raw_id_, 1);
  // With Unlock_Level 40, a hero of level 35 is told the level needed. At 40 with the skill still
  // not open, or without a row for level 1, the general text for a locked skill is given, because
  // naming a level would not help.
  if (!first || gameCard->game_card_->card_level_ >= first->Unlock_Level) return Lang(stillLocked);
  return Lang(levelNeeded, {int{first->Unlock_Level}});
}

bool CheckCardUniqueSkillRedTip(Ref<GameCard> gameCard) {
  if (!CheckCardUniqueSkillOpen(gameCard).IsEmpty()) return false;
  // No null test is needed for the skill: an empty answer above is given only when it exists and
  // is open.
  auto skill = GetUniqueSkill(gameCard)->skill_data_;
  // Levels granted by appearances count on top of the skill's own when the cost row is chosen:
  // level 3 with 2 added reads the row of level 5.
  int fromLooks =
      ClientImport::getSkillAddOnAppearace(Me(), gameCard->game_card_->card_sid_, skill->skill_id_);
  auto row = getSUniqueSkillCsvData(skill->skill_raw_id_, skill->skill_show_level_ + fromLooks);
  if (!row || row->guid <= 0) return false;
  for (auto cost : row->getCostItems()) {
    if (Owned(cost->cost_item_id_) < cost->cost_item_num_) return false;
  }
  return HasCoins(row->Cost_Coin);
}

// --- Level, rank, stars, equipment.

bool CheckCardRank(Ref<GameCard> gameCard) {
  return GrowthTerms::OfRank(*gameCard).AreMet();
}

bool CheckCardStar(Ref<GameCard> gameCard) {
  // A star level of 0 marks a hero who isn't owned yet; HasNewCard handles those. The leader is
  // left out of star growth here.
  return gameCard->game_card_->card_star_level_ && !isLeaderCard(gameCard->game_card_->card_sid_) &&
         GrowthTerms::OfStar(*gameCard).AreMet();
}

bool CheckCardLevelUp(Ref<GameCard> gameCard) {
  // The cap on a hero's level comes from the player's level, so a missing row for it means no.
  auto row = getPlayerExpData(game_client_->player_->player_level_);
  return row && !isLeaderCard(gameCard->game_card_->card_sid_) &&
         gameCard->game_card_->card_level_ < row->card_level_max_ && HasExpItems();
}

bool CheckCardEquip(Ref<GameCard> gameCard) {
  for (std::uint8_t slot = 0; slot < 6; ++slot) {
    Ref<ItemData> item;
    if (checkEquipItem(gameCard->game_card_->card_sid_, slot, item) == EquipmentState::CanEquip) return true;
  }
  return false;
}

bool HasExpItems() {
  auto items = getCardExpItems();
  return std::any_of(items.begin(), items.end(), [](int item) { return Owned(item) > 0; });
}

// --- What the player could do.

bool HasNewCard() {
  for (auto card : VornCore::GetInstance()->card_bag_->sid_cards_.Values()) {
    // Owning at least one fragment is asked before the full terms of the call, so heroes without
    // any are passed over early.
    bool isOwned = card->game_card_ && card->game_card_->card_star_level_ != 0;
    if (!isOwned && Owned(card->card_data_->fragment_id_) > 0 && GrowthTerms::OfCall(*card).AreMet())
      return true;
  }
  return false;
}

bool CheckLeaderStar() {
  return !NewSysOpenDialog::CheckOpen(ELimitSystemType_StarImage) && PlayerStarSys::CanLight();
}

bool CheckMineBunEnough() {
  return PubMethod::CheckSysOpen(ELimitSystemType_Mine, false) &&
         ClientImport::getMineFoodNum(Me()) >= TruncateToInt(getGlobalVar("GV_MineFoodMax"));
}

bool CheckFieldMapRandonEvent() {
  return FightFieldMapSys::GetRandonEventCount() > 0;
}

int GetDayOfCreateCharerchter() {
  // Truncation counts finished days: 200000 seconds are 2.31 days and give 2, and the whole first
  // day gives 0.
  constexpr double secondsADay = 86400;
  return TruncateToInt((getDateSec() - static_cast<double>(game_client_->player_->create_time_)) /
                       secondsADay);
}

bool ShowDailyReward() {
  int limit = TruncateToInt(getGlobalVar("GV_ActInvalidDay"));
  auto days = DailyRewardDialog::GetDatas();
  // Needs a day not yet received and an age below the limit; with a limit of 7, ages 0 to 6 pass.
  return days && days.Find([](auto& day) { return day->recivd != 1; }) && GetDayOfCreateCharerchter() < limit;
}

// --- All of it.

namespace {

// Fits CheckCardSkill to the one-argument form that the table below needs; the slots found are
// dropped.
bool HasSkill(Ref<GameCard> card) {
  List<ESkillSlot> slots;
  return CheckCardSkill(card, slots, false);
}

constexpr std::pair<ELazyUpEvent, bool (*)(Ref<GameCard>)> heroChecks[] = {
    {ELazyUpEvent::CardSkill, &HasSkill},
    {ELazyUpEvent::CardRank, &CheckCardRank},
    {ELazyUpEvent::CardStar, &CheckCardStar},
    {ELazyUpEvent::CardUniqueSkill, &CheckCardUniqueSkillRedTip}};

constexpr std::pair<ELazyUpEvent, bool (*)()> playerChecks[] = {
    {ELazyUpEvent::LeaderStar, &CheckLeaderStar},
    {ELazyUpEvent::General, &GeneralSys::ChekShowRedTips},
    {ELazyUpEvent::Schedule, &ScheduleDialog::HasUnfinishedQuest},
    {ELazyUpEvent::MineSys, &CheckMineBunEnough},
    {ELazyUpEvent::PlayerSoul, &PlayerPredefine::PlayerSoulTips},
    {ELazyUpEvent::FieldMapRandonEvent, &CheckFieldMapRandonEvent}};

// What the table doesn't have comes last.
int PlaceOf(ELazyUpEvent event) {
  auto table = VNLocalDataManager::GetLocalDataMap<LazyUpConfigMap>();
  auto row = table ? table->GetDataByEventType(event) : nullptr;
  return row ? row->sort : std::numeric_limits<int>::max();
}

}  // namespace

void GetLazyUpEvents(List<ELazyUpEvent> lazyUpEvents) {
  constexpr int strongest = 6;
  // Without a list to fill, the previous collection is left as it was for GetEventCards.
  if (!lazyUpEvents) return;
  lazyUpEvents.Clear();
  found->Clear();
  // Heroes are the outer loop, so each event collects its heroes in sorted order, the leader first
  // if he is among them.
  for (auto card : GetTopCard(strongest, false)) {
    for (auto [event, check] : heroChecks) {
      if (!check(card)) continue;
      found->At(event).Add(card->game_card_->card_sid_);
    }
  }
  for (auto [event, check] : playerChecks) {
    // The key alone records the event. It carries no list, which is how GetEventCards comes to
    // give none for it.
    if (check()) found->Add(event, nullptr);
  }
  for (auto event : found->Keys()) lazyUpEvents.Add(event);
  SortBy(lazyUpEvents, &PlaceOf);
}

List<int> GetEventCards(ELazyUpEvent eventType) {
  // An event that wasn't found gives none as well, so callers must test the list before using it.
  return found->Find(eventType);
}

}  // namespace LazyUpChecker
