// The training ground: heroes on its platforms gain experience for every minute.
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Items.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/heroes/training/Practice.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/heroes/training/Practice.inc"

using namespace GameClient;

namespace {

// One point of experience for each full 60 seconds.
constexpr int expOfMinute = 1, secondsOfMinute = 60;

Table<SPracticedData> platforms("practice-places", {"guid_"});

// A place is created the first time it is asked for, provided the table has a row for the id.
// Without a stored place or a row the result is null, which callers have to check unless the id
// came from the table.
Ref<PracticePlace> PlaceOf(Game& game, int id) {
  auto places = game.Of<PracticeGround>()->places;
  auto place = places.Find([=](const Ref<PracticePlace>& place) { return place->id == id; });
  if (place || !platforms.Get(id)) return place;
  place = New<PracticePlace>();
  place->id = id;
  places.Add(place);
  return place;
}

// For commands that need an unlocked place: an unknown id and a locked place are both refused.
Ref<PracticePlace> OpenPlace(Game& game, int id) {
  Ref<PracticePlace> place = PlaceOf(game, id);
  if (!place || !place->isOpen) Refuse();
  return place;
}

void Tell(Game& game, const PracticePlace& place) {
  auto state = New<SRolePlatform>();
  state->platform_id_ = place.id;
  state->state_ = static_cast<std::uint8_t>(place.isOpen ? VNEnum::PracticedState::UnLocked
                                                         : VNEnum::PracticedState::Locked);
  state->card_sid_ = place.hero;
  state->minute_exp_ = expOfMinute;
  state->begin_time_ = static_cast<std::int64_t>(place.begin);
  Raise::handleSendRolePlatformInfo(game.Client(), state);
}

// The hero takes what the whole minutes have brought, and goes on. A full bar becomes a level even without
// any, once the player's own level allows it.
int Settle(Game& game, PracticePlace& place) {
  Ref<Hero> hero = FindHero(game, place.hero);
  if (!hero) return 0;
  // Only whole minutes count. After 150 seconds the hero gets 2 minutes and begin moves on by 120,
  // so the remaining 30 seconds count next time. The lower bound of 0 covers a clock that stands
  // before begin.
  double minutes = std::max(std::floor((game.Now() - place.begin) / secondsOfMinute), 0.0);
  place.begin += minutes * secondsOfMinute;
  // Minutes beyond what the hero can still take are used up all the same, since begin has already
  // moved past them.
  double gained = std::min(minutes * expOfMinute, ExperienceLeft(game, *hero));
  GiveHeroExp(game, *hero, gained);
  return static_cast<int>(gained);
}

Verb getPracticedSysInfo("getPracticedSysInfo", [](Game& game, Words&) {
  // The ids come from the table itself, so PlaceOf can't return null here.
  for (auto row : platforms.GetAll()) Tell(game, *PlaceOf(game, row->guid_));
  Raise::handlePracticedSysInfo(game.Client());
});

Verb unlockPlatform("unlcokPlatform", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<PracticePlace> place = PlaceOf(game, id);
  Ref<SPracticedData> row = platforms.Get(id);
  if (!place || place->isOpen || game.Player()->player_level_ < row->unlcok_level_) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->unlcok_money_)}});
  place->isOpen = true;
  Tell(game, *place);
  Raise::handleUnlcokPlatform(game.Client(), id);
});

Verb setCard("setCard", [](Game& game, Words& words) {
  Ref<PracticePlace> place = OpenPlace(game, words.Int());
  Ref<Hero> hero = HeroOf(game, words.Int());
  auto places = game.Of<PracticeGround>()->places;
  // Looks at all places, this one included, so setting a hero again where it already stands is
  // refused too.
  bool isTaken =
      places.FindIndex([&](const Ref<PracticePlace>& other) { return other->hero == hero->sid; }) >= 0;
  if (isTaken || !heroes.Get(hero->sid)->fragment_id_) Refuse();
  // The former hero is settled before being replaced, or its whole minutes would be lost. The new
  // hero then starts from now and inherits no leftover seconds.
  Settle(game, *place);
  place->hero = hero->sid;
  place->begin = game.Now();
  Tell(game, *place);
  Raise::handleSetCard(game.Client());
});

Verb settlePractice("settlePractice", [](Game& game, Words& words) {
  Ref<PracticePlace> place = OpenPlace(game, words.Int());
  // Settled before Tell, so that the client hears the moved begin time.
  int exp = Settle(game, *place);
  Tell(game, *place);
  Raise::handleSettlePractice(game.Client(), exp);
});

}  // namespace

// --- What the client asks.

int getPracticedDataCount() {
  return platforms.GetAll().Count();
}
Address getPracticedData(int index) {
  return platforms.At(index);
}
