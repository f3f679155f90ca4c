/*
 * Runs the native game in the test's own process and turns its callbacks into lines of text.
 * Listen installs the handlers, which append to one shared list; a method that acts on the game
 * empties that list first and afterwards takes what its call has brought. The game's clock is a
 * variable here too, so time moves only when a test waits or passes it, or the game adjusts it.
 * Since this state belongs to the whole file, only one game can be followed at a time.
 */
#include "tests/OfflineGame.h"

#include <cstring>
#include <fstream>
#include <sstream>

#include <gtest/gtest.h>

#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PveRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Callbacks.h"
#include "game/native/import/Client.h"

namespace {

constexpr double frame = 0.05;

Lines heard;
Address player = 0;
double now = 824'967'600;  // seconds since 2000: an afternoon in February 2026

// The plus makes a byte print as a number, not as a character. Addresses and records add nothing
// to the line.
template <class T>
void Write(std::ostream& line, const T& value) {
  if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, Address>) line << ' ' << +value;
  if constexpr (std::is_same_v<T, Text>) line << ' ' << value.View();
}

// The unnamed number, the first argument of each callback, is left out. With the default precision
// of six digits, a time such as 824967600 would become 8.24968e+08.
template <class... Arguments>
void Hear(const char* callback, int, const Arguments&... arguments) {
  if (std::string_view(callback) == "handleRefreshPlayer") return;  // after each change of the player
  std::ostringstream line;
  line.precision(15);
  line << callback;
  (Write(line, arguments), ...);
  heard.push_back(line.str());
}

// A file that is missing or larger than the buffer gives -1 and leaves the buffer untouched.
int ReadWhole(Text path, Address buffer, int size) {
  Text file = Files::Read(path);
  if (file.IsNone() || static_cast<int>(file.Size()) > size) return -1;
  std::memcpy(reinterpret_cast<void*>(buffer), file.CStr(), file.Size());
  return static_cast<int>(file.Size());
}

void Listen() {
#define AGENT(...)
#define CALLBACK(name, ...) ClientImport::set_##name([](auto... arguments) { Hear(#name, arguments...); });
#include "abi/callbacks.inc"
  ClientImport::setHandleException([](Text what) { heard.push_back("fault " + what.String()); });
  ClientImport::setGetTimeAgent([] { return now; });
  ClientImport::setReadFileAgent(ReadWhole);
  // Set after the general listeners, so that this handler is the one that stays. It keeps the
  // record's address, which Player reads and which the line leaves out.
  ClientImport::set_handlePlayerInit([](int client, Address record, Text name) {
    player = record;
    Hear("handlePlayerInit", client, name);
  });
  ClientImport::set_adjustTime([](int, double time) { now = time; });
}

Lines TakeHeard() {
  return std::exchange(heard, {});
}

}  // namespace

// The handlers come first, since starting the game may already read files or ask the time. The
// fixed seed makes fights repeatable.
OfflineGame::OfflineGame(const Text& account) {
  Listen();
  ClientImport::initGameWork(Paths::Packaged() + "/sharedata/", Paths::Persistent() + "/", "");
  ClientImport::gmSetFightRandSeed(1);
  ClientImport::createGameClient(client);
  LogIn(account);
}

void OfflineGame::LogIn(const Text& account) {
  TakeHeard();
  ClientImport::tloginPlayer(client, account, "", GameClient::EClientMode_Online, 1);
  ClientImport::handleTextInput(client, "chatter off");
  ClientImport::handleTextInput(client, "requestUserData");
  m_greeting = TakeHeard();
}

// Copies the record as it is now; a copy taken earlier doesn't follow later changes.
Ref<GameClient::SUserPlayer> OfflineGame::Player() const {
  return CopyNative<GameClient::SUserPlayer>(player);
}

OfflineGame::~OfflineGame() {
  ClientImport::closeGameWork();
}

// A closing response is dropped, and if it ends in -1, the hints give way to "refused":
// "handleHintMessage 5", "handleProtocolResponse 9 -1" becomes just "refused". Other lines stay
// before it.
Lines OfflineGame::Say(const Text& command) {
  TakeHeard();
  if (!ClientImport::handleTextInput(client, command)) return {"unknown"};
  Lines brought = TakeHeard();
  if (brought.empty() || !brought.back().starts_with("handleProtocolResponse")) return brought;
  bool isRefused = brought.back().ends_with(" -1");
  brought.pop_back();
  if (!isRefused) return brought;
  auto saysWhy = [](const std::string& line) { return line.starts_with("handleHintMessage "); };
  EXPECT_GT(std::erase_if(brought, saysWhy), 0u) << command.View() << " was refused without a word";
  brought.push_back("refused");
  return brought;
}

Lines OfflineGame::Choose(int unit, int skill, int target) {
  TakeHeard();
  ClientImport::skillAttack(client, unit, skill, target, 0);
  return TakeHeard();
}

// Only the clock jumps; what falls due meanwhile has to wait for the next update.
void OfflineGame::Pass(double seconds) {
  now += seconds;
}

Lines OfflineGame::Wait(double seconds) {
  return WaitFor("", seconds);
}

// The clock moves before each update, so the game already reads the new time. It stops after the
// frame that brought the callback, but also when time runs out, so a caller has to look whether it
// came.
Lines OfflineGame::WaitFor(const std::string& callback, double seconds) {
  TakeHeard();
  for (double end = now + seconds; now < end && (callback.empty() || Named(heard, callback).empty());) {
    now += frame;
    ClientImport::gameWorkUpdate(client, frame);
  }
  return TakeHeard();
}

// The name must end where the line does or at a space: "handleHint" doesn't find
// "handleHintMessage 5".
Lines Named(const Lines& lines, const std::string& callback) {
  Lines named;
  for (const std::string& line : lines) {
    if (line.starts_with(callback) && (line.size() == callback.size() || line[callback.size()] == ' ')) {
      named.push_back(line);
    }
  }
  return named;
}

// Only lines that begin with a digit are rows: "7| Sword " gives "7" and "Sword", a heading
// nothing. A file that can't be opened gives no rows.
std::vector<std::vector<std::string>> RowsOf(const char* table) {
  std::ifstream file(Str(Paths::Packaged(), "/sharedata/", table, ".txt").String());
  std::vector<std::vector<std::string>> rows;
  for (std::string line; std::getline(file, line);) {
    if (line.empty() || !std::isdigit(line[0])) continue;
    auto& row = rows.emplace_back();
    for (const Text& cell : Text(line).Split("|")) row.push_back(cell.Trim().String());
  }
  return rows;
}
