// ItemGetPathDialog: where an item or a currency comes from: stages that drop it, and systems that have it. A
// touch goes there. PublicDialogSys owns the one.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/dialogs/DialogTypes.h"
#include "game/ui/dialogs/ItemDialogData.h"

class ItemNormalUI;

ENUM(GetPathDialogEvent, std::int32_t, Close = 0, CenterBtn = 1, PathClick = 2, HeroInfo = 3)

// One way.
class GetPathBoxUI : public Shared {
 public:
  explicit GetPathBoxUI(Ref<GameObject> pathGO) : m_pathGO(pathGO) {}
  void SetData(Ref<PathBoxData> boxData);
  void HideUI() { m_pathGO->SetActive(false); }
  Ref<PathBoxData> PathData() const { return m_pathData; }

 private:
  Ref<GameObject> m_pathGO;
  Ref<PathBoxData> m_pathData;
};

// All ways, in the "Panel_GetPathList" of any window; a "Label_NoGetWay" says when there are none.
class GetPathListUI : public Shared {
 public:
  using Clicked = Callback<Ref<PathBoxData>>;

  GetPathListUI(Ref<GameObject> window, Text rowPath);
  void Show(const GetPathDialogData& data, Clicked clicked);
  void ToStart();

 private:
  void AddRow(Clicked clicked);

  Ref<GameObject> m_window, m_list;
  Text m_rowPath;
  List<Ref<GetPathBoxUI>> m_rows = List<Ref<GetPathBoxUI>>::New();
};

class ItemGetPathDialogUI : public Shared {
 public:
  using Report = Callback<GetPathDialogEvent, Ref<PathBoxData>>;

  ItemGetPathDialogUI(Ref<GameObject> dialogGO, Report dialogEventCall);
  void RefreshData(Ref<GetPathDialogData> data, int needCount);
  void ToStart() { m_pathList->ToStart(); }

 private:
  void OnBtnClick(Ref<GameObject> button);
  void OnPathClick(Ref<PathBoxData> path) { m_dialogEventCall(GetPathDialogEvent::PathClick, path); }

  Ref<GameObject> m_dialogGO;
  Ref<ItemNormalUI> m_itemNormalUI;
  Ref<GetPathListUI> m_pathList;
  Report m_dialogEventCall;
};

class ItemGetPathDialog : public Shared {
 public:
  ItemGetPathDialog(Ref<GameObject> parent, DialogReport dialogEventCall);
  // needCount: how many the player is after. customOnPathClick: systems are reported, not opened.
  void ShowDialog(std::uint16_t sId, int needCount, bool customOnPathClick);
  void ShowDialog(GameClient::ERewardType rewardType, int needCount, bool customOnPathClick);
  void ShowDialog(GameClient::ECostType costType, int needCount, bool customOnPathClick);
  void ShowDialog();
  void HideUI();
  Ref<GameObject> GetRoot() const { return m_dialogGO; }

  // Where that way leads; at a stage so many of the item are wanted (-1: none). True when the window has to
  // close, since the player stays here. Who goes elsewhere finds it again.
  static bool Follow(const PathBoxData& path, int wantedItem, int wantedCount);

 private:
  void Show(int sId, int needCount, int rewardType, int costType, bool customOnPathClick);
  void Fill();
  Ref<GetPathDialogData> GetData() const;
  void OnUIEvent(GetPathDialogEvent event, Ref<PathBoxData> path);
  void OnPathClick(Ref<PathBoxData> path);
  void ShowHero();

  Ref<GameObject> m_dialogGO;
  Ref<ItemGetPathDialogUI> m_dialogUI;
  DialogReport m_dialogEventCall;
  int m_sId = 0, m_needCount = 0;
  int m_rewardType = -1, m_costType = 0;  // when it is no item
  bool m_customOnPathClick = false;
};
