// The core's resources, for who loads by them.
#pragma once

#include "game/resources/GameResourceMgr.h"

Ref<GameResourceMgr> Resources();
