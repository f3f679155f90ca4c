#include "game/scene/plates/WindowOverScene.h"

#include "engine/device/Device.h"
#include "engine/ui/UICamera.h"

// They cover the middle of the screen, which scenes keep free.
bool IsWindowOverScene() {
  return static_cast<bool>(UICamera::WidgetAt(Device::ScreenSize() * 0.5f));
}
