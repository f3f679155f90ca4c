// What the player does on the screen that prepares a stage.
#pragma once

class IPrepareSysInterface {
 public:
  virtual ~IPrepareSysInterface() = default;
  virtual void BackToLastSys() = 0;
  virtual void ChangeToFormationSys() = 0;
  virtual void CleanOut(int times) = 0;  // sweeps
  virtual void ShowBuyCountDialog(bool isShow) = 0;
  virtual void ShowPowerDialog(bool shows) = 0;
  virtual void ResetChallegeSuccess() = 0;
};
