// The records of "net_config.json", "last_servers.json" and "chatBlackLists.json".
#pragma once

#include "engine/base/RecordStructs.h"
#include "game/core/SessionRecords.inc"
