// The screens of the families' tournament: signing up, the first rounds, line-ups, places and battles. They
// only show what they are told; their buttons lead nowhere yet.
#pragma once

#include "game/activities/logins/SignBtnBox.h"
#include "game/family/list/FamilyListScrollView.h"
#include "game/family/tournament/FamilyBattleLists.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

class FamilyBattleSys : public Shared {};

class FamilyBattleSysUI : public Shared {
 public:
  static constexpr const char *GrayTabStr = "moment_tab1", *NormalTabStr = "moment_tab2";

  explicit FamilyBattleSysUI(Ref<GameObject> root);

 private:
  Ref<GameObject> m_gameObejct;
};

// A panel with two independent inputs: SetFamilyList hands the families to the scroll view, while
// Show takes the texts and flags around it. Neither passes anything on to the other.
class PreFamilySignPanel : public UIBase {
 public:
  explicit PreFamilySignPanel(Ref<GameObject> root);
  // This makes no Enable call of its own, so filling the list is a separate step from putting the
  // panel on screen.
  void SetFamilyList(const List<Ref<FamilyNameData>>& families) { m_scrolViewList->Show(families); }
  void Show(const Text& tips, const Text& signTime, const Text& battleTime, bool isSign, bool showNotice);
  void Hide() { Enable(false); }

 private:
  Ref<FamilyListScrollView> m_scrolViewList;
  Ref<SignBtnBox> m_signBtnBox;
};

class PreFamilyBattlePanel : public UIBase {
 public:
  PreFamilyBattlePanel(Ref<GameObject> root, Ref<GameObject> namePrefab, Ref<GameObject> recordPrefab,
                       Ref<GameObject> vsPrefab);
  void SetFamilyList(const List<Ref<FamilyNameData>>& families) { m_scrolViewList->Show(families); }
  // The middle argument is fixed to false and the caller's repos goes in third place. Both are
  // bools, so swapping them would still compile and quietly change what the list is told.
  void SetBattleRecordList(const List<Ref<FamilyBattleRecordData>>& records, bool repos) {
    m_recordList->Show(records, false, repos);
  }
  void Show(const Text& remainPerson, const Text& maxWinName, const Text& maxWinCount);
  void Hide() { Enable(false); }

 private:
  Ref<FamilyListScrollView> m_scrolViewList;
  Ref<FamilyBattleRecordsScrollView> m_recordList;
};

class FamilyBattleStageBtnBox : public Shared {
 public:
  explicit FamilyBattleStageBtnBox(Ref<GameObject> parent) : m_btnParent(parent) {}
  void ShowSelectBtn(const Ref<GameObject>& button);

 private:
  Ref<GameObject> m_btnParent;
};

// --- Line-ups: three teams of each family.

struct FamilyBattleFormationSlotData : Shared {
  // Each slot's data begins with a card head of its own, so its fields can be filled without
  // allocating one first, and two slots never share a head by default.
  Ref<NormalCardHeadData> CardHead = New<NormalCardHeadData>();
  Text Speed = "";
};

class FamilyBattleFormationSlotBox : public Shared {
 public:
  explicit FamilyBattleFormationSlotBox(Ref<GameObject> slot);
  // Switches the whole slot object, and so everything placed under it, whereas HideCard below
  // hides only the card head and leaves the slot itself standing.
  void SetActive(bool show) { m_gameObejct->SetActive(show); }
  // The child is looked up by name at each call, so the slot object has to keep a child called
  // Sprite_Add.
  void SetAddActive(bool show) { m_gameObejct->Find("Sprite_Add")->SetActive(show); }
  void ShowCard(const Ref<FamilyBattleFormationSlotData>& data);
  void HideCard() { m_cardHead->Hide(); }

 private:
  Ref<GameObject> m_gameObejct;
  Ref<NormalCardHeadUI> m_cardHead;
};

