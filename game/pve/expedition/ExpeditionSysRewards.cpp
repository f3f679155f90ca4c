// What the expedition gives in the long run, what its skills add up to, and how fallen heroes come back.
#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PveData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/pve/expedition/ExpeditionBlackStyleUI.h"
#include "game/pve/expedition/ExpeditionDegrees.h"
#include "game/pve/expedition/ExpeditionDialogs.h"
#include "game/pve/expedition/ExpeditionRespawnPanel.h"
#include "game/pve/expedition/ExpeditionRewards.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/pve/expedition/ExpeditionSysUISys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using Dialog = EExpeditionDialogType;

namespace {

// A namespace-scope constant, so it is built while the program's static objects are set up and
// ties the check to the expedition's system type before any screen opens.
const RedTip redTip(ELimitSystemType_Expedition, &ExpeditionSys::CheckShowRedTips);

int GlobalInt(const char* name) {
  return TruncateToInt(getGlobalVar(name));
}

// --- The rewards for stars: from 1 on, until there is no more.

struct StarReward {
  // StarRewards() sets both flags so that they exclude each other: a reward already taken can't be
  // taken again, and one that costs too many stars has neither flag.
  int id = 0, cost = 0;
  ExpeditionSys::Rewards rewards = nullptr;
  bool hasGet = false, canGet = false;
};
// Walks the ids upward and stops at the first one the lookup doesn't answer with 1, so a gap in
// the ids would hide what comes after it. The yardstick is the best total, not the current run's.
// With a best total of 30, an untaken reward costing 30 can be taken and one costing 31 can't.
std::vector<StarReward> StarRewards() {
  std::array<int, 10> taken{};
  getExpeditionRewardedStar(taken);
  int stars = getExpeditionMaxTotalStar();
  std::vector<StarReward> all;
  // The call in the condition fills cost and rewards before the body runs. The same object serves
  // each round, which works because both flags are written anew before it is copied into the list.
  for (StarReward one{1}; showExpeditionStarRewardByGuid(one.id, one.cost, one.rewards) == 1; ++one.id) {
    one.hasGet = std::ranges::count(taken, one.id);
    one.canGet = !one.hasGet && stars >= one.cost;
    all.push_back(one);
  }
  return all;
}

int PassesForReward() {
  return GlobalInt("GV_GetExpeditionRound");
}

// The flag reads the other way round from its name: zero or less means the hero has fallen, a
// positive value that he still stands.
bool HasFallen(const Ref<GameCard>& card) {
  return getPlayerCardDeadFlag(card->card_data_->card_sid_, 1) <= 0;
}

}  // namespace

// A closed system shows no tip whatever is waiting. The star check comes last because it rebuilds
// the whole list of star rewards, which the shorter tests before it often make needless.
bool ExpeditionSys::CheckShowRedTips() {
  if (!PubMethod::CheckSysOpen(ELimitSystemType_Expedition)) return false;
  return GetExpeditionRemain() > 0 || CanGetPassReward() || HasStarRewardCanGet();
}

void ExpeditionSys::RefreshRewardStates() {
  if (!m_expeditionUi) return;
  m_expeditionUi->ShowPassRewardActive(CanGetPassReward());
  m_expeditionUi->ShowStarRewardActive(HasStarRewardCanGet());
}

// --- For many passes.

bool ExpeditionSys::CanGetPassReward() {
  // Reaching the number is enough and going beyond it does no harm: if 5 passes are asked for, 5
  // and 7 both qualify and 4 doesn't. Without a player the answer is simply no.
  auto player = game_client_->player_;
  return player && player->expedition_pass_times_ >= PassesForReward();
}

// Serves both for opening the panel and for bringing it up to date. The panel is made once and
// kept, while its data is built anew on each call, so the count and the button follow the player's
// present state. After 3 passes of 5 the text ends in (3/5).
void ExpeditionSys::RefreshPassReward() {
  auto player = game_client_->player_;
  if (!player) return;
  if (!m_expeditionPassRewardUI) m_expeditionPassRewardUI = New<ExpeditionPassRewardUI>();
  // The lookup demands a variable for its second result, which nothing here reads.
  std::uint8_t unused = 0;
  auto data = New<ExpeditionPassRewardData>();
  data->rewardDatas =
      PubMethod::GetItemNormalDataList(getRoundDropRewardByType(ESceneType_Expedition, unused));
  // "Finish the expedition {1} times to take it ({0}/{2})"
  data->progress = Lang(596, {player->expedition_pass_times_, PassesForReward(), PassesForReward()});
  data->canGet = CanGetPassReward();
  m_expeditionPassRewardUI->SetData(data);
  Visit::OpensAgain(m_expeditionPassRewardUI->GetRoot(), {this, &ExpeditionSys::RefreshPassReward});
}

