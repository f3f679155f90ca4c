#include "engine/play/Blinks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <set>
#include <unordered_map>

#include "engine/base/Numbers.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/play/Watcher.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Tweener.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

// A widget in one frame, within its panel; a panel, on the screen; or the scene.
struct Glimpse {
  bool isThere = false;
  bool isSeen = false;    // else it is cut off, or something lies over it
  bool isPlayed = false;  // it comes with a clip or a tween, whose first step may be the longest
  Vec2 middle = {}, size = {};
  Color color = {};
  float fill = 1;
  Text content = "";
  const void* picture = nullptr;
  friend bool operator==(const Glimpse&, const Glimpse&) = default;
};

constexpr int frames = 4;  // from the one before the first to the second one after it
using Glimpses = std::array<Glimpse, frames>;

// False for a widget that only holds a place.
bool ReadInto(Glimpse& glimpse, const Widget& widget) {
  if (auto* sprite = dynamic_cast<const Sprite*>(&widget)) {
    glimpse.content = sprite->GetSpriteName();
    glimpse.fill = sprite->GetFill();
  } else if (auto* label = dynamic_cast<const Label*>(&widget)) {
    glimpse.content = label->GetText();
  } else if (auto* texture = dynamic_cast<const TextureWidget*>(&widget)) {
    glimpse.picture = texture->GetMainTexture().Raw();
    return true;
  }
  return glimpse.content.View().find_first_not_of(" \n") != std::string_view::npos;
}

constexpr float another = 1000;

// Texts that differ in their numbers alone are as far apart as these: what counts goes on in equal steps.
float WayBetween(const Text& one, const Text& other) {
  constexpr float nextNumber = 1;
  if (one == other) return 0;
  auto parts = [](const Text& text) {
    std::pair<std::string, std::vector<double>> all;
    for (std::string_view rest = text.View(); !rest.empty();) {
      std::size_t digits = std::min(rest.find_first_not_of("0123456789"), rest.size());
      if (digits) all.second.push_back(ParseFloat(rest.substr(0, digits)).value_or(0));
      all.first += digits ? '0' : rest[0];
      rest.remove_prefix(std::max<std::size_t>(digits, 1));
    }
    return all;
  };
  auto [words, numbers] = parts(one);
  auto [otherWords, otherNumbers] = parts(other);
  if (words != otherWords) return other.StartsWith(one) && !one.IsEmpty() ? 1 : another;  // it is being typed
  float way = 0;
  for (std::size_t i = 0; i < numbers.size(); ++i) {
    way = std::max(way, static_cast<float>(std::abs(numbers[i] - otherNumbers[i])));
  }
  return way > nextNumber ? way : 0;
}

// How far it is from one glimpse to the other; less than 1 isn't seen.
struct Trait {
  const char* otherwise;
  float (*way)(const Glimpse& one, const Glimpse& other);
};
constexpr Trait place = {"is elsewhere", [](const Glimpse& one, const Glimpse& other) {
                           return (one.middle - other.middle).Length() / 6;
                         }};
constexpr Trait size = {"has another size", [](const Glimpse& one, const Glimpse& other) {
                          Vec2 more = one.size - other.size;
                          return std::max(std::abs(more.x), std::abs(more.y)) / 6;
                        }};
constexpr Trait color = {
    "has another colour", [](const Glimpse& one, const Glimpse& other) {
      const Color &a = one.color, &b = other.color;
      return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b), std::abs(a.a - b.a)}) /
             0.35f;
    }};
constexpr Trait fill = {"is filled otherwise", [](const Glimpse& one, const Glimpse& other) {
                          return std::abs(one.fill - other.fill) / 0.1f;
                        }};
constexpr Trait content = {"shows something else", [](const Glimpse& one, const Glimpse& other) {
                             return one.picture == other.picture ? WayBetween(one.content, other.content)
                                                                 : another;
                           }};

// What moves, grows, fades or counts goes on in steps like the first one.
bool IsOnce(const Trait& trait, const Glimpses& glimpses) {
  const auto& [before, once, then, after] = glimpses;
  float jump = trait.way(once, then);
  bool isOnItsWay = before.isSeen && trait.way(before, then) > jump * 0.3f;
  return jump >= 1 && !isOnItsWay && (!after.isThere || trait.way(then, after) < jump * 0.25f);
}

bool IsPlayed(const Component& one) {
  for (Ref<GameObject> at = one.Owner(); at; at = at->Parent()) {
    for (const Ref<Component>& part : at->Components()) {
      if (!part || !part->IsRunning()) continue;
      auto clips = Cast<ClipPlayer>(part);
      if (Cast<Tweener>(part) || (clips && clips->IsPlaying())) return true;
    }
  }
  return false;
}

