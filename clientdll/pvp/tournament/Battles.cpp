// Battles of the tournament. What was entered decides them, so that they go the same way when they are shown.

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Replays.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/raise/Conquer.h"
#include "clientdll/social/chat/Chat.h"

using namespace GameClient;

namespace {

constexpr int mostRounds = 60, slot = 2;  // of one battle, and where its heroes stand
constexpr int field = 360021;

// Builds the fighter from what was written down at entry, not from the hero as it is now, so later
// training doesn't change a battle that is shown again.
Fighter FighterOf(const EnteredHero& entered) {
  Fighter fighter{entered.hero, entered.star, entered.level, entered.rank, slot};
  fighter.figures = FiguresOf(*heroes.Get(entered.hero), entered.star, entered.level, entered.rank);
  fighter.skills.fill(entered.level);
  SetPower(fighter, entered.power);
  return fighter;
}

// Each hero becomes a team of one, so that they fight one after the other: heroes a, b and c give
// {a}, {b}, {c}.
std::vector<std::vector<Fighter>> InTurn(const List<Ref<EnteredHero>>& entered) {
  std::vector<std::vector<Fighter>> fighters;
  for (const Ref<EnteredHero>& one : entered) fighters.push_back({FighterOf(*one)});
  return fighters;
}

// Both sides need at least one hero, since the first of each is read without a check. Decide and
// RecordOf see to that for their callers.
BattlePlan PlanOf(const TournamentFight& fight) {
  BattlePlan plan;
  plan.field = stages.At(field);
  plan.followers = InTurn(fight.heroes);
  plan.reinforcements = InTurn(fight.rivals);
  plan.own = plan.followers[0];
  plan.enemies = plan.reinforcements[0];
  // The first pair already stands on the field. Left in the lists, it would come a second time as
  // its own reinforcement.
  plan.followers.erase(plan.followers.begin());
  plan.reinforcements.erase(plan.reinforcements.begin());
  plan.mostRounds = mostRounds;
  // The luck kept with the fight makes the replay go as Decide had it.
  plan.luck = fight.luck;
  return plan;
}

}  // namespace

bool Decide(const TournamentFight& fight) {
  // A side without heroes loses without a battle. If both are empty, the first side counts as
  // beaten.
  if (!fight.heroes.Count() || !fight.rivals.Count()) return fight.heroes.Count() > 0;
  return Fight(PlanOf(fight)).Play();
}

Ref<TournamentFight> TournamentFightOf(Game& game, int id) {
  return game.Of<Tournament>()->fights.Find(
      [=](const Ref<TournamentFight>& fight) { return fight->id == id; });
}

// Empty for a battle still to come and for one without an opponent. Callers take an empty text to
// mean that there is nothing to show.
Text RecordOf(const TournamentFight& fight) {
  return fight.isFought && fight.rivals.Count() && fight.heroes.Count() ? Str(fight.id) : Text("");
}

namespace {

// --- Battles shown again, also from a line of the chat.

Ref<TournamentFight>& Shown(Game& game) {
  struct Last : Shared {
    Ref<TournamentFight> fight;
  };
  return game.Of<Last>()->fight;
}

Replay ofTournament(EServerBattleType_Conquer, [](Game& game, Words& words) {
  Ref<TournamentFight> fight = TournamentFightOf(game, words.Int());
  if (!fight || RecordOf(*fight).IsEmpty()) Refuse("この対戦の記録はもうありません");
  // Kept before the replay starts, because getPvpFieldCardsReplay gets no id and takes the fight
  // from here.
  Shown(game) = fight;
  ShowAgain(game, PlanOf(*fight), NameOfEntrant(game, fight->one), NameOfEntrant(game, fight->other));
});

Verb share("conquerShareVideo", [](Game& game, Words& words) {
  Ref<TournamentFight> fight = TournamentFightOf(game, words.Int());
  int channel = words.Int();
  bool isKnown = fight && !RecordOf(*fight).IsEmpty();
  if (isKnown) {
    // The line is built from tags in square brackets, so a bracket in the name could be read as
    // the start of one.
    Text own = NameOfEntrant(game, fight->one).Replace("[", "［");
    Announce(game, channel,
             Str("[url=FightingBack#", RecordOf(*fight), "]", own, " 対 ", NameOfEntrant(game, fight->other),
                 "：[5aff7d]対戦を見る[-][/url]"));
  }
  Raise::handleConquerShareVideo(game.Client(),
                                 isKnown ? EConquerErrorCode_OK : EConquerErrorCode_NoFightHistory);
});

}  // namespace

// --- What the client asks.

int getPvpFieldCardsReplay(int local_client_id, int, Slots<Address, 8> src_cards,
                           Slots<Address, 8> tar_cards) {
  return Ask(local_client_id, [&](Game& game) {
    // Static, because the addresses handed out are read after this returns. The first side takes
    // the places from 0, the other those from heroesOfPeak, and the next call overwrites them.
    static std::array<Place, 2 * heroesOfPeak> places;  // read at once
    Ref<TournamentFight> fight = Shown(game);
    if (!fight) return 0;
    auto show = [&](const List<Ref<EnteredHero>>& heroes, Slots<Address, 8> cards, int first) {
      for (int i = 0; i < heroes.Count(); ++i) {
        cards[i] = places[first + i].Show(DisplayOf(FighterOf(*heroes[i])));
      }
    };
    show(fight->heroes, src_cards, 0);
    show(fight->rivals, tar_cards, heroesOfPeak);
    return 1;
  });
}
