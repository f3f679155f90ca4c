// What the farm's panels, dialogs and scene tell the farm.
#pragma once

#include "game/minigames/farm/FarmRecords.h"

class IFarmSysCallback {
 public:
  virtual ~IFarmSysCallback() = default;
  virtual void OnBack() = 0;
  virtual void OnShowBuySeedDialog() = 0;
  virtual void OnPressAddBuyCount(int add) = 0;  // 1 or -1, as long as it is held
  virtual void OnReleaseAddBuyCount() = 0;
  virtual void OnBuySeed() = 0;
  virtual void OnSeleceSeedType(int index) = 0;
  virtual void OnSelectTime(int index) = 0;
  virtual void OnSelectSeed(int index) = 0;
  virtual void OnShowStealRecord() = 0;
  virtual void OnShowFertilizeRecord() = 0;
  virtual void OnGetAllReward() = 0;
  virtual void OnClickLand(int number) = 0;  // of the plot
  virtual void OnCropAction() = 0;
  virtual void OnShowScene(FarmSceneType type) = 0;  // the camera has arrived
  virtual void OnPlayCameraTween() = 0;              // it sets out
  virtual void OnGoHome() = 0;
  virtual void OnClickFriend(int index, FarmSceneType type) = 0;
  virtual void OnWishAllFriend() = 0;
  virtual void OnFertilizeAllFriend() = 0;
  virtual void OnFertilizeOneFriend() = 0;
  virtual void OnStealOneFriend() = 0;
  virtual void ShowTips() = 0;
  virtual void ShowChat() = 0;
  virtual void OnShowSpeedupTipsDialog() = 0;
  virtual void OnCloseSpeedupDialog() = 0;
  virtual void OnShowBuffDialog() = 0;
  virtual void OnCloseBuffDialog() = 0;
  virtual void OnOpenPersonalBuff() = 0;
  virtual void OnClosePlantDialog() = 0;
  virtual void OnDeletePlant() = 0;
};
