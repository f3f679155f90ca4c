/*
 * Builds the draw list of the whole UI from one kept list per running panel. DrawAll calls
 * Arrange, which returns early unless the camera, an outermost panel, a change mark or the shared
 * flag reports a change. Otherwise every picture refreshes itself, and if the composition is
 * affected, Compose gathers the panels from the outermost inwards, sorts them and adds their lists
 * to the whole. Only then does Draw fill the stale lists. Pictures enter themselves into the
 * shared state as bare pointers and take themselves out when destroyed.
 */
#include "engine/ui/PanelPicture.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "engine/ui/ShowsAlone.h"
#include "engine/ui/TreeOrder.h"

namespace {

// The two flags split the work: changed asks for refreshing and composing, isStale only for
// filling lists again.
struct RunningPanels {
  std::vector<PanelPicture*> pictures;
  std::vector<PanelPicture*> outermost;
  bool changed = true;  // these lists, or something about a panel itself
  bool isStale = true;  // the list of one of them
  std::uint64_t marksSeen = 0;
  std::uint32_t cameraSeen = 0;
};
RunningPanels& Running() {
  static RunningPanels running;
  return running;
}

Placement FlatPlacement(Vec3 position, const Quat& rotation, Vec3 scale) {
  if (rotation == Quat()) return {position.XY(), {scale.x, 0}, {0, scale.y}};
  // The axes are turned in space and then lose their z, so a tilted object is foreshortened: scale
  // 1 turned by 60 degrees about y leaves an x axis of length 0.5.
  return {position.XY(), (rotation * Vec3{scale.x, 0, 0}).XY(), (rotation * Vec3{0, scale.y, 0}).XY()};
}

// The first running one on the object after another; none is null. This is asked of everything that is shown.
template <class T>
T* NextRunning(const GameObject& object, const T* after) {
  const ComponentClass& wanted = ClassOf<T>();
  // Without a component to start after, the search begins at the first one. Passing each result
  // back in steps through all that fit.
  bool found = !after;
  for (const Ref<Component>& reference : object.Components()) {
    auto* component = static_cast<Component*>(reference.Raw());
    if (found && component->IsRunning() && wanted.Fits(*component)) return static_cast<T*>(component);
    found |= component == after;
  }
  return nullptr;
}

// Large screens don't fit into the cache: a widget is on its way while those before it are drawn.
void Fetch(const Widget& widget) {
  // The size is Label's, whatever the widget is. A prefetch is only a hint and can't fault, even
  // past the end of a smaller object.
  const char* memory = reinterpret_cast<const char*>(&widget);
  for (std::size_t at = 0; at < sizeof(Label); at += 64) __builtin_prefetch(memory + at);
}

}  // namespace

PanelPicture::PanelPicture(Panel& panel) : m_panel(panel) {
  Running().pictures.push_back(this);
  Running().changed = true;
}

PanelPicture::~PanelPicture() {
  std::erase(Running().pictures, this);
  // Compose may have listed it as outermost, and Arrange reads that list before it is rebuilt, so
  // the pointer must leave both.
  std::erase(Running().outermost, this);
  Running().changed = true;
}

void PanelPicture::MarkChanged() {
  Running().changed = m_panelChanged = true;
}

bool PanelPicture::Refresh() {
  // The exchange stands first so that the flag is cleared even when the panel has moved as well.
  bool changed = std::exchange(m_panelChanged, false) || IsMoved();
  m_placementVersion = m_panel.Owner()->PlacementVersion();

  Rect region = m_panel.GetClipRegion();
  // The list was built for three times the region. Drawn at x 0 to 100, it reaches from -100 to
  // 200, so the view can scroll 100 either way before it must be filled again.
  bool leftNear = m_panel.IsClipping() && !(m_near.Common(region) == region);
  // A move of the panel's own object needs no walk, as the placements kept here are relative to
  // it. Moves below it do.
  bool newTree = m_own->tree || m_below->tree || m_below->moved;
  bool isAsDrawn = !leftNear && !newTree && !m_own->looks && !m_below->looks;
  for (ChangeMark* mark : {m_own.Get(), m_below.Get()}) mark->moved = mark->tree = mark->looks = false;
  if (newTree) {
    std::vector<Inner> inner = std::exchange(m_inner, {});
    Walk();
    // The picture of all is affected only when the panels within, or the alpha on the way to them,
    // differ. Other changes just make this panel's own list stale.
    changed |= m_inner != inner;
  }
  if (changed || newTree) {
    // Must follow the walk, since cuts are found from the widgets it lists.
    auto wasCut = std::exchange(m_isCut, FindCuts());
    changed |= wasCut != m_isCut;
  }
  if (!isAsDrawn) Running().isStale = m_isStale = true;
  return changed;
}

