/*
 * Loads help texts from a table and shows them in a scrolling window that is sized to the text.
 * The dialog looks up a topic, makes the window when it has none and hands it the text. Closing
 * hides the window and calls back into the dialog, which runs the caller's close callback and then
 * destroys the window, so the next topic gets a new one.
 */
#include "game/guide/NPCWordInstructionDialog.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/Figures.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

CLIENT_TABLE(NPCWordInstruction);

void NPCWordInstruction::SetMapCsv(List<Text> rows) {
  m_npcInstructionDic.Clear();
  for (const Cells& cells : FilledLines(rows, 2)) {
    // Trimming serves this test only; the key is stored as it is written, blanks included.
    if (cells.GetText(0).Trim().IsEmpty()) continue;
    // A # in the table stands for a line break.
    m_npcInstructionDic.Add(cells.GetText(0), cells.GetText(1).Replace("#", "\n"));
  }
}

// The figures are put in at each lookup and not at loading, so the stored text keeps its
// placeholders.
Text NPCWordInstruction::GetText(Text key) const {
  return WithFigures(m_npcInstructionDic.Find(key, ""));
}

// --- The window.

NPCWordInstructionUI::NPCWordInstructionUI(Callback<> callBack)
    : m_dialogGo(PubMethod::OnScreen("SharePrefab/NPCWordInstruction")),
      m_content(m_dialogGo->FindComponent<Label>("Label_Content")),
      m_title(m_dialogGo->FindComponent<Label>("Label_FriendName")),
      m_scrollView(m_dialogGo->FindComponent<ScrollView>("ScrollView")),
      m_callBack(callBack) {
  for (const char* close : {"Sprite_CloseBg", "Sprite_CloseBtn"}) {
    VNCommonFunc::AddBtnMsg(m_dialogGo, close, {this, &NPCWordInstructionUI::OnCloseHandle});
  }
}

void NPCWordInstructionUI::Show(Text content) {
  if (content.IsEmpty()) return;
  m_dialogGo->SetActive(true);
  m_content->SetText(content);
  // Comes after SetText because it measures the label's height.
  FitWindow();
  m_scrollView->ResetPosition();
}

// As high as the text, up to what fits on the screen; the rest is scrolled.
void NPCWordInstructionUI::FitWindow() {
  constexpr float above = 79, below = 31, margin = 10, least = 60, most = 500;
  auto list = m_scrollView->Owner()->Get<Panel>();
  // A label 200 high gives 220 for the text and 330 for the window; one of 20 gives 40, which is
  // raised to 60, and a window of 170.
  float text = Clamp(m_content->GetHeight() + 2 * margin, least, most), window = text + above + below;
  m_dialogGo->FindComponent<Sprite>("Sprite_Bg")->SetHeight(static_cast<int>(window));
  m_title->Owner()->SetLocalPosition({0, window / 2 - 44, 0});
  m_dialogGo->Find("Sprite_CloseBtn")->SetLocalPosition({398, window / 2 - 12, 0});
  list->SetClipSize({list->GetClipSize().x, text});
  // Position and clip offset together tell where the clip area now stands; taking this away below
  // cancels any scrolling.
  float stands = list->Owner()->LocalPosition().y + list->GetClipOffset().y;  // wherever it was scrolled to
  // The header is higher than the footer, so the centre of the text lies (31 - 79) / 2 = -24 from
  // the window's centre.
  list->SetClipCentre({0, (below - above) / 2 - stands});
}

void NPCWordInstructionUI::Hide() {
  m_dialogGo->SetActive(false);
  // Has to stay last: the dialog's callback destroys the window and lets go of its reference to
  // this object.
  m_callBack();
}

void NPCWordInstructionUI::Destroy() {
  ::Destroy(m_dialogGo);
}

// --- The topics.

static Text TextOf(Text key) {
  auto table = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  return table ? table->GetText(key) : "";
}

Text NPCWordInstructionDialog::GetExplainBtnName(Text npcName) {
  return TextOf(npcName).IsEmpty() ? Text("") : Lang(2460);  // "Tell me more"
}

void NPCWordInstructionDialog::ShowExplain(Text npcName, Callback<> closeCall) {
  m_closeExplainCall = closeCall;
  Text content = TextOf(npcName);
  if (!content.IsEmpty()) ShowWordInstruction(content);
}

void NPCWordInstructionDialog::ShowWordInstruction(Text content) {
  if (!m_npcWordInstructionUI) {
    m_npcWordInstructionUI =
        New<NPCWordInstructionUI>(Callback<>(this, &NPCWordInstructionDialog::DestroyAllExplain));
  }
  m_npcWordInstructionUI->Show(content);
}

void NPCWordInstructionDialog::DestroyAllExplain() {
  m_closeExplainCall();
  // The member is emptied before the window is destroyed, so ShowWordInstruction can't meet a
  // destroyed one.
  if (auto window = std::exchange(m_npcWordInstructionUI, nullptr)) window->Destroy();
}

void BindHelp(const Ref<GameObject>& root, const Text& button, const Text& topic) {
  VNCommonFunc::AddBtnMsg(
      root, button,
      {root.Get(), [=] { NPCWordInstructionDialog::GetInstance()->ShowExplain(topic, nullptr); }});
}
