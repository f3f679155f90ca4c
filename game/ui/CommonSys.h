// CommonSys: the common top bar. It is entered all the time, shows the bar in most systems and hides it in
// others, and sells stamina.
#pragma once

#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/ui/CommonUI.h"
#include "game/ui/dialogs/DialogTypes.h"

struct Lack;

class CommonSys : public SubSysBase {
 public:
  static Ref<CommonSys> GetInstance();
  CommonSys();

  void HandleCommonSysChange(ESubSys endSys, ESubSys enterSys);  // a switch is complete
  void ShowBar();                                                // as the open screens want it
  void ShowCommon(bool show);
  void RefreshBasicData();
  void OnUIEvent(CommonUIEventType eventType);  // AddPlayerPoint opens the sale of stamina
  void ShowBuyPlayPoint(const Lack& lack);      // the same for whoever lacks some, who is told of that first
  void OfferPlayPoint(const Lack& lack);        // to who wants to buy, whatever pills there are
  void DestroyCommonSys();

  void RegisterHandler() override;

 private:
  void Initiate();
  void Refresh(Ref<FromServerData>) { RefreshBasicData(); }
  void HandleUpdateBuyPlayPointTimeCmd(Ref<FromServerData> data);
  void RefreshPowerInfoUI();
  void StopPowerInfo();
  void RefreshOffer();
  void OnBuyPlayPoint(DialogEventType answer, Value para);
  void BuyPlayPoint();

  Ref<CommonUI> m_commonUI;
  Timer m_timerId;
  int m_power = 0;  // as it is shown
  ESubSys m_system = ESubSys::NONESYS;
};
