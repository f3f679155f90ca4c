// FormationBoard: the line-up screen over its rules. A click changes the line-up, then the slots and the hero
// list are drawn anew. The formation system and the line-up dialog of other features are built on it; each
// says what a click does besides.
#pragma once

#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/battle/formation/FormationHeroInSlotUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"
#include "game/battle/formation/StoredLineUp.h"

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

  void OnlyStores();             // no battle follows
  void IfFull(Callback<> goOn);  // else the player is asked whether he goes on all the same

 protected:
  void OpenScreen();  // of m_uiType, for m_enterType
  void CloseScreen();
  void ShowAll();  // the line-up as it was just loaded

  void NoteStored();  // going back leaves it as it is now
  bool HasChanges() const { return m_hasOtherChanges || !m_stored.Is(LineUp()); }
  void WarnOfChanges() const;  // to whoever leaves without having stored them

  void Filter(Text name);
  void Click(FormationOpr opr);
  void Cancel();
  void ChangeSkipOp();
  void PlaceAll(bool up);
  virtual void OnChanged() {}  // by one of these
  StoredLineUp::Heroes LineUp() const;
  void Place(const StoredLineUp::Heroes& heroes);  // as far as they can fight
  bool HasRoom() const;                            // and somebody for it
  void AskFirst(int text, Callback<> goOn);
  virtual void SetSlotOpenInfo(const List<Ref<FormationHeroInfoData>>& /*slots*/) {}  // completes them

  EFormationUiType m_uiType = EFormationUiType::PVE;
  FieldEnterType m_enterType = FieldEnterType::Scene;
  Ref<FormationSysUI> m_formationSysUI;  // one of the two while the screen is open
  Ref<PVPHeroChooseSysUI> m_pvpHeroChooseSysUI;
  Ref<FormationLogic> m_formationLogic;
  Text m_curBtnName = "Button_ALL";
  List<int> heroSortList;  // stays as it was when the screen was opened
  List<int> PlotCardIdList;
  bool m_onlyStores = false;
  bool m_hasOtherChanges = false;  // in a line-up that was left for this one

 private:
  Ref<FormationHeroInListData> DataOf(const Ref<GameCard>& card) const;

  StoredLineUp m_stored;
};
