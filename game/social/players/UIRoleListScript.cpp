/*
 * Lists the players near in a scene and lets the player ask for fresh ones, with a wait between
 * two requests. OnRefresh only sends the request; the rows change when a RefreshList event comes
 * and HandleMessage calls Show again for the same scene. While the list is open, a repeating call
 * on its panel keeps the refresh button up to date. A touch on a row closes the list and opens the
 * card of that player.
 */
#include "game/social/players/UIRoleListScript.h"

#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/players/RoleClickManager.h"
#include "game/social/players/UIRoleClickScript.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

UIRoleInfoItemScript::UIRoleInfoItemScript(Ref<GameObject> row) : m_row(row) {
  // The player is read at the touch, so a row that is given somebody else needs no new connection.
  AddBtnMsg(m_row, {this, [this] { OnClick(m_playerInfo); }});
}

void UIRoleInfoItemScript::Show(Ref<LobbyPlayerInfo> player) {
  m_playerInfo = player;
  ShowPlayerHead(m_row, *player);
}

UIRoleListScript::UIRoleListScript() : UIBase("MultiplayerSys/RoleListPanel") {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  m_rows = {m_root->Find("Grid"), resources->GetResourceByPath<GameObject>("MultiplayerSys/RoleInfoItem")};
  m_countDownLabel = GetComponentByName<Label>(m_root->Find("Btn_Refresh"), "Label_Title");
  for (const char* close : {"Btn_Close", "Btn_CloseBg"})
    AddBtnMsg(m_root, close, {this, [this] { Close(); }});
  AddBtnMsg(m_root, "Btn_Refresh", {this, [this] { OnRefresh(); }});
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::MultiplayerEvent, this);
  // Starts hidden, so that the first Show finds it disabled and starts the countdown.
  Enable(false);
}

void UIRoleListScript::Show(VNEnum::PlayerSceneEnum scene) {
  // Show runs for each fresh list as well; the countdown is started only on opening and otherwise
  // left running.
  if (!IsEnabled()) {
    Enable(true);
    CountDown();
  }
  m_sceneType = scene;
  auto players = List<Ref<LobbyPlayerInfo>>::New();
  // A scene without an entry counts as one with nobody near, and leads to the same toast.
  if (auto there = CommonBuildingsMgr::GetInstance()->getPlayerInfosByType(scene)) players = there.Values();
  if (!players.Count()) Toast(1943);  // "Nobody is near"
  m_rows.Show(players, [this](UIRoleInfoItemScript& row, const Ref<LobbyPlayerInfo>& player) {
    row.Show(player);
    row.OnClick = {this, &UIRoleListScript::OnPlayer};
  });
}

bool UIRoleListScript::HandleMessage(Ref<GameEvent> evt) {
  auto event = evt->Para.As<Ref<MultiplayerEventData>>();
  // While the list is closed the event is passed over; nothing is lost, as the next Show reads the
  // players itself.
  if (event->opreateType == VNEnum::OpreatePlayerEnum::RefreshList && IsEnabled()) Show(m_sceneType);
  return true;
}

// Until the list may be fetched anew.
void UIRoleListScript::CountDown() {
  auto timer = m_root->Get<Panel>();
  // OnRefresh comes here while the calls are still running; without this there would be two rounds
  // of them.
  timer->CancelCalls();
  timer->Every(0, 1, {this, &UIRoleListScript::ShowCountDown});
}
void UIRoleListScript::ShowCountDown() {
  auto people = CommonBuildingsMgr::GetInstance();
  // Anything below 1 gives the plain title and a usable look; with 5 seconds left, the title is
  // followed by that span and the button looks unusable.
  int seconds = people->canRefresh() ? 0 : people->canRefreshNeedSecond();
  // "Refresh"
  m_countDownLabel->SetText(seconds < 1 ? Lang(1944) : Str(Lang(1944), "　", PubMethod::Span(seconds)));
  LookUsable(m_root->Find("Btn_Refresh"), seconds < 1, "Btn_Quiet");
}

void UIRoleListScript::OnRefresh() {
  auto people = CommonBuildingsMgr::GetInstance();
  // Asked again at the press, since the button stays connected when it looks unusable, and its
  // look is only as new as the last call of ShowCountDown.
  if (!people->canRefresh()) return Toast(1942);  // "Please wait a little to refresh"
  people->requestFreshPlayer(false);
  CountDown();
}

void UIRoleListScript::OnPlayer(Ref<LobbyPlayerInfo> player) {
  Close();
  // The card goes by the scene that is current at the touch, not by m_sceneType, for which the
  // list was opened.
  RoleClickManager::GetInstance()->showFunctionUI(player,
                                                  CommonBuildingsMgr::GetInstance()->getCurrentSceneType());
}

void UIRoleListScript::Close() {
  // Ends the countdown, which Show starts again on opening. The registration for events stays, so
  // it has to be undone before the list is dropped.
  m_root->Get<Panel>()->CancelCalls();
  Enable(false);
}
