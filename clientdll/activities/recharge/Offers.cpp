#include "clientdll/activities/recharge/Offers.h"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/Offers.inc"
