// Enumerations of the client, its connection, login and log, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// How a client runs: three offline modes and the online one.
OPEN_ENUM(EClientMode, std::int32_t, EClientMode_OfflineNew = 0, EClientMode_OfflineDirect = 1,
          EClientMode_OfflineContinue = 2, EClientMode_Online = 3)
OPEN_ENUM(EWorkState, std::int32_t, EWorkState_Idle = 0, EWorkState_Load = 1, EWorkState_Running = 2,
          EWorkState_Reconnect = 3, EWorkState_Close = 4)
ENUM(EGameLogLevel, std::int32_t, EGameLogLevel_0 = 0, EGameLogLevel_1 = 1, EGameLogLevel_Normal = 2,
     EGameLogLevel_3 = 3, EGameLogLevel_4 = 4, Normal = 5, Warning = 6, Error = 7, EGameLogLevel_Max = 8)
// What ShowClientHint shows.
OPEN_ENUM(EHintType, std::int32_t, EHintType_Log = 0, EHintType_System = 1, EHintType_Warning = 2,
          EHintType_Chat = 3, EHintType_Board = 4, EHintType_KWEM_Message = 5)
// The code of the native client's common message.
OPEN_ENUM(EDll2CS, std::int32_t, EDll2CS_Test = 0, EDll2CS_RefreshLumoAward = 1, EDll2CS_ChallegeShow = 2,
          EDll2CS_GetAllSceneEvent = 3, EDll2CS_SceneEventNewAdd = 4, EDll2CS_SceneGameResult = 5,
          EDll2CS_RefreshWeaponAttr = 6, EDll2CS_RefreshPrayLots = 7, EDll2CS_RefreshPrayLotsRank = 8,
          EDll2CS_GetPrayLotsInfo = 9)
// The keys of the login record.
OPEN_ENUM(ELoginDataType, std::int32_t, ELoginDataType_PlatID = 0, ELoginDataType_AppID = 1,
          ELoginDataType_AppKey = 2, ELoginDataType_AppFrom = 3, ELoginDataType_LoginFrom = 4,
          ELoginDataType_OpenID = 5, ELoginDataType_OpenKey = 6, ELoginDataType_AccessToken = 7,
          ELoginDataType_UserIP = 8, ELoginDataType_Extend2 = 9, ELoginDataType_ClientVersion = 10,
          ELoginDataType_SysSoftware = 11, ELoginDataType_SysHardware = 12, ELoginDataType_TelecomOper = 13,
          ELoginDataType_Network = 14, ELoginDataType_ScreenWidth = 15, ELoginDataType_ScreenHeight = 16,
          ELoginDataType_Density = 17, ELoginDataType_RegChannel = 18, ELoginDataType_GetChannel = 19,
          ELoginDataType_CpuHardware = 20, ELoginDataType_MemoryInfo = 21, ELoginDataType_OpenGLRender = 22,
          ELoginDataType_OpenGLVersion = 23, ELoginDataType_DeviceID = 24, ELoginDataType_Count = 25)
OPEN_ENUM(EAppOS, std::int32_t, EAppOS_None = 0, EAppOS_IOS = 1, EAppOS_Android = 2, EAppOS_WinPhone = 3)
// The platform variant of the lobby: normal, the chat app's or the messenger's.
OPEN_ENUM(ELobbyForm, std::int32_t, ELobbyForm_Normal = 0, ELobbyForm_Brisko = 1, ELobbyForm_Lumo = 2)
// The account platform of a login.
OPEN_ENUM(ELoginForm, std::int32_t, ELoginForm_None = 0, ELoginForm_Brisko = 1, ELoginForm_Lumo = 2,
          ELoginForm_LumoHall = 4, ELoginForm_Guest = 5)
// Whose gate servers a client uses.
ENUM(EGatePlatform, std::int32_t, Gates_Guest = 0, Gates_TL = 1, Gates_Lumo = 2, MAX = 3)
ENUM(EServerState, std::int32_t, Close = 0, Recommend = 1, Normal = 2, Busy = 3, Full = 4, Maintenance = 5)
// The messenger's membership flags of a player, one bit each.
OPEN_ENUM(ELumoVipFlag, std::int32_t, ELumoVipFlag_None = 0, ELumoVipFlag_Normal = 1,
          ELumoVipFlag_NewNormal = 2, ELumoVipFlag_Supper = 4, ELumoVipFlag_NewSupper = 8)

}  // namespace GameClient
