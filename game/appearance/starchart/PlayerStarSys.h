// PlayerStarSys: the star chart, a page of the lord's screen. Stars are lit one after the other; five make a
// level, which raises the player's own hero by a star.
#pragma once

#include <deque>

#include "engine/base/Text.h"
#include "game/appearance/starchart/PlayerStarScene.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"

class FightingValueChangeUI;

class PlayerStarSys : public Shared {
 public:
  static bool CanLight();  // the next star

  explicit PlayerStarSys(Ref<GameObject> root);
  void Enter();
  void Update(double time);
  void Destroy();
  void HandlePlayerStarUpCmd(int level, int star);  // once for each star that was lit

 private:
  struct Property {
    Text icon, name;
    double value;
  };

  int Level() const;  // of the chart, from 0
  int Lit() const;    // of its five
  void Refresh();
  void Fill();
  static bool IsStarLeft();
  void ShowUnActivateStar();    // the next one
  void OnClickStar(int index);  // -1: none any more
  void ShowDialog(bool show);   // about a star
  void OnClickProperty();
  void ActivateStar(bool isAll);
  void PlayStarUpAnimation();
  void EndStarUps();
  void ShowStarInfo(int star);
  void ShowCosts();
  void ShowProperties(const char* dialog, const std::vector<Property>& properties);
  void Wait(float seconds, void (PlayerStarSys::*then)());

  Ref<GameObject> m_parent;
  Ref<UIBase> m_ui;
  Ref<PlayerStarScene> m_scene;
  Ref<FightingValueChangeUI> m_valueChangeUi;
  std::deque<std::pair<int, int>> m_starUps;  // level and star, to be shown
  bool m_isPlaying = false;
  Timer m_timer;
  int m_preStarLevel = 0;  // when the player asked for it
  Chosen<int> m_starSelect{"star", -1};
};
