#include "game/minigames/scratch/ChangeTexturePixel.h"

#include "engine/input/Input.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"

COMPONENT(ChangeTexturePixel).Field("Radius", &ChangeTexturePixel::Radius);

namespace {

// Silver paper with fine stripes.
Ref<Picture> NewCover(int width, int height) {
  constexpr int stripes = 8;
  auto cover = New<Picture>(width, height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      bool isLight = (x + y) / stripes % 2;
      cover->SetPixel(x, y, isLight ? Pixel(196, 186, 168) : Pixel(176, 164, 144));
    }
  }
  return cover;
}

}  // namespace

void ChangeTexturePixel::OnCreated() {
  auto widget = Owner()->Get<TextureWidget>();
  auto texture = widget->GetMainTexture();
  m_cover = texture ? texture->Copy() : NewCover(widget->GetWidth(), widget->GetHeight());
  m_left = m_cover->GetWidth() * m_cover->GetHeight();
  widget->SetMainTexture(m_cover);
}

double ChangeTexturePixel::GetCovered() const {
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
  int middleX = static_cast<int>((at.x - area.x) / area.width * static_cast<float>(width));
  int middleY = static_cast<int>((at.y - area.y) / area.height * static_cast<float>(height));
  bool isChanged = false;
  for (int y = std::max(middleY - Radius, 0); y < std::min(middleY + Radius, height); ++y) {
    for (int x = std::max(middleX - Radius, 0); x < std::min(middleX + Radius, width); ++x) {
      int dx = x - middleX, dy = y - middleY;
      if (dx * dx + dy * dy > Radius * Radius || !m_cover->GetPixel(x, y).a) continue;
      m_cover->SetPixel(x, y, Pixel(0, 0, 0, 0));
      --m_left;
      isChanged = true;
    }
  }
  if (isChanged) widget->MarkChanged();
}
