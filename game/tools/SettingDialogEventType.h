// What the buttons of the settings mean. The screen and each panel in it tell the system by one callback
// which of them was pressed, with boxed arguments where there are any.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/Value.h"

ENUM(SettingDialogEventType, std::int32_t, Close = 0, ChangeName = 1, RandomName = 2, ForChangeName = 3,
     GameAnnouncement = 4, SetVoice = 5, ToLogin = 6, SetMusic = 7, SetSound = 8, CloseDialog = 9,
     ForChangeHeadIcon = 10, ChangeHeadIcon = 11, TitleManaget = 12, Flaunt = 13, World = 14, ArmyGroup = 15,
     FriendShip = 16, Queue = 17, Notice = 18, Assistant = 19, TgPlayerInfo = 20, TgSysSetting = 21,
     BtnPush = 22, BtnDuel = 23, GiftExchange = 24, ParticleQulity = 25, CameraEffect = 26, RoleEffect = 27,
     SetOutLine = 28, LogOut = 29, Survey = 30, BtnSucceed = 31, BtnRule = 32, BtnService = 33,
     BtnPolicy = 34, BtnRate = 35, SubmitServiceForm = 36, SubmitGiftExchange = 37, ExpExchange = 38)

using SettingCallback = Callback<SettingDialogEventType, Values>;
