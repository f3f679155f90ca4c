// The fashion of player and heroes.
#pragma once

#include "engine/base/Map.h"
#include "game/core/UnbuiltSys.h"

namespace GameClient {
struct GeneralFashionState;
struct SGeneralFashionData;
}  // namespace GameClient

class FashionSys : public UnbuiltSys {
 public:
  FashionSys() : UnbuiltSys(ESubSys::FashionSys) {}

  // Skills that a hero's fashion puts in place of its own, by slot; none without any.
  static Map<int, int> GetFashionSkillsByCardID(int /*cardSid*/) {
    return NotBuilt("FashionSys::GetFashionSkillsByCardID");
  }

  // --- The heroes' fashion screen: what is chosen there.
  static Ref<GameClient::SGeneralFashionData> GetCurrFashionData() {
    return NotBuilt("FashionSys::GetCurrFashionData");
  }
  static void SetCurCardId(int /*cardID*/, bool /*refresh*/) { NotBuilt("FashionSys::SetCurCardId"); }
  static int GetCurFashionId() { return NotBuilt("FashionSys::CurFashionId"); }
  static void SetCurFashionId(int /*fashionID*/) { NotBuilt("FashionSys::CurFashionId"); }
  static void ResetToggle() { NotBuilt("FashionSys::ResetToggle"); }
  static void ClearPreviewDragTable() { NotBuilt("FashionSys::ClearPreviewDragTable"); }

  // --- The native library's answers about the heroes' fashions.
  void AckFashionAwake(int /*fashionId*/, int /*awakeLvl*/) { NotBuilt("FashionSys::AckFashionAwake"); }
  void AckFashionWear(int /*fashionId*/, int /*errCode*/) { NotBuilt("FashionSys::AckFashionWear"); }
  void AckFashionStatu(Ref<GameClient::GeneralFashionState> /*state*/) {
    NotBuilt("FashionSys::AckFashionStatu");
  }
  void AckFashionSkill(int /*fashionId*/, int /*yorn*/) { NotBuilt("FashionSys::AckFashionSkill"); }
};
