/*
 * Passes short calls on to the windows of PublicDialogSys and to the navigation. The question
 * functions wrap the caller's callbacks in one handler, which looks at the button where that
 * matters; the GoTo functions turn a refusal text into a toast and a bool.
 */
#include "game/ui/Say.h"

#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

bool Opened(const Text& refusal) {
  Toast(refusal);
  return refusal.IsEmpty();
}

}  // namespace

void Toast(Text text) {
  PublicDialogSys::GetInstance()->ShowFlashDialog(text);
}
void Toast(int id) {
  Toast(Lang(id));
}

void Ask(Text question, Callback<> yes, Callback<> no) {
  auto dialogs = PublicDialogSys::GetInstance();
  // Both callbacks are copied, since the answer may come after Ask has returned. Every button
  // event but RightBtn counts as no.
  auto answer = [yes, no](DialogEventType button, Value) {
    (button == DialogEventType::RightBtn ? yes : no)();
  };
  dialogs->ShowTextDialog(question, {dialogs.Get(), answer});
}

void Notice(Text text, Callback<> then) {
  auto dialogs = PublicDialogSys::GetInstance();
  dialogs->ShowTextDialog(text, {dialogs.Get(), [then] { then(); }}, TextDialogType::OneBtn);
}

void AskCount(Ref<BuyItemData> goods, Callback<int> buy) {
  auto dialogs = PublicDialogSys::GetInstance();
  auto answer = [buy](DialogEventType button, Value count) {
    // Only the centre button buys, with the count that comes along; other events are dropped.
    if (button == DialogEventType::CenterBtn) buy(count.As<int>());
  };
  dialogs->ShowBuyItemDialog(goods, {dialogs.Get(), answer});
}

bool GoTo(GameClient::ELimitSystemType system) {
  return Opened(PubMethod::ChangeSysCheckOpen(system));
}
bool GoTo(Ref<ChangeSysPara> para) {
  return Opened(PubMethod::ChangeSysCheckOpen(para));
}
