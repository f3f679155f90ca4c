// TavernRoom: the tavern behind the cards of the hero draw. Its host tells who is there today; he stands
// beside her, with what he is good for and how often he comes. A touch presents him, or leads to where he can
// join or rise now.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class HeroDescriptionPanel;

class TavernRoom : public Shared {
 public:
  explicit TavernRoom(Ref<GameObject> root);
  void Show(int heroOfDay);  // 0 for nobody
  int WhoIsThere() const { return m_shown; }
  void Chat();  // host and guest say something else

 private:
  void ShowFragments();
  void Present(Ref<GameObject>);

  Ref<GameObject> m_root, m_hero;
  Ref<HeroDescriptionPanel> m_description;
  int m_shown = 0, m_chats = 0;
  Timer m_comes;
};
