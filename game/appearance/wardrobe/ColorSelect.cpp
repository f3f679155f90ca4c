/*
 * Turns a place on a picture into the colour of the pixel there. Presses and drags both go through
 * SetPosition, which moves the marker under the pointer and hands its local position, kept within
 * bounds, to SetColor. SetColor places the marker, reads the pixel and then raises ColorChange, so
 * listeners find the new colour already stored.
 */
#include "game/appearance/wardrobe/ColorSelect.h"

#include "engine/draw/Picture.h"
#include "engine/input/Input.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"

COMPONENT(ColorSelect).Field("Delta", &ColorSelect::Delta);

void ColorSelect::OnPress(bool down) {
  if (down) SetPosition();
}

void ColorSelect::SetPosition() {
  auto camera = UICamera::Main();
  auto field = Owner()->Get<TextureWidget>();
  if (!camera || !field || !Owner()->ChildCount()) return;
  auto marker = Owner()->Child(0);
  Vec3 pointer = Input::PointerPosition();
  marker->SetPosition(camera->ToWorld({pointer.x, pointer.y}));
  // A widget 200 wide with a Delta of 5 lets x run from -95 to 95. The floor of 0 keeps the lower
  // bound from passing the upper one, which std::clamp requires.
  float right = std::max(field->GetWidth() / 2.f - Delta.x, 0.f);
  float top = std::max(field->GetHeight() / 2.f - Delta.y, 0.f);
  Vec3 place = marker->LocalPosition();
  SetColor(std::clamp(place.x, -right, right), std::clamp(place.y, -top, top));
}

std::optional<Vec2> ColorSelect::Place() const {
  auto marker = Owner()->ChildCount() ? Owner()->Child(0) : nullptr;
  if (!marker || !marker->IsActive()) return std::nullopt;
  return Vec2{marker->LocalPosition().x, marker->LocalPosition().y};
}

void ColorSelect::SetColor(float x, float y) {
  if (Owner()->ChildCount()) {
    Owner()->Child(0)->SetActive(true);
    Owner()->Child(0)->SetLocalPosition({x, y, 0});
  }
  auto field = Owner()->Get<TextureWidget>();
  if (auto picture = field ? field->GetMainTexture() : nullptr) {
    // Places count from the middle, pixels from the edge: 95 on a widget of 200 is 0.975 of the
    // way, pixel 97 of 100. At 100 it would be pixel 100, so the clamp holds it at 99.
    auto pixel = [](float at, int widget, int pixels) {
      return std::clamp(static_cast<int>((at / widget + 0.5f) * pixels), 0, pixels - 1);
    };
    m_color = picture->GetPixel(pixel(x, field->GetWidth(), picture->GetWidth()),
                                pixel(y, field->GetHeight(), picture->GetHeight()));
  }
  ColorChange();
}

void ColorSelect::Reset() {
  m_color = {};
  if (!Owner()->ChildCount()) return;
  auto marker = Owner()->Child(0);
  marker->SetLocalPosition({});
  marker->SetActive(false);  // white, until a place is touched
}
