// The program; kUsage below tells what it takes.
#include <fcntl.h>
#include <spawn.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <iostream>
#include <optional>

#include "app/CalledAway.h"
#include "app/Errands.h"
#include "app/Evening.h"
#include "app/OnlinePlay.h"
#include "engine/audio/Mixer.h"
#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Memory.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/device/Worker.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/play/Beside.h"
#include "engine/play/Blinks.h"
#include "engine/play/Diary.h"
#include "engine/play/Journey.h"
#include "engine/play/Player.h"
#include "engine/play/Seen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/import/Battle.h"

namespace {

constexpr const char* kTitle = "三国旗風録";

constexpr const char* kUsage =
    R"(client [OPTION...]
  --home DIR        keeps all that is saved in that folder
  --online          plays over a connection, with a server of its own on this machine
  --headless        without window and sound, as fast as the machine can
  --journey FILE    plays a script
  --pictures DIR    where it keeps its pictures
  --record FILE     where it writes down what each of its lines changed
  --beside DIR      where another build has left how the screen looked after each of its lines, or will find it
  --evening         ends each script alike, with some minutes in town and the next day
  --called-away     leaves each window that it opens for another screen, and tells what stays
  --errands         goes wherever a button leads, steps back, and tells what is otherwise then
  --frames N        ends after so many
  --now DATE        when it begins to play a script, or without a window
  --developer       shows the tools for developers, in the build with sanitizers
  --version, --help or -h

W, A, S and D or the arrow keys walk. Enter and Space touch the red button, and go on where somebody speaks;
Escape leads back. Page Up, Page Down, Home and End move lists, and the wheel turns a count as well. Where a
text is entered, F6 makes hiragana and F7 katakana of letters. F11 or Alt+Enter fill the screen.

Saves and settings lie in this folder. What went wrong stands in its log.txt, and that of the run before in
log-before.txt:
)";

struct Options {
  bool headless = false, online = false, evening = false, calledAway = false, errands = false,
       developer = false, help = false, version = false;
  Text home, journey, record, pictures, beside, frames, now = "2026-03-01 12:00";
};

constexpr std::pair<std::string_view, bool Options::*> kFlags[] = {{"--headless", &Options::headless},
                                                                   {"--online", &Options::online},
                                                                   {"--developer", &Options::developer},
                                                                   {"--evening", &Options::evening},
                                                                   {"--help", &Options::help},
                                                                   {"-h", &Options::help},
                                                                   {"--called-away", &Options::calledAway},
                                                                   {"--errands", &Options::errands},
                                                                   {"--version", &Options::version}};
constexpr std::pair<std::string_view, Text Options::*> kValues[] = {
    {"--home", &Options::home},     {"--journey", &Options::journey},
    {"--record", &Options::record}, {"--pictures", &Options::pictures},
    {"--beside", &Options::beside}, {"--frames", &Options::frames},
    {"--now", &Options::now}};

Options ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    std::string_view name = arguments[i];
    auto isNamed = [name](auto& option) { return option.first == name; };
    auto flag = std::ranges::find_if(kFlags, isNamed);
    auto value = std::ranges::find_if(kValues, isNamed);
    if (flag != std::end(kFlags)) {
      options.*flag->second = true;
    } else if (value == std::end(kValues)) {
      Throw(Str("there is no option ", name, "; --help tells those there are").String());
    } else if (i + 1 == count || !*arguments[i + 1] || Text(arguments[i + 1]).StartsWith("--")) {
      Throw(Str(name, " needs a value").String());
    } else {
      options.*value->second = arguments[++i];
    }
  }
  bool isNumber = options.frames.IsNone() || ParseInt64(options.frames).value_or(-1) >= 0;
  if (!isNumber) Throw(Str("--frames takes a number, not ", options.frames).String());
  if (DateTime::Parse(options.now) == DateTime())
    Throw(Str("--now takes a date like 2026-03-01 12:00, not ", options.now).String());
  return options;
}

