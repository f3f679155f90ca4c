// What the scenes of a vault may give. An item says what it is while it is held.
#pragma once

#include "game/pve/vaults/ActivitySceneSysUI.h"
#include "game/ui/CellPool.h"

class ItemNormalUI;

class ActivitySceneSysDropInfo : public Shared {
 public:
  explicit ActivitySceneSysDropInfo(Ref<GameObject> row);
  void Show(const ActivitySceneSysDropInfoData& data);

 private:
  Ref<GameObject> m_gameObj;
  List<Ref<ItemNormalUI>> m_itemList = List<Ref<ItemNormalUI>>::New();
};

class ActivitySceneSysDropDialog : public Shared {
 public:
  explicit ActivitySceneSysDropDialog(Ref<GameObject> dialog);
  void ShowDialog(const List<ActivitySceneSysDropInfoData>& drops);
  void HideDialog() { m_gameObj->SetActive(false); }

 private:
  Ref<GameObject> m_gameObj;
  CellPool<ActivitySceneSysDropInfo> m_dropInfoList;
};
