// The page of the family's buildings: the hall itself, and two lists of what else stands there, each of which
// opens a window in which it is raised.
#pragma once

#include "game/family/buildings/FamilyBulidMgrData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBulidMgrSys;

class WorkShopItem : public UIBase {
 public:
  explicit WorkShopItem(Ref<GameObject> row) : UIBase(row) {}
  void Show(const Ref<WorkShopItemData>& data);
  void ShowRedPoint(bool active);
  Ref<WorkShopItemData> m_data;
};

class ElementPanel : public UIBase {
 public:
  ElementPanel(Ref<GameObject> parent, Back<FamilyBulidMgrSys> owner);
  void SetData(const Ref<WorkShopItemData>& data);
  void Fill();

 private:
  void OnLevelUp();

  Back<FamilyBulidMgrSys> m_owner;
  Ref<WorkShopItemData> m_data;
};

class FamilyBulidMgrSysUI : public UIBase {
 public:
  explicit FamilyBulidMgrSysUI(Back<FamilyBulidMgrSys> owner);
  void Enable(bool enable) override;

  void SetData(const Ref<FamilyBulidMgrData>& data);
  void SucShowItemUI(const Ref<WorkShopItemData>& data) { m_elementUI->SetData(data); }
  void SetRetPoint(FamilyFuncType type, bool active);  // of a tab or a row
  void ShowDialog(Callback<> submit, int coinCost, int stoneCost);
  void HideDialog();
  void ShowResult(int textBefore, int before, int textNow, int now);

 private:
  void ShowHall(const FamilyBulidMgrData& data);

  Back<FamilyBulidMgrSys> m_owner;
  Ref<FamilyBulidMgrData> m_data;
  Ref<GameObject> m_dialogGo, m_resultGo;
  Ref<ElementPanel> m_elementUI;
  CellPool<WorkShopItem> m_items;
  Callback<> m_submitCall;
};