// A picture that fills the screen hides all that lies below; the lowest panel that doesn't.
std::size_t FindLowestSeen(const std::vector<PanelPicture::Part>& parts) {
  constexpr float hides = 0.7f;
  for (std::size_t i = parts.size(); i-- > 0;) {
    const PanelPicture::Part& part = parts[i];
    for (const auto& [widget, placement, tint] : part.shown) {
      if (tint.a * part.alpha < hides) continue;
      Rect area = (part.placement * placement).BoxOf(widget->GetLocalRect()).Common(part.clip);
      bool fills = area.width >= UIRoot::Width - 1 && area.height >= UIRoot::Height - 1;
      Glimpse glimpse;
      if (fills && ReadInto(glimpse, *widget)) return i;
    }
  }
  return 0;
}

class Flicker : public Shared {
 public:
  void Look();
  void NotePress(Ref<GameObject>) { m_pressedAt = m_frame + 1; }  // it is looked at after that
  std::vector<Judge::Finding> Take(const Text& line);

 private:
  struct Track {
    Ref<Shared> holds;  // so that no other one takes its address
    Glimpses glimpses;  // the last one is of this frame
    std::int64_t notedAt = 0, changedAt = 0;
  };
  struct Blink {
    Ref<GameObject> object;  // what blinked, or all of that lies in
    Text detail = "";
  };

  void LookAt(const PanelPicture::Part& part, bool isCovered);
  void LookAtScene(bool isCovered);
  void Note(const Component& one, const Glimpse& glimpse);
  void Add(Track& track, const Glimpse& glimpse) const;
  bool Stands(const Track& track) const { return m_frame - track.changedAt >= frames; }  // all are alike
  void JudgeAll();
  const char* FindFault(const Component& one, const Glimpses& glimpses) const;
  void Tell(const Component& one, const char* what, const Glimpses& glimpses);

  std::int64_t m_frame = 0, m_quietSince = 0, m_pressedAt = 0, m_setAt = 0;
  std::uint64_t m_marks = 0;  // that were raised by the last frame
  std::unordered_map<const Component*, Track> m_tracks;
  Vec3 m_point;                           // of the scene
  Vec2 m_way;                             // that it has gone over the screen
  std::array<Vec2, frames> m_ways;        // until each of the last frames
  std::map<std::string, Blink> m_blinks;  // of this frame, by screen and kind
  std::set<std::string> m_told;
  std::vector<Judge::Finding> m_findings;
};

void Flicker::Look() {
  ++m_frame;
  Ref<UICamera> camera = UICamera::Main();
  if (!camera) return;
  if (std::exchange(m_marks, ChangeMark::raised) != ChangeMark::raised) m_quietSince = m_frame;
  if (m_frame - m_quietSince > frames) return;
  auto parts = PanelPicture::ListParts(camera->Owner());
  std::size_t lowest = FindLowestSeen(parts);
  LookAtScene(lowest > 0);
  for (std::size_t i = 0; i < parts.size(); ++i) LookAt(parts[i], i < lowest);
  JudgeAll();
}

// A point that lay at that place of the screen in the last frame tells how the camera has moved since.
void Flicker::LookAtScene(bool isCovered) {
  constexpr Vec3 there = {400, 200, 10};
  if (Ref<Camera> camera = Camera::Main()) {
    m_way = m_way + (camera->WorldToScreen(m_point) - there).XY();
    m_point = camera->ScreenToWorld(there);
    Note(*camera, {.isThere = true, .isSeen = !isCovered, .middle = m_way});
  }
  std::ranges::rotate(m_ways, m_ways.begin() + 1);
  m_ways.back() = m_way;
}

