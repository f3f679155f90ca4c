/*
 * Turns the UI into lines of text and tells what has changed since the last look. See() goes down
 * a tree and folds what belongs to one button or list cell into one SeenThing, SeeScreen() adds
 * the pictures that belong to none, and Look() compares each screen's lines with those kept in
 * m_screens. Pictures are compared apart, by CompareLooks(), for things whose line stayed the
 * same. LeaveOut() sets the patterns and the home screen's name that the rest goes by, so it has
 * to come before the first look.
 */
#include "engine/play/Witness.h"

#include <algorithm>
#include <regex>

#include "engine/audio/AudioSource.h"
#include "engine/draw/Looks.h"
#include "engine/play/Sight.h"
#include "engine/play/Touchable.h"
#include "engine/play/Used.h"
#include "engine/scene/World.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ShowsAlone.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"

namespace {

std::vector<std::string>& Restless() {
  static auto* names = new std::vector<std::string>;
  return *names;
}
bool IsRestless(std::string_view name) {
  return std::ranges::any_of(Restless(), [&](auto& pattern) { return Sight::IsLike(name, pattern); });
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
  // Line breaks become "/" so that one thing stays one line. With times replaced, "Ends 1:02:03"
  // and "Ends 1:02:02" both read "Ends …", and no change is told each second.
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

std::string& Home() {
  static auto* name = new std::string;
  return *name;
}

// " [star*3 lock]": so many side by side.
std::string Counted(const Lines& signs) {
  std::string all;
  for (auto sign = signs.begin(); sign != signs.end();) {
    // Only equal neighbours are counted together, which keeps the order: star, star, lock, star
    // gives " [star*2 lock star]".
    auto next = std::find_if(sign, signs.end(), [&](auto& other) { return other != *sign; });
    all += (all.empty() ? " [" : " ") + *sign + (next - sign > 1 ? "*" + std::to_string(next - sign) : "");
    sign = next;
  }
  return all.empty() ? all : all + "]";
}
// What is gone is still known by its words.
std::string WithoutSigns(const std::string& line) {
  return line.substr(0, line.find(" ["));
}

struct SeenThing {
  const GameObject* object;
  std::string name, text;
  bool isButton;
  Lines signs = {}, pictures = {};  // pictures that tell something, and the others
  // Such a thing has at most pictures that tell nothing. It gets no line of its own, but Look()
  // still hands it to CompareLooks().
  bool IsSurface() const { return !isButton && text.empty() && signs.empty(); }
  std::string Line() const { return (text.empty() ? name : name + " " + text) + Counted(signs); }
};
struct SeenPicture {
  const GameObject* object;
  std::string name;
  bool isSign;
};

// What can be read on an object and below it. What can be touched is one thing, and so is a cell of a list.
// Pictures that belong to none go to `alone`.
std::vector<SeenThing> See(const GameObject& object, std::vector<SeenPicture>& alone, bool isCell = false) {
  Ref<Panel> panel = object.Get<Panel>();
  Ref<Widget> widget = object.Get<Widget>();
  bool isHidden = panel && ShowsAlone::Hides(*panel);
  bool isClear = isHidden || (panel && panel->GetAlpha() <= 0) || (widget && widget->GetAlpha() <= 0);
  // What is left out here takes everything below it along, since its children are not visited.
  if (!object.IsActive() || isClear || IsRestless(object.Name())) return {};
  std::vector<SeenThing> things;
  // Marks where this object's part of the list begins; what stands before it was found elsewhere
  // and must stay as it is.
  std::size_t before = alone.size();
  if (widget && widget->IsVisible()) {
    bool isDot = Sight::IsDot(*widget);
    Text text = isDot ? "(!)" : Sight::TextOf(object);
    if (!text.IsEmpty()) things.push_back({&object, NameOf(object), InOneLine(text), false});
    Ref<Sprite> sprite = isDot ? nullptr : object.Get<Sprite>();
    if (sprite && !sprite->GetSpriteName().IsEmpty()) {
      Text picture = sprite->GetSpriteName();
      alone.push_back({&object, picture.String(), IsSign(picture, sprite->GetLocalRect().Size())});
    }
  }
  bool isList = static_cast<bool>(object.Get<Layout>());
  for (const GameObject* child : object.ChildrenNow()) {
    for (SeenThing& thing : See(*child, alone, isList)) things.push_back(std::move(thing));
  }
  bool isTouched = CanBeTouched(object) && Sight::IsShown(const_cast<GameObject*>(&object));
  // Reading a screen thus also notes in Used which buttons were shown.
  if (isTouched && Touchable::Answers(object)) Used::Show(object);
  // A cell becomes one thing when it can be touched or holds several things. Anywhere else it
  // takes a touchable object without a button inside, so that a window which takes touches doesn't
  // swallow its own buttons.
  bool isOne = isCell ? isTouched || things.size() > 1
                      : isTouched && std::ranges::none_of(things, &SeenThing::isButton);
  if (!isOne) return things;
  SeenThing one = {&object, NameOf(object), "", isTouched};
  for (SeenThing& thing : things) {
    one.signs.insert(one.signs.end(), thing.signs.begin(), thing.signs.end());
    one.pictures.insert(one.pictures.end(), thing.pictures.begin(), thing.pictures.end());
    // The signs have gone up to the whole; left here, Line() would write them into the text a
    // second time.
    thing.signs.clear();
    one.text += (one.text.empty() ? "" : " | ") + (thing.isButton ? thing.Line() : thing.text);
  }
  if (isTouched && IsDark(object)) one.text += " (dark)";
  Ref<Toggle> toggle = object.Get<Toggle>();
  if (toggle && toggle->GetValue()) one.text += " (on)";
  one.text = Trimmed(one.text);
  for (std::size_t i = before; i < alone.size(); ++i) {
    const SeenPicture& picture = alone[i];
    // A button's own picture is no sign and goes with the others, while that of a cell may be one.
    bool isFace = picture.object == &object && !isCell;  // which a button's name tells
    if (picture.isSign && !isFace) {
      one.signs.push_back(picture.name);
    } else {
      one.pictures.push_back(NameOf(*picture.object) + " " + picture.name);
    }
  }
  // These pictures have found their owner, so an object further up can't claim them again.
  alone.resize(before);
  return {one};
}

// Signs that belong to no thing are one for all that lie side by side.
std::vector<SeenThing> SeeScreen(const GameObject& screen) {
  std::vector<SeenPicture> alone;
  std::vector<SeenThing> things = See(screen, alone), wordless;
  for (const SeenPicture& picture : alone) {
    // A sign is filed under its parent, so that three stars in a row end as one thing with "
    // [star*3]". Any other picture stands under its own object.
    const GameObject* object = picture.isSign ? &*picture.object->Parent() : picture.object;
    auto beside = std::ranges::find(wordless, object, &SeenThing::object);
    if (beside == wordless.end()) beside = wordless.insert(beside, {object, NameOf(*object), "", false});
    (picture.isSign ? beside->signs : beside->pictures).push_back(picture.name);
  }
  std::ranges::move(wordless, std::back_inserter(things));
  return things;
}

}  // namespace

void Witness::LeaveOut(std::vector<std::string> patterns, std::string home) {
  Restless() = std::move(patterns);
  Home() = std::move(home);
}

Lines Witness::Heard() {
  Lines names;
  for (const Ref<GameObject>& root : World::Roots()) {
    for (const Ref<AudioSource>& source : root->All<AudioSource>(true)) {
      if (source->IsPlaying() && source->IsLooping()) names.push_back(source->GetClip()->GetName().String());
    }
  }
  // Sorted, so that the order in which the sources are met can't look like a change.
  std::sort(names.begin(), names.end());
  return names;
}

Lines Witness::Read(std::string_view name) {
  Lines lines;
  Ref<UICamera> camera = UICamera::Main();
  if (!camera) return lines;
  for (const Ref<GameObject>& screen : camera->Owner()->Children()) {
    if (NameOf(*screen) != name) continue;
    for (const SeenThing& thing : SeeScreen(*screen)) {
      if (!thing.IsSurface()) lines.push_back(thing.Line());
    }
  }
  return lines;
}

// Those that look otherwise though they read the same.
Lines Witness::CompareLooks(Screen& screen, std::vector<Thing> now) {
  Lines changes;
  std::map<const Shared*, Thing> things;
  for (Thing& thing : now) {
    auto was = screen.things.find(thing.object.Raw());
    // A thing whose line differs is told by that line already, so only equal lines are looked into
    // here.
    if (was != screen.things.end() && was->second.line == thing.line) {
      Lines news, gone;
      for (const Difference& difference : Compare(was->second.pictures, thing.pictures)) {
        for (const std::string& picture : difference.is) news.push_back("    " + picture);
        for (const std::string& picture : difference.was) gone.push_back("    - " + picture);
      }
      // What is gone is told only when nothing new has come.
      if (news.empty()) news = std::move(gone);
      if (!news.empty()) changes.push_back("  " + thing.line);
      changes.insert(changes.end(), news.begin(), news.end());
    }
    things.emplace(thing.object.Raw(), std::move(thing));
  }
  screen.things = std::move(things);
  return changes;
}

Lines Witness::Look(bool isTouch) {
  Lines changes, asked;
  // The mark moves to the diary's end at the same time, so the next look begins with the lines
  // written after this one.
  for (const Text& line : Diary::Since(std::exchange(m_asked, Diary::Count()))) {
    if (!IsRestless(line)) asked.push_back("> " + line.String());
  }

  std::map<std::string, Lines> screens;
  std::map<std::string, std::vector<Thing>> things;
  bool isAtHome = false;  // be it behind somebody who speaks
  if (Ref<UICamera> camera = UICamera::Main()) {
    for (const Ref<GameObject>& screen : camera->Owner()->Children()) {
      std::string name = NameOf(*screen);
      isAtHome |= name == Home() && screen->IsActive();
      if (IsRestless(name)) continue;
      for (const SeenThing& thing : SeeScreen(*screen)) {
        // On the home screen a button counts only once it has been touched; for the rest the
        // patterns decide by the whole line. Screens in m_whole skip both.
        bool isButtonAtHome = thing.isButton && name == Home();
        bool isLeftOut =
            isButtonAtHome ? !Used::IsTouched(Used::PlaceOf(*thing.object)) : IsRestless(thing.Line());
        if (isLeftOut && !m_whole.contains(name)) continue;
        // A screen gets its entry here only through a line, so one with nothing but surfaces
        // counts as closed.
        if (!thing.IsSurface()) screens[name].push_back(thing.Line());
        things[name].push_back({const_cast<GameObject*>(thing.object), thing.Line(), thing.pictures});
      }
    }
  }
  // Entered even when nothing plays, so the sounds never close; they only change.
  screens["Sounds"] = Heard();
  bool comesHome = !std::exchange(m_isAtHome, isAtHome) && isAtHome && !m_whole.contains(Home());
  bool isHome = screens.contains(Home()) && !m_whole.contains(Home());
  // Commands are left out on coming home. While home is listed they are told only for a touch made
  // when it was open already, and otherwise each time.
  if (!comesHome && (!isHome || (isTouch && m_screens[Home()].isOpen))) changes = std::move(asked);
  for (auto& [name, screen] : m_screens) {
    bool isOpen = screens.contains(name);
    if (std::exchange(screen.isOpen, isOpen) && !isOpen) changes.push_back(name + " closes");
  }
  for (auto& [name, lines] : screens) {
    Screen& screen = m_screens[name];
    bool opens = !std::exchange(screen.isOpen, true);
    // The pictures of an earlier visit are forgotten, but screen.lines stays, so a screen that
    // opens again tells only what differs from the last time.
    if (opens) screen.things.clear();
    std::vector<Difference> differences = Compare(screen.lines, lines);
    Lines looks = CompareLooks(screen, std::move(things[name]));
    if (opens || !differences.empty() || !looks.empty()) changes.push_back(name + (opens ? " opens" : ""));
    for (const Difference& difference : differences) {
      for (const std::string& line : difference.was) {
        // A line whose first word is back among the new ones has changed and isn't gone: "Gold 5"
        // turning into "Gold 7" gives just the new line, without a "- Gold 5".
        auto isOfIt = [&](const std::string& other) { return FirstWord(other) == FirstWord(line); };
        if (std::ranges::none_of(difference.is, isOfIt)) changes.push_back("  - " + WithoutSigns(line));
      }
      for (const std::string& line : difference.is) changes.push_back("  " + line);
    }
    changes.insert(changes.end(), looks.begin(), looks.end());
    screen.lines = lines;
  }
  return changes;
}
