/*
 * Checks how painting copes with pictures whose pixels still come from a job given to
 * Reader::OnAnyThread. MakeLate builds such pictures, MakeFrame puts two of them into a list, and
 * PaintWhenReady calls Reader::Paint again and again until the paint function has run to its end.
 * What the tests mostly compare is the number of tries: 1 means that nothing had to be waited for,
 * 2 that one attempt was given up and the next one succeeded.
 */
#include "engine/draw/Reader.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/draw/Card.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Repainter.h"

namespace {

constexpr int kWidth = 200, kHeight = 120;

// A picture that takes its time.
Ref<Picture> MakeLate(int size, Pixel pixel) {
  constexpr std::size_t many = 1 << 20;
  // The job copies size and pixel, as it may still run when MakeLate has returned.
  return New<Picture>(size, size, Reader::OnAnyThread(many, [=] {
                        std::this_thread::sleep_for(std::chrono::milliseconds(5));
                        return std::vector<Pixel>(size * size, pixel);
                      }));
}

// One by itself, and a smaller version of one.
Ref<DrawList> MakeFrame(int red) {
  auto list = New<DrawList>();
  // The origin is the middle of a 200 by 120 picture. So the rectangle at (-90, -50) covers pixels
  // 10 to 29 both ways, and the one at (-40, -50) begins at pixel (60, 10); the tests look at (15,
  // 15) and (70, 20).
  list->Add({-100, -60, 200, 120}, {0, 0, 1, 1});
  list->Add(MakeLate(20, {red, 0, 0}), {-90, -50, 20, 20});
  list->Add(MakeLate(128, {red, 90, 0}), {-40, -50, 32, 32});
  return list;
}

// How often that was tried.
int PaintWhenReady(const std::function<void()>& paint) {
  int tries = 0;
  // The flag is set behind paint(), so an attempt that is left halfway counts as a try and the
  // loop goes on. A round in which Reader::Paint doesn't call the function isn't counted.
  for (bool isPainted = false; !isPainted; std::this_thread::sleep_for(std::chrono::milliseconds(1))) {
    Reader::Paint([&] {
      ++tries;
      paint();
      isPainted = true;
    });
  }
  return tries;
}

TEST(Reading, GoesAheadWhileFramesAreShown) {
  auto ahead = MakeLate(128, {200, 90, 0});
  Reader::ReadAhead(*ahead);
  auto without = New<DrawList>(), with = New<DrawList>();
  with->Add(ahead, {-64, -60, 128, 120});
  auto picture = New<Picture>(kWidth, kHeight);
  EXPECT_EQ(PaintWhenReady([&] { Painter::Paint(*without, *picture); }), 1);
  std::this_thread::sleep_for(std::chrono::milliseconds(30));
  EXPECT_EQ(PaintWhenReady([&] { Painter::Paint(*with, *picture); }), 1) << "it is there by now";
  EXPECT_EQ(picture->GetPixel(100, 60), Pixel(200, 90, 0));
}

TEST(Reading, LetsThePainterWaitOnceForAllPictures) {
  auto again = New<Picture>(kWidth, kHeight), whole = New<Picture>(kWidth, kHeight);
  Repainter repainter;
  for (int red : {100, 200}) {
    Ref<DrawList> list = MakeFrame(red);
    auto picture = New<Picture>(32, 32);
    Painter::Show(MakeFrame(red), picture);
    list->Add(picture, {20, 10, 32, 32});
    // New late pictures come with each colour, some of them inside another picture, and still one
    // attempt must be enough to ask for them all.
    EXPECT_EQ(PaintWhenReady([&] { repainter.Paint(*list, *again); }), 2);
    Painter::Paint(*list, *whole);
    EXPECT_TRUE(again->Rows() == whole->Rows());
    EXPECT_EQ(again->GetPixel(15, 15), Pixel(red, 0, 0));
  }
}

TEST(Reading, LetsACardWaitOnceForAllPictures) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_RGBA32);
  {
    // The inner block ends the card before the surface that its renderer draws into is freed.
    Card card(SDL_CreateSoftwareRenderer(surface));
    for (int red : {100, 200}) {
      Ref<DrawList> list = MakeFrame(red);
      EXPECT_EQ(PaintWhenReady([&] { EXPECT_TRUE(card.Take(*list, kWidth, kHeight)); }), 2);
      card.Show();
      Picture drawn(kWidth, kHeight, surface->pixels, surface->pitch);
      EXPECT_EQ(drawn.GetPixel(15, 15), Pixel(red, 0, 0));
      EXPECT_EQ(drawn.GetPixel(70, 20), Pixel(red, 90, 0));
    }
  }
  SDL_FreeSurface(surface);
}

TEST(Reading, LeavesMuchWorkToLaterFrames) {
  constexpr std::size_t many = 5 << 20;
  int done = 0;
  // `done` outlives an attempt and grows only after TakeTurn has returned. If each attempt gets
  // through one turn of this size, it goes 1, 2, 3 and takes three tries.
  auto work = [&] {
    while (done < 3) Reader::TakeTurn(many), ++done;
  };
  EXPECT_EQ(PaintWhenReady(work), 3);
  done = 0;
  work();  // nobody waits
}

// What is damaged stays clear. Who can't wait reads by himself, and whoever leaves meanwhile needn't care.
TEST(Reading, EndsForAllOthersAsWell) {
  auto damaged = New<Picture>(8, 8, Reader::OnAnyThread(1 << 20, []() -> std::vector<Pixel> {
                                throw std::runtime_error("damaged");
                              }));
  EXPECT_EQ(PaintWhenReady([&] { damaged->Rows(); }), 2);
  EXPECT_EQ(damaged->GetPixel(0, 0), Pixel(0, 0, 0, 0));

  auto late = MakeLate(8, {1, 2, 3}), unseen = MakeLate(8, {1, 2, 3});
  Reader::Paint([&] { late->Rows(); });
  // The attempt before has asked for `late`, whose job sleeps for 5 milliseconds, so this function
  // must not even be called.
  Reader::Paint([] { FAIL() << "while something is being read"; });
  EXPECT_EQ(late->GetPixel(0, 0), Pixel(1, 2, 3));
  Reader::Paint([&] { unseen->Rows(); });
  unseen = nullptr;
}

}  // namespace
