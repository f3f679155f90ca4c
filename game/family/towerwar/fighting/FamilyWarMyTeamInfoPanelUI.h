// The player's part in the war: the troops in the towers, and the battles that were fought.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarTeamItemUI.h"
#include "game/ui/CellPool.h"

class FamilyWarFightingMgr;
class Toggle;

// One row's data, worked out from a log entry in the constructor. The texts are made on request,
// so timeStr counts from the moment it is called.
struct FamilyWarRecordItemData : Shared {
  FamilyWarRecordItemData(const Ref<FamilyWarBattLogInfo>& log, const Ref<GameClient::SUserPlayer>& player,
                          std::int64_t me);
  Text timeStr() const;  // how long ago
  Text resultStr() const;

  Text playerName = "";
  int playerLevel = 0, playerHeadicon = 0;
  DateTime time;
  // None remains only if the log or the player was null.
  EFamilyWarFightResult result = EFamilyWarFightResult::None;
  // The player's own score in that battle, on whichever side.
  int score = 0;
  bool isDefend = false;
};

// The list of troops, which keeps its own pool of rows.
class FamilyWarMyTeamInfoInfoUI : public UIBase {
 public:
  FamilyWarMyTeamInfoInfoUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback)
      : UIBase(root), m_itemCallback(callback) {}
  void Destroy() override;
  void SetTeamList(const List<Ref<FamilyWarFightingTeamData>>& list);

 private:
  Ref<FamilyWarFightingMgr> m_itemCallback;
  // Only grows; a row's place here is the index it was made with.
  List<Ref<FamilyWarTeamItemUI>> m_familyWarTeamItemUIList = m_familyWarTeamItemUIList.New();
};

// Has to be bound and filled anew for each list, as its row is reused.
class FamilyWarMyTeamInfoRecordItemUI : public UIBase {
 public:
  explicit FamilyWarMyTeamInfoRecordItemUI(Ref<GameObject> row);
  void Bind(int index, const Ref<FamilyWarFightingMgr>& callback);
  void SetData(const Ref<FamilyWarRecordItemData>& data);
};

// The list of battles, whose rows come from a CellPool.
class FamilyWarMyTeamInfoRecordUI : public UIBase {
 public:
  FamilyWarMyTeamInfoRecordUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback);
  void SetRecordList(const List<Ref<FamilyWarRecordItemData>>& list);

 private:
  Ref<FamilyWarFightingMgr> m_itemCallback;
  CellPool<FamilyWarMyTeamInfoRecordItemUI> m_rows;
};

// Holds the tabs and at most one visible list. The manager chooses the list; the tabs only report
// clicks to it.
class FamilyWarMyTeamInfoPanelUI : public UIBase {
 public:
  FamilyWarMyTeamInfoPanelUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback,
                             Ref<FamilyWarFightingMgr> itemCallback);
  void Destroy() override;
  void SetToggle(int index);
  void ShowTeamList(const List<Ref<FamilyWarFightingTeamData>>& list);
  void ShowRecordList(const List<Ref<FamilyWarRecordItemData>>& list);
  // Shows or hides the text that stands in for an empty list.
  void ShowNothing(bool show, const Text& text);
  void SetMyScore(int score);
  void SetFamilyScore(int score);
  void SetFamilyTower(int count);

 private:
  Ref<FamilyWarFightingMgr> m_callback;
  // Receives what happens in the troops' rows; m_callback gets the tabs, the back button and the
  // replays.
  Ref<FamilyWarFightingMgr> m_teamitemCallback;
  // In the order of the tabs on screen objects, which is also their index.
  List<Ref<Toggle>> m_toggleArray = m_toggleArray.New();
  // Both views are null until first shown.
  Ref<FamilyWarMyTeamInfoInfoUI> m_familyWarMyTeamInfoInfoUI;
  Ref<FamilyWarMyTeamInfoRecordUI> m_familyWarMyTeamInfoRecordUI;
};
