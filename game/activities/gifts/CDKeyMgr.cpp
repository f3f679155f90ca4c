/*
 * Sends gift codes to the server, then shows either the rewards or a text for the error. A
 * separate status message sets whether codes are taken at all.
 */
#include "game/activities/gifts/CDKeyMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/core/VornCore.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

CDKeyMgr::CDKeyMgr() {
  On(ServerEvents::handleActivateCodeExchange, &CDKeyMgr::OnAnswer);
  On(ServerEvents::handleCdKeyStatus, &CDKeyMgr::OnStatus);
}

void CDKeyMgr::GotoExchange(const Text& code) {
  GetInstance();  // hears the answer
  VornCore::HandleGMCmd(Str("activatecode_exchange ", code));
}

void CDKeyMgr::OnAnswer(E_ActivateCodeExchangeErrorType error, List<Ref<PlayerReward>> rewards) {
  constexpr int textBeforeFirst = 399;
  if (error == E_ActivateCodeError_None) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  } else if (error <= E_ActivateCodeError_Gifted) {
    // The texts follow the error numbers: error 1 shows 399 + 1 = 400. Errors above
    // E_ActivateCodeError_Gifted are passed over in silence.
    Toast(textBeforeFirst + ToInt(error));
  }
}
