// The family pays its members.
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "game/core/GameEvent.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

// Answers the salary reply. Its first value is the result, and the second, the coins, is read only
// when that is 0. Code 104 gives just a toast, and other codes end silently. A payment shows a
// reward built here, plays a sound and checks the red point again.
void OnSalary(const FromServerData& told) {
  constexpr int paid = 0, paidAlready = 104;
  int result = told.Get<int>(0);
  if (result == paidAlready) Toast(1668);
  if (result != paid) return;
  auto reward = New<PlayerReward>();
  reward->reward_type_ = ERewardType_Coin;
  reward->reward_count_ = static_cast<float>(told.Get<int>(1));
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(List<Ref<PlayerReward>>{reward}, false, nullptr, "Plan1");
  PubMethod::PlaySound(AudioType::CostDefault);
  FamilySysChamber::Getinstance()->CheckShowRedPoint();
}
const InLobby salary({.hears = {{"handleFamilyObtainSalaryRsp", &OnSalary}}});

}  // namespace
