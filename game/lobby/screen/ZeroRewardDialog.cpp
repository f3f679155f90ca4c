/*
 * Shows one of two texts with a countdown to the end of the period without profit. Show creates
 * the dialog if there is none, and the countdown runs as a task of its panel until it reaches 0 or
 * the player closes the dialog.
 */
#include "game/lobby/screen/ZeroRewardDialog.h"

#include "engine/base/Math.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/native/import/Player.h"
#include "game/ui/TellSeconds.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

void ZeroRewardDialog::Init() {
  if (m_dialogGO) return;
  m_dialogGO = PubMethod::OnScreen("PublicDialog/ZeroRewardDialog");
  m_panel = m_dialogGO->Get<Panel>();
  m_remainTime = m_dialogGO->FindComponent<Label>("Label_Time");
  VNCommonFunc::AddBtnMsg(m_dialogGO, "Sprite_BlackBg", {this, &ZeroRewardDialog::OnClose});
  m_content = m_dialogGO->FindComponent<Label>("Label_Content");
  m_content1 = m_dialogGO->FindComponent<Label>("Label_Content1");
}

void ZeroRewardDialog::Show(bool automatic) {
  Init();
  m_content->Owner()->SetActive(!automatic);
  m_content1->Owner()->SetActive(automatic);
  TimeSpan left = getDateTime(ClientImport::getKWEMZeroProfitEndTime(Me())) - server_time();
  int seconds = TruncateToInt(left.TotalSeconds());
  // Show may come again while the dialog is open; the former countdown must stop, or two would
  // write to the same label.
  m_panel->StopAllTasks();
  // At 0 the dialog removes itself.
  auto tell = [this](int left) { left ? m_remainTime->SetText(PubMethod::Span(left)) : Destroy(); };
  m_panel->StartTask({this, [=] { return TellSeconds(seconds, tell); }});
}

void ZeroRewardDialog::Destroy() {
  ::Destroy(m_dialogGO);
}
