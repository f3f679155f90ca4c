// FullExpReminder: a player who already has all the experience of the level wins none.
#pragma once

#include "engine/base/Callback.h"

// Asks by that text whether to fight all the same, unless there is nothing to remind of or the player wants
// no reminder.
void RemindOfFullExp(int text, Callback<> goOn);
