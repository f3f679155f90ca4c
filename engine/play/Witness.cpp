#include "engine/play/Witness.h"

#include <algorithm>
#include <regex>

#include "engine/audio/AudioSource.h"
#include "engine/draw/Looks.h"
#include "engine/play/Sight.h"
#include "engine/scene/World.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

std::vector<std::string>& Restless() {
  static auto* names = new std::vector<std::string>;
  return *names;
}
bool IsRestless(std::string_view name) {
  return std::ranges::any_of(Restless(), [&](auto& beginning) { return name.starts_with(beginning); });
}

std::string_view FirstWord(std::string_view line) {
  return line.substr(0, line.find(' '));
}

std::string NameOf(const GameObject& object) {
  return object.Name().Replace("(Clone)", "").String();
}

// What a line can hold. The time that is left says nothing, since it runs by itself, nor does a version's
// digest.
std::string InOneLine(const Text& text) {
  static const std::regex restless(
      "[0-9]+:[0-9][0-9]:[0-9][0-9]|[0-9]+時間[0-9]+分|([0-9]+分)?[0-9]+秒|[0-9a-f]{10}_[0-9]+_[0-9]+");
  return std::regex_replace(text.Replace("\r", "").Replace("\n", "/").Trim().String(), restless, "…");
}

// Whether it shows that it can't be pressed now.
bool IsDark(const GameObject& object) {
  Ref<Button> button = object.Get<Button>();
  if (button && button->GetState() == ButtonState::Disabled) return true;
  Ref<Sprite> sprite = object.First<Sprite>(true);
  if (!sprite) return false;
  bool isGrey = sprite->GetAtlas() && sprite->GetAtlas()->GetName().View().ends_with("_Gray");
  return isGrey || IsOff(LookName(sprite->GetSpriteName()));
}

// A touch on what covers the whole screen only keeps it from what lies below.
bool CanBeTouched(const GameObject& object) {
  Ref<BoxCollider2D> collider = object.Get<BoxCollider2D>();
  return collider && collider->IsRunning() && collider->GetSize().x < 1200;
}

struct Thing {
  std::string name, text;
  bool isButton;
  std::string Line() const { return text.empty() ? name : name + " " + text; }
};

// What can be read on an object and below it. What can be touched is one thing, and so is a cell of a list.
std::vector<Thing> See(const GameObject& object, bool isCell = false) {
  Ref<Panel> panel = object.Get<Panel>();
  Ref<Widget> widget = object.Get<Widget>();
  if (!object.IsActive() || (panel && panel->GetAlpha() <= 0) || (widget && widget->GetAlpha() <= 0))
    return {};
  std::vector<Thing> things;
  if (widget && widget->IsVisible()) {
    Text text = Sight::IsDot(*widget) ? "(!)" : Sight::TextOf(object);
    if (!text.IsEmpty()) things.push_back({NameOf(object), InOneLine(text), false});
  }
  bool isList = static_cast<bool>(object.Get<Layout>());
  for (const GameObject* child : object.ChildrenNow()) {
    for (Thing& thing : See(*child, isList)) things.push_back(std::move(thing));
  }
  bool isTouched = CanBeTouched(object) && Sight::IsShown(const_cast<GameObject*>(&object));
  bool isOne =
      isCell ? isTouched || things.size() > 1 : isTouched && std::ranges::none_of(things, &Thing::isButton);
  if (!isOne) return things;
  std::string all;
  for (const Thing& thing : things) {
    all += (all.empty() ? "" : " | ") + (thing.isButton ? thing.Line() : thing.text);
  }
  if (isTouched && IsDark(object)) all += " (dark)";
  Ref<Toggle> toggle = object.Get<Toggle>();
  if (toggle && toggle->GetValue()) all += " (on)";
  return {{NameOf(object), std::string(Trimmed(all)), isTouched}};
}

}  // namespace

void Witness::LeaveOut(std::vector<std::string> names) {
  Restless() = std::move(names);
}

Lines Witness::Heard() {
  Lines names;
  for (const Ref<GameObject>& root : World::Roots()) {
    for (const Ref<AudioSource>& source : root->All<AudioSource>(true)) {
      if (source->IsPlaying() && source->IsLooping()) names.push_back(source->GetClip()->GetName().String());
    }
  }
  std::sort(names.begin(), names.end());
  return names;
}

Lines Witness::Look() {
  Lines changes;
  for (const Text& line : Diary::Since(std::exchange(m_asked, Diary::Count()))) {
    if (!IsRestless(line)) changes.push_back("> " + line.String());
  }

  std::map<std::string, Lines> screens;
  if (Ref<UICamera> camera = UICamera::Main()) {
    for (const Ref<GameObject>& screen : camera->Owner()->Children()) {
      std::string name = NameOf(*screen);
      if (IsRestless(name)) continue;
      for (const Thing& thing : See(*screen)) screens[name].push_back(thing.Line());
    }
  }
  screens["Sounds"] = Heard();
  for (auto& [name, screen] : m_screens) {
    bool isOpen = screens.contains(name);
    if (std::exchange(screen.isOpen, isOpen) && !isOpen) changes.push_back(name + " closes");
  }
  for (auto& [name, lines] : screens) {
    Screen& screen = m_screens[name];
    bool opens = !std::exchange(screen.isOpen, true);
    std::vector<Difference> differences = Compare(screen.lines, lines);
    if (opens || !differences.empty()) changes.push_back(name + (opens ? " opens" : ""));
    for (const Difference& difference : differences) {
      for (const std::string& line : difference.was) {
        auto isOfIt = [&](const std::string& other) { return FirstWord(other) == FirstWord(line); };
        if (std::ranges::none_of(difference.is, isOfIt)) changes.push_back("  - " + line);
      }
      for (const std::string& line : difference.is) changes.push_back("  " + line);
    }
    screen.lines = lines;
  }
  return changes;
}
