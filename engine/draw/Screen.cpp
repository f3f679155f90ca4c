#include "engine/draw/Screen.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <optional>

#include "engine/draw/Sheet.h"

// The renderer, with or without a window. Pictures keep a share in it for their textures, and let go of them
// when it has closed.
class Painter : public std::enable_shared_from_this<Painter> {
 public:
  Painter(const Text& title, int width, int height, bool hasWindow);
  ~Painter() { Close(); }
  void Close();

  // With the origin in the centre, one unit a pixel.
  void Paint(const DrawList& list, SDL_Texture* into, int width, int height);
  void RenderInto(const Ref<Picture>& picture, const Ref<DrawList>& list);

  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;

 private:
  // What is sent to the renderer at once.
  struct Run {
    SDL_Texture* texture = nullptr;
    Rect clip;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
  };

  void Paint(const DrawList& list, const Placement& placement, float alpha, const Rect& clip, Run& run);
  void AddTo(Run& run, const DrawList& list, const DrawList::Batch& batch, const Placement& placement,
             float alpha);
  void Send(Run& run);
  SDL_Texture* TextureOf(const Ref<Picture>& picture);

  SDL_Surface* m_surface = nullptr;
};

namespace {

constexpr Vec2 kUnits = {1280, 720};

class Texture : public Picture::Shown {
 public:
  Texture(std::shared_ptr<Painter> painter, const Picture& picture, bool isTarget)
      : painter(std::move(painter)),
        width(picture.GetWidth()),
        height(picture.GetHeight()),
        isTarget(isTarget) {
    texture =
        SDL_CreateTexture(this->painter->renderer, SDL_PIXELFORMAT_RGBA32,
                          isTarget ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture) Throw(Str("no room for a picture on the screen: ", SDL_GetError()).String());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  }
  ~Texture() override {
    if (painter->renderer) SDL_DestroyTexture(texture);
  }

  // The list that it is to show, if that isn't drawn yet.
  void DrawWaiting() {
    if (Ref<DrawList> list = std::exchange(waiting, nullptr)) painter->Paint(*list, texture, width, height);
  }
  void ReadRows(Pixel* rows) override {
    if (!painter->renderer) return;
    DrawWaiting();
    SDL_Texture* before = SDL_GetRenderTarget(painter->renderer);
    SDL_SetRenderTarget(painter->renderer, texture);
    SDL_RenderReadPixels(painter->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, rows, width * 4);
    SDL_SetRenderTarget(painter->renderer, before);
  }

  std::shared_ptr<Painter> painter;
  SDL_Texture* texture;
  int width, height;
  bool isTarget;
  Ref<DrawList> waiting;
};

using Kind = InputEvent::Kind;

// What a window tells of itself.
std::optional<InputEvent> Translate(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return InputEvent{Kind::Resized};
    case SDL_WINDOWEVENT_MOVED:
      return InputEvent{.kind = Kind::Shaken, .position = {event.data1 * 1.f, event.data2 * -1.f}};
    case SDL_WINDOWEVENT_MINIMIZED:
      return InputEvent{Kind::Paused};
    case SDL_WINDOWEVENT_RESTORED:
      return InputEvent{Kind::Resumed};
    default:
      return {};
  }
}

// In the game's terms; nothing for what it doesn't care about.
std::optional<InputEvent> Translate(const SDL_Event& event, Vec2 size) {
  auto mouse = [&](Kind kind, int x, int y, int button) {
    const int buttons[] = {0, 0, 2, 1};  // the right one comes second
    return InputEvent{
        .kind = kind, .position = {x * 1.f, size.y - y}, .button = button < 4 ? buttons[button] : button};
  };
  auto finger = [&](Kind kind) {
    const SDL_TouchFingerEvent& touch = event.tfinger;
    return InputEvent{.kind = kind,
                      .position = {touch.x * size.x, (1 - touch.y) * size.y},
                      .button = touch.fingerId,
                      .touch = true};
  };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      return mouse(Kind::PointerDown, event.button.x, event.button.y, event.button.button);
    case SDL_MOUSEBUTTONUP:
      return mouse(Kind::PointerUp, event.button.x, event.button.y, event.button.button);
    case SDL_MOUSEMOTION:
      return mouse(Kind::PointerMove, event.motion.x, event.motion.y, 0);
    case SDL_FINGERDOWN:
      return finger(Kind::PointerDown);
    case SDL_FINGERUP:
      return finger(Kind::PointerUp);
    case SDL_FINGERMOTION:
      return finger(Kind::PointerMove);
    case SDL_MOUSEWHEEL:
      return InputEvent{.kind = Kind::Wheel, .wheel = event.wheel.preciseY};
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return InputEvent{.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp,
                        .text = SDL_GetKeyName(event.key.keysym.sym)};
    case SDL_TEXTINPUT:
      return InputEvent{.kind = Kind::Typed, .text = event.text.text};
    case SDL_TEXTEDITING:
      return InputEvent{.kind = Kind::Composing, .text = event.edit.text};
    case SDL_WINDOWEVENT:
      return Translate(event.window);
    case SDL_APP_WILLENTERBACKGROUND:
      return InputEvent{Kind::Paused};
    case SDL_APP_DIDENTERFOREGROUND:
      return InputEvent{Kind::Resumed};
    case SDL_QUIT:
      return InputEvent{Kind::Close};
    default:
      return {};
  }
}

