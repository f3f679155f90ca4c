// What the player does on the farm. The farm is drawn anew when the server tells what came of it.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/HeldTimer.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/minigames/farm/FarmSys.h"
#include "game/minigames/farm/FarmSysPredefine.h"
#include "game/minigames/farm/FarmSysUI.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/config/PlayerData.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;
using Action = FarmLandData::LandActionType;

namespace {

constexpr int noPlot = 1129;  // a text

// The command is a single line of words: the verb first, then its arguments with blanks between,
// as in "reapFarm 3".
void Send(const Text& command) {
  VornCore::HandleGMCmd(command);
}

Text TimeOf(const StealMuckData& record) {
  return getDateTime(record.time_).ToText("yyyy-MM-dd HH:mm");
}

}  // namespace

// --- A touch on a plot.

void FarmSys::OnClickLand(int number) {
  // The first two are texts; byLevel is a value of m_nCondition1 in the plot's table row.
  constexpr int opensAtLevel = 1124, opensAtVip = 1125, byLevel = 1;
  auto lands = GetCurLandDatas();
  if (!lands) return;
  // The number belongs to the plot, the index is its place in the list. With plots 1, 2 and 4 in
  // the list, a touch on 4 gives index 2 and a touch on 3 gives -1.
  int index = lands.FindIndex([=](auto& land) { return land->Number() == number; });
  if (index < 0) {
    // A plot missing from the list still has a table row, which tells what opens it. Without a row
    // the touch passes in silence.
    if (auto row = getFarmConfigData(number))
      Toast(Lang(row->m_nCondition1 == byLevel ? opensAtLevel : opensAtVip, {row->m_nCondition2}));
    return;
  }
  auto land = lands[index];
  // Both are kept for the windows that follow: CurLand finds the plot by this index, and
  // OnCropAction goes by this action.
  m_curLandIndex = index;
  m_curLandAction = land->GetLandActionType();
  switch (m_curLandAction) {
    case Action::Seed:
      RefreshSelectSeedDialog();
      ShowTimes();
      if (auto dialog = m_visit.ui->SelectSeedDialog()) {
        dialog->SetSeedToggle(m_curSeedId);
        dialog->SetTimeToggle(m_curSeedTimeIndex);
      }
      break;
    case Action::Steal:
      // Stealing and helping return at once. They open no window, and if OpensAgain kept them, the
      // command would be sent a second time.
      return Send(Str("farmStealPlant ", m_friendId, " ", number));
    case Action::Fertilize:
      return Send(Str("farmMuckPlant ", m_friendId, " ", number));
    case Action::Reward:
      m_visit.ui->RefreshSeedInfoDialog(*land->SeedData, land->GetProduct(), land->GetBuffAddProduct(),
                                        Action::Reward);
      break;
    case Action::Grow:
      m_showPlantDialog = true;
      m_visit.ui->RefreshPlantDialog(*land);
      // remainTime runs alongside the plots but may be shorter, and then no time is set. A
      // countdown already below zero is shown as 0.
      if (index < static_cast<int>(m_visit.remainTime.size()))
        m_visit.ui->SetPlantDialogRemainTime(PubMethod::Span(std::max(m_visit.remainTime[index].Second, 0)));
      break;
    default:
      return;
  }
  // The plot's number is kept, not its index, because the list may change. The whole touch is
  // repeated, so a crop that ripened meanwhile opens the reward instead.
  OpensAgain({this, [=, this] { OnClickLand(number); }});
}

// Friends who take some, or help, change what the open window tells.
void FarmSys::RefreshCropDialog() {
  auto land = CurLand();
  if (!land || !land->SeedData) return;
  if (m_showPlantDialog) m_visit.ui->RefreshPlantDialog(*land);
  // The same window also shows a seed before sowing, so being open is not enough. Without the
  // check of the action, the crop's data would replace the seed's.
  if (m_curLandAction == Action::Reward && m_visit.ui->IsSeedInfoShown())
    m_visit.ui->RefreshSeedInfoDialog(*land->SeedData, land->GetProduct(), land->GetBuffAddProduct(),
                                      Action::Reward);
}

// --- Choosing a seed.

