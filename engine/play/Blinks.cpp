#include "engine/play/Blinks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <set>
#include <unordered_map>

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

// How a widget, or a whole panel, looks in one frame.
struct BlinkLook {
  bool isThere = false;
  bool isSeen = false;  // else it is cut off, or something lies over it
  Vec2 middle, size;    // within its panel
  Color color;
  float fill = 1;
  Text content = "";
};

// Of a widget that says or shows something; none when it has no look of its own.
Text ContentOfWidget(const Widget& widget) {
  if (auto* label = dynamic_cast<const Label*>(&widget)) return label->GetText().Trim();
  if (auto* sprite = dynamic_cast<const Sprite*>(&widget)) return sprite->GetSpriteName();
  if (auto* picture = dynamic_cast<const TextureWidget*>(&widget)) {
    return Str("picture ", reinterpret_cast<std::size_t>(picture->GetMainTexture().Raw()));
  }
  return "";
}

// Texts like "56秒" and "55秒": what counts goes on in such steps.
bool IsNextNumber(const Text& a, const Text& b) {
  std::string_view from = a.View(), to = b.View();
  auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
  int change = 0;
  while (!from.empty() && !to.empty()) {
    if (isDigit(from[0]) && isDigit(to[0])) {
      std::size_t one = 0, other = 0;
      double before = std::stod(std::string(from), &one), after = std::stod(std::string(to), &other);
      if (std::abs(before - after) > 1) ++change;
      from.remove_prefix(one);
      to.remove_prefix(other);
    } else if (from[0] != to[0]) {
      return false;
    } else {
      from.remove_prefix(1);
      to.remove_prefix(1);
    }
  }
  return from.empty() && to.empty() && change == 0;
}

// How far it is from one look to the other; 1 can be seen.
struct Trait {
  const char* what;
  float (*way)(const BlinkLook& a, const BlinkLook& b);
};
constexpr Trait traits[] = {
    {"is elsewhere",
     [](const BlinkLook& a, const BlinkLook& b) { return (a.middle - b.middle).Length() / 6; }},
    {"has another size",
     [](const BlinkLook& a, const BlinkLook& b) {
       return std::max(std::abs(a.size.x - b.size.x), std::abs(a.size.y - b.size.y)) / 6;
     }},
    {"has another colour",
     [](const BlinkLook& a, const BlinkLook& b) {
       return std::max({std::abs(a.color.r - b.color.r), std::abs(a.color.g - b.color.g),
                        std::abs(a.color.b - b.color.b), std::abs(a.color.a - b.color.a)}) /
              0.35f;
     }},
    {"is filled otherwise",
     [](const BlinkLook& a, const BlinkLook& b) { return std::abs(a.fill - b.fill) / 0.1f; }},
    {"shows something else",
     [](const BlinkLook& a, const BlinkLook& b) {
       if (a.content == b.content || IsNextNumber(a.content, b.content)) return 0.f;
       return b.content.StartsWith(a.content) && !a.content.IsEmpty() ? 1.f : 100.f;
     }},
};

constexpr int kept = 4;  // frames
using Looks = std::array<BlinkLook, kept>;

// What moves, grows, fades or counts goes on in steps like the first one.
bool IsOnce(const Trait& trait, const Looks& looks) {
  const auto& [before, once, then, after] = looks;
  float jump = trait.way(once, then);
  if (jump < 1 || (before.isSeen && trait.way(before, then) > jump * 0.3f)) return false;
  return !after.isThere || trait.way(then, after) < jump * 0.4f;
}

struct Track {
  Ref<Shared> holds;  // so that no other one takes its address
  Looks looks;        // the last one is of this frame
  std::int64_t seen = 0;
};

struct Blink {
  Ref<GameObject> object;
  Text detail;
  int count = 1;
};

class Frames {
 public:
  void Look();
  std::vector<Judge::Finding> Take() { return std::exchange(m_findings, {}); }
  void NotePress(const Ref<GameObject>& object) {
    m_pressed = object;
    m_pressedAt = m_frame;
  }

