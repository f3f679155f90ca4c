// The rune bag: runes to choose from, and what the chosen one is, beside the one that the hero wears in that
// slot.
#pragma once

#include "game/items/runes/FuWenSysDataMgr.h"

class FuWenPropsListUI;
class FuwenFiltrateToggleUI;
class IFuWenHandler;
class RuneCells;

class FuWenSysBagUI : public Shared {
 public:
  using Runes = FuWenSysDataMgr::Runes;
  // For a slot; to join many; or all, also to be strengthened.
  enum class Mode { Slot, MultiSynth, All };

  explicit FuWenSysBagUI(Ref<IFuWenHandler> callBack);

  void Open(Mode mode, Runes runes, int runeID);  // selects that rune, or the first
  void Close();
  bool IsOpen() const { return m_ui->IsActive(); }
  bool IsJoining() const { return m_mode == Mode::MultiSynth; }
  void ForgetFilter();
  void Filtrate(Runes runes) { Show(runes, 0); }
  void SetSelect(const Ref<FuWenSysItemData>& rune, const List<int>& ticked);
  void SetCompare(const Ref<FuWenSysItemData>& worn, FuWenSysDataMgr::Props props,
                  FuWenSysDataMgr::Props suitProps);  // none hides it
  void Destroy() { m_ui->Destroy(); }

 private:
  void Bind();
  void Show(Runes runes, int runeID);
  void OnClick(Ref<FuWenSysItemData> rune);

  Ref<GameObject> m_ui;
  Ref<IFuWenHandler> m_callBack;
  Mode m_mode = Mode::Slot;
  Ref<RuneCells> m_cells;
  Ref<FuWenPropsListUI> m_selectRuneList, m_compareRuneList;
  Ref<FuwenFiltrateToggleUI> m_filtrateUI;
};
