// Signing up for the tournament, and whom everybody sends.
#include <algorithm>

#include "abi/ActivityEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/raise/Conquer.h"
#include "clientdll/social/players/People.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

Ref<EnteredHero> Enter(int hero, int star, int level, int rank, int power) {
  auto entered = New<EnteredHero>();
  entered->hero = hero;
  entered->star = star;
  entered->level = level;
  entered->rank = rank;
  entered->power = power;
  return entered;
}

// Others send theirs as they were when the first round was drawn.
List<Ref<EnteredHero>> LineUpOf(Game& game, std::int64_t id) {
  // The player's heroes are taken as they are now, and those that can't be found are left out, so
  // the list may be shorter than what was saved. An id that belongs to nobody known gives an empty
  // list.
  auto lineUp = List<Ref<EnteredHero>>::New();
  if (id == thePlayer) {
    for (int sid : game.Of<Tournament>()->heroes) {
      if (Ref<Hero> hero = FindHero(game, sid))
        lineUp.Add(Enter(sid, hero->star, hero->level, hero->rank, PowerOf(game, *hero)));
    }
  } else if (Ref<Person> person = PersonOf(id)) {
    Profile profile = ProfileOfEntrant(game, id);
    auto team = HeroesOf(*person, mostHeroes);
    for (int round = 0; round < mostHeroes; ++round) {
      // Turns the order by the id without leaving out a place: with nine heroes and id 4, the
      // first round gets place 4 and the sixth place 0.
      int place = static_cast<int>((round + id) % mostHeroes);  // few send their best first
      double power = profile.power * PartOf(*person, place);
      // Works backwards: from the share of the person's power that falls to this place, it finds a
      // star and rank to match.
      auto [star, rank] = TrainedTo(power, *heroes.Get(team[place]), profile.level);
      lineUp.Add(Enter(team[place], star, profile.level, rank, static_cast<int>(power)));
    }
  }
  return lineUp;
}

int HeroesIn(int round) {
  return round > lastOfElimination ? heroesOfPeak : 1;
}

// Each hero with how it did in that stage. Who has fought is shown as it was then.
std::vector<Ref<SConquerCardInfo>> CardsOf(Game& game, std::int64_t id, EConquerStage stage) {
  // Starts from the present line-up, marks the outcomes by place, then puts back the heroes that
  // were really sent in battles already fought.
  auto tournament = game.Of<Tournament>();
  auto lineUp = LineUpOf(game, id);
  std::vector<std::uint8_t> outcomes(mostHeroes, EConquerUnitStatus_Default);
  Ref<Entrant> entrant = EntrantOf(*tournament, id);
  for (int round = 1; entrant && round <= entrant->outcomes.Count(); ++round) {
    // Places are counted from 0 again in the final stage, so without this check the rounds of one
    // stage would mark the cards of the other.
    if (StageOf(round) != stage) continue;
    int first = FirstHeroOf(round);
    for (int i = first; i < first + HeroesIn(round); ++i)
      outcomes[i] = static_cast<std::uint8_t>(entrant->outcomes[round - 1]);
  }
  for (const Ref<TournamentFight>& fight : tournament->fights) {
    if (!fight->isFought || StageOf(fight->round) != stage) continue;
    // In a fight between two others nothing was sent by this entrant, and the empty list leaves
    // the line-up as it is.
    auto sent = fight->one == id ? fight->heroes : fight->other == id ? fight->rivals : lineUp.New();
    int first = FirstHeroOf(fight->round);
    for (int i = 0; i < sent.Count() && first + i < lineUp.Count(); ++i) lineUp[first + i] = sent[i];
  }
  std::vector<Ref<SConquerCardInfo>> cards;
  // The number of cards so far is the place of the next one, so it picks the matching outcome.
  for (const Ref<EnteredHero>& hero : lineUp) cards.push_back(Describe(*hero, outcomes[cards.size()]));
  return cards;
}

}  // namespace

// In the elimination round 3 takes place 2. In the final stage the first round starts at 0 and the
// next at heroesOfPeak.
int FirstHeroOf(int round) {
  return round > lastOfElimination ? (round - lastOfElimination - 1) * heroesOfPeak : round - 1;
}

// Whoever has too few sends the first ones again.
List<Ref<EnteredHero>> HeroesFor(Game& game, std::int64_t id, int round) {
  // The smaller of the two counts keeps a hero from standing twice in one round. With three a
  // round and four heroes, the second round of the final stage starts at place 3 and sends places
  // 3, 0 and 1.
  auto lineUp = LineUpOf(game, id), sent = lineUp.New();
  for (int i = 0; i < std::min(HeroesIn(round), lineUp.Count()); ++i)
    sent.Add(OneOf(lineUp, FirstHeroOf(round) + i));
  return sent;
}

// As long as the battle isn't fought, isWon has no meaning and is not looked at.
std::uint8_t StatusOf(bool isFought, bool isWon) {
  return isFought ? isWon ? EConquerUnitStatus_Victory : EConquerUnitStatus_Defeat
                  : EConquerUnitStatus_Default;
}

Ref<SConquerCardInfo> Describe(const EnteredHero& hero, std::uint8_t status) {
  auto card = New<SConquerCardInfo>();
  card->card_sid_ = hero.hero;
  card->level_ = static_cast<std::uint8_t>(hero.level);
  card->rank_ = static_cast<std::uint8_t>(hero.rank);
  card->star_ = static_cast<std::uint8_t>(hero.star);
  card->fight_ability_ = hero.power;
  card->status_ = status;
  return card;
}