void PanelPicture::Walk() {
  m_shown.clear();
  Ref<GameObject> object = m_panel.Owner();
  m_object = object.Get();
  Collect(*object, {}, {});
  // Stable, so that of equal depths the later in the tree is still drawn on top.
  std::stable_sort(m_shown.begin(), m_shown.end(), [](const Shown& a, const Shown& b) {
    return a.widget->GetDepth() < b.widget->GetDepth();
  });
}

void PanelPicture::Draw() {
  // A view that scrolls is built with its surroundings, so that it moves some way before it is built again.
  Rect region = m_panel.GetClipRegion();
  m_near = {region.x - region.width, region.y - region.height, region.width * 3, region.height * 3};
  m_list->Clear();
  for (std::size_t i = 0; i < m_shown.size(); ++i) {
    const Shown& shown = m_shown[i];
    if (i + 8 < m_shown.size()) Fetch(*m_shown[i + 8].widget);
    if (!IsNear(shown)) continue;
    m_list->SetPlacement(shown.placement);
    shown.widget->Draw(*m_list, shown.color);
  }
}

void PanelPicture::Collect(GameObject& object, const Placement& around, Color tint) {
  bool own = &object == m_object;
  if (!own) {
    // The walk ends at a running panel, which lists its own widgets. The alpha collected so far
    // goes with it, to be multiplied in by Gather.
    if (auto* inner = NextRunning<Panel>(object, nullptr)) return m_inner.push_back({inner, tint.a});
  }
  const Ref<ChangeMark>& mark = own ? m_own : m_below;
  // An inactive object gets the mark too, though nothing below it is visited.
  object.SetChangeMark(mark);
  if (!object.IsActive()) return;

  Placement placement = around;
  if (!own) {
    // The panel's own placement is left out here and applied to the whole list through
    // m_placement.
    placement = around * FlatPlacement(object.LocalPosition(), object.LocalRotation(), object.LocalScale());
  }
  for (auto* widget = NextRunning<Widget>(object, nullptr); widget; widget = NextRunning(object, widget)) {
    widget->m_mark = mark;
    tint = tint * widget->m_tint;
    Shown shown = {widget, placement, tint * widget->m_color};
    // A widget's alpha passes on to later widgets on the object and to its children, but the rest
    // of its own colour doesn't. With tints that leave alpha alone, 0.5 below 0.5 gives 0.25. At 0
    // the widget is left out, yet the walk goes on.
    tint.a = shown.color.a;
    if (tint.a > 0) m_shown.push_back(shown);
  }
  for (GameObject* child : object.ChildrenNow()) Collect(*child, placement, tint);
}

bool PanelPicture::IsNear(const Shown& shown) const {
  return !m_panel.IsClipping() || shown.placement.BoxOf(shown.widget->GetLocalRect()).Overlaps(m_near);
}

void PanelPicture::Gather(const PanelPicture* around, float alpha, const GameObject& camera,
                          std::vector<PanelPicture*>& all) {
  Ref<GameObject> object = m_panel.Owner();
  m_around = around;
  m_alpha = alpha * m_panel.GetAlpha();
  // Relies on the panel around having been gathered first, so that its order and alpha are those
  // of this pass.
  m_order = m_panel.GetOrderWithin(around ? around->m_order : Panel::Order());
  m_placement =
      FlatPlacement(object->Position() - camera.Position(), object->Rotation(), object->WorldScale());
  all.push_back(this);
  for (const Inner& inner : m_inner) {
    // A panel that stopped running since the walk has no picture and is skipped.
    if (inner.panel->m_picture) inner.panel->m_picture->Gather(this, m_alpha * inner.alpha, camera, all);
  }
}

