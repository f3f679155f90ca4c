// RandomEventRewards: what a random event's game may bring or has brought, on the slots that a screen has for
// it.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class ItemNormalUI;

// One icon for each slot that shows something, in order.
List<Ref<ItemNormalUI>> ShowRandomEventRewards(int gameType, const Ref<GameObject>& slots);
List<Ref<ItemNormalUI>> ShowOnSlots(const List<Ref<GameClient::PlayerReward>>& rewards,
                                    const Ref<GameObject>& slots);

// Leaves the campaign for the game; showChapter(true) when the game is over.
void EnterRandomEvent(int gameType, const Callback<bool>& showChapter);
