/*
 * Pairs each child slot with its piece at the start, then follows one held piece from press to
 * release. A press lifts the depth of the piece's widgets, and the release lowers the same widgets
 * by the same amount. In between, each frame adds to the length of the pointer's path, which
 * decides whether the release tells of a click or a possible exchange. The lists keep their order
 * after an exchange.
 */
#include "game/ui/widgets/ReplaceFashionList.h"

#include "engine/input/Input.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"
#include "game/ui/VNCommonFunc.h"

COMPONENT(ReplaceFashionList);
COMPONENT(ReplaceKnockoutEmbattleList);

namespace {

constexpr float dragThreshold = 40;  // pixels; less is a click

Vec3 PointerInWorld() {
  Vec3 pixels = Input::PointerPosition();
  auto camera = UICamera::Main();
  return camera ? camera->ToWorld({pixels.x, pixels.y}) : Vec3();
}

}  // namespace

List<Ref<Widget>> ReplaceList::WidgetsOf(const Ref<GameObject>& piece) const {
  return piece->All<Widget>();
}

void ReplaceList::OnStart() {
  using VNCommonFunc::Trigger;
  for (int i = 0; i < Owner()->ChildCount(); ++i) {
    auto slot = SlotAt(i);
    m_colliders.Add(slot);
    // A missing slot still gets an empty entry in both lists, so that an index stays the slot's
    // number.
    m_dragList.Add(slot ? PieceOf(slot) : nullptr);
    if (!slot) continue;
    VNCommonFunc::AddBtnMsg(slot, {this, [this, i] { OnPressGo(i); }}, Trigger::OnPress);
    VNCommonFunc::AddBtnMsg(slot, {this, [this, i] { OnReleaseGo(i); }}, Trigger::OnRelease);
  }
}

void ReplaceList::OnPressGo(int index) {
  if (!IsEnabled() || index < 0 || index >= m_dragList.Count()) return;
  auto piece = m_dragList[index];
  if (!piece || !piece->IsActiveInHierarchy()) return;
  m_curTrans = piece;
  m_curWidgets = WidgetsOf(piece);
  m_lastPos = Input::PointerPosition();
  m_totalDrag = 0;
  Lift(m_lift);
}

void ReplaceList::Lift(int by) {
  for (auto widget : m_curWidgets) {
    if (widget) widget->SetDepth(widget->GetDepth() + by);
  }
}

void ReplaceList::OnFrame() {
  for (auto slot : m_colliders) BoxCollider2D::TakeTouchesIn(slot);  // also what was put there lately
  if (!m_curTrans) return;
  Vec3 pointer = Input::PointerPosition();
  // The path counts, not the distance from the start: 25 pixels out and 25 back make 50, a drag.
  if (m_totalDrag < dragThreshold) m_totalDrag += Distance(pointer, m_lastPos);
  m_lastPos = pointer;
  if (m_totalDrag >= dragThreshold) m_curTrans->SetPosition(PointerInWorld());
}

void ReplaceList::OnReleaseGo(int index) {
  auto piece = std::exchange(m_curTrans, nullptr);
  if (piece) Lift(-m_lift);
  m_curWidgets = nullptr;
  // A release with nothing held is a click too, so a slot whose piece is hidden still tells its
  // number.
  if (!piece || m_totalDrag < dragThreshold) return ClickAction(index);
  piece->SetLocalPosition({});
  auto hit = BoxCollider2D::At(PointerInWorld());
  int slot = hit ? m_colliders.IndexOf(hit->Owner()) : -1;
  if (slot >= 0 && slot != index) ReplaceAction(index, slot);
}

void ReplaceList::DropReferences() {
  ClickAction.Clear();
  ReplaceAction.Clear();
  m_colliders.Clear();
  m_dragList.Clear();
  m_curTrans = nullptr;
  m_curWidgets = nullptr;
}
