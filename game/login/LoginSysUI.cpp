/*
 * Builds the login screen from its prefab and shows, hides and fills its parts by name. Each
 * button is bound to one method of ILoginSysCallback, so the decisions are made by the receiver
 * and come back as calls to the Show and Set methods here. The sub panels share the screen:
 * HideSubPanel clears them, and the caller then shows the one it wants. The list of servers and
 * ranges is passed on to ServerSelectPanel. After DestroySystem the object must not be used any
 * more.
 */
#include "game/login/LoginSysUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"
#include "game/core/VornCore.h"
#include "game/login/ILoginSysCallback.h"
#include "game/login/ServerBoxes.h"
#include "game/login/ServerSelectPanel.h"
#include "game/login/ZGPlatform.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

// The root comes first, because the panels and buttons are looked up below it. The white screen
// hangs beside it under the UI camera and may be missing.
LoginSysUI::LoginSysUI(Ref<ILoginSysCallback> callBack) {
  Ref<GameObject> camera = VornCore::GetInstance()->GetUICameraGO();
  m_root = PubMethod::GetInstanceGObyPath("LoginSys/LoginSys", camera);
  m_enterBox = m_root->Find("EnterGameBox");
  m_writeScreen = camera->Find("NewBie_WriteScreen");
  if (m_writeScreen) VornCore::GetInstance()->StartCoroutine({this, &LoginSysUI::FadeWriteScreen});
  m_serverPanel = New<ServerSelectPanel>(m_root->Find("ServerSelectBox"), callBack);
  BindButtons(callBack);
  LoadButtonLook();
  HideSubPanel();
  // These parts are not in HideSubPanel's list, so they keep their state when the panels change.
  // That is why they need their own start here.
  for (Text name :
       {"Panel_BulletinBoard", "Btn_ShowBulletIn", "CancelQueue", "Label_ServerInfo", "GameStartMask",
        "Btn_Rule", "Label_copyright", "Background_copyright", "Background_advice"}) {
    Show(name, false);
  }
}

void LoginSysUI::BindButtons(Ref<ILoginSysCallback> callBack) {
  using Call = void (ILoginSysCallback::*)();
  // Finds the button by group and name, and keeps the receiver and the method in the click
  // handler. Both lookups must succeed, as neither is checked.
  auto bind = [&](Text group, Text name, Call call, AudioType sound = AudioType::BtnClick) {
    Ref<GameObject> button = m_root->Find(group)->Find(name);
    AddBtnMsg(button, {this, [callBack, call](Ref<GameObject>) { ((*callBack).*call)(); }}, Trigger::OnClick,
              sound);
  };
  // Buttons outside the panels pass the root's own name as their group, which relies on Find
  // returning the root itself for it.
  Text root = m_root->Name();
  bind("Panel_InnerTest", "Btn_EnterGame", &ILoginSysCallback::OnLoginInnerTest);
  bind("Panel_InnerTest", "Sprite_InnerBackBtn", &ILoginSysCallback::OnLogOut);
  bind(root, "Btn_GameStart", &ILoginSysCallback::OnClickGameStart);
  bind(root, "Btn_ShowBulletIn", &ILoginSysCallback::OpenBulletinBoard);
  bind(root, "Btn_Succeed", &ILoginSysCallback::OnClickDataSucceed);
  bind(root, "Btn_DelAcc", &ILoginSysCallback::OnClickDataDelete);
  bind("GameRuleBox", "Btn_GameRule", &ILoginSysCallback::OnClickGameRule);
  bind("GameRuleBox", "Btn_Cancel", &ILoginSysCallback::OnClickGameRuleCancel);
  bind("GameRuleBox", "Btn_Confirm", &ILoginSysCallback::OnClickGameRuleConfirm);
  bind("RuleContentBox", "Btn_Return", &ILoginSysCallback::OnClickRuleClose);
  // A touch beside the rules closes them just as the return button does.
  bind("RuleContentBox", "Sprite_Mask", &ILoginSysCallback::OnClickRuleClose);
  bind("EnterGameBox", "Btn_EnterGame", &ILoginSysCallback::OnLoginInnerTest);
  bind("EnterGameBox", "Btn_LogOut", &ILoginSysCallback::OnLogOut);
  bind("EnterGameBox", "Btn_SelectServer", &ILoginSysCallback::OnSelectServer);
  bind("EnterGameBox_OneServer", "Btn_EnterGame_OneServer", &ILoginSysCallback::OnLoginInnerTest);
  bind("Panel_BulletinBoard", "Label_Content", &ILoginSysCallback::OnClickBullet);
  bind("Panel_BulletinBoard", "Btn_OK", &ILoginSysCallback::CloseBulletinBoard);
  bind("CancelQueue", "Bg_Collider", &ILoginSysCallback::OnClickCancelQueue);
  // The hidden corners replace the default click sound, which would give them away.
  bind(root, "Btn_LeftTopCorner", &ILoginSysCallback::OnClickLeftTopCorner, AudioType::MaxCount);
  bind(root, "Btn_RightTopCorner", &ILoginSysCallback::OnClickRightTopCorner, AudioType::MaxCount);
}

