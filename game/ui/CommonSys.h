// CommonSys: the common top bar. It is entered all the time, shows the bar in most systems and hides it in
// others, and sells stamina.
#pragma once

#include "game/core/SubSysBase.h"
#include "game/ui/CommonUI.h"
#include "game/ui/DialogTypes.h"

class CommonSys : public SubSysBase {
 public:
  static Ref<CommonSys> GetInstance();
  CommonSys();
  ~CommonSys() override;

  void HandleCommonSysChange(ESubSys endSys, ESubSys enterSys);  // a switch is complete
  void ShowCommon(bool show, ESubSys subSys);
  void RefreshBasicData();
  void OnUIEvent(CommonUIEventType eventType);  // AddPlayerPoint opens the sale of stamina
  void DestroyCommonSys();

  void RegisterHandler() override;

 protected:
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent> evt) override;

 private:
  void Initiate();
  void HandleCommonEvent(Ref<CommonEventData> data);
  void Refresh(Ref<FromServerData>) { RefreshBasicData(); }
  void HandleUpdateBuyPlayPointTimeCmd(Ref<FromServerData> data);
  void RefreshPowerInfoUI();
  void StopPowerInfo();
  void ShowBuyPlayPoint();
  Text Offer(int bought);
  void RefreshOffer(int bought);
  void OnBuyPlayPoint(DialogEventType answer, Value para);
  void BuyPlayPoint();

  Ref<CommonUI> m_commonUI;
  int m_timerId = -1;
  int m_offer = 0;  // the price of stamina that the player sees
  std::int64_t m_gold = 0, m_diamonds = 0;  // as they are shown
  int m_power = 0;
};
