/*
 * Each drag stores the pointer's sideways move, negated, and the late frame turns the player by it
 * times the speed until the press ends.
 */
#include "game/ui/widgets/RotateViewPlayer.h"

#include "engine/input/Input.h"

COMPONENT(RotateTexture);
COMPONENT(RotateViewPlayer)
    .Field("player", &RotateViewPlayer::player)
    .Field("speed", &RotateViewPlayer::speed);

void RotateViewPlayer::OnDrag(Vec2) {
  onDrag = true;
  m_x = -Input::HorizontalMove();
}

void RotateViewPlayer::OnLateFrame() {
  if (onDrag && player) player->TurnAbout({0, 1, 0}, m_x * speed);
  if (!Input::PrimaryDown()) onDrag = false;
}
