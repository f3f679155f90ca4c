// Layout: the base of Grid and Table, which give the active children their places in child order. Hidden and
// destroyed ones take no place. It lays out before it is first drawn, and when asked.
#pragma once

#include "engine/ui/Widget.h"

class Layout : public Component {
 public:
  void Reposition();         // now
  void RepositionSoon();     // before it is next drawn; a disabled one is enabled for it
  Listeners<> onReposition;  // after each layout; assigning another one replaces it

  Pivot GetPivot() const { return m_pivot; }  // the point of the whole that lies on the object's position
  void SetPivot(Pivot pivot) { m_pivot = pivot; }
  void SetSortedByName(bool sorted) { m_sortedByName = sorted; }

  // The children that take places, in the order of these.
  List<Ref<GameObject>> GetChildList() const;
  void AddChild(Ref<GameObject> child);  // lays out soon

  void OnEnabled() override;
  static void PlaceWaiting();  // all of them, in the frame's order

 protected:
  virtual void Place(const List<Ref<GameObject>>& children) = 0;
  void DropReferences() override { onReposition.Clear(); }

  Pivot m_pivot = Pivot::TopLeft;

 private:
  FIELDS(Layout);

  bool m_sortedByName = false;
  bool m_soon = true;
};
