#include "engine/draw/Screen.h"

#include <SDL2/SDL.h>
#include <unistd.h>

#include <algorithm>
#include <ctime>
#include <optional>
#include <string_view>

#include "engine/base/Error.h"
#include "engine/base/SecondsUsed.h"
#include "engine/draw/Card.h"
#include "engine/draw/Desktop.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Reader.h"
#include "engine/draw/Repainter.h"
#include "engine/draw/Sheet.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"

// A graphics card draws the frames where there is one. Else they are painted, and what has changed is copied
// to the window.
class Window {
 public:
  explicit Window(SDL_Window* window);
  ~Window();
  SDL_Window* Get() const { return m_window.get(); }
  bool HasCard() const { return m_card != nullptr; }
  void Show(const DrawList& frame, int width, int height);
  void ShowAgain() { m_isLost = true; }  // although nothing changes

 private:
  void PaintFromNowOn();
  void Resize(int width, int height);
  void Present(const std::vector<Rect>& changed);
  void Copy(const std::vector<Rect>& changed);
  void Stretch(SDL_Surface& surface);

  std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> m_window;
  std::unique_ptr<Card> m_card;
  SDL_Renderer* m_renderer = nullptr;  // only for painted frames that can't be copied to the window
  SDL_Texture* m_texture = nullptr;
  Ref<Picture> m_frame;  // as large as the texture
  Repainter m_repainter;
  bool m_isLost = false;  // what the window showed
};

namespace {

constexpr Vec2 kUnits = {1280, 720};
constexpr int kLeastWidth = 960, kLeastHeight = 540;  // the smallest texts can still be read
constexpr int kUnseenFrame = 300;                     // milliseconds; game time takes no longer steps
constexpr double kFrame = 0.016;                      // seconds of work

using Kind = InputEvent::Kind;

// What a window tells of itself.
std::optional<InputEvent> Translate(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return InputEvent{Kind::Resized};
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return InputEvent{Kind::Unfocused};
    case SDL_WINDOWEVENT_MOVED:
      return InputEvent{.kind = Kind::Shaken, .position = {event.data1 * 1.f, event.data2 * -1.f}};
    default:
      return {};
  }
}

