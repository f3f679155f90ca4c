/*
 * Compares the rows with the list's full height in each late frame and, when the difference has
 * changed, puts the window back to full height, sorts its parts and shrinks it anew. m_spare is
 * what is taken off at present.
 */
#include "game/ui/widgets/FitsRows.h"

#include <cmath>

#include "engine/ui/Sprite.h"
#include "game/ui/widgets/BlackBg.h"

FIELDS_OF(FitsRows).Field("list", &FitsRows::m_list).Field("hangs", &FitsRows::m_hangs);

void FitsRows::OnLateFrame() {
  constexpr float belowRows = 12;
  float rows = std::max(m_least, m_list->GetContentBounds().Size().y);
  float room = m_list->GetPanel()->GetClipSize().y + m_spare;
  // Whole numbers let the int heights of sprites come back exactly. A view of 400 with rows of 250
  // loses 400 - 250 - 12 = 138.
  float spare = rows > 0 ? std::max(std::floor(room - rows - belowRows), 0.f) : 0;
  if (spare == m_spare) return;
  // Undone with the old parts first, since FindParts measures the full window.
  Shrink(-m_spare);
  FindParts();
  Shrink(spare);
  m_spare = spare;
}

// In the window as it is written: a lower one has other parts below its list's middle.
void FitsRows::FindParts() {
  m_grounds.clear();
  m_below.clear();
  auto shade = Shade();
  float edge = m_list->Owner()->LocalPosition().y + m_list->GetPanel()->GetClipRegion().y;
  for (auto part : Owner()->Children()) {
    if (part == shade || part == m_list->Owner()) continue;
    float middle = part->LocalPosition().y;
    auto sprite = part->Get<Sprite>();
    // Sprites across the list's lower edge shrink: one 500 high with its middle 200 from the edge
    // counts, as 400 < 500.
    if (sprite && std::abs(middle - edge) * 2 < static_cast<float>(sprite->GetHeight()))
      m_grounds.push_back(sprite);
    else if (middle < edge)
      m_below.push_back(part);
  }
}

Ref<GameObject> FitsRows::Shade() const {
  auto black = Owner()->First<BlackBgScript>();
  return black ? black->Owner() : nullptr;
}

void FitsRows::Shrink(float by) {
  auto move = [](const Ref<GameObject>& object, float up) {
    if (object) object->SetLocalPosition(object->LocalPosition() + Vec3{0, up, 0});
  };
  auto window = Owner(), shade = Shade();
  auto view = m_list->GetPanel();
  for (const Ref<Sprite>& ground : m_grounds) {
    if (!ground) continue;
    ground->SetHeight(ground->GetHeight() - static_cast<int>(by));
    // Half up keeps the upper edge where it was.
    move(ground->Owner(), by / 2);
  }
  for (const Ref<GameObject>& part : m_below) move(part, by);
  move(shade, by / 2);
  // Down by half keeps the middle, by the whole keeps the lower edge.
  if (!m_hangs) move(window, shade ? -by / 2 : -by);
  view->SetClipCentre(view->GetClipRegion().Centre() - view->GetClipOffset() + Vec2{0, by / 2});
  view->SetClipSize(view->GetClipSize() - Vec2{0, by});
  m_list->ResetPosition();
}
