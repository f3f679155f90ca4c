// Whether the family's prayer is asked for only to know how it stands, not to enter it.
#pragma once

namespace FamilyFeteSysPredefine {
inline bool isGetData = false;
}
