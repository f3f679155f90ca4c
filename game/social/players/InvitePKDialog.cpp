/*
 * Shows a challenge with a countdown and passes on one answer to it. Both kinds of button and the
 * end of the time meet in OnBtnClick.
 */
#include "game/social/players/InvitePKDialog.h"

#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/TellSeconds.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace VNCommonFunc;

void InvitePKDialog::Show(Ref<NormalPlayerHeadData> head, int remainTime, Callback<bool> clickCall) {
  // An earlier dialog goes without its callback being called, and the new one then replaces that
  // callback.
  Destroy();
  m_dialog = PubMethod::OnScreen("InvitePKDialog/InvitePKDialog");
  m_btnClickCall = clickCall;
  AddBtnMsg(m_dialog, "Btn_OK", {this, [this] { OnBtnClick(true); }});
  for (const char* no : {"Button_Close", "Btn_Cancel"}) {
    AddBtnMsg(m_dialog, no, {this, [this] { OnBtnClick(false); }});
  }
  New<NormalPlayerHeadUI>(m_dialog->Find("Panel_HeroHeadInfo"))->Show(head);
  auto tell = [this](int left) {
    // At 0 the time is over, which counts as a refusal.
    left ? Widgets::SetText(m_dialog, "Label_RemainTime", Str(left, Lang(2428))) : OnBtnClick(false);  // "s"
  };
  m_dialog->Get<Panel>()->StartTask({this, [=] { return TellSeconds(remainTime, tell); }});
}

void InvitePKDialog::Destroy() {
  ::Destroy(std::exchange(m_dialog, nullptr));
}

void InvitePKDialog::OnBtnClick(bool isOk) {
  Destroy();
  // The callback is taken out before it is called, so if the answer leads to another Show, the new
  // callback isn't wiped.
  std::exchange(m_btnClickCall, nullptr)(isOk);
}
