/*
 * Connects the widgets of the console's panel with GameDebugger, in both directions. Presses and
 * edits read the inputs at that moment and call the console's handlers; the console answers
 * through SetInput, SetText, SetLog and ShowPopList. The flag m_isWriting separates the two, so
 * that a value written by the console isn't reported back as typed. Widgets are found by name
 * below m_root, so the names here must match those in the panel's template.
 */
#include "game/tools/developer/GameDebuggerPanel.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "game/tools/developer/GameDebugger.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

GameDebuggerPanel::GameDebuggerPanel(Ref<GameDebugger> gameDebuggerEvent, Captions lazyButtons)
    : m_root(PubMethod::OnScreen("GameDebugger/GameDebuggerPanel")), m_gameDebuggerEvent(gameDebuggerEvent) {
  if (!m_root) {
    EngineLog(LogLevel::Error, "the GM console has no panel");
    return;
  }
  m_popList = {m_root->Find("Scroll_PopList"), m_root->Find("Text_Item")};
  // Everything is closed and bound while the root has yet to be switched on, so the panel appears
  // with just what belongs to its closed state.
  SetConsolePanelActive(false);
  ShowPopList(nullptr, nullptr, false);
  BindButtons();
  BindInputs();
  MakeLazyButtons(lazyButtons);
  m_root->SetActive(true);
}

void GameDebuggerPanel::BindButtons() {
  auto bind = [this](const char* button, auto press) { AddBtnMsg(m_root, button, {this, press}); };
  // The handlers capture by value and so hold their own copy of this reference, not the local
  // name. Input is called inside them, which reads the fields when the button is pressed, not when
  // it is bound.
  auto& event = m_gameDebuggerEvent;
  // The state is read from the object itself, so the button stays right when other code has opened
  // or closed the console.
  bind("Button_Call", [this] { SetConsolePanelActive(!m_root->Find("Panel_Console")->IsActive()); });
  bind("Button_ShowLog", [this] { SetLogPanelActive(!m_root->Find("Panel_Log")->IsActive()); });
  bind("Button_CloseMsg", [this] { ShowMsg(""); });
  bind("Button_ClosePopList", [this] { ShowPopList(nullptr, nullptr, false); });
  bind("Button_SpecialCmd", [this] { SendSpecialCmd(); });
  bind("Button_Lead", [=, this] { event->OnButtonLead(Input("LeadLevel"), Input("LeadVipLevel")); });
  bind("Button_Card", [=, this] {
    event->OnButtonCard(Input("CardId"), Input("CardStar"), Input("CardRank"), Input("CardLevel"));
  });
  bind("Button_GetEquipment", [=, this] { event->OnButtonGetEquipment(Input("CardId")); });
  bind("Button_Item", [=, this] { event->OnButtonItem(Input("ItemId"), Input("ItemCount")); });
  bind("Button_Cost", [=, this] { event->OnButtonCost(Input("CostType"), Input("CostCount")); });
  bind("Button_SetGuide", [=, this] { event->OnGuideIndex(Input("GuideIndex")); });
  bind("Button_StartBattle",
       [=, this] { event->OnSpecialBattle(Input("AutoScene"), Input("AutoField"), Input("AutoType")); });
  // CardName is bound twice: a press here opens the list of heroes, while BindInputs handles edits
  // of its text.
  bind("CardName", [=] { event->OnCardName(); });
  bind("CostName", [=] { event->OnCostName(); });
}

void GameDebuggerPanel::BindInputs() {
  using Changed = void (GameDebugger::*)(Text);
  const std::pair<const char*, Changed> inputs[] = {{"CardId", &GameDebugger::OnEndEditCardId},
                                                    {"CardName", &GameDebugger::OnEndEditCardName},
                                                    {"ItemId", &GameDebugger::OnEndEditItemId},
                                                    {"ItemName", &GameDebugger::OnEndEditItemName},
                                                    {"CostType", &GameDebugger::OnEndEditCostType}};
  for (auto& [name, changed] : inputs) {
    // Name and method are copied into the handler, since the array they come from is gone when
    // BindInputs returns.
    auto tell = [this, name = name, changed = changed] {
      // Without this check the two fields of a pair would answer each other. For a number the
      // player doesn't have, the console writes "无此武将" into CardName; taken as typed, that name
      // would match no hero and clear the number.
      if (!m_isWriting) ((*m_gameDebuggerEvent).*changed)(Input(name));
    };
    m_root->FindComponent<TextInput>(name)->changes.Add({this, tell});
  }
  m_root->FindComponent<TextInput>("InputField_SpecialCmd")->submits.Add({this, [this] {
                                                                            SendSpecialCmd();
                                                                          }});
  // Reacts to each change, without waiting for a submit. OnAddPlayer has no parameter, so the
  // number is left in the static ComputerCount first; empty text counts as 0.
  m_root->FindComponent<TextInput>("ComputerCount")->changes.Add({this, [this] {
                                                                    GameDebugger::ComputerCount =
                                                                        Number("ComputerCount");
                                                                    m_gameDebuggerEvent->OnAddPlayer();
                                                                  }});
  m_root->FindComponent<TextInput>("Something")->submits.Add({this, [this] {
                                                                // Has to come before the call, because OnDoSomething
                                                                // reads Count.
                                                                GameDebugger::Count = Number("Something");
                                                                m_gameDebuggerEvent->OnDoSomething();
                                                              }});
}

