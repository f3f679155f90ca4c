// The avatar that the player steers: by the joystick, by keys, or by tapping where to go.
// While it works in the mine it can't be steered.
#pragma once

#include "game/lobby/scene/LobbyPlayerBase.h"

class LobbyPawn;
struct GameBtnDatas;

class LocalLobbyPlayer : public LobbyPlayerBase {
 public:
  LocalLobbyPlayer(Ref<LobbyPlayerInfo> info, Ref<Camera> sceneCamera, Vec3 startPos,
                   Callback<Ref<LobbyPlayerBase>> ready);

  void UpdatePlayer(double time) override;
  void SetPlayerSkill(int skill) override;
  void DestroyLobbyPlayer() override;

  void SetJoypadInput(Vec3 direction);  // zero stops
  void SetEasyTouchInput(Vec3 direction) { SetJoypadInput(direction); }
  void SetPlayerInput(const GameBtnDatas& data);
  void SetPlayerPos(Vec3 target);                                // a landmark shows where it goes
  void StepTo(Vec3 target) { DoSetPlayerPos(Allowed(target)); }  // without one
  bool HasJustSettled();                                         // true once, some time after he came to rest
  void ShowIndicator(bool show);

  // Holds its destinations within a part of the ground, each range from the lowest to the highest.
  void NoPass(bool noPass) { m_noPass = noPass; }
  void NoPassAreaX(Vec2 range) { m_noPassAreaX = range; }
  void NoPassAreaY(Vec2 range) { m_noPassAreaY = range; }  // along z

  Ref<LobbyPawn> GetLobbyPawn() const { return m_lobbyPawn; }
  void SetForceType(int camp);  // GameClient::EHuLaoCamp

 protected:
  void OnModelReady() override;

 private:
  void ShowTitle();
  void LookAt(Vec3 place);
  void Steer(Vec3 direction);
  Vec3 Allowed(Vec3 target) const;

  Vec3 m_startPos, m_dir;
  double m_lastMoved = 0;  // 0 once he has settled, and while he is on his way
  Ref<GameObject> m_indicatorObj, m_pickAxe;
  Ref<LobbyPawn> m_lobbyPawn;
  bool m_noPass = false;
  Vec2 m_noPassAreaX, m_noPassAreaY;
};
