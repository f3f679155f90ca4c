// CameraAdapter: fits a camera's picture to an aspect, 16:9 unless told otherwise, with black bars on two
// sides of other screens. It follows the screen when that changes. Where the player wants it, light falls into
// the picture.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/GameEventMgr.h"

class CameraAdapter : public Component, public IEventHandler {
 public:
  static constexpr float designAspect = 1.7777778f;

  bool UseUIRootDefaultAspect = true;

  float GetAspect() const { return m_aspect; }  // width by height; 0: it fits nothing
  void SetAspect(float aspect);                 // above 0
  void RefreshCameraRect();
  void Initiate();  // the usual aspect, once
  void SetRefreshCameraRect() { Initiate(); }
  void ResetRefreshCameraRect();  // the usual aspect, again

  static void ChangeCameraEffectEvent();  // tells the cameras that the player's setting has changed

  void OnStart() override;
  void OnFrame() override;
  void OnDestroyed() override;
  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  FIELDS(CameraAdapter);

  float m_aspect = 0;
  bool m_defaultApplied = false;
  Vec2 m_screen;
};
