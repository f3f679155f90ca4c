// RealNameAuthenticationDialog: a gift, once, for players who verified who they are with the platform.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class GameObject;

class RealNameAuthenticationDialog : public ServerListener, public Single<RealNameAuthenticationDialog> {
 public:
  RealNameAuthenticationDialog();
  void Destroy() override;

  static bool HasReward();  // the player may still get it
  void Show();
  void Close();
  void SetBtnLabel();
  void OnFlag();
  void FinishAuthentication();  // the player has come back to the game, perhaps from verifying

 private:
  void Init();
  void ClickBtn();
  void OnRewards(List<Ref<GameClient::PlayerReward>> rewards);

  Ref<GameObject> m_dialog;
  bool m_wentToVerify = false;
};
