// The screen of the rune workshop: a list of runes with filters and the chosen one at the right, and in the
// middle the panel of the function. Where only one rune matters, the list gives way to the rune screen's own
// panel of it.
#pragma once

#include "engine/base/Callback.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/items/runes/IFuWenHandler.h"
#include "game/items/runes/workshop/FuwenFunctionPanels.h"
#include "game/items/runes/workshop/FuwenFunctionStrengthUI.h"

class FuWenPropsListUI;
class FuwenFiltrateToggleUI;
class FuwenFunctionQualityUI;
class RuneCells;

class FuwenFunctionSysUI : public Shared {
 public:
  // What the workshop hears of it.
  struct Reports {
    Callback<Ref<FuWenSysItemData>> selected;
    Callback<> qualityChanged, synthesise, decompose, recast, left;
  };
  FuwenFunctionSysUI(Ref<IFuWenHandler> handler, Reports reports);

  void Show(EFuwenFuncType funcType);
  void Hide();
  bool IsShown() const { return m_ui->IsActive(); }
  Ref<GameObject> GetRoot() const { return m_ui; }
  void ShowRunes(const List<Ref<FuWenSysItemData>>& runes);
  void SetInfo(const Ref<FuWenSysItemData>& rune);  // of the chosen rune
  void Destroy();

  Ref<RuneCells> Bag;
  Ref<FuwenFunctionQualityUI> Qualities;
  Ref<FuwenFiltrateToggleUI> Filtrate;
  Ref<FuwenFunctionSynthsisUI> SynthsisUI;
  Ref<FuwenFunctionDecomposeUI> DecomposeUI;
  Ref<FuwenFunctionRecastUI> RecastUI;
  Ref<FuwenFunctionStrengthUI> StrengthUI;

 private:
  void SetAlterUIActive(bool show);

  Ref<GameObject> m_ui;
  Ref<IFuWenHandler> m_handle;
  Ref<FuWenSysItemUI> m_infoItem;
  Ref<FuWenPropsListUI> m_infoProps;
};
