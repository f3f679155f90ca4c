/*
 * Works out the covered area from the device's screen size at each call.
 */
#include "engine/ui/UIRoot.h"

#include "engine/device/Device.h"
#include "engine/draw/Screen.h"

COMPONENT(UIRoot);

Rect UIRoot::GetArea() {
  return Screen::AreaOf(Device::ScreenSize());
}
