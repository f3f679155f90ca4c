#include "abi/HeroRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/hero.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/hero.inc"