// Only the first call needs the check for a panel, since RefreshPassReward() makes one if there is
// none.
void ExpeditionSys::HandleRoundReward() {
  if (m_expeditionPassRewardUI) m_expeditionPassRewardUI->ShowReward();
  RefreshPassReward();
}

// --- For stars.

bool ExpeditionSys::HasStarRewardCanGet() {
  return std::ranges::any_of(StarRewards(), &StarReward::canGet);
}

// Builds the rows from scratch each time, so this also works as the handler for opening the panel
// again. HandleStarReward() instead alters the rows that are already there.
void ExpeditionSys::OnStarReward() {
  auto data = New<ExpeditionStarRewardData>();
  data->starNum = getExpeditionMaxTotalStar();
  for (const StarReward& reward : StarRewards()) {
    auto row = New<ExpeditionStarRewardItemData>();
    row->id = reward.id;
    row->cost = reward.cost;
    row->hasGet = reward.hasGet;
    row->canGet = reward.canGet;
    row->itemNormalDataList = PubMethod::GetItemNormalDataList(reward.rewards);
    data->rewardDataList.Add(row);
  }
  // The dialog has to be shown before its panel is fetched, because the next lines use that panel
  // at once.
  DialogShow(Dialog::StarReward, data);
  auto panel = m_expeditionBlackStyleUI->GetDialogUi(Dialog::StarReward);
  Visit::OpensAgain(panel->GetRoot(), {this, &ExpeditionSys::OnStarReward});
}

// Only sends the request, such as "getExpStarReward 3" for id 3. The rows stay as they are until
// HandleStarReward() marks them.
void ExpeditionSys::OnGetStartReward(int id) {
  if (id > 0) VornCore::HandleGMCmd(Str("getExpStarReward ", id));
}

// With isNotice at 1 the rewards of the given ids are gathered into a single box. Any other value
// skips the box, but the rows are still marked.
void ExpeditionSys::HandleStarReward(std::uint8_t isNotice, List<int> ids) {
  if (!ids) return;
  if (isNotice == 1) {
    auto rewards = Rewards::New();
    for (const StarReward& reward : StarRewards()) {
      if (ids.Contains(reward.id)) rewards.AddRange(reward.rewards);
    }
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  }
  auto panel = Cast<ExpeditionStarRewardUI>(m_expeditionBlackStyleUI->GetDialogUi(Dialog::StarReward));
  // Without a panel or its data there is nothing to correct: OnStarReward() reads the taken ids
  // afresh when it next builds the rows.
  if (panel && panel->Data()) {
    auto data = panel->Data();
    // The rows keep their places here, as only their flags change. Fresh data from OnStarReward()
    // leaves this true.
    data->reposition = false;
    for (const auto& row : data->rewardDataList) {
      if (!ids.Contains(row->id)) continue;
      row->hasGet = true;
      row->canGet = false;
    }
    DialogShow(Dialog::StarReward, data);
  }
}

// --- What the bought skills add up to.

static Text SumsOfSkills() {
  // Adds up by name: two skills of one name worth "5" and "10" become a single line with +15%.
  // Empty slots, unknown ids, value types of zero or less and values that don't parse to a
  // positive number are left out. If nothing remains the text is empty, which callers and
  // ShowBuffInfo() take as "nothing to show".
  auto sums = Map<Text, int>::New();
  for (int id : getSkillList()) {
    SExpeditionSkill skill;
    if (id <= 0 || !getExpeditionSkillTable(id, skill) || skill.m_nValueType <= 0) continue;
    int value = ParseInt32(skill.m_pskillValue).value_or(0);
    if (value > 0) sums.Set(skill.m_pskillName, sums.Find(skill.m_pskillName) + value);
  }
  Text lines = "";
  for (auto [name, sum] : sums) lines = Str(lines, lines.IsEmpty() ? "" : "\n", name, " +", sum, "%");
  return lines;
}

