/*
 * Registers itself for events from the server and logs the m_cmd of each one carrying
 * FromServerData, or an error otherwise; HandleMessage returns false either way.
 */
#include "game/tools/developer/SetProtocolTest.h"

#include "game/core/VornCore.h"

SetProtocolTest::SetProtocolTest() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::FromServer, this);
}

bool SetProtocolTest::HandleMessage(Ref<GameEvent> evt) {
  if (evt->Para.Is<Ref<FromServerData>>()) {
    EngineLog(LogLevel::Info, Str("handle     ", evt->Para.As<Ref<FromServerData>>()->m_cmd).View());
  } else {
    EngineLog(LogLevel::Error, "data == NULL");
  }
  return false;
}
