// CostMoneyDialog: asks before diamonds are spent on one of a few things, as the window of AskToSpend:
//
//   AskToSpend({"rename", CostMoneyDialog::For(CostMoneyType::Rename, terms)}, terms, again)
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"
#include "game/ui/TheWindow.h"
#include "game/ui/dialogs/AskToSpend.h"

ENUM(CostMoneyType, std::int32_t, Coloring = 0, Baptize = 1, Refine = 2, CleanOut = 3, RankUp = 4, Rename = 5,
     EquipBreak = 6)

class CostMoneyDialogUI : public Shared {
 public:
  explicit CostMoneyDialogUI(Ref<GameObject> parent);
  void Refresh(Text text, int cost, Callback<> action);  // "{0}" in the text is the cost
  void Show(bool show);
  void Destroy() { ::Destroy(m_dialog); }

 private:
  void OnConfirm(Ref<GameObject>);
  void OnCancel(Ref<GameObject>) { Show(false); }

  Ref<GameObject> m_dialog;
  Callback<> m_btnAction;
};

class CostMoneyDialog : public Shared, public SingleWindow<CostMoneyDialog> {
 public:
  CostMoneyDialog();
  // Names whatever else the terms take as well, but for things, which `more` can tell.
  static Question::Window For(CostMoneyType type, const Terms& terms, Text more = "");
  // The action runs when the player agrees; nobody is told otherwise.
  void Refresh(CostMoneyType type, int cost, Callback<> action, Text more = "");
  void Destroy() { m_dialogUi->Destroy(); }

 private:
  Ref<CostMoneyDialogUI> m_dialogUi;
};
