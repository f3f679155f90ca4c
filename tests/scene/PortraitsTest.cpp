// Pictures of people show them as they are.
#include "portraits/Studio.h"

#include "engine/assets/Assets.h"
#include "tests/OnScreen.h"

namespace {

class Portraits : public OnScreen {};

// How far apart two colours lie, where they are seen.
int Apart(Pixel a, Pixel b) {
  return (std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b)) * std::min(a.a, b.a) / 255;
}

TEST_F(Portraits, OfHeroesAreLikeTheirFigures) {
  constexpr int rough = 6, most = 70;  // in so many pieces across, so that edges don't matter
  Studio studio(1);
  for (const ::Text& name : studio.Names()) {
    if (!name.StartsWith("Heads")) continue;
    auto stored = Assets::Load<::Picture>(name);
    ASSERT_TRUE(stored) << name.View();
    auto now = studio.Take(name)->Scaled(rough, rough), then = stored->Scaled(rough, rough);
    int farthest = 0;
    for (int i = 0; i < rough * rough; ++i)
      farthest = std::max(farthest, Apart(now->Rows()[i], then->Rows()[i]));
    EXPECT_LT(farthest, most) << name.View()
                              << " has changed: take the pictures anew (portraits/Portraits.cpp)";
  }
}

}  // namespace
