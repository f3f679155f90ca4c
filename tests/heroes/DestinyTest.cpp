// What the hero screens write about destinies.
#include "game/heroes/destiny/CardDestinyData.h"

#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "tests/Play.h"

namespace {

using Destiny = Play;

TEST_F(Destiny, TheEffectShinesOnceItsLevelIsReached) {
  auto row = New<GameClient::SFateData>();
  row->fate_type_ = GameClient::EFateType_Gather;
  row->level_ = 2;
  row->fate_des_ = "With {0}: ";
  row->fate_effect_ = "+5";
  row->need_cards = {-1, 0, -2, 0};
  auto destiny = New<CardDestinyData>(row);
  EXPECT_EQ(destiny->destinyIds.Count(), 0);
  EXPECT_EQ(destiny->GetRealDesc(1), "With : +5");
  EXPECT_EQ(destiny->GetRealDesc(2), "With : [ffe957]+5[-]");
  destiny->destinyType = GameClient::EFateType_Horse;
  EXPECT_EQ(destiny->GetRealDesc(2), "");
}

}  // namespace
