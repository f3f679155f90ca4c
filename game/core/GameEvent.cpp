#include "game/core/GameEvent.h"

#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

namespace {
std::int32_t currentTokenId = 0;
}

GameEvent::GameEvent() : m_tokenId(currentTokenId++) {}
GameEvent::GameEvent(EventMainType type, Value para)
    : m_tokenId(currentTokenId++), EvtType(type), Para(std::move(para)) {}

Ref<GameEvent> FromServerData::CreateFromServerEvent(Text cmdID, Values paraArray) {
  Ref<FromServerData> data = New<FromServerData>();
  data->m_cmd = cmdID;
  data->m_paraList = paraArray ? paraArray : Values::New();
  return New<GameEvent>(EventMainType::FromServer, data);
}

Ref<GameEvent> CommonEventData::CreateShowTopUIEvent(bool bShowTopUI) {
  Ref<CommonEventData> data = New<CommonEventData>();
  data->m_evtType = CommonEventType::ShowTopUI;
  data->m_evtParaList = Values{bShowTopUI};
  return New<GameEvent>(EventMainType::CommonEvent, data);
}

void CommonEventData::SendShowTopUIEvent(bool show) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(CreateShowTopUIEvent(show));
}
