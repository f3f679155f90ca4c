/*
 * Keeps a copy of what this program writes, and uses the system's clipboard while SDL's video
 * runs.
 */
#include "engine/input/Clipboard.h"

#include <SDL2/SDL.h>

static Text s_own = "";

Text Clipboard::Read() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return s_own;
  char* text = SDL_GetClipboardText();
  Text read = text ? text : "";
  SDL_free(text);
  return read;
}

void Clipboard::Write(const Text& text) {
  s_own = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.CStr());
}
