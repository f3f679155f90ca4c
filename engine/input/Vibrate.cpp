#include <SDL2/SDL.h>

#include "engine/input/Input.h"

void Input::Vibrate() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;  // headless
  // Kept open, or it would stop at once. Most desktops have none.
  static SDL_Haptic* motor = SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 ? SDL_HapticOpen(0) : nullptr;
  if (motor && SDL_HapticRumbleInit(motor) == 0) SDL_HapticRumblePlay(motor, 1, 500);
}
