#include "abi/RechargeRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/recharge.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/recharge.inc"
