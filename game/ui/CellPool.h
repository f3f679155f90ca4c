// CellPool: the cells of a list or grid, made from a template as they are needed and kept for the next time.
//
//   CellPool<TitleCell> m_cells{m_root->Find("Grid_Titles"), m_root->Find("Title")};
//   m_cells.Show(titles);                                                    calls TitleCell::Show(title)
//   m_cells.Show(titles, [&](TitleCell& cell, Ref<Title> title) { ... });    fills each cell otherwise
//
// A cell is any class made of its object, `explicit TitleCell(Ref<GameObject> cell)`. The template is hidden;
// if it lies within the list it takes no place. What lies in a grid or table is laid out at once, and a list
// around it goes to its start, unless it is only brought up to date.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

template <class Cell>
class CellPool {
 public:
  CellPool() = default;
  CellPool(Ref<GameObject> list, Ref<GameObject> prefab) : m_list(list), m_prefab(prefab) {
    if (m_prefab && m_prefab->Parent()) m_prefab->SetActive(false);
  }

  template <class Data>
  void Show(const List<Data>& datas) {
    Show(datas, [](Cell& cell, const Data& data) { cell.Show(data); });
  }
  template <class Data, class Fill>
  void Show(const List<Data>& datas, Fill fill) {
    Update(datas, fill);
    ToStart();
  }
  void ToStart() {
    if (auto view = ListView()) view->ResetPosition();
  }

  // The same without scrolling to the start.
  template <class Data>
  void Update(const List<Data>& datas) {
    Update(datas, [](Cell& cell, const Data& data) { cell.Show(data); });
  }
  template <class Data, class Fill>
  void Update(const List<Data>& datas, Fill fill) {
    int count = datas ? datas.Count() : 0, before = m_shown;
    for (int i = 0; i < count; ++i) {
      Slot& slot = At(i);
      slot.object->SetActive(true);
      fill(*slot.cell, datas[i]);
    }
    for (m_shown = count; count < static_cast<int>(m_slots.size()); ++count)
      m_slots[count].object->SetActive(false);
    if (auto layout = m_list ? m_list->Get<Layout>() : nullptr) layout->Reposition();
    if (auto view = m_shown < before ? ListView() : nullptr) view->StayInside();
  }

  int Count() const { return m_shown; }
  Ref<Cell> operator[](int index) const { return m_slots.at(index).cell; }

 private:
  struct Slot {
    Ref<GameObject> object;
    Ref<Cell> cell;
  };

  Slot& At(int index) {
    if (index == static_cast<int>(m_slots.size())) {
      auto object = Instantiate(m_prefab, m_list);
      object->SetActive(true);  // cells read their widgets as they are shown
      m_slots.push_back({object, New<Cell>(object)});
    }
    return m_slots[index];
  }
  Ref<ScrollView> ListView() const {
    for (auto object = m_list; object; object = object->Parent()) {
      if (auto view = object->Get<ScrollView>()) return view;
    }
    return nullptr;
  }

  Ref<GameObject> m_list, m_prefab;
  std::vector<Slot> m_slots;
  int m_shown = 0;
};
