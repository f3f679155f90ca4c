// FormationBoard: the line-up screen over its rules. A click changes the line-up, then the slots and the hero
// list are drawn anew. The formation system and the line-up dialog of other features are built on it; each
// says what a click does besides.
#pragma once

#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/battle/formation/FormationHeroInSlotUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class FormationSysUI;
class PVPHeroChooseSysUI;

ENUM(EFormationUiType, std::int32_t, PVE = 0, PVP = 1)  // the common screen, or that before a duel

class FormationBoard : public IFormationBaseInterface {
 public:
  void SetBattleCard();
  // The heroes of a filter's button, and the list at the one of that card id.
  void SetHeroPanel(Text name, bool resetPosition, int moveToSpecialId = -1,
                    Callback<int> reposFinishCall = nullptr);
  void SelectBtn(Text name, bool resetPosition, int moveToSpecialId = -1,
                 Callback<int> reposFinishCall = nullptr);
  void RefreshUpDownState();  // the button places all while there is room

 protected:
  void OpenScreen();  // of m_uiType, for m_enterType
  void CloseScreen();
  void ShowAll();  // the line-up as it was just loaded

  void Filter(Text name);
  void Click(FormationOpr opr);
  void Cancel();
  void ChangeSkipOp();
  void PlaceAll(bool up);
  virtual void SetSlotOpenInfo(const List<Ref<FormationHeroInfoData>>& /*slots*/) {}  // completes them

  EFormationUiType m_uiType = EFormationUiType::PVE;
  FieldEnterType m_enterType = FieldEnterType::Scene;
  Ref<FormationSysUI> m_formationSysUI;  // one of the two while the screen is open
  Ref<PVPHeroChooseSysUI> m_pvpHeroChooseSysUI;
  Ref<FormationLogic> m_formationLogic;
  Text m_curBtnName = "Button_ALL";
  List<int> heroSortList;  // stays as it was when the screen was opened
  List<int> PlotCardIdList;

 private:
  Ref<FormationHeroInListData> DataOf(const Ref<GameCard>& card) const;
};
