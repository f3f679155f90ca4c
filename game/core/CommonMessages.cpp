// The server messages that SubSysMgr handles whatever feature system is current: the connection, hints,
// battles, closed systems.
#include "abi/ActivityEnums.h"
#include "abi/ClientEnums.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/net/NetSession.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/RollingBroadManger.h"

namespace {

// The text of the dialog that HandleNetworkDrop shows. Withdraw is given the same text to take it
// back, so showing and withdrawing must use one number.
constexpr int dropped = 3432;
constexpr int dropDialogDepth = 10000, hintDialogDepth = 100, closedDialogDepth = 500;
constexpr float logoFixSeconds = 0.05f;

// Joins texts with the error code where the code helps. Texts that open a bracket are closed here:
// code 2 gives "Can't reach the server(error:2)". Codes without a case, such as 12, end in the
// general message with their number.
Text CloseMessage(int error) {
  switch (error) {
    case 1:
    case 2:
      return Str(Lang(3423), Lang(3424), error, ")");  // "Can't reach the server", "(error:"
    case 3:
    case 4:
      return Str(Lang(3425), error);  // "The login failed. Code:"
    case 5:
      return Lang(3426);  // "Somebody logged in on another device"
    case 6:
    case 7:
    case 8:
      return Str(Lang(3427), error);  // "Communication error. Code:"
    case 9:
      return Lang(3428);  // "The server is under maintenance"
    case 14:
      return Lang(3429);  // "Disconnected after a long time without play"
    case 15:
      return Lang(10035);  // "The connection was lost. Please log in again."
    default:
      return Str(Lang(3430), Lang(3431), error, ")");  // "The connection is gone", "(code:"
  }
}

void FixLogo() {
  // If the logo isn't active at this moment, nothing is changed.
  if (Ref<GameObject> logo = World::FindActive("Login_Camera and Light/Camera/Logo/LogoTex")) {
    PubMethod::ChangeMaterialForModel(logo, "FX_S_DL_Logo2");
  }
}

}  // namespace

void SubSysMgr::RegisterHandlers() {
  m_handlers.On(this, ServerEvents::HandleReconnectOKCmd, &SubSysMgr::HandleReconnectOKCmd);
  m_handlers.On(this, ServerEvents::HandleClientCloseCmd, &SubSysMgr::HandleClientCloseCmd);
  m_handlers.On(this, ServerEvents::HandleNetworkDrop, &SubSysMgr::HandleNetworkDrop);
  m_handlers.On(this, ServerEvents::handleNetConnectFail, &SubSysMgr::handleNetConnectFail);
  m_handlers.On(this, ServerEvents::ShowClientHint, &SubSysMgr::ShowClientHint);
  // This event and the next share a handler, which takes nothing from the message and looks up for
  // itself what is closed now.
  m_handlers.On(this, ServerEvents::HandleCloseSystemArray, &SubSysMgr::HandleClosedSystems);
  m_handlers.On(this, ServerEvents::HandleKWEMForbiddenCmd, &SubSysMgr::HandleClosedSystems);
  m_handlers.On(this, ServerEvents::HandleGameExceptionCmd, &SubSysMgr::HandleGameException);
  m_handlers.On(this, ServerEvents::HandleCreateFieldCmd, &SubSysMgr::HandleCreateField);
}

// --- The connection.

void SubSysMgr::HandleReconnectOKCmd() {
  Toast(3422);  // "Connected again"
  ShowConnectGO(false);
  // Left open, the dialog would still offer to reconnect or to go to the login, though the
  // connection is back.
  PublicDialogSys::GetInstance()->Withdraw(Lang(dropped));
}

// A close by this message ends at the login, whatever the code; the code only chooses the toast.
// The connection sign and the drop dialog go first, so that no offer to reconnect is left over.
void SubSysMgr::HandleClientCloseCmd(int, std::uint8_t error) {
  ShowConnectGO(false);
  PublicDialogSys::GetInstance()->Withdraw(Lang(dropped));
  Toast(CloseMessage(error));
  PubMethod::ToLoginCall(LoginType::ExceptionToLogin);
  // The logo belongs to the login screen, which has only just been asked for, hence the short
  // delay.
  TimerHelper::SetTimer(&FixLogo, logoFixSeconds);
}

