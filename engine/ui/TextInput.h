// TextInput: a line that the player types into. A press on its object's collider gives it the focus, one
// elsewhere takes it away. The value is as typed; the label shows it, or the placeholder while it is empty.
#pragma once

#include "engine/scene/Component.h"

class Label;

class TextInput : public Component {
 public:
  Text GetValue() const { return m_value; }  // never none
  void SetValue(const Text& value);          // cut to the limit
  Callback<> changes;                        // by typing and by code
  Callback<> submits;                        // Enter
  Callback<> taps;

  int GetCharacterLimit() const { return m_characterLimit; }
  void SetCharacterLimit(int limit) { m_characterLimit = limit; }  // UTF-16 units; 0: none
  Text GetPlaceholder() const { return m_placeholder; }
  void SetPlaceholder(const Text& text);
  Ref<Label> GetLabel() const;  // the first one below, unless a tree names another
  void SetLabel(Ref<Label> label);

  bool IsFocused() const;
  void SetFocused(bool focused);
  static Ref<TextInput> Focused();  // none when nobody is typing

  void OnStart() override;
  void OnDisabled() override;
  void OnPress(bool down) override;
  void OnClick() override;

 protected:
  void DropReferences() override;

 private:
  Text m_value = "";
  Text m_placeholder;
  int m_characterLimit = 0;
  Ref<Label> m_label;
};
