// Updater2: unpacks the bundles that ship with the program, once for each version of the resources, and
// applies the patches that the update has brought. The work is done on a thread of its own while the loading
// screen shows how far it is.
#pragma once

#include "engine/base/Callback.h"

class Updater2 : public Shared {
 public:
  // Called once at the end: false when something couldn't be unpacked. The next start tries again.
  void BeginUpdate(Callback<bool> _cb);
  void Update();  // each frame
};
