#include "game/items/draws/DrawResults.h"

#include <algorithm>
#include <numeric>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenScale.h"
#include "engine/ui/Tweener.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;

namespace {

bool HasEnoughFragments(const GameCard& hero) {
  int needed = HeroRedTips::FragmentsNeeded(hero);
  return needed > 0 && HeroRedTips::Fragments(hero) >= needed;
}

struct Place {
  Vec2 at;
  float scale;
};

// Side by side round the middle.
void AddRow(std::vector<Place>& places, int count, Vec2 middle, float apart, float scale) {
  for (int i = 0; i < count; ++i)
    places.push_back(
        {{middle.x + (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * apart, middle.y}, scale});
}

// One hero or two are as high as both rows of things beside them, with the buttons below their cards; more
// have a row for themselves. Where nearly all are heroes, or none, all are alike.
std::vector<Place> PlacesFor(int heroes, int all, bool withButtons) {
  constexpr float width = 136, gap = 14, mostApart = 1190;
  constexpr int few = 2, most = 5;
  std::vector<Place> places;
  int things = all - heroes;
  const bool isRoomy = heroes == 1 && things < 2 * most - 1;
  const float thing = isRoomy ? 1.28f : 1.15f, thingsApart = isRoomy ? 186 : 168;
  if (!heroes || heroes > most) {
    for (int first = 0; first < all; first += most)
      AddRow(places, std::min(most, all - first), {0, first ? -104.f : 128.f}, 222, 1.34f);
  } else if (heroes <= few) {
    constexpr float middle = 8, forButton = 28;
    float scale = heroes == 2 ? 1.9f : withButtons ? 2.3f : 2.6f, heroesApart = width * scale + gap;
    int columns = (things + 1) / 2;
    float ofHeroes = static_cast<float>(heroes) * heroesApart,
          ofThings = static_cast<float>(columns) * thingsApart;
    AddRow(places, heroes, {-ofThings / 2, withButtons ? middle + forButton : middle}, heroesApart, scale);
    AddRow(places, columns, {ofHeroes / 2, middle + 90 * thing}, thingsApart, thing);
    AddRow(places, things - columns, {ofHeroes / 2, middle - 90 * thing}, thingsApart, thing);
  } else {
    AddRow(places, heroes, {0, 118}, 222, 1.5f);
    AddRow(places, things, {0, -122}, std::min(thingsApart, mostApart / static_cast<float>(things)), thing);
  }
  return places;
}

void Glide(const Ref<GameObject>& box, const Place& place, float delay) {
  constexpr float seconds = 0.42f;
  auto moves = TweenPosition::Begin(box, seconds, {place.at.x, place.at.y, 0});
  auto grows = TweenScale::Begin(box, seconds, {place.scale, place.scale, 1});
  moves->SetEasing(TweenEasing::EaseInOut), grows->SetEasing(TweenEasing::EaseInOut);
  moves->SetDelay(delay), grows->SetDelay(delay);
}

}  // namespace

DrawResults::DrawResults(Ref<GameObject> table, Results results) : m_table(table), m_results(results) {
  for (int i = 0; i < m_results.Count(); ++i) {
    if (IsCard(i) && !IsNew(i)) ShowGained(i);
    if (LeadsOn(i)) OfferWay(i);
  }
  if (m_results.Count() > 1) Arrange();
}

// Who comes again brings fragments.
void DrawResults::ShowGained(int index) {
  auto box = BoxAt(index);
  for (const char* part : {"Label_ItemCount", "Panel_Corner"}) Widgets::Show(box, part, false);
  Widgets::Show(box, "Gained", true);
  Widgets::SetText(box, "Label_Gained", Str("+", m_results[index]->num_));
}

Ref<GameObject> DrawResults::BoxAt(int index) const {
  return m_table->Find(Str("RewardBox", index));
}

bool DrawResults::IsFull(int index) const {
  return HeroAt(index) && !IsNew(index) && BoxAt(index)->FindComponent<FragmentsBar>("Fragments")->IsFull();
}

// Where the last fragment lies that he needed.
bool DrawResults::LeadsOn(int index) const {
  for (int i = 0; i < index; ++i)
    if (HeroAt(i) == HeroAt(index) && IsFull(i)) return false;
  return IsFull(index);
}

void DrawResults::OfferWay(int index) {
  constexpr int riseAStar = 342, join = 375;
  auto box = BoxAt(index), button = box->Find(IsCard(index) ? "Btn_RaiseStar" : "Btn_Lead");
  auto hero = HeroAt(index);
  button->SetActive(true);
  Widgets::Show(box, "Fragments", false);  // it says so
  if (!IsCard(index))
    Widgets::SetText(button, "Label_Lead", Lang(hero->game_card_->card_star_level_ ? riseAStar : join));
  VNCommonFunc::ChangeBtnMsg(button, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
}

bool DrawResults::IsCard(int index) const {
  return m_results[index]->type_ == ERewardType_Card;
}

Ref<GameCard> DrawResults::HeroAt(int index) const {
  const SLotteryResultItem& result = *m_results[index];
  if (result.type_ == ERewardType_Card) return game_client_->card_bag_->getGameCard(result.card_id_);
  return game_client_->card_bag_->sid_cards_.Values().Find(
      [&](const Ref<GameCard>& hero) { return hero->card_data_->fragment_id_ == result.item_id_; });
}

bool DrawResults::IsNew(int index) const {
  return IsCard(index) && m_results[index]->item_id_ < 1;
}

int DrawResults::WorthOf(int index) const {
  constexpr int isNew = 30, wasDrawn = 20, isComplete = 10;
  auto hero = HeroAt(index);
  if (!hero) return 0;
  int kind = IsNew(index) ? isNew : IsCard(index) ? wasDrawn : LeadsOn(index) ? isComplete : 0;
  return kind + hero->card_data_->init_star_;
}

// By name, unless they are many.
static Text NamesOf(const List<Ref<GameCard>>& heroes) {
  constexpr int most = 2, people = 10931;
  if (heroes.Count() > most) return Lang(people, {heroes.Count()});
  auto names = List<Text>::New();
  for (const auto& hero : heroes) names.Add(hero->cardName_);
  return Join(names, "・");
}

Text DrawResults::SumUp() const {
  constexpr int result = 10920, haveJoined = 10921, canJoin = 10923, canRise = 10924;
  auto joined = List<Ref<GameCard>>::New(), toJoin = joined.New(), toRise = joined.New();
  auto add = [](List<Ref<GameCard>>& heroes, const Ref<GameCard>& hero) {
    if (!heroes.Contains(hero)) heroes.Add(hero);
  };
  for (int i = 0; i < m_results.Count(); ++i) {
    auto hero = HeroAt(i);
    if (!hero) continue;
    if (IsNew(i)) add(joined, hero);
    if (HasEnoughFragments(*hero)) add(hero->game_card_->card_star_level_ ? toRise : toJoin, hero);
  }
  auto good = List<Text>::New();
  for (const auto& [heroes, text] : {std::pair(joined, haveJoined), {toJoin, canJoin}, {toRise, canRise}})
    if (heroes.Count()) good.Add(Lang(text, {NamesOf(heroes)}));
  return good.Count() ? Join(good, "　") : Lang(result);
}

// All move from where they have turned, the best one above the others, and at last light bursts round the
// heroes.
void DrawResults::Arrange() {
  constexpr float each = 0.03f, arrives = 0.42f;
  std::vector<int> order(m_results.Count());
  std::iota(order.begin(), order.end(), 0);
  std::ranges::stable_sort(order, std::ranges::greater(), [this](int i) { return WorthOf(i); });
  auto heroes = std::ranges::count_if(order, [this](int i) { return IsCard(i); });
  bool withButtons = std::ranges::any_of(order, [this](int i) { return IsCard(i) && LeadsOn(i); });
  auto places = PlacesFor(static_cast<int>(heroes), m_results.Count(), withButtons);
  for (std::size_t i = 0; i < order.size(); ++i) {
    auto box = BoxAt(order[i]);
    box->FindComponent<Panel>("Front")->SetAbove(static_cast<int>(order.size() - i));
    Glide(box, places[i], each * static_cast<float>(i));
    if (!IsCard(order[i])) continue;
    auto burst = [box] {
      for (const char* part : {"FXU_Boom01", "Stirs"}) Tweener::PlayAll(box->Find(part));
    };
    m_bursts.emplace_back(TimerHelper::SetTimer({this, burst}, arrives));
  }
}
