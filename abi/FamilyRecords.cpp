#include "abi/FamilyRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/family.inc"
