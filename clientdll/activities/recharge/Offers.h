// What the player took of the offers that begin anew each day or month.
#pragma once

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/Offers.inc"