void SubSysMgr::HandleNetworkDrop() {
  ShowConnectGO(true);
  auto answer = [this](DialogEventType button, Value) {
    // Any button but the left one reconnects, unless a crash was reported: then every answer leads
    // to the login.
    if (button != DialogEventType::LeftBtn && !m_hasCrash) {
      // The connection sign stays on during the attempt; the handlers for success, failure and
      // close take it off.
      VornCore::GetInstance()->Net()->Reconnect();
      return;
    }
    PubMethod::ToLoginCall(LoginType::ExceptionToLogin);
    ShowConnectGO(false);
    // Cleared on the way to the login, so that the next drop can offer to reconnect again.
    m_hasCrash = false;
  };
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(dropped), {this, answer}, TextDialogType::TwoBtn,
                                                 dropDialogDepth);
}

void SubSysMgr::handleNetConnectFail() {
  ShowConnectGO(false);
  Toast(3433);  // "Could not reach the server"
}

void SubSysMgr::HandleGameException(Text where) {
  // Other values are ignored. The flag is read when the player answers the drop dialog, so a crash
  // reported while the dialog is open still counts.
  if (where == "crash") m_hasCrash = true;
}

void SubSysMgr::ShowClientHint(GameClient::EHintType type, Text hint) {
  // The suspended account is tested first, whatever the type. After that the type chooses the
  // place: a dialog, the rolling board or a toast. A hint of another type isn't shown.
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  // Recognised by its wording alone: a hint that differs from text 3434 in one letter is treated
  // by its type instead.
  if (hint == Lang(3434)) {  // "This account is suspended"
    auto release = [](DialogEventType button, Value) {
      // Runs when the player presses the button, not when the dialog appears.
      if (button == DialogEventType::CenterBtn) VornCore::GetInstance()->Net()->release();
    };
    dialogs->ShowTextDialog(hint, true, {this, release}, TextDialogType::OneBtn, hintDialogDepth);
  } else if (type == GameClient::EHintType::EHintType_KWEM_Message) {
    dialogs->ShowTextDialog(hint, nullptr, TextDialogType::OneBtn, hintDialogDepth);
  } else if (type == GameClient::EHintType::EHintType_Board) {
    // It may have colours, and name somebody whose x is no count.
    for (const char* letter : {"x", "X"}) hint = hint.Replace(letter, TextLayout::Literal(letter));
    // Only the letter x was made literal, so colour marks still work here, while a system hint is
    // made literal as a whole.
    Announce(hint);
  } else if (type == GameClient::EHintType::EHintType_System) {
    Toast(TextLayout::Literal(hint));  // it may name somebody
  }
}

void SubSysMgr::Announce(Text news) {
  // Empty news is dropped here, so callers needn't test for it.
  if (!news.IsEmpty()) m_boardManger->InsertGameBoard(news);
}

void SubSysMgr::HandleCreateField(Ref<FromServerData> data) {
  EnterBattle(data);
}

// --- Systems that the server opens and closes.

void SubSysMgr::HandleClosedSystems() {
  if (!m_curSubSys) return;
  // The request is made only to ask for the limit type of the current system; it isn't sent, and
  // nothing switches.
  auto type = PubMethod::GetELimitSystemType(New<ChangeSysPara>(GetCurSubSys()));
  // An empty refusal means open; any other text is the reason to show.
  Text refusal = PubMethod::IsServerCloseSys(type, false);
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  // Open dialogs can belong to a closed system even when the screen below them doesn't. There may
  // be no list at all.
  if (auto open = dialogs->GetCurSysDialogOpened()) {
    for (auto dialog : open) {
      // The first refusal is kept and ends the search, so one notice appears however many systems
      // are closed. If the current system is refused, no dialog is looked at.
      if (!refusal.IsEmpty()) break;
      auto limit = static_cast<GameClient::ELimitSystemType>(PubMethod::GetDialogLimitType(dialog));
      refusal = PubMethod::IsServerCloseSys(limit, false);
    }
  }
  // The player is only told: the current system and the open dialogs stay as they are here.
  if (!refusal.IsEmpty()) {
    dialogs->ShowTextDialog(refusal, false, nullptr, TextDialogType::OneBtn, closedDialogDepth);
  }
}