List<Ref<FarmSeedData>> FarmSys::GetFarmSeedDatas() const {
  auto times = m_visit.seedTimes ? m_visit.seedTimes.Find(m_curSeedId) : nullptr;
  if (!times || m_curSeedTimeIndex < 0 || m_curSeedTimeIndex >= times.Count()) return nullptr;
  // The key is the kind plus ten times the time: kind 1 with time 4 gives 41. Kinds must stay
  // below 10, or kind 11 with time 3 would give 41 too.
  return m_visit.seeds.Find(m_curSeedId + 10 * times[m_curSeedTimeIndex]);
}

void FarmSys::RefreshSelectSeedDialog() {
  // When the chosen kind and time have no seeds, the window keeps what it showed.
  if (auto seeds = GetFarmSeedDatas()) m_visit.ui->RefreshSelectSeedDialog(seeds);
}

void FarmSys::ShowTimes() {
  auto times = m_visit.seedTimes.Find(m_curSeedId);
  auto dialog = m_visit.ui->SelectSeedDialog();
  if (times && dialog) dialog->SetTimeToggleText(times);
}

void FarmSys::OnSeleceSeedType(int index) {
  // The kind is set first because the refreshes below read it. If index 2 was chosen and the new
  // kind has only two times, the choice falls back to index 0; otherwise no seeds would be found.
  m_curSeedId = index;
  auto times = m_visit.seedTimes.Find(index);
  // One kind may have fewer times than the other.
  if (times && m_curSeedTimeIndex >= times.Count()) m_curSeedTimeIndex = 0;
  RefreshSelectSeedDialog();
  ShowTimes();
  if (auto dialog = m_visit.ui->SelectSeedDialog()) dialog->SetTimeToggle(m_curSeedTimeIndex);
}

void FarmSys::OnSelectTime(int index) {
  // The index is taken as it comes; GetFarmSeedDatas checks its range and returns none when it
  // doesn't fit.
  m_curSeedTimeIndex = index;
  RefreshSelectSeedDialog();
}

void FarmSys::OnSelectSeed(int index) {
  auto seeds = GetFarmSeedDatas();
  if (!seeds || index < 0 || index >= seeds.Count()) return;
  m_visit.seed = seeds[index];
  if (m_visit.seed->Lock || !m_visit.seed->Open) return;
  // Before sowing, the yield comes from the seed and the addition is 0. For a ripe crop
  // OnClickLand takes both from the plot.
  m_visit.ui->RefreshSeedInfoDialog(*m_visit.seed, m_visit.seed->Product, 0, m_curLandAction);
  OpensAgain({this, [=, this] { OnSelectSeed(index); }});
}

// --- Sowing, harvesting, and what is done to a crop that grows.

void FarmSys::OnCropAction() {
  // The plot is looked up anew, as it may have gone since the touch. What happens next depends on
  // the action noted in OnClickLand.
  auto land = CurLand();
  if (!land) return;
  if (m_curLandAction == Action::Reward) {
    Send(Str("reapFarm ", land->Number()));
    m_visit.ui->ShowSeedInfoDialog(false);
  } else if (m_curLandAction == Action::Seed) {
    Plant(land->Number());
  } else if (m_curLandAction == Action::Grow) {
    Grow(*land);
  }
}

void FarmSys::Plant(int plot) {
  constexpr int lacksPlain = 1126, buysFine = 1127;
  if (!m_visit.seed) return;
  auto player = game_client_->player_;
  // Kept as a function because it is needed on two paths. The question below copies it, since the
  // answer may come after Plant has returned.
  auto closeDialogs = [this] {
    m_visit.ui->ShowSeedInfoDialog(false);
    m_visit.ui->ShowSelectSeedDialog(false);
  };
  bool isFine = m_visit.seed->SeedType == fineSeed;
  float seeds = isFine ? player->advance_farm_seed_ : player->noraml_farm_seed_;
  // Having exactly the cost is enough: with a cost of 3, only 2 or fewer are too few. Plain seeds
  // then end in a message, while fine ones lead to an offer to buy.
  if (seeds < static_cast<float>(m_visit.seed->Cost)) {
    if (!isFine) return Toast(lacksPlain);
    auto buy = [=, this] {
      OnShowBuySeedDialog();
      closeDialogs();
    };
    return Ask(Lang(buysFine), {this, buy});
  }
  // Nothing is deducted here, and the windows close without waiting for an answer.
  Send(Str("plantFarm ", plot, " ", m_visit.seed->SeedId));
  closeDialogs();
  PubMethod::PlaySound(AudioType::LotteryCard_End);
}

