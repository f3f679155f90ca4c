#include "game/items/draws/DrawResults.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenScale.h"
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
      AddRow(places, std::min(most, all - first), {0, first ? -112.f : 112.f}, 200, 1.25f);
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

// It goes where it is and comes where it belongs, so that none flies through another.
void Move(const Ref<GameObject>& box, const Place& place, float delay) {
  constexpr float goes = 0.14f, comes = 0.16f;
  auto tween = TweenScale::Begin(box, goes, {0, 0, 1});
  auto come = [box, place, delay] {
    box->SetLocalPosition({place.at.x, place.at.y, 0});
    auto again = TweenScale::Begin(box, comes, {place.scale, place.scale, 1});
    again->SetDelay(delay);
    again->SetFinished({});
  };
  tween->SetFinished({box.Get(), come});
}

void Glide(const Ref<GameObject>& box, const Place& place) {
  constexpr float seconds = 0.4f;
  TweenPosition::Begin(box, seconds, {place.at.x, place.at.y, 0})->SetEasing(TweenEasing::EaseInOut);
  TweenScale::Begin(box, seconds, {place.scale, place.scale, 1})->SetEasing(TweenEasing::EaseInOut);
}

}  // namespace

DrawResults::DrawResults(Ref<GameObject> table, Results results) : m_table(table), m_results(results) {
  for (int i = 0; i < m_results.Count(); ++i) {
    auto hero = HeroAt(i);
    if (!hero || CardFor(i) != i) continue;
    ShowAll(i, hero);
    if (HasEnoughFragments(*hero)) OfferWay(i, hero);
  }
  if (m_results.Count() > 1) Arrange();
}

int DrawResults::CardFor(int index) const {
  auto hero = HeroAt(index);
  int best = index;
  for (int i = 0; hero && i < m_results.Count(); ++i) {
    if (HeroAt(i) != hero) continue;
    int more = WorthOf(i) - WorthOf(best);
    if (more > 0 || (!more && i < best)) best = i;
  }
  return best;
}

// All fragments of his that have come.
void DrawResults::ShowAll(int index, const Ref<GameCard>& hero) {
  constexpr Vec3 below = {58, -90, 0};
  int fragments = 0;
  for (int i = 0; i < m_results.Count(); ++i)
    if (HeroAt(i) == hero && !IsNew(i)) fragments += m_results[i]->num_;
  if (!fragments) return;
  auto box = m_table->Find(Str("RewardBox", index));
  Widgets::Show(box, "Label_ItemCount", true);
  Widgets::SetText(box, "Label_ItemCount", Str("+", fragments));
  if (m_results[index]->type_ == ERewardType_Card) box->Find("Label_ItemCount")->SetLocalPosition(below);
  box->FindComponent<FragmentsBar>("Fragments")->Show(*hero);
}

void DrawResults::OfferWay(int index, const Ref<GameCard>& hero) {
  constexpr int riseAStar = 342, join = 375;
  bool isCard = m_results[index]->type_ == ERewardType_Card;
  auto box = m_table->Find(Str("RewardBox", index)),
       button = box->Find(isCard ? "Btn_RaiseStar" : "Btn_Lead");
  button->SetActive(true);
  Widgets::Show(box, "Fragments", false);  // it says so
  if (isCard) {
    Widgets::Show(box, "Label_ItemCount", false);
  } else {
    Widgets::SetText(button, "Label_Lead", Lang(hero->game_card_->card_star_level_ ? riseAStar : join));
  }
  VNCommonFunc::ChangeBtnMsg(button, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
}

Ref<GameCard> DrawResults::HeroAt(int index) const {
  const SLotteryResultItem& result = *m_results[index];
  if (result.type_ == ERewardType_Card) return game_client_->card_bag_->getGameCard(result.card_id_);
  return game_client_->card_bag_->sid_cards_.Values().Find(
      [&](const Ref<GameCard>& hero) { return hero->card_data_->fragment_id_ == result.item_id_; });
}

bool DrawResults::IsNew(int index) const {
  return m_results[index]->type_ == ERewardType_Card && m_results[index]->item_id_ < 1;
}

int DrawResults::WorthOf(int index) const {
  constexpr int isNew = 30, isComplete = 20, wasDrawn = 10;
  auto hero = HeroAt(index);
  if (!hero) return 0;
  bool isDrawn = m_results[index]->type_ == ERewardType_Card;
  int kind = IsNew(index) ? isNew : HasEnoughFragments(*hero) ? isComplete : isDrawn ? wasDrawn : 0;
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

// Heroes grow from where they have turned, the best one above all, and the others come beside them, one by
// one.
void DrawResults::Arrange() {
  constexpr float each = 0.04f;
  std::vector<int> order;
  for (int i = 0; i < m_results.Count(); ++i)
    if (CardFor(i) == i) order.push_back(i);
  std::stable_sort(order.begin(), order.end(), [this](int a, int b) { return WorthOf(a) > WorthOf(b); });
  auto heroes =
      std::ranges::count_if(order, [this](int i) { return m_results[i]->type_ == ERewardType_Card; });
  bool withButtons = std::ranges::any_of(order, [this](int i) {
    return m_results[i]->type_ == ERewardType_Card && HasEnoughFragments(*HeroAt(i));
  });
  auto places = PlacesFor(static_cast<int>(heroes), static_cast<int>(order.size()), withButtons);
  for (std::size_t i = 0; i < order.size(); ++i) {
    auto box = m_table->Find(Str("RewardBox", order[i]));
    box->FindComponent<Panel>("Front")->SetAbove(static_cast<int>(order.size() - i));
    bool isHero = m_results[order[i]]->type_ == ERewardType_Card;
    isHero ? Glide(box, places[i]) : Move(box, places[i], each * static_cast<float>(i));
  }
  for (int i = 0; i < m_results.Count(); ++i)
    if (CardFor(i) != i) TweenScale::Begin(m_table->Find(Str("RewardBox", i)), each, {0, 0, 1});
}
