// TextInput: a line that the player types into. A press on its object's collider gives it the focus, one
// elsewhere takes it away. The value is as typed; the label shows it, or the placeholder while it is empty.
// What is too long for a single line moves with the caret.
#pragma once

#include "engine/ui/Label.h"

enum class Key : std::uint8_t;

class TextInput : public Component {
 public:
  Text GetValue() const { return m_value; }  // never none
  void SetValue(const Text& value);          // cut to the limit
  Callback<> changes;                        // by typing and by code
  Callback<> submits;                        // Enter
  Callback<> taps;

  void SetCharacterLimit(int limit) { m_characterLimit = limit; }  // UTF-16 units; 0: none
  void SetPlaceholder(const Text& text);
  Ref<Label> GetLabel() const;  // the first one on or below the object, unless another was set
  void SetLabel(Ref<Label> label);

  bool IsFocused() const { return Focused().Get() == this; }
  void SetFocused(bool focused);
  static Ref<TextInput> Focused();  // none when nobody is typing
  void Type(const Text& text, const std::vector<Key>& keys);
  void Compose(const Text& text);  // shown at the caret, but no part of the value yet

  void OnStart() override { Show(); }
  void OnDisabled() override { SetFocused(false); }
  void OnPress(bool down) override;
  void OnClick() override { taps(); }

 protected:
  void DropReferences() override;

 private:
  FIELDS(TextInput);

  void Edit(Key key);
  void Change(const Text& before, const Text& after);  // the caret is between them
  int LengthOf(const Text& text) const;
  Text Cut(const Text& text, int limit) const;
  void Show();
  void Fit(const Label& label, std::string& before, std::string& after) const;
  void OnPressElsewhere(Ref<GameObject> pressed);

  Text m_value = "";
  Text m_placeholder;
  int m_characterLimit = 0;
  bool m_countsWidth = false;  // letters of other scripts take two of the limit
  bool m_isSecret = false;     // a password, which nobody may read over the player's shoulder
  Ref<Label> m_label;
  int m_caret = 0;  // in bytes
  Text m_composing = "";
};
