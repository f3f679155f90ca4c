// What travels on the client's event bus (GameEventMgr): its kind and a payload whose type depends on the
// kind.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Value.h"

ENUM(EventMainType, std::uint8_t, SystemMessageEvent = 0, FromServer = 1, ChangeSys = 2, Sound = 3,
     ClickFuncModelEvent = 4, HitLocalPlayerEvent = 5, CommonEvent = 6, LobbyRefreshRedTip = 7,
     LobbyRefreshPlayerInfo = 8, LobbyRefreshOpenInfo = 9, GuideEvent = 10, XSDKEvent = 11, Joypad = 12,
     UserOprMoveEvent = 13, LobbyDialogGoEvent = 14, MultiplayerEvent = 15, RoleFunctionEvent = 16,
     CommonAlertWinEvent = 17, ChatSysEvent = 18, ResoucesLackSysJumpEvt = 19, LobbyNPCGuide = 20,
     LobbyRefreshNewMark = 21, ChangeSysReal = 22, GameEffectChangeShader = 23, ChangeCameraEffect = 24,
     Sortition_Distribution_CDTime = 25, Sortition_Party_CDTime = 26, CDTimeIsZero = 27,
     RefreshSortitionEnter = 28)

struct GameEvent : Shared {
  GameEvent();
  GameEvent(EventMainType type, Value para);

  const std::int32_t m_tokenId;  // numbered from 0 as events are made
  EventMainType EvtType = EventMainType::SystemMessageEvent;
  Value Para;
};

// The payload of a FromServer event: the name of the native event and its arguments in order, each of exactly
// the type that it is declared with. Records, lists and maps in it are the client model's own objects.
struct FromServerData : Shared {
  static Ref<GameEvent> CreateFromServerEvent(Text cmdID, Values paraArray);  // no arguments: an empty list

  template <class T>
  T Get(int index) const {
    return m_paraList[index].As<T>();
  }

  Text m_cmd;
  Values m_paraList;
};
