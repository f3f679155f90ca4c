// Takes all pictures of people anew and puts them into that folder, after their figures or the light have
// changed:
//
//   ninja -C build/run portraits && build/run/portraits content/pictures
#include <iostream>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Stage.h"
#include "portraits/Studio.h"

int main(int count, char** arguments) {
  if (count < 2) return std::cerr << "portraits FOLDER [WORD]: those with the word in their name\n", 1;
  Clock::UseFixedSteps(1 / 30.);
  Stage::ShowOn(Screen::Headless());  // before the studio, which looks closer
  Studio studio;
  for (const Text& name : studio.Names()) {
    if (count > 2 && !name.Contains(arguments[2])) continue;
    Text file = Str(arguments[1], "/", name, ".png");
    Files::CreateFolder(Files::Folder(file));
    studio.Take(name)->Save(file);
  }
}
