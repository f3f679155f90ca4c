#include "game/items/draws/DrawResults.h"

#include <algorithm>
#include <numeric>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/TweenScale.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/VNCommonFunc.h"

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

// One hero or two are as high as both rows of things beside them; more have a row for themselves. Where
// nearly all are heroes, or none, all are alike.
std::vector<Place> PlacesFor(int heroes, int all) {
  constexpr float width = 136, gap = 14, middle = 8, thing = 1.15f, thingsApart = 168, mostApart = 1190;
  constexpr int few = 2, most = 5;
  std::vector<Place> places;
  int things = all - heroes;
  if (!heroes || heroes > most) {
    for (int first = 0; first < all; first += most)
      AddRow(places, std::min(most, all - first), {0, first ? -112.f : 112.f}, 200, 1.25f);
  } else if (heroes <= few) {
    float scale = heroes == 1 ? 2.6f : 1.9f, heroesApart = width * scale + gap;
    int columns = (things + 1) / 2;
    float ofHeroes = static_cast<float>(heroes) * heroesApart,
          ofThings = static_cast<float>(columns) * thingsApart;
    AddRow(places, heroes, {-ofThings / 2, middle}, heroesApart, scale);
    AddRow(places, columns, {ofHeroes / 2, middle + 104}, thingsApart, thing);
    float missing = static_cast<float>(2 * columns - things);
    AddRow(places, things - columns, {(ofHeroes - missing * thingsApart) / 2, middle - 104}, thingsApart,
           thing);
  } else {
    AddRow(places, heroes, {0, 118}, 222, 1.5f);
    AddRow(places, things, {0, -122}, std::min(thingsApart, mostApart / static_cast<float>(things)), thing);
  }
  return places;
}

}  // namespace

DrawResults::DrawResults(Ref<GameObject> table, Results results) : m_table(table), m_results(results) {
  for (int i = 0; i < m_results.Count(); ++i) {
    auto hero = HeroAt(i);
    if (!hero || !HasEnoughFragments(*hero)) continue;
    auto box = m_table->Find(Str("RewardBox", i))->Find("LotteryRewardBox");
    VNCommonFunc::AddBtnMsg(box, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
  }
  if (m_results.Count() > 1) Arrange();
}

Ref<GameCard> DrawResults::HeroAt(int index) const {
  const SLotteryResultItem& result = *m_results[index];
  if (result.type_ == ERewardType_Card) return game_client_->card_bag_->getGameCard(result.card_id_);
  return game_client_->card_bag_->sid_cards_.Values().Find(
      [&](const Ref<GameCard>& hero) { return hero->card_data_->fragment_id_ == result.item_id_; });
}

int DrawResults::WorthOf(int index) const {
  constexpr int isNew = 30, isComplete = 20, wasDrawn = 10;
  auto hero = HeroAt(index);
  if (!hero) return 0;
  bool isDrawn = m_results[index]->type_ == ERewardType_Card;
  int kind = isDrawn && m_results[index]->item_id_ < 1 ? isNew
             : HasEnoughFragments(*hero)               ? isComplete
             : isDrawn                                 ? wasDrawn
                                                       : 0;
  return kind + hero->card_data_->init_star_;
}

// Each turns edge on where it lies, and opens again at its new place: so none flies through another.
void DrawResults::Arrange() {
  constexpr float closes = 0.12f, opens = 0.2f, apart = 0.025f;
  std::vector<int> order(m_results.Count());
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(), [this](int a, int b) { return WorthOf(a) > WorthOf(b); });
  auto heroes =
      std::ranges::count_if(order, [this](int i) { return m_results[i]->type_ == ERewardType_Card; });
  auto boxOf = [this](int i) { return m_table->Find(Str("RewardBox", i)); };
  for (int i : order) TweenScale::Begin(boxOf(i), closes, {0, boxOf(i)->LocalScale().y, 1});
  auto open = [=, places = PlacesFor(static_cast<int>(heroes), static_cast<int>(order.size()))] {
    for (std::size_t i = 0; i < order.size(); ++i) {
      auto box = boxOf(order[i]);
      const Place& place = places[i];
      box->SetLocalPosition({place.at.x, place.at.y, 0});
      box->SetLocalScale({0, place.scale, 1});
      TweenScale::Begin(box, opens + apart * static_cast<float>(i), {place.scale, place.scale, 1});
    }
  };
  m_timer = TimerHelper::SetTimer({this, open}, closes);
}
