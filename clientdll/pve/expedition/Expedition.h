// The expedition: its rivals, and the way through its passes, which a sweep (Sweep.cpp) takes as well.
#pragma once

#include "abi/ExpeditionResults.h"
#include "clientdll/Game.h"
#include "clientdll/battle/Fight.h"
#include "clientdll/battle/Wounds.h"
#include "clientdll/items/bag/Drops.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/expedition/Expedition.inc"

// The heroes of another player, as strong as one meets them there; none unless he waits at the next pass.
std::vector<Fighter> AsInExpedition(Game& game, std::int64_t id);

namespace Expedition {

// What lies behind a battle, in this order; a sweep begins with what the battles give.
enum Find { FreeBox, PaidBox, Skills, Nothing };

int& NodeOf(Game& game);  // the next battle
int LastNode();
bool HasFreeBox(int node);
bool HasPaidBox(int node);
bool HasSkills(int node);
int TimesLeft(Game& game, int node);                     // that its paid box can still be opened
int FirstWith(bool (*has)(int node), int from, int to);  // the first such node from there on, else the end
Rewards RewardsOf(Game& game, int node);                 // of its battle

void WinStars(Game& game, int node, int stars);
void Advance(Game& game, int to);
void Offer(Game& game);  // other skills
void GiveFreeBoxes(Game& game, int from, int to, ExpeditionResult::Given kind);
// A find behind the last battle, the choice of a rival, or the one that was chosen.
void TellWhatIsNext(Game& game);

}  // namespace Expedition
