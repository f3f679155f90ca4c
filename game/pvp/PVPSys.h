// Live duels.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "game/core/UnbuiltSys.h"

namespace PVPNew {

// None takes the highest value a std::uint8_t can hold, which leaves the numbers after TopGenerals
// free for further kinds.
ENUM(EPVPSysType, std::uint8_t, HuLao = 0, FeastTheArmy = 1, TopGenerals = 2, None = 255)

struct PVPOpenInfo : Shared {
  EPVPSysType type = EPVPSysType::None;  // the one running now
  GameClient::ELimitSystemType limitType = GameClient::ELimitSystemType_None;
  DateTime openTime, closeTime;
};

class PVPSys : public UnbuiltSys {
 public:
  PVPSys() : UnbuiltSys(ESubSys::PVPSystem) {}
  static void InitPvpOpenInfo() { NotBuilt("PVPSys::InitPvpOpenInfo"); }
  static bool PVPHasOpen() { return NotBuilt("PVPSys::PVPHasOpen"); }
  // Names the same three limit types as m_typeP2LDict below; a new kind of duel has to be added in
  // both places.
  static bool IsPvpLimitType(GameClient::ELimitSystemType type) {
    return type == GameClient::ELimitSystemType_HuLao ||
           type == GameClient::ELimitSystemType_KaoShangSanJun ||
           type == GameClient::ELimitSystemType_DianFeng;
  }

  // A reference to a Ref on the heap that is never deleted, so it can still be read while other
  // statics are being destroyed.
  static inline Ref<PVPOpenInfo>& m_pvpOpenInfo = *new Ref<PVPOpenInfo>();  // none before the first look
  static inline bool m_pvpOpenNotice = false;
  // None has no entry here, so a look-up has to allow for a type that isn't found.
  static inline const auto& m_typeP2LDict = *new Map<EPVPSysType, GameClient::ELimitSystemType>{
      {EPVPSysType::HuLao, GameClient::ELimitSystemType_HuLao},
      {EPVPSysType::FeastTheArmy, GameClient::ELimitSystemType_KaoShangSanJun},
      {EPVPSysType::TopGenerals, GameClient::ELimitSystemType_DianFeng}};
};

}  // namespace PVPNew
