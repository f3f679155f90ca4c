// SucceedGuideDialog: moving an account from one device to another. A guest binds the account to a mail
// address and a password, logs in elsewhere with them, changes the password, or deletes the account from this
// device. The answers of the platform SDK come later, as XSDKEvent.
#pragma once

#include "engine/base/Enum.h"
#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"

class DataDeleteUI;
class DataSucceedUI;
class LoginSucceedDialogUI;
class SucceedAccountUI;
class SucceedGuideDialogUI;

// What a button of one of the screens means. Login, Bind and ChangePw are also what the screen with the
// inputs is for.
ENUM(SucceedEvterType, std::int32_t, Cancel = 0, Confirm = 1, LoginCancel = 2, LoginConfirm = 3,
     LoginSucceedCancel = 4, BindedCancel = 5, BindedConfirm = 6, Login = 7, Bind = 8, SucceedCancel = 9,
     ChangePw = 10, DeleteConfirm = 11, DeleteCancel = 12, Delete2Succeed = 13)

class SucceedGuideDialog : public Shared, public IEventHandler, public Single<SucceedGuideDialog> {
 public:
  SucceedGuideDialog();

  void ShowSucceedGuide();    // invites a guest to bind the account
  void ShowSucceedAccount();  // a bound account
  void ShowLoginSucceed();    // the rules before logging in with an account from elsewhere
  void ShowDataSucceed(SucceedEvterType type);
  void ShowDataDelete();

  // Whether the inputs can be sent; if not, a toast says why.
  bool CheckMailAndPass(SucceedEvterType type, Text accountID, Text pw, Text pwconfirm);
  static bool CheckMailAddressFormat(Text accountID);

  // The answer to what was entered is told here.
  bool TellsErrors() const { return static_cast<bool>(m_dataSucceedUI); }
  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return false; }

 private:
  void buttonClick(SucceedEvterType type);
  void Send(SucceedEvterType type);
  void AskForLord();
  void DeleteAccount();

  Ref<SucceedGuideDialogUI> m_succeedGuide;
  Ref<SucceedAccountUI> m_succeedAccount;
  Ref<LoginSucceedDialogUI> m_loginSucceed;
  Ref<::DataSucceedUI> m_dataSucceedUI;
  Ref<::DataDeleteUI> m_dataDeleteUI;
};
