// Small components that give things in a scene their look: facing the camera, turning, materials that run.
#pragma once

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

class ClipPlayer;

// Faces the camera, and keeps the clip of its child "FX_S_Chapter01" running.
class LookAtCamera : public Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  Ref<ClipPlayer> m_childAnim;
};

// Lets the material of an effect scroll from the start each time that it is shown.
class ScreenPannerHelper : public Component {
 public:
  void Reset() { m_time = 0; }
  void OnStart() override;
  void OnEnabled() override { Reset(); }
  void OnFrame() override;

 private:
  Ref<Material> m_material;
  float m_time = 0;
};

// Plays the cells of a picture one after the other, row by row from the top.
class AssistSpriteShaderaa : public Component {
 public:
  int amountX = 1, amountY = 1;  // columns and rows
  float Speed = 10;              // cells a second
  bool playOnce = false;         // then its object is hidden
  float delayTime = 0;

  void OnStart() override;

 private:
  Task Play();
};

// Turns by 100 degrees a second.
class Rotate : public Component {
 public:
  Vec3 angle;
  void OnStart() override { angle = Owner()->Euler(); }
  void OnFrame() override;
};

// Tells how far its object is from another.
class ShowPointLerpComp : public Component {
 public:
  Ref<GameObject> TargetGo;
  Vec3 LerpPos;
  void OnFrame() override;
};
