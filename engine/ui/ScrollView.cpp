#include "engine/ui/ScrollView.h"

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UICamera.h"

FIELDS_OF(ScrollView)
    .Field("movement", &ScrollView::m_movement)
    .Field("customMovement", &ScrollView::m_customMovement)
    .Field("contentPivot", &ScrollView::m_contentPivot)
    .Field("restricted", &ScrollView::m_restricted)
    .Field("restsEvery", &ScrollView::m_restsEvery)
    .Field("fades", &ScrollView::m_fades)
    .Field("horizontalBar", &ScrollView::m_horizontalBar)
    .Field("verticalBar", &ScrollView::m_verticalBar);

namespace {

constexpr float kNotch = 0.25f;  // of what is seen, for one notch of the wheel
constexpr float kLeastNotch = 50;
constexpr float kGlideRate = 8;      // the share of the way that is left, covered in a second
constexpr float kSwingRate = 2.7f;   // the same for a list that was flung
constexpr float kSlowest = 40;       // units in a second, so that no glide creeps to its end
constexpr double kSwingTime = 0.08;  // seconds; what the finger did before says nothing of its speed
constexpr float kOverBoundaryPull = 200;

Vec2 Product(Vec2 a, Vec2 b) {
  return {a.x * b.x, a.y * b.y};
}

}  // namespace

Vec2 ScrollView::Movable() const {
  switch (m_movement) {
    case ScrollMovement::Horizontal:
      return {1, 0};
    case ScrollMovement::Vertical:
      return {0, 1};
    case ScrollMovement::Unrestricted:
      return {1, 1};
    default:
      return m_customMovement;
  }
}

bool ScrollView::ShouldMove() const {
  if (!m_restricted) return true;
  Vec3 content = GetContentBounds().Size();
  Rect view = GetPanel()->GetClipRegion();
  Vec2 movable = Movable();
  return (movable.x != 0 && content.x > view.width) || (movable.y != 0 && content.y > view.height);
}

void ScrollView::MoveRelative(Vec2 offset) {
  Ref<Panel> panel = GetPanel();
  panel->SetClipOffset(panel->GetClipOffset() - offset);
  // The offset is one of the content, whose units may be scaled.
  Vec3 way = Scaled(Owner()->LocalScale(), {offset.x, offset.y, 0});
  Owner()->SetLocalPosition(Owner()->LocalPosition() + way);
  UpdateBars();
}

// --- Drag amounts and bars.

// Where the view's centre lies with the content's start, and with its end, in view.
struct Ends {
  Vec2 start, end;
  explicit Ends(const Bounds& content, const Rect& view)
      : start{content.min.x + view.width / 2, content.max.y - view.height / 2},
        end{content.max.x - view.width / 2, content.min.y + view.height / 2} {}
};

Ref<Panel> ScrollView::GetPanel() const {
  return Owner()->GetOrAdd<Panel>();
}

Vec2 ScrollView::GetDragAmount() const {
  Rect view = GetPanel()->GetClipRegion();
  Ends ends(GetContentBounds(), view);
  Vec2 way = ends.end - ends.start, gone = view.Centre() - ends.start;
  // Content that fits has no way to go.
  return {way.x > 0 ? Clamp01(gone.x / way.x) : 0, way.y < 0 ? Clamp01(gone.y / way.y) : 0};
}

void ScrollView::SetDragAmount(float x, float y, bool updateBars) {
  if (!m_placed) m_atFirst = [=, this] { SetDragAmount(x, y, updateBars); };
  Rect view = GetPanel()->GetClipRegion();
  Ends ends(GetContentBounds(), view);
  Vec2 way = ends.end - ends.start;
  Vec2 centre = {ends.start.x + way.x * x, ends.start.y + way.y * y};
  Vec2 movable = Movable();
  m_updatingBars = !updateBars;
  MoveRelative(
      {movable.x != 0 ? view.Centre().x - centre.x : 0, movable.y != 0 ? view.Centre().y - centre.y : 0});
  m_updatingBars = false;
}

