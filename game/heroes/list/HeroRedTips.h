// HeroRedTips: whether a hero of the player waits for something that can be done now: what the red dots of
// the heroes' lists tell.
#pragma once

#include "engine/base/Ref.h"

struct GameCard;

namespace HeroRedTips {

int Fragments(const GameCard& card);        // that the player has
int FragmentsNeeded(const GameCard& card);  // for the next star, or to join

bool CanGrow(const Ref<GameCard>& card);    // in rank, stars, skills or by awakening
bool CanEquip(const Ref<GameCard>& card);   // strengthen a piece of equipment, or take a pet along
bool IsWaiting(const Ref<GameCard>& card);  // any of these

}  // namespace HeroRedTips
