// WayBack: whoever leaves the town from a window that lies over it finds that window again when he steps
// back, or comes from where he went. Each is opened by the feature to which it belongs (InLobby), at its
// page.
#pragma once

#include <functional>
#include <map>

#include "game/core/ESubSys.h"

class WayBack {
 public:
  void Leave();  // closes the windows of all features, and notes whose were open
  void Arrive(ESubSys from, bool isStepBack);
  void Return();  // opens them again, once
  void Forget() { m_windows.clear(); }
  bool Waits() const { return !m_windows.empty(); }

 private:
  std::map<int, std::function<void()>> m_windows;  // the lowest first
  ESubSys m_place = ESubSys::NONESYS;              // to which the player went
};
