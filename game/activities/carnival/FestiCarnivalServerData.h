// FestiCarnivalServerData: a task of the holiday carnival, as the server tells of it.
#pragma once

#include "game/activities/carnival/CarnivalServerData.h"

struct FestiCarnivalServerData : CarnivalServerData {};
