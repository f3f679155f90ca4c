// SceneInput: what the player does in a shared scene. A touch walks him there and tells the bus whom it met;
// keys and the stick steer him; the wheel, or two fingers, bring the camera closer.
#pragma once

#include "engine/base/Math.h"
#include "game/lobby/scene/GameBtnDatas.h"
#include "game/scene/sound/AudioType.h"
#include "game/scene/touches/MouseMgr.h"

class EasyTouchMgr;
class GameObject;
class InputMgrBase;

class SceneInput : public Shared, public IMouseInputCallBack, public IInputEventListener {
 public:
  explicit SceneInput(bool useJoypad);
  void Update(double time);
  void ShowJoypad(bool show);
  void Uninitiate();

  void OnJoypadEvent(Vec2 stick);
  void OnMouseDown() override;
  void OnMouseUp() override {}
  void OnMouseDownMove(Vec3 downPos, Vec3 curPos) override;
  void OnMouseRoll(float mouseRoll) override;
  void OnLongPress(Vec3) override {}
  void OnShortPress() override {}
  void OnInputKeysEvent(const GameBtnDatas& btnDatas) override;

 protected:
  void OnNew() override;

 private:
  void Touch(AudioType sound);  // of somebody who is met
  void ClickNpc(const Ref<GameObject>& npc);

  bool m_useJoypad;
  bool m_isForScene = false;  // the press that goes on, which didn't begin on a widget
  Ref<MouseMgr> m_mouseMgr;
  Ref<InputMgrBase> m_inputMgr;
  Ref<EasyTouchMgr> m_easyTouchMgr;
};
