/*
 * Lets the player pick one of the owned titles or hide them all. Show builds the window and its
 * buttons, each tap goes through SelectedTitle, which only marks the choice, and Confirm sends it
 * off. m_titles and m_buttons run in the same order, so that an index fits both. Closing without
 * Confirm changes nothing.
 */
#include "game/appearance/titles/TitleManagerSys.h"

#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/native/config/PlayerData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/UIBase.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

TitleManagerSys::TitleManagerSys() = default;
TitleManagerSys::~TitleManagerSys() {
  Close();
}

void TitleManagerSys::Show(Callback<Text> changed) {
  // A second call replaces the open window instead of leaving two.
  Close();
  m_changed = changed;
  m_ui = New<UIBase>("TitleSys/TitleManagerSys", VornCore::GetInstance()->GetUICameraGO());
  auto root = m_ui->GetRoot();
  for (const char* close : {"Btn_Back", "Sprite_BlackBg"})
    AddBtnMsg(root, close, {this, [this] { Close(); }});
  AddBtnMsg(root, "Btn_OK", {this, [this] { Confirm(); }});
  AddBtnMsg(root, "HideTitle", {this, [this] { SelectedTitle(nullptr); }});

  m_titles = getSmartNameList();
  Widgets::Show(root, "haveHitle", m_titles.Count() > 0);
  Widgets::Show(root, "noneHitle", !m_titles.Count());
  m_buttons = CellsOf<UIBase>(root->Find("BtnsList"), "TitleSys/TitleBtn");
  m_buttons.Show(m_titles, [this](UIBase& button, auto title) {
    for (const char* label : {"Label1", "Label2"}) SetText(button.GetRoot(), label, title->smart_name_);
    AddBtnMsg(button.GetRoot(), {this, [this, title] { SelectedTitle(title); }});
  });
  auto worn = getEuipSmartName();
  // Found by id, but taken from m_titles, because SelectedTitle compares references to set the
  // marks. With no title worn, nothing matches.
  SelectedTitle(m_titles.Find([&](auto& title) { return worn && title->name_id_ == worn->name_id_; }));
}

void TitleManagerSys::SelectedTitle(const Ref<SSmartNameData>& title) {
  m_picked = title;
  auto mark = [](const Ref<GameObject>& choice, bool isChosen) {
    Widgets::Show(choice, "Checkmark", isChosen);
    Widgets::Show(choice, "Background", !isChosen);
  };
  for (int i = 0; i < m_titles.Count(); ++i) mark(m_buttons[i]->GetRoot(), m_titles[i] == title);
  mark(m_ui->GetRoot()->Find("HideTitle"), !title);
  SetText(m_ui->GetRoot(), "Deslabel", title ? title->name_desc_ : Lang(3328));       // "No title is shown"
  SetText(m_ui->GetRoot(), "HaveLabel", title ? title->name_get_desc_ : Lang(3329));  // "Shown here for..."
}

// The caller is told the new title right after the command is sent, without waiting for an answer.
void TitleManagerSys::Confirm() {
  VornCore::HandleGMCmd(m_picked ? Str("equipSmartName ", m_picked->name_id_) : Text("hideSmartName"));
  m_changed(m_picked ? m_picked->smart_name_ : Text(""));
  Close();
}

void TitleManagerSys::Close() {
  // The buttons belong to the window, so they are let go before it. A repeated call finds m_ui
  // empty and does nothing.
  m_buttons = {};
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
}
