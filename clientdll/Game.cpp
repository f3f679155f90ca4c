#include "clientdll/Game.h"

#include <cmath>
#include <ctime>
#include <vector>

#include "abi/ClientEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Luck.h"
#include "clientdll/Raise.h"
#include "clientdll/Tables.h"
#include "clientdll/raise/Login.h"
#include "engine/base/Enlist.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/Age.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/Age.inc"
#include "clientdll/Game.inc"

namespace {

constexpr double secondsOfDay = 86400;
constexpr double secondsBetweenSaves = 10, secondsBetweenWarnings = 60;
constexpr double longestFrame = 1;  // a change of the clock is no time that passed

// Both outlive the last call.
auto& Games() {
  static auto* games = new std::map<int, Ref<Game>>;
  return *games;
}
auto& Doings() {
  static auto* doings = new std::map<Moment, std::vector<Doing>>;
  return *doings;
}
auto& KnownRecords() {
  static auto* known = new std::map<std::string, Ref<Shared> (*)()>;
  return *known;
}

std::string saveFolder;

// Names come from outside: none may lead elsewhere, and no two to the same file.
std::string FileOf(const Text& account) {
  std::string name;
  for (unsigned char c : account.View()) {
    if (std::isalnum(c) || c == '-' || c == '_') {
      name += static_cast<char>(c);
    } else {
      name += Str('%', static_cast<int>(c), '%').View();
    }
  }
  return saveFolder + name + ".txt";
}

}  // namespace

Game::Game(int client) : m_client(client) {}

Ref<Game> Game::Find(int client) {
  auto at = Games().find(client);
  return at == Games().end() ? nullptr : at->second;
}

std::string Game::Know(const RecordType& type, Ref<Shared> (*make)()) {
  Enlist(KnownRecords(), "record", type.Name(), make);
  return type.Name();
}

Ref<Record> Game::RecordOf(const std::string& name) {
  Kept& kept = m_records[name];
  if (!kept.record) {
    auto known = KnownRecords().find(name);
    if (known == KnownRecords().end()) Throw("there is no record " + name);
    kept.record = Load(known->second().As<Record>());
  }
  kept.mayDiffer = true;
  return kept.record;
}

Ref<Shared> Game::ObjectOf(const std::type_info& type, Ref<Shared> (*make)()) {
  Ref<Shared>& object = m_objects[type];
  if (!object) object = make();
  return object;
}

Ref<GameClient::SUserPlayer> Game::Player() {
  return Of<GameClient::SUserPlayer>();
}
Address Game::Show() {
  return m_player.Show(Player());
}

double Game::Clock() const {
  return Raise::GetTimeAgent() + secondsTo2000;
}

double Game::Now() const {
  return std::min(Clock(), m_latest);
}

void Game::HoldDay() {
  HoldUntil((Today() + 1) * secondsOfDay - SecondsAhead() - 1);
}

int Game::DayOf(double time) const {
  return static_cast<int>(std::floor((time + SecondsAhead(time)) / secondsOfDay));
}

int Game::Today() const {
  int day = DayOf(Now());
  return day == m_day - 1 ? m_day : day;
}

// A clock that was set back makes nobody younger than new.
int Game::Day() {
  auto created = static_cast<double>(Player()->create_time_);
  return created ? std::max(Today() - DayOf(created) + 1, 1) : 1;
}

double Game::SecondsAhead(double time) const {
  auto seconds = static_cast<std::time_t>(time);
  std::tm local{};
  localtime_r(&seconds, &local);
  return static_cast<double>(local.tm_gmtoff);
}

// --- The account.

// Whoever logs in elsewhere takes the account along.
void Game::Open(const Text& account) {
  for (auto& [client, other] : Games()) {
    if (!account.IsEmpty() && other->m_account == account) other->Close();
  }
  m_records.clear();
  m_objects.clear();
  m_isOpen = m_hasArrived = false;
  m_account = account;
  m_file.Open(account.IsEmpty() ? "" : FileOf(account));
  m_isOpen = true;
  LetTimeGo();
  Player()->accountName_ = account;
}

// A clock that was behind jumps once it is right again, and the account is as old as it was.
static void RegainAge(Game& game) {
  std::int64_t& said = game.Of<Age>()->began;
  auto began = static_cast<double>(said);
  if (!said || began > game.Now()) return;
  bool hasJumped = game.Of<Diary>()->day < game.DayOf(began) - 1;
  if (hasJumped) game.Player()->create_time_ = said;
  said = 0;
}

// No account begins after today: the clock was ahead then, or it is behind now. Until that is known, the
// account is a new one.
static void CheckAge(Game& game) {
  constexpr std::int64_t slack = 60;  // a clock that is set by the network moves by seconds
  RegainAge(game);
  std::int64_t &began = game.Player()->create_time_, &said = game.Of<Age>()->began;
  auto now = static_cast<std::int64_t>(game.Now());
  if (began <= now + slack) return;
  if (!said) said = began;
  began = now;
}