// The buttons that enter the game may wear a picture of their language.
void LoginSysUI::LoadButtonLook() {
  auto wear = [this](Ref<Shared> asset) {
    // If the asset is missing or is no material, the cast gives null and all three buttons keep
    // their usual look. A button without a TextureWidget is passed over in the same way.
    auto look = Cast<Material>(asset);
    for (auto& button : {m_root->Find("Btn_EnterGame_OneServer"), m_enterBox->Find("Btn_EnterGame"),
                         m_root->Find("Btn_GameStart")}) {
      auto picture = look ? button->First<TextureWidget>() : nullptr;
      if (!picture) continue;
      picture->SetMainTexture(nullptr);
      picture->SetMaterial(look);
    }
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
      "loginbtn_oneserver", "LoginSys/loginbtn_oneserver", AssetType::AT_Material, {this, wear}, true);
}

// It lies over everything, so that title and scenery appear as one.
Task LoginSysUI::FadeWriteScreen() {
  co_await Seconds(0.5);
  Ref<Panel> white = m_writeScreen->First<Panel>();
  while (white && white->GetAlpha() > 0) {
    // A tenth less every 0.05 seconds takes full white away in about half a second, after the half
    // second of waiting above. A screen without a panel skips the loop and is destroyed at once.
    white->SetAlpha(white->GetAlpha() - 0.1f);
    co_await Seconds(0.05);
  }
  if (m_writeScreen) m_writeScreen->Destroy();
}

// A name that isn't found is passed over without a message, so a misspelt one goes unnoticed.
void LoginSysUI::Show(Text name, bool show) {
  if (Ref<GameObject> object = m_root->Find(name)) object->SetActive(show);
}

// Call this before showing a sub panel, not after, since it hides all of them. It also takes away
// the button for deleting the account, which ShowEnterGame brings back.
void LoginSysUI::HideSubPanel() {
  for (Text name : {"PlatformLoginBox", "EnterGameBox", "ServerSelectBox", "Panel_InnerTest", "GameRuleBox",
                    "Btn_GameStart", "RuleContentBox", "EnterGameBox_OneServer", "Btn_DelAcc"}) {
    Show(name, false);
  }
}

void LoginSysUI::ShowEnterGame(bool show) {
  // An empty list counts like a single server: with 0 or 1 entries the small panel is shown, with
  // 2 or more the full one. Hiding does not touch the small panel; HideSubPanel does that.
  bool one = show && ServerBoxes::GetGateWayInfoList().Count() < 2;
  if (show) Show("EnterGameBox_OneServer", one);
  Show("EnterGameBox", show && !one);
  Show("Btn_DelAcc", show);  // somebody else may begin on this device
}

