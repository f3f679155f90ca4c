#include "abi/FamilyWarRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/familywar.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/familywar.inc"