// What a desktop's players mean by it; other keys go by their own names. One that is let go is always itself.
Text NameOf(const SDL_Keysym& key, bool down) {
  bool ctrl = down && key.mod & KMOD_CTRL, shift = key.mod & KMOD_SHIFT;
  switch (key.sym) {
    case SDLK_a:
      return ctrl ? "SelectAll" : "A";
    case SDLK_c:
      return ctrl ? "Copy" : "C";
    case SDLK_x:
      return ctrl ? "Cut" : "X";
    case SDLK_v:
      return ctrl ? "Paste" : "V";
    case SDLK_INSERT:
      return ctrl ? "Copy" : shift ? "Paste" : "Insert";
    case SDLK_KP_ENTER:
      return "Return";
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
      return "Shift";
    case SDLK_F6:  // as input methods have it
      return "Hiragana";
    case SDLK_F7:
      return "Katakana";
    default:
      return SDL_GetKeyName(key.sym);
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
    case SDL_MOUSEWHEEL: {
      // Two fingers on a pad are never quite straight.
      float x = event.wheel.preciseX, y = event.wheel.preciseY;
      bool isAcross = std::abs(x) > std::abs(y);
      return InputEvent{.kind = Kind::Wheel, .wheel = isAcross ? 0 : y, .across = isAcross ? -x : 0};
    }
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return InputEvent{.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp,
                        .text = NameOf(event.key.keysym, event.type == SDL_KEYDOWN)};
    case SDL_TEXTINPUT:
      return InputEvent{.kind = Kind::Typed, .text = event.text.text};
    case SDL_TEXTEDITING:
      return InputEvent{.kind = Kind::Composing, .text = event.edit.text};
    case SDL_TEXTEDITING_EXT: {  // a longer one, which is ours to free
      std::unique_ptr<char, decltype(&SDL_free)> text(event.editExt.text, SDL_free);
      return InputEvent{.kind = Kind::Composing, .text = text.get()};
    }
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

// OpenGL without a graphics card draws each finished frame once more, with all cores.
bool IsDrawnInSoftware(SDL_Renderer* renderer) {
  SDL_RendererInfo info;
  if (SDL_GetRendererInfo(renderer, &info) != 0 || !std::string_view(info.name).starts_with("opengl"))
    return false;
  using GetString = const unsigned char* (*)(unsigned);
  auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
  constexpr unsigned nameOfRenderer = 0x1F01;
  const unsigned char* name = getString ? getString(nameOfRenderer) : nullptr;
  if (!name) return false;
  std::string_view text = reinterpret_cast<const char*>(name);
  return text.starts_with("llvmpipe") || text.starts_with("softpipe") || text.starts_with("Software");
}

// Who names a renderer gets it, one without a card too.
bool IsRendererChosen() {
  return SDL_GetHint(SDL_HINT_RENDER_DRIVER);
}

// Asking OpenGL where there is none would load a renderer that is larger than the game.
bool MayHaveCard() {
  if (IsRendererChosen()) return true;
  const char* const signs[] = {"/dev/dri/renderD128", "/dev/nvidiactl", "/dev/dxg"};
  return std::any_of(std::begin(signs), std::end(signs), [](auto* path) { return access(path, F_OK) == 0; });
}

bool CanBeCopiedTo(SDL_Window* window) {
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  SDL_Surface* surface = SDL_GetWindowSurface(window);
  return surface && surface->format->BytesPerPixel == sizeof(Pixel);
}

std::unique_ptr<Card> FindCard(SDL_Window* window) {
  if (!MayHaveCard()) return nullptr;
  SDL_Renderer* renderer =
      SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
  if (!renderer) {
    EngineLog(LogLevel::Warning, std::string("no graphics card draws: ") + SDL_GetError());
    return nullptr;
  }
  SDL_RendererInfo info;  // a chosen one may be none that a card draws
  if (SDL_GetRendererInfo(renderer, &info) || !(info.flags & SDL_RENDERER_ACCELERATED)) {
    SDL_DestroyRenderer(renderer);
    return nullptr;
  }
  auto card = std::make_unique<Card>(renderer);
  if (IsDrawnInSoftware(renderer) && !IsRendererChosen()) return nullptr;
  return card;
}

SDL_Rect InPixels(const Rect& part) {
  return {static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
          static_cast<int>(part.height)};
}

// A part of a picture to the same place of a surface, in that one's order of colours.
void CopyPixels(const std::vector<Pixel>& from, int width, const SDL_Rect& part, const SDL_Surface& to) {
  int red = to.format->Rshift, green = to.format->Gshift, blue = to.format->Bshift;
  for (int y = part.y; y < part.y + part.h; ++y) {
    const Pixel* pixel = &from[static_cast<std::size_t>(y) * width + part.x];
    auto* out = reinterpret_cast<std::uint32_t*>(static_cast<char*>(to.pixels) + y * to.pitch) + part.x;
    for (int x = 0; x < part.w; ++x) out[x] = pixel[x].r << red | pixel[x].g << green | pixel[x].b << blue;
  }
}

// No larger than the picture can be there.
void SetLeastSize(SDL_Window* window) {
  SDL_Rect room = {0, 0, kLeastWidth, kLeastHeight};
  SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room);
  Vec2 largest = Screen::AreaOf({room.w * 1.f, room.h * 1.f}).Size();
  SDL_SetWindowMinimumSize(window, std::min(kLeastWidth, static_cast<int>(largest.x)),
                           std::min(kLeastHeight, static_cast<int>(largest.y)));
}

// Letters and looks are drawn anew only where a window has become much larger or smaller.
void SetSharpness(const Rect& area) {
  Sheet::sharpness = std::max(1.f, std::ceil(area.width / kUnits.x * 2) / 2);
}

}  // namespace

Window::Window(SDL_Window* window) : m_window(window, SDL_DestroyWindow), m_card(FindCard(window)) {
  if (!m_card) PaintFromNowOn();
  SetLeastSize(window);  // the renderer may have made it anew
  SDL_StopTextInput();
}

Window::~Window() {
  if (m_renderer) SDL_DestroyRenderer(m_renderer);
}

void Window::PaintFromNowOn() {
  m_card = nullptr;
  m_isLost = true;
  if (CanBeCopiedTo(Get())) return;
  m_renderer = SDL_CreateRenderer(Get(), -1, 0);
  if (!m_renderer) Throw(Str("can't draw on the screen: ", SDL_GetError()).String());
}

void Window::Show(const DrawList& frame, int width, int height) {
  if (m_card) {
    try {
      if (m_card->Take(frame, width, height) || m_isLost) m_card->Show();
      m_isLost = false;
    } catch (const std::exception&) {
      LogCaught("drawing with the graphics card");
      PaintFromNowOn();  // with the next frame, which may have another size
    }
    return;
  }
  if (!m_frame || m_frame->GetWidth() != width || m_frame->GetHeight() != height) Resize(width, height);
  std::vector<Rect> changed = m_repainter.Paint(frame, *m_frame);
  if (std::exchange(m_isLost, false)) changed = {{0, 0, width * 1.f, height * 1.f}};
  if (changed.empty()) return;
  m_renderer ? Present(changed) : Copy(changed);
}

