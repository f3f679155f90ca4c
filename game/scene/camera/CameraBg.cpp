/*
 * Decides once, at the start: a 16:10 screen is 0.18 off and shows it.
 */
#include "game/scene/camera/CameraBg.h"

#include "engine/device/Device.h"
#include "game/scene/camera/CameraAdapter.h"

COMPONENT(CameraBg);

void CameraBg::OnStart() {
  Vec2 screen = Device::ScreenSize();
  Owner()->SetActive(std::abs(CameraAdapter::designAspect - screen.x / screen.y) > 0.05f);
}
