// Desktop: the game's window among the player's others, for Screen alone: where it lies, what it is called
// and what it looks like in lists of windows. It opens where the player left it.
#pragma once

#include "engine/base/Text.h"

struct SDL_Window;
union SDL_Event;

namespace Desktop {

// Throws when nobody could see it.
SDL_Window* OpenWindow(const Text& title);
SDL_Window* OpenWindow(const Text& title, int width, int height);
// If the player left it so. To set its least size would undo that, and comes before.
void Maximise(SDL_Window* window);
bool IsSeen();  // once there is a window: some drivers draw for nobody
bool IsMinimised(SDL_Window* window);
void Remember(SDL_Window* window);  // whenever it may have changed

// F11 and Alt+Enter fill the screen, and give it back. Answers whether it was one of them.
bool TakeKey(SDL_Window* window, const SDL_Event& event);

}  // namespace Desktop
