// A stage on its chapter's picture: how it looks tells whether it is won, open or closed, and the one to play
// next moves.
#pragma once

#include "engine/scene/GameObject.h"

class Label;
class Sprite;
struct FightFieldData;

class UIFightFieldItemScript : public Shared {
 public:
  UIFightFieldItemScript(Ref<GameObject> parent, Ref<FightFieldData> stage);
  // The native library's state of it, the stars won, and the box: 0 not earned, 1 waits, 2 taken.
  void setServerData(int newState, int stars, int boxState);
  void setMiniBoxState(int boxState);
  void showCircle(bool show);
  void destroy() { ::Destroy(gameObject); }

  Ref<GameObject> gameObject;
  Ref<GameObject> Button_Box, Button_Item;
  Ref<FightFieldData> data;
  int state = 0, miniBoxState = 0, starNum = 0;

 private:
  void Bind();
  void ShowRow(const Ref<GameObject>& parent);
  void refreshServerData();
  void ShowClosed();
  void ShowLevel();
  void ShowNormal();
  void ShowStars();
  void floatThis();
  void CallFromBox();
  Ref<GameObject> Speak(const Ref<GameObject>& speaker, const Text& words, Vec3 up);
  void ShowScore(bool show);

  Ref<Label> m_labelName, m_labelDescription;
  Ref<Sprite> m_spriteBg, m_spriteHead, m_spriteStarBg, m_spriteArrow, m_spriteCircle;
  Ref<GameObject> m_conStar, m_conFloat, m_mapGlows;
  Ref<GameObject> m_lightCircle, m_call;
};
