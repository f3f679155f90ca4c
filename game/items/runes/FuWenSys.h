// FuWenSys: the runes. A hero wears six, which give it properties, and more when they are of one suit. All
// rune screens report to this system; it asks the native library, and shows what comes of it.
#pragma once

#include "abi/HeroEnums.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/items/runes/IFuWenHandler.h"

class FightingValueChangeUI;
class FuWenFiltrateUI;
class FuWenItemUI;
class FuWenSysBagUI;
class FuWenSysCardsUI;
class FuWenSysUI;
class FuwenFunctionSys;

class FuWenSys : public SubSysBase, public IFuWenHandler {
 public:
  FuWenSys();

  // --- Runes that the player has seen aren't marked as new.
  static inline bool m_setNewRunes = false;  // the runes of this session's start were noted as seen
  static void SetCurHaveRunes();
  static void SetCurEquipRunes();
  static bool CheckFuwenRedPoint();  // one of the strongest heroes has an empty slot, and there is a rune

  // --- As a system.
  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- What the player does.
  void OnBackBtn() override;
  void OnClickBagBtn() override;
  void OnClickReSelectBtn() override { SelectCardAttackType("Toggle_All"); }
  void OnClickEquipedRune(int slot) override;
  void OnSelectCard(int cardID) override;
  void SelectCardAttackType(Text name) override;
  void OnKeyEquipRune() override;
  void OnKeyUnEquipRune() override;
  void OnShowFuwenDetail(bool show) override;
  void OnClickFuncBtn(EFuwenFuncType type) override;
  void OnSelectRune(int runeID) override;
  void OnClickEquipBtn() override;
  void OnClickUnEquipBtn() override;
  void OnFiltrate() override { ShowFilter(true); }
  void StartFiltrateBag(List<Text> includeProp, EFuWenSortType sortType, int suitID,
                        bool includeEquipRune) override;
  void ShowFiltrate() override { ShowFilter(false); }
  void CancelFiltrate() override;
  void StartFiltrate(List<Text> includeProp, EFuWenSortType sortType, int suitID,
                     bool includeEquipRune) override;
  void OnFuwenPlayTween() override;
  void FuWenSelect(int num) override;
  void ShowFightValue(int cardID) override;

  // --- Strengthening, and joining many at once (FuWenSysStrengthen.cpp).
  void OnClickMultiSynthBtn() override { OnClickFuwenQuality(m_multiQuality); }
  void OnClickFuwenQuality(int quality) override;
  void OnSelectMultiSynthRune(int runeID) override;
  void OnMultiSynthFuwen() override;
  void OnStrengthFuWen(int runeID, int guardItem, int successItem) override;
  void OnTenTimesStrength(int runeID) override;
  void OnStrengthAnimEndCall() override;
  void OnAutoStrengthErrorStop() override;
  void OnClickGuardItemCall() override { ShowHelpers(true); }
  void OnClickSuccessItemCall() override { ShowHelpers(false); }
  void OnSelectItem(int itemID) override;
  void OnClickSelectItemBtn() override;
  void OnAutoAddProtectItem(bool select) override { AutoAdd(true, select); }
  void OnAutoAddSuccessItem(bool select) override { AutoAdd(false, select); }

 private:
  using Runes = FuWenSysDataMgr::Runes;

  void ShowToJoin(Runes runes);  // all of the chosen quality, ticked in fours
  int FreeSlot() const;
  void FreshSysUI();
  List<Ref<FuWenCardData>> GetAllHeroData();
  void ShowDetail(const Ref<FuWenSysItemData>& rune, bool besideWorkshop);
  void FreshDetail();
  Ref<FuWenSysItemData> Selected() const { return m_dataMgr->GetRuneItemData(m_selectRuneID); }
  Runes Unworn() const;  // with marks for new ones
  void ShowFilter(bool forBag);

  Ref<FuWenSysBagUI> Bag();
  Ref<FuwenFunctionSys> Workshop();
  Ref<FightingValueChangeUI> PowerChange();

  void ShowHelpers(bool protects);
  void SetHelper(bool protects, const Ref<FuWenSysItemData>& item);
  void AutoAdd(bool protects, bool select);
  void StartTenTimesStrength();
  void SetTenStrengthFalse();
  List<int> GetMultiSynthList() const;
  void SendMultiSynthCmd();

  // --- Answers.
  void HandleEquip(int runeID, int cardID, std::uint8_t slot);
  void HandleUnequip(int cardID, std::uint8_t slot);
  void HandleAutoEquip();
  void HandleStrengthen(int runeID, std::uint8_t level, std::uint8_t color, int levelChange);
  void HandleExplode(List<int> ids, List<int> nums);
  void HandleNewMerge(int runeID);
  void HandleNewMerges(int mergeNum, List<int> newRunes);
  void HandleRecast(int runeID, List<int> props, List<float> values);
  void HandleRecastSelect(int runeID);
  void HandleChange();
  void HandleGone(int runeID);  // from the bag, or from a slot
  void SeeReturned();

  // While the system is entered; all but the first two from their first use.
  Ref<FuWenSysDataMgr> m_dataMgr;
  Ref<FuWenSysUI> m_sysUI;
  Ref<FuWenSysBagUI> m_bagUI;
  Ref<FuWenSysCardsUI> m_cardsUI;
  Ref<FuWenItemUI> m_itemUI;
  Ref<FuWenFiltrateUI> m_filtrateUI;
  Ref<FuwenFunctionSys> m_workshop;
  Ref<FightingValueChangeUI> m_fightNumValueChange;

  Chosen<int> m_cardID{"hero"};
  int m_slot = 0;  // of that hero, which was touched last
  int m_selectRuneID = 0;
  bool m_filtersBag = false;  // else the workshop
  bool m_picksProtection = false;
  bool m_cameFromBag = false;  // to the workshop
  bool m_returns = false;      // a rune has left its slot for the bag

  int m_multiQuality = GameClient::ERuneQuality_White;
  Runes m_multiFuWenDataList = Runes::New();

  // The series of ten.
  double m_moneyCost = 0;
};
