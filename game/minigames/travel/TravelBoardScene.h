// What stands on the board of the travel game: its points, the player and his pursuer, the die, and the
// camera that follows whoever moves. Points count from 1.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class Camera;
enum class RoleType;

class TravelBoardScene : public Shared {
 public:
  TravelBoardScene();  // once the scene has loaded
  void Destroy();

  int PointCount() const { return m_points; }
  Ref<GameObject> GetToken(RoleType role) const { return Of(role).model; }
  Vec3 IconPlace(int point) const { return m_icons->Child(point - 1)->Position(); }
  Vec3 OnScreen(Vec3 place) const;  // of the UI

  void CreatPlayer(RoleType role, int point);  // or puts him there
  void ShowHaloEfeect(RoleType role, bool show);
  void ShowStart(bool show);
  void ShowEnd(bool show);
  Task ThrowDice(int num);
  Task Step(RoleType role, int point);  // to the next one
  void Follow(RoleType role);

 private:
  struct Token {
    Ref<GameObject> model, halo;
  };
  const Token& Of(RoleType role) const { return m_tokens[static_cast<int>(role)]; }
  Ref<GameObject> Point(int point) const;

  int m_points = 0;
  Ref<GameObject> m_icons, m_startEffect, m_endEffect, m_dice;
  Token m_tokens[2];
  Ref<Camera> m_cam;
};
