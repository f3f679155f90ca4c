/*
 * Builds the frame around the pages and turns clicks into calls on PlayerSys, which in turn tells
 * it which tabs to show, mark or hint at. It keeps no state of its own about the pages. Tabs are
 * found by number, so the widgets Toggle0 to Toggle4 have to match the values of PlayerSubState.
 */
#include "game/appearance/lord/PlayerSysUI.h"

#include "abi/ActivityEnums.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/lord/PlayerSys.h"
#include "game/guide/GuideSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"

using VNCommonFunc::AddBtnMsg;

static constexpr int pages = ToInt(PlayerSubState::Count);

PlayerSysUI::PlayerSysUI(Back<PlayerSys> sys) : UIBase(Text("PlayerSys/PlayerSys")) {
  // The loop number becomes the page: a click on Toggle2 asks for PlayerSubState::Star.
  for (int i = 0; i < pages; ++i)
    AddBtnMsg(Tab(i), {this, [=] { sys->ChangeSubSys(static_cast<PlayerSubState>(i)); }});
  AddBtnMsg(m_root, "Button_Back", {this, [=] { sys->Back(); }});
  AddBtnMsg(m_root, "Btn_AddDiamond", {this, [] { GoTo(GameClient::ELimitSystemType_Charge); }});
  AddBtnMsg(m_root, "Btn_AddGod",
            {this, [] {
               PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
               // This button can be a step of the guide, which moves on once the dialog has been
               // asked for.
               GuideSys::ExcuteNextGuide();
             }});
}

void PlayerSysUI::SetToggleValue(PlayerSubState state) {
  // All tabs are set, not just the new one, so exactly one is marked: for Soul (3) Toggle3 goes on
  // and the other four go off.
  for (int i = 0; i < pages; ++i) Tab(i)->Get<Toggle>()->SetValue(i == ToInt(state));
}
void PlayerSysUI::ShowSubSysToggles(List<PlayerSubState> states) {
  for (int i = 0; i < pages; ++i) Tab(i)->SetActive(states.Contains(static_cast<PlayerSubState>(i)));
  // The list is laid out again after tabs were shown or hidden, so this has to follow the loop.
  if (auto layout = m_root->Find("ToggleList")->Get<Layout>()) layout->Reposition();
}
void PlayerSysUI::ShowSubSysTips(List<PlayerSubState> states) {
  for (int i = 0; i < pages; ++i)
    Widgets::Show(Tab(i), "Sprite_Tips", states.Contains(static_cast<PlayerSubState>(i)));
}

// The back button goes with the tabs, so a page that hides them also takes away the way out until
// it shows them again.
void PlayerSysUI::ShowToggles(bool show) {
  Widgets::Show(m_root, "ToggleList", show);
  Widgets::Show(m_root, "Button_Back", show);
}
void PlayerSysUI::ShowTicketBar(bool show) {
  Widgets::Show(m_root, "ToolBar2", show);
}
void PlayerSysUI::ShowBgSprite(bool show) {
  Widgets::Show(m_root, "Texture_Bg", show);
}
