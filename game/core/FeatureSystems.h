// Every feature system of the game but the common one, made once at start-up.
#pragma once

#include "game/core/SubSysBase.h"

List<Ref<SubSysBase>> MakeFeatureSystems();
