// Plays the offline game through the native library's real entries, with a clock of its own, and notes all
// that it tells the client:
//
//   OfflineGame game("liu");
//   EXPECT_EQ(game.Say("coin 500"), Lines({"handleCoinChange 500"}));
//
// A line is the callback's name with its numbers and texts; records and lists aren't shown. The other players
// keep quiet, since they talk when they like: "chatter on" lets them.
#pragma once

#include <string>
#include <vector>

#include "abi/PlayerRecords.h"

using Lines = std::vector<std::string>;

class OfflineGame {
 public:
  static constexpr int client = 7;

  explicit OfflineGame(const Text& account);  // logs in, and asks for what the player has
  ~OfflineGame();
  void LogIn(const Text& account);  // as a program that starts anew does

  // What it brings, the answer left out. What is refused ends with "refused", in place of the hint that says
  // why, what nobody knows with "unknown".
  Lines Say(const Text& command);
  Lines Wait(double seconds);  // what comes meanwhile
  void Pass(double seconds);   // while the program stands still
  Lines Choose(int unit, int skill, int target);
  // Until a callback of that name comes, at most so long.
  Lines WaitFor(const std::string& callback, double seconds = 60);

  const Lines& Greeting() const { return m_greeting; }  // what came at the login
  Ref<GameClient::SUserPlayer> Player() const;          // as the client finds it

 private:
  Lines m_greeting;
};

Lines Named(const Lines& lines, const std::string& callback);  // only those

std::vector<std::vector<std::string>> RowsOf(const char* table);  // its cells
