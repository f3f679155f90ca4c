// FamilyFeteSysPredefine: the names of what belongs to the family's prayer.
#pragma once

namespace FamilyFeteSysPredefine {

constexpr const char *m_sceneName = "Scene_Zhanbu", *m_zuociStr = "ZuoCi",
                     *m_fetingAnimName = "ZuoCi_ZhanBu01", *m_fetSuccessAnimName = "ZuoCi_ZhanBu02",
                     *m_zuociPanthIdleName = "ZuoCi_Panel_Idle", *m_luaLogCountStr = "GV_FAMILY_PRAY_LOGNUM";

}  // namespace FamilyFeteSysPredefine
