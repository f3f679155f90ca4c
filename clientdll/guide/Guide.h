// The story: what people say before and after a battle.
#pragma once

#include "engine/base/Ref.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/guide/Guide.inc"

class Game;

Ref<StoryRow> StoryOf(Game& game, int stage);  // none where nobody speaks
