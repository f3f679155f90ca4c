// FamilySysChamberUI: the hall's screen: the family and who is there, its members, applications, log and
// board, what can be done with a member, and the dialogs that change the family.
#pragma once

#include "game/core/Chosen.h"
#include "game/family/hall/FamilyMemberData.h"
#include "game/family/hall/FamilyWidgets.h"
#include "game/ui/CellPool.h"
#include "game/ui/widgets/ToogleInfo.h"

// FamilySysChamberUI has a field for each page it shows; the dialogs and the limit panel are only
// forward-declared here, as pages take them by Ref.
class FamilySysChamber;
class FamilyActivityListUI;
class FamilyChamberFuncBtns;
class FamilyGiftListUI;
class FamilySysModifyUI;
class LimitLevPanel;
class TextInput;

using FamilyMembers = List<Ref<FamilyMemberData>>;

// A row of any list of people.
class FamilyPersonRow : public UIBase {
 public:
  explicit FamilyPersonRow(Ref<GameObject> row) : UIBase(row) {}
  void Show(const Ref<FamilyMemberData>& person, int index);
  void SetSelect(std::int64_t playerID);
  // This refers to the row's own field, and rows are reused through a CellPool. Copy the Ref to
  // hold on to a person beyond the row's next Show.
  const Ref<FamilyMemberData>& Person() const { return m_person; }

 private:
  // SetSelect is given only an ID, so the row has to hold its person to have something to compare
  // with it.
  Ref<FamilyMemberData> m_person;
  int m_index = 0;
};

class FamilySysChamberFamilyInfo : public UIBase {
 public:
  // Neither this page nor FamilySysChamberUI has a field for dialogs or limit, so whatever the
  // constructor passes them to must keep their Refs.
  FamilySysChamberFamilyInfo(Ref<GameObject> page, Back<FamilySysChamber> hall,
                             Ref<FamilySysModifyUI> dialogs, Ref<LimitLevPanel> limit);
  void SetData(Ref<FamilyInfoData> family);
  void SetNotic(Text notice);
  void SetOnLineList(const FamilyMembers& members);
  void SetSelectMember(std::int64_t playerID);
  // This only moves and turns the arrow over the columns. The rows keep their order until a sorted
  // list is handed in through SetOnLineList.
  void SetSortInfo(FamilyInfoSortType type, bool increasing) { m_sorting.Show(type, increasing); }

 private:
  Back<FamilySysChamber> m_hall;
  Ref<FamilyInfoData> m_data;
  CellPool<FamilyPersonRow> m_rows;
  FamilyWidgets::SortButtons<FamilyInfoSortType> m_sorting;
};

class FamilySysChamberMemberInfoUI : public UIBase {
 public:
  enum MemberInfoType { MemberList, ApplyList, FailyEvent, BoardList };

  FamilySysChamberMemberInfoUI(Ref<GameObject> page, Back<FamilySysChamber> hall);
  void SetSrotInfo(FamilyInfoSortType type, bool increasing);
  void SetCountInfo(int count, int most, int online);
  void SetMemberList(const FamilyMembers& members);
  void SetSelectMember(std::int64_t playerID);
  void SetAppliesList(const FamilyMembers& applicants);
  void SetEventsList(const List<Text>& lines);
  void SetBoardData(const Ref<FamilyMsgBoardData>& board);
  void ClearBoardInputContent();
  // The test covers the objects above the board as well: with the board's tab chosen but the page
  // hidden, the board doesn't count as open.
  bool IsBoardOpen() const { return m_root->Find("BoardList")->IsActiveInHierarchy(); }
  // Runs Choose again with the tab held in m_tab, so the caller needn't know which one that is.
  void ShowTab() { Choose(m_tab); }
  void ShowRedPoint(bool show);
  void ShowMsgBoardPoint(bool show);

 private:
  void Choose(MemberInfoType tab);

  Back<FamilySysChamber> m_hall;
  // Members and applicants have pools of their own, so filling one list leaves the rows of the
  // other alone.
  CellPool<FamilyPersonRow> m_members, m_applicants;
  CellPool<UIBase> m_events, m_posts;
  // Each list has its own column buttons, hence two sets of arrows.
  FamilyWidgets::SortButtons<FamilyInfoSortType> m_memberSorting, m_applicantSorting;
  Ref<TextInput> m_boardEditInput;
  Chosen<MemberInfoType> m_tab{"members' tab", BoardList};  // to whose red point the page leads
};

class FamilySysChamberUI : public UIBase {
 public:
  explicit FamilySysChamberUI(FamilySysChamber* hall);
  void Destroy() override;

  void SetUIToggle(FalimyChamberFuncType page);
  void RefreshMoney(int coin, int stone);
  void SetFamilyInfo(const Ref<FamilyInfoData>& family) { m_familyInfo->SetData(family); }
  // Three ints in a row: the order is count, most, online, and a swap would still compile.
  void SetMemberInfo(int count, int most, int online) { m_memberInfo->SetCountInfo(count, most, online); }
  // Two pages list members, the family's page through SetOnLineList and the members' page through
  // SetMemberList, so the caller has to say which list this is.
  void SetFamilyMembersList(const FamilyMembers& members, bool onLine);
  void SetSelectMember(std::int64_t playerID);
  void SetFamilySortInfo(FamilyInfoSortType type, bool increasing);
  void SetFamilyApplies(const FamilyMembers& applicants) { m_memberInfo->SetAppliesList(applicants); }
  void SetFamilyEvtList(const List<Text>& lines) { m_memberInfo->SetEventsList(lines); }
  void ShowBoardData(const Ref<FamilyMsgBoardData>& board) { m_memberInfo->SetBoardData(board); }
  void ClearBoardInputContent() { m_memberInfo->ClearBoardInputContent(); }
  bool IsBoardOpen() const { return m_memberInfo->IsBoardOpen(); }
  void ShowMembersTab() { m_memberInfo->ShowTab(); }
  void ShowPoints();

  // --- What can be done with a member.
  void SetShowBtns(const Ref<FamilyMemberData>& member, const List<int>& actions,
                   const List<MemberLevel>& posts);
  void ShowBtns();
  void SetBtnsUIActive(bool active);

 private:
  // Keyed by page. FalimyChamberFuncType also has UpLevel and TypeMax, which have no page among
  // the fields below.
  Map<FalimyChamberFuncType, Ref<ToogleInfo>> m_togglDic = m_togglDic.New();
  Ref<FamilySysChamberFamilyInfo> m_familyInfo;
  Ref<FamilySysChamberMemberInfoUI> m_memberInfo;
  Ref<FamilyGiftListUI> m_giftInfo;
  Ref<FamilyActivityListUI> m_activityInfo;
  Ref<FamilyChamberFuncBtns> m_btns;
};
