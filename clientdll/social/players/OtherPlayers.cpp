// What one sees of another player: who it is, and its line-up. The client asks for a player, and then reads
// what came, without saying which of its games it means.
#include <map>

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/pve/expedition/Expedition.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Personal.h"
#include "clientdll/social/players/Profile.h"

using namespace GameClient;

namespace {

struct Seen {
  Place info;
  std::vector<Place> heroes, inExpedition;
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
  hero->fightability_ = PowerOf(fighter);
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

void Show(const std::vector<Fighter>& fighters, std::vector<Place>& heroes) {
  heroes.resize(fighters.size());
  for (std::size_t i = 0; i < fighters.size(); ++i) heroes[i].Show(Describe(fighters[i]));
}

Verb queryPersonalLineup("queryPersonalLineup", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  Ref<Person> person = PersonOf(id);
  bool isOwn = id == getPlayerDBId(game.Client());
  if (person || isOwn) {
    Seen& seen = SeenPlayers()[id];
    seen.info.Show(Describe<SPersonalInfo_Pack>(ProfileOf(game, id)));
    Show(person ? FightersOf(game, *person) : FightersOf(game, EArmyForm_Normal), seen.heroes);
    Show(AsInExpedition(game, id), seen.inExpedition);
  }
  Raise::handlePersonalMsg(game.Client(), PersonalNews::LineUp, person || isOwn ? 0 : 1, id, 0, 0, 0);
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

const std::vector<Place>& HeroesOf(std::int64_t id, int lineUp) {
  static const std::vector<Place> none;
  const Seen* seen = Find(id);
  return !seen ? none : lineUp == EArmyForm_Expedition ? seen->inExpedition : seen->heroes;
}

}  // namespace

Address getPersonalInfo(std::int64_t id) {
  const Seen* seen = Find(id);
  return seen ? seen->info.Shown() : 0;
}
// All line-ups of a player are the same, but who is met in the expedition is as strong as that wants it.
int getPersonalLineupCardNum(std::int64_t p_id, int type) {
  return static_cast<int>(HeroesOf(p_id, type).size());
}
Address getPersonalLineupCard(std::int64_t p_id, int type, int index) {
  auto& heroes = HeroesOf(p_id, type);
  return index >= 0 && index < std::ssize(heroes) ? heroes[index].Shown() : 0;
}
