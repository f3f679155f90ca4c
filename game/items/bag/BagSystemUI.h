// The screen of the inventory. It shows what it is given, and reports what is touched.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Value.h"
#include "engine/scene/GameObject.h"
#include "game/ui/widgets/ItemNormalData.h"

class Grid;
class ItemNormalUI;
class ScrollView;
class Sprite;

enum class BagSysEventType {
  Back = 0,
  LeftBtnOne = 1,  // sell
  LeftBtnTwo = 2,  // what else can be done with the item
  AllItem = 3,
  Equip = 4,
  Props = 5,
  CardDebris = 6,
  Debris = 7,
  BagItem = 8  // with the stack's id
};

struct BagItemBoxData : Shared {
  Ref<::ItemNormalData> ItemNormalData;
  bool IsDebrisEnough = false;  // there is something to do with it
};

struct BagLeftPanelData : Shared {
  Ref<::ItemNormalData> ItemNormalData;
  Text LeftBtn2Name, Cotent1, Cotent2, UseLevel;
  int SalePrice = 0;      // nobody buys what has none
  bool IsChosen = false;  // by the player: no key uses what is only shown first
};

class BagItemBox : public Shared {
 public:
  explicit BagItemBox(Ref<GameObject> boxGO);
  void SetData(Ref<BagItemBoxData> boxData);
  void SetChecked(bool checked);
  int ItemId() const { return m_itemId; }
  Ref<GameObject> BoxGO() const { return m_boxGO; }
  void HideUI() { m_boxGO->SetActive(false); }

 private:
  Ref<GameObject> m_boxGO;
  Ref<ItemNormalUI> m_itemNormalBox;
  int m_itemId = -1;
};

// The details of the chosen item.
class BagLeftPanel : public Shared {
 public:
  explicit BagLeftPanel(Ref<GameObject> parentGO);
  void SetData(Ref<BagLeftPanelData> panelData);
  void HideUI();

 private:
  Ref<GameObject> m_panelGO, m_nothingGO;
  Ref<Sprite> m_content1Bg;
  Ref<ItemNormalUI> m_itemNormalUI;
  int m_content1Default = 0;  // the background's height without any text
};

class BagSystemUI : public Shared {
 public:
  BagSystemUI(Ref<GameObject> sysGO, Ref<GameObject> boxPrefab, int tab,
              Callback<BagSysEventType, Value> uiEventCall);

  void SetData(int curSelectId, bool showFragmentHint, bool showzGiftPropsHint,
               List<Ref<BagItemBoxData>> dataList);
  void ToStart();  // of the list
  void SetLeftPanelData(Ref<BagLeftPanelData> leftData) { m_leftPanel->SetData(leftData); }
  void HideLeftPanel() { m_leftPanel->HideUI(); }

 private:
  void OnNormalClick(Ref<GameObject> btnGO);
  void OnItemBoxClick(Ref<GameObject> btnGO);
  void AddBox();

  Ref<GameObject> m_sysGO, m_itemListPanel, m_itemBoxPrefab;
  Ref<ScrollView> m_scrollView;
  Ref<Grid> m_table;
  Ref<BagLeftPanel> m_leftPanel;
  List<Ref<BagItemBox>> m_itemBoxList = List<Ref<BagItemBox>>::New();
  Callback<BagSysEventType, Value> m_uiEventCall;
};
