// The one way into a battle: whenever the native library has made one, it is entered. Who asks for it says
// what is special about it, together with the command:
//
//   ExpectBattle(battle);                                    a FieldSysPara
//   VornCore::HandleGMCmd("requestExpedition");
//
//   WatchBattle(Str("requestBattleReplay 1 ", record));      a film
#pragma once

#include "engine/base/Text.h"
#include "game/battle/flow/FieldSysPara.h"

struct FromServerData;

void ExpectBattle(Ref<FieldSysPara> battle);
void WatchBattle(const Text& command);

// Without a row of its field there is no battle, only a line in the log; the opening (ESceneType_Show) is
// shown all the same.
void EnterBattle(const Ref<FromServerData>& created);
