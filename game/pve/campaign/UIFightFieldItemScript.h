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
  void Speak();
  void ShowScore(bool show);

  Ref<Label> Label_Name, Label_Description;
  Ref<Sprite> Sprite_Bg, Sprite_Head, Sprite_StarBg, Sprite_Arrow, Sprite_Circle;
  Ref<GameObject> Con_Star, Con_Float, FXU_MpaGlows;
  Ref<GameObject> lightCircle;
};
