#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/common.inc"
