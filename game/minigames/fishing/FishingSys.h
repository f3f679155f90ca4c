// FishingSys: the fish pond at the farm. Each cast takes a rod, which is drawn for coins or bought for
// diamonds, and a point of vigour. The farm opens and closes the screen.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/dialogs/DialogTypes.h"

class FishingSysUI;
enum class FishingBtnEvent : std::int32_t;

struct FishingData : Shared {
  static constexpr std::array<int, 3> fish = {40090, 40091, 40092};

  int vitality = 0, vitality_max = 0, haveVitalityMax = 0;
  int resetCoin = 0;        // coins for a rod
  int maxRodCoin = 0;       // diamonds for the best one
  int vitalityCoin = 0;     // diamonds for a point of vigour; 0 when the day's are sold
  bool isShowHint = false;  // the player knows how to fish
  bool isShowCoin = false;  // the next rod is free
};

class FishingSys : public ServerListener, public Single<FishingSys> {
 public:
  FishingSys();
  void Destroy() override;

  Text CheckFishingOpen() const;  // why it is closed; "" when it is open
  bool ChekShowHint() const;      // the player could fish now

  void Enter();
  void OnUpdate();  // each frame
  void OnDestroy();

 private:
  void ButtonClick(FishingBtnEvent event);
  void GetRod(bool isBest);
  void AskForVitality();
  void Start();
  void Fill();

  void handleFishPondConfigInfoStatus(std::int32_t vitality, std::int32_t refreshCost,
                                      std::int32_t upperBound, std::int32_t possessBound,
                                      std::int32_t vitalityCost, std::int32_t rodCost, std::int32_t showGuide,
                                      std::int32_t freeTimes);
  void handleFishingRodInfoStatus(std::int32_t rod);
  void handleFishingFishingRewardsStatus(std::int32_t result, std::int32_t item);
  void handleBuyFishPondVitalityStatus(std::int32_t result);

  Ref<FishingSysUI> m_sysUI;
  Ref<FishingData> m_fishingData;  // none before the server has told
  bool m_isSelectMaxRod = false;   // rods are drawn until the best one comes
};
