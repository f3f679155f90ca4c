// How one comes to one's friends.
#include "abi/ActivityEnums.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Friend, ESubSys::Friend);
// The subsystem is looked up inside the lambda, when it runs, because this constant is built at
// program start. ReqMsg is thus called without waiting for the button to be pressed.
const InLobby button({.button = "Button_Friend", .system = ELimitSystemType_Friend, .atLogin = [] {
                        VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<NewFriendSystem>()->ReqMsg();
                      }});

}  // namespace
