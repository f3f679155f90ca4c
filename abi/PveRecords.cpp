#include "abi/PveRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/pve.inc"
