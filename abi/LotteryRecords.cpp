#include "abi/LotteryRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/lottery.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/lottery.inc"
