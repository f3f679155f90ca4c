// SaleMoneyItemDialog: offers to sell all treasures that exist only to be sold.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/GameEventMgr.h"
#include "game/core/ServerHandlers.h"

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

class SaleMoneyItemDialog : public Shared, public IEventHandler {
 public:
  static Ref<SaleMoneyItemDialog> GetInstance();
  SaleMoneyItemDialog();
  void Show();  // nothing without any treasure
  void Destroy();

  bool HandleMessage(Ref<GameEvent> evt) override { return m_handlers.Handle(evt); }
  bool IsHasHandler(Ref<GameEvent> evt) override { return m_handlers.Has(evt); }

 private:
  void OnBtnClick(bool sells);
  void OnSold();

  Ref<SaleMoneyItemDialogUI> m_dialogUI;
  ServerHandlers m_handlers;
};
