// Sends up to three heroes to meet those who live in a town. The server tells whom that brings how likely.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBigWarMeetSelectHeroUI;
class NormalCardHeadUI;

class FamilyBigWarMeetUI : public UIWarBase {
 public:
  FamilyBigWarMeetUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void SetTownID(int townID);                      // the choice lasts as long as the town
  void ShowSelectHeros(const List<int>& cardIDs);  // from now on the choice is this very list
  void RefreshProb(const Ref<PFamwarMeetProbList>& probList);
  List<int> GetSelectHeros() const { return m_selectCardIDs; }

  void Enable(bool enable) override;
  void Destroy() override;

 private:
  void ShowSelectHeroUI();
  void SetData();
  void ShowOdds(bool areKnown);  // of whom one meets

  Ref<IFamilyBigWarSys> m_callback;
  List<Ref<NormalCardHeadUI>> m_selectHeros = m_selectHeros.New();
  List<int> m_selectCardIDs = m_selectCardIDs.New();
  CellPool<UIBase> m_meetProbLabels;
  int m_townID = -1;
  Ref<FamilyBigWarMeetSelectHeroUI> m_famBigWarSelectHeroUI;
};
