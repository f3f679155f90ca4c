// What is seen for one frame only, and what moves, grows or counts.
#include "engine/play/Blinks.h"

#include "engine/ui/TweenScale.h"
#include "tests/UiScreen.h"

namespace {

class SeenForOneFrame : public UiScreen {
 protected:
  // What is told of a sign that comes, and goes on so in each frame from 0 on.
  std::string ToldOf(const std::function<void(const Ref<Label>& sign, int frame)>& goOn) {
    Ref<Label> sign = AddLabel(Str("Sign", ++count), screen, "桃園");
    sign->Owner()->SetActive(false);
    Frames(40);
    sign->Owner()->SetActive(true);
    for (int frame = 0; frame < 8; ++frame) {
      goOn(sign, frame);
      Frames();
    }
    std::string told;
    for (const Judge::Finding& finding : Blinks::Take("tap")) told += finding.what.Split(":")[0].String();
    sign->Owner()->DestroyNow();
    return told;
  }

  int count = 0;  // each place is told once
};

TEST_F(SeenForOneFrame, IsToldUnlessItGoesOnSo) {
  Blinks::Begin();
  auto place = [](const Ref<Label>& sign, float x) { sign->Owner()->SetLocalPosition({x, 0, 0}); };
  EXPECT_EQ(ToldOf([&](auto& sign, int frame) { place(sign, frame ? 200 : 0); }),
            "is elsewhere for one frame");
  EXPECT_EQ(ToldOf([&](auto& sign, int frame) { place(sign, frame * 20.f); }), "");
  EXPECT_EQ(ToldOf([&](auto& sign, int frame) { place(sign, frame ? 2000 : 1000); }), "");  // outside
  EXPECT_EQ(ToldOf([&](auto& sign, int frame) { place(sign, frame == 4 ? 200 : 0); }),
            "is elsewhere for one frame");  // it was there before
  EXPECT_EQ(ToldOf([](auto& sign, int frame) { sign->SetText(frame ? "75人" : "0人"); }),
            "shows something else for one frame");
  EXPECT_EQ(ToldOf([](auto& sign, int frame) { sign->SetText(Str(frame * 481, "人")); }), "");
  EXPECT_EQ(ToldOf([](auto& sign, int frame) { sign->Owner()->SetActive(!frame); }),
            "is there for one frame");
  EXPECT_EQ(ToldOf([](auto& sign, int frame) { sign->SetAlpha(frame ? 0.2f : 1); }),
            "has another colour for one frame");
  EXPECT_EQ(ToldOf([](auto& sign, int frame) {
              if (frame) return;
              auto grows = sign->Owner()->template Add<TweenScale>();
              grows->SetFrom({0.2f, 0.2f, 1});
              grows->SetDuration(0.04f);
            }),
            "");
}

}  // namespace
