// Who fights: the player's line-up, and whom a stage names.
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"

using namespace GameClient;

std::vector<Fighter> FightersOf(Game& game, int lineUp) {
  std::vector<Fighter> fighters;
  for (Ref<Post> post : PostsOf(game, lineUp)) {
    Ref<Hero> hero = FindHero(game, post->hero);
    if (!hero) continue;
    Fighter fighter{hero->sid, hero->star, hero->level, hero->rank, post->slot};
    fighter.figures = FiguresOf(game, *hero);
    for (int i = 0; i < std::ssize(hero->skills); ++i)
      fighter.skills[i] = IsOpen(*hero, i) ? hero->skills[i] : 0;
    fighters.push_back(fighter);
  }
  return fighters;
}

std::vector<Fighter> FightersOf(const List<Ref<SFightFieldArmysData>>& armies, int level) {
  std::vector<Fighter> fighters;
  std::vector<int> taken;
  for (auto army : armies) {
    Ref<HeroRow> hero = heroes.Get(army->army_id_);
    Fighter fighter{hero->card_sid_, army->card_star_level_, level, army->card_official_rank_};
    fighter.slot = SlotFor(*hero, taken);
    taken.push_back(fighter.slot);
    fighter.isBoss = army->boss_flag_;
    fighter.figures = FiguresOf(*hero, fighter.star, level, fighter.rank);
    fighter.skills.fill(level);
    fighters.push_back(fighter);
  }
  return fighters;
}

void SetEnemies(BattlePlan& plan, const StageRow& stage) {
  auto armies = CopyUntilNull<SFightFieldArmysData>(stage.armys_hint_);
  int next = 0;
  for (int size : stage.waves) {
    auto wave = List<Ref<SFightFieldArmysData>>::New();
    while (next < armies.Count() && (!size || wave.Count() < size)) wave.Add(armies[next++]);
    if (!wave.Count()) break;
    auto& place = plan.enemies.empty() ? plan.enemies : plan.reinforcements.emplace_back();
    place = FightersOf(wave, stage.enemy_level);
  }
}
