// EnterBattle: the way into a battle, or its replay, that the native library has made. The feature that asked
// for it takes up the event and says what follows:
//
//   void ArenaRankSys::HandleCreateFieldCmd(Ref<FromServerData> created) {
//     EnterBattle(created, New<FieldSysPara>(New<ChangeSysPara>(false, ESubSys::Arena)));
//   }
#pragma once

#include "game/battle/flow/FieldSysPara.h"

struct FromServerData;

// Without a row of that field there is no battle, only a line in the log; the opening (ESceneType_Show) is
// shown all the same. Tells whether it begins.
bool EnterBattle(int field, std::uint8_t side, Ref<FieldSysPara> battle);
bool EnterBattle(const Ref<FromServerData>& created, Ref<FieldSysPara> battle);
