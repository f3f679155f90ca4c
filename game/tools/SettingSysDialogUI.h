// The screen of the settings: the page of the player, the page of switches, and the panels that open over
// them. It shows what SettingSysDialog tells it and reports every button to it.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/tools/SettingDialogEventType.h"
#include "game/ui/Widgets.h"

class Camera;
class ChangeHeadIconUI;
class ChangeNameDialog;
class DuelSettingUI;
class ExchangeInfoUI;
class PushSettingUI;
class RuleUI;
class ServiceUI;
class SysSettingDialog;
struct HeadIconData;
struct PlayerHeadBoxData;
struct SysSettingDialogData;

struct SettingDialogData {
  Text SpriteName;  // path of the portrait
  int VipLevel = 0;
  Text LeadLevel, LeadName, LeadExp = "";
  float ExpSliderValue = 0;
  Text LeadMaxLevel = "";  // of heroes
  Text starIcon = "";      // of the player's own hero
  int starCount = 0;
};

class SettingSysDialogUI : public Shared {
 public:
  SettingSysDialogUI(Ref<GameObject> dialog, SettingCallback uiCallBack);
  void HideUI();  // destroys the screen

  // --- The player's page.
  void SetData(const SettingDialogData& data);
  void ShowTexture(const Ref<Camera>& camera);  // the player's figure
  void ShowPlayPointCD(Text text);
  void RefrashExpSlider(float value, Text text);
  void RefrashHeadIcon(Text path);
  void SetPlayerHeadBox(int headId);
  void ChangeNameShow(Text name) { Widgets::SetName(m_dialogGO, "Label_LeadName", name); }
  void ShowTitleLabel(Text title) { Widgets::SetText(m_dialogGO, "TitleNameLabel", title); }

  // --- Pages and panels.
  void ShowPlayerInfoDialog() { ShowPage(true); }
  void ShowSysSettingDialog(const SysSettingDialogData& data);
  Ref<GameObject> Find(const char* panel) const { return m_dialogGO->Find(panel); }
  void Show(const char* panel, bool show = true) { Find(panel)->SetActive(show); }
  void ShowRule(int kind);  // 1 the rules, 2 the policy, else the rates
  void ShowPushInfo(List<int> statuses);
  void ShowBulletinBoard(Text content);
  void ShowChangeHeadIconDialog(List<Ref<HeadIconData>> icons, List<Ref<PlayerHeadBoxData>> frames);
  void HideDialog();  // the windows for another name and another head

  Ref<SysSettingDialog> SysSetting;
  Ref<ExchangeInfoUI> GiftExchange;
  Ref<PushSettingUI> PushSetting;
  Ref<DuelSettingUI> DuelSetting;
  Ref<ServiceUI> ServiceForm;
  Ref<ChangeNameDialog> ChangeName;

 private:
  void SHowFamilyName();
  void ShowPage(bool isPlayerInfo);

  Ref<GameObject> m_dialogGO;
  SettingCallback m_uiCallBack;
  Ref<RuleUI> m_rule;
  Ref<ChangeHeadIconUI> m_changeHeadIcon;  // while it is open
};
