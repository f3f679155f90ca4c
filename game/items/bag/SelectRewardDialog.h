// The player chooses some of a gift's rewards, and how many gifts to open:
//
//   SelectRewardDialog::GetInstance()->Show(rewards, 1, gifts, {this, &BagSystem::UseSelectMoreGift});
//
// The answer gets the places of the chosen ones, in the order in which they were chosen, and the number of
// gifts.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/ui/TheWindow.h"

class CanSelectItemUI;
struct ItemNormalData;

class SelectRewardDialogUI : public Shared {
 public:
  SelectRewardDialogUI(Ref<GameObject> gameObject, Callback<bool, int> callBack,
                       Callback<int, Ref<ItemNormalData>> selectedItem);
  void Show(List<Ref<ItemNormalData>> itemDataList, int itemCount);
  void SetSelected(int index, bool show);
  void Destroy();

 private:
  void SetCount(int count);
  void AddItem(int index, const Ref<GameObject>& slot);

  Ref<GameObject> m_gameObject, m_itemParent;
  List<Ref<CanSelectItemUI>> m_itemList = List<Ref<CanSelectItemUI>>::New();
  Callback<bool, int> m_callBack;
  Callback<int, Ref<ItemNormalData>> m_selectedItem;
  int m_curCount = 0, m_maxCount = 0;
};

class SelectRewardDialog : public Shared, public SingleWindow<SelectRewardDialog> {
 public:
  void Show(List<Ref<ItemNormalData>> itemList, int selectCount, int itemCount,
            Callback<List<int>, int> useItemCall);
  void Destroy();

 private:
  void OnItemClick(int index, Ref<ItemNormalData> data);
  void OnBtnClick(bool confirms, int count);

  Ref<SelectRewardDialogUI> m_dialogUI;
  List<int> m_selectedIndex = List<int>::New();
  List<Ref<ItemNormalData>> m_selectedItem = List<Ref<ItemNormalData>>::New();
  int m_maxCount = 1;
  Callback<List<int>, int> m_useItemCall;
};
