// Lists of what to draw: a screen of 5,000 labels, sprites and buttons in 50 panels.
#include <benchmark/benchmark.h>

#include "engine/draw/Looks.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/draw/Zodiac.h"

namespace {

// Spreads widgets over one list for each panel and joins these into a whole, to tell the cost of
// filling lists from that of joining them. Build fills one panel's list and Gather makes the whole
// from all of them, so Build has to come first for a panel to show. The other benchmarks paint
// such a whole into a picture, lay out text, and paint or look up single looks.
constexpr int kPanels = 50;

struct FullScreen {
  explicit FullScreen(int widgets) {
    // The layouts are made once, before any timing, so Build only adds them to lists and creates
    // none.
    for (int i = 0; i < widgets; ++i) texts.emplace_back(Str("趙雲 Lv.", i % 100), TextStyle{.size = 18});
    for (int i = 0; i < kPanels; ++i) panels.push_back(New<DrawList>());
  }

  void Build(int panel) {
    DrawList& list = *panels[panel];
    list.Clear();
    // Each panel takes every fiftieth widget: of 5,000, panel 7 gets 7, 57, 107 and so on to 4957,
    // a hundred in all.
    for (std::size_t i = panel; i < texts.size(); i += kPanels) {
      // Scatters the widgets the same way in each run, with x from -640 to 559 and y from -360 to
      // 319: widget 57 lies at 269, 67.
      Rect at = {i * 37 % 1200 - 640.f, i * 91 % 680 - 360.f, 120, 40};
      list.SetPlacement({{at.x, at.y}});
      // Within a panel the kinds take turns: an icon alone, a button with a label, a label alone.
      // Widget 57 is the second of its panel, 57 / 50 = 1, and so a button.
      if (i / kPanels % 3 == 0) list.Add(icon, {0, 0, 40, 40});
      if (i / kPanels % 3 == 1) list.Add(button, {0, 0, 120, 40});
      if (i / kPanels % 3 != 0) list.Add(texts[i], {4, 32}, {});
    }
  }
  void Gather() {
    whole->Clear();
    for (const Ref<DrawList>& panel : panels) {
      // The rectangle is the same each time, but it is pushed and popped for each panel, so fifty
      // clips are part of the cost.
      whole->PushClip({-640, -360, 1280, 720});
      whole->Add(panel);
      whole->PopClip();
    }
  }

  Image icon = Theme::Find("coin"), button = Theme::Find("button1");
  std::vector<TextLayout> texts;
  std::vector<Ref<DrawList>> panels;
  Ref<DrawList> whole = New<DrawList>();
};

void BuildAll(benchmark::State& state) {
  FullScreen screen(static_cast<int>(state.range(0)));
  for (auto _ : state) {
    for (int i = 0; i < kPanels; ++i) screen.Build(i);
    screen.Gather();
  }
}
BENCHMARK(BuildAll)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

void BuildOnePanel(benchmark::State& state) {
  FullScreen screen(5000);
  for (auto _ : state) {
    screen.Build(7);
    screen.Gather();
  }
}
BENCHMARK(BuildOnePanel)->Unit(benchmark::kMicrosecond);

void NothingChanged(benchmark::State& state) {
  FullScreen screen(5000);
  for (int i = 0; i < kPanels; ++i) screen.Build(i);
  for (auto _ : state) screen.Gather();
}
BENCHMARK(NothingChanged)->Unit(benchmark::kMicrosecond);

// A frame without a graphics card, as scripted play saves it.
void Paint(benchmark::State& state) {
  FullScreen full(5000);
  for (int i = 0; i < kPanels; ++i) full.Build(i);
  full.Gather();
  auto picture = New<Picture>(1280, 720);
  for (auto _ : state) {
    Painter::Paint(*full.whole, *picture);
    // Reading a pixel gives the painting a result that is used, so the compiler cannot drop it.
    benchmark::DoNotOptimize(picture->GetPixel(0, 0));
  }
}
BENCHMARK(Paint)->Unit(benchmark::kMillisecond);

void LayOut(benchmark::State& state, const char* text, TextStyle style) {
  for (auto _ : state) benchmark::DoNotOptimize(TextLayout(text, style).GetSize());
}
BENCHMARK_CAPTURE(LayOut, name, "趙雲 Lv.68", TextStyle{.size = 18});
BENCHMARK_CAPTURE(LayOut, paragraph,
                  "劉備玄徳は、黄巾の乱を平定するため、[ff0000]関羽・張飛[-]とともに義勇軍を起こした。"
                  "「三人で力を合わせれば、必ず天下は泰平になる」と誓い合った。",
                  TextStyle{.size = 18, .width = 300});

// What the first frame waits for that shows it.
void PaintLook(benchmark::State& state, const char* name, Vec2 size, float sharpness,
               void (*paint)(Canvas&, const LookName&)) {
  for (auto _ : state) {
    // A new canvas for each pass, so that its making is timed too and no pass paints over the one
    // before.
    Canvas canvas(size, sharpness);
    paint(canvas, LookName(name));
    benchmark::DoNotOptimize(canvas.GetPicture()->Rows().data());
  }
}
BENCHMARK_CAPTURE(PaintLook, zodiac, "Zodiac_Dragon", kZodiacSize, 1, PaintZodiac)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PaintLook, wheel, "wheel", {260, 260}, 2, PaintWheel)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PaintLook, carpet, "carpet", {400, 104}, 2, PaintCarpet)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PaintLook, window, "window", {96, 96}, 1, PaintWindow)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PaintLook, button, "button1", {150, 50}, 1, PaintButton)->Unit(benchmark::kMillisecond);

void FindLook(benchmark::State& state) {
  // Made before the loop, so that turning the literal into a Text is not timed.
  Text name = "Sprite_Coin";
  for (auto _ : state) benchmark::DoNotOptimize(Theme::Find(name, {40, 40}));
}
BENCHMARK(FindLook);

}  // namespace
