// Events of the native library about arena, duels, mines, teams and the tournament.
#pragma once

struct ConquerFormation;
struct ConquerorInfo;
struct PlayerMineInfoData;

#define EVENTS "game/native/events/CompetitionEvents.inc"
#include "game/native/events/Declare.h"
