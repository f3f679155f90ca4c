// CameraFader: a white sprite over the picture that fades from one alpha to another.
#pragma once

#include "engine/scene/Component.h"

class Sprite;
class TweenAlpha;

class CameraFader : public Component {
 public:
  void PlayCameraFade(float fadeFrom, float fadeTo, float duration, Callback<> callBack);
  void TweenEnd();

  void OnCreated() override;

 protected:
  void DropReferences() override { m_callBack = nullptr; }

 private:
  Ref<TweenAlpha> m_tweenAlpha;
  Ref<Sprite> m_fadeSprite;
  Listeners<> m_callBack;
};