std::pair<bool, bool> PanelPicture::FindCuts() const {
  constexpr float marks = 10;  // what sticks out of a cell
  Vec2 way = m_panel.GetFadingWay();
  if (way == Vec2() || !m_panel.IsClipping()) return {};
  auto along = [&](const Rect& area) {
    return way.x != 0 ? std::pair(area.x, area.Right()) : std::pair(area.y, area.Top());
  };
  auto [low, high] = along(m_panel.GetClipRegion());
  std::pair<bool, bool> isCut;
  for (const Shown& shown : m_shown) {
    auto [begin, end] = along(shown.placement.BoxOf(shown.widget->GetLocalRect()));
    // A widget must reach more than 10 units to both sides of the edge. With the edge at 0, one
    // from -5 to 80 isn't cut, one from -20 to 80 is.
    isCut.first |= begin < low - marks && end > low + marks;
    isCut.second |= begin < high - marks && end > high + marks;
  }
  return isCut;
}

// Towards an edge that cuts something it is drawn in narrow bands, each fainter than the one before.
void PanelPicture::AddTo(DrawList& whole) const {
  // The nearest with a cut edge, beginning with the panel itself, sets the bands. A panel inside a
  // fading list thus fades along with it.
  const PanelPicture* fading = this;
  while (fading && fading->m_isCut == std::pair(false, false)) fading = fading->m_around;
  PushClips(whole);
  auto add = [&](float alpha) {
    whole.SetPlacement(m_placement);
    whole.SetAlpha(m_alpha * alpha);
    whole.Add(m_list);
  };
  if (!fading) {
    add(1);
  } else {
    constexpr int bands = 8;
    constexpr float each = 3.5f;
    Rect view = fading->m_panel.GetClipRegion();
    bool isAcross = fading->m_panel.GetFadingWay().x != 0;
    float low = isAcross ? view.x : view.y, high = isAcross ? view.Right() : view.Top();
    auto addPart = [&](float from, float to, float alpha) {
      // The band is clipped in the fading panel's space; add then sets this panel's own placement
      // for its list.
      whole.SetPlacement(fading->m_placement);
      whole.PushClip(isAcross ? Rect{from, view.y, to - from, view.height}
                              : Rect{view.x, from, view.width, to - from});
      add(alpha);
      whole.PopClip();
    };
    // Each cut edge gets 8 bands of 3.5 units, 28 in all, with alpha from 0.0625 at the edge to
    // 0.9375. Low and high move inwards meanwhile, and what remains between them is drawn once at
    // full alpha.
    for (int i = 0; i < bands; ++i) {
      float alpha = (i + 0.5f) / bands;
      if (fading->m_isCut.first) addPart(low, low + each, alpha), low += each;
      if (fading->m_isCut.second) addPart(high - each, high, alpha), high -= each;
    }
    addPart(low, high, 1);
  }
  PopClips(whole);
}

void PanelPicture::PushClips(DrawList& list) const {
  // Outermost first, each region in its own panel's space.
  if (m_around) m_around->PushClips(list);
  if (!m_panel.IsClipping()) return;
  list.SetPlacement(m_placement);
  list.PushClip(m_panel.GetClipRegion());
}

void PanelPicture::PopClips(DrawList& list) const {
  // Must test the same condition as PushClips, so that each push is matched by one pop.
  if (m_panel.IsClipping()) list.PopClip();
  if (m_around) m_around->PopClips(list);
}

Ref<DrawList> PanelPicture::DrawAll(const Ref<GameObject>& camera) {
  Ref<DrawList> whole = Arrange(camera);
  if (!std::exchange(Running().isStale, false)) return whole;
  for (PanelPicture* picture : Running().pictures) {
    if (std::exchange(picture->m_isStale, false)) picture->Draw();
  }
  return whole;
}

