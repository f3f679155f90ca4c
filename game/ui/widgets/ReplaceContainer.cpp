/*
 * Lets the player drag objects onto slots. ReplaceItem follows the pointer and, on release,
 * returns to its place and reports its number; ReplaceContainer finds the slot under the pointer
 * and tells its listeners both numbers. The objects are not exchanged here: that is left to the
 * listeners.
 */
#include "game/ui/widgets/ReplaceContainer.h"

#include "engine/input/Input.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"

COMPONENT(ReplaceItem);
COMPONENT(ReplaceContainer)
    .Field("DragList", &ReplaceContainer::DragList)
    .Field("SlotList", &ReplaceContainer::SlotList)
    .Field("ResetNum", &ReplaceContainer::ResetNum);

void ReplaceItem::Init(int num, Ref<ReplaceContainer> container) {
  Num = num;
  m_container = container;
  // Depths are noted while the item is at rest, as the drag raises them and the release puts these
  // back.
  m_allWidgets.clear();
  for (auto widget : Owner()->All<Widget>()) m_allWidgets.push_back({widget, widget->GetDepth()});
}

void ReplaceItem::OnDrag(Vec2 pixels) {
  if (!IsEnabled()) return;
  // The first step of a drag notes the place to return to and lifts the item by 10 above its usual
  // depth.
  if (!m_isDown) {
    m_isDown = true;
    m_position = Owner()->LocalPosition();
    for (auto& [widget, depth] : m_allWidgets) widget->SetDepth(depth + 10);
  }
  auto camera = UICamera::Main();
  if (!camera) return;
  // The difference of two world points turns a way in pixels into a way in the world.
  Vec3 way = camera->ToWorld(pixels) - camera->ToWorld({});
  Owner()->SetPosition(Owner()->Position() + way);
}

void ReplaceItem::OnPress(bool down) {
  if (down || !m_container) return;
  // Without a drag since the last release this was a click. The exchange also clears the mark for
  // the next press.
  if (!std::exchange(m_isDown, false)) return m_container->OnReplaceItemClick(Num);
  // Put back before the container is told, so that listeners find the item at its old place.
  Owner()->SetLocalPosition(m_position);
  for (auto& [widget, depth] : m_allWidgets) widget->SetDepth(depth);
  m_container->ReplaceFinish(Num);
}

void ReplaceItem::OnFrame() {
  BoxCollider2D::TakeTouchesIn(Owner());  // also what was put there lately
}

void ReplaceItem::DropReferences() {
  m_container = nullptr;
  m_allWidgets.clear();
}

void ReplaceContainer::OnCreated() {
  for (int i = 0; i < DragList.Count(); ++i) DragList[i]->GetOrAdd<ReplaceItem>()->Init(i, this);
}

void ReplaceContainer::AddDragItem(Ref<GameObject> trans) {
  DragList.Add(trans);
  trans->GetOrAdd<ReplaceItem>()->Init(DragList.Count() - 1, this);
}

void ReplaceContainer::RemoveDragItem(Ref<GameObject> trans) {
  DragList.Remove(trans);
  if (auto item = trans->Get<ReplaceItem>()) item->Remove();
  // Without ResetNum the others keep their numbers: taking 1 out of 0, 1, 2 leaves 0 and 2, with
  // it 0 and 1.
  if (!ResetNum) return;
  for (int i = 0; i < DragList.Count(); ++i) DragList[i]->Get<ReplaceItem>()->Num = i;
}

void ReplaceContainer::ReplaceFinish(int dragNum) {
  auto camera = UICamera::Main();
  Vec3 pixels = Input::PointerPosition();
  Vec3 point = camera ? camera->ToWorld({pixels.x, pixels.y}) : Vec3();
  // The pointer decides, not the item, which is back in its place by now. If slots overlap, the
  // first in the list wins; empty slots and those without a collider are passed over.
  int slot = SlotList.FindIndex([&](auto& slot) {
    auto collider = slot ? slot->template Get<BoxCollider2D>() : nullptr;
    return collider && collider->Contains(point);
  });
  // Dropped outside all slots, the item reports its own number as the slot.
  onReplaceFinish(dragNum, slot < 0 ? dragNum : slot);
}

void ReplaceContainer::DropReferences() {
  onItemClcik.Clear();
  onReplaceFinish.Clear();
  DragList = SlotList = nullptr;
}
