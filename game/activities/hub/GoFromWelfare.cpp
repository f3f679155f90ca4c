/*
 * Reads system names into a list and tries each system until one opens. An empty refusal means
 * success, which hides the hub; after a refusal the hub is entered again, so that each try begins
 * from the same state.
 */
#include "game/activities/hub/GoFromWelfare.h"

#include "abi/CommonRecords.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

List<ELimitSystemType> SystemsIn(const Text& names) {
  auto systems = List<ELimitSystemType>::New();
  for (Text name : names.SplitFilled("#")) {
    if (auto system = ParseEnum<ELimitSystemType>(name.View())) systems.Add(*system);
  }
  return systems;
}

void GoFromWelfare(const List<ELimitSystemType>& systems, int noneOpens) {
  Text refusal = "";
  for (ELimitSystemType system : systems) {
    VornCore::LeaveCheckSys(ELimitSystemType_Welfare);
    refusal = PubMethod::ChangeSysCheckOpen(system);
    if (refusal.IsEmpty()) return WelfareSysManager::GetInstance()->hide();
    VornCore::EnterCheckSys(ELimitSystemType_Welfare);
  }
  // The general text needs a nonzero noneOpens and at least two systems.
  Toast(noneOpens && systems.Count() > 1 ? Lang(noneOpens) : refusal);
}
void GoFromWelfare(const Text& systems) {
  GoFromWelfare(SystemsIn(systems));
}
