// Who fights: the player's line-up, and whom a stage names.
#include "abi/HeroRecords.h"
#include "clientdll/appearance/outfits/HeroFashions.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Strength.h"

using namespace GameClient;

std::vector<Fighter> FightersOf(Game& game, int lineUp) {
  return FightersAt(game, PostsOf(game, lineUp));
}
// A post whose hero isn't found is left out, so there may be fewer fighters than posts.
std::vector<Fighter> FightersAt(Game& game, const List<Ref<Post>>& posts) {
  std::vector<Fighter> fighters;
  for (Ref<Post> post : posts) {
    Ref<Hero> hero = FindHero(game, post->hero);
    if (!hero) continue;
    Fighter fighter{hero->sid, hero->star, hero->level, hero->rank, post->slot};
    fighter.figures = FiguresOf(game, *hero);
    fighter.skills = SkillsOf(game, *hero);
    fighter.lent = SkillsInPlace(game, hero->sid);
    fighter.look = LookOf(game, hero->sid);
    fighters.push_back(fighter);
  }
  return fighters;
}

// Level, rank and star are narrowed to eight bits, so they have to stay below 256. The speed loses
// its fraction: 99.9 is shown as 99.
Ref<SCardDisplayInfo> DisplayOf(const Fighter& fighter) {
  auto hero = New<SCardDisplayInfo>();
  hero->card_sid_ = fighter.hero;
  hero->level_ = static_cast<std::uint8_t>(fighter.level);
  hero->rank_ = static_cast<std::uint8_t>(fighter.rank);
  hero->star_ = static_cast<std::uint8_t>(fighter.star);
  hero->fight_ability_ = PowerOf(fighter);
  hero->speed_ = static_cast<int>(fighter.figures[Speed]);
  return hero;
}

// Each where it fights best, as long as there is room.
static void TakeSlots(std::vector<Fighter>& fighters) {
  // Who comes first in the list chooses first; the others get what is left.
  std::vector<int> taken;
  for (Fighter& fighter : fighters) {
    fighter.slot = SlotFor(*heroes.Get(fighter.hero), taken);
    taken.push_back(fighter.slot);
  }
}

// The level of the stage holds for everybody, and for all their skills as well.
std::vector<Fighter> FightersOf(const List<Ref<SFightFieldArmysData>>& armies, int level) {
  std::vector<Fighter> fighters;
  for (auto army : armies) {
    Ref<HeroRow> hero = heroes.Get(army->army_id_);
    Fighter fighter{hero->card_sid_, army->card_star_level_, level, army->card_official_rank_};
    fighter.isBoss = army->boss_flag_;
    fighter.figures = FiguresOf(*hero, fighter.star, level, fighter.rank);
    fighter.skills.fill(level);
    fighters.push_back(fighter);
  }
  TakeSlots(fighters);
  return fighters;
}

// The first wave becomes plan.enemies, as long as that is empty on entry, and the later ones are
// reinforcements. With waves of 2 and 0 and five enemies, two begin and the other three follow,
// since 0 takes all who are left.
void SetEnemies(BattlePlan& plan, const StageRow& stage) {
  auto enemies = FightersOf(CopyUntilNull<SFightFieldArmysData>(stage.armys_hint_), stage.enemy_level);
  // The share is in percent: 150 is passed on as 1.5, and 0 leaves the figures alone.
  if (stage.share) SetStrength(enemies, stage.share / 100.0);
  auto next = enemies.begin();
  for (int size : stage.waves) {
    if (next == enemies.end()) break;
    // A wave of 4 with three enemies left takes those three and doesn't run past the end.
    auto end = size ? next + std::min<std::ptrdiff_t>(size, enemies.end() - next) : enemies.end();
    auto& wave = plan.enemies.empty() ? plan.enemies : plan.reinforcements.emplace_back();
    wave.assign(std::exchange(next, end), end);
    // FightersOf gave out slots as if all stood there together. Within its own wave each can stand
    // where it is better placed.
    TakeSlots(wave);
  }
}
