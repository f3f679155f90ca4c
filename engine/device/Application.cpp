#include "engine/device/Application.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "engine/device/TcpClient.h"
#include "engine/device/WebRequest.h"
#include "engine/device/Worker.h"

namespace {

int targetFrameRate = 60;
bool screenStaysOn = false;

std::function<void(const std::string&)>& Browser() {
  static std::function<void(const std::string&)> browser;
  return browser;
}

bool IsWebAddress(const Text& url) {
  Text lower = url.Lower();
  bool plain = std::all_of(url.View().begin(), url.View().end(), [](unsigned char c) { return c > ' '; });
  return plain && (lower.StartsWith("http://") || lower.StartsWith("https://"));
}

}  // namespace

namespace Application {

Text Version() {
  return "1.0.0";
}

int TargetFrameRate() {
  return targetFrameRate;
}

void SetTargetFrameRate(int rate) {
  targetFrameRate = rate;
}

void KeepScreenOn() {
  screenStaysOn = true;
}

bool ScreenStaysOn() {
  return screenStaysOn;
}

void OpenUrl(std::string_view url) {
  if (!IsWebAddress(url))
    return EngineLog(LogLevel::Warning, Str("not opened, since it is no web address: ", url));
  EngineLog(LogLevel::Info, Str("opens ", url));
  if (Browser()) Browser()(std::string(url));
}

void SetBrowser(std::function<void(const std::string& url)> browser) {
  Browser() = std::move(browser);
}

void OpenInDesktopBrowser(const std::string& url) {
  New<Worker>([url] {  // it waits for the helper program, which may take its time
    std::string program = "xdg-open", address = url;
    char* arguments[] = {program.data(), address.data(), nullptr};
    pid_t helper;
    if (!posix_spawnp(&helper, arguments[0], nullptr, nullptr, arguments, environ))
      waitpid(helper, nullptr, 0);
  });
}

bool IsBusy() {
  return WebRequest::AnyOpen() || TcpClient::AnyOpen() || Worker::AnyAlive();
}

}  // namespace Application
