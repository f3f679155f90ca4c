/*
 * Makes the farm's pet record from its adapter form, beside the tables and items that the two
 * passes over minigame.inc set up. Those passes depend on the engine header included before each
 * of them.
 */
#include "abi/MinigameRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/minigame.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/minigame.inc"

namespace GameClient {

// Copies field by field, so a field added to both records has to be added here too, or its value
// is lost in the conversion. The adapter is only read.
SFarmPetData::SFarmPetData(const SFarmPetData_Adapter& filled)
    : slot_index(filled.slot_index),
      pet_pid(filled.pet_pid),
      pet_sid(filled.pet_sid),
      begin_time(filled.begin_time),
      minute_exp(filled.minute_exp),
      state(filled.state) {}

}  // namespace GameClient