void ScrollView::ResetPosition() {
  if (allStay && m_placed) return StayInside();
  m_placed = true;
  m_atFirst = nullptr;
  m_gliding = m_moveSmoothToLast = false;
  if (GetContentBounds().Size() == Vec3()) {  // nothing has a start; the first content will be placed there
    MoveRelative(GetPanel()->GetClipOffset());
    m_placed = false;
    return;
  }
  if (auto left = PlaceLeft()) {
    MoveRelative(GetPanel()->GetClipOffset() - *left);
    return StayInside();
  }
  Vec2 start = PivotOffset(m_contentPivot);
  SetDragAmount(start.x, 1 - start.y);
}

void ScrollView::StayInside() {
  if (!m_placed || !m_restricted || m_pressed) return;
  if (m_gliding) {
    m_glide = m_glide + WayBack(m_glide);
  } else {
    MoveRelative(WayBack());
  }
}

// Inside the panel again, from where the content would lie after that offset.
Vec2 ScrollView::WayBack(Vec2 offset) const {
  Bounds content = GetContentBounds();
  Vec3 way = {offset.x, offset.y, 0};
  return Product(GetPanel()->GetCorrection({content.min + way, content.max + way}), Movable());
}

void ScrollView::SetHorizontalBar(Ref<Slider> bar) {
  m_horizontalBar = bar;
  if (bar) bar->changes.AddOnce({this, &ScrollView::FollowBars});
}

void ScrollView::SetVerticalBar(Ref<Slider> bar) {
  m_verticalBar = bar;
  if (bar) bar->changes.AddOnce({this, &ScrollView::FollowBars});
}

void ScrollView::UpdateBars() {
  if (m_updatingBars || (!m_horizontalBar && !m_verticalBar)) return;
  m_updatingBars = true;
  Vec2 amount = GetDragAmount();
  if (m_horizontalBar) m_horizontalBar->SetValue(amount.x);
  if (m_verticalBar) m_verticalBar->SetValue(amount.y);
  m_updatingBars = false;
}

void ScrollView::FollowBars() {
  if (m_updatingBars) return;
  Vec2 amount = GetDragAmount();
  SetDragAmount(m_horizontalBar ? m_horizontalBar->GetValue() : amount.x,
                m_verticalBar ? m_verticalBar->GetValue() : amount.y, false);
}

// --- To a place of the content.

void ScrollView::ShowLastOne(bool moveSmooth) {
  if (allStay && m_placed) return;
  if (!m_placed) {
    m_atFirst = [this, moveSmooth] { ShowLastOne(moveSmooth); };
    return;
  }
  if (!moveSmooth) {
    ResetPosition();
    if (m_movement == ScrollMovement::Custom) return;
    Vec2 amount = GetDragAmount(), movable = Movable();
    float end = ShouldMove() ? 1 : 0;
    SetDragAmount(movable.x != 0 ? end : amount.x, movable.y != 0 ? end : amount.y);
    return;
  }
  Bounds content = GetContentBounds();
  Rect view = GetPanel()->GetClipRegion();
  Vec2 size = content.Size().XY();
  if (m_movement == ScrollMovement::Horizontal) m_moveSmoothToLast = size.x >= view.width;
  if (m_movement == ScrollMovement::Vertical) m_moveSmoothToLast = size.y > view.height;
  if (m_movement == ScrollMovement::Unrestricted) {
    m_moveSmoothToLast = size.Length() > Vec2{view.width, view.height}.Length();
  }
  if (m_moveSmoothToLast) m_toLastOffset = view.Centre() - content.min.XY();
}

// At a steady speed, until the view's lower left corner is on the content's.
void ScrollView::GlideToLast() {
  Bounds content = GetContentBounds();
  Rect view = GetPanel()->GetClipRegion();
  Vec2 left = view.Centre() - (content.min.XY() + Vec2{view.width, view.height} * 0.5f);
  Vec2 step = m_toLastOffset * (Clock::UnscaledDelta() * 2), movable = Movable();
  bool thereX = movable.x == 0 || left.x <= step.x, thereY = movable.y == 0 || left.y <= step.y;
  MoveRelative({movable.x == 0 ? 0
                : thereX       ? left.x
                               : step.x,
                movable.y == 0 ? 0
                : thereY       ? left.y
                               : step.y});
  if (thereX && thereY) m_moveSmoothToLast = false;
}

void ScrollView::ShowSpecialOne(int childIndex) {
  if (childIndex >= 0 && childIndex < Owner()->ChildCount()) ShowSpecialOne(Owner()->Child(childIndex));
}