namespace {

// The strongest come first, until the player changes it. Who would only lose stays at home: the first ones
// fight again instead.
void LineUpStrongest(Game& game, Tournament& tournament) {
  // Powers are stored as negatives, so that plain ascending order puts the strongest first and,
  // among equals, the lower sid.
  std::vector<std::pair<int, int>> strongest;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) {
    if (hero->star) strongest.emplace_back(-PowerOf(game, *hero), hero->sid);
  }
  std::sort(strongest.begin(), strongest.end());
  tournament.heroes.Clear();
  for (auto [power, sid] : strongest) {
    // Keeps those with at least half the power of the strongest. Against 1000, a hero of 600 gives
    // -1200 <= -1000 and goes along, while one of 400 gives -800 and stays.
    bool isTrained = 2 * power <= strongest[0].first;  // both are negative
    if (isTrained && tournament.heroes.Count() < mostHeroes) tournament.heroes.Add(sid);
  }
}

Verb join("conquerJoin", [](Game& game, Words&) {
  Ref<Tournament> tournament = TournamentNow(game);
  // The first reason that applies is the one reported, so a late player hears about the stage even
  // if his level is too low as well.
  int result = StandOf(game).stage != EConquerStage_Join ? EConquerErrorCode_NotJoinStage
               : tournament->isJoined                    ? EConquerErrorCode_AlreadyJoined
               : game.Player()->player_level_ < systems.Get(+ELimitSystemType_Conquer)->limit_level_
                   ? EConquerErrorCode_SystemLimit
                   : EConquerErrorCode_OK;
  if (result == EConquerErrorCode_OK) {
    tournament->isJoined = true;
    // Replaces the line-up carried over from the last tournament.
    LineUpStrongest(game, *tournament);
  }
  Raise::handleConquerJoin(game.Client(), result, tournament->isJoined, SignedUp(game, *tournament));
});

Verb getFormation("conquerGetFormation", [](Game& game, Words&) {
  Ref<Tournament> tournament = TournamentNow(game);
  if (!tournament->isJoined) {
    return Raise::handleConquerGetFormation(game.Client(), EConquerErrorCode_NotJoined, 0, 0, nullptr);
  }
  // While people still sign up, no round belongs to the stage, so the cards come without outcomes.
  auto cards = CardsOf(game, thePlayer, StandOf(game).stage);
  Raise::handleConquerGetFormation(game.Client(), EConquerErrorCode_OK, SecondsToLineUp(game),
                                   static_cast<int>(cards.size()), cards);
});

Verb getConqueror("conquerGetConqueror", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  // The client knows the player by the id of the account, but the records here use thePlayer.
  if (id == getPlayerDBId(game.Client())) id = thePlayer;
  // The last eight are seen as in the final, that of last time until the next one begins.
  bool isInFinal =
      TournamentNow(game)->eight.Contains(id) && StandOf(game).stage != EConquerStage_Elimination;
  EConquerStage stage = isInFinal ? EConquerStage_Peak : EConquerStage_Elimination;
  if (id != thePlayer && !PersonOf(id)) {
    return Raise::handleConquerGetConqueror(game.Client(), EConquerErrorCode_NotJoined, stage, nullptr, 0,
                                            nullptr);
  }
  auto cards = CardsOf(game, id, stage);
  Raise::handleConquerGetConqueror(game.Client(), EConquerErrorCode_OK, stage, DescribeEntrant(game, id),
                                   static_cast<int>(cards.size()), cards);
});

// Who has fought already keeps the place.
int CheckLineUp(Game& game, const List<int>& lineUp) {
  Ref<Tournament> tournament = TournamentNow(game);
  if (!tournament->isJoined) return EConquerErrorCode_NotJoined;
  // Also 0 for a player who is out, so he can't change his line-up any more.
  if (SecondsToLineUp(game) <= 0) return EConquerErrorCode_Over;
  if (!lineUp.Count() || lineUp.Count() > mostHeroes) return EConquerErrorCode_InvalidCard;
  for (int i = 0; i < lineUp.Count(); ++i) {
    Ref<Hero> hero = FindHero(game, lineUp[i]);
    // A hero named twice is found at its first place: in 5, 7, 5 the last one has index 0 instead
    // of 2.
    if (!hero || !hero->star || lineUp.IndexOf(lineUp[i]) != i) return EConquerErrorCode_InvalidCard;
  }
  auto cards = CardsOf(game, thePlayer, StandOf(game).stage);
  for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
    // A list too short to reach a place already fought counts as a change too, and is refused
    // below.
    bool isKept = i < lineUp.Count() && lineUp[i] == cards[i]->card_sid_;
    if (cards[i]->status_ != EConquerUnitStatus_Default && !isKept) return EConquerErrorCode_InvalidCard;
  }
  return EConquerErrorCode_OK;
}

Verb embattle("conquerEmbattle", [](Game& game, Words& words) {
  auto lineUp = List<int>::New();
  // Reads one more than allowed at most, so that a list that is too long is still seen as such by
  // CheckLineUp, whatever count was sent. A count of 0 or less gives an empty list, which is
  // refused as well.
  for (int count = std::min(words.Int(), mostHeroes + 1); count > 0; --count) lineUp.Add(words.Int());
  int result = CheckLineUp(game, lineUp);
  if (result == EConquerErrorCode_OK) {
    NativeHeap memory;
    game.Of<Tournament>()->heroes = lineUp;
    // A battle that is drawn but not yet fought shows the line-up, so the client gets its battles
    // anew before it hears that the change was accepted.
    Raise::handleConquerSyncBattleInfo(game.Client(), result, 0, BattlesOf(game, memory));
  }
  Raise::handleConquerEmbattle(game.Client(), result);
});

}  // namespace
