/*
 * Sends each log line to standard error and then to the listeners, and turns a caught exception
 * into such a line.
 */
#include "engine/base/Error.h"

#include <cstdio>
#include <map>

#include "engine/base/Terminal.h"

namespace {

// Never deleted, so that logging still works while other static objects are being destroyed.
std::map<int, std::function<void(LogLevel, const std::string&)>>& LogListeners() {
  static auto* listeners = new std::map<int, std::function<void(LogLevel, const std::string&)>>();
  return *listeners;
}

}  // namespace

void Throw(const std::string& what) {
  throw Error(what);
}

void EngineLog(LogLevel level, std::string_view line) {
  static const char* const names[] = {"info", "warning", "error"};
  std::string text(line);
  std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], ForTerminal(text).c_str());
  auto listeners = LogListeners();  // a copy: a listener may stop itself
  for (auto& [number, listener] : listeners) listener(level, text);
}

int ListenToLog(std::function<void(LogLevel, const std::string&)> listener) {
  static int last = 0;
  // Numbers only go up, so listeners are called in the order they were added.
  LogListeners()[++last] = std::move(listener);
  return last;
}

void StopListeningToLog(int number) {
  LogListeners().erase(number);
}

void LogCaught(std::string_view doing) {
  try {
    // Throws the current exception again to learn its type; outside a catch block this would end
    // the program.
    throw;
  } catch (const std::exception& error) {
    EngineLog(LogLevel::Error, std::string(doing) + ": " + error.what());
  } catch (...) {
    EngineLog(LogLevel::Error, std::string(doing) + ": unknown error");
  }
}
