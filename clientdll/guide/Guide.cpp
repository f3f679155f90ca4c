// How far the player is with the tutorial.
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/guide/Guide.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/guide/Guide.inc"

namespace {

Verb updatePlayerGuideIndex("updatePlayerGuideIndex",
                            [](Game& game, Words& words) { game.Of<GuideNotes>()->index = words.Int(); });

Verb setFirstTipsFlag("setFirstTipsFlag", [](Game& game, Words& words) {
  Text hint = words.Rest();
  auto hints = game.Of<GuideNotes>()->hints;
  if (!hints.Contains(hint)) hints.Add(hint);
});

}  // namespace

int getPlayerGuideIndex(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return game.Of<GuideNotes>()->index; });
}
int getTipsFlagNotHappened(int local_client_id, const char* tip_str) {
  return Ask(local_client_id,
             [=](Game& game) { return game.Of<GuideNotes>()->hints.Contains(tip_str) ? 1 : 0; });
}
