#include "abi/ItemRecords.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/item.inc"
