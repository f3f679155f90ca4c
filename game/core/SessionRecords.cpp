#include "game/core/SessionRecords.h"

#include "engine/base/RecordTables.h"
#include "game/core/SessionRecords.inc"
