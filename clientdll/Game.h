// The offline game of one client: whose account is played, and what every feature keeps of it.
//
// A feature keeps its own record of the player and asks for it by its type. It is saved with the account, and
// there again at the next login:
//
//   auto mails = game.Of<Mailbox>()->mails;
//
// Its file also says what it does at certain moments of every game:
//
//   static During tellMails(Moment::Arrival, [](Game& game) { ... });
#pragma once

#include <map>
#include <string>
#include <typeindex>

#include "abi/PlayerRecords.h"
#include "clientdll/Place.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/Game.inc"

enum class Moment {
  NewPlayer,  // one was created, with a name and a profession
  Arrival,    // the client is told what the player has
  NewDay,     // somebody plays for the first time on that day
  Tick,       // every frame
  Idle        // every frame while nobody is logged in
};

constexpr double secondsTo2000 = 946684800;  // from 1970: the client's clock starts there

class Game : public Shared {
 public:
  explicit Game(int client) : m_client(client) {}
  static Ref<Game> Find(int client);  // none once it is closed

  int Client() const { return m_client; }  // by which callbacks name it

  // The feature's record; a new one when the account has none yet. What is no record is kept as long as the
  // game is open, and saved nowhere.
  template <class T>
  Ref<T> Of() {
    if constexpr (Described<T>) {
      Ref<Record>& record = m_records[T::StaticType().Name()];
      if (!record) record = Load(New<T>());
      return record.As<T>();
    } else {
      Ref<Shared>& object = m_objects[typeid(T)];
      if (!object) object = New<T>();
      return object.As<T>();
    }
  }

  // The account's own record. The client finds it at one address, and reads it there again after some
  // callbacks: Show() brings it up to date.
  Ref<GameClient::SUserPlayer> Player() { return Of<GameClient::SUserPlayer>(); }
  Address Show() { return m_player.Show(Player()); }

  double Now() const;            // seconds since 1970
  int DayOf(double time) const;  // days since 1970, on this machine's calendar
  int Today() const { return DayOf(Now()); }
  int Day();                                    // of this account: 1 on its first
  double SecondsAhead() const;                  // of UTC, where this machine is
  double Elapsed() const { return m_elapsed; }  // seconds since the last frame, and never many

  void Open(const Text& account);  // one without a name isn't kept
  bool IsOpen() const { return m_isOpen; }
  void Arrive();  // once the client asks what the player has
  void Save();
  void SaveSoon() { m_lastSave = 0; }  // with the next frame
  void Close();

  void Do(Moment moment);
  void Tick();

 private:
  Ref<Record> Load(const Ref<Record>& record);
  void CheckDay();

  int m_client;
  bool m_isOpen = false, m_hasArrived = false, m_isWarned = false;
  std::string m_file;
  std::map<std::string, Ref<Record>> m_records;  // by the names of their types
  std::map<std::string, std::string> m_saved;    // as JSON: those that nobody has asked for yet
  std::map<std::type_index, Ref<Shared>> m_objects;
  Place m_player;
  double m_lastTick = 0, m_elapsed = 0, m_lastSave = 0;
};

struct During {
  During(Moment moment, void (*what)(Game& game));
};

// What an entry of the library answers from a client's game: nothing when there is none, or when an error
// comes of it.
template <class Question>
auto Ask(int client, Question question) {
  using Answer = std::invoke_result_t<Question, Game&>;
  Ref<Game> game = Game::Find(client);
  if constexpr (std::is_void_v<Answer>) {
    if (game) Guarded("the offline game", [&] { question(*game); });
  } else {
    Answer answer{};
    if (game) Guarded("the offline game", [&] { answer = question(*game); });
    return answer;
  }
}