// All but the lists of single panels, which take the most time.
Ref<DrawList> PanelPicture::Arrange(const Ref<GameObject>& camera) {
  static Ref<DrawList> whole = New<DrawList>();
  RunningPanels& running = Running();
  // A destroyed panel is still told to stop, but only at the end of the frame.
  auto isGone = [](const PanelPicture* picture) { return picture->m_panel.IsGone(); };
  bool moved = std::exchange(running.cameraSeen, camera->PlacementVersion()) != camera->PlacementVersion();
  // A destroyed panel is recognised first, so its owner is no longer asked for a placement.
  for (const PanelPicture* picture : running.outermost) moved |= isGone(picture) || picture->IsMoved();
  // What moves or changes within the outermost panels raises marks.
  bool marked = std::exchange(running.marksSeen, ChangeMark::raised) != ChangeMark::raised;
  if (!moved && !marked && !running.changed) return whole;

  bool changed = std::exchange(running.changed, false) || moved;
  // Pictures of destroyed panels go before the refresh, which would ask for their owners. The
  // removal forces a Compose, which also rebuilds the outermost list.
  changed |= std::erase_if(running.pictures, isGone) > 0;
  // Refresh is called for every picture, even when a change is already known, because it also
  // updates its lists and clears its marks.
  for (PanelPicture* picture : running.pictures) changed |= picture->Refresh();
  if (changed) Compose(*whole, *camera);
  return whole;
}

std::vector<PanelPicture::Part> PanelPicture::ListParts(const Ref<GameObject>& camera) {
  // Draw isn't called here, so stale lists stay marked for the next DrawAll.
  Arrange(camera);
  std::vector<PanelPicture*> pictures = Running().pictures;
  std::sort(pictures.begin(), pictures.end(),
            [](auto* a, auto* b) { return a->m_renderQueue < b->m_renderQueue; });
  std::vector<Part> parts;
  for (const PanelPicture* picture : pictures) {
    // Starts practically unbounded and shrinks to what this panel and each clipping one around it
    // have in common.
    Rect clip = {-1e6f, -1e6f, 2e6f, 2e6f};
    for (const PanelPicture* around = picture; around; around = around->m_around) {
      const Panel& panel = around->m_panel;
      if (panel.IsClipping()) clip = clip.Common(around->m_placement.BoxOf(panel.GetClipRegion()));
    }
    parts.push_back({&picture->m_panel, picture->m_placement, clip, picture->m_alpha, picture->m_shown});
  }
  return parts;
}

std::vector<PanelPicture::Drawn> PanelPicture::ListDrawn(const Ref<GameObject>& camera) {
  std::vector<Drawn> all;
  for (const Part& part : ListParts(camera)) {
    for (const Shown& shown : part.shown) {
      Placement placement = part.placement * shown.placement;
      Rect area = placement.BoxOf(shown.widget->GetLocalRect()).Common(part.clip);
      Color color = shown.color;
      color.a *= part.alpha;
      // Unlike in ListParts, what is wholly cut off is dropped.
      if (area.width > 0 && area.height > 0) all.push_back({shown.widget, placement, area, part.clip, color});
    }
  }
  return all;
}

Ref<DrawList> PanelPicture::SceneOver(const Ref<GameObject>& object) {
  Ref<Panel> panel = Panel::Above(object);
  return panel && panel->m_picture ? panel->m_picture->m_scene : nullptr;
}

void PanelPicture::Compose(DrawList& whole, const GameObject& camera) {
  std::vector<PanelPicture*>& outermost = Running().outermost;
  outermost.clear();
  for (PanelPicture* picture : Running().pictures) {
    if (!Panel::Above(picture->m_panel.Owner()->Parent())) outermost.push_back(picture);
  }
  std::sort(outermost.begin(), outermost.end(), [](const PanelPicture* a, const PanelPicture* b) {
    // The arguments are swapped: a goes first when b is the later in the tree.
    return IsLaterInTree(*b->m_panel.Owner(), *a->m_panel.Owner());
  });
  std::vector<PanelPicture*> all;
  for (PanelPicture* picture : outermost) picture->Gather(nullptr, 1, camera, all);
  // Gathering went in tree order, and a stable sort keeps it among panels of equal order.
  std::stable_sort(all.begin(), all.end(),
                   [](const PanelPicture* a, const PanelPicture* b) { return a->m_order < b->m_order; });

  whole.Clear();
  int queue = 3000;
  for (PanelPicture* picture : all) {
    // Gather has already passed the alpha on, so this hides the panel alone; those within are each
    // asked in turn.
    if (ShowsAlone::Hides(picture->m_panel)) picture->m_alpha = 0;
    picture->m_renderQueue = queue++;
    picture->AddTo(whole);
    whole.SetPlacement({});
    // Added right after the panel's own list, and so below the next panel's.
    whole.Add(picture->m_scene);
  }
}
