/*
 * Builds the tables of the family records from family.inc and gives checked access to the levels
 * of a family's buildings.
 */
#include "abi/FamilyRecords.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"

#include "engine/base/RecordTables.h"

#include "abi/records/family.inc"

namespace GameClient {

// The end marker 11 counts as a building of level 0, while -1 or 12 is refused; only 0 to 10 are
// looked up in build_lev_.
int SFamily_Active::GetBuildLev(int building) const {
  if (building == enum_family_build_max) return 0;
  if (building < 0 || building > enum_family_build_max) ThrowOutside(building, enum_family_build_max);
  return build_lev_[building];
}

FamilyInviteDef::FamilyInviteDef(Ref<SFamilyPlayer_Pack> inviter, Ref<SFamily_FamilyInfo_Pack> family)
    : inviter_(inviter), family_(family) {}

}  // namespace GameClient
