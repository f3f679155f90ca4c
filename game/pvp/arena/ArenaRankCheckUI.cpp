/*
 * Builds one dialog on first use and reuses it for several questions, showing one page at a time.
 * Each showing replaces the stored callback; confirming runs it, while cancelling only hides the
 * dialog.
 */
#include "game/pvp/arena/ArenaRankCheckUI.h"

#include "engine/ui/Label.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

struct Page {
  const char* name;
  int question;  // 0 for one without a price
};
// Indexed by CheckDialogType, so the order must follow that enum: BuyChallegeCount is 2 and picks
// the third entry, with question 10004.
constexpr Page pages[] = {{"CostCountLabel", 10547}, {"NoSixCardLabel", 0}, {"BuyChallegeCount", 10004}};

}  // namespace

void ArenaRankCheckUI::Build() {
  m_checkDialog = PubMethod::OnScreen("ArenaRankSys/ArenaCheckDialog");
  AddBtnMsg(m_checkDialog, "Button_Submit", {this, [this] {
                                               // Hidden before the callback runs, so that a
                                               // callback which shows this dialog again doesn't see
                                               // it closed at once.
                                               HideDialog();
                                               m_callBack();
                                             }});
  for (const char* name : {"Button_Cancel", "Sprite_CloseBtn"})
    AddBtnMsg(m_checkDialog, name, {this, [this] { HideDialog(); }});
}

void ArenaRankCheckUI::ShowDialog(Callback<> confirm, CheckDialogType type, Text price) {
  if (!m_checkDialog) Build();
  m_checkDialog->SetActive(true);
  m_callBack = confirm;
  for (const Page& page : pages) m_checkDialog->Find(page.name)->SetActive(false);
  const Page& page = pages[static_cast<int>(type)];
  auto shown = m_checkDialog->Find(page.name);
  shown->SetActive(true);
  if (page.question) Widgets::SetText(shown, "Label_MoneyCount", Lang(page.question, {price}));
}

void ArenaRankCheckUI::HideDialog() {
  if (m_checkDialog) m_checkDialog->SetActive(false);
}
