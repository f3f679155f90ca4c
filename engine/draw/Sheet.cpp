#include "engine/draw/Sheet.h"

#include <algorithm>
#include <chrono>
#include <deque>
#include <memory>

#include "engine/draw/Pages.h"
#include "engine/draw/Reader.h"

namespace {

constexpr int kWidth = 2048, kHeight = 512;  // so small that a new one doesn't hold a frame up
constexpr int kGap = 1;  // so that neighbours don't shine through when an image is stretched

// Pictures of about one height stand side by side.
struct Shelf {
  Ref<Picture> sheet;
  int y, height, filled = 0;
};

struct Page {
  Ref<Picture> sheet;
  int filled = 0;
  std::vector<Rect> drawn;
};

// What is to be drawn there, and its picture when it is ready before anybody looks.
struct Piece {
  std::function<Ref<Picture>()> draw;
  int pixels;
  Ref<Picture> picture;

  void Prepare() {
    if (!picture) picture = draw();
  }
};
std::deque<std::weak_ptr<Piece>> waiting;

std::vector<Shelf> shelves;
std::vector<Page> pages;

Page* PageOf(const Picture& sheet) {
  auto page = std::ranges::find_if(pages, [&](const Page& page) { return page.sheet.Raw() == &sheet; });
  return page == pages.end() ? nullptr : &*page;
}

Shelf& ShelfFor(int width, int height) {
  for (Shelf& shelf : shelves) {
    if (shelf.height >= height && shelf.height <= height + height / 4 + 2 && shelf.filled + width <= kWidth)
      return shelf;
  }
  auto page = std::ranges::find_if(pages, [=](Page& page) { return page.filled + height <= kHeight; });
  if (page == pages.end()) page = pages.insert(page, {New<Picture>(kWidth, kHeight), 0, {}});
  return shelves.emplace_back(Shelf{page->sheet, std::exchange(page->filled, page->filled + height), height});
}

}  // namespace

namespace Sheet {

Image Add(int width, int height, std::function<Ref<Picture>()> draw) {
  Ref<Picture> sheet;
  int x = 0, y = 0;
  if (width + kGap > kWidth || height + kGap > kHeight) {
    sheet = New<Picture>(width, height);
  } else {
    Shelf& shelf = ShelfFor(width + kGap, height + kGap);
    sheet = shelf.sheet;
    x = std::exchange(shelf.filled, shelf.filled + width + kGap);
    y = shelf.y;
  }
  Image image(sheet, {x * 1.f, y * 1.f, width * 1.f, height * 1.f}, {}, sharpness);
  auto piece = std::make_shared<Piece>(Piece{std::move(draw), width * height, nullptr});
  while (!waiting.empty() && waiting.front().expired()) waiting.pop_front();
  waiting.push_back(piece);
  sheet->DrawLater([=, pixels = image.GetPixels(), sheet = sheet.Get()] {
    piece->Prepare();
    sheet->Paste(*piece->picture, x, y);
    if (Page* page = PageOf(*sheet)) page->drawn.push_back(pixels);
  });
  return image;
}

bool Prepare(double seconds) {
  constexpr double secondsForPixel = 2e-8;  // at most, as a rule
  using Clock = std::chrono::steady_clock;
  auto begin = Clock::now();
  bool isFirst = true;
  for (auto next = waiting.begin(); next != waiting.end();) {
    std::shared_ptr<Piece> piece = next->lock();
    double used = std::chrono::duration<double>(Clock::now() - begin).count();
    if (piece && !isFirst && used + piece->pixels * secondsForPixel > seconds) return false;
    if (piece) isFirst = false;
    // What shows a picture that isn't read yet waits for it, and lets others go first.
    bool isDone = !piece || Reader::Try([&] { piece->Prepare(); });
    next = isDone ? waiting.erase(next) : next + 1;
  }
  return waiting.empty();
}

bool IsPage(const Picture& picture) {
  return PageOf(picture);
}

const std::vector<Rect>& GetDrawn(Picture& page) {
  static const std::vector<Rect> none;
  Page* known = PageOf(page);
  if (known) page.Rows();
  return known ? known->drawn : none;
}

}  // namespace Sheet
