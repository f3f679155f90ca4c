// Discounts that run for a while on purchases of each day.
#pragma once

#include "abi/EnumNames.h"

class Game;

// The factor of the price for the next one after so many; 1 without a discount.
float DiscountOn(Game& game, GameClient::ETimeLimitDiscountType what, int bought);
// A price as it is now, in whole coins; whoever was paid it takes the discount.
double Discounted(Game& game, GameClient::ETimeLimitDiscountType what, double price);
void TakeDiscount(Game& game, GameClient::ETimeLimitDiscountType what);
void TellDiscountsUsed(Game& game);  // after a purchase
