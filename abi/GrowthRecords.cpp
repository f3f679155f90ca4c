#include "abi/GrowthRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/growth.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/growth.inc"