void Window::Resize(int width, int height) {
  m_frame = New<Picture>(width, height);
  if (!m_renderer) return;
  if (m_texture) SDL_DestroyTexture(m_texture);
  m_texture =
      SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STREAMING, width, height);
  if (!m_texture) Throw(Str("no room for the screen: ", SDL_GetError()).String());
  SDL_SetTextureScaleMode(m_texture, SDL_ScaleModeLinear);
}

void Window::Present(const std::vector<Rect>& changed) {
  int width = m_frame->GetWidth();
  for (const Rect& part : changed) {
    SDL_Rect rect = InPixels(part);
    SDL_UpdateTexture(m_texture, &rect, &m_frame->Rows()[rect.y * width + rect.x],
                      width * static_cast<int>(sizeof(Pixel)));
  }
  SDL_RenderCopy(m_renderer, m_texture, nullptr, nullptr);
  SDL_RenderPresent(m_renderer);
}

void Window::Copy(const std::vector<Rect>& changed) {
  SDL_Surface* surface = SDL_GetWindowSurface(Get());
  if (!surface) return;
  int width = m_frame->GetWidth(), height = m_frame->GetHeight();
  if (surface->w != width || surface->h != height) return Stretch(*surface);
  std::vector<SDL_Rect> parts;
  for (const Rect& part : changed) {
    parts.push_back(InPixels(part));
    CopyPixels(m_frame->Rows(), width, parts.back(), *surface);
  }
  SDL_UpdateWindowSurfaceRects(Get(), parts.data(), static_cast<int>(parts.size()));
}

// A window that is larger than any frame.
void Window::Stretch(SDL_Surface& surface) {
  int width = m_frame->GetWidth(), height = m_frame->GetHeight();
  SDL_Surface* frame = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, surface.format->format);
  if (!frame) return;
  CopyPixels(m_frame->Rows(), width, {0, 0, width, height}, *frame);
  SDL_SoftStretchLinear(frame, nullptr, &surface, nullptr);
  SDL_FreeSurface(frame);
  SDL_UpdateWindowSurface(Get());
}

Screen::Screen(int width, int height) : m_width(width), m_height(height) {
  SetSharpness(AreaOf(GetPaintedSize()));
}

Screen::Screen(SDL_Window* window) : m_window(std::make_unique<Window>(window)) {
  SDL_GetWindowSize(window, &m_width, &m_height);
  SetSharpness(AreaOf(GetPaintedSize()));
}

Screen::~Screen() = default;

Ref<Screen> Screen::Open(const Text& title) {
  auto screen = New<Screen>(Desktop::OpenWindow(title));
  Desktop::Maximise(screen->m_window->Get());
  return screen;
}

Ref<Screen> Screen::Open(const Text& title, int width, int height) {
  return New<Screen>(Desktop::OpenWindow(title, width, height));
}

Ref<Screen> Screen::Headless(int width, int height) {
  return New<Screen>(width, height);
}

// The system's own box has no Japanese letters on many desktops.
void Screen::Tell(const Text& title, const Text& message) {
  constexpr float width = 1100, aboveMiddle = 60;
  try {
    Ref<Screen> screen = Open(title, kLeastWidth, kLeastHeight);
    TextLayout text(TextLayout::Literal(message), {.size = 36, .width = width, .align = TextAlign::Center});
    TextLayout button("OK", {.size = 36, .pen = Font::Pen::Bold});
    auto list = New<DrawList>();
    list->Add({-kUnits.x / 2, -kUnits.y / 2, kUnits.x, kUnits.y}, Color::FromBytes(31, 39, 64));
    list->Add(text, {-width / 2, aboveMiddle + text.GetSize().y / 2}, {.color = Theme::parchment});
    list->Add({-130, -240, 260, 80}, Theme::vermilion);
    list->Add(button, {button.GetSize().x / -2, -200 + button.GetSize().y / 2}, {.color = Theme::parchment});
    // Whatever the player does there closes it. Its place isn't kept: it is no game.
    SDL_Event event = {};
    auto isClosed = [&event] {
      return event.type == SDL_QUIT || event.type == SDL_MOUSEBUTTONUP || event.type == SDL_KEYDOWN;
    };
    while (Desktop::IsSeen() && !isClosed()) {
      screen->m_window->ShowAgain();
      screen->Show(list);
      SDL_WaitEventTimeout(&event, kUnseenFrame);
    }
  } catch (const std::exception&) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.CStr(), message.CStr(), nullptr);
  }
}

bool Screen::HasWindow() const {
  return static_cast<bool>(m_window);
}

Vec2 Screen::GetSize() const {
  return {m_width * 1.f, m_height * 1.f};
}

Rect Screen::AreaOf(Vec2 size) {
  Vec2 filled = kUnits * std::min(size.x / kUnits.x, size.y / kUnits.y);
  return {(size.x - filled.x) / 2, (size.y - filled.y) / 2, filled.x, filled.y};
}

