#include "game/scene/KeyboardInputMgr.h"

#include <optional>

#include "engine/input/Input.h"
#include "engine/ui/TextInput.h"

// Whoever types doesn't walk, and stands still at once.
static std::optional<BtnState> StateOf(Key key) {
  if (TextInput::Focused()) return Input::KeyHeld(key) ? std::optional(BtnState::UP) : std::nullopt;
  if (Input::KeyDown(key)) return BtnState::DOWN;
  if (Input::KeyUp(key)) return BtnState::UP;
  return Input::KeyHeld(key) ? std::optional(BtnState::PRESS) : std::nullopt;
}

void KeyboardInputMgr::DoUpdataInput(float /*time*/) {
  const std::pair<Key, DirMsgInfo::Key*> arrows[] = {{Key::W, &m_btnDirData.up},
                                                     {Key::S, &m_btnDirData.down},
                                                     {Key::A, &m_btnDirData.left},
                                                     {Key::D, &m_btnDirData.right}};
  for (auto [key, arrow] : arrows) {
    if (auto state = StateOf(key)) SetArrow(*arrow, *state);
  }
  if (Input::KeyDown(Key::Mouse0)) OnMouse0(BtnState::DOWN);
  if (Input::KeyDown(Key::Mouse1)) OnMouse1(BtnState::DOWN);
}
