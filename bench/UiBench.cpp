// One frame of a screen full of widgets, up to the finished list of what to draw, beside the same screen made
// with Dear ImGui. Ten times the widgets may take at most eleven times as long.
#include <benchmark/benchmark.h>
#include <imgui.h>

#include "engine/draw/DrawList.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"

namespace {

// The positions below are worked out with 10 and 100 written out, so another size here needs those
// changed too. ImGuiFrame also needs a multiple of it, as 500, 5000 and 50000 are, since its inner
// loop reads a full hundred lines.
constexpr int kInPanel = 100;

Text Line(int number) {
  return Str("Entry ", number);
}

struct Screen {
  // A hundred widgets in each panel: a label, a sprite and a button in turn.
  explicit Screen(int widgets) {
    camera = GameObject::Create("Camera");
    camera->Add<UICamera>();
    camera->Add<Panel>();
    for (int i = 0; i < widgets; ++i) {
      // Widgets 0, 100, 200 and so on open a new panel, and the member then holds the newest.
      // Widget 250 comes into the third one, at x = 0 * 120 - 600 = -600 and y = 5 * 60 = 300.
      if (i % kInPanel == 0) {
        panel = GameObject::Create("Panel", camera);
        panel->Add<Panel>();
      }
      Ref<GameObject> object = GameObject::Create("Widget", panel);
      object->SetLocalPosition(
          {static_cast<float>(i % 10 * 120 - 600), static_cast<float>(i % 100 / 10 * 60), 0});
      // Plain sprites get no label, so 500 widgets make 333 labels.
      if (i % 3 == 1) {
        object->Add<Sprite>()->SetSpriteName("Icon_Item");
        object->Get<Sprite>()->SetSize(50, 50);
        continue;
      }
      if (i % 3 == 2) {
        object->Add<Sprite>()->SetSpriteName("Btn_Use");
        object->Get<Sprite>()->SetSize(110, 50);
        object->Add<BoxCollider2D>();
        object->Add<Button>();
      }
      labels.push_back(object->Add<Label>());
      labels.back()->SetText(Line(i));
    }
  }
  ~Screen() { camera->DestroyNow(); }

  // Without DoNotOptimize the compiler might drop work whose result nobody uses.
  void Draw() { benchmark::DoNotOptimize(camera->Get<UICamera>()->Draw()); }

  Ref<GameObject> camera, panel;
  std::vector<Ref<Label>> labels;
};

// The screen is made before the loop, so that creating its objects isn't timed.
void NothingChanged(benchmark::State& state) {
  Screen screen(static_cast<int>(state.range(0)));
  for (auto _ : state) screen.Draw();
}
BENCHMARK(NothingChanged)->Arg(500)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

// A countdown and a moving picture, say.
void TwoPanelsChanged(benchmark::State& state) {
  Screen screen(static_cast<int>(state.range(0)));
  int count = 0;
  for (auto _ : state) {
    // The count rises with each frame, so the text always differs from the one before. The first
    // label is in the first panel and the last one in the last: of 500 widgets, two panels in five
    // change.
    screen.labels.front()->SetText(Line(++count));
    screen.labels.back()->Owner()->SetLocalPosition({static_cast<float>(count % 100), 0, 0});
    screen.Draw();
  }
}
BENCHMARK(TwoPanelsChanged)->Arg(500)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

void EveryPanelBuiltAnew(benchmark::State& state) {
  Screen screen(static_cast<int>(state.range(0)));
  for (auto _ : state) {
    // The step is 100 / 3 = 33 labels and a panel holds 66 or 67, so each panel is marked at least
    // twice.
    for (std::size_t i = 0; i < screen.labels.size(); i += kInPanel / 3) screen.labels[i]->MarkChanged();
    screen.Draw();
  }
}
BENCHMARK(EveryPanelBuiltAnew)->Arg(500)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

// Here the trees below the panels are walked again as well.
void EveryPanelMovedWithin(benchmark::State& state) {
  Screen screen(static_cast<int>(state.range(0)));
  float place = 0;
  for (auto _ : state) {
    // Goes from 1 up to 100, then to 0, so no frame finds the labels where the last one put them.
    place = place < 100 ? place + 1 : 0;
    for (std::size_t i = 0; i < screen.labels.size(); i += kInPanel / 3)
      screen.labels[i]->Owner()->SetLocalPosition({place, 0, 0});
    screen.Draw();
  }
}
BENCHMARK(EveryPanelMovedWithin)->Arg(500)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

void EveryTextNew(benchmark::State& state) {
  Screen screen(static_cast<int>(state.range(0)));
  int count = 0;
  for (auto _ : state) {
    // With 333 labels the first gets "Entry 1", then "Entry 334". The remainder keeps the texts
    // from growing longer during a long run.
    for (auto& label : screen.labels) label->SetText(Line(++count % 10000));
    screen.Draw();
  }
}
BENCHMARK(EveryTextNew)->Arg(500)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

void ImGuiFrame(benchmark::State& state) {
  ImGui::CreateContext();
  ImGuiIO& io = ImGui::GetIO();
  io.DisplaySize = {1280, 720};
  io.IniFilename = nullptr;
  unsigned char* pixels;
  int width, height;
  // Asking for the pixels builds the font atlas, without which NewFrame can't work.
  io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);

  int widgets = static_cast<int>(state.range(0));
  std::vector<std::string> lines;
  for (int i = 0; i < widgets; ++i) lines.push_back(Line(i).String());
  for (auto _ : state) {
    io.DeltaTime = 1 / 60.f;
    ImGui::NewFrame();
    for (int first = 0; first < widgets; first += kInPanel) {
      ImGui::SetNextWindowPos({0, 0});
      ImGui::SetNextWindowSize({1280, 720});
      // ImGui tells windows apart by name, so "Entry 0", "Entry 100" and so on give each hundred a
      // window of its own.
      ImGui::Begin(lines[first].c_str(), nullptr, ImGuiWindowFlags_NoDecoration);
      for (int i = first; i < first + kInPanel; ++i) {
        ImGui::SetCursorPos({i % 10 * 120.f, i % 100 / 10 * 60.f});
        if (i % 3 == 0) ImGui::TextUnformatted(lines[i].c_str());
        if (i % 3 == 1) ImGui::Image(io.Fonts->TexID, {50, 50});
        if (i % 3 == 2) ImGui::Button(lines[i].c_str(), {110, 50});
      }
      ImGui::End();
    }
    // Render completes the draw data, so it must come before GetDrawData.
    ImGui::Render();
    benchmark::DoNotOptimize(ImGui::GetDrawData());
  }
  ImGui::DestroyContext();
}
BENCHMARK(ImGuiFrame)->Arg(500)->Arg(5000)->Arg(50000)->Unit(benchmark::kMicrosecond);

}  // namespace
