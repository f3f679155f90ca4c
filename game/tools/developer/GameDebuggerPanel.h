// The panel of the GM console: a button that opens it, inputs and buttons for commands, a row of quick
// buttons, a log, messages, and a list to pick from. It shows what the console writes into it.
#pragma once

#include <utility>

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/CellPool.h"

class GameDebugger;

class GameDebuggerPanel : public Shared {
 public:
  using Captions = List<std::pair<Text, Text>>;  // of the quick buttons, by their names
  GameDebuggerPanel(Ref<GameDebugger> gameDebuggerEvent, Captions lazyButtons);

  void EnableGM(bool enable);
  void ShowMsg(Text msg);  // "" hides it
  void ShowPopList(List<Text> items, Callback<Text> picked, bool closeAfterSelect);
  void SetConsolePanelActive(bool active);
  void SetLogPanelActive(bool active);
  void HideDebuggerButton();

  // Into an input, of which the console isn't told, or a label.
  void SetInput(const char* input, Text value);
  void SetText(const char* label, Text text);
  void SetLog(Text content);

 private:
  Text Input(const char* name) const;
  int Number(const char* name) const;  // 0 for anything else
  void BindButtons();
  void BindInputs();
  void MakeLazyButtons(const Captions& buttons);
  void SendSpecialCmd();

  Ref<GameObject> m_root;
  Ref<GameDebugger> m_gameDebuggerEvent;
  bool m_isWriting = false;  // an input is changed by the console
  struct PopEntry : Shared {
    explicit PopEntry(Ref<GameObject> entry) : object(entry) {}
    Ref<GameObject> object;
  };
  CellPool<PopEntry> m_popList;
  Callback<Text> m_onPopLabelCall;
  bool m_closeAfterSelect = false;
};