// The client hears what there was first, and then what the new day changes.
void Game::Arrive() {
  KeptMoment::SetRight(*this);
  CheckAge(*this);
  m_day = Of<Diary>()->day;
  Do(Moment::Return);
  Do(Moment::Arrival);
  m_hasArrived = true;
  if (m_file.IsOlder()) {
    Raise::handleHintMessage(m_client, GameClient::EHintType_System,
                             "記録が傷んでいたため、その前の状態から再開します");
  }
  CheckDay();
  Tell();
}

void Game::Tell() {
  if (Player()->player_pro_id_) Stamina(*this);  // as it is by now
  Show();
  Raise::handleRefreshPlayer(m_client);
}

void Game::CheckDay() {
  int today = Today();
  if (Of<Diary>()->day == today) return;
  RegainAge(*this);
  Of<Diary>()->day = m_day = today;
  Do(Moment::NewDay);
  Do(Moment::NewProgram);
  SaveSoon();
}

Ref<Record> Game::Load(const Ref<Record>& record) {
  const std::string& saved = m_file.Saved(record->DynamicType().Name());
  if (!saved.empty()) {
    Guarded("loading an account", [&] { ReadJson(record->DynamicType(), record.Get(), saved); });
    SetTimesRight(record->DynamicType(), record.Get(), Now());
  }
  return record;
}

void Game::Close() {
  for (auto& [name, kept] : m_records) kept.mayDiffer = bool(kept.record);
  m_hasArrived = false;
  Guarded("saving an account", [&] { Save(); });
  m_isOpen = false;
}

void Game::Settle() {
  m_isChanged = true;
  if (m_turns == 1) Guarded("saving an account", [&] { Save(); });
}

void Game::Save() {
  m_isChanged = false;
  m_lastSave = Clock();
  if (!m_isOpen) return;
  bool isPlayerNew = false;
  for (auto& [name, kept] : m_records) {
    bool isNew = std::exchange(kept.mayDiffer, false) && m_file.Change(name, ToJson(kept.record).String());
    isPlayerNew |= isNew && &kept.record->DynamicType() == &GameClient::SUserPlayer::StaticType();
  }
  if (isPlayerNew && m_hasArrived) Tell();
  try {
    m_file.Save();
    m_isWarned = false;
  } catch (const Error&) {
    if (m_hasArrived && std::abs(m_lastSave - m_lastWarning) > secondsBetweenWarnings) {
      m_lastWarning = m_lastSave;
      Raise::handleHintMessage(m_client, GameClient::EHintType_System,
                               "進行を保存できません。端末の空き容量を確認してください");
    }
    if (!std::exchange(m_isWarned, true)) throw;  // into the log once
  }
}

// --- The time.

namespace {

auto& KeptMoments() {
  static auto* all = new std::vector<std::function<void(Game&)>>;
  return *all;
}

}  // namespace

void KeptMoment::Add(std::function<void(Game&)> setRight) {
  KeptMoments().push_back(std::move(setRight));
}

void KeptMoment::SetRight(Game& game) {
  for (auto& setRight : KeptMoments()) setRight(game);
}

During::During(Moment moment, void (*what)(Game& game), const std::source_location& where) {
  Doings()[moment].emplace_back(what, where);
}

void Game::Do(Moment moment) {
  for (Doing& doing : Doings()[moment]) doing.Do(*this);
}

void Game::Tick() {
  double now = Clock();
  m_elapsed = std::clamp(now - std::exchange(m_lastTick, now), 0.0, longestFrame);
  if (!m_isOpen) return Do(Moment::Idle);
  if (m_hasArrived) {
    int day = Of<Diary>()->day;
    CheckDay();
    if (Of<Diary>()->day != day) Tell();
  }
  Do(Moment::Tick);
  if (std::abs(now - m_lastSave) > secondsBetweenSaves) SaveSoon();
}

// --- The library's life.

// The client hears of all that goes wrong here.
[[maybe_unused]] static const int errors = ListenToLog([](LogLevel level, const std::string& line) {
  if (level == LogLevel::Error) Raise::GameOutputLog(line, ToInt(GameClient::EGameLogLevel::Error));
});

void initGameWork(const char* rd_path, const char* wr_path, const char*) {
  ReadTablesFrom(rd_path ? rd_path : "");
  saveFolder = std::string(wr_path ? wr_path : "") + "offline/";
}

int createGameClient(int local_client_id) {
  Games()[local_client_id] = New<Game>(local_client_id);
  return 0;
}

void closeGameClient(int local_client_id) {
  Ask(local_client_id, [](Game& game) { game.Close(); });
  Games().erase(local_client_id);
}

// The client may close everything from within a callback: whoever plays meanwhile holds its game.
void closeGameWork() {
  while (!Games().empty()) closeGameClient(Games().begin()->first);
}

void gameWorkUpdate(int local_client_id, double) {
  Ask(local_client_id, [](Game& game) { game.Tick(); });
}
