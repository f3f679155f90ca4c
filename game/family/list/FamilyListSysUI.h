// The list of families, with the notice of the chosen one, and the window in which one is founded.
#pragma once

#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/family/hall/FamilyWidgets.h"
#include "game/family/list/FamilyListSys.h"
#include "game/ui/CellPool.h"

class TextInput;

// One row of the list. SetData must come before SetSelectFamily, which compares the stored id.
class FamilyListInfoUI : public UIBase {
 public:
  explicit FamilyListInfoUI(Ref<GameObject> row) : UIBase(row) {}
  void SetData(const Ref<FamilyList::FamilyData>& family, int index);
  void SetSelectFamily(std::int64_t family);
  std::int64_t Id() const { return m_id; }

 private:
  // 0 until the first SetData; SetFamilyList takes that as a sign that the row has no tap handler
  // yet.
  std::int64_t m_id = 0;
  int m_index = 0;
};

class CreateFamilyUI : public UIBase {
 public:
  CreateFamilyUI(Ref<GameObject> screen, Back<FamilyListSys> sys);
  void Show();
  void ShowCheckDialog(int cost, const Text& content, const Callback<>& call);
  void ShowSuccess();
  void Enable(bool enable) override;

 private:
  void ShowPrice();

  Ref<GameObject> m_successUI, m_checkDialog;
  // What a yes in the check dialog runs; set by ShowCheckDialog and emptied when used.
  Callback<> m_call;
  Timer m_timer;  // hides the success
  // The first key is also looked up in the constructor of FamilyListSysUI, so the two texts must
  // stay the same.
  Chosen<Text> m_name{"new family's name"}, m_notice{"new family's notice"};
};

// Shows what FamilyListSys hands over and keeps no families of its own beyond what the rows
// display.
class FamilyListSysUI : public UIBase {
 public:
  explicit FamilyListSysUI(FamilyListSys* sys);
  void SetFuncBtnsActive(bool mayJoin);
  void SetFamilyList(const List<Ref<FamilyList::FamilyData>>& families, int textWhenEmpty);
  void SetSelectFamily(std::int64_t family, bool mayApplyToAny, bool mayApply);
  void SetSortState(FamilyList::SortType column, bool increasing) { m_sorting.Show(column, increasing); }
  void SetFamilyNotice(const Text& notice);
  void HideCancelInputBtn();
  void ResetSearchInput();

  void SetCreateFamilyUIActive(bool active);
  void ShowCheckDialog(int cost, const Text& content, const Callback<>& call);
  void ShowCreateFamilySuccess();

 private:
  Back<FamilyListSys> m_sys;
  CellPool<FamilyListInfoUI> m_rows;
  FamilyWidgets::SortButtons<FamilyList::SortType> m_sorting;
  Ref<TextInput> m_inputInfo;
  Ref<CreateFamilyUI> m_createFamilyUI;
  // Set by SetSelectFamily and read when the join button is tapped.
  bool m_mayApply = false;
};
