// The strip with the player's gold, diamonds and stamina, each with a button to get more. Any screen may
// build one with a callback of its own.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class Label;
class Sprite;

ENUM(CommonUIEventType, std::int32_t, AddCoin = 0, AddMoney = 1, AddPlayerPoint = 2, PowerBarPress = 3,
     PowerBarRelease = 4)

class CommonUI : public Shared {
 public:
  explicit CommonUI(Callback<CommonUIEventType> uiCallBack);
  void SetPower(Text power, Text icon);  // gold and diamonds are told by their labels themselves
  void ShowPowerParticle(bool show) { m_powerParticle->SetActive(show); }
  void ShowCommon(bool active) { m_uiObj->SetActive(active); }
  void ShowCoinAndDiamondBar(bool active);
  void ShowPlayPonitBar(bool active);
  void SetPowerInfo(Text text);  // beside the stamina while it is held
  void Uninitiate();

 private:
  void OnBtnClick(Ref<GameObject> button);
  void HidePowerInfo() { m_powerInfoGo->SetActive(false); }
  void PowerBarPress(Ref<GameObject>);
  void PowerBarRelease(Ref<GameObject>);
  Task HidePowerInfoWhenRead();

  Callback<CommonUIEventType> m_uiCallBack;
  Ref<GameObject> m_uiObj, m_toolBar0, m_toolBar1, m_toolBar2, m_powerParticle, m_powerInfoGo;
  Ref<Label> m_powerLabel, m_powerInfoLabel;
  Ref<Sprite> m_powerIcon, m_powerInfoSprite;
  Vec3 m_places[2];  // of gold and diamonds
  double m_touchedSince = 0;
};
