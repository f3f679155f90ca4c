// The family's store, and what each member gives to it.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/warehouse/FamilyStore.inc"

// How the client hears of both.
Ref<GameClient::SFamily_Active> DescribeFunds(Game& game);
Ref<GameClient::SFamilyPlayer_Active> DescribeDuties(Game& game);
void TellFunds(Game& game);

void TakeGiftsOfDay(Game& game, double cost = 0);  // what the others bring, less what the house costs
List<Ref<FamilyNote>> GiftsOfToday(Game& game);  // and the player's latest; the newest first
int GivenToday(Game& game, const FamilyMate& mate);
int PrayersLeft(Game& game);
bool IsDonation(int purchase);                   // an EBuyCurrencyType
Good PriceOfDonation(int purchase, int number);  // 1 for the first of the day
