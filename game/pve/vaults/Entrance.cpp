// How one comes to the two vaults.
#include "abi/ActivityEnums.h"
#include "game/pve/vaults/ActivitySceneSysPara.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// The lambda makes a new ActivitySceneSysPara each time it is called, so no two requests share an
// object.
const SystemEntry equipment(ELimitSystemType_EquipActivity, ESubSys::ActivityScene, 0, [] {
  return New<ActivitySceneSysPara>(true, ActivitySceneType::ItemActivityScene);
});
// Leads to the same subsystem as the entry above; the limit type, the third argument and the scene
// type tell the two apart.
const SystemEntry runes(ELimitSystemType_RuneActivity, ESubSys::ActivityScene, 1,
                        [] { return New<ActivitySceneSysPara>(true, ActivitySceneType::RuneActivityScene); });

}  // namespace
