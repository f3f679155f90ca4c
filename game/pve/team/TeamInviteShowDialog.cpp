/*
 * Puts one question on the screen and hands the answer to a callback: true for Button_OK, false
 * for Button_Close and Button_Cancel. Show builds the object only when there is none, and
 * otherwise just changes its callback and texts. An answer destroys the object, so the next
 * question builds a new one.
 */
#include "game/pve/team/TeamInviteShowDialog.h"

#include "abi/BattleRecords.h"
#include "abi/SocialRecords.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

void TeamInviteShowDialog::Show(Text title, Text content0, Text content1, Callback<bool> callBack) {
  if (!m_dialogGO) {
    m_dialogGO = PubMethod::OnScreen("TeamInviteShowDialog/TeamInviteShowDialog");
    for (const char* button : {"Button_Close", "Button_Cancel"})
      AddBtnMsg(m_dialogGO, button, {this, [this](Ref<GameObject>) { OnBtnClick(false); }});
    AddBtnMsg(m_dialogGO, "Button_OK", {this, [this](Ref<GameObject>) { OnBtnClick(true); }});
  }
  m_callBack = callBack;
  m_dialogGO->SetActive(true);
  Widgets::SetText(m_dialogGO, "Label_Title", title);
  Widgets::SetText(m_dialogGO, "Label_Content0", content0);
  Widgets::SetText(m_dialogGO, "Label_Content1", content1);
}

void TeamInviteShowDialog::ShowTeamPveInvite(Callback<bool> callBack) {
  constexpr int cost = 0;
  auto team = GameClient::game_client_->team_info_;
  auto scene = team ? GameClient::getSceneData(team->scene_id_) : nullptr;
  Text place = scene ? scene->sceneTitle_ : Text("");
  if (place.IsEmpty()) place = Lang(2682);  // "Dungeon"
  // "Ready to march?", """, "" awaits. Are you ready?", "Costs {0} {1}", "stamina"
  Show(Lang(2683), Str(Lang(2684), place, Lang(2685)), Lang(2688, {cost, Lang(2686)}), callBack);
}

void TeamInviteShowDialog::Destroy() {
  ::Destroy(std::exchange(m_dialogGO, nullptr));
}

void TeamInviteShowDialog::OnBtnClick(bool isOk) {
  // The callback is copied and the dialog removed before the answer is given, because the callback
  // may ask the next question: Show then overwrites m_callBack, and a Destroy after it would take
  // the new dialog away.
  Callback<bool> answer = m_callBack;
  Destroy();
  answer(isOk);
}
