// Updater2: unpacks the bundles that ship with the program, once for each version of the resources, and
// applies the patches that the update has brought. Threads of their own do the work while the loading screen
// shows how far it is.
//
// What was cut short or failed begins anew with the next start.
#pragma once

#include <atomic>

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/scene/Task.h"

class Updater2 : public Shared {
 public:
  void BeginUpdate(Callback<bool> _cb);  // called once at the end: false when something couldn't be unpacked
  void Update();                         // each frame

 private:
  using Progress = std::atomic<float>;

  Task Run(Callback<bool> callback);
  bool PrepareFolder();
  Task CopyPackages(bool& isRead, bool& hasRoom);
  void AddPatches();
  Task Unpack(bool& isUnpacked);
  void KeepVersion();
  void DropPackages();

  List<Text> m_waiting = List<Text>::New();  // packages still to unpack
  int m_patchVersion = 0;
  std::shared_ptr<Progress> m_progress;  // of the unpacking; none before and after
};
