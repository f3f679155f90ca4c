// Errors. Misuse throws Error, and so does whatever can't be done as asked. Each place where the engine or
// the native library calls into the game is one catch boundary, Guarded(): the error goes to the log, that
// one call ends, and the frame goes on. Features write no catch of their own.
#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

class Error : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Thrown out of line, so that checks cost their callers one compare.
[[noreturn]] void Throw(const std::string& what);

enum class LogLevel { Info, Warning, Error };

// The engine's log: standard error, and every listener.
void EngineLog(LogLevel level, std::string_view line);
// Called with each line; the returned number stops it.
int ListenToLog(std::function<void(LogLevel, const std::string&)> listener);
void StopListeningToLog(int number);

// Logs the error that is being handled. For Guarded.
void LogCaught(std::string_view doing);

// Runs the call and keeps its error: logged together with what was being done. False when it threw. For calls
// made each frame `doing` may also be a function, which puts it into words only when the call failed.
template <class Doing, class Call>
bool Guarded(const Doing& doing, Call&& call) {
  try {
    call();
    return true;
  } catch (...) {
    if constexpr (std::is_invocable_v<Doing>) {
      LogCaught(doing());
    } else {
      LogCaught(doing);
    }
    return false;
  }
}
