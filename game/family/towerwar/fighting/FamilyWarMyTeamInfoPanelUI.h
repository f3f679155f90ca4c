// The player's part in the war: the troops in the towers, and the battles that were fought.
#pragma once

#include "engine/base/DateTime.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarTeamItemUI.h"
#include "game/ui/CellPool.h"

class Toggle;
struct FamilyWarBattLogInfo;
namespace GameClient {
struct SUserPlayer;
}

class IFamilyWarMyTeamInfoPanelCallback {
 public:
  virtual ~IFamilyWarMyTeamInfoPanelCallback() = default;
  virtual void OnBackFromMyTeam() = 0;
  virtual void OnToggle(int index) = 0;
  virtual void OnReplay(int index) = 0;
};

struct FamilyWarRecordItemData : Shared {
  FamilyWarRecordItemData(const Ref<FamilyWarBattLogInfo>& log, const Ref<GameClient::SUserPlayer>& player,
                          std::int64_t me);
  Text timeStr() const;  // how long ago
  Text resultStr() const;

  Text playerName = "";
  int playerLevel = 0, playerHeadicon = 0;
  DateTime time;
  EFamilyWarFightResult result = EFamilyWarFightResult::None;
  int score = 0;
  bool isDefend = false;
};

class FamilyWarMyTeamInfoInfoUI : public UIBase {
 public:
  FamilyWarMyTeamInfoInfoUI(Ref<GameObject> root, Ref<IFamilyWarTeamItemCallback> callback)
      : UIBase(root), m_itemCallback(callback) {}
  void Destroy() override;
  void SetTeamList(const List<Ref<FamilyWarFightingTeamData>>& list);

 private:
  Ref<IFamilyWarTeamItemCallback> m_itemCallback;
  List<Ref<FamilyWarTeamItemUI>> m_familyWarTeamItemUIList = m_familyWarTeamItemUIList.New();
};

class FamilyWarMyTeamInfoRecordItemUI : public UIBase {
 public:
  explicit FamilyWarMyTeamInfoRecordItemUI(Ref<GameObject> row);
  void Bind(int index, const Ref<IFamilyWarMyTeamInfoPanelCallback>& callback);
  void SetData(const Ref<FamilyWarRecordItemData>& data);
};

class FamilyWarMyTeamInfoRecordUI : public UIBase {
 public:
  FamilyWarMyTeamInfoRecordUI(Ref<GameObject> root, Ref<IFamilyWarMyTeamInfoPanelCallback> callback);
  void SetRecordList(const List<Ref<FamilyWarRecordItemData>>& list);

 private:
  Ref<IFamilyWarMyTeamInfoPanelCallback> m_itemCallback;
  CellPool<FamilyWarMyTeamInfoRecordItemUI> m_rows;
};

class FamilyWarMyTeamInfoPanelUI : public UIBase {
 public:
  FamilyWarMyTeamInfoPanelUI(Ref<GameObject> root, Ref<IFamilyWarMyTeamInfoPanelCallback> callback,
                             Ref<IFamilyWarTeamItemCallback> itemCallback);
  void Destroy() override;
  void SetToggle(int index);
  void ShowTeamList(const List<Ref<FamilyWarFightingTeamData>>& list);
  void ShowRecordList(const List<Ref<FamilyWarRecordItemData>>& list);
  void ShowNothing(bool show, const Text& text);
  void SetMyScore(int score);
  void SetFamilyScore(int score);
  void SetFamilyTower(int count);

 private:
  Ref<IFamilyWarMyTeamInfoPanelCallback> m_callback;
  Ref<IFamilyWarTeamItemCallback> m_teamitemCallback;
  List<Ref<Toggle>> m_toggleArray = m_toggleArray.New();
  Ref<FamilyWarMyTeamInfoInfoUI> m_familyWarMyTeamInfoInfoUI;
  Ref<FamilyWarMyTeamInfoRecordUI> m_familyWarMyTeamInfoRecordUI;
};
