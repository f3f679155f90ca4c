/*
 * Lays out the results of a draw on the table. The constructor gathers equal results into piles,
 * best first, decides whether one hero is the trophy and how many cards are large, sets buttons
 * and counts, and has Arrange move the boxes and time the bursts. An index is the place of a
 * result in m_results and also names its box; the order on the table is that of m_piles alone. A
 * single result gets its button at most and is not moved. SumUp and GetTrophy read the same piles
 * for the text and the trophy.
 */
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
#include "game/battle/hud/CutIn.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

bool HasEnoughFragments(const GameCard& hero) {
  int needed = HeroRedTips::FragmentsNeeded(hero);
  // A need of 0 must not count, or a hero who needs nothing would seem to have enough with 0
  // fragments.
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

// One large card or two are as high as both rows of others beside them, with the buttons below them; more
// have a row for themselves. Where none is large, all are alike.
std::vector<Place> PlacesFor(int large, int all, bool withButtons) {
  constexpr float width = 136, gap = 14, mostApart = 1190;
  constexpr int few = 2, inRow = 5;
  std::vector<Place> places;
  int others = all - large;
  // Up to eight others beside a single large card fit into four columns, which leaves room for
  // larger boxes.
  const bool isRoomy = large == 1 && others < 2 * inRow - 1;
  const float other = isRoomy ? 1.28f : 1.15f, othersApart = isRoomy ? 186 : 168;
  if (!large) {
    // Up to five stand in one row. Beyond that the upper row takes the odd one: seven make four
    // above and three below.
    int above = all > inRow ? (all + 1) / 2 : all;
    AddRow(places, above, {0, all > inRow ? 128.f : 12.f}, 222, 1.34f);
    AddRow(places, all - above, {0, -104}, 222, 1.34f);
  } else if (large <= few) {
    constexpr float middle = 8, forButton = 28;
    float scale = large == 2 ? 1.9f : withButtons ? 2.3f : 2.6f, largeApart = width * scale + gap;
    int columns = (others + 1) / 2;
    // Each group is shifted by half the width of the other, which centres the two as a whole. One
    // large card without a button is 367.6 wide with its gap, and four others take two columns of
    // 186, so 372. The card stands at -186 and the others round 183.8; the whole reaches from
    // -369.8 to 369.8.
    float ofLarge = static_cast<float>(large) * largeApart,
          ofOthers = static_cast<float>(columns) * othersApart;
    AddRow(places, large, {-ofOthers / 2, withButtons ? middle + forButton : middle}, largeApart, scale);
    AddRow(places, columns, {ofLarge / 2, middle + 90 * other}, othersApart, other);
    AddRow(places, others - columns, {ofLarge / 2, middle - 90 * other}, othersApart, other);
  } else {
    AddRow(places, large, {0, 118}, 222, 1.5f);
    // The others move closer together once they would be wider than 1190: seven keep their 168,
    // eight get 148.75.
    AddRow(places, others, {0, -122}, std::min(othersApart, mostApart / static_cast<float>(others)), other);
  }
  return places;
}

// Whose card lies where he will stand.
std::vector<Place> PlacesBesideTrophy(int all) {
  constexpr float middle = 286, width = 700, mostApart = 186, high = 180;
  std::vector<Place> places = {{{-346, 20}, 2.6f}};
  int others = all - 1, columns = (others + 1) / 2;
  // At least one column is assumed, so that nothing is divided by 0 when the trophy's pile is the
  // only one. Nine others make five columns, 140 apart at scale 1; three make two columns, held at
  // 186 and about 1.33.
  float apart = std::min(width / static_cast<float>(std::max(columns, 1)), mostApart), scale = apart / 140;
  AddRow(places, columns, {middle, 8 + high / 2 * scale}, apart, scale);
  AddRow(places, others - columns, {middle, 8 - high / 2 * scale}, apart, scale);
  return places;
}

void Glide(const Ref<GameObject>& box, const Place& place, float delay) {
  // As long as arrives in Arrange, which counts on it to let light burst when the boxes are in
  // place.
  constexpr float seconds = 0.42f;
  auto moves = TweenPosition::Begin(box, seconds, {place.at.x, place.at.y, 0});
  auto grows = TweenScale::Begin(box, seconds, {place.scale, place.scale, 1});
  moves->SetEasing(TweenEasing::EaseInOut), grows->SetEasing(TweenEasing::EaseInOut);
  moves->SetDelay(delay), grows->SetDelay(delay);
}

}  // namespace

