// All events of the native library, for who lists them.
#pragma once

#include "game/native/events/ActivityEvents.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/native/events/SocialEvents.h"
