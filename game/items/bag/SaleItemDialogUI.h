// SaleItemDialogUI: how many of an item to sell, or, without prices, to use. PublicDialogSys owns the one.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/dialogs/DialogTypes.h"
#include "game/ui/dialogs/ItemDialogData.h"
#include "game/ui/widgets/CountStepper.h"

class ItemNormalUI;

// The player's answer: the stack's id and the count, sent with the sale button.
struct SaleReturnData : Shared {
  int SaleItemId = 0, SaleCount = 0;
};

class SaleItemDialogUI : public Shared {
 public:
  SaleItemDialogUI(Ref<GameObject> parent, DialogReport dialogEventCall);
  void SetData(Ref<SaleItemDialogData> dialogData, int limitCount, bool showCoin, int saleCount,
               int minCount);
  bool GetShow() const { return m_dialogGO && m_dialogGO->IsActive(); }
  void HideUI();

 private:
  // The smaller of what is owned and what is allowed: 30 owned with a limit of 10 gives 10. Needs
  // m_saleData, so SetData has to come first.
  int Most() const { return std::min(m_saleData->ItemNormalData->ItemCount, m_limitCount); }
  void Change(int step);
  void OnMax(Ref<GameObject>);
  void OnMin(Ref<GameObject>);
  void OnBtnClick(Ref<GameObject> button);
  void Refresh();

  Ref<GameObject> m_dialogGO;
  Ref<ItemNormalUI> m_headInfo;
  Ref<CountStepper> m_stepper;
  DialogReport m_dialogEventCall;
  Ref<SaleItemDialogData> m_saleData;
  // Made once and refilled by SetData, so whoever keeps the reference sees later changes of the
  // count.
  Ref<SaleReturnData> m_saleReturnData = New<SaleReturnData>();
  int m_limitCount = 0, m_minCount = 1;
};
