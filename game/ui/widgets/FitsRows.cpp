#include "game/ui/widgets/FitsRows.h"

#include <cmath>

#include "engine/ui/Sprite.h"
#include "game/ui/BlackBg.h"

FIELDS_OF(FitsRows).Field("list", &FitsRows::m_list).Field("hangs", &FitsRows::m_hangs);

void FitsRows::OnLateFrame() {
  constexpr float belowRows = 12;
  float rows = std::max(m_least, m_list->GetContentBounds().Size().y);
  float room = m_list->GetPanel()->GetClipSize().y + m_spare;
  float spare = rows > 0 ? std::max(std::floor(room - rows - belowRows), 0.f) : 0;
  if (float more = spare - std::exchange(m_spare, spare)) Shrink(more);
}

void FitsRows::Shrink(float by) {
  auto move = [](const Ref<GameObject>& object, float up) {
    object->SetLocalPosition(object->LocalPosition() + Vec3{0, up, 0});
  };
  auto window = Owner();
  auto black = window->First<BlackBgScript>();
  auto shade = black ? black->Owner() : nullptr;
  auto view = m_list->GetPanel();
  float edge = m_list->Owner()->LocalPosition().y + view->GetClipRegion().y;
  for (auto part : window->Children()) {
    float middle = part->LocalPosition().y;
    auto sprite = part->Get<Sprite>();
    bool isGround =
        sprite && part != shade && std::abs(middle - edge) * 2 < static_cast<float>(sprite->GetHeight());
    if (isGround) sprite->SetHeight(sprite->GetHeight() - static_cast<int>(by));
    if (part == shade || isGround)
      move(part, by / 2);
    else if (middle < edge && part != m_list->Owner())
      move(part, by);
  }
  if (!m_hangs) move(window, shade ? -by / 2 : -by);
  view->SetClipCentre(view->GetClipRegion().Centre() - view->GetClipOffset() + Vec2{0, by / 2});
  view->SetClipSize(view->GetClipSize() - Vec2{0, by});
  m_list->ResetPosition();
}
