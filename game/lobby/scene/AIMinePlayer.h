// A player in the mine, who digs, is robbed, wins or falls.
#pragma once

#include "game/lobby/scene/LobbyPlayerBase.h"

class AIMinePlayer : public LobbyPlayerBase {
 public:
  using LobbyPlayerBase::LobbyPlayerBase;
  void UpdatePlayer(double time) override;
  void SetPlayerSkill(int skill) override;

 protected:
  void OnModelReady() override;

 private:
  Ref<GameObject> m_pickAxe;
};
