// The farm with all that belongs to it: plots, friends' farms, the garden of pets, the wishing tree and the
// pond; and the fishing contest.
#include "game/native/Client.h"
#include "tests/OfflineGame.h"
#include "tests/Play.h"

TEST(FarmGame, GrowsAndIsHarvestedOnce) {
  OfflineGame game("farmer");
  game.Say("level 22");
  game.Wait(2);
  for (auto& line : game.Say("refreshFarmInfo 700001")) std::puts(line.c_str());
  for (auto& line : game.Say("plantFarm 1 2")) std::puts(line.c_str());
  for (auto& line : game.Say("reapFarm 1")) std::puts(line.c_str());
  for (const char* c : {"plantFarm 2 1", "plantspeekup 2", "reapFarm 2", "reapFarm 2", "befriend 700001", "autoOperateFarm 2 700001", "autoOperateFarm 3 700001", "getWishingTreeInfo 0", "doWishingTreeReward 700001", "doWishingTreeReward 0", "doWishingTreeReward 0", "ripetree", "wishingTree 30", "wishingTree 3", "getFishPondConfigInfo", "getFishPondFishingRodInfo 1", "getFishPondFishingRewards 1", "getFishPondFishingRewards 1","buyFishPondVitality 1 10","playerTimeLimitFishAct","getSortTop 13","getFarmPetSysInfo", "buyFarmBuff 1","oneKeyWishingTree", "requestFriendWishStat"}) {
    std::printf("> %s\n", c);
    for (auto& line : game.Say(c)) std::puts(line.c_str());
  }
}
