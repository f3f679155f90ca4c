// FamilyBigWarTeamUI: the towns of the family city war, as tabs on the line-up screen. Each town has a
// line-up of its own; leaving its tab keeps what the player chose there.
#pragma once

#include "game/battle/formation/FormationLogic.h"
#include "game/battle/formation/IFormationBaseInterface.h"
#include "game/ui/CellPool.h"

struct FamBigWarTownSimpleCsvData;

class FamilyBigWarTeamBtn : public Shared {
 public:
  explicit FamilyBigWarTeamBtn(Ref<GameObject> root);
  void SetData(const Ref<FamBigWarTownSimpleCsvData>& townData, int selectTownID);
  void SetSelect(int townID);

  Callback<int> choose;  // a town

 private:
  Ref<GameObject> m_root;
  Ref<FamBigWarTownSimpleCsvData> m_townInfo;
};

class FamilyBigWarTeamUI : public Shared {
 public:
  FamilyBigWarTeamUI(Ref<GameObject> parent, Ref<IFormationBaseInterface> callBack);
  void SetData(int townID);
  void RefreshTeamInTown(int townID);
  int GetCurSelectTownID() const { return m_lastSelectTownID; }  // 0 at first
  void Destroy() { m_root = nullptr; }                           // its objects go with the screen

 private:
  void Choose(int townID);
  void KeepLineUp(int townID);
  static FormationLogic::Posts GetSlotCardDicInTown(int townID);
  static List<int> GenerateAllUseCard();

  Ref<GameObject> m_root;
  CellPool<FamilyBigWarTeamBtn> m_btnList;
  int m_lastSelectTownID = 0;
};
