// The camera over the barbarians' cities. A drag moves it to the sides.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/Chosen.h"

class MouseMoveEvent;

class BarbarianbreakoutSceneMgr : public Shared {
 public:
  BarbarianbreakoutSceneMgr();
  void Show();  // the scene has been loaded
  void MoveCamera(float x);
  void CenterCityUI(int cityID);
  void Update();

 private:
  void OnDragCameraMove(float pixels);
  void LookAt(float x);

  Ref<MouseMoveEvent> m_mouseMoveEvent;
  Ref<GameObject> m_camera;
  float m_minX = 0, m_maxX = 0;
  Chosen<float> m_x{"view"};
};
