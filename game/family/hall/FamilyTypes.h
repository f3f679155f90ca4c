// FamilyTypes: what a family's hall offers, and the pages of its window.
#pragma once

#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"

ENUM(FalimyChamberFuncType, std::uint8_t, FamilyInfo = 0, MemberInfo = 1, GiftInfo = 2, ActivityInfo = 3,
     UpLevel = 4, TypeMax = 255)

using MemberLevel = GameClient::FamilyMemberLevel;  // the posts; a smaller value is a higher one

// By what lists of members are sorted.
ENUM(FamilyInfoSortType, std::uint8_t, MemberName = 0, Level = 1, Rank = 2, Weekend = 3, Now = 4, Histroy = 5,
     ApplyTime = 6, LastLogin = 7)