void ScrollView::ShowSpecialOne(Ref<GameObject> specialGO) {
  if (!specialGO || !specialGO->IsActiveInHierarchy()) return;
  if (!m_placed) {
    m_atFirst = [this, specialGO] { ShowSpecialOne(specialGO); };
    return;
  }
  if (allStay || !ShouldMove()) return;
  Bounds content = GetContentBounds();
  Rect view = GetPanel()->GetClipRegion();
  Vec2 centre = view.Centre(), special = Owner()->ToLocal(specialGO->Position()).XY(),
       offset = centre - special;
  if (PlaceLeft() && view.Contains(special)) return;
  if (m_movement == ScrollMovement::Horizontal) {
    float lowest = content.min.x + view.width / 2, highest = content.max.x - view.width / 2;
    offset = {Clamp(offset.x, centre.x - highest, centre.x - lowest), 0};
  } else if (m_movement == ScrollMovement::Vertical) {
    float lowest = content.min.y + view.height / 2, highest = content.max.y - view.height / 2;
    offset = {0, Clamp(offset.y, centre.y - highest, centre.y - lowest)};
  }
  MoveRelative(Product(ToWholeCells(offset), Movable()));
}

// --- Glides: after a drag, back from an end, by the wheel.

// The nearest way at whose end a cell begins at the view's edge.
Vec2 ScrollView::ToWholeCells(Vec2 glide) const {
  if (m_restsEvery <= 0) return glide;
  Rect view = GetPanel()->GetClipRegion();
  Bounds content = GetContentBounds();
  auto whole = [this](float gone) { return std::round(gone / m_restsEvery) * m_restsEvery; };
  float left = content.min.x - view.x, up = content.max.y - view.Top();
  return {whole(left + glide.x) - left, whole(up + glide.y) - up};
}

void ScrollView::Glide(Vec2 offset, const Callback<>& done) {
  m_glide = Product(ToWholeCells(offset), Movable());
  if (m_restricted) m_glide = m_glide + WayBack(m_glide);
  m_glideDone = done;
  m_gliding = true;
  m_isFlung = false;
  m_glideRate = kGlideRate;
}

// Where it rests at whole cells, less than one would lead back to where it was: what a finger on a pad turns
// adds up.
static float WholeNotches(const ScrollView& view, float notches) {
  static struct {
    const ScrollView* list = nullptr;
    float turned = 0;
  } wheel;  // turns one list at a time
  if (std::exchange(wheel.list, &view) != &view) wheel.turned = 0;
  wheel.turned += notches;
  float whole = std::trunc(wheel.turned);
  wheel.turned -= whole;
  return whole;
}

// For whoever listens it is a short drag.
void ScrollView::Scroll(float delta) {
  if (m_restsEvery > 0 && std::isfinite(delta)) delta = WholeNotches(*this, delta);
  if (delta == 0) return;
  bool isAcross = m_movement == ScrollMovement::Horizontal;
  Rect view = GetPanel()->GetClipRegion();
  Vec3 content = GetContentBounds().Size();
  float notch = std::max({(isAcross ? view.width : view.height) * kNotch, kLeastNotch, m_restsEvery});
  float all = isAcross ? content.x : content.y, way = Clamp(delta * notch, -all, all);
  Guard("dragStarts", dragStarts);
  Glide(GetGlide() + (isAcross ? Vec2{way, 0} : Vec2{0, -way}));
  Guard("dragEnds", dragEnds);
}

void ScrollView::OnLateFrame() {
  if (!std::exchange(m_placed, true)) {
    auto show = std::exchange(m_atFirst, nullptr);
    if (show || GetPanel()->GetClipOffset() == Vec2()) ResetPosition();
    if (show) show();
  }
  if (m_moveSmoothToLast) GlideToLast();
  if (!m_gliding) return;
  float left = m_glide.Length(), way = std::max(left * m_glideRate, kSlowest) * Clock::UnscaledDelta();
  m_gliding = way < left;
  Vec2 step = m_gliding ? m_glide * (way / left) : m_glide;
  m_glide = m_glide - step;
  MoveRelative(step);
  if (!m_gliding) {
    auto done = std::exchange(m_glideDone, nullptr);
    Guard("the end of a glide", done);
  }
}

// --- The pointer.

