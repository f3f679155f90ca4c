// The fashion of player and heroes.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "game/core/UnbuiltSys.h"

class CharacterAnimPlayer;
class GameObject;
struct CardInfoData;
struct GameCard;
struct UnActivedCardData;
namespace GameClient {
struct GeneralFashionState;
struct SGeneralFashionData;
}  // namespace GameClient

class FashionSys : public UnbuiltSys {
 public:
  FashionSys() : UnbuiltSys(ESubSys::FashionSys) {}

  // --- What each hero wears.
  static Map<int, Ref<GameClient::GeneralFashionState>> GetFashionState();  // by hero
  static void ClearDashionDic();
  static int GetWearFashionID(int cardId);  // -1 when nothing is known of the hero
  static bool IsDressedFashion(int cardId);
  static Ref<GameClient::SGeneralFashionData> GetFashionData(int fashionID);
  // The model of a dressed hero, in front of the camera, and the clips that it can play.
  static void ReplaceModle(Ref<GameCard> /*card*/, Ref<GameObject> /*camera*/, Text /*rotateColliderName*/,
                           Ref<CharacterAnimPlayer>& /*player*/, List<Text>& /*clips*/) {
    NotBuilt("FashionSys::ReplaceModle");
  }
  static void ReplaceModle(Ref<GameCard> card, Ref<GameObject> camera, Text rotateColliderName,
                           Ref<CharacterAnimPlayer>& player) {
    List<Text> clips;
    ReplaceModle(card, camera, rotateColliderName, player, clips);
  }
  // The heroes among whom the fashion screen chooses.
  static void SetCardInfos(List<Ref<CardInfoData>> /*active*/, List<Ref<UnActivedCardData>> /*others*/) {
    NotBuilt("FashionSys::SetCardInfos");
  }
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
  void AckFashionStatu(Ref<GameClient::GeneralFashionState> state);
  void AckFashionSkill(int /*fashionId*/, int /*yorn*/) { NotBuilt("FashionSys::AckFashionSkill"); }
};
