// BuyItemDialogUI: how many of an item to buy. PublicDialogSys owns the one; its button reports the number.
#pragma once

#include "abi/ItemEnums.h"
#include "engine/base/Callback.h"
#include "engine/ui/Atlas.h"
#include "game/ui/dialogs/DialogTypes.h"
#include "game/ui/widgets/CountStepper.h"

class Label;

struct BuyItemData : Shared {
  bool bExp = false;  // items that give experience: a description, and buttons for the most and the least
  Text QualityBgName, ItemIcon, ItemName;
  Ref<Atlas> UseAtlas;
  std::uint8_t Quality = 0;
  int Count = 0;
  int MaxCount = 0;  // in experience mode one less
  int Price = -1;    // below 0: none is shown
  int OwnCount = 0;
  GameClient::EBuyType BuyType = GameClient::EBuyType_Money;
  Text m_Des = "";
};

class BuyItemDialogUI : public Shared {
 public:
  using ItemData = BuyItemData;

  BuyItemDialogUI(Ref<GameObject> parent, DialogReport dialogEventCall);
  void Refresh(Ref<ItemData> data);
  void HideUI();

 private:
  void SetMode(bool bExp);
  void SetDes(const ItemData& data);
  void SetCount(int count);
  int Most() const;
  void OnStep(int step) { SetCount(m_count + step); }
  void AddItemCount0(Ref<GameObject>) { OnStep(1); }
  void AddItemCount1(Ref<GameObject>) { OnStep(-1); }
  void OnMaxCount(Ref<GameObject>) { SetCount(Most()); }
  void OnMinCount(Ref<GameObject>) { SetCount(1); }
  void OnClose(Ref<GameObject>) { HideUI(); }
  void OnBuy(Ref<GameObject>);

  Ref<GameObject> m_dialog;
  DialogReport m_dialogEventCall;
  Ref<CountStepper> m_stepper;
  Ref<Label> m_buyCount;  // of the present mode
  int m_count = 0, m_price = 0, m_maxCount = 0;
  bool m_exp = false;
  GameClient::EBuyType m_currency{};
};
