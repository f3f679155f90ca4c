#include "abi/CompetitionRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/competition.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/competition.inc"
