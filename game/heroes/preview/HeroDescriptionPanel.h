// HeroDescriptionPanel: a hero's role, and as many of his skills as its tree has room for, where he is
// presented.
#pragma once

#include "engine/scene/GameObject.h"

struct GameCard;

class HeroDescriptionPanel : public Shared {
 public:
  explicit HeroDescriptionPanel(Ref<GameObject> root) : m_root(root) {}
  void ShowHero(const GameCard& card);
  void Show(bool show);

 private:
  void ShowRole(int attackType);

  Ref<GameObject> m_root;
};
