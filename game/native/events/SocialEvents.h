// Events of the native library about friends, chat and other players.
#pragma once

struct ChatMessage;
struct LobbyPlayerInfo;
struct Vec3;

#define EVENTS "game/native/events/SocialEvents.inc"
#include "game/native/events/Declare.h"
