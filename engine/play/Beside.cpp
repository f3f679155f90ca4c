/*
 * Paints the stage after a played line and compares it, shrunk to a grid of fields, with the
 * picture that an earlier run left under the same name. Begin has to set the folder, or Look does
 * nothing. Which files are there already tells Look its part: to leave the small picture, to
 * compare with it, or to add the whole screen as it was before. Where fields differ, the widgets
 * drawn there give the names that are listed.
 */
#include "engine/play/Beside.h"

#include <cstdlib>
#include <map>
#include <set>
#include <string>

#include "engine/device/Files.h"
#include "engine/draw/Picture.h"
#include "engine/play/Judge.h"
#include "engine/scene/Scenes.h"
#include "engine/stage/Stage.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

// Fields of both pictures are matched by index, so pictures saved with another grid can't be
// compared with these.
constexpr int width = 160, height = 90;  // fields of which each has one colour

Text folder;
std::map<std::string, int> timesPlayed;  // each line
// Kept over all lines, so that a place that goes on looking different is listed after the first
// line only.
std::set<std::string> placesTold;

bool LookAlike(Pixel one, Pixel other) {
  // Up to 5 apart in each channel is alike: 100 and 105 are, 100 and 106 aren't.
  constexpr int seen = 6;
  auto isNear = [](int a, int b) { return std::abs(a - b) < seen; };
  return isNear(one.r, other.r) && isNear(one.g, other.g) && isNear(one.b, other.b);
}

// The smallest thing that is drawn there, in the uppermost window but for its shade; else it is the scene.
Text NameWhatIsAt(Vec2 point, const Drawn& drawn) {
  const PanelPicture::Drawn* smallest = nullptr;
  auto size = [](auto& one) { return one.area.width * one.area.height; };
  auto screen = [](auto& one) { return UICamera::ScreenOf(one.widget->Owner()); };
  for (auto& one : drawn) {
    // Something as wide as the screen is passed over only once there is a find; before that it may
    // be the find itself.
    bool isShade = smallest && one.area.width >= UIRoot::Width;
    if (isShade || !one.area.Common(one.clip).Contains(point)) continue;
    // A widget of another screen replaces the find whatever its size; within one screen it has to
    // be as small or smaller, and the later one wins a tie.
    if (!smallest || size(one) <= size(*smallest) || screen(one) != screen(*smallest)) smallest = &one;
  }
  return smallest ? Judge::PlaceOf(smallest->widget->Owner()) : Scenes::LoadedName() + ": the scene";
}

// Those that weren't told yet; none when all looks the same.
std::string FindNewPlaces(Picture& now, Picture& before) {
  std::string places;
  // Without a UI camera nothing is listed, and each difference counts as the scene's.
  Drawn drawn = UICamera::Main() ? PanelPicture::ListDrawn(UICamera::Main()->Owner()) : Drawn();
  for (int i = 0; i < width * height; ++i) {
    if (LookAlike(now.Rows()[i], before.Rows()[i])) continue;
    // The middle of the field, from the middle of the screen, with y upwards: field 0 gives about
    // (-0.497, 0.494), the upper left.
    Vec2 point = {(i % width + 0.5f) / width - 0.5f, 0.5f - (i / width + 0.5f) / height};
    std::string place = NameWhatIsAt({point.x * UIRoot::Width, point.y * UIRoot::Height}, drawn).String();
    if (placesTold.insert(place).second) places += "\t" + place;
  }
  return places;
}

}  // namespace

void Beside::Begin(const Text& path) {
  folder = path;
  Files::CreateFolder(folder);
}

void Beside::Look(const Text& line) {
  if (folder.IsEmpty()) return;
  std::string key = line.String();
  // Both runs must arrive at the same name: they need the same std::hash and the same order of
  // repeats. A line played for the second time ends in "-2".
  const Text name = Str(std::hash<std::string>()(key), "-", ++timesPlayed[key]);
  const Text file = Str(folder, "/", name), fields = file + ".png", after = file + "-after.png";
  Ref<Picture> screen = Stage::Paint(), now = screen->Scaled(width, height);
  if (!Files::Exists(fields)) return now->Save(fields);
  if (Files::Exists(after)) return screen->Save(file + "-before.png");
  std::string places = FindNewPlaces(*now, *Picture::FromFile(fields));
  // No "-after" file is left then, so a later run compares here again instead of adding its
  // screen.
  if (places.empty()) return;
  screen->Save(after);
  Files::Append(folder + "/differences", Str(name, "\t", line, places, "\n"));
}
