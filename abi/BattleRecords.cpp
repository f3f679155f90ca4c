#include "abi/BattleRecords.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/battle.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/battle.inc"
