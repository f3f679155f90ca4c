// All about one garment: its icon, name and level, its properties and its effects. The lines can be locked
// against being rolled anew.
#pragma once

#include "engine/base/Callback.h"
#include "game/appearance/wardrobe/FashionItemData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class BasePropertyItem;

class FashionDetails : public UIBase {
 public:
  FashionDetails(Ref<GameObject> go, Ref<IPlayerFashionSysCallback> callback);
  void Refresh(const Ref<FashionItemData>& item);  // none hides it
  enum class Lines { Properties, Effects, Both };
  void ShowLocks(Lines lines, const List<int>& locked);
  void ShowChanges(const List<int>& changes);  // by line; none hides them

 private:
  Ref<IPlayerFashionSysCallback> m_callback;
  List<Ref<BasePropertyItem>> m_properties = List<Ref<BasePropertyItem>>::New();
};

// A cell of its lists, and a place where it can be worn.
class PlayerFashionBagItem : public UIBase {
 public:
  using UIBase::UIBase;
  void Refresh(const Ref<FashionItemData>& item);  // none: an empty cell
  void SetCurSelect(bool select);
  void SetSelected(bool picked);
  void OnClick(Callback<int> clicked, int index);

 private:
  Callback<int> m_clicked;
  bool m_isBound = false;
};

// Empty cells fill the list up to `least`.
void ShowGarments(CellPool<PlayerFashionBagItem>& cells, const List<Ref<FashionItemData>>& items, int least,
                  const Callback<int>& clicked);
