/*
 * Plays one step, waits until the screen has come to rest and hands the result to the judges.
 * Watch() calls each judge's Before(), runs the step, lets Settle() compare glances at what is
 * drawn, then gives each judge the same Moment and gathers its findings, less the known
 * exceptions. A glance maps each widget to two hashes, one of what it says and one of its place
 * and colour. m_looks carries the last glance over to the next step, where it is the state before.
 */
#include "engine/play/Watcher.h"

#include <algorithm>
#include <cmath>

#include "engine/play/Blinks.h"
#include "engine/play/Player.h"
#include "engine/play/Sight.h"
#include "engine/play/Touchable.h"
#include "engine/scene/Scenes.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"

namespace {

constexpr double glance = 0.1, patience = 1.5, longest = 4;  // seconds
constexpr int standing = 3;                                  // glances at the same things

struct {
  const char* home = "";
  const char* toast = "";  // says the same again without looking any different
  std::vector<Watcher::Exception> exceptions;
} known;

std::size_t Mix(std::size_t hash, std::size_t more) {
  return (hash ^ more) * 1099511628211u;
}
// Steps of three hide small tremors: 8 and 10 both give 3, 11 gives 4. Callers scale up what is
// finer, so that a colour times 30 counts in tenths.
std::size_t Rounded(float value) {
  return static_cast<std::size_t>(std::lround(value / 3));
}

std::size_t ContentOf(const Widget& widget) {
  std::hash<std::string_view> hash;
  if (auto* label = dynamic_cast<const Label*>(&widget)) return hash(label->GetText());
  if (auto* picture = dynamic_cast<const TextureWidget*>(&widget)) {
    return std::hash<const void*>()(picture->GetMainTexture().Raw());
  }
  auto* sprite = dynamic_cast<const Sprite*>(&widget);
  return sprite ? Mix(hash(sprite->GetSpriteName()), Rounded(sprite->GetFill() * 60)) : 0;
}

std::size_t SceneNow() {
  std::size_t scene = std::hash<std::string_view>()(Scenes::LoadedName());
  Ref<Camera> camera = Camera::Main();
  if (!camera) return scene;
  Vec3 at = camera->Owner()->Position() * 10, way = camera->Owner()->Forward() * 100;
  for (float part : {at.x, at.y, at.z, way.x, way.y, way.z}) scene = Mix(scene, Rounded(part));
  return scene;
}

Drawn DrawnNow() {
  Ref<UICamera> camera = UICamera::Main();
  return camera ? PanelPicture::ListDrawn(camera->Owner()) : Drawn();
}

}  // namespace

Watcher::Watcher(Player& player) : m_player(player), m_looks(TakeLooks(DrawnNow())) {
  for (Judge::Maker make : Judge::Makers()) m_judges.push_back(make());
}

void Watcher::Know(const char* home, const char* toast, std::vector<Exception> exceptions) {
  known = {home, toast, std::move(exceptions)};
}

bool Watcher::IsRight(const Judge::Finding& finding) {
  return std::ranges::any_of(known.exceptions, [&](const Watcher::Exception& exception) {
    return finding.where.Contains(exception.where) && finding.what.Contains(exception.what);
  });
}

Watcher::Looks Watcher::TakeLooks(const Drawn& drawn) {
  Looks looks;
  for (const PanelPicture::Drawn& seen : drawn) {
    if (seen.color.a < 0.05f) continue;
    std::size_t place = 0;
    for (float part : {seen.area.x, seen.area.y, seen.area.width, seen.area.height, seen.color.r * 30,
                       seen.color.g * 30, seen.color.b * 30, seen.color.a * 30}) {
      place = Mix(place, Rounded(part));
    }
    looks[seen.widget] = {ContentOf(*seen.widget), place};
  }
  // The scene is entered under null, apart from the widgets. Its camera counts as content, so that
  // a moving view is noticed even when places are left out.
  looks[nullptr] = {SceneNow(), 0};
  return looks;
}

// What changes between two glances while nobody does anything is restless, and says nothing.
bool Watcher::HasChanged(const Looks& before, const Looks& now, bool places) const {
  if (before.size() != now.size()) return true;
  return std::ranges::any_of(now, [&](auto& one) {
    auto there = before.find(one.first);
    if (there == before.end()) return true;
    bool isSame = places ? there->second == one.second : there->second.content == one.second.content;
    return !isSame && !m_restless.contains(one.first);
  });
}

// A pressed button gives way and comes back, so that places count only in the end.
bool Watcher::Settle() {
  // The old glance is from the end of the step before, or from the constructor, since the play has
  // already run when this is called.
  const Looks before = std::exchange(m_looks, TakeLooks(DrawnNow()));
  bool answered = HasChanged(before, m_looks, false);
  int same = 0;
  for (double waited = 0; waited < longest; waited += glance) {
    m_player.Wait(glance);
    Looks now = TakeLooks(DrawnNow());
    answered = answered || HasChanged(before, now, false);
    // The count starts anew whenever widgets come or go, and what was restless until then is
    // forgotten with it. A widget that only looks different doesn't stop the count; it is noted as
    // restless.
    if (same == 0) m_restless.clear();
    bool stands = now.size() == m_looks.size();
    for (auto& [widget, look] : now) {
      auto there = m_looks.find(widget);
      if (there == m_looks.end()) {
        stands = false;
      } else if (there->second != look) {
        m_restless.insert(widget);
      }
    }
    same = stands ? same + 1 : 0;
    m_looks = std::move(now);
    // An answered step can end after three glances, 0.3 seconds. One without an answer gets about
    // 1.5 before it is given up, and a screen where widgets keep coming and going is left after
    // about 4.
    if (same >= standing && (answered || waited >= patience)) break;
  }
  return answered || HasChanged(before, m_looks, true) || !Sight::Find(known.toast).empty();
}

std::vector<Judge::Finding> Watcher::Watch(const Text& step, const std::function<void()>& play) {
  for (auto& judge : m_judges) judge->Before(step);
  play();
  bool answered = Settle();
  Drawn drawn = DrawnNow();
  std::size_t look = SceneNow();
  // Unlike the glances, this hash takes no places of widgets, so a screen where they only moved
  // counts as the one judged last.
  for (const PanelPicture::Drawn& seen : drawn) {
    look = Mix(Mix(look, reinterpret_cast<std::size_t>(seen.widget)), ContentOf(*seen.widget));
  }
  std::vector<Touchable> touchables = Touchable::FindAll();
  // FindAll() puts the topmost last, so the last one's screen is the one in front.
  Text screen = touchables.empty() ? Text("") : touchables.back().screen;
  Moment moment = {step,  answered,  std::exchange(m_judged, look) != look, screen, screen == known.home,
                   drawn, m_restless};
  std::vector<Judge::Finding> findings = Blinks::Take(step);
  for (auto& judge : m_judges) {
    judge->After(moment);
    for (Judge::Finding& finding : judge->Take()) {
      if (!IsRight(finding)) findings.push_back(std::move(finding));
    }
  }
  return findings;
}