 private:
  void LookAt(const PanelPicture::Part& part, bool isCovered);
  void Note(const Component& one, BlinkLook look);
  void JudgeLooks(const Component& one, const Looks& looks);
  void Tell(const Component& one, const char* what, const Text& detail);
  void Sum();
  void FollowScene(bool isCovered);

  std::unordered_map<const Component*, Track> m_tracks;
  std::map<std::pair<std::string, std::string>, Blink> m_blinks;  // in this frame, by screen and kind
  std::set<std::string> m_told;
  std::vector<Judge::Finding> m_findings;
  std::int64_t m_frame = 0, m_pressedAt = -100;
  std::uint64_t m_marks = 0;
  int m_quiet = 0;
  Ref<GameObject> m_pressed;
  Vec3 m_point;                     // in the scene
  Vec2 m_scene;                     // how far it has moved over the screen
  std::array<Vec2, kept> m_scenes;  // in the last frames
};

// A point that lay there in the last frame tells how the camera has moved since.
void Frames::FollowScene(bool isCovered) {
  constexpr Vec3 there = {400, 200, 10};
  Ref<Camera> camera = Camera::Main();
  if (camera) {
    m_scene = m_scene + (camera->WorldToScreen(m_point) - there).XY();
    m_point = camera->ScreenToWorld(there);
    Note(*camera, {true, !isCovered, m_scene, {}, {}, 1, ""});
  }
  std::ranges::rotate(m_scenes, m_scenes.begin() + 1);
  m_scenes.back() = m_scene;
}

void Frames::Note(const Component& one, BlinkLook look) {
  Track& track = m_tracks[&one];
  if (!track.holds) track.holds = Ref<Shared>(const_cast<Component*>(&one));
  if (std::exchange(track.seen, m_frame) == m_frame) return;
  std::ranges::rotate(track.looks, track.looks.begin() + 1);
  track.looks.back() = std::move(look);
}

void Frames::LookAt(const PanelPicture::Part& part, bool isCovered) {
  constexpr float faint = 0.1f;
  if (part.alpha < faint || part.shown.empty()) return;
  Note(*part.panel, {true,
                     !isCovered,
                     part.placement.origin,
                     {part.placement.x.Length() * 100, part.placement.y.Length() * 100},
                     {},
                     1,
                     ""});
  for (const auto& [widget, placement, color] : part.shown) {
    if (color.a * part.alpha < faint) continue;
    Text content = ContentOfWidget(*widget);
    if (content.IsEmpty()) continue;
    Rect area = placement.BoxOf(widget->GetLocalRect());
    Rect seen = part.placement.BoxOf(area).Common(part.clip);
    auto* sprite = dynamic_cast<const Sprite*>(widget);
    Note(*widget, {true,
                   !isCovered && seen.width > 4 && seen.height > 4,
                   area.Centre(),
                   area.Size(),
                   {color.r, color.g, color.b, color.a * part.alpha},
                   sprite ? sprite->GetFill() : 1,
                   content});
  }
}

// A picture that fills the screen hides all that lies below.
std::size_t FindLowestSeen(const std::vector<PanelPicture::Part>& parts) {
  for (std::size_t i = parts.size(); i-- > 0;) {
    if (parts[i].alpha < 1) continue;
    for (const auto& [widget, placement, color] : parts[i].shown) {
      if (color.a < 1 || dynamic_cast<const Label*>(widget) || ContentOfWidget(*widget).IsEmpty()) continue;
      Rect area = (parts[i].placement * placement).BoxOf(widget->GetLocalRect()).Common(parts[i].clip);
      if (area.width >= UIRoot::Width - 1 && area.height >= UIRoot::Height - 1) return i;
    }
  }
  return 0;
}