// Works as a switch: a second press hides the list by setting an empty text. Without any sums the
// player gets the message, and the empty text keeps the label hidden.
void ExpeditionSys::OnBuffBtn() {
  if (!m_expeditionUi) return;
  if (m_expeditionUi->BuffInfoActive()) return m_expeditionUi->ShowBuffInfo("");
  Text sums = SumsOfSkills();
  if (sums.IsEmpty()) Toast(605);  // "No skill strengthens you yet"
  m_expeditionUi->ShowBuffInfo(sums);
}
// Touches the list only while it is open, so a change of skills never pops it up. The screen must
// already exist.
void ExpeditionSys::RefreshBuffInfo() {
  if (m_expeditionUi->BuffInfoActive()) m_expeditionUi->ShowBuffInfo(SumsOfSkills());
}

// --- Fallen heroes.

// There is nothing left to come back for.
static bool IsWon() {
  // Nodes count from 1, so the run is won only once the id has passed the last one: of 15 nodes,
  // 15 is still to be fought and 16 means won.
  return game_client_->player_->expedition_node_id_ > ExpeditionDegrees::NodeCount();
}

int ExpeditionSys::GetRespawnItemCount() {
  return game_client_->item_bag_->getItemCount(GlobalInt("GV_Expedition_ReviveItemID"));
}
int ExpeditionSys::GetRespawnItemCost() {
  return GlobalInt("GV_Expedition_ReviveItemCost");
}
void ExpeditionSys::ShowNotEnoughItem2Respawn() {
  Toast(608);  // "Not enough of what revives heroes: the rewards for stars..."
}

// The bag of heroes is walked only when there is an item to use and a battle ahead, and the walk
// ends at the first fallen hero.
bool ExpeditionSys::NeedShowRedSpot() {
  if (!GetRespawnItemCount() || IsWon()) return false;
  for (auto [sid, card] : game_client_->card_bag_->GetActivedCards()) {
    if (HasFallen(card)) return true;
  }
  return false;
}

// The order of the checks decides which message is seen. On a finished run with fallen heroes and
// no items, the player learns that restarting heals everybody, not that items are lacking. Holding
// exactly the cost is enough. The panel is kept between visits, but gets a new list of the fallen
// each time.
void ExpeditionSys::OnRespawn() {
  auto fallen = List<Ref<RespawnUnit>>::New();
  for (auto [sid, card] : game_client_->card_bag_->GetActivedCards()) {
    if (HasFallen(card)) fallen.Add(New<RespawnUnit>(card));
  }
  if (!fallen.Count()) return Toast(607);  // "No hero has fallen"
  if (IsWon()) return Toast(10809);        // "No battle is left. Restarting heals everybody"
  if (GetRespawnItemCount() < GetRespawnItemCost()) return ShowNotEnoughItem2Respawn();
  if (!m_respawnPanel) m_respawnPanel = New<ExpeditionRespawnPanel>(Callback<>{this, &ExpeditionSys::Fill});
  m_respawnPanel->Open(fallen);
}

void ExpeditionSys::HandleReviveCard(int card_sid) {
  if (m_respawnPanel) m_respawnPanel->HandleExpeditionReviveCard(card_sid);
}

// --- What it is all about.

void ExpeditionSys::ShowIntroductionDialog() {
  auto rows = List<ExpeditionDegreeRewardsData>::New();
  // The smaller number wins, so the loop stays within both the nodes there are and the fixed count
  // of degrees.
  int count = std::min(ExpeditionDegrees::NodeCount(), ExpeditionDegrees::count);
  for (int node = 1; node <= count; ++node) {
    ExpeditionDegreeRewardsData row{node, ExpeditionDegrees::LabelOf(node), ExpeditionDegrees::NameOf(node)};
    bool hasGift = false;
    for (const auto& reward : getExpeditionReward(node, hasGift)) {
      // Each amount is set, not added, so a node is expected to have one entry of each kind. Other
      // kinds of reward are passed over and leave both counts alone.
      if (reward->reward_type_ == ERewardType_Coin) row.m_coinCount = TruncateToInt(reward->reward_count_);
      if (reward->reward_type_ == ERewardType_RiskCoin)
        row.m_riskCoinCount = TruncateToInt(reward->reward_count_);
    }
    rows.Add(row);
  }
  m_introductionDialog = New<ExpeditionIntroductionDialog>();
  m_introductionDialog->Show(rows);
}
