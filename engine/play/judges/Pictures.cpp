// Screens on which there is nothing to be seen, only darkness or one colour.
#include <algorithm>

#include "engine/play/Judge.h"
#include "engine/stage/Stage.h"
#include "engine/ui/Label.h"

namespace {

constexpr int faint = 24;  // of 255: what nobody tells apart

bool IsEmpty(Picture& picture) {
  int darkest = 255, brightest = 0;
  for (int y = 4; y < picture.GetHeight(); y += 8) {
    for (int x = 4; x < picture.GetWidth(); x += 8) {
      Pixel pixel = picture.GetPixel(x, y);
      for (int light : {pixel.r, pixel.g, pixel.b}) {
        darkest = std::min(darkest, light);
        brightest = std::max(brightest, light);
      }
    }
  }
  return brightest - darkest < faint;
}

class Pictures : public Judge {
  void After(const Moment& moment) override {
    // Where something can be read, nothing need be painted.
    bool hasWords = std::ranges::any_of(moment.drawn, [](const PanelPicture::Drawn& seen) {
      auto* label = dynamic_cast<const Label*>(seen.widget);
      return label && seen.color.a > 0.5f && !label->GetText().Trim().IsEmpty();
    });
    if (moment.isNew && !hasWords && IsEmpty(*Stage::Paint())) Tell(moment.screen, "nothing to be seen");
  }
};
const JudgeOf<Pictures> pictures;

}  // namespace
