#include "abi/MinigameRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/minigame.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/minigame.inc"
