// FamilyFeteSysPredefine: whether the family's prayer is asked for only to know how it stands, not to enter
// it; and the names of what belongs to it.
#pragma once

namespace FamilyFeteSysPredefine {

inline bool isGetData = false;

constexpr const char *m_sceneName = "Scene_Zhanbu", *m_zuociStr = "ZuoCi",
                     *m_fetingAnimName = "ZuoCi_ZhanBu01", *m_fetSuccessAnimName = "ZuoCi_ZhanBu02",
                     *m_zuociPanthIdleName = "ZuoCi_Panel_Idle", *m_luaLogCountStr = "GV_FAMILY_PRAY_LOGNUM";

}  // namespace FamilyFeteSysPredefine
