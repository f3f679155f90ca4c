// CDKeyMgr: redeems gift codes, and tells what the server says to them.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class CDKeyMgr : public ServerListener, public Single<CDKeyMgr> {
 public:
  CDKeyMgr();
  static void GotoExchange(const Text& code);
  bool AreTaken() const { return m_areTaken; }  // codes, right now

 private:
  void OnStatus(std::int32_t status) { m_areTaken = status != 0; }
  void OnAnswer(GameClient::E_ActivateCodeExchangeErrorType error,
                List<Ref<GameClient::PlayerReward>> rewards);

  bool m_areTaken = false;
};