void Frames::Look() {
  ++m_frame;
  Ref<UICamera> camera = UICamera::Main();
  if (!camera) return;
  bool isSame = std::exchange(m_marks, ChangeMark::raised) == ChangeMark::raised;
  m_quiet = isSame ? m_quiet + 1 : 0;
  if (m_quiet > kept) return;
  auto parts = PanelPicture::ListParts(camera->Owner());
  std::size_t lowest = FindLowestSeen(parts);
  FollowScene(lowest > 0);
  for (std::size_t i = 0; i < parts.size(); ++i) LookAt(parts[i], i < lowest);
  for (auto at = m_tracks.begin(); at != m_tracks.end();) {
    if (at->second.seen != m_frame) {
      std::ranges::rotate(at->second.looks, at->second.looks.begin() + 1);
      at->second.looks.back() = {};
    }
    JudgeLooks(*at->first, at->second.looks);
    bool isGone = std::ranges::none_of(at->second.looks, &BlinkLook::isThere);
    at = isGone ? m_tracks.erase(at) : std::next(at);
  }
  Sum();
}

Text Told(const BlinkLook& look) {
  return Str(std::lround(look.middle.x), ",", std::lround(look.middle.y), " ", std::lround(look.size.x), "x",
             std::lround(look.size.y), " ", std::lround(look.color.a * 100), "% ",
             std::lround(look.fill * 100), "% \"", look.content, "\"");
}

void Frames::JudgeLooks(const Component& one, const Looks& looks) {
  const auto& [before, once, then, after] = looks;
  if (one.IsGone()) return;
  if (m_frame - m_pressedAt < 6 && m_pressed && one.Owner()->IsBelow(m_pressed)) return;
  constexpr float seenAtOnce = 0.35f;
  bool isClear = once.color.a > seenAtOnce,
       wasClear = before.color.a > seenAtOnce && then.color.a > seenAtOnce;
  if (!before.isThere && once.isSeen && !then.isThere && isClear) Tell(one, "is there", Told(once));
  if (before.isSeen && !once.isThere && then.isSeen && wasClear) Tell(one, "is away", Told(before));
  if (!once.isSeen || !then.isSeen) return;
  // What stands over somebody in the scene goes with him, as when a blow shakes the camera.
  bool isMoved = (m_scenes[1] - m_scenes[2]).Length() > 1, isScene = dynamic_cast<const Camera*>(&one);
  if (isScene && before.isSeen) return;
  for (const Trait& trait : traits) {
    if (isMoved && !isScene && &trait == traits) continue;
    if (IsOnce(trait, looks)) return Tell(one, trait.what, Str(Told(once), " > ", Told(then)));
  }
}

void Frames::Tell(const Component& one, const char* what, const Text& detail) {
  Text screen = UICamera::ScreenOf(one.Owner())->Name();
  auto [blink, isNew] = m_blinks.try_emplace({screen.String(), what}, Blink{one.Owner(), detail});
  if (isNew) return;
  ++blink->second.count;
  while (!one.Owner()->IsBelow(blink->second.object)) blink->second.object = blink->second.object->Parent();
}

void Frames::Sum() {
  for (auto& [key, blink] : std::exchange(m_blinks, {})) {
    Text place = Judge::PlaceOf(blink.object);
    if (!m_told.insert(Str(place, key.second).String()).second) continue;
    m_findings.push_back(
        {place, Str(key.second, " for one frame: ", blink.detail, " x", blink.count, " @", m_frame - 2)});
  }
}

Frames& Followed() {
  static Frames frames;
  return frames;
}

struct Presses : Shared {
  void Note(Ref<GameObject> object) { Followed().NotePress(object); }
};

}  // namespace

void Blinks::Begin() {
  World::On(Phase::Draw, [] { Followed().Look(); });
  static Ref<Presses> presses = New<Presses>();
  UICamera::presses.Add({presses, &Presses::Note});
}

std::vector<Judge::Finding> Blinks::Take() {
  return Followed().Take();
}
