// What one sees of another player: who it is, and its line-up. The client asks for a player, and then reads
// what came, without saying which of its games it means.
#include <map>

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/Raise.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/social/players/Profile.h"

using namespace GameClient;

namespace {

constexpr int lineUpHasCome = 0;  // a message of handlePersonalMsg
constexpr int unknown = 1;

struct Seen {
  Place info;
  std::vector<Place> heroes;
};

// Outlives the last call.
auto& SeenPlayers() {
  static auto* seen = new std::map<std::int64_t, Seen>;
  return *seen;
}

Ref<PersonCardDetail> Describe(const Fighter& fighter) {
  auto hero = New<PersonCardDetail>();
  auto figure = [&](Property property) { return static_cast<int>(fighter.figures[property]); };
  hero->card_sid_ = fighter.hero;
  hero->level_ = static_cast<std::uint8_t>(fighter.level);
  hero->rank_ = static_cast<std::uint8_t>(fighter.rank);
  hero->star_ = static_cast<std::uint8_t>(fighter.star);
  hero->fightability_ = PowerOf(fighter.figures);
  hero->hp_ = figure(HpMax);
  hero->speed_ = figure(Speed);
  hero->phy_atk_ = figure(Attack);
  hero->phy_def_ = figure(Defence);
  hero->magic_atk_ = figure(Magic);
  hero->magic_def_ = figure(MagicDefence);
  std::uint8_t* levels[] = {&hero->skill_lev_0, &hero->skill_lev_1, &hero->skill_lev_2, &hero->skill_lev_3};
  for (int slot = 0; slot < std::ssize(levels); ++slot)
    *levels[slot] = static_cast<std::uint8_t>(fighter.skills[slot]);
  return hero;
}

Verb queryPersonalLineup("queryPersonalLineup", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  Ref<Person> person = PersonOf(id);
  bool isOwn = id == getPlayerDBId(game.Client());
  if (person || isOwn) {
    Seen& seen = SeenPlayers()[id];
    seen.info.Show(Describe<SPersonalInfo_Pack>(ProfileOf(game, id)));
    auto fighters = person ? FightersOf(game, *person) : FightersOf(game, EArmyForm_Normal);
    seen.heroes.resize(fighters.size());
    for (std::size_t i = 0; i < fighters.size(); ++i) seen.heroes[i].Show(Describe(fighters[i]));
  }
  Raise::handlePersonalMsg(game.Client(), lineUpHasCome, person || isOwn ? 0 : unknown, id, 0, 0, 0);
});

// Whoever wrote something, for the card that opens by a touch.
Verb playerBaseInfo("request_player_base_info", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  if (!person) Refuse();
  Raise::handlePlayerBaseInfo(game.Client(), Describe<SChatPlayer>(ProfileOf(game, *person)));
});

const Seen* Find(std::int64_t id) {
  auto at = SeenPlayers().find(id);
  return at == SeenPlayers().end() ? nullptr : &at->second;
}

}  // namespace

Address getPersonalInfo(std::int64_t id) {
  const Seen* seen = Find(id);
  return seen ? seen->info.Shown() : 0;
}
// All line-ups of a player are the same.
int getPersonalLineupCardNum(std::int64_t p_id, int) {
  const Seen* seen = Find(p_id);
  return seen ? static_cast<int>(seen->heroes.size()) : 0;
}
Address getPersonalLineupCard(std::int64_t p_id, int, int index) {
  return index >= 0 && index < getPersonalLineupCardNum(p_id, 0) ? Find(p_id)->heroes[index].Shown() : 0;
}
