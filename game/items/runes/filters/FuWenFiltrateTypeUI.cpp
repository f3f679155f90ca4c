/*
 * Builds a wheel of words, one label per entry in the list, and hands back the index of the
 * centred one. The caller turns that index into a value of its own; nothing is submitted when the
 * wheel is closed by its close button.
 */
#include "game/items/runes/filters/FuWenFiltrateTypeUI.h"

#include "engine/ui/CenterOnChild.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

FuWenFiltrateTypeUI::FuWenFiltrateTypeUI(Text title, List<Text> list, Callback<int> submit)
    : m_ui(PubMethod::OnScreen("FuWenSys/FuWenFiltrateTypeUI")) {
  Widgets::SetText(m_ui, "Label_Title", title);
  auto grid = m_ui->FindComponent<Grid>("Grid");
  auto wheel = grid->Owner()->Get<CenterOnChild>();
  for (const Text& word : list) {
    auto label = PubMethod::GetInstanceGObyPath("FuWenSys/FuWenFiltrateTypeLabel", grid->Owner());
    label->Get<Label>()->SetText(word);
    AddBtnMsg(label, {this, [=] { wheel->CentreOn(label); }});
  }
  grid->Reposition();
  AddBtnMsg(m_ui, "Button_Close", {this, [this] { Destroy(); }});
  auto choose = [=, this] {
    auto centred = wheel->GetCentred();
    // The position among the grid's children serves as the index because the labels were added in
    // list order. With nothing centred, the first entry is submitted.
    int index = centred ? centred->IndexInParent() : 0;
    Destroy();
    submit(index);
  };
  AddBtnMsg(m_ui, "Button_Submit", {this, choose});
}
