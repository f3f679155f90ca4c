/*
 * Leads the player through binding, logging in, changing a password and deleting the local
 * account. All screens report to buttonClick, which opens the next one or hands the inputs to
 * Send. Send checks them and calls the platform, whose answers come back later through
 * HandleMessage. Each kind of screen has one member, null while it is closed.
 */
#include "game/login/SucceedGuideDialog.h"

#include "engine/draw/TextLayout.h"
#include "game/config/PreserveSetting.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/login/LoginSys.h"
#include "game/login/SucceedScreens.h"
#include "game/login/XSDKMgr.h"
#include "game/login/ZGPlatform.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"

using enum SucceedEvterType;

namespace {

// Works on a screen that is already closed, so callers needn't check. Clearing the reference is
// what marks it as closed.
template <class Screen>
void Hide(Ref<Screen>& screen) {
  if (screen) screen->HideUI();
  screen = nullptr;
}

// Letters and digits of any script, and "_". What lies beyond ASCII counts as a letter.
bool IsWord(char16_t unit) {
  // The test is on UTF-16 units, so both halves of a surrogate pair count as letters too.
  return unit >= 0x80 || unit == '_' || (unit >= '0' && unit <= '9') || (unit >= 'a' && unit <= 'z') ||
         (unit >= 'A' && unit <= 'Z');
}

}  // namespace

SucceedGuideDialog::SucceedGuideDialog() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::FromServer, EventMainType::SystemMessageEvent, EventMainType::XSDKEvent});
}

// --- The screens, one of each kind.

void SucceedGuideDialog::ShowSucceedGuide() {
  // The old screen must be hidden before its reference is replaced, or it would stay up with
  // nothing left to close it. The other Show methods do the same.
  Hide(m_succeedGuide);
  m_succeedGuide =
      New<SucceedGuideDialogUI>(Callback<SucceedEvterType>{this, &SucceedGuideDialog::buttonClick});
}
void SucceedGuideDialog::ShowSucceedAccount() {
  Hide(m_succeedAccount);
  m_succeedAccount =
      New<SucceedAccountUI>(Callback<SucceedEvterType>{this, &SucceedGuideDialog::buttonClick});
}
void SucceedGuideDialog::ShowLoginSucceed() {
  Hide(m_loginSucceed);
  // Logging in to another account costs the player his lord only if a local account exists and
  // isn't bound.
  bool losesLord = Xsdk::ZGPlatform::IsLocalUserAccountExist() && !Xsdk::ZGPlatform::CheckBindingState();
  m_loginSucceed = New<LoginSucceedDialogUI>(
      Callback<SucceedEvterType>{this, &SucceedGuideDialog::buttonClick}, losesLord);
}
void SucceedGuideDialog::ShowDataSucceed(SucceedEvterType type) {
  Hide(m_dataSucceedUI);
  m_dataSucceedUI =
      New<::DataSucceedUI>(Callback<SucceedEvterType>{this, &SucceedGuideDialog::buttonClick}, type);
}
void SucceedGuideDialog::ShowDataDelete() {
  Hide(m_dataDeleteUI);
  m_dataDeleteUI = New<::DataDeleteUI>(Callback<SucceedEvterType>{this, &SucceedGuideDialog::buttonClick},
                                       Xsdk::ZGPlatform::CheckBindingState());
}

void SucceedGuideDialog::buttonClick(SucceedEvterType type) {
  switch (type) {
    case Confirm:
      ShowDataSucceed(Bind);
      return Hide(m_succeedGuide);
    case Cancel:
      return Hide(m_succeedGuide);
    case LoginConfirm:
      ShowDataSucceed(Login);
      return Hide(m_loginSucceed);
    case LoginCancel:
      return Hide(m_loginSucceed);
    case BindedConfirm:
      ShowDataSucceed(ChangePw);
      return Hide(m_succeedAccount);
    case BindedCancel:
      return Hide(m_succeedAccount);
    // These three values also tell ShowDataSucceed which inputs to ask for. Here they mean that
    // the inputs are to be sent, so m_dataSucceedUI must be open.
    case Login:
    case Bind:
    case ChangePw:
      return Send(type);
    case LoginSucceedCancel:
    case SucceedCancel:
      return Hide(m_dataSucceedUI);
    case DeleteConfirm:
      Hide(m_dataDeleteUI);
      // Confirming doesn't delete yet: AskForLord decides whether a second question is needed.
      return AskForLord();
    case DeleteCancel:
      return Hide(m_dataDeleteUI);
    // The way from deleting to binding instead, which also closes a login screen left open.
    case Delete2Succeed:
      ShowDataSucceed(Bind);
      Hide(m_loginSucceed);
      return Hide(m_dataDeleteUI);
  }
}

// --- Requests to the SDK, and its answers. The screen stays until a binding or a new password has been
// taken.

