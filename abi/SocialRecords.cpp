#include "abi/SocialRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/social.inc"
