#include "app/CalledAway.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <functional>

#include "app/WayOut.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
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

bool IsInGame(ESubSys system) {
  using enum ESubSys;
  return system != NONESYS && system != PreLoginSys && system != LOGIN && system != CREATE_ROLE;
}

void Go(Player& player, ESubSys system) {
  constexpr double longest = 10, settles = 0.5;
  PubMethod::ChangeSys(New<ChangeSysPara>(system));
  for (double waited = 0; VornCore::GetInstance()->CurSubSys() != system && waited < longest; waited += 0.1) {
    player.Wait(0.1);
  }
  player.Wait(settles);
}

void AddErrors(std::vector<Text>& found, int since, const char* when) {
  for (const Text& noted : Diary::Since(since)) {
    if (noted.StartsWith("error: ")) found.push_back(Str(when, noted));
  }
}

// The copy keeps what it changes to itself, and says nothing.
std::string PlayQuietly(const std::function<std::vector<Text>()>& play) {
  int nowhere = open("/dev/null", O_WRONLY);
  dup2(nowhere, STDOUT_FILENO);
  dup2(nowhere, STDERR_FILENO);
  Text home = Str(std::filesystem::temp_directory_path().string(), "/away-", getpid());
  std::string told;
  try {
    Files::CopyFolder(Paths::Home(), home);
    Paths::SetHome(home);
    for (const Text& line : play()) told += Str(line.Replace("\n", " "), "\n").View();
  } catch (const std::exception& error) {
    told = Str("the way ends: ", Text(error.what()).Split("\n")[0], "\n").String();
  }
  Files::DeleteFolder(home);
  return told;
}

// What a copy of the program finds, a line each.
std::string InACopy(const std::function<std::vector<Text>()>& play) {
  int ends[2];
  if (pipe(ends) != 0) return "there is no pipe\n";
  pid_t copy = fork();
  if (copy == 0) {
    std::string told = PlayQuietly(play);
    bool isTold = write(ends[1], told.data(), told.size()) == std::ssize(told);
    _exit(isTold ? 0 : 1);
  }
  close(ends[1]);
  std::string told;
  char part[4096];
  for (ssize_t size; (size = read(ends[0], part, sizeof part)) > 0;) told.append(part, size);
  close(ends[0]);
  int status = 0;
  return copy > 0 && waitpid(copy, &status, 0) == copy && status == 0 ? told : told + "the program ended\n";
}

std::vector<Text> LogInAgain() {
  std::vector<Text> found;
  Player player;
  const Shown before = OpenWindows();
  int since = Diary::Count();
  player.Do("kick 9");
  player.Until("EnterGameBox", 60);
  for (const auto& window : OpenWindows()) {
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
    if (m_tried.insert(Str(NameOf(system), "/", window->Name())).second) opened.insert(window->Name());
  }
  return opened;
}

CalledAway::CalledAway(bool thoroughly)
    : m_thoroughly(thoroughly), m_isInGame(IsInGame(VornCore::GetInstance()->CurSubSys())) {}

std::vector<Judge::Finding> CalledAway::Try(const Text& line) {
  auto core = VornCore::GetInstance();
  ESubSys system = core->CurSubSys();
  m_isInGame = IsInGame(system) && (m_isInGame || system == ESubSys::LOBBY);
  std::vector<Judge::Finding> findings;
  if (!m_isInGame || core->Net()->HasChannel() || FindNew(system).empty()) return findings;
  std::string all = InACopy([&] { return GoAway(system, line); });
  if (m_thoroughly) all += InACopy(&LogInAgain);
  for (const Text& found : Text(all).Split("\n")) {
    if (!found.IsEmpty()) findings.push_back({NameOf(system), found});
  }
  return findings;
}

std::vector<Text> CalledAway::GoAway(ESubSys from, const Text& line) const {
  const ESubSys away = from == ESubSys::BAG ? ESubSys::Email : ESubSys::BAG;
  std::vector<Text> found;
  Player player;
  const Shown before = OpenWindows();
  int since = Diary::Count();
  Go(player, away);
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
    if (line.StartsWith("tap ") && !Sight::Find(line.Sub(4).View()).empty()) PlayLine(player, line);
  } catch (const Error&) {  // it leads elsewhere now
  }
  AddErrors(found, since, "opened again: ");
  return found;
}
