#include "abi/ActivityRecords.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/activity.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/activity.inc"
