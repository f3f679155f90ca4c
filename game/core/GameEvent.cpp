/*
 * Makes events for the bus, both constructors drawing the token number from one shared counter,
 * and wraps a native event's name and arguments as the payload of a FromServer event.
 */
#include "game/core/GameEvent.h"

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
