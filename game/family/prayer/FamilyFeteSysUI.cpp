/*
 * Draws the prayer screen and passes its buttons on to FamilyFeteSys, which makes all decisions.
 * SetData shows a snapshot and keeps its refusal reason, which is handed back when the player
 * presses the prayer button. The log is shown separately and holds still while the player drags
 * it.
 */
#include "game/family/prayer/FamilyFeteSysUI.h"

#include "engine/ui/Label.h"
#include "game/family/buildings/FamilyBulidMgrSysPredefine.h"
#include "game/family/prayer/FamilyFeteSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UsableButton.h"

using namespace FamilyBulidMgrSysPredefine;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

FamilyFeteSysUI::FamilyFeteSysUI(FamilyFeteSys* owner)
    : UIBase(Text("FamilyFeteSys/FamilyFeteSys")),
      m_logs(CellsOf<UIBase>(m_root->Find("Table"), "FamilyFeteSys/Label_FeteInfo")) {
  auto view = m_root->FindComponent<ScrollView>("ScrollView");
  // While a finger drags the list, SetLogs leaves the rows alone, so the text does not change
  // under it.
  view->dragStarts = {this, [this] { m_freshLog = false; }};
  view->dragEnds = {this, [this] { m_freshLog = true; }};
  // m_type is read at the press, so the owner gets the reason from the latest SetData and can tell
  // the player why it refuses.
  AddBtnMsg(m_root, "Button_Fete", {this, [=, this] { owner->OnStartFete(m_type); }});
  AddBtnMsg(m_root, "Button_Back", {owner, [=] { owner->OnBack(); }});
  BindHelp(m_root, "IntroduceBtn", "Npc_GuanFeng");
  SetEmptyTips(false);
}

void FamilyFeteSysUI::SetData(const Ref<FamilyFeteSysData>& data) {
  m_type = data->m_type;
  SetText(m_root, "Label_Title", data->m_title);
  SetText(m_root, "Label_LastTime", data->m_unitTitle);
  // The amount turns red when it is below the price: 5 of 10 becomes "[ff3a68]5[-]/10".
  const char* color = data->m_curContr < data->m_contr ? "ff3a68" : "caefff";
  SetText(m_root, "Label_Contr", Str("[", color, "]", data->m_curContr, "[-]/", data->m_contr));
  SetText(m_root, "Label_CurContr", Str(data->m_curContr));
  SetText(m_root, "Label_EmptyTips", data->m_emptyTips);
  Ref<GameObject> button = m_root->Find("Button_Fete");
  LookUsable(button->Find("Sprite"), data->m_canFete);
  auto label = button->FindComponent<Label>("Label");
  label->SetColor(data->m_canFete ? m_canClickColor : m_noClickColor);
  label->SetText(Lang(682));  // "Pray"
}

void FamilyFeteSysUI::SetCantClickBtnState(const Text& text) {
  Ref<GameObject> button = m_root->Find("Button_Fete");
  LookUsable(button->Find("Sprite"), false);
  auto label = button->FindComponent<Label>("Label");
  label->SetColor(m_lastTimeColor);
  label->SetText(text);
}

void FamilyFeteSysUI::SetLogs(const List<Text>& lines) {
  // Nothing is lost by skipping: the caller keeps the whole list and passes all of it, so the next
  // call after the drag shows the missed lines too.
  if (!m_freshLog) return;
  m_logs.Show(lines, [](UIBase& row, const Text& line) { row.GetRoot()->Get<Label>()->SetText(line); });
}

void FamilyFeteSysUI::SetEmptyTips(bool show, const Text& content) {
  // The label's parent is switched, so whatever surrounds the words disappears with them; the text
  // is only replaced when showing.
  m_root->Find("Label_EmptyTips")->Parent()->SetActive(show);
  if (show) SetText(m_root, "Label_EmptyTips", content);
}
