// Takes all pictures of people anew, and paints the war souls, and puts them into that folder, after their
// figures or the light have changed:
//
//   ninja -C build/run portraits && build/run/portraits content/pictures
#include <iostream>

#include "engine/device/Files.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Stage.h"
#include "portraits/Studio.h"
#include "portraits/WarSouls.h"

int main(int count, char** arguments) {
  if (count < 2) return std::cerr << "portraits FOLDER [WORD]: those with the word in their name\n", 1;
  Clock::UseFixedSteps(1 / 30.);
  Stage::ShowOn(Screen::Headless());  // before the studio, which looks closer
  auto isWanted = [=](const Text& name) { return count < 3 || name.Contains(arguments[2]); };
  auto save = [=](const Text& name, Picture& picture) {
    Text file = Str(arguments[1], "/", name, ".png");
    Files::CreateFolder(Files::Folder(file));
    picture.Save(file);
  };
  Studio studio;
  for (const Text& name : studio.Names()) {
    if (isWanted(name)) save(name, *studio.Take(name));
  }
  if (!isWanted("SoulSys")) return 0;
  for (const auto& [name, picture] : PaintWarSouls()) save(name, *picture);
}
