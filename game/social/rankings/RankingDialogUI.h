// RankingDialogUI: the ranking window that several features share. They own the data and ask for it; the
// window has a title, perhaps tabs, columns of texts, at least ten places, the player's own one, and a
// figure.
//
//   m_dialog = New<RankingDialogUI>(this, nullptr, nullptr);
//   m_dialog->SetRankingListTitle({"順位", "君主", "功績"});
//   m_dialog->SetRankingList(rows);
#pragma once

#include "engine/ui/Toggle.h"
#include "game/social/rankings/FirstPlace.h"
#include "game/ui/UIBase.h"

class IRankingDialogCallback {
 public:
  virtual ~IRankingDialogCallback() = default;
  virtual void OnExit() = 0;
  virtual void OverBoundaryRankList(int direction) = 0;  // dragged past an end: 0 up, 1 down, 2 left, 3 right
};

struct RankingDialogItemData : Shared {
  bool isMyself = false;
  int rank = 0;                                  // below 1: none
  List<Text> otherInfoList = List<Text>::New();  // the columns after the rank
};

class RankingDialogUI : public UIBase {
 public:
  // Without a callback nothing reports back; btns are the tabs, none or empty for none.
  RankingDialogUI(IRankingDialogCallback* callback, List<Text> btns, Callback<int> clickBtnCall);
  void SetTitle(Text spritename);
  void SetRankingListTitle(List<Text> titleList);  // the rank's too
  void SetToggle(int index);                       // without a call
  void SetRankingList(List<Ref<RankingDialogItemData>> rankingDataList);
  void SetMyRankingInfo(Ref<RankingDialogItemData> myRankingInfo);
  void SetModel(Ref<PlayerModelInfoData> modelData, const Text& name);  // of the first one, or none
  void Update() {}                                                      // the figure turns by itself
  void Enable(bool enable) override;
  void Destroy() override;

 private:
  void AddTabs(const List<Text>& names, const Callback<int>& clicked);
  Ref<GameObject> AddRow(const RankingDialogItemData& data, const Ref<GameObject>& parent);
  Ref<GameObject> Place(const Text& tree, const Ref<GameObject>& parent);
  void ShowPlaceholders(int filled);

  bool m_hasBtns = false;
  Ref<GameObject> m_list, m_title, m_own;
  List<Ref<GameObject>> m_rows = m_rows.New();  // none for an entry without columns
  List<Ref<GameObject>> m_placeholders = m_placeholders.New();
  List<Ref<Toggle>> m_toggleArray = m_toggleArray.New();
  Ref<FirstPlace> m_first;
};
