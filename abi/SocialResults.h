// What the native library tells of letters, the chat and the players around.
#pragma once

#include "engine/base/Enum.h"

OPEN_ENUM(EChatType, std::int32_t, EChatType_System = 0, EChatType_World = 1, EChatType_Private = 2,
          EChatType_Family = 3, EChatType_Troop = 4, EChatType_Team = 5, EChatType_Notice = 6)
OPEN_ENUM(EChatSubType, std::int32_t, EChatSubType_System = 0, EChatSubType_Chat = 1,
          EChatSubType_KWEMClear = 2, EChatSubType_Voip = 3)

namespace MailState {
enum Code : std::uint8_t { IsNew = 0, IsRead = 1 };
}

// Whether the player stands where he said.
namespace OwnPlace {
enum Result : std::int32_t { Confirmed = 0, Refused = 3 };
}

// A new name for the player.
namespace Renaming {
enum Result : std::int32_t { Done = 0, Refused = 1 };
}

constexpr int headFramesApart = 100;  // a head's number is its frame's times this, and its picture's
