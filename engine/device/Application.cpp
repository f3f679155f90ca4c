/*
 * Hands the program's wishes about screen, rotation and web pages on to SDL. Only the allowed
 * sides are remembered between calls, since SDL's hint names them all at once.
 */
#include "engine/device/Application.h"

#include <SDL2/SDL.h>

#include <algorithm>

#include "engine/base/Error.h"

namespace {

bool IsWebAddress(const Text& url) {
  Text lower = url.Lower();
  bool isPlain = std::all_of(url.View().begin(), url.View().end(), [](unsigned char c) { return c > ' '; });
  return isPlain && (lower.StartsWith("http://") || lower.StartsWith("https://"));
}

}  // namespace

namespace Application {

Text Version() {
  return "1.0.0";
}

void KeepScreenOn(bool keeps) {
  keeps ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void AllowAutoRotation(Landscape side, bool allowed) {
  static bool isAllowed[] = {true, true};
  isAllowed[static_cast<int>(side)] = allowed;
  Text sides = Str(isAllowed[0] ? "LandscapeLeft " : "", isAllowed[1] ? "LandscapeRight" : "");
  SDL_SetHint(SDL_HINT_ORIENTATIONS, sides.CStr());
}

void OpenUrl(std::string_view url) {
  if (!IsWebAddress(url)) return EngineLog(LogLevel::Warning, Str("not opened, being no web address: ", url));
  EngineLog(LogLevel::Info, Str("opens ", url));
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_OpenURL(Text(url).CStr());
}

}  // namespace Application
