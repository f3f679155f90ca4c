/*
 * Holds a panel's depth, alpha and clip window, and works out its drawing order, what the window
 * lets through and how far a box must move to come into view. While enabled it owns a picture that
 * draws it; setters change a field, then mark that picture. Order and visibility also depend on
 * the panels around it, which are asked up the tree.
 */
#include "engine/ui/Panel.h"

#include "engine/ui/PanelPicture.h"
#include "engine/ui/UIRoot.h"

FIELDS_OF(Panel)
    .Field("depth", &Panel::OwnDepth, &Panel::SetDepth)
    .Field("above", &Panel::StepsAbove, &Panel::SetAbove)  // after the depth, which ends it
    .Field("alpha", &Panel::m_alpha)
    .Field("clipSize", &Panel::m_clipSize)
    .Field("clipCentre", &Panel::m_clipCentre)
    .Field("clipOffset", &Panel::m_clipOffset);

Panel::Panel() = default;
Panel::~Panel() = default;

// The widgets below now belong to another panel.
static void TellAbove(const Ref<GameObject>& object) {
  // The tree mark makes the panel around walk its objects again, since it gains or loses these
  // widgets. A root object has no parent to tell.
  if (Ref<GameObject> parent = object->Parent()) parent->MarkChanged(&ChangeMark::tree);
}

void Panel::OnEnabled() {
  m_picture = std::make_unique<PanelPicture>(*this);
  TellAbove(Owner());
}

void Panel::OnDisabled() {
  m_picture.reset();
  TellAbove(Owner());
}

void Panel::MarkChanged() {
  // Without a picture nothing is lost: a new one starts out marked as changed.
  if (m_picture) m_picture->MarkChanged();
}

void Panel::SetDepth(int depth) {
  m_depth = depth;
  m_above = 0;
  MarkChanged();
}

void Panel::SetAbove(int steps) {
  m_above = steps;
  MarkChanged();
}

Panel::Order Panel::GetOrder() const {
  Ref<Panel> around = Above(Owner()->Parent());
  return GetOrderWithin(around ? around->GetOrder() : Order());
}

Panel::Order Panel::GetOrderWithin(const Order& around) const {
  constexpr int windows = 100, notices = 300;
  int depth = m_above ? around.depth + m_above : m_depth;
  // A panel within an opened window takes over its layer and turn, so no other window comes
  // between them. Windows share layer 100 and compare by turn: depth 250 opened first gives {100,
  // 1, 250} and lies below depth 120 opened next, {100, 2, 120}.
  if (around.turn) return {around.layer, around.turn, depth};
  bool isWindow = m_turn && depth >= windows && depth < notices;
  return {isWindow ? windows : depth, m_turn, depth};
}

void Panel::BringToFront() {
  static int turns = 0;
  // Turns start at 1, because 0 stands for a panel that was never brought to the front.
  m_turn = ++turns;
  MarkChanged();
}

void Panel::SetAlpha(float alpha) {
  m_alpha = Clamp01(alpha);
  MarkChanged();
}

void Panel::SetClipSize(Vec2 size) {
  m_clipSize = size;
  MarkChanged();
}

void Panel::SetClipCentre(Vec2 centre) {
  m_clipCentre = centre;
  MarkChanged();
}

void Panel::SetClipOffset(Vec2 offset) {
  m_clipOffset = offset;
  MarkChanged();
}

void Panel::SetFadingWay(Vec2 way) {
  m_fadingWay = way;
  MarkChanged();
}

Rect Panel::GetClipRegion() const {
  Vec2 size = IsClipping() ? m_clipSize : Vec2{UIRoot::Width, UIRoot::Height};
  Vec2 corner = m_clipCentre + m_clipOffset - size * 0.5f;
  return {corner.x, corner.y, size.x, size.y};
}

std::array<Vec3, 4> Panel::GetWorldCorners() const {
  return CornersInWorld(*Owner(), GetClipRegion());
}

bool Panel::Shows(const std::array<Vec3, 4>& worldPoints) const {
  if (IsClipping()) {
    Vec3 first = Owner()->ToLocal(worldPoints[0]);
    Bounds box = {first, first};
    for (Vec3 point : worldPoints) box.Include(Owner()->ToLocal(point));
    Rect region = GetClipRegion();
    // A box that only touches an edge from outside doesn't count as shown.
    if (box.max.x <= region.x || box.min.x >= region.Right() || box.max.y <= region.y ||
        box.min.y >= region.Top()) {
      return false;
    }
  }
  Ref<Panel> around = Above(Owner()->Parent());
  return !around || around->Shows(worldPoints);
}

// For one axis: how far a stretch must move to lie within another, or to cover it when it is longer.
static float Correction(float low, float high, float areaLow, float areaHigh) {
  // A longer stretch may stick out by the spare length. In an area from 0 to 100, 10 to 160 has 50
  // to spare and moves by -10, to 0 to 150; 120 to 140 has none and moves by -40.
  float spare = std::max((high - low) - (areaHigh - areaLow), 0.f);
  return low < areaLow - spare     ? areaLow - spare - low
         : high > areaHigh + spare ? areaHigh + spare - high
                                   : 0;
}

Vec2 Panel::GetCorrection(const Bounds& box) const {
  Rect region = GetClipRegion();
  return {Correction(box.min.x, box.max.x, region.x, region.Right()),
          Correction(box.min.y, box.max.y, region.y, region.Top())};
}

int Panel::GetRenderQueue() const {
  return m_picture ? m_picture->GetRenderQueue() : -1;
}

Ref<Panel> Panel::Above(const Ref<GameObject>& object) {
  for (Ref<GameObject> at = object; at; at = at->Parent()) {
    Ref<Panel> panel = at->Get<Panel>();
    // One that doesn't run is passed over, so its widgets fall to the next panel up. The object
    // itself is looked at first; callers that want only those around it pass the parent.
    if (panel && panel->IsRunning()) return panel;
  }
  return nullptr;
}
