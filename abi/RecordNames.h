// Every record that the client and the native library share, declared ahead.
#pragma once

#include "engine/base/RecordNames.h"

#include "abi/records/activity.inc"
#include "abi/records/appearance.inc"
#include "abi/records/battle.inc"
#include "abi/records/common.inc"
#include "abi/records/competition.inc"
#include "abi/records/family.inc"
#include "abi/records/familywar.inc"
#include "abi/records/growth.inc"
#include "abi/records/hero.inc"
#include "abi/records/item.inc"
#include "abi/records/lottery.inc"
#include "abi/records/minigame.inc"
#include "abi/records/player.inc"
#include "abi/records/pve.inc"
#include "abi/records/recharge.inc"
#include "abi/records/social.inc"
