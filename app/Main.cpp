// The program: client [--headless] [--online] [--developer] [--home DIR] [--journey FILE] [--record FILE]
// [--pictures DIR] [--frames N]
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <cerrno>
#include <cstring>
#include <iostream>
#include <optional>

#include "app/OnlinePlay.h"
#include "engine/audio/Mixer.h"
#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/device/Paths.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/play/Diary.h"
#include "engine/play/Journey.h"
#include "engine/play/Player.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"
#include "game/core/VornCore.h"
#include "game/native/import/Battle.h"

namespace {

struct Options {
  bool headless = false, online = false, developer = false;
  Text home, journey, record, pictures;
  std::int64_t frames = INT64_MAX;
};

Options ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    std::string_view name = arguments[i];
    const char* value = i + 1 < count ? arguments[i + 1] : "";
    bool* flag = name == "--headless"    ? &options.headless
                 : name == "--online"    ? &options.online
                 : name == "--developer" ? &options.developer
                                         : nullptr;
    if (flag) {
      *flag = true;
      continue;
    }
    if (name == "--home") {
      options.home = value;
    } else if (name == "--journey") {
      options.journey = value;
    } else if (name == "--record") {
      options.record = value;
    } else if (name == "--pictures") {
      options.pictures = value;
    } else if (name == "--frames" && ParseInt64(value)) {
      options.frames = *ParseInt64(value);
    } else {
      constexpr const char* usage =
          "client [--headless] [--online] [--developer] [--home DIR] [--journey FILE] [--record FILE] "
          "[--pictures DIR] [--frames N]";
      Throw(Str(usage, ", not ", name).String());
    }
    ++i;
  }
  return options;
}

// Without a window nothing is left to chance, and time passes as fast as the machine can.
Ref<Screen> OpenScreen(bool headless) {
  if (headless) {
    Clock::UseFixedSteps(1 / 30.);
    Clock::SetLocalNow(DateTime(2026, 3, 1, 12));
    SeedRandom(1);
    ClientImport::gmSetFightRandSeed(1);
    return Screen::Headless();
  }
  Clock::SetFrameRate(60);
  Mixer::Open();
  return Screen::Open("三国旗風録", 1280, 720);
}

// The input method is on while a text is being entered.
void FollowTyping(Screen& screen) {
  static Ref<TextInput> typing;
  Ref<TextInput> focused = TextInput::Focused();
  if (focused == typing) return;
  typing = focused;
  if (!focused) return screen.StopTyping();
  Bounds box = Widget::BoundsOf(focused->Owner(), UICamera::Main()->Owner());
  screen.StartTyping({box.min.x, box.min.y, box.Size().x, box.Size().y});
}

// The GM console; builds for players don't have it.
void ShowDeveloperTools() {
  const ComponentClass* tools = ComponentClass::ByName("DeveloperTools");
  if (!tools) Throw("only the build for tests has tools for developers");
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

// What the program keeps; without a window nothing, unless it is told where.
void MoveIn(const Options& options) {
  if (!options.home.IsNone()) return Paths::SetHome(options.home);
  if (options.headless) Paths::UseFreshHome();
}

// Two programs with one home would undo each other's gains. The lock ends with the program.
void ClaimHome() {
  int lock = open((Paths::Home() + "/running").CStr(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK)
    Throw("ゲームはすでに起動しています。");
}

int Run(const Options& options) {
  MoveIn(options);
  ClaimHome();
  Connect(OpenScreen(options.headless));
  std::optional<OnlinePlay> online;
  if (options.online) online.emplace();
  Player::OnDo([&online](const Text& command) {
    bool isForServer = online && command.StartsWith("server ");
    if (!isForServer) return VornCore::HandleGMCmd(command);
    online->Do(command.Sub(7));
    Diary::Note(command);
  });
  Scenes::Load("Start");
  if (options.developer) ShowDeveloperTools();
  if (!options.journey.IsNone()) {
    bool isDone = PlayJourney(options.journey, options.pictures, options.record);
    World::Quit();
    World::Frame();
    return isDone ? 0 : 1;
  }
  for (std::int64_t i = 0; i < options.frames && !World::HasQuit(); ++i) World::Frame();
  Player(options.pictures).Picture("last");
  return 0;
}

}  // namespace

int main(int count, char** arguments) {
  umask(077);  // what it keeps is the player's own
  Options options;
  try {
    options = ReadOptions(count, arguments);
    return Run(options);
  } catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    if (!options.headless) Screen::Tell(error.what());
    return 1;
  }
}
