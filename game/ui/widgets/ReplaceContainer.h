// ReplaceContainer: things that the player drags onto slots, both named in the tree. A drop reports the
// thing's number and the slot's; one outside every slot reports the thing's number twice.
#pragma once

#include "engine/scene/Component.h"

class ReplaceContainer;
class Widget;

// One of the things.
class ReplaceItem : public Component {
 public:
  int Num = 0;

  void Init(int num, Ref<ReplaceContainer> container);
  void OnDrag(Vec2 pixels) override;
  bool TakesDrags() const override { return true; }
  void OnPress(bool down) override;
  void OnFrame() override;

 protected:
  void DropReferences() override;

 private:
  struct WidgetData {
    Ref<Widget> widget;
    int depth;
  };

  Ref<ReplaceContainer> m_container;
  std::vector<WidgetData> m_allWidgets;
  bool m_isDown = false;  // being dragged
  Vec3 m_position;
};

class ReplaceContainer : public Component {
 public:
  List<Ref<GameObject>> DragList = List<Ref<GameObject>>::New(), SlotList = List<Ref<GameObject>>::New();
  bool ResetNum = false;  // the others are numbered anew when one is removed
  Listeners<int> onItemClcik;
  Listeners<int, int> onReplaceFinish;

  void AddDragItem(Ref<GameObject> trans);
  void RemoveDragItem(Ref<GameObject> trans);
  void AddSlot(Ref<GameObject> trans) { SlotList.Add(trans); }
  void RemoveSlot(Ref<GameObject> trans) { SlotList.Remove(trans); }
  void OnReplaceItemClick(int num) { onItemClcik(num); }
  void ReplaceFinish(int dragNum);

  void OnCreated() override;

 protected:
  void DropReferences() override;
};