// Letters and looks are drawn anew only where a window has become much larger or smaller.
void SetSharpness(const Rect& area) {
  Sheet::sharpness = std::max(1.f, std::ceil(area.width / kUnits.x * 2) / 2);
}

}  // namespace

Painter::Painter(const Text& title, int width, int height, bool hasWindow) {
  if (hasWindow) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0)
      window = SDL_CreateWindow(title.CStr(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                SDL_WINDOW_RESIZABLE);
    if (window) renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
    SDL_StopTextInput();
  } else {
    m_surface = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32);
    renderer = SDL_CreateSoftwareRenderer(m_surface);
  }
  if (!renderer) {
    std::string error = SDL_GetError();
    Close();
    Throw("can't open the screen: " + error);
  }
}

void Painter::Close() {
  if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
  SDL_FreeSurface(std::exchange(m_surface, nullptr));
}

void Painter::RenderInto(const Ref<Picture>& picture, const Ref<DrawList>& list) {
  Ref<Texture> texture = Cast<Texture>(picture->GetShown());
  if (!texture || texture->painter.get() != this || !texture->isTarget) {
    texture = New<Texture>(shared_from_this(), *picture, true);
    picture->SetShown(texture);
  }
  texture->waiting = list;
  picture->SetDrawn();
}

SDL_Texture* Painter::TextureOf(const Ref<Picture>& picture) {
  Ref<Texture> texture = Cast<Texture>(picture->GetShown());
  if (!texture || texture->painter.get() != this) {
    texture = New<Texture>(shared_from_this(), *picture, false);
    picture->SetShown(texture);
  }
  Picture::Changes changes = picture->TakeChanges();
  if (changes.from < changes.to) {
    SDL_Rect rows = {0, changes.from, texture->width, changes.to - changes.from};
    SDL_UpdateTexture(texture->texture, &rows, changes.rows + changes.from * texture->width,
                      texture->width * 4);
  }
  texture->DrawWaiting();
  return texture->texture;
}

void Painter::Paint(const DrawList& list, SDL_Texture* into, int width, int height) {
  SDL_Texture* before = SDL_GetRenderTarget(renderer);
  SDL_SetRenderTarget(renderer, into);
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
  SDL_RenderClear(renderer);
  Run run;
  Placement toPixels = {{width / 2.f, height / 2.f}, {1, 0}, {0, -1}};
  Paint(list, toPixels, 1, {0, 0, width * 1.f, height * 1.f}, run);
  Send(run);
  SDL_SetRenderTarget(renderer, before);
}

void Painter::Paint(const DrawList& list, const Placement& placement, float alpha, const Rect& clip,
                    Run& run) {
  for (const DrawList::Batch& batch : list.GetBatches()) {
    Rect area = batch.clip < 0 ? clip : clip.Common(placement.BoxOf(list.GetClip(batch.clip)));
    if (area.width <= 0 || area.height <= 0) continue;
    if (batch.part) {
      Paint(*batch.part, placement * batch.placement, alpha * batch.alpha, area, run);
      continue;
    }
    SDL_Texture* texture = batch.picture ? TextureOf(batch.picture) : nullptr;
    if (texture != run.texture || !(area == run.clip)) Send(run);
    run.texture = texture;
    run.clip = area;
    AddTo(run, list, batch, placement, alpha);
  }
}

void Painter::AddTo(Run& run, const DrawList& list, const DrawList::Batch& batch, const Placement& placement,
                    float alpha) {
  Vec2 scale;
  if (batch.picture) scale = {1.f / batch.picture->GetWidth(), 1.f / batch.picture->GetHeight()};
  auto add = [&](Vec2 at, Vec2 pixel, Pixel c) {
    run.vertices.push_back({{at.x, at.y},
                            {c.r, c.g, c.b, static_cast<std::uint8_t>(c.a * alpha)},
                            {Clamp01(pixel.x * scale.x), Clamp01(pixel.y * scale.y)}});
  };
  int next = static_cast<int>(run.vertices.size());
  for (int i = batch.first; i < batch.first + batch.count; ++i) {
    if (!batch.isQuads) {
      const Vertex& vertex = list.GetVertices()[i];
      add(placement * vertex.at, vertex.pixel, vertex.color);
      run.indices.push_back(next++);
      continue;
    }
    const Quad& quad = list.GetQuads()[i];
    Vec2 corner = placement * quad.corner, right = placement.Turn(quad.right),
         down = placement.Turn(quad.down);
    // Upright ones lie on whole pixels, so that letters and thin frames stay sharp.
    if (right.y == 0 && down.x == 0) {
      Vec2 end = corner + right + down;
      corner = {std::round(corner.x), std::round(corner.y)};
      right.x = std::round(end.x) - corner.x;
      down.y = std::round(end.y) - corner.y;
    }
    const Rect& pixels = quad.pixels;
    add(corner, {pixels.x, pixels.y}, quad.top);
    add(corner + right, {pixels.Right(), pixels.y}, quad.top);
    add(corner + right + down, {pixels.Right(), pixels.Top()}, quad.bottom);
    add(corner + down, {pixels.x, pixels.Top()}, quad.bottom);
    for (int index : {0, 1, 2, 0, 2, 3}) run.indices.push_back(next + index);
    next += 4;
  }
}

