/*
 * Looks up a general by number among those GeneralSystem holds, comparing each one's m_usGeneral.
 */
#include "abi/PveRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/pve.inc"

namespace GameClient {

Ref<General> GeneralSystem::GetGenInfo(int general) const {
  return m_sGenerals.Find([=](auto owned) { return owned->m_usGeneral == general; });
}

}  // namespace GameClient