// Its outermost pixels may lie half in the bars.
bool Screen::IsOnPicture(Vec2 pixel) const {
  Rect area = GetArea();
  return Rect{area.x - 1, area.y - 1, area.width + 2, area.height + 2}.Contains(pixel);
}

// Without a card a larger window shows the same pixels larger.
Vec2 Screen::GetPaintedSize() const {
  if (m_window && m_window->HasCard()) return GetSize();
  return GetSize() * std::min(1.f, m_finest / GetArea().width);
}

// When more than one frame in twenty takes longer than it is to be seen, and half of that to be painted, the
// next ones have fewer pixels.
void Screen::NotePainting(double seconds) {
  constexpr double longest = 1 / 30.;
  constexpr float seldom = 0.05f, many = 6, smaller = 0.75f;
  double all = SecondsUsed() - m_shownAt;
  m_late = std::max(m_late + (all > longest && seconds > all / 2 ? 1 : 0) - seldom, 0.f);
  if (m_late < many) return;
  m_late = 0;
  m_finest = std::max(std::min(m_finest, GetArea().width) * smaller, kLeastWidth * 1.f);
}

// The shown list within its black bars, in pixels.
Ref<DrawList> Screen::GetFrame(Vec2 size) const {
  auto frame = New<DrawList>();
  frame->Add({-size.x / 2, -size.y / 2, size.x, size.y}, {0, 0, 0, 1});
  float scale = AreaOf(size).width / kUnits.x;
  frame->SetPlacement(Placement::At({}, 0, {scale, scale}));
  frame->PushClip({-kUnits.x / 2, -kUnits.y / 2, kUnits.x, kUnits.y});
  frame->Add(m_shown);
  return frame;
}

void Screen::Show(const Ref<DrawList>& list) {
  m_shown = list;
  if (!m_window) return Picture::BeginFrame();
  Vec2 size = GetPaintedSize();
  SetSharpness(AreaOf(size));
  // Until all that is new on it is read and painted, in the time that the game leaves, the last frame stands.
  Reader::Paint([&] {
    if (Sheet::Prepare(kFrame - (SecondsUsed() - m_shownAt))) {
      double begin = SecondsUsed();
      m_window->Show(*GetFrame(size), std::max(static_cast<int>(size.x), 1),
                     std::max(static_cast<int>(size.y), 1));
      NotePainting(SecondsUsed() - begin);
      Picture::BeginFrame();
    }
  });
  m_shownAt = SecondsUsed();
}

Ref<Picture> Screen::Paint() const {
  auto picture = New<Picture>(m_width, m_height);
  Painter::Paint(*GetFrame(GetSize()), *picture);
  return picture;
}

void Screen::StartTyping(const Rect& beside) {
  if (!m_window) return;
  Rect area = GetArea();
  float scale = area.width / kUnits.x;
  SDL_Rect rect = {static_cast<int>(area.x + (beside.x + kUnits.x / 2) * scale),
                   static_cast<int>(area.y + (kUnits.y / 2 - beside.Top()) * scale),
                   static_cast<int>(beside.width * scale), static_cast<int>(beside.height * scale)};
  SDL_SetTextInputRect(&rect);
  SDL_StartTextInput();
}

void Screen::StopTyping() {
  if (m_window) SDL_StopTextInput();
}

std::vector<InputEvent> Screen::TakeInput() {
  std::vector<InputEvent> events;
  SDL_Event event;
  bool isMoved = false;
  if (m_isUnseen) SDL_WaitEventTimeout(nullptr, kUnseenFrame);
  while (SDL_WasInit(SDL_INIT_EVENTS) && SDL_PollEvent(&event)) {
    if (m_window && event.type == SDL_WINDOWEVENT) {
      m_window->ShowAgain();
      isMoved = true;
    }
    if (m_window && Desktop::TakeKey(m_window->Get(), event)) continue;
    auto input = Translate(event, GetSize());
    if (!input || (input->kind == Kind::PointerDown && !IsOnPicture(input->position))) continue;
    if (input->kind == Kind::Resized) {
      m_width = std::max(event.window.data1, 1);
      m_height = std::max(event.window.data2, 1);
      input->position = GetSize();
    }
    if (input->kind == Kind::Shaken)
      input->position = input->position - std::exchange(m_place, input->position);
    events.push_back(*input);
  }
  if (!isMoved) return events;
  Desktop::Remember(m_window->Get());
  bool isUnseen = Desktop::IsMinimised(m_window->Get());
  if (std::exchange(m_isUnseen, isUnseen) != isUnseen)
    events.push_back({isUnseen ? Kind::Paused : Kind::Resumed});
  return events;
}