void Painter::Send(Run& run) {
  if (run.indices.empty()) return;
  int left = static_cast<int>(std::round(run.clip.x)), top = static_cast<int>(std::round(run.clip.y));
  SDL_Rect clip = {left, top, static_cast<int>(std::round(run.clip.Right())) - left,
                   static_cast<int>(std::round(run.clip.Top())) - top};
  SDL_RenderSetClipRect(renderer, &clip);
  SDL_RenderGeometry(renderer, run.texture, run.vertices.data(), static_cast<int>(run.vertices.size()),
                     run.indices.data(), static_cast<int>(run.indices.size()));
  run.vertices.clear();
  run.indices.clear();
}

Screen::Screen(const Text& title, int width, int height, bool hasWindow)
    : m_painter(std::make_shared<Painter>(title, width, height, hasWindow)),
      m_width(width),
      m_height(height) {
  SetSharpness(GetArea());
}

Screen::~Screen() {
  m_painter->Close();
}

Ref<Screen> Screen::Open(const Text& title, int width, int height) {
  return New<Screen>(title, width, height, true);
}

Ref<Screen> Screen::Headless(int width, int height) {
  return New<Screen>(Text(), width, height, false);
}

bool Screen::HasWindow() const {
  return m_painter->window;
}

Vec2 Screen::GetSize() const {
  return {m_width * 1.f, m_height * 1.f};
}

Rect Screen::AreaOf(Vec2 size) {
  Vec2 filled = kUnits * std::min(size.x / kUnits.x, size.y / kUnits.y);
  return {(size.x - filled.x) / 2, (size.y - filled.y) / 2, filled.x, filled.y};
}

// The shown list within its black bars, in pixels.
Ref<DrawList> Screen::GetFrame() const {
  auto frame = New<DrawList>();
  frame->Add({-m_width / 2.f, -m_height / 2.f, m_width * 1.f, m_height * 1.f}, {0, 0, 0, 1});
  float scale = GetArea().width / kUnits.x;
  frame->SetPlacement(Placement::At({}, 0, {scale, scale}));
  frame->PushClip({-kUnits.x / 2, -kUnits.y / 2, kUnits.x, kUnits.y});
  frame->Add(m_shown);
  return frame;
}

void Screen::Show(const Ref<DrawList>& list) {
  m_shown = list;
  if (!m_painter->window) return;
  SetSharpness(GetArea());
  m_painter->Paint(*GetFrame(), nullptr, m_width, m_height);
  SDL_RenderPresent(m_painter->renderer);
}

void Screen::Save(const Text& path) {
  auto picture = New<Picture>(m_width, m_height);
  RenderInto(picture, GetFrame());
  picture->Save(path);
}

void Screen::RenderInto(const Ref<Picture>& picture, const Ref<DrawList>& list) {
  m_painter->RenderInto(picture, list);
}

void Screen::StartTyping(const Rect& beside) {
  if (!m_painter->window) return;
  Rect area = GetArea();
  float scale = area.width / kUnits.x;
  SDL_Rect rect = {static_cast<int>(area.x + (beside.x + kUnits.x / 2) * scale),
                   static_cast<int>(area.y + (kUnits.y / 2 - beside.Top()) * scale),
                   static_cast<int>(beside.width * scale), static_cast<int>(beside.height * scale)};
  SDL_SetTextInputRect(&rect);
  SDL_StartTextInput();
}

void Screen::StopTyping() {
  if (m_painter->window) SDL_StopTextInput();
}

std::vector<InputEvent> Screen::TakeInput() {
  std::vector<InputEvent> events;
  SDL_Event event;
  while (SDL_WasInit(SDL_INIT_EVENTS) && SDL_PollEvent(&event)) {
    auto input = Translate(event, GetSize());
    if (!input) continue;
    if (input->kind == Kind::Resized) {
      m_width = std::max(event.window.data1, 1);
      m_height = std::max(event.window.data2, 1);
      input->position = GetSize();
    }
    if (input->kind == Kind::Shaken)
      input->position = input->position - std::exchange(m_place, input->position);
    events.push_back(*input);
  }
  return events;
}
