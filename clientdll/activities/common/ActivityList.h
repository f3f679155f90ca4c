// The list of activities. A row of content/sharedata/activities/FEATURE.txt says what one is called and
// about; the calendar says when it is held.
#pragma once

#include "abi/EnumNames.h"

class Game;

int IdOf(GameClient::ActivityType type);  // -1 for one without a row
// Of several rows of a type each fortnight has the next.
int IdNow(Game& game, GameClient::ActivityType type);
void TellActivities(Game& game);  // which are held now
