// SettingSysDialog: the settings. They show the player, who can take another name and head here, and all that
// can be switched on and off; panels lead to notices, gift codes, the service and the account. Each button of
// the screen comes to OnBtnClick as one value.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/tools/SettingDialogEventType.h"

class CharacterAnimPlayer;
class GameObject;
class SettingSysDialogUI;

class SettingSysDialog : public SubSysBase {
 public:
  SettingSysDialog();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;

 private:
  void OnBtnClick(SettingDialogEventType type, Values arguments);
  bool OnPlayersPage(SettingDialogEventType type, const Values& arguments);  // false for the other page's
  void OnSettingsPage(SettingDialogEventType type);

  // --- The player's page.
  void ShowSettingSysDialog(bool openChangeNameDlg);
  void ShowPlayer();
  void RefreshPowerInfoUI();
  void ExpExchangeRefrash();
  void OpenExpExchange();

  // --- Name and head.
  void ShowChangeNameDialog(bool payWithCard);
  void ChangeNameEvt(bool payWithCard);
  void RandomNameEvt();
  void ShowChangeHeadIconDialog();
  void ChangeHeadIcon(int iconId, int frameId);

  // --- What is set, and the panels.
  void ShowSysSetting();
  void Notice();
  void SendServiceMessageEvt();
  void SendGiftMessageEvt();

  // --- Answers.
  void HandleRandomName(Text name);
  void HandlePlayerRename(Text name, int result);
  void HandleChangeHeadIcon(int headIcon);
  void HandleResetApplyPvpSetting();
  void AckPushInfo(List<int> statuses);
  void AckSwitchStatu(Ref<FromServerData> answer);
  void HandleFeedback();
  void HandleCdKeyRewards(List<Ref<GameClient::PlayerReward>> rewards);

  void HideDialog();

  Chosen<bool> m_isOnSettings{"settings"};  // and not on the player's page
  Ref<SettingSysDialogUI> m_dialogUI;       // none while the system isn't entered
  Ref<GameObject> m_camera;                 // films the figure
  Ref<CharacterAnimPlayer> m_player;        // from when it is loaded
};
