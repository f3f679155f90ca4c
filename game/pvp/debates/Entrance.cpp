// How one comes to the debates: in the hall of a family that has grown so far.
#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/pvp/debates/SwearingPkSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_LectureField, ESubSys::SwearingPkSys);
const OpenRule rule(ELimitSystemType_LectureField, [] {
  if (!IsInFamily()) return Lang(3601);
  auto hall = FamilyLevelUpDataMap::RowOf(FamilyFuncType::WenDou);
  auto family = game_client_->family_data_;
  bool isTooLow = hall && family && family->lev_ < hall->m_limitLevel;
  return isTooLow ? Lang(1660, {hall->m_limitLevel}) : Text("");
});
const InLobby debates({.atLogin = [] { SwearingPkSys::GetInstance(); }});

}  // namespace
