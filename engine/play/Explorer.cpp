/*
 * Plays the game by itself to find faults. A step lists what can be touched, picks one, writes it
 * as a script line and plays it. Explore picks by weighted luck under a Watcher until its time is
 * over, tells each new kind of finding with the steps before it, and fails if there were any.
 * TouchTheRest picks by fixed ranks instead, and prints its lines. Both name objects through
 * NameOf and keep off what the hook `ends` picks out, which Know has to set beforehand.
 */
#include "engine/play/Explorer.h"

#include <algorithm>
#include <iostream>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "engine/base/Terminal.h"
#include "engine/draw/LookName.h"
#include "engine/play/Journey.h"
#include "engine/play/Player.h"
#include "engine/play/Sight.h"
#include "engine/play/Touchable.h"
#include "engine/play/Used.h"
#include "engine/play/Watcher.h"
#include "engine/play/Witness.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"

namespace {

constexpr int enough = 30;         // steps on a screen, before it rather leaves
constexpr int lost = 150;          // steps on a screen that nothing leads out of
constexpr double longWait = 40;    // seconds in which nothing can be touched
constexpr std::size_t recent = 8;  // steps that are told with a finding

constexpr const char* typed[] = {"3",   "99999999", "-1",
                                 "a b", "{}",       "[ff0000]",
                                 "%s",  "劉備",     "非常に長い名前を持つ天下無双の大将軍とその仲間たち"};

// Hooks of the game, null until Know sets them; whoever calls one checks that first.
Text (*changes)(Random& luck) = nullptr;
bool (*ends)(const Touchable& one) = nullptr;
Text (*comeBack)() = nullptr;

// Names and texts without what tells one of many apart.
std::string KindOf(std::string_view name) {
  // A row of digits becomes a single 0, so "Slot 7" and "Slot 12" are both "Slot 0".
  std::string kind;
  for (char letter : name) {
    bool isDigit = std::isdigit(static_cast<unsigned char>(letter));
    if (!isDigit || !kind.ends_with('0')) kind += isDigit ? '0' : letter;
  }
  return kind;
}

// Goes by the name alone: a way out that is called otherwise is weighed like anything else.
bool LeadsOut(const GameObject& object) {
  return LookName(object.Name()).Has("close back exit return cancel quit");
}

// What one run remembers. Its choices are drawn from m_luck, so the same seed makes the same ones
// only as long as the game answers alike.
class Exploration {
 public:
  Exploration(Player& player, int seed) : m_player(player), m_watcher(player), m_luck(seed) {}

  void Step();
  void ComeBack();
  int Findings() const { return m_findings; }
  Text Report() const {
    return Str(m_findings, " findings in ", m_steps.size(), " steps on ", m_screens.size(), " screens");
  }

 private:
  Text Choose();
  void Play(const Text& line);
  float WorthOf(const Touchable& one, const std::string& kind) const;
  Text UseOf(const Ref<GameObject>& object, const Text& name);
  void Tell(const Judge::Finding& finding);