void LoginSysUI::ShowServerSelect(bool show) {
  m_serverPanel->Show(show);
}
bool LoginSysUI::ServerSelectPanelIsActive() const {
  return m_serverPanel->Active();
}
bool LoginSysUI::EnterGamePanelActive() const {
  // Asks for the whole hierarchy, so the answer is also no when HideUI has switched off the root.
  return m_enterBox->IsActiveInHierarchy();
}

void LoginSysUI::SetAccount(Text account) {
  Widgets::SetText(m_root, "Label_CVAccount", account.IsEmpty() ? Lang(10212) : account);  // "Guest"
}
void LoginSysUI::SetVersion(Text version) {
  Widgets::SetText(m_root, "Label_Version", version);
}

void LoginSysUI::RefreshServerText(Ref<ServerBoxData> boxData) {
  // The labels belong to the full panel and are filled even while it is hidden. Number and state
  // share the colour that comes with the server's data, while the name gets the default one.
  auto set = [&](Text name, Text text, Color color) {
    auto label = m_enterBox->FindComponent<Label>(name);
    label->SetText(text);
    label->SetColor(color);
  };
  set("Label_SeverNo", boxData->ServerNo, boxData->ShowColor);
  set("Label_SeverName", boxData->ServerName, {});
  set("Label_SeverState", boxData->ServerState, boxData->ShowColor);
}

void LoginSysUI::RefreshServerList(Ref<ServerBoxData> boxData) {
  // While the player is choosing a server, a refresh in the background must not bring up the other
  // panel over the list. The text is renewed in either case.
  if (!ServerSelectPanelIsActive()) ShowEnterGame(true);
  RefreshServerText(boxData);
}

void LoginSysUI::ShowServerList(List<Ref<ServerListData>> serverListData) {
  m_serverPanel->ShowServerList(serverListData);
}

void LoginSysUI::SerRecommnedRange(Ref<ServerRangeBoxData> boxData) {
  m_serverPanel->SerRecommnedRange(boxData);
}
void LoginSysUI::SetSpecialRange(int serverId, Ref<ServerRangeBoxData> boxData) {
  m_serverPanel->SetSpecialRange(serverId, boxData);
}

void LoginSysUI::ShowBulletinBoard(Text content, Text title) {
  Ref<GameObject> board = m_root->Find("Panel_BulletinBoard");
  Widgets::SetText(board, "Label_Content", content);
  Widgets::SetText(board, "Label_Title", title);
  board->SetActive(true);
  // From now on the player can open the board again after closing it.
  Show("Btn_ShowBulletIn", true);
}

Text LoginSysUI::GetLinkUrl() const {
  // Uses the place of the last touch, so it has to be asked while the click on the bulletin is
  // being handled.
  return m_root->Find("Panel_BulletinBoard")
      ->FindComponent<Label>("Label_Content")
      ->GetLinkAt(UICamera::LastTouchWorldPoint());
}

bool LoginSysUI::GetConnectType() const {
  return m_root->FindComponent<Toggle>("ToggleBtn")->GetValue();
}

// The label stays hidden from the constructor on until this call, which LoginSys makes after the
// taps in the corners.
void LoginSysUI::ShowServerInfo(Ref<GateWayInfo> serverInfo) {
  Show("Label_ServerInfo", true);
  Widgets::SetText(m_root, "Label_ServerInfo",
                   Str(serverInfo->server_id_, ":", serverInfo->server_name_,
                       "\nChannel:", Xsdk::ZGPlatform::GetChannelIDStr(),
                       "\nLang:", Xsdk::ZGPlatform::GetSystemLanguageStr()));
}

void LoginSysUI::HideUI() {
  // The objects stay alive, so texts can still be set until DestroySystem removes them.
  m_root->SetActive(false);
}
void LoginSysUI::DestroySystem() {
  m_root->Destroy();
  m_serverPanel = nullptr;  // it calls back
}