// Without a window time passes as fast as the machine can. There nothing is left to chance, nor where a script
// plays, which has to find what it names.
Ref<Screen> OpenScreen(const Options& options) {
  if (options.headless || !options.journey.IsNone()) {
    Clock::SetLocalNow(DateTime::Parse(options.now));
    SeedRandom(1);
    ClientImport::gmSetFightRandSeed(1);
  }
  if (options.headless) {
    Clock::UseFixedSteps(1 / 30.);
    Worker::HoldFrames();
    return Screen::Headless();
  }
  Clock::SetFrameRate(60);
  Memory::KeepReady();
  Ref<Screen> screen = Screen::Open(kTitle);
  Mixer::Open();
  return screen;
}

// The input method is on while a text is being entered.
void FollowTyping(Screen& screen) {
  static Ref<TextInput> typing;
  Ref<TextInput> focused = TextInput::Focused();
  if (focused == typing) return;
  typing = focused;
  if (!focused) return screen.StopTyping();
  screen.StartTyping(Widget::BoundsOf(focused->Owner(), UICamera::Main()->Owner()).Area());
}

// The GM console; builds for players don't have it.
void ShowDeveloperTools() {
  const ComponentClass* tools = ComponentClass::ByName("DeveloperTools");
  if (!tools) Throw("only the build with sanitizers has tools for developers");
  Ref<GameObject> object = GameObject::Create("DeveloperTools");
  object->KeepOverScenes();
  object->Add(*tools);
}

void Connect(const Ref<Screen>& screen) {
  Device::SetScreenSize(screen->GetSize());
  Input::SetSource([screen] {
    FollowTyping(*screen);
    return screen->TakeInput();
  });
  Stage::ShowOn(screen);
}

Text HomeFor(const Options& options) {
  return options.home.IsNone() ? Paths::UsualHome() : options.home;
}

// What the program keeps; without a window nothing, unless it is told where.
void MoveIn(const Options& options) {
  if (options.headless && options.home.IsNone()) return Paths::UseFreshHome();
  const Text home = HomeFor(options);
  Guarded("moving in", [&] { Paths::SetHome(home); });
  if (access(home.CStr(), W_OK) != 0)
    Throw(Str("フォルダに書き込めません。\nThe folder can't be written: ", home).String());
}

