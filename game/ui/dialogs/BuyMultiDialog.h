// BuyMultiDialog: a view over a purchase dialog of which the caller does the counting.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class BuyMultiDialog : public Shared {
 public:
  BuyMultiDialog(Ref<GameObject> dialog, Callback<int> OnPressAddBuyCount, Callback<> OnReleaseAddBuyCount,
                 Callback<> BuyConfirm);
  void Show(bool show) { m_dialog->SetActive(show); }
  void Refresh(Text titleStr, Text tipStr, Text saleNameStr, int count, int cost,
               GameClient::ECostType costType);

 private:
  void OnClose(Ref<GameObject>) { Show(false); }

  Ref<GameObject> m_dialog;
};
