// Who stands where the family is blessed.
#pragma once

namespace FamilyGodBlessNpcMgr {

constexpr const char* m_boxName = "BlessBox_";  // the chests, followed by their number

}  // namespace FamilyGodBlessNpcMgr
