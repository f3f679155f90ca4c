/*
 * Turns the place of a handle on a bar into a value and tells its listeners. Presses and drags
 * both end in SetPosition, which moves the handle and passes the distance to SetAlpha.
 */
#include "game/appearance/wardrobe/AlphaSelect.h"

#include "engine/input/Input.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"

COMPONENT(AlphaDragSelector);
COMPONENT(AlphaSelect);

void AlphaSelect::OnCreated() {
  auto handle = Owner()->First<AlphaDragSelector>();
  // Without a handle m_trans stays null and the width 0, so the other methods return early.
  if (!handle) return;
  handle->DragAction.Add({this, &AlphaSelect::SetPosition});
  m_trans = handle->Owner();
  if (auto bar = Owner()->Get<Widget>()) m_width = static_cast<float>(bar->GetWidth());
}

void AlphaSelect::OnPress(bool down) {
  if (down) SetPosition();
}

void AlphaSelect::SetPosition() {
  auto camera = UICamera::Main();
  if (!camera || !m_trans || m_width <= 0) return;
  Vec3 pointer = Input::PointerPosition();
  m_trans->SetPosition(camera->ToWorld({pointer.x, pointer.y}));
  // Local x runs from the bar's middle: on a width of 200, -50 gives 50 / 200 = 0.25, and 130 is
  // held at 100, which gives 1.
  float x = std::min(std::max(m_trans->LocalPosition().x, -m_width / 2), m_width / 2);
  m_trans->SetLocalPosition({x, -50, 0});
  SetAlpha(x + m_width / 2);
}

void AlphaSelect::SetAlpha(float pos) {
  if (m_width <= 0) return;
  m_alpha = pos / m_width;
  AlphaChange();
}

void AlphaSelect::Choose(float alpha) {
  if (!m_trans) return;
  m_trans->SetLocalPosition({(alpha - 0.5f) * m_width, m_trans->LocalPosition().y, 0});
  SetAlpha(alpha * m_width);
}

void AlphaSelect::Reset() {
  if (!m_trans) return;
  m_alpha = 1;
  m_trans->SetLocalPosition({m_width / 2, m_trans->LocalPosition().y, 0});
}

void AlphaSelect::DropReferences() {
  AlphaChange.Clear();
  m_trans = nullptr;
}
