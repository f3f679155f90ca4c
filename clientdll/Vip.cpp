// VIP levels. What they allow is a table that all features read: getVipFuncNum.
#include "clientdll/Vip.h"

#include <algorithm>
#include <cmath>

#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Login.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/Vip.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/Vip.inc"

using namespace GameClient;

namespace {

Table<VipLevelRow> vipLevels("vip-levels", {"level"});

Use vipExp(EItemEffect_AddVipExp, [](Game& game, const SItemData& row, int count, Words&) {
  // Takes the last row for the highest level, so the table has to be in rising order.
  double left = vipLevels.GetAll().Last()->exp - game.Player()->player_vip_exp_;
  // Rounded up: with 250 left and 100 per item, 3 are needed, and of 5 only 3 are counted. At or
  // above the top this is below 1.
  int needed = static_cast<int>(std::ceil(left / row.item_effect_param1_));
  if (needed < 1) Refuse("すでに最高のVIPレベルです");
  count = std::min(count, needed);
  AddVipExp(game, static_cast<double>(row.item_effect_param1_) * count);
  return count;
});

}  // namespace

// Experience is a running total and isn't spent on a rise. With levels at 100, 300 and 600, a new
// player who gains 350 goes straight to level 2. The missing row after the top level ends the
// climb.
void AddVipExp(Game& game, double amount) {
  auto player = game.Player();
  player->player_vip_exp_ += amount;
  int level = player->player_vip_level_;
  while (vipLevels.Get(level + 1) && player->player_vip_exp_ >= vipLevels.Get(level + 1)->exp) ++level;
  player->player_vip_level_ = level;
  game.Show();
  Raise::handleVipChange(game.Client(), level, player->player_vip_exp_);
  Reach(game, Deed::Vip, level);
}

double Privilege(Game& game, int function) {
  return getVipFuncNum(game.Client(), game.Player()->player_vip_level_, function);
}

void SetVipLevel(Game& game, int level) {
  Ref<VipLevelRow> row = vipLevels.Get(level);
  if (!row) Refuse();
  // AddVipExp only ever raises the level, so starting from 0 is what makes lowering it possible.
  game.Player()->player_vip_level_ = 0;
  game.Player()->player_vip_exp_ = 0;
  AddVipExp(game, row->exp);
}

// The total at which the next level starts, not what is still missing; 0 at the top level.
int getCurVipNeedMoney(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    Ref<VipLevelRow> next = vipLevels.Get(game.Player()->player_vip_level_ + 1);
    return next ? static_cast<int>(next->exp) : 0;
  });
}
