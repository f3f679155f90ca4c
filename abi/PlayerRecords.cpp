#include "abi/PlayerRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/player.inc"
