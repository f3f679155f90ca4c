/*
 * Turns the keys held in a frame into states of the four arrows, two keys to an arrow, and passes
 * on presses of the mouse buttons.
 */
#include "game/scene/KeyboardInputMgr.h"

#include <optional>

#include "engine/input/Input.h"
#include "engine/ui/TextInput.h"
#include "game/scene/WindowOverScene.h"

// Whoever types or looks at a window doesn't walk, and stands still at once.
static std::optional<BtnState> StateOf(Key key) {
  if (Input::KeyUp(key)) return BtnState::UP;
  // An idle key gives no state at all, so that it doesn't undo its partner: with W held, the idle
  // Up key leaves the arrow at PRESS.
  if (!Input::KeyHeld(key)) return {};
  if (TextInput::Focused() || IsWindowOverScene()) return BtnState::UP;
  return Input::KeyDown(key) ? BtnState::DOWN : BtnState::PRESS;
}

void KeyboardInputMgr::DoUpdataInput(float /*time*/) {
  const std::pair<Key, DirMsgInfo::Key*> arrows[] = {
      {Key::W, &m_btnDirData.up},      {Key::Up, &m_btnDirData.up},      {Key::S, &m_btnDirData.down},
      {Key::Down, &m_btnDirData.down}, {Key::A, &m_btnDirData.left},     {Key::Left, &m_btnDirData.left},
      {Key::D, &m_btnDirData.right},   {Key::Right, &m_btnDirData.right}};
  for (auto [key, arrow] : arrows) {
    if (auto state = StateOf(key)) SetArrow(*arrow, *state);
  }
  if (Input::KeyDown(Key::Mouse0)) OnMouse0(BtnState::DOWN);
  if (Input::KeyDown(Key::Mouse1)) OnMouse1(BtnState::DOWN);
}