class FamilyBattleFormationTeamBox : public Shared {
 public:
  explicit FamilyBattleFormationTeamBox(Ref<GameObject> box);
  void SetBasicInfo(const Text& name, bool showFormationBtn);
  void SetBattleValue(const Text& value);
  void SetSlotCardInfo(const Map<int, Ref<FamilyBattleFormationSlotData>>& cards);
  void SetSlotAddActive(const Map<int, bool>& shown);

 private:
  Ref<GameObject> m_gameObject;
  // A List can be null, so the member starts as a real, empty one that can be added to and counted
  // at once. Its own name in the initialiser serves only to reach New for the right type.
  List<Ref<FamilyBattleFormationSlotBox>> m_slotList = m_slotList.New();
};

// The line-up is nested: this panel holds a list of team boxes, each team box holds a list of slot
// boxes, and each slot box holds a card head. Callers name a team by its index here and never
// reach the inner boxes themselves.
class FamilyBattleFormationPanel : public UIBase {
 public:
  explicit FamilyBattleFormationPanel(Ref<GameObject> root);
  void SetTeamPersonCount(const Text& count);
  void SeCurSelectBtn(const Ref<GameObject>& button) { m_stageBtns->ShowSelectBtn(button); }
  // Teams that aren't there are left alone.
  void SetTeamBasicInfo(int teamIndex, const Text& teamName, bool showFormationBtn);
  void SetTeamBattleValue(int teamIndex, const Text& battleValue);
  void SetTeamCardsInfo(int teamIndex, const Map<int, Ref<FamilyBattleFormationSlotData>>& cards);

 private:
  // The valid range is 0 up to Count() - 1: with three teams, 0, 1 and 2 pass while -1 and 3 do
  // not. It follows the list rather than a fixed number, so while no team has been added it turns
  // down every index.
  bool Has(int teamIndex) const { return teamIndex >= 0 && teamIndex < m_teams.Count(); }

  Ref<FamilyBattleStageBtnBox> m_stageBtns;
  List<Ref<FamilyBattleFormationTeamBox>> m_teams = m_teams.New();
};

// --- Places and battles.

class FamilyBattleRankPanel : public UIBase {
 public:
  FamilyBattleRankPanel(Ref<GameObject> root, Ref<GameObject> familyPrefab, Ref<GameObject> selfPrefab);
  void SetActive(bool show) { Enable(show); }
  // The two rankings are filled separately: this touches only the families' list, and the other
  // one keeps what it last showed. The same holds for the two methods for empty lists below.
  void ShowFamilyRankList(const List<Ref<FamilyRankBoxData>>& list, bool repos) {
    m_familyScrollView->ShowRankList(list, repos);
  }
  void ShowFamilySelfRankList(const List<Ref<FamilySelfRankBoxData>>& list, bool repos) {
    m_selfScollView->ShowRankList(list, repos);
  }
  void ShowFamilyEmptyList() { m_familyScrollView->ShowEmpty(); }
  void ShowFamilySelfEmptyList() { m_selfScollView->ShowEmpty(); }
  void SetBottomInfo(const Text& familyRank, const Text& familyPoint, const Text& selfRank);

 private:
  Ref<FamilyRankScrollView> m_familyScrollView;
  Ref<FamilySelfRankScrollView> m_selfScollView;
  Ref<FamilyBattleStageBtnBox> m_stageBtnBox;
};

class FamilyBattleRecordPanel : public UIBase {
 public:
  FamilyBattleRecordPanel(Ref<GameObject> root, Ref<GameObject> recordPrefab, Ref<GameObject> vsPrefab);
  void Show(const List<Ref<FamilyBattleRecordData>>& records, bool repos);
  void SetBasicInfo(const Text& point, const Text& maxWinPerson);
  void SetCurSelectBtn(bool isFamily);
  // Only the panel is switched off. The records given to the scroll view are not cleared here.
  void Hide() { Enable(false); }

 private:
  Ref<FamilyBattleRecordsScrollView> m_scrollView;
};
