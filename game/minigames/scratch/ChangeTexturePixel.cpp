/*
 * Lets the player rub a cover off a texture with one finger. OnCreated puts a cover of its own on
 * the widget, Erase clears a disc of pixels where the finger moves, and m_left counts what
 * remains, from which GetCovered gives the share.
 */
#include "game/minigames/scratch/ChangeTexturePixel.h"

#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/input/Input.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"

COMPONENT(ChangeTexturePixel).Field("Radius", &ChangeTexturePixel::Radius);

namespace {

// How far it is to the next line of waves that lie before each other like scales.
float ToWave(Vec2 place) {
  constexpr float radius = 16, between = radius / 2, rings = 3;
  // Starts with the lowest row whose circles can reach the point; the first circle that contains
  // it wins and so hides later rows. For (0, 20), row 1 is 20 away and misses; row 2 is 4 away,
  // which is 1.33 from the ring at 5.33.
  for (int row = static_cast<int>(std::ceil((place.y - radius) / between));; ++row) {
    float aside = std::remainder(place.x + (row % 2 ? radius : 0), 2 * radius);
    float away = Vec2{aside, place.y - row * between}.Length();
    if (away < radius) return std::abs(std::remainder(away, radius / rings));
  }
}

// Silver paper that bears a sign of luck.
Ref<Picture> NewCover(int width, int height) {
  Vec2 size = {width * 1.f, height * 1.f}, middle = size * 0.5f;
  Canvas canvas(size, 1);
  Shape paper = Shapes::Box({0, 0, size.x, size.y});
  canvas.Fill(paper, Rgb(0xf0e8d8), Rgb(0xb0a48c));
  canvas.Fill(Shapes::Both(paper, [](Vec2 place) { return ToWave(place) - 0.6f; }), Rgb(0x8c7c60, 0.55f));
  canvas.Fill(Shapes::Edge(Shapes::Grown(paper, -3), 1.6f), Rgb(0x9c8448));
  canvas.Fill(Shapes::Circle(middle, 29), Rgb(0xc8443c), Rgb(0x98281c));
  canvas.Fill(Shapes::Edge(Shapes::Circle(middle, 25), 1.4f), Rgb(0xf4d890));
  canvas.Write(U'福', middle, 34, Rgb(0xfff2c8), Rgb(0xf0c868), 0.6f);
  return canvas.GetPicture();
}

}  // namespace

void ChangeTexturePixel::OnCreated() {
  auto widget = Owner()->Get<TextureWidget>();
  auto texture = widget->GetMainTexture();
  // Erase writes into the picture, so a given texture is copied and stays whole for others that
  // use it.
  m_cover = texture ? texture->Copy() : NewCover(widget->GetWidth(), widget->GetHeight());
  m_left = m_cover->GetWidth() * m_cover->GetHeight();
  widget->SetMainTexture(m_cover);
}

double ChangeTexturePixel::GetCovered() const {
  // Counts as fully covered until the cover exists.
  return m_cover ? static_cast<double>(m_left) / (m_cover->GetWidth() * m_cover->GetHeight()) : 1;
}

void ChangeTexturePixel::OnFrame() {
  if (Input::TouchCount() != 1) return;
  Touch touch = Input::GetTouch(0);
  if (touch.phase == TouchPhase::Moved) Erase(UICamera::Main()->ToWorld(touch.position));
  if (touch.phase == TouchPhase::Ended) OnTouchEnd();
}

void ChangeTexturePixel::Erase(Vec3 worldPoint) {
  auto widget = Owner()->Get<TextureWidget>();
  Rect area = widget->GetLocalRect();
  Vec3 at = Owner()->ToLocal(worldPoint);
  int width = m_cover->GetWidth(), height = m_cover->GetHeight();
  // Maps the widget's area to pixels: the middle of the area falls on pixel 50 of 100. Radius is
  // therefore measured in pixels of the cover.
  int middleX = static_cast<int>((at.x - area.x) / area.width * static_cast<float>(width));
  int middleY = static_cast<int>((at.y - area.y) / area.height * static_cast<float>(height));
  bool isChanged = false;
  for (int y = std::max(middleY - Radius, 0); y < std::min(middleY + Radius, height); ++y) {
    for (int x = std::max(middleX - Radius, 0); x < std::min(middleX + Radius, width); ++x) {
      int dx = x - middleX, dy = y - middleY;
      // Pixels that are already clear are skipped, so rubbing the same spot twice lowers m_left
      // once.
      if (dx * dx + dy * dy > Radius * Radius || !m_cover->GetPixel(x, y).a) continue;
      m_cover->SetPixel(x, y, Pixel(0, 0, 0, 0));
      --m_left;
      isChanged = true;
    }
  }
  if (isChanged) widget->MarkChanged();
}
