// How updates talk to the player: what they are doing, how far they are, and questions.
//
//   auto answer = UpdateScreen::Ask(Lang(10429), TextDialogType::OneBtn);
//   co_await Until(answer);
//   if (answer->IsYes()) ...
#pragma once

#include <optional>

#include "game/ui/Say.h"
#include "game/ui/dialogs/DialogTypes.h"

namespace UpdateScreen {

inline constexpr int depth = 10000;  // of its dialogs: above the loading screen

class Answer : public Shared {
 public:
  void Give(DialogEventType button, Value) { m_button = button; }
  bool IsDone() const { return m_button.has_value(); }
  bool IsYes() const { return m_button == DialogEventType::RightBtn; }

 private:
  std::optional<DialogEventType> m_button;
};

Ref<Answer> Ask(Text question, TextDialogType type);
void Show(Text doing, float progress);

}  // namespace UpdateScreen
