/*
 * Registers the SDK's answers as named operations of this component and passes them on through the
 * game's event manager. The notifications defined in the header all end in SendSDKEvent, and
 * listeners tell them apart by EventType. The quit warning sends no event but opens a dialog.
 */
#include "game/login/XSDKMgr.h"

#include "engine/base/RecordTables.h"
#include "engine/scene/World.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"

namespace Xsdk {
#include "game/login/CorvelRecords.inc"

// Only this code gets the game's own wording; with any other the SDK's message is shown as it
// came.
Text ECorvelMsgError::Msg() const {
  return code == "99999" ? Lang(10438) : msg;  // "No connection. Please try where the signal is better."
}
}  // namespace Xsdk

// The method's name becomes the operation's name, so renaming a method also changes what the SDK
// has to call.
#define NOTIFY(name) .Operation(#name, &XSDKMgr::name)
COMPONENT(XSDKMgr)
NOTIFY(OnLoginSuccessNotify)
NOTIFY(OnLoginFailNotify)
NOTIFY(OnTouristLoginSuccessNotify)
NOTIFY(OnTouristLoginFailNotify)
NOTIFY(OnBindSuccessNotify)
NOTIFY(OnBindFailNotify)
NOTIFY(OnResetPwSuccessNotify)
NOTIFY(OnResetPwFailNotify)
NOTIFY(OnCheckUpdateSuccessNotify)
NOTIFY(OnCheckUpdateFailNotify)
NOTIFY(OnPaySuccessNotify)
NOTIFY(OnPayFailNotify)
NOTIFY(OnGetNoticeSuccessNotify)
NOTIFY(OnGetNoticeFailNotify)
NOTIFY(OnGetPlatformIdfaSuccess)
NOTIFY(ApplicationQuitWarning);

void XSDKMgr::SendSDKEvent(XSDKEvent xsdkEvent, Value para) {
  Ref<XSDKPara> payload = New<XSDKPara>();
  payload->EventType = xsdkEvent;
  payload->Para = para;
  VornCore::GetInstance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::XSDKEvent, payload));
}

void XSDKMgr::ApplicationQuitWarning(Text warning) {
  // The kind of dialog event is ignored: whichever one arrives ends the program.
  auto quit = [](DialogEventType, Value) { World::Quit(); };
  PublicDialogSys::GetInstance()->ShowTextDialog(warning, {this, quit}, TextDialogType::OneBtn);
}
