// FashionShowcase: presents an outfit that was just made: its hero wears it, and says something. A touch
// closes it.
#pragma once

#include "engine/scene/GameObject.h"

class CardShowDialogUI;
class CharacterAnimPlayer;

class FashionShowcase : public Shared {
 public:
  void Show(int fashion);
  void Hide();

 private:
  Ref<CardShowDialogUI> m_dialog;
  Ref<GameObject> m_root, m_camera;
  Ref<CharacterAnimPlayer> m_player;
};
