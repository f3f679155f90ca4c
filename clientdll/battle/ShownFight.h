// What happens in a fight, as the records by which the client shows it.
#pragma once

#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "clientdll/battle/Fight.h"
#include "clientdll/guide/Guide.h"

// Builders of single records for the client: each reads a unit, a state or a step of the story
// through a const reference, copies the few values its record needs and returns a new one. They
// share nothing and have no order.
Ref<GameClient::SGameUnit> Named(const Unit& unit);
Ref<GameClient::SSkillState> ShownState(const State& state);
Ref<GameClient::SDamageInfo> ShownDamage(const Unit& target, double damage, int result, bool isMagic);
Ref<GameClient::SStateOperation> ShownOperation(const Unit& target, const State& state,
                                                StateChange::Kind kind);
Ref<GameClient::SDialogData> ShownStep(const StoryStep& step, int id);
Ref<GameClient::SSkillEffectShow> ShownWords(const Unit& unit, const Text& words);
Ref<GameClient::SRaiseSkillShow> ShownGuard(const Unit& unit, int skill, int attacker);
