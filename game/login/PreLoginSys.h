// PreLoginSys: between the opening screen and the login: loads the client's tables and the native library's
// files, and shows their progress. On the very first run it then plays the opening battle, offline and
// without an account.
#pragma once

#include "game/core/SubSysBase.h"

class PreLoginSys : public SubSysBase {
 public:
  PreLoginSys() : SubSysBase(ESubSys::PreLoginSys) {}

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  void StartLoading();
  void OnHistory(Text text);
  void FinishLoading();

  void OnConnectedToLoginServer(Ref<FromServerData> data);
  void OnPlayerLogin(Ref<FromServerData> data);
  void HandleUserData(Ref<FromServerData> data);
  void OnCreateScene(Ref<FromServerData> data);

  bool m_loadingState = false;
  float m_currentProgress = 0;  // what the tables had reached when the native files began
};
