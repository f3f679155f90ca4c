// SceneLoopBg: an endless background: pieces laid end to end, of which the one left furthest behind moves to
// the front as the camera travels along one axis.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Camera;

ENUM(ELoopAxis, std::int32_t, x, y, z)

class SceneLoopBg : public Component {
 public:
  Ref<Camera> m_camera;
  List<Ref<GameObject>> m_loopItemList;
  float m_itemTotalOffset = 0;  // the length of all pieces together
  ELoopAxis m_loopDirect = ELoopAxis::x;

  void OnCreated() override;
  void OnFrame() override;

 private:
  void MoveItem(bool positive, Vec3 moveOffset, int times);

  float m_lastCameraPos = 0;  // on the axis
  float m_cameraHasMove = 0;  // travel that no piece has answered yet
  int m_cursorFirst = 0;      // the piece furthest back
};