DrawResults::DrawResults(Ref<GameObject> table, Results results) : m_table(table), m_results(results) {
  GatherPiles();
  bool isAlone = m_results.Count() == 1;
  m_hasTrophy = !isAlone && CountGreat() == 1;
  int large = isAlone ? 0 : CountLarge();
  // The trophy's pile, the first, is left out, since ShowTrophy sets a button of its own for it.
  // This also has to run before ShowGained, which looks whether the bar that OfferWay hides is
  // still there.
  for (std::size_t i = m_hasTrophy; i < m_piles.size(); ++i)
    if (LeadsOn(m_piles[i].front())) OfferWay(m_piles[i].front(), static_cast<int>(i) < large);
  if (isAlone) return;
  for (const Pile& pile : m_piles)
    if (IsCard(pile.front()) && !IsNew(pile.front())) ShowGained(pile.front(), CountOf(pile));
  Arrange(large);
}

// The best first, and what is the same lies on it.
void DrawResults::GatherPiles() {
  std::vector<int> order(m_results.Count());
  std::iota(order.begin(), order.end(), 0);
  // Equal worth keeps the order of the draw.
  std::ranges::stable_sort(order, std::ranges::greater(), [this](int i) { return WorthOf(i); });
  auto isSame = [this](int one, int other) {
    auto hero = HeroAt(one);
    // Results of the same hero belong together, be they cards or fragments; things without a hero
    // go by their item. If fragments of a hero, a potion and his new card are drawn, the card
    // comes first with the fragments on it, and the potion makes a second pile.
    return hero == HeroAt(other) && (hero || m_results[one]->item_id_ == m_results[other]->item_id_);
  };
  for (int i : order) {
    auto pile = std::ranges::find_if(m_piles, [&](const Pile& pile) { return isSame(pile.front(), i); });
    pile == m_piles.end() ? m_piles.push_back({i}) : pile->push_back(i);
  }
}

// The front of a pile is enough to look at, because a new card is worth more than anything else of
// the same hero and so lies there.
int DrawResults::CountGreat() const {
  constexpr int great = 4;
  return static_cast<int>(std::ranges::count_if(m_piles, [this](const Pile& pile) {
    return IsNew(pile.front()) && HeroAt(pile.front())->card_data_->init_star_ >= great;
  }));
}

// Great ones who have joined stand out alone; else all who were drawn themselves do, unless they are many.
int DrawResults::CountLarge() const {
  constexpr int most = 5;
  if (int great = CountGreat()) return great;
  int cards = static_cast<int>(
      std::ranges::count_if(m_piles, [this](const Pile& pile) { return IsCard(pile.front()); }));
  return cards <= most ? cards : 0;
}

int DrawResults::CountOf(const Pile& pile) const {
  int count = 0;
  // A new card is the hero himself and adds nothing; everything else adds its num_. A new card
  // with a repeated one of 30 on it gives 30.
  for (int i : pile) count += IsNew(i) ? 0 : m_results[i]->num_;
  return count;
}

// In the dark foot of his card.
void DrawResults::ShowGained(int best, int count) {
  constexpr float aboveName = -42, aboveBar = -22;
  auto box = BoxAt(best);
  auto hero = HeroAt(best);
  // The bar is for heroes who still lack fragments; where there are enough, a button takes its
  // place.
  if (hero && !IsNew(best) && !LeadsOn(best)) box->FindComponent<FragmentsBar>("Fragments")->Show(*hero);
  Widgets::SetText(box, "Label_ItemCount", Str(hero ? "+" : "", count));
  if (!IsCard(best)) return;
  for (const char* part : {"Label_ItemCount", "Panel_Corner", "StarInfo"}) Widgets::Show(box, part, false);
  auto gained = box->Find("Gained");
  // Read only after the bar may have been shown above, as the count sits higher with a bar, at
  // -22, than without one, at -42.
  bool hasBar = box->Find("Fragments")->IsActive();
  gained->SetActive(true);
  gained->SetLocalPosition({0, hasBar ? aboveBar : aboveName, 0});
  Widgets::Show(gained, "Sprite_GainedBg", hasBar);
  Widgets::SetText(gained, "Label_Gained", Str("+", count));
  // The number of star objects is not fixed here: the loop ends at the first name that is not
  // found.
  for (int i = 0; auto star = gained->Find(Str("GainedStar", i)); ++i)
    star->SetActive(i < hero->card_data_->init_star_);
}

