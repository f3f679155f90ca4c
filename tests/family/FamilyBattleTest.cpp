// The screens of the families' tournament show what they are told.
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/family/tournament/FamilyBattleSysUI.h"
#include "game/family/tournament/FinalFamilyBattlePanel.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Templates.h"
#include "tests/Play.h"

namespace {

// These tests build the panels themselves and hand them data made here, then read the outcome back
// from the tree of scene objects.
class FamilyBattle : public Play {
 protected:
  static Ref<GameObject> Make(const char* tree) {
    return PubMethod::GetInstanceGObyPath(Str("FamilyBattleSys/", tree),
                                          VornCore::GetInstance()->GetUICameraGO());
  }
  // Unlike Make, this gives out the loaded resource itself and names no parent. The panels take it
  // as the template for their rows.
  static Ref<GameObject> Row(const char* tree) {
    return VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<GameObject>(
        Str("FamilyBattleSys/", tree));
  }
  static Ref<FamilyNameData> Family(const char* name) {
    auto family = New<FamilyNameData>();
    family->FamilyName = name;
    family->Count = "3";
    return family;
  }
};

TEST_F(FamilyBattle, ShowsPlacesAndThoseStillFree) {
  auto root = Make("FamilyBattleRankPanel");
  auto panel = New<FamilyBattleRankPanel>(root, Row("FamilyRankBox"), Row("FamilySelfRankBox"));
  auto places = List<Ref<FamilyRankBoxData>>::New();
  // Places 3 to 9 make 9 - 3 + 1 = 7 rows. Starting at 3 keeps place and row index apart: row 0
  // must show "stage_3", which a panel that counted its rows would get wrong.
  for (int place = 3; place <= 9; ++place) {
    places.Add(New<FamilyRankBoxData>());
    places.Last()->RankNo = place;
  }
  panel->ShowFamilyRankList(places, true);
  auto rows =
      root->Find("ScrollView_FamilyList")->Children().FindAll([](auto& row) { return row->IsActive(); });
  ASSERT_EQ(rows.Count(), 7);
  EXPECT_EQ(rows[0]->FindComponent<Sprite>("Sprite_RankNo")->GetSpriteName(), "stage_3");
  // Row index plus 3 is the place, so row 5 holds place 8, which has the background, and row 6
  // holds place 9, which has none.
  EXPECT_TRUE(rows[5]->Find("Sprite_RankBg")->IsActive());
  EXPECT_FALSE(rows[6]->Find("Sprite_RankBg")->IsActive());
  panel->ShowFamilyEmptyList();
  // The rows have to be collected again, because the earlier list holds those that were active
  // before the call.
  rows = root->Find("ScrollView_FamilyList")->Children().FindAll([](auto& row) { return row->IsActive(); });
  EXPECT_EQ(rows.Count(), 4);
  EXPECT_FALSE(rows[0]->Find("InfoBox")->IsActive());
}

TEST_F(FamilyBattle, ABattleIsAsHighAsItsDuels) {
  auto box = Make("FamilyBattleRecordBox");
  auto height = [&] { return static_cast<int>(box->FindComponent<Widget>("DragCollider")->GetHeight()); };
  // The height of the bare box is taken first, so that the test checks only the growth and a
  // change to the prefab's own height does no harm.
  int before = height();
  auto view = New<FamilyBattleRecordBox>(box);
  // The template for a duel has to be known before a record with duels is shown.
  view->SetTemplate(Row("FamilyBattleVSBox"));
  auto record = New<FamilyBattleRecordData>();
  record->Words = {"一", "二", "三"};
  for (int i = 0; i < 2; ++i) record->VsDataList.Add(New<FamilyBattleVSData>());
  view->ShowBattleRecord(record, true);
  // Three words and two duels together add 120 + 270 = 390 to the height.
  EXPECT_EQ(height(), before + 120 + 270);
}

TEST_F(FamilyBattle, LeavesAloneWhatIsNotThere) {
  auto root = Make("FamilyBattleFormationPanel");
  auto panel = New<FamilyBattleFormationPanel>(root);
  auto cards = Map<int, Ref<FamilyBattleFormationSlotData>>::New();
  // Neither slot -1 nor slot 6, nor team 3 below, has a place on this panel. The calls only have
  // to come back without harm, so nothing is checked about them. The text of team 1, set last,
  // shows that the panel still works afterwards.
  for (int slot : {-1, 6}) cards.Add(slot, New<FamilyBattleFormationSlotData>());
  panel->SetTeamCardsInfo(0, cards);
  panel->SetTeamBasicInfo(3, "四", true);
  panel->SetTeamBasicInfo(1, "二", false);
  EXPECT_EQ(root->Find("FormationBox1")->FindComponent<Label>("Label_TeamNo")->GetText(), "二");
}

TEST_F(FamilyBattle, MarksTheWinnersOfTheFinals) {
  auto root = Make("FinalFamilyBattlePanel");
  auto panel = New<FinalFamilyBattlePanel>(root);
  // The box for the champion stays hidden until ShowChampionBox asks for it.
  EXPECT_FALSE(root->Find("ChampionBattleBox")->IsActive());
  panel->ShowChampionBox(true);
  panel->SetAgainstInitData(true, Family("甲"), Family("乙"), Family("丙"), Family("丁"));
  // The names are set before the result. Both calls begin with true, and all that they change is
  // looked up in FinalBattleBox0.
  panel->ShowAgainstTopBottomResult(true, false, true);
  auto half = root->Find("FinalBattleBox0");
  EXPECT_TRUE(half->Find("Btn_WatchBattle1")->IsActive());
  EXPECT_FALSE(half->Find("Btn_WatchBattle0")->IsActive());
  EXPECT_EQ(half->Find("FinalFamilyInfoBox2")->Get<Sprite>()->GetSpriteName(),
            "juntuanduijue_juntuan_setting1");
}

TEST_F(FamilyBattle, TellsWhetherOneCanSignUp) {
  auto root = Make("PreFamilySignPanel");
  auto panel = New<PreFamilySignPanel>(root);
  panel->SetFamilyList({Family("甲"), Family("乙")});
  panel->Show("告知", "明日", "明後日", false, true);
  // The two flags given to Show, false and then true, decide the picture on the button.
  EXPECT_EQ(root->FindComponent<Sprite>("Btn_Sign")->GetSpriteName(), "button1_0");
}

}  // namespace
