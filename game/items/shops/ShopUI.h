// ShopUI: the screen of the shops: tabs at the left, goods in the middle, and what the shop takes as money.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/GameObject.h"
#include "game/items/shops/ShopData.h"

class ItemNormalUI;
class ShopSys;

class ShopTypeBox : public Shared {
 public:
  explicit ShopTypeBox(Ref<GameObject> boxGO) : m_boxGO(boxGO) {}
  void Show(Ref<ShopTypeData> data);
  void Hide() { m_boxGO->SetActive(false); }
  Ref<GameObject> BoxGO() const { return m_boxGO; }
  Ref<ShopTypeData> Data() const { return m_typeData; }

 private:
  Ref<GameObject> m_boxGO;
  Ref<ShopTypeData> m_typeData;
};

class UIContentItem : public Shared {
 public:
  explicit UIContentItem(Ref<GameObject> root);
  void Show(Ref<ContentItemData> data);
  void Hide() { m_contentItemRoot->SetActive(false); }
  Ref<GameObject> BoxGO() const { return m_contentItemRoot; }
  Ref<ContentItemData> Data() const { return m_itemData; }

 private:
  void ShowDiscount();

  Ref<GameObject> m_contentItemRoot;
  Ref<ItemNormalUI> m_itemNormalUI;
  Ref<ContentItemData> m_itemData;
};

class ShopUI : public Shared {
 public:
  explicit ShopUI(Back<ShopSys> shopInterface);  // which owns it
  Ref<GameObject> GetRoot() const { return m_shopRoot; }
  void ShowShopUI(List<Ref<ContentItemData>> list);
  void ShowShopList(List<Ref<ShopTypeData>> list);
  void ToStart();  // of the goods, with the shop's tab in view
  void SetBasicData(Ref<ShopBasicData> data);
  void SetDiscountNum(GameClient::EShopType curShopType);
  void ShowlabelActivityDes(bool isShow);
  void ShowActivityDes(GameClient::EShopType type);
  void ShowCDTime(Text timeStr);
  Ref<GameObject> TipsParent() const;
  void DestroyShopUI();

 private:
  void OnItemBoxClick(Ref<GameObject> btn);
  void OnShopListClick(Ref<GameObject> btn);

  Ref<GameObject> m_shopRoot, m_centerGO, m_leftGO;
  List<Ref<UIContentItem>> m_shopItemObjList = List<Ref<UIContentItem>>::New();
  List<Ref<ShopTypeBox>> m_shopList = List<Ref<ShopTypeBox>>::New();
  Back<ShopSys> m_shopInterface;
};
