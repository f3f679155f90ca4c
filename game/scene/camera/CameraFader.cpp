/*
 * Keeps the caller's callback, starts the tween on the sprite's alpha, and passes the tween's end
 * on to that callback through TweenEnd.
 */
#include "game/scene/camera/CameraFader.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/TweenAlpha.h"

COMPONENT(CameraFader);

void CameraFader::OnCreated() {
  m_fadeSprite = Owner()->Get<Sprite>();
  m_fadeSprite->SetColor({1, 1, 1, 0});
  m_tweenAlpha = Owner()->GetOrAdd<TweenAlpha>();
  m_tweenAlpha->SetStyle(TweenStyle::Once);
  // Switched off until PlayCameraFade starts it.
  m_tweenAlpha->SetEnabled(false);
}

void CameraFader::PlayCameraFade(float fadeFrom, float fadeTo, float duration, Callback<> callBack) {
  // Before OnCreated there is no tween: nothing fades, and callBack isn't kept or called.
  if (!m_tweenAlpha) return;
  m_callBack = callBack;
  m_fadeSprite->SetColor({1, 1, 1, fadeFrom});
  m_tweenAlpha->SetFrom(fadeFrom);
  m_tweenAlpha->SetTo(fadeTo);
  m_tweenAlpha->SetDuration(duration);
  m_tweenAlpha->ResetToBeginning();
  m_tweenAlpha->AddFinished({this, &CameraFader::TweenEnd});
  m_tweenAlpha->PlayForward();
}

void CameraFader::TweenEnd() {
  m_callBack();
}