void Flicker::LookAt(const PanelPicture::Part& part, bool isCovered) {
  constexpr float faint = 0.1f, smallest = 4;
  constexpr Rect screen = {-UIRoot::Width / 2, -UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
  if (part.alpha < faint) return;
  bool isSeen = false;
  for (const auto& [widget, placement, tint] : part.shown) {
    Rect area = placement.BoxOf(widget->GetLocalRect());
    Rect seen = part.placement.BoxOf(area).Common(part.clip).Common(screen);
    Glimpse glimpse = {.isThere = true,
                       .isSeen = !isCovered && std::min(seen.width, seen.height) > smallest,
                       .middle = area.Centre(),
                       .size = area.Size(),
                       .color = {tint.r, tint.g, tint.b, tint.a * part.alpha}};
    isSeen |= glimpse.isSeen;
    if (glimpse.color.a >= faint && ReadInto(glimpse, *widget)) Note(*widget, glimpse);
  }
  Vec2 scale = {part.placement.x.Length(), part.placement.y.Length()};
  Note(*part.panel, {.isThere = true,
                     .isSeen = isSeen,
                     .middle = part.placement.origin,
                     .size = scale * 100,
                     .color = {1, 1, 1, part.alpha}});
}

void Flicker::Note(const Component& one, const Glimpse& glimpse) {
  Track& track = m_tracks[&one];
  if (!track.holds) track.holds = Ref<Shared>(const_cast<Component*>(&one));
  if (std::exchange(track.notedAt, m_frame) == m_frame) return;
  bool comes = glimpse.isSeen && !track.glimpses.back().isSeen;
  Add(track, glimpse);
  if (comes) track.glimpses.back().isPlayed = IsPlayed(one);
}

void Flicker::Add(Track& track, const Glimpse& glimpse) const {
  if (!(glimpse == track.glimpses.back())) track.changedAt = m_frame;
  if (Stands(track)) return;
  std::ranges::rotate(track.glimpses, track.glimpses.begin() + 1);
  track.glimpses.back() = glimpse;
}

// A script's finger is quick: what is there while it presses, or changes by a touch right after something was
// to be seen, would last. What a script sets comes to pass from one frame to the next.
void Flicker::JudgeAll() {
  constexpr int settles = 30;  // frames
  const std::int64_t first = m_frame - 2;
  bool isByScript = m_pressedAt >= first || m_frame - m_setAt < settles;
  for (auto at = m_tracks.begin(); at != m_tracks.end();) {
    auto& [one, track] = *at;
    if (track.notedAt != m_frame) Add(track, {});
    bool stands = Stands(track);
    const char* fault = stands || one->IsGone() || isByScript ? nullptr : FindFault(*one, track.glimpses);
    if (fault) Tell(*one, fault, track.glimpses);
    at = stands && !track.glimpses.back().isThere ? m_tracks.erase(at) : std::next(at);
  }
  for (auto& [screenAndKind, blink] : std::exchange(m_blinks, {})) {
    Judge::Finding finding = {Judge::PlaceOf(blink.object), blink.detail};
    if (!Watcher::IsRight(finding) && m_told.insert(finding.where.String() + screenAndKind).second)
      m_findings.push_back(finding);
  }
}

const char* Flicker::FindFault(const Component& one, const Glimpses& glimpses) const {
  constexpr float clear = 0.35f;
  const auto& [before, once, then, after] = glimpses;
  if (!before.isThere && once.isSeen && !then.isThere) return once.color.a > clear ? "is there" : nullptr;
  if (before.isSeen && !once.isThere && then.isSeen && !IsPlayed(one))
    return std::min(before.color.a, then.color.a) > clear ? "is away" : nullptr;
  if (!once.isSeen || !then.isSeen || (before.isSeen ? IsPlayed(one) : once.isPlayed)) return nullptr;
  if (IsOnce(color, glimpses)) return color.otherwise;
  if (once.color.a <= clear) return nullptr;  // nobody reads it yet
  // What stands over somebody in the scene goes with him, also where a blow shakes the camera. A text that
  // counts grows on both sides.
  bool isScene = dynamic_cast<const Camera*>(&one), isText = dynamic_cast<const Label*>(&one);
  bool goesWithScene = (m_ways[1] - m_ways[2]).Length() > 1;
  bool mayMove = isScene ? !before.isSeen : !goesWithScene && !(isText && once.content != then.content);
  if (mayMove && IsOnce(place, glimpses)) return place.otherwise;
  if (mayMove && IsOnce(size, glimpses)) return size.otherwise;
  for (const Trait* trait : {&fill, &content}) {
    if (IsOnce(*trait, glimpses)) return trait->otherwise;
  }
  return nullptr;
}

// What blinks together is told once.
void Flicker::Tell(const Component& one, const char* what, const Glimpses& glimpses) {
  auto tell = [](const Glimpse& glimpse) {
    auto& [isThere, isSeen, isPlayed, middle, extent, tint, filled, shows, picture] = glimpse;
    return Str(std::lround(middle.x), ",", std::lround(middle.y), " ", std::lround(extent.x), "x",
               std::lround(extent.y), " ", std::lround(tint.a * 100), "% \"", shows, "\"");
  };
  Text screen = UICamera::ScreenOf(one.Owner())->Name();
  auto [blink, isNew] = m_blinks.try_emplace(Str(screen, " ", what).String(), Blink{one.Owner()});
  Ref<GameObject>& common = blink->second.object;
  while (!one.Owner()->IsBelow(common)) common = common->Parent();
  if (isNew)
    blink->second.detail = Str(what, " for one frame: ", tell(glimpses[1]), ", then ", tell(glimpses[2]));
}

std::vector<Judge::Finding> Flicker::Take(const Text& line) {
  auto findings = std::exchange(m_findings, {});
  if (line.StartsWith("do ")) m_setAt = m_frame, findings.clear();
  return findings;
}

const Ref<Flicker>& Watched() {
  static const Ref<Flicker> flicker = New<Flicker>();
  return flicker;
}

}  // namespace

void Blinks::Begin() {
  World::On(Phase::Draw, [] { Watched()->Look(); });
  UICamera::presses.Add({Watched(), &Flicker::NotePress});
}

std::vector<Judge::Finding> Blinks::Take(const Text& line) {
  return Watched()->Take(line);
}
