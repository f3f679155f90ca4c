// What the player does in a battle, and the one that the very first start opens with.
#include "abi/BattleEnums.h"
#include "abi/ClientEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/battle/BattleSteps.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/raise/Battle.h"
#include "clientdll/tools/GmCommands.h"

using namespace GameClient;

namespace {

Verb start("start", [](Game& game, Words&) { BattleOf(game)->Begin(game); });
Verb autoFight("autoFight", [](Game& game, Words& words) { BattleOf(game)->SetAuto(game, words.Int()); });
Verb accelerate("accelerate", [](Game& game, Words& words) { BattleOf(game)->SetSpeed(words.Number()); });
Verb skipShowAttack("skipShowAttack", [](Game& game, Words&) { BattleOf(game)->SkipShow(); });
Verb dialogResponse(
    "dialogResponse", [](Game& game, Words& words) { BattleOf(game)->Answer(words.IntOr(0)); }, false);
Verb unlockAddUnit(
    "unlockAddUnit", [](Game& game, Words&) { BattleOf(game)->Arrive(); }, false);
Verb releaseToken(
    "releaseTokenFiled",
    [](Game& game, Words& words) {
      if (words.Int() == EFieldTokenType_AddUnit) BattleOf(game)->Report();
    },
    false);
Verb rage("rage",
          [](Game& game, Words& words) { BattleOf(game)->SetRage(game, words.Int()); });  // sets a scene

// So does "state 101 10 2": a unit, a state, its rounds.
Verb state("state", [](Game& game, Words& words) {
  int unit = words.Int(), state = words.Int(), rounds = words.Int();
  BattleOf(game)->SetState(game, unit, state, rounds);
});

void Quit(Game& game, Words&) {
  BattleOf(game)->Quit(game);
}
Verb closeField("closeField", &Quit);
GmCommand closeByGm("closeField", &Quit);

// The client tells its clock as it begins to show a battle, and when the player has seen what came of it.
Verb clientDatetime(
    "clientDatetime",
    [](Game& game, Words& words) {
      constexpr int begins = 1;
      game.Of<BattleField>()->isShown = words.Int() == begins;
      if (game.Of<BattleField>()->isShown) return;
      game.Of<OpenBattle>()->unseen.Clear();
      game.SaveSoon();
    },
    false);

// The battle that the very first start opens with. Nobody gains by it: its legends rise by a level, and the
// player sees already what waits for every newcomer.
const Contest opening("opening", [](Game& game, const BattleResult& result, Notes& notes) {
  if (!result.stars) return;
  notes.Show(PlanOf(game).own, 1);
  notes.Promise(CopyUntilNull<PlayerReward>(values.Get("Newcomer")->rewards).FindAll([](auto& gift) {
    return gift->reward_type_ != ERewardType_Card;
  }));
});

// Whoever spends rage as soon as he can never has enough for a great skill. So in the opening only Zhao Yun,
// Guan Yu, Zhuge Liang and Lu Bu spend any, and on theirs alone.
void KeepRageForGreatSkills(std::vector<Fighter>& fighters) {
  constexpr int casters[] = {1101, 1102, 1104, 1401};
  for (Fighter& fighter : fighters) {
    fighter.skills[ESkillSlot_1] = 0;
    if (std::find(std::begin(casters), std::end(casters), fighter.hero) == std::end(casters))
      fighter.skills[ESkillSlot_3] = 0;
  }
}

// Its first blows are near and large: Lu Bu's, and then Guan Yu's on Hua Xiong, who is the weakest. As the
// first bar of his life breaks, Lu Bu rages, and strikes all by his great skill.
void LetBegin(std::vector<Fighter>& fighters) {
  constexpr int luBu = 1401, guanYu = 1102, huaXiong = 1404;
  constexpr double first = 400, second = 390, grazed = 0.99, firstBar = 0.75;
  for (Fighter& fighter : fighters) {
    if (fighter.hero == luBu) {
      fighter.figures[Speed] = first;
      fighter.ragesBelow = firstBar;
    }
    if (fighter.hero == guanYu) fighter.figures[Speed] = second;
    if (fighter.hero == huaXiong) fighter.health = grazed;
  }
}

Verb startShowField("startShowField", [](Game& game, Words&) {
  constexpr double healthOfLegend = 6;
  Ref<StageRow> stage =
      stages.GetAll().Find([](const Ref<StageRow>& stage) { return stage->field_type_ == ESceneType_Show; });
  Raise::handleCreateScene(game.Client(), stage->scene_data_id_, scenes.At(stage->scene_data_id_));
  BattlePlan plan;
  plan.field = stages.At(stage->field_id_);
  plan.own = FightersOf(CopyUntilNull<SFightFieldArmysData>(stage->allies), stage->enemy_level);
  SetEnemies(plan, *stage);
  for (Fighter& enemy : plan.enemies) {  // else he falls to the first two who strike him
    if (enemy.isBoss) enemy.figures[HpMax] *= healthOfLegend;
  }
  KeepRageForGreatSkills(plan.own);
  KeepRageForGreatSkills(plan.enemies);
  LetBegin(plan.own);
  LetBegin(plan.enemies);
  plan.rageAtStart = {4, 5};  // enough for Lu Bu's great skill once he rages
  plan.story = StoryOf(game, stage->field_id_);
  if (game.Player()->playerName_.IsEmpty()) return opening.Begin(game, plan);
  plan.luck = 1;  // who has a name already only looks on
  ShowFilm(game, plan);
});

}  // namespace

// The program is in the background, or the player has paused the battle.
void beginStopGame(int local_client_id, double) {
  Ask(local_client_id, [](Game& game) { BattleOf(game)->SetStopped(true); });
}
void endStopGame(int local_client_id, double) {
  Ask(local_client_id, [](Game& game) { BattleOf(game)->SetStopped(false); });
}

void skillAttack(int local_client_id, int unit_id, int skill_id, int target_id, int) {
  Ask(local_client_id, [=](Game& game) { BattleOf(game)->Choose(game, unit_id, skill_id, target_id); });
}
