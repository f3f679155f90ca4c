/*
 * Wraps the object tree of the settings screen: it finds children by name, builds the panels on
 * their own subtrees, and writes the values it is given into labels, sprites and sliders. Presses
 * on the bound buttons leave through the callback given to the constructor, while the bulletin
 * board handles its link and its closing button here. Part of the player's page isn't passed in:
 * the head box, title, family and battle power are read from the client while the page is filled,
 * so the player's data must be loaded by then. HideUI destroys the tree, so it has to be the last
 * call.
 */
#include "game/tools/SettingSysDialogUI.h"

#include <utility>

#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Application.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/activities/exchanges/ExpExchangeSys.h"
#include "game/activities/gifts/CDkeyDialog.h"
#include "game/activities/gifts/ExchangeInfoUI.h"
#include "game/native/Client.h"
#include "game/native/config/PlayerData.h"
#include "game/social/sharing/UIPrivilegePanel.h"
#include "game/tools/ChangeHeadIconUI.h"
#include "game/tools/ChangeNameDialog.h"
#include "game/tools/DuelSettingUI.h"
#include "game/tools/PushSettingUI.h"
#include "game/tools/ServiceUI.h"
#include "game/tools/SettingPanel.h"
#include "game/tools/SysSettingDialog.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/RuleUI.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ClickUrlInLabel.h"
#include "game/ui/widgets/UISpriteLabel.h"

SettingSysDialogUI::SettingSysDialogUI(Ref<GameObject> dialog, SettingCallback uiCallBack)
    : m_dialogGO(dialog), m_uiCallBack(uiCallBack) {
  SysSetting = New<SysSettingDialog>(dialog->Find("SettingInfo"), uiCallBack);
  dialog->FindComponent<Grid>("Buttom_Btns")->Reposition();
  GiftExchange = New<ExchangeInfoUI>(dialog->Find("ExchangeInfo"), uiCallBack);
  PushSetting = New<PushSettingUI>(dialog->Find("PushSetting"));
  DuelSetting = New<DuelSettingUI>(dialog->Find("DuelSetting"));
  m_rule = New<RuleUI>(dialog->Find("GameRule"));
  ServiceForm = New<ServiceUI>(dialog->Find("Support"), uiCallBack);
  ChangeName = New<ChangeNameDialog>(dialog->Find("ChangeNameDialog"), uiCallBack);

  Ref<GameObject> board = dialog->Find("Panel_BulletinBoard");
  board->Find("Label_Content")->GetOrAdd<ClickUrlInLabel>()->OnClickUrlInLabelEvent = {
      this, [](Text address) { Application::OpenUrl(address.View()); }};
  // The board is only switched off, never destroyed, so ShowBulletinBoard can fill and show the
  // same object again.
  VNCommonFunc::AddBtnMsg(board, "Btn_OK", {this, [board] { board->SetActive(false); }});

  using enum SettingDialogEventType;
  // The two tabs are reported like buttons. ShowPage runs only once the receiver answers with
  // ShowPlayerInfoDialog or ShowSysSettingDialog.
  BindButtons(dialog,
              {{"Btn_Close", Close},
               {"Btn_ChangeName", ForChangeName},
               {"Btn_ChangeHeadIcon", ForChangeHeadIcon},
               {"Btn_Title", TitleManaget},
               {"Btn_Flaunt", Flaunt},
               {"tg_Setting", TgSysSetting},
               {"tg_PlayerInfo", TgPlayerInfo},
               {"Btn_ExpExchange", ExpExchange},
               {"Btn_Logout", LogOut}},
              uiCallBack);
}

// CDkeyDialog is reached through its own instance and isn't a member of this screen, so its flag
// has to be cleared separately when the objects go.
void SettingSysDialogUI::HideUI() {
  m_dialogGO->Destroy();
  CDkeyDialog::GetInstance()->m_isInit = false;
}

// --- The player's page.

