// Where members of a family inspire its team in a town.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class FightingValueChangeUI;

class FamilyBigWarBuffUI : public UIWarBase {
 public:
  FamilyBigWarBuffUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}

  virtual void InitUI() { NotBuilt("FamilyBigWarBuffUI::InitUI"); }
  virtual void InitBuffs(const List<int>& /*buffDataList*/, int /*townID*/) {
    NotBuilt("FamilyBigWarBuffUI::InitBuffs");
  }
  void RefreshWeekRank(const Ref<PFamwarFamilyInspireRank>& /*inspireRank*/) {
    NotBuilt("FamilyBigWarBuffUI::RefreshWeekRank");
  }
  void RefreshFightValue(std::int64_t /*fightValue*/) { NotBuilt("FamilyBigWarBuffUI::RefreshFightValue"); }
  Text GetFightValue() const { return ""; }
  // Counts up from one to the other.
  void ShowFightValueChange(std::int64_t /*last*/, std::int64_t /*now*/, float /*seconds*/) {
    NotBuilt("FamilyBigWarBuffUI::ShowFightValueChange");
  }
  int GetTownId() const { return 0; }
  void Update(double /*time*/) {}

 protected:
  Ref<IFamilyBigWarSys> m_callback;
};
