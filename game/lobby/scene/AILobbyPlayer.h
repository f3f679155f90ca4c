// AILobbyPlayer: another player in the lobby or the family hall. It walks where the server says, or by itself
// from one of the scene's path nodes to another.
#pragma once

#include "game/core/TimerHelper.h"
#include "game/lobby/scene/LobbyPlayerBase.h"

class AILobbyPlayer : public LobbyPlayerBase {
 public:
  using LobbyPlayerBase::LobbyPlayerBase;

  void UpdatePlayer(double time) override;
  void DestroyLobbyPlayer() override;

  void ResetAINode();   // begins at a node drawn by lot
  void SetMoveEvent();  // one walk to another node, in half a minute
  void StopAI();
  void MoveNext(int posIndex);
  Vec3 GetRandomTargetPos(int index) const;
  void SetAIPlayerPos(int posIndex, Vec3 position);

 protected:
  void OnModelReady() override;

 private:
  int m_posIndex = 0;
  Timer m_timeID;
  Map<int, Vec3> m_playerAINode;
};
