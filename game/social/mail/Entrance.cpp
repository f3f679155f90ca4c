// How one comes to the letters.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/social/mail/EMailDialogSys.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Mail, ESubSys::Email);
// The function is static, so the tip can ask it without the mailbox being entered.
const RedTip tip(ELimitSystemType_Mail, &EMailDialogSys::CheckMailShow);
const InLobby button({.button = "Button_Mail", .system = ELimitSystemType_Mail});

}  // namespace
