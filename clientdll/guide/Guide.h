// The story: what is told before, in and after the battles of the campaign.
#pragma once

#include <vector>

#include "engine/base/Ref.h"

// What a step shows, as the client knows it (EDialogType); Darkness hides everything for a moment, a
// Field is where the next opera leads.
ENUM(StoryKind, int, Field = -2, Darkness = -1, Words = 0, Lesson = 3, Opera = 4, Scene = 5,
     OperaAndWords = 6, Remarks = 7, Speech = 8, Elements = 10, Object = 12)

// When the player learns it: in his turn, or in one in which a skill can be cast.
ENUM(LessonMoment, int, Turn = 0, Skill = 1)

#include "engine/base/RecordStructs.h"

#include "clientdll/guide/Guide.inc"

class Game;

constexpr int beforeBattle = 0, afterVictory = 99;  // in place of a round

std::vector<Ref<StoryStep>> StoryOf(Game& game, int stage);  // in their order