  Player& m_player;
  Watcher m_watcher;
  Random m_luck;
  std::map<std::string, int> m_touched;  // how often, by kind
  // Kinds of findings, as Tell shortens them, not their whole texts.
  std::set<std::string> m_told;
  std::set<Text> m_screens;
  std::vector<Text> m_steps;
  Text m_screen;  // the one that lies on top
  // m_stepsHere starts at 0 whenever another screen comes to lie on top.
  int m_stepsHere = 0, m_findings = 0;
  double m_lastTouch = Clock::UnscaledTime();
};

// As a script finds it again; none when it can't be reached.
Text NameOf(const Ref<GameObject>& object) {
  const Text& name = object->Name();
  // A script line couldn't carry such a name: quotes enclose a name, and # sets off its number.
  if (name.IsEmpty() || name.View().find_first_of("\"/#") != std::string_view::npos) return nullptr;
  auto point = Sight::PointOn(object);
  // If something else takes the touch at that point, a tap would go there instead.
  if (!point || UICamera::TouchedAt(*point) != object) return nullptr;
  std::vector<Ref<GameObject>> all = Sight::Find(name);
  // The plain name stands for the first one that has a point to touch, hidden ones before it don't
  // matter. Any other gets its place among all of that name, from 1: the second is "Slot#2".
  auto first = std::ranges::find_if(all, [](auto& one) { return Sight::PointOn(one).has_value(); });
  if (first != all.end() && *first == object) return name;
  auto place = std::ranges::find(all, object) - all.begin();
  return place == std::ssize(all) ? Text() : Str(name, "#", place + 1);
}

// Quotes hold a name with spaces together; names that have a quote in them were refused by NameOf.
Text Quoted(const Text& name) {
  return name.Contains(" ") ? Str("\"", name, "\"") : name;
}

Text Exploration::UseOf(const Ref<GameObject>& object, const Text& name) {
  Text quoted = Quoted(name);
  // Int has to leave out its upper end here, or the index would go past the last text.
  if (object->Get<TextInput>()) return Str("type ", quoted, " ", typed[m_luck.Int(0, std::size(typed))]);
  Ref<ScrollView> list = object->InParents<ScrollView>();
  if (list && list->ShouldMove() && m_luck.Int(0, 8) == 0) {
    // Mostly onwards, sometimes back. Onwards is "-250 0" in a list that goes across and "0 250"
    // in one that goes up and down.
    int way = m_luck.Int(0, 3) ? 250 : -250;
    bool isAcross = list->GetMovement() == ScrollMovement::Horizontal;
    return isAcross ? Str("drag ", quoted, " ", -way, " 0") : Str("drag ", quoted, " 0 ", way);
  }
  return m_luck.Int(0, 40) == 0 ? Str("hold ", quoted, " 1") : Str("tap ", quoted);
}

// What was never touched comes first; a screen is left when it has nothing new, or for a change.
float Exploration::WorthOf(const Touchable& one, const std::string& kind) const {
  // A weight for the draw in Choose, not a rank: 100 when new, 10 after one touch, 2.5 after two,
  // 1 for a way out. After more than 30 steps here a way out or a confirm weighs 500, so it is
  // likely but not certain.
  auto touched = m_touched.find(kind);
  int times = touched == m_touched.end() ? 0 : touched->second;
  bool leadsOut = LeadsOut(*one.object);
  if (m_stepsHere > enough && (leadsOut || LookName(one.object->Name()).Has("confirm"))) return 500;
  if (leadsOut) return 1;
  return times == 0 ? 100.f : 10.f / static_cast<float>(times * times);
}

// Also keeps the count of steps on this screen, so it is to be called just once for each step.
Text Exploration::Choose() {
  std::vector<Touchable> all = Touchable::FindAll();
  // The last one listed lies on top. When nothing can be touched, the screen is "", which counts
  // as a screen of its own.
  Text screen = all.empty() ? Text("") : all.back().screen;
  m_stepsHere = screen == m_screen ? m_stepsHere + 1 : 0;
  m_screen = screen;
  m_screens.insert(screen);
  if (m_luck.Int(0, 80) == 0 && changes) return changes(m_luck);
  if (m_luck.Int(0, 80) == 0) return "key Escape";
  // Done after the screen is counted, so that one with nothing else on it is still known as that
  // screen.
  std::erase_if(all, [](const Touchable& one) { return ends && ends(one); });

  // Both run parallel to `all`; what is erased from one must go from all three.
  std::vector<std::string> kinds;
  std::vector<float> worths;
  for (const Touchable& one : all) {
    // With the text in it, a button that says something new counts as new; another number alone
    // doesn't make it so.
    kinds.push_back(KindOf(Str(one.screen, "/", one.object->Name(), "=", Sight::ReadText(one.object))));
    worths.push_back(WorthOf(one, kinds.back()));
  }
  while (!all.empty()) {
    float sum = 0;
    for (float worth : worths) sum += worth;
    // Each takes a stretch as long as its worth: with 100, 10 and 1, a draw of 105 passes the
    // first and ends in the second. The last one takes whatever rounding leaves over.
    float left = m_luck.Float(0, sum);
    std::size_t at = 0;
    while (at + 1 < all.size() && (left -= worths[at]) > 0) ++at;
    Text name = NameOf(all[at].object);
    if (!name.IsNone()) {
      // Counted before it is played, so that something whose line fails loses its worth too and
      // isn't tried on and on.
      ++m_touched[kinds[at]];
      // Only a named object moves this on; Escape, a change by the hook or a wait doesn't, so the
      // long wait goes on through them.
      m_lastTouch = Clock::UnscaledTime();
      return UseOf(all[at].object, name);
    }
    // It can't be reached, so the draw is made again among the others, until one has a name or
    // none is left.
    all.erase(all.begin() + at);
    kinds.erase(kinds.begin() + at);
    worths.erase(worths.begin() + at);
  }
  return "wait 1";
}

void Exploration::Step() {
  // Only where the screen was the same for two steps running, not right after it has changed.
  if (m_stepsHere > 0 && m_luck.Int(0, 12) == 0) ComeBack();
  Play(Choose());
  if (Clock::UnscaledTime() - m_lastTouch > longWait) {
    Tell({m_screen, "nothing can be touched any more"});
    // Begins the wait anew, or each step from here on would come to tell it again.
    m_lastTouch = Clock::UnscaledTime();
  }
  // Equal, not greater: it is told once as the count passes by, and again only after another
  // screen has set it back.
  if (m_stepsHere == lost) Tell({m_screen, "nothing leads out of here"});
}

// The same page is there again when the same switches are on. Where much is different, something else was
// chosen before.
void Exploration::ComeBack() {
  Text line = comeBack ? comeBack() : nullptr;
  if (line.IsNone()) return;
  // Taken before the line is played, and used for both readings, so that they are of the same
  // screen.
  std::string screen = m_screen.Replace("(Clone)", "").String();
  std::vector<Text> pages;
  for (const Touchable& one : Touchable::FindAll()) {
    Ref<Toggle> toggle = one.object->Get<Toggle>();
    // Kept as names, since the objects may be gone after leaving; those without a name are passed
    // over below.
    if (toggle && toggle->GetValue()) pages.push_back(NameOf(one.object));
  }
  Lines before = Witness::Read(screen);
  Play(line);
  for (const Text& page : pages) {
    if (!page.IsNone()) Play(Str("tap ", Quoted(page)));
  }
  Lines now = Witness::Read(screen), differences;
  for (const Difference& difference : Compare(before, now)) {
    for (const std::string& is : difference.is) {
      // What stands before the first space names the line. "Gold 5" that became "Gold 7" is told;
      // a line with no counterpart in the same difference isn't.
      std::string_view name = std::string_view(is).substr(0, is.find(' '));
      for (const std::string& was : difference.was) {
        if (was.starts_with(name)) differences.push_back(Str("\"", was, "\" is \"", is, "\"").String());
      }
    }
  }
  if (differences.size() > 3) return;
  for (const std::string& difference : differences) {
    Tell({m_screen, Str("otherwise when one comes back: ", difference)});
  }
}

void Exploration::Play(const Text& line) {
  // Noted before it is played, so that the steps told with a finding end with the one that led to
  // it.
  m_steps.push_back(line);
  // What was to be touched may have walked away.
  auto play = [&] {
    try {
      PlayLine(m_player, line);
    } catch (const Error&) {
      // A line that fails is no finding by itself, and the run goes on. After the game has quit
      // the error must get out, or Explore would go on stepping until its time is over.
      if (World::HasQuit()) throw;
    }
  };
  for (const Judge::Finding& finding : m_watcher.Watch(line, play)) Tell(finding);
}

// One line for each kind of finding in a place.
void Exploration::Tell(const Judge::Finding& finding) {
  Text what = finding.what.Replace("\n", " ");
  // The kind is the place and the text before its first quote, with numbers made alike. So what
  // ComeBack finds on one screen is told once, whichever line differs.
  if (!m_told.insert(KindOf(Str(finding.where, what.Sub(0, what.Find("\""))))).second) return;
  Text name = Str("finding_", ++m_findings);
  std::string steps;
  // The last 8, or as many as there are: after 3 steps it begins at 0.
  for (std::size_t i = m_steps.size() - std::min(recent, m_steps.size()); i < m_steps.size(); ++i) {
    steps += Str("; ", m_steps[i]).View();
  }
  std::cerr << "FOUND " << ForTerminal(finding.where.View()) << ": " << ForTerminal(what.View()) << "   ["
            << name.View() << "] after" << steps << std::endl;
  m_player.Picture(name);
  SaveJourney(name, Str(finding.where, ": ", what));
}

}  // namespace

