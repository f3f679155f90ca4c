#include "engine/draw/Screen.h"

struct Screen::Inner {
  int width, height;
};

Screen::Screen() : m_inner(std::make_unique<Inner>()) {}

Screen::~Screen() = default;

Ref<Screen> Screen::Open(const Text&, int width, int height) {
  return Headless(width, height);
}

Ref<Screen> Screen::Headless(int width, int height) {
  auto screen = New<Screen>();
  *screen->m_inner = {width, height};
  return screen;
}

Vec2 Screen::GetSize() const {
  return {m_inner->width * 1.f, m_inner->height * 1.f};
}

Rect Screen::GetArea() const {
  return {0, 0, m_inner->width * 1.f, m_inner->height * 1.f};
}

void Screen::Show(const DrawList&) {}

void Screen::Save(const Text& path) {
  New<Picture>(m_inner->width, m_inner->height)->Save(path);
}

void Screen::RenderInto(const Ref<Picture>&, const DrawList&) {}

std::vector<InputEvent> Screen::TakeInput() {
  return {};
}

void Screen::StartTyping(const Rect&) {}

void Screen::StopTyping() {}
