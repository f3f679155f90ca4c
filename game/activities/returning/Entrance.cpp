// How one comes to the gifts for those who have been away.
#include "abi/ActivityEnums.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/BackflowShopSys.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Nothing refers to these objects by name: their constructors do the work as the program loads.
// The rule after this one gives an empty text while the shop is open, and otherwise the refusal.
const SystemEntry shop(ELimitSystemType_BackflowShop, ESubSys::BackflowShop, 0, nullptr,
                       [] { BackflowShopSys::GetIns()->OpenUI(); });
// "This event isn't on now"
const OpenRule rule(ELimitSystemType_BackflowShop,
                    [] { return BackflowShopSys::IsOpen() ? Text("") : Lang(3360); });
// The manager is fetched inside each lambda, so it is not needed yet while these objects are being
// built.
const InLobby welcome({.button = "Button_WelcomeBack",
                       .opens = [] { BackFlowBulletinDialogMgr::GetInstance()->Show(); },
                       .isShown = [] { return BackFlowBulletinDialogMgr::GetInstance()->ShowBtn(); },
                       .waits = [] { return BackFlowBulletinDialogMgr::GetInstance()->ShowRedTips(); },
                       .closes = [] { BackFlowBulletinDialogMgr::GetInstance()->DesRes(); }});
// The test for the button and the one for its mark are static, so neither needs the manager or its
// panel.
const InLobby feast({.button = "Button_RegressionPack",
                     .opens =
                         [] {
                           // Entering comes first so that the panel exists when the guide moves
                           // on.
                           RegressPackSysManager::GetInstance()->Enter();
                           GuideSys::ExcuteNextGuide();
                         },
                     .isShown = &RegressPackSysManager::systemOpen,
                     .waits = &RegressPackSysManager::canGetReward,
                     .closes = [] { RegressPackSysManager::GetInstance()->Exit(); }});

}  // namespace