// Two programs with one home would undo each other's gains. The lock ends with the program, and lies on the
// folder itself, where nobody can delete it meanwhile. One that was just closed still saves for a moment.
int lock = -1;
void ClaimHome() {
  constexpr int moment = 3000, step = 50;  // milliseconds
  lock = open(Paths::Home().CStr(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (lock < 0) Throw(Str("フォルダを開けません。\nThe folder can't be opened: ", Paths::Home()).String());
  for (int waited = 0; flock(lock, LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK; waited += step) {
    if (waited >= moment) Throw("ゲームはすでに起動しています。\nThe game is already running.");
    usleep(step * 1000);
  }
}

// A player's terminal isn't for the log, nor for what libraries say; only why the program can't go on.
int terminal = -1;
void LogBesideSaves() {
  const Text log = Paths::Home() + "/log.txt";
  std::rename(log.CStr(), (Paths::Home() + "/log-before.txt").CStr());
  int file = open(log.CStr(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (file < 0) return;
  terminal = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
  dup2(file, STDERR_FILENO);
  close(file);
}

// The last frame tells everybody of the end, once.
void End() {
  if (World::HasQuit()) return;
  World::Quit();
  World::Frame();
}

// A script that has the program start anew is played on by another one, with the same home.
bool GoOnAnew(const Options& options, const Text& home, const Text& script) {
  Text now = GameClient::server_time().ToText();
  End();
  Settings::Flush();  // as at the end of this program, which waits for the next one
  close(lock);
  Text file = home + "/rest.journey";
  Files::Write(file, script);
  std::vector<std::string> words = {"client", "--headless", "--home",    home.String(),
                                    "--now",  now.String(), "--journey", file.String()};
  if (options.online) words.push_back("--online");
  if (options.evening) words.push_back("--evening");
  if (!options.record.IsEmpty()) words.insert(words.end(), {"--record", options.record.String()});
  if (!options.pictures.IsEmpty()) {
    words.insert(words.end(), {"--pictures", Str(options.pictures, "/anew").String()});
  }
  if (!options.beside.IsEmpty())
    words.insert(words.end(), {"--beside", Str(options.beside, "/anew").String()});
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t child = 0;
  int status = 1;
  if (posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) != 0) return false;
  return waitpid(child, &status, 0) == child && status == 0;
}

int Run(const Options& options) {
  MoveIn(options);
  ClaimHome();
  if (!options.headless && options.journey.IsNone()) LogBesideSaves();
  const Text home = Paths::Home();  // of which one who plays online has a part
  Connect(OpenScreen(options));
  std::optional<OnlinePlay> online;
  if (options.online) online.emplace();
  Player::OnDo([&online](const Text& command) {
    if (online && command.StartsWith("server ")) {
      online->Do(command.Sub(7));
    } else if (command.StartsWith("visit ")) {
      Evening::Visit(command.Sub(6));
    } else {
      return VornCore::HandleGMCmd(command);
    }
    Diary::Note(command);
  });
  Player::OnRestart([&](const Text& script) { return GoOnAnew(options, home, script); });
  if (!options.record.IsNone()) {
    Seen::Begin();
    Blinks::Begin();
  }
  if (!options.beside.IsNone()) Beside::Begin(options.beside);
  Scenes::Load("Start");
  if (options.developer) ShowDeveloperTools();
  if (options.evening) Evening::Prepare();
  if (options.calledAway) {
    JudgeJourneyLines([away = CalledAway(true)](const Text& line) mutable { return away.Try(line); });
  }
  if (options.errands) {
    JudgeJourneyLines([errands = Errands()](const Text& line) mutable { return errands.Try(line); });
  }
  if (!options.journey.IsNone()) {
    bool isDone = PlayJourney(options.journey, options.pictures, options.record);
    End();
    return isDone ? 0 : 1;
  }
  std::int64_t frames = ParseInt64(options.frames).value_or(INT64_MAX);
  for (std::int64_t i = 0; i < frames && !World::HasQuit(); ++i) World::Frame();
  Player(options.pictures).Picture("last");
  return 0;
}

// Whoever closes the terminal ends the game as any other way does, unless it was told to outlast that.
void EndInOrderAtHangup() {
  if (signal(SIGHUP, [](int) { raise(SIGTERM); }) == SIG_IGN) signal(SIGHUP, SIG_IGN);
}

}  // namespace

#ifdef __SANITIZE_ADDRESS__
// What SDL and the fonts keep to the end isn't ours to free. To know of each piece of memory by whose call it
// was taken costs a fifth of the time.
extern "C" __attribute__((visibility("default"))) const char* __asan_default_options() {
  return "detect_leaks=0:malloc_context_size=2";
}
#endif

int main(int count, char** arguments) {
  umask(077);                // what it keeps is the player's own
  signal(SIGPIPE, SIG_IGN);  // whoever read what it says may be gone
  EndInOrderAtHangup();
  Options options;
  try {
    options = ReadOptions(count, arguments);
  } catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return 2;
  }
  if (options.help || options.version) {
    Text told = options.help ? Str(kUsage, "  ", HomeFor(options)) : Str(kTitle, " ", Application::Version());
    std::cout << told.View() << std::endl;
    return 0;
  }
  try {
    return Run(options);
  } catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    if (terminal >= 0) dprintf(terminal, "%s\n", error.what());
    if (!options.headless) Screen::Tell(kTitle, error.what());
    return 1;
  }
}
