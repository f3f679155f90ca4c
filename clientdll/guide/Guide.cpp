// How far the player is with the lessons, and what is told before and after battles.
#include "clientdll/guide/Guide.h"

#include <algorithm>

#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/draws/Lottery.h"
#include "clientdll/pve/campaign/Campaign.h"

#include "engine/base/RecordTables.h"

#include "clientdll/guide/Guide.inc"

namespace {

constexpr const char* ownHeroes = "Story_OwnHeroes";

Table<StoryStep> stories("stories", {"stage", "round", "step"},
                         {NamesIn<StoryKind>("kind"), NamesIn<LessonMoment>("waitsFor")});

Verb updatePlayerGuideIndex(
    "updatePlayerGuideIndex", [](Game& game, Words& words) { game.Of<GuideNotes>()->index = words.Int(); },
    false);

Verb setFirstTipsFlag(
    "setFirstTipsFlag",
    [](Game& game, Words& words) {
      Text hint = words.Rest();
      auto hints = game.Of<GuideNotes>()->hints;
      if (!hints.Contains(hint)) hints.Add(hint);
    },
    false);

// Sets a scene: "lessons off" for a player who needs neither lessons nor the story, "lessons on" to begin
// with the first one.
Verb lessons("lessons", [](Game& game, Words& words) {
  auto notes = game.Of<GuideNotes>();
  notes->isOff = !words.Switch();
  notes->index = 0;
});

}  // namespace

// Whose own heroes stand among the enemies is told once why.
static bool MeetsOwnHeroes(Game& game, int stage) {
  auto notes = game.Of<GuideNotes>();
  Ref<StageRow> row = stages.Get(stage);
  if (!row || notes->hints.Contains(ownHeroes)) return false;
  auto enemies = CopyUntilNull<GameClient::SFightFieldArmysData>(row->armys_hint_);
  if (!enemies.Find([&](auto& enemy) { return FindHero(game, enemy->army_id_); })) return false;
  notes->hints.Add(ownHeroes);
  return true;
}

std::vector<Ref<StoryStep>> StoryOf(Game& game, int stage) {
  std::vector<Ref<StoryStep>> story;
  if (game.Of<GuideNotes>()->isOff) return story;
  if (MeetsOwnHeroes(game, stage)) {
    auto step = New<StoryStep>();
    step->stage = stage;
    step->kind = StoryKind::Words;
    step->what = ownHeroes;
    story.push_back(step);
  }
  for (Ref<StoryStep> step : stories.GetAll()) {
    if (step->stage == stage) story.push_back(step);
  }
  std::stable_sort(story.begin(), story.end(), [](auto& a, auto& b) { return a->round < b->round; });
  return story;
}

int getPlayerGuideIndex(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    constexpr int over = -1, firstBattle = 1006, tavern = 1009, firstDraw = 1014;
    auto notes = game.Of<GuideNotes>();
    if (notes->isOff) return over;
    // What was cut off isn't done twice: nobody fights again, or pays for another draw.
    if (!notes->index && StagesWon(game)) return firstBattle;
    if (notes->index == tavern && HasDrawn(game)) return firstDraw;
    return notes->index;
  });
}
int getTipsFlagNotHappened(int local_client_id, const char* tip_str) {
  return Ask(local_client_id, [=](Game& game) {
    auto notes = game.Of<GuideNotes>();
    bool isLesson = Text(tip_str).StartsWith("autoguide_");
    return notes->hints.Contains(tip_str) || (notes->isOff && isLesson) ? 1 : 0;
  });
}
