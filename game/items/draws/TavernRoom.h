// TavernRoom: the tavern, on whose table the draws lie. Its hostess tells who is there today, and pours for
// him; they talk. A touch presents him, or leads to where he can join or rise now.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class HeroDescriptionPanel;
class Picture;

class TavernRoom : public Shared {
 public:
  explicit TavernRoom(Ref<GameObject> root);
  void Show(int heroOfDay);  // 0 for nobody
  int WhoIsThere() const { return m_shown; }
  void Chat();         // now she says something, now he does
  void WelcomeBack();  // who has drawn

 private:
  void Seat(const Text& model, Color rarity);
  void ShowCompanion(const Ref<Picture>& picture);
  void Tell(int line);
  void ShowFragments();
  void Present(Ref<GameObject>);

  Ref<GameObject> m_root, m_hero;
  Ref<HeroDescriptionPanel> m_description;
  int m_shown = 0, m_turns = 0;
};
