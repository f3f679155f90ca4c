// What the secretary advises.
#include "abi/ActivityEnums.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/config/VNLocalDataManager.h"
#include "game/guide/SecretarySysDialog.h"
#include "game/guide/SecretaryTables.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "tests/Play.h"

namespace {

// Follows the secretary's advice as a player would and checks that it leads somewhere and can be
// carried out. One test walks through the tables of topics and titles and taps each usable title
// from the lobby, using Within to wait for the new screen and HasWayOut to see that it can be
// left. The other compares the recommendation mark before and after the lord gains a level.
class Advice : public Play {
 protected:
  // Looks up to 300 times, a tenth of a second apart, so it waits about 30 seconds. It returns
  // false instead of throwing, so one bad row is reported and the rest are still tried.
  bool Within(const std::function<bool()>& comes) {
    for (int i = 0; i < 300 && !comes(); ++i) Wait(0.1);
    return comes();
  }
  bool HasWayOut() {
    for (const char* way : {"Button_Back", "Btn_Back", "Button_Close", "Btn_Close", "Btn_Exit"}) {
      if (Shown(way)) return true;
    }
    return false;
  }
};

TEST_F(Advice, LeadsToAScreenThatOneCanLeave) {
  Do("level 45");
  auto rows = VNLocalDataManager::GetLocalDataMap<SecretaryTitleDataMap>();
  for (auto topic : VNLocalDataManager::GetLocalDataMap<SecretaryDataMap>()->GetSecretaryDataList()) {
    for (int id : topic->titleList) {
      auto row = rows->GetTitleDataByID(id);
      if (!row || row->sysType == GameClient::ELimitSystemType_None) continue;
      if (row->sysType == GameClient::ELimitSystemType_FieldNormal) continue;  // a journey goes there
      if (row->sysType == GameClient::ELimitSystemType_FieldHard) continue;
      // The round before ended on another screen, and the check below asks whether the lobby was
      // left, so each round has to start there.
      Open(ESubSys::LOBBY);
      SecretarySysDialog::GetInstance()->Show();
      Wait(0.5);
      Tap(Str("=", topic->desc));
      constexpr int inSight = 5;
      // The first five titles, indices 0 to 4, are in view. From index 5 on, the list is scrolled
      // before the tap.
      if (topic->titleList.IndexOf(id) >= inSight) Drag("Scroll_Titles", {0, 600});
      Tap(Str("=", row->title));
      EXPECT_TRUE(Within([&] { return core->CurSubSys() != ESubSys::LOBBY; })) << row->title.String();
      EXPECT_TRUE(Within([&] { return HasWayOut(); })) << row->title.String();
    }
  }
}

// Heroes get as far as the lord.
TEST_F(Advice, RecommendsWhatCanBeDone) {
  const ::Text heroes = "武将のレベルを上げる";
  auto isRecommended = [&] {
    SecretarySysDialog::GetInstance()->Show();
    Wait(0.5);
    // Stays false also when the list has no such row.
    bool is = false;
    for (auto row : World::FindActive("TitleList_Grid")->Children()) {
      if (row->FindComponent<Label>("TitleLabel")->GetText() == heroes)
        is = row->Find("Recommend")->IsActive();
    }
    SecretarySysDialog::GetInstance()->Destroy();
    return is;
  };
  // With heroes and lord both at 12 there is no room to rise. At 13 the lord is one level ahead
  // and the advice makes sense.
  for (auto [sid, hero] : core->card_bag_->GetActivedCards()) Do(Str("hero ", sid, " level 12").View());
  Do("level 12");
  EXPECT_FALSE(isRecommended());
  Do("level 13");
  EXPECT_TRUE(isRecommended());
}

}  // namespace