void FarmSys::Grow(const FarmLandData& land) {
  constexpr int pullsOut = 1128;
  // The number is copied out because pullOut may run when the reference to the plot no longer
  // holds.
  int plot = land.Number();
  // OnDeletePlant and OnShowSpeedupTipsDialog set this beforehand, so one path through
  // OnCropAction serves both.
  if (m_growAction == FarmLandData::CropGrowActionType::Delete) {
    auto pullOut = [=, this] {
      // The same command harvests a ripe crop; here it pulls out one that still grows.
      Send(Str("reapFarm ", plot));
      OnClosePlantDialog();
    };
    return Ask(Lang(pullsOut), {this, pullOut});
  }
  // When the player can't pay, both windows stay open and nothing is sent.
  if (Terms().Take(ECostType_Money, land.SpeedupCost).TellLack()) return;
  m_visit.ui->ShowSpeedupDialog(false);
  OnClosePlantDialog();
  Send(Str("plantspeekup ", plot));
}

void FarmSys::OnShowSpeedupTipsDialog() {
  auto land = CurLand();
  if (!land || land->GetState() != FarmLandData::CropState::Grow) return;  // it may have ripened meanwhile
  m_growAction = FarmLandData::CropGrowActionType::Speedup;
  m_visit.ui->RefreshSpeedupDialog(land->SpeedupCost);
  // Both steps are repeated in order: the touch restores the current plot and its window, then the
  // speed-up follows. If the crop has ripened by then, the second step does nothing and the reward
  // window stays.
  OpensAgain({this, [this, plot = land->Number()] {
                OnClickLand(plot);
                OnShowSpeedupTipsDialog();
              }});
}

void FarmSys::OnCloseSpeedupDialog() {
  m_visit.ui->ShowSpeedupDialog(false);
  if (m_showPlantDialog) m_visit.ui->RefreshPlantDialog(*CurLand());
}

void FarmSys::OnDeletePlant() {
  m_growAction = FarmLandData::CropGrowActionType::Delete;
  OnCropAction();
}

void FarmSys::OnClosePlantDialog() {
  // The flag must fall together with the window, or RefreshCropDialog would draw it again at the
  // next change.
  m_showPlantDialog = false;
  m_visit.ui->ShowPlantDialog(false);
}

void FarmSys::OnGetAllReward() {
  constexpr int nothingRipe = 1131;
  if (!m_visit.myData) return;
  // The first number of autoOperateFarm tells the work: 1 harvests the player's own plots, 2 helps
  // and 3 steals from the friend whose id follows, 4 helps all friends.
  m_visit.myData->Offers(Action::Reward) ? Send("autoOperateFarm 1") : Toast(nothingRipe);
}

// --- Fine seeds.

void FarmSys::RefreshBuySeed() {
  m_visit.ui->RefreshBuySeedDialog(m_buySeedCount, m_buySeedCount * m_seedPrice);
}

void FarmSys::OnShowBuySeedDialog() {
  // Each opening starts again at one seed.
  m_buySeedCount = 1;
  RefreshBuySeed();
  // Only the refresh is repeated, not this method, so the count chosen before the errand is kept.
  OpensAgain({this, &FarmSys::RefreshBuySeed});
}

void FarmSys::OnPressAddBuyCount(int add) {
  constexpr float interval = 0.1f;
  // A repeat still running is stopped first, so that two never count at once.
  OnReleaseAddBuyCount();
  auto step = [=, this] {
    // The count stays between 1 and mostFineSeeds: at 3, a step of -10 gives 1.
    m_buySeedCount = std::clamp(m_buySeedCount + add, 1, mostFineSeeds);
    RefreshBuySeed();
  };
  m_visit.addCount = TimerHelper::SetHeldTimer({this, step}, interval);
}

void FarmSys::OnReleaseAddBuyCount() {
  m_visit.addCount.Stop();
}

void FarmSys::OnBuySeed() {
  if (Terms().Take(ECostType_Money, m_buySeedCount * m_seedPrice).TellLack()) return;
  Send(Str("buyAdvanceSeed ", m_buySeedCount));
  m_visit.ui->ShowBuySeedDialog(false);
}

// --- At friends'.

void FarmSys::OnStealOneFriend() {
  auto owner = GetCurPlayerData();
  // With nothing to steal this stays silent, whereas helping tells the player that no plot needs
  // it.
  if (m_visit.isAtFriend && owner && owner->GetStealState()) Send(Str("autoOperateFarm 3 ", m_friendId));
}

