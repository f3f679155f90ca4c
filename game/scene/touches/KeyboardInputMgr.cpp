/*
 * Turns keys and mouse buttons into states for the base class, which has cleared the arrows just
 * before.
 */
#include "game/scene/touches/KeyboardInputMgr.h"

#include <optional>

#include "engine/input/Input.h"
#include "engine/ui/TextInput.h"
#include "game/scene/plates/WindowOverScene.h"

// Two keys steer each way. Whoever types or looks at a window doesn't walk, and stands still at once.
static std::optional<BtnState> StateOf(Key letter, Key arrow) {
  if (!Input::KeyHeld(letter) && !Input::KeyHeld(arrow)) {
    return Input::KeyUp(letter) || Input::KeyUp(arrow) ? std::optional(BtnState::UP) : std::nullopt;
  }
  // UP also wipes the key's last time, so one that stays held past this doesn't steer again until
  // it is newly pressed.
  if (TextInput::Focused() || IsWindowOverScene()) return BtnState::UP;
  // Pressing the second key of a pair while the first is held renews the time, and so wins over
  // the opposite way.
  return Input::KeyDown(letter) || Input::KeyDown(arrow) ? BtnState::DOWN : BtnState::PRESS;
}

void KeyboardInputMgr::DoUpdataInput(float /*time*/) {
  struct Way {
    Key letter, arrow;
    DirMsgInfo::Key* pressed;
  };
  const Way ways[] = {{Key::W, Key::Up, &m_btnDirData.up},
                      {Key::S, Key::Down, &m_btnDirData.down},
                      {Key::A, Key::Left, &m_btnDirData.left},
                      {Key::D, Key::Right, &m_btnDirData.right}};
  for (const Way& way : ways) {
    if (auto state = StateOf(way.letter, way.arrow)) SetArrow(*way.pressed, *state);
  }
  if (Input::KeyDown(Key::Mouse0)) OnMouse0(BtnState::DOWN);
  if (Input::KeyDown(Key::Mouse1)) OnMouse1(BtnState::DOWN);
}
