/*
 * Switches a panel between three pairs of title and text, and closes it from either of two
 * buttons.
 */
#include "game/ui/dialogs/RuleUI.h"

#include "engine/ui/ScrollView.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

RuleUI::RuleUI(Ref<GameObject> panel) : m_panel(panel) {
  AddBtnMsg(panel, "spt_close", {this, &RuleUI::buttonClick});
  AddBtnMsg(panel, "Btn_Return", {this, &RuleUI::buttonClick});
}

void RuleUI::ShowLabels(int type) {
  constexpr const char* pages[][2] = {{"Label_RateTitle", "Label_Rate"},
                                      {"Label_RuleTitle", "Label_GameRule"},
                                      {"Label_PolicyTitle", "Label_GamePolicy"}};
  // Other values fall back to the first pair, so 0, 3 and -1 all show the rates.
  int page = type == 1 || type == 2 ? type : 0;
  for (int i = 0; i < 3; ++i) {
    for (const char* label : pages[i]) {
      if (auto found = m_panel->Find(label)) found->SetActive(i == page);
    }
  }
  // Otherwise a page could open at the place where another one was left scrolled.
  for (auto view : m_panel->All<ScrollView>()) view->ResetPosition();
}