// Each of them may be null; that part is left out then. They hold for TouchTheRest as well, as far
// as it asks `ends`.
void Explorer::Know(Text (*change)(Random& luck), bool (*endsTheProgram)(const Touchable& one),
                    Text (*leavesAndComes)()) {
  changes = change;
  ends = endsTheProgram;
  comeBack = leavesAndComes;
}

void Explorer::Explore(Player& player, double seconds, int seed) {
  Exploration exploration(player, seed);
  double end = Clock::UnscaledTime() + seconds;
  // Held back until the report is written, then thrown on.
  std::optional<Restart> restarts;
  try {
    while (Clock::UnscaledTime() < end) exploration.Step();
  } catch (const Restart&) {
    // The line to go on with: 600 seconds with seed 5, restarted after 200, become "explore 400
    // 6". The next seed keeps it from making the same choices again.
    Text rest = Str("explore ", std::lround(end - Clock::UnscaledTime()), " ", seed + 1);
    restarts = {rest, exploration.Findings() > 0};
  }
  std::cerr << exploration.Report().View() << std::endl;
  // Goes before the failure below, as it carries along whether there were findings.
  if (restarts) throw *restarts;
  if (exploration.Findings()) Throw(exploration.Report().String());
}

// What no script has touched comes first, then whatever may lead to more of it, then the way out of windows
// that were opened.
void Explorer::TouchTheRest(Player& player, int steps) {
  // Screens that are there now are no windows; one that shows up later is, and may be closed
  // again.
  const std::vector<Touchable> begin = Touchable::FindAll();
  auto wasThere = [&](const Text& screen) {
    return std::ranges::any_of(begin, [&](auto& one) { return one.screen == screen; });
  };
  std::set<Text> tried;
  Text last;
  // 3 comes first, and 0 is never chosen: what was tried already, or a way out of a screen that
  // was there at the start. A yes in a window stays at 3 even when tried, so only `last` keeps it
  // from being tapped twice running.
  auto worth = [&](const Touchable& one) {
    Text place = Used::PlaceOf(*one.object);
    bool isWindow = !wasThere(one.screen);
    if (isWindow && LookName(one.object->Name()).Has("right confirm ok submit sure")) return 3;  // yes
    if (LeadsOut(*one.object)) return isWindow ? 1 : 0;
    return tried.contains(place) ? 0 : Used::IsTouched(place) ? 2 : 3;
  };
  auto choose = [&](const std::vector<Touchable>& all) -> Text {
    for (int wanted : {3, 2, 1}) {
      // From the back, so that what lies on top has its turn first.
      for (auto one = all.rbegin(); one != all.rend(); ++one) {
        if (worth(*one) != wanted || (ends && ends(*one))) continue;
        Text name = NameOf(one->object);
        if (name.IsNone()) continue;
        Text line =
            one->object->Get<TextInput>() ? Str("type ", Quoted(name), " 3") : Str("tap ", Quoted(name));
        if (line == last) continue;
        // Marked by its place, not its name, and before it is played: a line that fails isn't
        // chosen again for it.
        tried.insert(Used::PlaceOf(*one->object));
        return line;
      }
    }
    return nullptr;
  };
  auto top = [](const std::vector<Touchable>& all) { return all.empty() ? Text("") : all.back().screen; };
  Text screen;
  // Ends after five waits in a row, which also happens when nothing of any worth is left.
  for (int step = 0, waited = 0; step < steps && waited < 5; ++step) {
    std::vector<Touchable> all = Touchable::FindAll();
    Text line = top(all) == screen ? choose(all) : nullptr;  // else it is still opening
    screen = top(all);
    waited = line.IsNone() ? waited + 1 : 0;
    last = line.IsNone() ? Text("wait 1") : line;
    // Compared after playing, to mark a line that made the list of used things longer.
    std::size_t known = Used::Tell().size();
    try {
      PlayLine(player, last);
    } catch (const Error&) {
      // Printed with a # in front, so that the lines without one are those that went through.
      last = "# " + last;
    }
    std::cout << last.View() << (Used::Tell().size() > known ? "   # new" : "") << std::endl;
  }
}
