// For developers: loads all bundles again and again, five seconds after each other, until it is stopped.
#pragma once

#include "engine/scene/Component.h"

class AssetBundleManager;
class DebugOverlay;

class text : public Component {
 public:
  void OnStart() override;
  void OnFrame() override;
  void clear();

 protected:
  void DropReferences() override;

 private:
  Ref<AssetBundleManager> m_number;
  Ref<DebugOverlay> m_overlay;
  int m_num = 0;  // frames since the last time
  bool m_isOK = true;
};
