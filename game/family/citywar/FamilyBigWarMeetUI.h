// Sends heroes to meet those who live in a town.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

// Keeps the list of heroes chosen for a meeting and hands it out through GetSelectHeros.
class FamilyBigWarMeetUI : public UIWarBase {
 public:
  FamilyBigWarMeetUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}
  void SetTownID(int /*townID*/) { NotBuilt("FamilyBigWarMeetUI::SetTownID"); }
  void RefreshProb(const Ref<PFamwarMeetProbList>& /*probList*/) {
    NotBuilt("FamilyBigWarMeetUI::RefreshProb");
  }
  List<int> GetSelectHeros() const { return m_selectHeros; }

 private:
  Ref<IFamilyBigWarSys> m_callback;
  // Starts as an empty list rather than none, so GetSelectHeros has a list to return from the
  // beginning.
  List<int> m_selectHeros = m_selectHeros.New();
};
