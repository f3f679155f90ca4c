// FashionSys: the outfits of heroes. One gives its hero the look of another, and with each awakening
// properties, aptitude, or skills in place of the hero's own. Anybody may ask at any time what a hero wears;
// the screen shows one hero and one of the outfits.
#pragma once

#include "abi/AppearanceEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class Atlas;
class CharacterAnimPlayer;
class FashionShowcase;
class FashionSysUI;
class FightingValueChangeUI;
class GameObject;
class Terms;
struct GameCard;

class FashionSys : public SubSysBase {
 public:
  using Gift = GameClient::E_GeneralFashionAwakeItemType;  // what a level gives
  static constexpr int levels = GameClient::E_GeneralFashionAwakeLevel_10;

  FashionSys();
  static Ref<FashionSys> GetInstance();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- What each hero wears.
  static Map<int, Ref<GameClient::GeneralFashionState>> GetFashionState();  // by hero
  static int GetWearFashionID(int cardId);  // -1 when nothing is known of the hero
  static bool IsDressedFashion(int cardId);
  static Ref<GameClient::SGeneralFashionData> GetFashionData(int fashionID);
  static List<Ref<GameClient::SGeneralFashionData>> GetCardFashions(int cardID);
  // The model of a dressed hero, in front of the camera, and the clips that it can play.
  static void ReplaceModle(Ref<GameCard> card, Ref<GameObject> camera, Text rotateColliderName,
                           Ref<CharacterAnimPlayer>& player, List<Text>& clips);
  static void ReplaceModle(Ref<GameCard> card, Ref<GameObject> camera, Text rotateColliderName,
                           Ref<CharacterAnimPlayer>& player);
  // Skills that a hero's outfits put in place of its own, by slot.
  static Map<int, int> GetFashionSkillsByCardID(int cardSid);

  // --- What is chosen.
  int GetCurCardId() const { return m_curCardId; }
  void SetCurCardId(int cardID, bool refresh);
  int GetCurFashionId() const { return m_curFashionId; }
  void SetCurFashionId(int fashionID);  // and shows it
  Ref<GameClient::SGeneralFashionData> GetCurrFashionData() const { return GetFashionData(m_curFashionId); }
  void GetFashionIndex(bool next);  // on to the hero's next or last one
  void ResetToggle();
  void ClearPreviewDragTable();

  // --- The chosen outfit.
  static bool IsOwned(int fashionId);
  // Of its whole portrait; that of its fragments is torn.
  static Ref<Atlas> AtlasOf(const Ref<GameClient::SGeneralFashionData>& fashion);
  static int QualityOf(const Ref<GameClient::SGeneralFashionData>& fashion);  // as an item's
  static int GetFashionLvById(int fashionId);                                 // 0 as long as it isn't owned
  int GetFashionLv() const { return GetFashionLvById(m_curFashionId); }
  bool GetCurFashionIsWear() const { return GetWearFashionID(m_curCardId) == m_curFashionId; }
  bool GetSkillStatu() const;  // its skills are in use
  Gift GiftOf(int level) const;
  int GetActiveLvByType(Gift type) const;  // the first level that gives it, or 0
  bool IsActiveByType(Gift type) const;    // it has come so far
  List<Ref<GameClient::GeneralFashionProp>> GetWakeLvAttsByLv(int level) const;
  List<Ref<GameClient::GeneralFashionProp>> GetWakeLvAtts() const;  // now, or by its first awakening
  Map<int, int> GetFashionSkillsByLv(int level) const;              // by slot
  Map<int, int> GetFashionSkills() const;
  int GetTalent() const;  // -1 for none
  Ref<GameClient::SGeneralFashionAwakeData> GetCurFashionAwakeCost()
      const;  // none when there is no next level

  // --- What the player does with it.
  Terms TermsOfAwakening() const;
  void ReqFashionWakeUp();
  void ReqWearFashion(bool isWear);  // isWear: the hero wears it now
  void ReqReplaceSkills();
  void SynthesisFashion();
  void ShowBuyFrag();
  void OnBuyFrag(int count);

  // --- The native library's answers.
  void AckFashionAwake();
  void AckFashionWear(int fashionId, int errCode);
  void AckFashionStatu();
  void AckFashionSkill();

 private:
  int FragmentsOwned() const;
  void HandleSynthFashion(int itemSId, int type);
  void HandleBuyFrag(int itemId);
  void HandleFuseAppearaceStoneCmd(int id, int count);

  int m_curCardId = 0;
  Chosen<int> m_curFashionId{"outfit"};
  static constexpr int nothingBought = -1;
  int m_fragNum = nothingBought;  // fragments owned before some were bought
  Ref<FightingValueChangeUI> m_valueChangeUi;
  Ref<FashionSysUI> m_fashionSysUI;
  Ref<FashionShowcase> m_showcase;
};
