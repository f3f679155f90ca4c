// What the farm shows: who owns it, what grows on its plots, what can be sown there and what was prayed for.
// Times are seconds of the server.
#pragma once

#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "engine/base/Enum.h"

struct ItemNormalData;

// The places of the farm's scene; also the numbers of its camera locations and colliders.
ENUM(FarmSceneType, std::int32_t, Default = 0, Land = 1, WishTree = 2, Fishing = 3, Pound = 4)

constexpr int personalBuff = 1, secondsOfMinute = 60;

// One way to plant something.
struct FarmSeedData : Shared {
  explicit FarmSeedData(const GameClient::FarmData& row);

  Text Name, Plant;  // and the model of the ripe plant
  int SeedId = 0;    // the plant's row
  int SeedType = 0;  // 0 plain, else fine
  int Cost = 0;      // seeds
  int Product = 0;
  int TotalTime = 0;  // minutes
  bool Lock = false;  // nobody can have it yet
  int Level = 0;      // of the player
  Ref<ItemNormalData> Item;
  bool Open = false;  // for the player, as he was when this was read
};

class FarmLandData : public Shared {
 public:
  enum class CropState { Empty = 0, Grow = 1, Finish = 2 };
  enum class LandActionType { Null = 0, Seed = 1, Steal = 2, Fertilize = 3, Reward = 4, Grow = 5 };
  enum class CropGrowActionType { Delete = 0, Speedup = 1 };

  // id: by which the player stands among the thieves and helpers of a friend's plot.
  FarmLandData(Ref<GameClient::FarmDataInfo> farmData, int id, bool isFriend);

  int Number() const { return Info->m_ucID; }
  CropState GetState() const;
  LandActionType GetLandActionType() const;                     // what a touch does
  void GetCropModelName(Text& cropName, Text& particle) const;  // "" for none
  int GetNextModelTime() const;                                 // seconds until it looks different, else -1
  int GetBuffAddProduct() const;
  int GetProduct() const { return m_product; }
  int GetTotalProduct() const { return m_product + GetBuffAddProduct(); }

  const Ref<GameClient::FarmDataInfo> Info;
  int EndTime = 0;
  Ref<FarmSeedData> SeedData;  // none on an empty plot
  bool Protect = false;        // from thieves
  int SpeedupCost = 0;

 private:
  Ref<GameClient::FarmData> m_plant;
  int m_product = 0;
  bool m_isFriend, m_canSteal = false, m_canFertilize = false;
};

struct FarmPlayerData : Shared {
  bool GetStealState() const { return Offers(FarmLandData::LandActionType::Steal); }
  bool GetFertilizeState() const { return Offers(FarmLandData::LandActionType::Fertilize); }
  bool Offers(FarmLandData::LandActionType action) const;

  std::int64_t Id = 0;
  int Level = 0, Vip = 0;
  Text Name = "";
  List<Ref<FarmLandData>> LandDatas;
  int PlayerBoxBackGroundId = 0;  // the head: its picture and its frame
  bool isGive = false;            // vigour for the fish pond can be sent there
};

// The countdown of a plot.
struct FarmRemainTimeData {
  bool CountDown = false;
  int Second = 0;
  int NextModelTime = -1;
  Ref<FarmLandData> Data;
};

// A prayer of one kind, said so many times in a row.
struct FarmBuffData : Shared {
  int BuffId = 0, BeginTime = 0, Times = 0, Effect = 0;
};
