/*
 * Turns raw plant rows and plot records into what the farm shows: costs, yields, ripening times
 * and what a touch on a plot does. FarmLandData works out yield and rights once, when it is built,
 * but asks the clock for its state at each call. A plot therefore ripens without being rebuilt,
 * while a theft or a helper's visit needs a new object.
 */
#include "game/minigames/farm/FarmRecords.h"

#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/config/PlayerData.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

namespace {

int Now() {
  return static_cast<int>(getDateSec());
}

bool Has(const std::array<int, 20>& ids, int id) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

}  // namespace

// Cost, yield and time all grow with the number of seeds. With 10 seeds, 3 products a seed and 2
// minutes a seed, Product is 30 and TotalTime is 20 minutes.
FarmSeedData::FarmSeedData(const FarmData& row)
    : Name(row.m_pPlantsName),
      Plant(row.m_pStageMode3),
      SeedId(row.m_nID),
      SeedType(row.m_nSeedId),
      Cost(row.m_nSeedNo),
      Product(row.m_nOutputPerSeed * row.m_nSeedNo),
      TotalTime(row.m_nSeedNo * static_cast<int>(getGlobalVar("GV_FarmTimePerSeed"))),
      Lock(row.m_PlantState == 0),
      Level(row.m_nUserLv) {
  // Needs Product, which is already set because the initialisers run before the body.
  Item = PubMethod::GetItemNormalData(PlayerReward::Of(row.m_nProductType, row.m_nProductID, Product));
  auto player = game_client_->player_;
  Open = player && player->player_level_ >= Level;
}

FarmLandData::FarmLandData(Ref<FarmDataInfo> farmData, int id, bool isFriend)
    : Info(farmData), m_plant(getFarmPlantsData(farmData->m_ucPlantID)), m_isFriend(isFriend) {
  // An empty plot keeps the defaults: no SeedData, no yield and no rights.
  if (!m_plant) return;
  Protect = m_plant->m_nSeedId == fineSeed;
  SeedData = New<FarmSeedData>(*m_plant);
  // TotalTime is in minutes: a start at 1000 and 20 minutes give 2200.
  EndTime = Info->m_nBeginTime + SeedData->TotalTime * secondsOfMinute;
  SpeedupCost = m_plant->m_nSpeedUpCost;
  if (isFriend) {
    // A friend's plot can be robbed if it isn't protected, has thefts left and the player isn't
    // among its thieves yet. Helping has the same two limits but ignores protection.
    m_canSteal = !Protect && Info->m_ucStealTimes < m_plant->m_nMaxStealTimes && !Has(Info->m_StealVec, id);
    m_canFertilize = Info->m_ucMuckTimes < m_plant->m_nMaxMuckTimes && !Has(Info->m_MuckVec, id);
  }
  // Each share is cut to a whole number by itself. With Product 30, two helpers at 10 percent add
  // 6 and three thieves at 20 percent take 18, which leaves 18.
  auto part = [this](int percent, int times) {
    return static_cast<int>(static_cast<float>(percent * times * SeedData->Product) / 100);
  };
  m_product = std::max(SeedData->Product + part(m_plant->m_nMuckPer, Info->m_ucMuckTimes) -
                           part(m_plant->m_nStealPer, Info->m_ucStealTimes),
                       0);
}

FarmLandData::CropState FarmLandData::GetState() const {
  if (!m_plant) return CropState::Empty;
  // At EndTime itself the crop already counts as ripe.
  return Now() < EndTime ? CropState::Grow : CropState::Finish;
}

FarmLandData::LandActionType FarmLandData::GetLandActionType() const {
  using enum LandActionType;
  switch (GetState()) {
    case CropState::Empty:
      return m_isFriend ? Null : Seed;
    case CropState::Grow:
      return !m_isFriend ? Grow : m_canFertilize ? Fertilize : Null;
    default:
      return !m_isFriend ? Reward : m_canSteal ? Steal : Null;
  }
}

void FarmLandData::GetCropModelName(Text& cropName, Text& particle) const {
  cropName = particle = "";
  CropState state = GetState();
  if (state == CropState::Finish) {
    cropName = m_plant->m_pStageMode3;
    particle = Protect && m_isFriend ? "FX_S_Farm_Safety" : "FX_S_Farm_Harvest";
  } else if (state == CropState::Grow) {
    cropName = GetNextModelTime() >= 0 ? m_plant->m_pStageMode1 : m_plant->m_pStageMode2;
  }
}

int FarmLandData::GetNextModelTime() const {
  if (GetState() != CropState::Grow) return -1;
  // Never gives 0: at the very second of the change the answer is already -1, and GetCropModelName
  // picks the second model.
  int left = Info->m_nBeginTime + m_plant->m_nStateTime1 * secondsOfMinute - Now();
  return left > 0 ? left : -1;
}

int FarmLandData::GetBuffAddProduct() const {
  if (!SeedData) return 0;
  // Only the part of the rate above 1 counts: 1.5 on a Product of 30 adds 15, and a rate below 1
  // adds nothing.
  return static_cast<int>(std::max(Info->m_fBuffRate - 1, 0.0f) * static_cast<float>(SeedData->Product));
}

bool FarmPlayerData::Offers(FarmLandData::LandActionType action) const {
  // A player whose plots were never filled in has no list, and so offers nothing.
  return LandDatas &&
         LandDatas.FindIndex([=](auto& land) { return land->GetLandActionType() == action; }) >= 0;
}
