// What is doubled or added today is known from the login on.
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby bonuses({.atLogin = [] {
  CommonActivityMgr::GetInstance()->Init();
  VornCore::HandleGMCmd("reqestAddTimes");
  VornCore::HandleGMCmd("getDoubleDropActivityInfo");
}});

}  // namespace
