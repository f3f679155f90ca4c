// The running program as the system around it sees it. Quitting and pausing are World's.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Text.h"

namespace Application {

Text Version();

int TargetFrameRate();  // frames a second, 60 until set
void SetTargetFrameRate(int rate);

void KeepScreenOn();
bool ScreenStaysOn();

// Shows a page of the web; only http and https are let through. Without a browser set, as in tests and
// headless play, the address is only logged.
void OpenUrl(std::string_view url);
void SetBrowser(std::function<void(const std::string& url)> browser);
void OpenInDesktopBrowser(const std::string& url);

// While a web request, a connection or a worker is open. Others wait in real time then, so the engine's clock
// may not run ahead.
bool IsBusy();

}  // namespace Application
