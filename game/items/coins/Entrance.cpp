// Coins are bought in a small window, wherever they are lacking.
#include "abi/ActivityEnums.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemWindow window(
    ESysTypeDialog::MoneyToCoin, ELimitSystemType_BuyCoin,
    [] { PublicDialogSys::GetInstance()->ShowBuyCoinDialog(); },
    [] { PublicDialogSys::GetInstance()->HideBuyCoinDialog(); });

}  // namespace
