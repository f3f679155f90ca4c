/*
 * Shows the player's place in the arena, what that place brings, and the rewards of all grades
 * below it. Show gathers the award rows from the native tables in one pass, picking out the
 * player's own on the way. RewardsOf turns a row into a list of rewards, and ShowRewards lays such
 * a list into slots, both for the player and for each grade in the list. The window is built when
 * there is none and dropped by Destroy.
 */
#include "game/pvp/arena/ArenaIntroductionDialog.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/Widgets.h"

#include "abi/CompetitionRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/native/config/CompetitionData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

struct Reward {
  Text frame, icon, atlas, count;
};
using Rewards = List<Reward>;

// What a place brings, as its row says it: credit, then diamonds.
Rewards RewardsOf(const SChallegeAwardRuleData& row) {
  constexpr int quality = 12, ofItem = 0;
  Text frame = PubMethod::GetQualityBGName(quality, ofItem, false);
  return {{frame, row.icon_credit_, row.atlas_credit_, Str(row.award_credit_)},
          {frame, row.icon_money_, row.atlas_money_, Str(row.award_money_)}};
}

void ShowRewards(const List<Ref<GameObject>>& slots, const Rewards& rewards) {
  for (int i = 0; i < slots.Count(); ++i) {
    // The slots are fixed and the rewards vary: with two rewards and four slots, the last two
    // slots are hidden. Rewards beyond the number of slots are not shown.
    slots[i]->SetActive(i < rewards.Count());
    if (i >= rewards.Count()) continue;
    slots[i]->FindComponent<Sprite>("Sprite_Bg")->SetSpriteName(rewards[i].frame);
    auto icon = slots[i]->FindComponent<Sprite>("Sprite_Icon");
    icon->SetAtlas(PubMethod::GetAtlasByAtlasName(rewards[i].atlas));
    icon->SetSpriteName(rewards[i].icon);
    Widgets::SetText(slots[i], "Label_Count", rewards[i].count);
  }
}

class ArenaGradeRewardInfo : public Shared {
 public:
  explicit ArenaGradeRewardInfo(Ref<GameObject> row) : m_rewardInfo(row) {}
  void Show(const Ref<SChallegeAwardRuleData>& row) {
    Widgets::SetText(m_rewardInfo, "Label_GradeName", row->title_name_);
    Widgets::SetText(m_rewardInfo, "Label_ScoreValue", Str(row->challege_rank_));
    ShowRewards(m_rewardInfo->FindAll("Reward").FindAll([](const Ref<GameObject>& slot) {
      // The search by "Reward" also finds longer names; seven characters leave room for just one
      // digit, so a slot called "Reward10" would be left out.
      return slot->Name().Length16() == 7;  // "Reward0", not what lies in it
    }),
                RewardsOf(*row));
  }

 private:
  Ref<GameObject> m_rewardInfo;
};

}  // namespace

void ArenaIntroductionDialog::Build() {
  m_introductionGo = PubMethod::OnScreen("ArenaRankSys/ArenaIntroduction");
  for (const char* name : {"Sprite_CloseBtn", "Sprite_CloseBg"})
    AddBtnMsg(m_introductionGo, name, {this, [this] { Destroy(); }});
}

void ArenaIntroductionDialog::Show() {
  if (!m_introductionGo) Build();
  auto arena = getChallegeInfo();
  // Without arena data the place kept with the player serves instead. A place of 0 is shown as a
  // dash.
  int place = arena ? arena->rank_ : game_client_->player_->challege_sort_;
  Widgets::SetText(m_introductionGo, "Label_CurGrade", place ? Str(place) : Text("–"));

  // Stands when no row is the player's: both kinds of reward with a count of 0 and no frame.
  Rewards own = {{"", "arenacoin", "Share_Atlas", "0"}, {"", "diamond", "Share_Atlas", "0"}};
  auto rows = List<Ref<SChallegeAwardRuleData>>::New();
  int first = getChallegeAwardRuleDataBeginGuid(), mine = getMyChallegeAwardRuleDataGuid();
  // The ids run on from the first: with first 1 and 10 rows they are 1 to 10. An id without a row
  // is passed over.
  for (int guid = first; guid < first + getChallegeAwardRuleDataNum(); ++guid) {
    auto row = getChallegeAwardRuleDataByGuid(guid);
    if (!row) continue;
    rows.Add(row);
    if (guid == mine) own = RewardsOf(*row);
  }
  ShowRewards(m_introductionGo->Find("RewardPanel")->Children(), own);
  CellsOf<ArenaGradeRewardInfo>(m_introductionGo->Find("GradeRewardPanel"), "ArenaRankSys/GradeRewardInfo")
      .Show(rows);
}
