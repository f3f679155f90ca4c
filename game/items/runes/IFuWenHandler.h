// What the rune screens report: everything that the player does on one of them comes to the rune system.
#pragma once

#include "game/items/runes/FuWenSysDataMgr.h"

// The functions of the workshop.
ENUM(EFuwenFuncType, std::int32_t, Synthesis = 0, Decompose = 1, Strengthen = 2, Recast = 3)

class IFuWenHandler {
 public:
  virtual ~IFuWenHandler() = default;

  // --- The rune screen.
  virtual void OnBackBtn() = 0;
  virtual void OnClickBagBtn() = 0;
  virtual void OnClickReSelectBtn() = 0;
  virtual void OnClickEquipedRune(int slot) = 0;
  virtual void OnSelectCard(int cardID) = 0;
  virtual void SelectCardAttackType(Text name) = 0;
  virtual void OnKeyEquipRune() = 0;
  virtual void OnKeyUnEquipRune() = 0;
  virtual void OnShowFuwenDetail(bool show) = 0;
  virtual void OnClickFuncBtn(EFuwenFuncType type) = 0;

  // --- The rune bag.
  virtual void OnSelectRune(int runeID) = 0;
  virtual void OnClickEquipBtn() = 0;
  virtual void OnClickUnEquipBtn() = 0;
  virtual void OnFiltrate() = 0;
  virtual void StartFiltrateBag(List<Text> includeProp, EFuWenSortType sortType, int suitID,
                                bool includeEquipRune) = 0;
  virtual void OnClickMultiSynthBtn() = 0;
  virtual void OnClickFuwenQuality(int quality) = 0;
  virtual void OnSelectMultiSynthRune(int runeID) = 0;
  virtual void OnMultiSynthFuwen() = 0;

  // --- Strengthening. Items are 0 where there is none.
  virtual void OnStrengthFuWen(int runeID, int guardItem, int successItem) = 0;
  virtual void OnTenTimesStrength(int runeID) = 0;
  virtual void OnStrengthAnimEndCall() = 0;
  virtual void OnAutoStrengthErrorStop() = 0;
  virtual void OnClickGuardItemCall() = 0;
  virtual void OnClickSuccessItemCall() = 0;
  virtual void OnSelectItem(int itemID) = 0;
  virtual void OnClickSelectItemBtn() = 0;
  virtual void OnAutoAddProtectItem(bool select) = 0;
  virtual void OnAutoAddSuccessItem(bool select) = 0;

  // --- The workshop.
  virtual void ShowFiltrate() = 0;
  virtual void CancelFiltrate() = 0;
  virtual void StartFiltrate(List<Text> includeProp, EFuWenSortType sortType, int suitID,
                             bool includeEquipRune) = 0;
  virtual void OnFuwenPlayTween() = 0;
  virtual void FuWenSelect(int num) = 0;
  virtual void ShowFightValue(int cardID) = 0;  // how it has changed
};