void ScrollView::Press(bool down) {
  if (!IsRunning() || m_pressed == down) return;
  m_pressed = down;
  if (down) {
    m_dragged = std::exchange(m_gliding, false);  // whoever stops it lets it go again, maybe beyond an end
    m_moveSmoothToLast = false;
    m_trail = {{Clock::UnscaledTime(), UICamera::LastTouchWorldPoint()}};
    m_behind = m_restricted ? WayBack() : Vec2();
    if (m_dragged) Guard("dragStarts", dragStarts);
    return;
  }
  if (onOverBoundary && ShouldMove()) TellOverBoundary();
  if (!std::exchange(m_dragged, false)) return;
  Vec2 swing = Input::PrimaryUp() ? TakeSwing() : Vec2();  // else something took the finger from it
  Glide(swing);
  Guard("dragEnds", dragEnds);
  GoOnFrom(swing);
}

// How far it goes by itself, as fast as the finger was when it let go.
Vec2 ScrollView::TakeSwing() {
  ForgetOldTrail();
  if (m_trail.size() < 2) return {};
  const Touched &first = m_trail[0], &next = m_trail[1];
  double now = Clock::UnscaledTime(), since = std::max(first.time, now - kSwingTime);
  double part = (since - first.time) / std::max(next.time - first.time, 0.001);
  Vec3 from = Lerp(first.finger, next.finger, static_cast<float>(part));
  return Way(from, m_trail.back().finger) * static_cast<float>(1 / std::max(now - since, 0.001) / kSwingRate);
}

void ScrollView::ForgetOldTrail() {
  double since = Clock::UnscaledTime() - kSwingTime;
  while (m_trail.size() > 1 && m_trail[1].time <= since) m_trail.pop_front();
}

// Neither jumps nor brakes as it is let go, wherever it is to rest. What has no swing of its own, as on the
// way back from an end, is there soon.
void ScrollView::GoOnFrom(Vec2 swing) {
  float left = std::max(m_glide.Length(), 0.001f);
  float share = (swing.x * m_glide.x + swing.y * m_glide.y) / (left * left);
  m_isFlung = share > 0;
  m_glideRate = share > 1 ? share * kSwingRate : Lerp(kGlideRate, kSwingRate, share);
}

bool ScrollView::IsFlung() const {
  return m_isFlung && m_gliding && m_glide.Length() > DragScroll::kClickWay;
}

// The content's, for one of the finger.
Vec2 ScrollView::Way(Vec3 from, Vec3 to) const {
  return Product((Owner()->ToLocal(to) - Owner()->ToLocal(from)).XY(), Movable());
}

// By the finger's way, not by that of the content, which follows it only in part there.
void ScrollView::TellOverBoundary() {
  Vec2 pull = WayBack() + m_behind;
  auto tell = [this](float way, OverBoundary above, OverBoundary below) {
    if (std::abs(way) <= kOverBoundaryPull) return;
    Guard("onOverBoundary", [&] { onOverBoundary(way > 0 ? above : below); });
  };
  tell(pull.x, OverBoundary::Right, OverBoundary::Left);
  tell(pull.y, OverBoundary::Up, OverBoundary::Down);
}

bool ScrollView::Drag() {
  if (!IsRunning() || !m_pressed || !ShouldMove()) return false;
  Vec3 finger = UICamera::LastTouchWorldPoint();
  Vec2 offset = Way(m_trail.back().finger, finger) - m_behind;
  m_trail.push_back({Clock::UnscaledTime(), finger});
  ForgetOldTrail();
  if (!std::exchange(m_dragged, true)) Guard("dragStarts", dragStarts);
  m_behind = m_restricted ? WayBack(offset) * 0.5f : Vec2();
  MoveRelative(offset + m_behind);
  return true;
}

void ScrollView::OnCreated() {
  Owner()->GetOrAdd<Panel>();
}

void ScrollView::OnStart() {
  if (m_fades && m_restsEvery <= 0) GetPanel()->SetFadingWay(Movable());
  SetHorizontalBar(m_horizontalBar);
  SetVerticalBar(m_verticalBar);
  UpdateBars();
}

void ScrollView::OnDisabled() {
  m_pressed = m_dragged = m_gliding = false;
}

void ScrollView::DropReferences() {
  m_atFirst = nullptr;
  dragStarts.Clear();
  dragEnds.Clear();
  onOverBoundary.Clear();
  m_glideDone.Clear();
}