void FarmSys::OnFertilizeOneFriend() {
  auto owner = GetCurPlayerData();
  if (!m_visit.isAtFriend || !owner) return;
  owner->GetFertilizeState() ? Send(Str("autoOperateFarm 2 ", m_friendId)) : Toast(noPlot);
}

void FarmSys::OnFertilizeAllFriend() {
  constexpr int needsVip = 1130;
  if (game_client_->player_->player_vip_level_ < m_vipLevel) return Toast(Lang(needsVip, {m_vipLevel}));
  // One friend with a plot to help is enough. A list not there yet counts as none.
  bool canHelp =
      m_visit.friends && m_visit.friends.FindIndex([](auto& one) { return one->GetFertilizeState(); }) >= 0;
  canHelp ? Send("autoOperateFarm 4") : Toast(noPlot);
}

// --- Prayers.

void FarmSys::OnShowBuffDialog() {
  auto row = getFarmBufferTable(personalBuff);
  if (!row) return;
  m_showBuffDialog = true;
  auto activities = CommonActivityMgr::GetInstance();
  // The activity's value is added to the effect in the description: an effect of 20 and a value of
  // 10 show 30, and with the activity closed 20.
  int bonus =
      activities->CheckActivityOpen(ActivityType_Farm) ? activities->GetActivityValue(ActivityType_Farm) : 0;
  m_visit.ui->RefreshBuffInfoDialog(GetOpenBuffRemainTimes(), row->m_nCost,
                                    PubMethod::GetItemNormalDataList(row->getReward()),
                                    row->m_pBufferDes.Replace("{0}", Str(bonus + row->m_nEffect).View()));
  m_visit.ui->SetBuffDialogTime(PubMethod::Span(GetBuffRemainTime()));
  OpensAgain({this, &FarmSys::OnShowBuffDialog});
}

void FarmSys::OnOpenPersonalBuff() {
  constexpr int noneLeft = 1132;
  auto row = getFarmBufferTable(personalBuff);
  if (!row) return;
  // A prayer must be left for use and the price must be at hand; the command goes out only when
  // neither is lacking.
  auto terms = Terms().Need(GetOpenBuffRemainTimes() > 0, Lang(noneLeft)).Take(ECostType_Money, row->m_nCost);
  if (!terms.TellLack()) Send(Str("buyFarmBuff ", personalBuff));
}

// --- What friends did.

void FarmSys::OnShowStealRecord() {
  auto lines = List<Text>::New();
  for (auto theft : getStealLog()) {
    auto plant = getFarmPlantsData(theft->plant_id);
    // A theft whose plant is no longer in the table is left out, as its yield and item can't be
    // told.
    if (!plant) continue;
    FarmSeedData seed(*plant);
    // The share is a percentage in whole numbers, but at least 1: from a yield of 30 at 5 percent
    // it is 1, and from 10 it would be 0 and is raised to 1.
    int amount = std::max(seed.Product * plant->m_nStealPer / 100, 1);
    lines.Add(Str(TimeOf(*theft), " ",
                  Lang(FarmSysPredefine::StealRecords,
                       {TextLayout::Literal(theft->player_name), amount, seed.Item->ItemName})));
  }
  m_visit.ui->RefreshRecordDialog(lines, Lang(FarmSysPredefine::StealRecordTitle));
  OpensAgain({this, &FarmSys::OnShowStealRecord});
}

void FarmSys::OnShowFertilizeRecord() {
  auto lines = List<Text>::New();
  for (auto help : getMuckLog())
    lines.Add(Str(TimeOf(*help), " ",
                  Lang(FarmSysPredefine::FertilizeRecords, {TextLayout::Literal(help->player_name)})));
  // Both logs share this window, and only title and lines tell them apart.
  m_visit.ui->RefreshRecordDialog(lines, Lang(FarmSysPredefine::FertilizeRecordTitle));
  OpensAgain({this, &FarmSys::OnShowFertilizeRecord});
}

// --- Help and chat.

void FarmSys::ShowTips() {
  auto table = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  Text help = table ? table->GetText(FarmSysPredefine::SceneTips(GetCurScene())) : "";
  // Without a table or a text for this place no window opens.
  if (!help.IsEmpty()) m_visit.ui->RefreshTipsDialog(help);
}

void FarmSys::ShowChat() {
  ChatDialogMgr::GetInstance()->SwitchModel(EChatDialogModel::PlusWithoutMini);
}
