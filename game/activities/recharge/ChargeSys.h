// ChargeSys: the recharge store, and on a second page what each VIP level gives and its pack. A purchase goes
// by an order key: the native library makes it, the platform's store takes it, and the delivery is told by
// the library.
//
// ChangeSysPara::m_childSysType says which page opens: 0 the store, any other the VIP page.
#pragma once

#include "engine/base/Map.h"
#include "game/activities/recharge/ChargesysUI.h"
#include "game/core/SubSysBase.h"

class ChargeSys : public SubSysBase {
 public:
  ChargeSys();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnCharge(int id);
  void OnPriority();  // to the other page
  void OnClose();
  void OnPageUpDown(EPageUpDown to);
  void OnBuyVipItems();

 private:
  List<Ref<ChargeItemInfo>> GetProducts() const;
  void ShowPage(bool isShowPriority);
  void Fill();
  void DestroyUI();

  void OnFirstBought(Map<int, int> status);
  void OnBoughtOne(int amount, int result);
  void OnPayKey(Text key);
  void OnAnswer(Text verb, int result);
  void OnPacks(Map<int, int> status);
  void OnPackBought(int level, int result);

  Ref<ChargesysUI> m_ui;
  Map<int, int> m_chargeStatus;             // bought before, by the amount of diamonds; none until it is told
  Map<int, int> m_vipItemsStatus;           // packs bought, by VIP level; likewise
  List<Text> m_payIds = List<Text>::New();  // of those who wait for an order key, in their order
  double m_timer = 0;                       // until the next purchase may begin
  bool m_isShowPriority = true;
  int m_currentPriorityNum = 0;  // the VIP level that is shown
};
