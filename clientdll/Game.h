// The offline game of one client: whose account is played, and what every feature keeps of it.
//
// A feature keeps its own record of the player and asks for it by its type. It is saved with the account, and
// there again at the next login:
//
//   auto mails = game.Of<Mailbox>()->mails;
//
// Ask for it anew each time: what was asked for since the last save is looked through for changes. An account
// is saved at the end of every command, and whenever goods change; what only time changes follows within
// seconds.
//
// So does the client hear of the account's own record, Player(): change it, and when the command ends the
// client has the new one. Callbacks that tell a single value of it come on top, where a screen waits for
// them.
//
// Its file also says what it does at certain moments of every game:
//
//   static During tellMails(Moment::Arrival, [](Game& game) { ... });
#pragma once

#include <algorithm>
#include <functional>
#include <limits>
#include <map>
#include <source_location>
#include <string>
#include <typeindex>

#include "abi/PlayerRecords.h"
#include "clientdll/AccountFile.h"
#include "clientdll/KeptTime.h"
#include "clientdll/Place.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/Game.inc"

enum class Moment {
  NewPlayer,   // one was created, with a name and a profession
  Return,      // somebody is back: whatever broke off when the program ended is settled
  Arrival,     // the client is told what the player has
  NewDay,      // somebody plays for the first time on that day
  NewProgram,  // other activities may be held: after a new day began, or a level was reached
  Tick,        // every frame
  Idle         // every frame while nobody is logged in
};

constexpr double secondsTo2000 = 946684800;  // from 1970: the client's clock starts there

class Game : public Shared {
 public:
  explicit Game(int client);
  static Ref<Game> Find(int client);  // none once it is closed

  int Client() const { return m_client; }  // by which callbacks name it

  // The feature's record; a new one when the account has none yet. What is no record is kept as long as the
  // game is open, and saved nowhere.
  template <class T>
  Ref<T> Of() {
    if constexpr (Described<T>) {
      return RecordOf(nameOf<T>).template As<T>();
    } else {
      return ObjectOf(typeid(T), &Make<T>).template As<T>();
    }
  }
  Ref<Record> RecordOf(const std::string& name);  // the same, by the name under which it is saved

  // The account's own record. The client finds it at one address: Show() brings that up to date, and Tell()
  // has the client read it, for callbacks that want it within a command.
  Ref<GameClient::SUserPlayer> Player();
  Address Show();
  void Tell();

  double Now() const;                      // seconds since 1970, unless time is held
  int DayOf(double time) const;            // days since 1970, on this machine's calendar
  int Today() const;                       // no day comes again, though the clock may go back over midnight
  void LetDayComeAgain() { m_day = 0; }    // for setting a scene
  int Day();                               // of this account: 1 on its first
  double SecondsAhead(double time) const;  // of UTC, where this machine is
  double SecondsAhead() const { return SecondsAhead(Now()); }
  double Elapsed() const { return m_elapsed; }  // seconds since the last frame, and never many

  // What began on a day counts for it: time that is held stands still there until it is let go, so that
  // whatever happens meanwhile finds the day as it was. Each battle holds it at the end of its day.
  void HoldUntil(double latest) { m_latest = std::min(m_latest, latest); }
  void HoldDay();
  void LetTimeGo() { m_latest = std::numeric_limits<double>::infinity(); }

  void Open(const Text& account);  // one without a name isn't kept; throws when its file can't be read
  bool IsOpen() const { return m_isOpen; }
  void Arrive();                           // once the client asks what the player has
  void SaveSoon() { m_isChanged = true; }  // when whatever happens now is over
  void Settle();                           // at once, unless it happens within something else
  void Close();

  void Do(Moment moment);
  void Tick();

  // Whatever the client wants of the game happens within a turn. Turns may lie in one another, since
  // callbacks lead to further questions; the outermost saves.
  class Turn {
   public:
    explicit Turn(Game& game) : m_game(game) { ++m_game.m_turns; }
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn() {
      if (m_game.m_isChanged) m_game.Settle();
      --m_game.m_turns;
    }

   private:
    Game& m_game;
  };

 private:
  struct Kept {
    Ref<Record> record;
    bool mayDiffer = false;  // from what is saved
  };

  template <class T>
  static Ref<Shared> Make() {
    return New<T>();
  }
  // Whatever record is asked for somewhere is known from the start.
  static std::string Know(const RecordType& type, Ref<Shared> (*make)());
  template <class T>
  static inline const std::string nameOf = Know(T::StaticType(), &Make<T>);

  Ref<Shared> ObjectOf(const std::type_info& type, Ref<Shared> (*make)());
  double Clock() const;
  Ref<Record> Load(const Ref<Record>& record);
  void Save();
  void CheckDay();

  int m_client;
  int m_turns = 0;
  bool m_isOpen = false, m_hasArrived = false, m_isChanged = false, m_isWarned = false;
  Text m_account;
  AccountFile m_file;
  std::map<std::string, Kept> m_records;  // by the names of their types
  std::map<std::type_index, Ref<Shared>> m_objects;
  Place m_player;
  double m_lastTick = 0, m_elapsed = 0, m_lastSave = 0, m_lastWarning = 0;  // by the clock
  double m_latest = std::numeric_limits<double>::infinity();
  int m_day = 0;  // the last that began
};

struct During {
  During(Moment moment, void (*what)(Game& game),
         const std::source_location& where = std::source_location::current());
};

// A moment in the player's record, which the client's interface describes; what features keep is a KeptTime:
//
//   static KeptMoment nextPoint(&SUserPlayer::skill_Point_time_, secondsForPoint);   at most so many ahead
class KeptMoment {
 public:
  template <class Record, class Number>
  KeptMoment(Number Record::*moment, double mostAhead = 0) {
    Add([=](Game& game) { Limit((*game.Of<Record>()).*moment, game.Now() + mostAhead, game.Now()); });
  }
  static void SetRight(Game& game);  // when somebody arrives

 private:
  static void Add(std::function<void(Game&)> setRight);
  template <class Number>
  static void Limit(Number& moment, double latest, double now) {
    constexpr double slack = 60;  // a clock that is set by the network moves by seconds
    if (static_cast<double>(moment) > latest + slack) moment = static_cast<Number>(now);
  }
};

// What an entry of the library answers from a client's game: nothing when there is none, or when an error
// comes of it.
template <class Question>
auto Ask(int client, Question question) {
  using Answer = std::invoke_result_t<Question, Game&>;
  Ref<Game> game = Game::Find(client);
  if constexpr (std::is_void_v<Answer>) {
    if (!game) return;
    Game::Turn turn(*game);
    Guarded("the offline game", [&] { question(*game); });
  } else {
    Answer answer{};
    if (!game) return answer;
    Game::Turn turn(*game);
    Guarded("the offline game", [&] { answer = question(*game); });
    return answer;
  }
}