void GameDebuggerPanel::MakeLazyButtons(const Captions& buttons) {
  auto grid = m_root->FindComponent<Grid>("Grid_LazyButtons");
  for (auto [name, caption] : buttons) {
    auto button = PubMethod::GetInstanceGObyPath("GameDebugger/LazyButton", grid->Owner());
    // Gives up at the first button that can't be made; the grid is then not arranged either.
    if (!button) return EngineLog(LogLevel::Error, "the GM console has no quick buttons");
    button->SetName(name);
    button->First<Label>()->SetText(caption);
    AddBtnMsg(button, {this, [this, name = name] { m_gameDebuggerEvent->OnButtonLazy(name); }});
  }
  // Once, after all buttons are in place.
  grid->Reposition();
}

void GameDebuggerPanel::SendSpecialCmd() {
  // Sent before the input is cleared, or the command would be empty. The button and the submit
  // both come through here.
  m_gameDebuggerEvent->OnButtonSpecialCmd(Input("InputField_SpecialCmd"));
  SetInput("InputField_SpecialCmd", "");
}

// --- What is open.

void GameDebuggerPanel::EnableGM(bool enable) {
  if (m_root) m_root->SetActive(enable);
}

void GameDebuggerPanel::SetConsolePanelActive(bool active) {
  m_root->Find("Panel_Console")->SetActive(active);
  m_root->Find("ConsoleBtns")->SetActive(active);
  SetText("Text_Button_Call", active ? "隐藏GM框" : "显示GM框");
  // Closing takes the log and the message along; opening leaves them closed until they are asked
  // for. The list to pick from is not touched.
  if (active) return;
  SetLogPanelActive(false);
  ShowMsg("");
}

void GameDebuggerPanel::SetLogPanelActive(bool active) {
  m_root->Find("Panel_Log")->SetActive(active);
  SetText("Text_Button_ShowLog", active ? "隐藏log框" : "显示log框");
}

void GameDebuggerPanel::ShowMsg(Text msg) {
  m_root->Find("Panel_Msg")->SetActive(!msg.IsEmpty());
  SetText("Text_Msg", msg);
}

void GameDebuggerPanel::HideDebuggerButton() {
  m_root->Find("Button_Call")->SetActive(false);
}

// An empty or null list hides the panel. The callback is replaced even then, so hiding also
// forgets who was waiting for a pick.
void GameDebuggerPanel::ShowPopList(List<Text> items, Callback<Text> picked, bool closeAfterSelect) {
  m_onPopLabelCall = picked;
  m_closeAfterSelect = closeAfterSelect;
  int count = items ? items.Count() : 0;
  m_root->Find("Panel_PopList")->SetActive(count > 0);
  if (!count) return;
  m_popList.Update(items, [this](PopEntry& entry, const Text& item) {
    entry.object->Get<Label>()->SetText(item);
    auto pick = [this, item] {
      // Copied first, because closing the list sets m_onPopLabelCall to null. The list closes
      // before the call, so a callback that opens another list doesn't have it closed again.
      auto call = m_onPopLabelCall;
      if (m_closeAfterSelect) ShowPopList(nullptr, nullptr, false);
      call(item);
    };
    // The handler is replaced, not added: an entry from the pool can be filled again and must then
    // report its new item alone.
    VNCommonFunc::ChangeBtnMsg(entry.object, {this, pick});
  });
}

// --- Inputs and labels.

Text GameDebuggerPanel::Input(const char* name) const {
  return m_root->FindComponent<TextInput>(name)->GetValue();
}
int GameDebuggerPanel::Number(const char* name) const {
  return ParseInt32(Input(name).View()).value_or(0);
}
void GameDebuggerPanel::SetInput(const char* input, Text value) {
  // The earlier value is put back instead of false, so a write made during another write doesn't
  // end the outer one's protection.
  bool wasWriting = std::exchange(m_isWriting, true);
  m_root->FindComponent<TextInput>(input)->SetValue(value);
  m_isWriting = wasWriting;
}
void GameDebuggerPanel::SetText(const char* label, Text text) {
  Widgets::SetText(m_root, label, text);
}
void GameDebuggerPanel::SetLog(Text content) {
  SetText("Text_Log", content);
  m_root->FindComponent<ScrollView>("ScrollView_Log")->ResetPosition();
}