Ref<GameObject> DrawResults::BoxAt(int index) const {
  return m_table->Find(Str("RewardBox", index));
}

bool DrawResults::LeadsOn(int index) const {
  auto hero = HeroAt(index);
  return hero && HasEnoughFragments(*hero);
}

// Below a large card, which stays whole.
void DrawResults::OfferWay(int index, bool isLarge) {
  constexpr int riseAStar = 342, join = 375;
  auto box = BoxAt(index), button = box->Find(isLarge ? "Btn_RaiseStar" : "Btn_Lead");
  auto hero = HeroAt(index);
  button->SetActive(true);
  Widgets::Show(box, "Fragments", false);  // it says so
  if (!isLarge)
    Widgets::SetText(button, "Label_Lead", Lang(hero->game_card_->card_star_level_ ? riseAStar : join));
  VNCommonFunc::ChangeBtnMsg(button, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
}

bool DrawResults::IsCard(int index) const {
  return m_results[index]->type_ == ERewardType_Card;
}

// A card names its hero by id. For anything else the hero is sought whose fragments the item is;
// null means that it belongs to none.
Ref<GameCard> DrawResults::HeroAt(int index) const {
  const SLotteryResultItem& result = *m_results[index];
  if (result.type_ == ERewardType_Card) return game_client_->card_bag_->getGameCard(result.card_id_);
  return game_client_->card_bag_->sid_cards_.Values().Find(
      [&](const Ref<GameCard>& hero) { return hero->card_data_->fragment_id_ == result.item_id_; });
}

bool DrawResults::IsNew(int index) const {
  // A repeated card carries the item it was turned into, so a card without one is a hero who has
  // just joined.
  return IsCard(index) && m_results[index]->item_id_ < 1;
}

int DrawResults::WorthOf(int index) const {
  constexpr int isNew = 30, wasDrawn = 20, isComplete = 10;
  auto hero = HeroAt(index);
  if (!hero) return 0;
  int kind = IsNew(index) ? isNew : IsCard(index) ? wasDrawn : LeadsOn(index) ? isComplete : 0;
  // The steps of ten keep the kinds apart as long as stars stay below ten. With 5 stars a new card
  // is worth 35, a repeated one 25, fragments that suffice 15 and others 5; things without a hero
  // are worth 0.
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

// Tells one thing only, the first that applies: the trophy drawn several times, who has joined,
// who can join, who can rise, or else a general line. With one new hero and two who can rise, only
// the new one is named.
Text DrawResults::SumUp() const {
  constexpr int severalTimes = 10940, result = 10920, haveJoined = 10921, canJoin = 10923, canRise = 10924;
  if (m_hasTrophy) {
    auto cards = std::ranges::count_if(m_piles.front(), [this](int i) { return IsCard(i); });
    if (cards > 1)
      return Lang(severalTimes, {HeroAt(m_piles.front().front())->cardName_, static_cast<int>(cards)});
  }
  // New makes a fresh list each time, so the three do not share their heroes.
  auto joined = List<Ref<GameCard>>::New(), toJoin = joined.New(), toRise = joined.New();
  auto add = [](List<Ref<GameCard>>& heroes, const Ref<GameCard>& hero) {
    // Several results may belong to one hero, who is to be named and counted once.
    if (!heroes.Contains(hero)) heroes.Add(hero);
  };
  for (int i = 0; i < m_results.Count(); ++i) {
    auto hero = HeroAt(i);
    if (!hero) continue;
    if (IsNew(i)) add(joined, hero);
    if (HasEnoughFragments(*hero)) add(hero->game_card_->card_star_level_ ? toRise : toJoin, hero);
  }
  for (const auto& [heroes, text] : {std::pair(joined, haveJoined), {toJoin, canJoin}, {toRise, canRise}})
    if (heroes.Count()) return Lang(text, {NamesOf(heroes)});
  return Lang(result);
}

int DrawResults::GetTrophy() const {
  // The id of the hero who stands out, or 0 when there is none.
  return m_hasTrophy ? static_cast<int>(HeroAt(m_piles.front().front())->card_data_->card_sid_) : 0;
}

// All move from where they have turned, the best one above the others. At last light bursts round the heroes,
// and wherever more has come.
void DrawResults::Arrange(int large) {
  constexpr float each = 0.03f, arrives = 0.42f;
  constexpr Place besideHim = {{-138, 150}, 1.05f};  // who came twice
  // Only buttons on large cards matter here, because they need room below the card and change its
  // size and height.
  bool withButtons = std::ranges::any_of(m_piles.begin(), m_piles.begin() + large,
                                         [this](const Pile& pile) { return LeadsOn(pile.front()); });
  int all = static_cast<int>(m_piles.size());
  auto places = m_hasTrophy ? PlacesBesideTrophy(all) : PlacesFor(large, all, withButtons);
  // Counts boxes over all piles, not within one, so each box starts 0.03 seconds after the one
  // before and lies below it.
  int before = 0;
  for (std::size_t i = 0; i < m_piles.size(); ++i) {
    for (int index : m_piles[i]) {
      auto box = BoxAt(index);
      box->FindComponent<Panel>("Front")->SetAbove(m_results.Count() - before);
      // An index other than the front means that the pile has at least two, so the second may be
      // read.
      bool isSecond = m_hasTrophy && i == 0 && index != m_piles[i].front() && index == m_piles[i][1];
      Glide(box, isSecond && IsCard(index) ? besideHim : places[i], each * static_cast<float>(before++));
    }
    // A thing that came once and is no card gets no burst.
    if (!IsCard(m_piles[i].front()) && m_piles[i].size() == 1) continue;
    // When the last box of this pile has arrived. If it is the third box in all, it starts at 0.06
    // and the burst follows at 0.48.
    float last = arrives + each * static_cast<float>(before - 1);
    // The call finds its pile by index when it runs, so m_piles has to stay as it is after this.
    m_bursts.emplace_back(TimerHelper::SetTimer({this, [this, i] { Burst(m_piles[i]); }}, last));
  }
}

void DrawResults::Burst(const Pile& pile) {
  // Compared by address, so Burst has to be given the pile in m_piles and not a copy of it.
  if (m_hasTrophy && &pile == &m_piles.front()) return ShowTrophy(pile);
  for (const char* part : {"FXU_Boom01", "Stirs"}) Tweener::PlayAll(BoxAt(pile.front())->Find(part));
  if (pile.size() == 1) return;
  // The boxes below the first one go, and its count stands for them all: three of a thing and two
  // more read 5.
  for (std::size_t i = 1; i < pile.size(); ++i) BoxAt(pile[i])->SetActive(false);
  ShowGained(pile.front(), CountOf(pile));
}

// He looks at what came with him.
void DrawResults::ShowTrophy(const Pile& pile) {
  constexpr Vec3 belowHisCard = {208, 32, 0}, besideHisName = {192, -190, 0};
  // Cards are sorted before fragments, so the second result alone tells whether he was drawn
  // again. If so, its box stays beside him and all others of the pile are hidden.
  bool cameTwice = pile.size() > 1 && IsCard(pile[1]);
  for (int index : pile) BoxAt(index)->SetActive(cameTwice && index == pile[1]);
  auto hero = HeroAt(pile.front());
  const SCardData& row = *hero->card_data_;
  auto trophy = m_table->Find("Trophy");
  auto figure = trophy->FindComponent<CutIn>("Texture_Trophy");
  auto places = CutInMap::Of(row.cardRes_);
  figure->Show(PubMethod::GetCutIn(row.cardRes_), places, PubMethod::GetCardColor(row.init_star_));
  // Brings his eyes to 0 across. They are measured within the figure, so its scale counts: eyes at
  // 60 and a scale of 1.5 move it to -90.
  figure->Owner()->SetLocalPosition({-places.eyes.x * figure->Owner()->LocalScale().x, 0, 0});
  Widgets::SetText(trophy, "Label_TrophyName", row.cardName_);
  int count = CountOf(pile);
  // Fragments that came with a single card are told under his name; with a second card the count
  // goes on that card instead.
  Widgets::SetText(trophy, "Label_TrophyGained", count && !cameTwice ? Str("+", count) : Text(""));
  auto button = trophy->Find("Btn_RaiseStar");
  button->SetActive(LeadsOn(pile.front()));
  button->SetLocalPosition(cameTwice ? belowHisCard : besideHisName);
  if (cameTwice) {
    // Before ShowGained, which places the count by whether the bar is active.
    Widgets::Show(BoxAt(pile[1]), "Fragments", false);  // the button says so
    ShowGained(pile[1], count);
  }
  VNCommonFunc::ChangeBtnMsg(button, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
  trophy->SetActive(true);
  PubMethod::PlaySound("Sound_Draw_Great");
}
