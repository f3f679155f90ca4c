// What a privilege adds to signing in.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct SignPrivilegeData : Shared {
  Text PrivilegeIcon, PrivilegeDesc, CoinICon, CoinDesc;
};
