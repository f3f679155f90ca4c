#include "abi/AppearanceRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/appearance.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/appearance.inc"