void SettingSysDialogUI::SetData(const SettingDialogData& data) {
  SetPlayerHeadBox(GameClient::game_client_->player_->headIcon_id_);
  RefrashHeadIcon(data.SpriteName);
  Widgets::SetText(m_dialogGO, "Label_LeadLevel", data.LeadLevel);
  ShowVipLevel(m_dialogGO, data.VipLevel);
  ChangeNameShow(data.LeadName);
  Widgets::SetText(m_dialogGO, "Label_LeadMaxLevel", data.LeadMaxLevel);
  RefrashExpSlider(data.ExpSliderValue, data.LeadExp);
  // Without a record of a worn title the label keeps its text; a record without a name gives the
  // "No title" text.
  if (auto worn = GameClient::getEuipSmartName()) {
    ShowTitleLabel(worn->smart_name_.IsNone() ? Lang(2632) : worn->smart_name_);  // "No title"
  }
  // Each star gets the sprite, and the first starCount of them stay visible. With a count of 3 and
  // five children, indices 0, 1 and 2 are shown and 3 and 4 hidden; a count of 0 hides them all.
  int index = 0;
  for (auto star : m_dialogGO->Find("CardStars")->Children()) {
    star->Get<Sprite>()->SetSpriteName(data.starIcon);
    star->SetActive(index++ < data.starCount);
  }
  m_dialogGO->FindComponent<UISpriteLabel>("FightPower")->SetText(Str(PubMethod::GetBattleFightValue()));
  SHowFamilyName();
  New<UIPrivilegePanel>(m_dialogGO->Find("Privilege"))->Show(true, true);
  Ref<GameObject> logout = m_dialogGO->Find("Btn_Logout");
  // Only the x position is forced, to 237; the height is taken over from the layout.
  logout->SetLocalPosition({237, logout->LocalPosition().y, 0});
}

// The widget gets the camera's render target itself, not a picture of it, so the target must be
// set on the camera before this call.
void SettingSysDialogUI::ShowTexture(const Ref<Camera>& camera) {
  m_dialogGO->Find("RoleEffect")
      ->FindComponent<TextureWidget>("Texture_Role")
      ->SetMainTexture(camera->GetTargetTexture());
}

void SettingSysDialogUI::ShowPlayPointCD(Text text) {
  Widgets::SetText(m_dialogGO, "Label_PlayPointCd", text);
}

// The red point is checked again with each change of the bar, so a caller that updates the
// experience needs no second call for the hint.
void SettingSysDialogUI::RefrashExpSlider(float value, Text text) {
  m_dialogGO->FindComponent<Slider>("ExpSlider")->SetValue(value);
  Widgets::SetText(m_dialogGO, "Label_LeadExp", text);
  Show("ExpExchangeRedPoint", ExpExchangeSys::CheckRedPoint());
}

void SettingSysDialogUI::RefrashHeadIcon(Text path) {
  for (const char* portrait : {"Texture_LeadIcon", "Texture_LeadIcon2"}) {
    ShowPortrait(m_dialogGO->FindComponent<TextureWidget>(portrait), path);
  }
}

void SettingSysDialogUI::SetPlayerHeadBox(int headId) {
  ShowHeadBox(m_dialogGO, headId);
}

void SettingSysDialogUI::SHowFamilyName() {
  auto family = GameClient::game_client_->family_data_;
  Widgets::SetText(m_dialogGO, "Label_ArmyGroupName",
                   !family                         ? Lang(2634)  // "No family"
                   : family->family_name_.IsNone() ? Lang(2633)  // "A family without a name"
                                                   : family->family_name_);
}

// --- Pages and panels.

void SettingSysDialogUI::ShowPage(bool isPlayerInfo) {
  // One page is switched on exactly when the other goes off. The tab is set as well because a page
  // can be opened by code, without a press on its tab.
  Show("PlayerInfo", isPlayerInfo);
  Show("SettingInfo", !isPlayerInfo);
  m_dialogGO->FindComponent<Toggle>(isPlayerInfo ? "tg_PlayerInfo" : "tg_Setting")->SetValue(true);
}

void SettingSysDialogUI::ShowSysSettingDialog(const SysSettingDialogData& data) {
  ShowPage(false);
  SysSetting->ShowDialog(data);
}

void SettingSysDialogUI::ShowRule(int kind) {
  Show("GameRule");
  m_rule->ShowLabels(kind);
}

void SettingSysDialogUI::ShowPushInfo(List<int> statuses) {
  PushSetting->RefreshPushInfo(statuses);
  Show("PushSetting");
}

void SettingSysDialogUI::ShowBulletinBoard(Text content) {
  Ref<GameObject> board = m_dialogGO->Find("Panel_BulletinBoard");
  board->SetActive(true);
  Widgets::SetText(board, "Label_Content", content);
}

void SettingSysDialogUI::ShowChangeHeadIconDialog(List<Ref<HeadIconData>> icons,
                                                  List<Ref<PlayerHeadBoxData>> frames) {
  // The window is built anew for each opening with the lists of that moment, unlike ChangeName,
  // which is built once with the screen.
  m_changeHeadIcon = New<ChangeHeadIconUI>(m_dialogGO, m_uiCallBack, icons, frames);
}

void SettingSysDialogUI::HideDialog() {
  ChangeName->HideDialog();
  // The member is emptied before Close runs, so a second HideDialog finds nothing left to close.
  if (m_changeHeadIcon) std::exchange(m_changeHeadIcon, nullptr)->Close();
}
