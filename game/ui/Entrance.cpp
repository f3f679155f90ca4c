// Stamina can be bought wherever it is lacking, and JewelBoxMgr listens from the login on.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/CommonSys.h"
#include "game/ui/JewelBoxMgr.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemWindow stamina(
    ESysTypeDialog::PowerPoint, ELimitSystemType_BuyPlayerPoint,
    [] { CommonSys::GetInstance()->OnUIEvent(CommonUIEventType::AddPlayerPoint); }, nullptr);
const InLobby jewels({.atLogin = [] { JewelBoxMgr::GetInstance(); }});

}  // namespace
