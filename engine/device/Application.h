// The program as the system around it sees it. Quitting and pausing are World's, the frame rate is Clock's.
#pragma once

#include "engine/base/Text.h"

namespace Application {

Text Version();
void KeepScreenOn(bool keeps);
// Whether the picture turns when the player turns the device that way. A desktop's never does.
enum class Landscape { Left, Right };
void AllowAutoRotation(Landscape side, bool allowed);

// Shows a page of the web in the player's browser, and without a window only in the log. Nothing but http and
// https is let through.
void OpenUrl(std::string_view url);

}  // namespace Application
