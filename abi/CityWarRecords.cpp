#include "abi/CityWarRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/citywar.inc"
