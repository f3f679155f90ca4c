// The hall of the player's family: its window, its red tip in the lobby, and invitations to other families.
#pragma once

#include "abi/ItemEnums.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/core/StillToCome.h"
#include "game/family/FamilyTypes.h"
#include "game/scene/LevelIdx.h"

namespace GameClient {
struct FamilyActiveOrder;
struct FamilyPray_Active;
struct FamilyPrayCell;
struct SFamilyPlayer_Active;
}  // namespace GameClient

class FamilySysChamber : public Shared {
 public:
  static Ref<FamilySysChamber> Getinstance() {
    static auto* instance = new Ref<FamilySysChamber>(New<FamilySysChamber>());
    return *instance;
  }
  void EnterSys(double /*time*/, FalimyChamberFuncType) { StillToCome("FamilySysChamber::EnterSys"); }
  void HideUI() { NotBuilt("FamilySysChamber::HideUI"); }
  void ExitToLobby(LevelIdx) { StillToCome("FamilySysChamber::ExitToLobby"); }
  void CheckFamilyInvite() { NotBuilt("FamilySysChamber::CheckFamilyInvite"); }
  // Whom to tell of the red tip, and who walks the player to m_npcName.
  void GetCallBtnActive(Callback<bool>, Callback<>) { NotBuilt("FamilySysChamber::GetCallBtnActive"); }
  void CheckShowRedPoint() { NotBuilt("FamilySysChamber::CheckShowRedPoint"); }
  // How often the player gave a currency today, how often he may, and what it costs.
  void GetDonateInfo(const Ref<GameClient::SFamilyPlayer_Active>&, int /*vipFunction*/, int /*currency*/,
                     int& /*times*/, int& /*maxTimes*/, int& /*cost*/) {
    NotBuilt("FamilySysChamber::GetDonateInfo");
  }
  bool GetFamilyPrayOpen(const Ref<GameClient::FamilyPray_Active>&, bool /*isUpdate*/) {
    return NotBuilt("FamilySysChamber::GetFamilyPrayOpen");
  }

  bool m_familyRed = false;
  List<Ref<GameClient::FamilyActiveOrder>> m_orderList;
  Ref<GameClient::FamilyPrayCell> m_paryCell;
  static inline Text m_npcName = "";  // of the family hall, to whom the lobby is to walk the player
};
