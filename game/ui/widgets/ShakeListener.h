// ShakeListener: counts how often the device is shaken upwards while it listens. Meanwhile the screen doesn't
// turn by itself.
#pragma once

#include "engine/scene/Component.h"

class ShakeListener : public Component {
 public:
  float m_shakeOffset = 2;      // the rise of the acceleration that counts
  Listeners<bool> ShakeNotify;  // each frame: was this one a shake?

  void StartListen(bool reset);  // reset: counts from zero
  void ShopListen();
  void ScreenAutorotate(bool automatic);

  int ShakeCount() const { return m_shakeCount; }
  int NoShakeCount() const { return m_noShakeCount; }  // frames since the last shake
  float ListenStartTime() const { return m_listenStartTime; }
  float ListenTime() const;  // 0 while it doesn't
  bool IsListening() const { return IsEnabled(); }

  void OnCreated() override { ShopListen(); }
  void OnFrame() override;

 protected:
  void DropReferences() override { ShakeNotify.Clear(); }

 private:
  float m_oldY = 0;
  int m_shakeCount = 0, m_noShakeCount = 0;
  float m_listenStartTime = 0;
};
