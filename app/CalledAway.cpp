/*
 * Judges after each step whether windows leave properly when the player is torn from a screen. Try
 * asks FindNew for windows not met on this screen before, and only then starts a copy that runs
 * GoAway, so the player's own game isn't moved. A thorough check starts a second copy for
 * LogInAgain. Both compare the windows open before and after, and gather the errors that the Diary
 * noted in between; what they return becomes findings under the screen's name.
 */
#include "app/CalledAway.h"

#include <algorithm>

#include "app/InACopy.h"
#include "app/WayOut.h"
#include "engine/play/Diary.h"
#include "engine/play/Journey.h"
#include "engine/play/Player.h"
#include "engine/play/Sight.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/net/NetSession.h"
#include "game/ui/Windows.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

using Shown = std::vector<Ref<GameObject>>;

Shown OpenWindows() {
  Shown open;
  for (auto window : VornCore::GetInstance()->GetUICameraGO()->Children()) {
    if (!window->Get<Lasting>() && Sight::IsShown(window)) open.push_back(window);
  }
  return open;
}

// The count taken before an action marks where to begin, so errors noted earlier aren't blamed on
// it.
void AddErrors(std::vector<Text>& found, int since, const char* when) {
  for (const Text& noted : Diary::Since(since)) {
    if (noted.StartsWith("error: ")) found.push_back(Str(when, noted));
  }
}

std::vector<Text> LogInAgain() {
  std::vector<Text> found;
  Player player;
  const Shown before = OpenWindows();
  int since = Diary::Count();
  player.Do("kick 9");
  player.Until("EnterGameBox", 60);
  for (const auto& window : OpenWindows()) {
    // The windows themselves are compared, not their names, so one that was closed and built anew
    // isn't told.
    if (std::ranges::find(before, window) != before.end()) {
      found.push_back(Str("a window that outlives its account: ", window->Name()));
    }
  }
  player.Tap("EnterGameBox/Btn_EnterGame");
  player.Until("LobbySystem", 60);
  AddErrors(found, since, "logged in again: ");
  return found;
}

class WindowsOfScreens : public Judge {
  void After(const Moment& moment) override {
    for (auto& [where, what] : m_calledAway.Try(moment.step)) Tell(where, what);
  }
  CalledAway m_calledAway{false};
};
const JudgeOf<WindowsOfScreens> windowsOfScreens;

}  // namespace

std::set<Text> CalledAway::FindNew(ESubSys system) {
  std::set<Text> opened;
  for (const auto& window : OpenWindows()) {
    // The key holds the screen as well, so a window tried in one screen is tried again when it
    // shows in another.
    if (m_tried.insert(Str(NameOf(system), "/", window->Name())).second) opened.insert(window->Name());
  }
  return opened;
}

CalledAway::CalledAway(bool thoroughly)
    : m_thoroughly(thoroughly), m_isInGame(IsInGame(VornCore::GetInstance()->CurSubSys())) {}

std::vector<Judge::Finding> CalledAway::Try(const Text& line) {
  auto core = VornCore::GetInstance();
  ESubSys system = core->CurSubSys();
  // Turns true only in the lobby, then holds from screen to screen until one is outside the game.
  m_isInGame = IsInGame(system) && (m_isInGame || system == ESubSys::LOBBY);
  std::vector<Judge::Finding> findings;
  // FindNew has to come last: it marks windows as tried, and they would be lost to later steps if
  // it ran while no copy can be made.
  if (!m_isInGame || core->Net()->HasChannel() || FindNew(system).empty()) return findings;
  for (const Text& found : InACopy([&] { return GoAway(system, line); })) {
    findings.push_back({NameOf(system), found});
  }
  if (!m_thoroughly) return findings;
  for (const Text& found : InACopy(&LogInAgain)) findings.push_back({NameOf(system), found});
  return findings;
}

std::vector<Text> CalledAway::GoAway(ESubSys from, const Text& line) const {
  // The destination must differ from the start, so the bag itself is left for the mail.
  const ESubSys away = from == ESubSys::BAG ? ESubSys::Email : ESubSys::BAG;
  std::vector<Text> found;
  Player player;
  const Shown before = OpenWindows();
  int since = Diary::Count();
  Go(player, away);
  // Names, since the second visit to that screen is compared with these. If the first shows A and
  // B and the second, coming from the town, only A, then B is told.
  std::set<Text> now;
  for (const auto& window : OpenWindows()) {
    now.insert(window->Name());
    if (std::ranges::find(before, window) != before.end()) {
      found.push_back(Str("a window that outlives its screen: ", window->Name()));
    }
  }
  AddErrors(found, since, "called away: ");
  if (!m_thoroughly) return found;
  // Who has entered the fort stays until it falls, or its time is over.
  auto fort = New<ChangeSysPara>(ESubSys::TeamMatchPveSys);
  if (VornCore::GetInstance()->GetSubSysMgr()->SysStackExist(fort)) {
    Go(player, ESubSys::LOBBY);
  } else {
    LeaveForTown([&](const Text& step) { PlayLine(player, step); });
  }
  Go(player, away);
  for (const auto& window : OpenWindows()) now.erase(window->Name());
  for (const Text& name : now) found.push_back(Str("only shown to who was called away: ", name));
  bool isPlace = PubMethod::GetELimitSystemType(New<ChangeSysPara>(from)) || from == ESubSys::LOBBY;
  if (!isPlace) return found;
  Go(player, from);
  since = Diary::Count();
  try {
    // Only a tap is played again, and only while its target can be found; Sub(4) cuts off "tap ".
    if (line.StartsWith("tap ") && !Sight::Find(line.Sub(4).View()).empty()) PlayLine(player, line);
  } catch (const Error&) {  // it leads elsewhere now
  }
  AddErrors(found, since, "opened again: ");
  return found;
}
