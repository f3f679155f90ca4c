// CreateRoleSys: a new player chooses one of four professions, each shown by its model on a small stage, and
// a name. The game server decides about the name; then the model takes its leave and the lobby opens.
#pragma once

#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/login/CreateRoleSysUI.h"

class Camera;
class CRCharacterMgr;

class CreateRoleSys : public SubSysBase {
 public:
  CreateRoleSys() : SubSysBase(ESubSys::CREATE_ROLE) {}

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnCreateRoleRequest(Text majorRoleName);  // a tab was tapped: its name
  void OnSubmit();
  void OnBack();          // to the servers
  void OnRandomName() {}  // nobody may have one for now: the button stays hidden

 private:
  void CreateCamera();
  void CreateModels();
  void ShowModel(int profession);
  void CreateRolePlayAnim();
  void StopAnim();
  void HandleCreatePlayerCmd(Ref<FromServerData> fsData);
  void HandleRandomName(Ref<FromServerData> fsData);
  void ToLobby();
  void OnLobbyLevelLoaded(int level);

  Ref<CreateRoleSysUI> m_createRoleUI;
  Map<int, Ref<CRCharacterMgr>> m_playerAvatar = Map<int, Ref<CRCharacterMgr>>::New();  // by profession
  Ref<CRCharacterMgr> m_characterMgr;                                                   // the chosen one's
  Ref<Camera> m_camera;
  int m_currentPlayer = 1;  // the chosen profession
  int m_playAnimCount = -1;
  Timer m_timerID;
  bool m_submit = false;  // the player has been created
  double m_exitLoadingStartTime = -1;
};