void SucceedGuideDialog::Send(SucceedEvterType type) {
  Text first = m_dataSucceedUI->Input(0), password = m_dataSucceedUI->Input(1),
       repeated = m_dataSucceedUI->Input(2);
  // After a fault the screen stays, so the player can correct what he typed.
  if (!CheckMailAndPass(type, first, password, repeated)) return;
  if (type == Bind) return Xsdk::ZGPlatform::BindGuestUser(first, password, repeated);
  if (type == ChangePw) return Xsdk::ZGPlatform::ResetPassword(first, password, repeated);
  // A login closes the screen without waiting for the answer. The two requests above leave that to
  // HandleMessage.
  Xsdk::ZGPlatform::Login(first, password);
  Hide(m_dataSucceedUI);
}

// Before the last way back to a lord is gone.
void SucceedGuideDialog::AskForLord() {
  auto settings = PreserveSetting::GetInstance();
  // The record is read first, because the lord's name and level and the user name compared below
  // are taken from it.
  settings->ReadRecord();
  Text name = settings->LordName;
  bool isHis = settings->GetUserName() == Xsdk::ZGPlatform::GetLocalUserAccount();
  // The question is asked only for an unbound account whose saved record belongs to it and names a
  // lord. In all other cases the account is deleted without it.
  if (Xsdk::ZGPlatform::CheckBindingState() || !isHis || name.IsEmpty()) return DeleteAccount();
  auto dialogs = PublicDialogSys::GetInstance();
  auto answer = [this](DialogEventType button, Value) {
    if (button == DialogEventType::RightBtn) DeleteAccount();
  };
  // "The data of lord {0} (level {1}) can never be had back. Really delete it?"
  dialogs->ShowTextDialog(Lang(10891, {TextLayout::Literal(name), settings->LordLevel.Get()}),
                          {this, answer});
  dialogs->SetTextTwoBtnName(Lang(10034), Lang(10032));  // "Cancel", "Delete"
}

void SucceedGuideDialog::DeleteAccount() {
  if (!Xsdk::ZGPlatform::IsLocalUserAccountExist()) return Toast(10037);  // "There is no account on this..."
  // Clearing reports no result here, so success is judged by asking again whether the account
  // exists. Only then does the login start over and the player read that it is deleted.
  Xsdk::ZGPlatform::ClearLocalUserInfo();
  if (Xsdk::ZGPlatform::IsLocalUserAccountExist()) return;  // the platform has said why
  VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<LoginSys>(ESubSys::LOGIN)->LoginOrShowGameStart();
  Toast(10036);  // "Account deleted"
}

bool SucceedGuideDialog::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType != EventMainType::XSDKEvent) return false;
  auto para = evt->Para.As<Ref<XSDKPara>>();
  // An error leaves the input screen open for another try, and one without details shows no
  // message.
  if (para->EventType == XSDKEvent::Error && !para->Para.IsNone()) {
    Toast(para->Para.As<Ref<Xsdk::ECorvelMsgError>>()->Msg());
  } else if (para->EventType == XSDKEvent::ResetPw || para->EventType == XSDKEvent::BindUser) {
    Toast(para->EventType == XSDKEvent::ResetPw ? 10449 : 10448);
    Hide(m_dataSucceedUI);
  }
  // False is returned even for events acted on here.
  return false;
}

// --- The inputs.

bool SucceedGuideDialog::CheckMailAndPass(SucceedEvterType type, Text accountID, Text pw, Text pwconfirm) {
  // noPassword needs both fields empty. If just one is filled, binding or changing the password
  // reports a difference instead.
  bool noPassword = pw.IsEmpty() && pwconfirm.IsEmpty(), differs = pw.View() != pwconfirm.View();
  int fault = 0;
  if (type == ChangePw) {
    // Only the first fault is shown, in the order of the fields. The first input of a password
    // change may be any text; it isn't checked as a mail address.
    fault = accountID.IsEmpty() ? 10454 : noPassword ? 10455 : differs ? 10456 : 0;
  } else {
    fault = accountID.IsEmpty()                  ? 10450
            : !CheckMailAddressFormat(accountID) ? 10451
            : noPassword                         ? 10452
            : type != Login && differs           ? 10453
                                                 : 0;
  }
  if (fault) Toast(fault);
  return !fault;
}

// A word, "@", and words joined by "-" or ".", with a "." among them. What stands around it doesn't matter.
bool SucceedGuideDialog::CheckMailAddressFormat(Text accountID) {
  std::u16string text = ToUtf16(accountID);
  auto isWord = [&](std::size_t at) { return at < text.size() && IsWord(text[at]); };
  for (std::size_t at = text.find('@'); at != text.npos; at = text.find('@', at + 1)) {
    if (at == 0 || !isWord(at - 1)) continue;
    std::size_t next = at + 1;
    while (isWord(next)) {
      while (isWord(next)) ++next;
      if (next < text.size() && text[next] == '.' && isWord(next + 1)) return true;
      if (next >= text.size() || text[next] != '-') break;
      ++next;
    }
  }
  return false;
}
