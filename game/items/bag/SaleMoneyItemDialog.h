// SaleMoneyItemDialog: offers to sell all treasures that exist only to be sold.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class ItemNormalUI;
struct ItemNormalData;

class SaleMoneyItemDialogUI : public Shared {
 public:
  SaleMoneyItemDialogUI(Ref<GameObject> root, Callback<bool> callBack);  // told whether to sell
  void Show(List<Ref<ItemNormalData>> items, std::int64_t saleCoin);
  void Destroy();

 private:
  void AddRow();

  Ref<GameObject> m_root, m_scrollGO;
  List<Ref<ItemNormalUI>> m_boxUIList = List<Ref<ItemNormalUI>>::New();
  Callback<bool> m_callBack;
};

class SaleMoneyItemDialog : public ServerListener, public Single<SaleMoneyItemDialog> {
 public:
  SaleMoneyItemDialog();
  void Show();  // nothing without any treasure
  void Destroy() override;

 private:
  void OnBtnClick(bool sells);
  void OnSold();

  Ref<SaleMoneyItemDialogUI> m_dialogUI;
};
