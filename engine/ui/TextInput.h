// TextInput: a line that the player types into. A press on its object's collider gives it the focus, one
// elsewhere takes it away. The value is as typed; the label shows it, or the placeholder while it is empty.
// What is too long for a single line moves with the caret.
//
// Texts are selected, copied and pasted as everywhere on a desktop, and Tab leads to the next field. F6 and
// F7 make hiragana and katakana of the letters before the caret, for who has no input method.
#pragma once

#include <algorithm>

#include "engine/ui/Label.h"

struct EditKey;

class TextInput : public Component {
 public:
  Text GetValue() const { return m_value; }  // never none
  void SetValue(const Text& value);          // cut to the limit
  Listeners<> changes;                       // by typing and by code
  Listeners<> submits;                       // Enter, which else presses the field's button
  Listeners<> taps;

  void SetCharacterLimit(int limit) { m_characterLimit = limit; }  // UTF-16 units
  void SetPlaceholder(const Text& text);
  Ref<Label> GetLabel() const;  // the first one on or below the object, unless another was set
  void SetLabel(Ref<Label> label);

  bool IsFocused() const { return Focused().Get() == this; }
  void SetFocused(bool focused);
  static Ref<TextInput> Focused();  // none when nobody is typing
  void Type(const Text& text, const std::vector<EditKey>& keys);
  void Compose(const Text& text);  // shown at the caret, but no part of the value yet

  void OnStart() override { Show(); }
  void OnDisabled() override { SetFocused(false); }
  void OnPress(bool down) override;
  void OnDrag(Vec2 pixels) override;
  bool TakesDrags() const override { return true; }
  void OnClick() override { taps(); }
  void OnDoubleClick() override;

 protected:
  void DropReferences() override;

 private:
  struct Range {
    int begin, end;
    bool IsEmpty() const { return begin == end; }
  };
  FIELDS(TextInput);

  void Edit(const EditKey& struck);
  void Submit();
  void PressButton();
  void GoToNext(bool back);
  void Put(Range range, const Text& text);  // in place of what is there, as far as the limit allows
  void Select(int from, int to);
  void Change(const Text& before, const Text& after);  // the caret is between them
  int LengthOf(std::string_view text) const;
  Text Cut(const Text& text, int limit) const;
  int Next(int place) const;
  int Previous(int place) const;
  Range Selected() const { return {std::min(m_anchor, m_caret), std::max(m_anchor, m_caret)}; }
  Range WordAt(int place) const;  // between blanks

  void Show();
  Text Fit(const Label& label, const Text& text, int caret);
  int ShownSize(int begin, int end) const;
  int PlaceAt(Vec3 worldPoint) const;
  int PlaceInNextLine(bool up) const;
  void OnPressElsewhere(Ref<GameObject> pressed);

  Text m_value = "";
  Text m_placeholder;
  int m_characterLimit = 100;
  bool m_countsWidth = false;  // letters of other scripts take two of the limit
  bool m_isSecret = false;     // a password, which nobody may read over the player's shoulder
  Ref<Label> m_label;
  Text m_button;     // its name
  int m_caret = 0;   // in bytes
  int m_anchor = 0;  // the selection's other end
  int m_left = 0;    // where what is shown begins, in bytes of all that could be
  Text m_composing = "";
};
