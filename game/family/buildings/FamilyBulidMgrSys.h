// FamilyBulidMgrSys: the family's buildings: a page of its hall on which they are shown and raised. It knows
// also without its screen whether one of them could be raised now.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/family/buildings/FamilyBulidMgrData.h"

class FamilyBulidMgrSysUI;

class FamilyBulidMgrSys : public ServerListener, public Single<FamilyBulidMgrSys> {
 public:
  FamilyBulidMgrSys();
  void Destroy() override;

  void Enter();
  void Leave();
  void ShowUI(bool active);
  static bool CanBuild(FamilyFuncType page);  // something of it can rise
  static List<Ref<WorkShopItemData>> GetItemDates(FamilyFuncType page);

  // --- What the screen asks for.
  void FamilyBuildType(FamilyFuncType page);
  void BuildLevelUp(bool canLevelUp, int coinCost, int stoneCost);
  void ElementLevelUp(FamilyFuncType elementType, BuildDef type);
  FamilyFuncType GetType() const { return m_type; }

 private:
  void Fill();
  void SubmitBtnCall();
  void OnLevelUp(std::int32_t ret);

  Ref<FamilyBulidMgrSysUI> m_ui;
  FamilyFuncType m_type = FamilyFuncType::Chamber;
  FamilyFuncType m_elementType = FamilyFuncType::Max;  // whose answer is awaited
};
