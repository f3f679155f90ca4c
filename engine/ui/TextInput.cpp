#include "engine/ui/TextInput.h"

#include <algorithm>

#include "engine/draw/Font.h"
#include "engine/input/Input.h"
#include "engine/ui/UICamera.h"

FIELDS_OF(TextInput)
    .Field("value", &TextInput::m_value)
    .Field("placeholder", &TextInput::m_placeholder)
    .Field("characterLimit", &TextInput::m_characterLimit)
    .Field("countsWidth", &TextInput::m_countsWidth)
    .Field("secret", &TextInput::m_isSecret)
    .Field("label", &TextInput::m_label);

static Ref<TextInput> s_focused;

Ref<TextInput> TextInput::Focused() {
  return s_focused;
}

void TextInput::SetValue(const Text& value) {
  Change(value, "");
}

void TextInput::SetPlaceholder(const Text& text) {
  m_placeholder = text;
  Show();
}

Ref<Label> TextInput::GetLabel() const {
  return m_label ? m_label : Owner()->First<Label>();
}

void TextInput::SetLabel(Ref<Label> label) {
  m_label = label;
  Show();
}

int TextInput::LengthOf(const Text& text) const {
  constexpr int ascii = 0x80;
  int length = text.Length16(), wide = 0;
  for (int i = 0; m_countsWidth && i < length; ++i) wide += text.At16(i) >= ascii;
  return length + wide;
}

// The start of a text, that long at most, without half a character at its end.
Text TextInput::Cut(const Text& text, int limit) const {
  if (limit <= 0) return text;
  int units = std::min(text.Length16(), limit);
  while (LengthOf(text.Sub16(0, units)) > limit) --units;
  bool half = units < text.Length16() && units > 0 && (text.At16(units - 1) & 0xFC00) == 0xD800;
  return text.Sub16(0, half ? units - 1 : units);
}

void TextInput::Change(const Text& before, const Text& after) {
  Text value = Cut(before + after, m_characterLimit);
  m_caret = static_cast<int>(std::min(before.Size(), value.Size()));
  bool changed = !(value == m_value);
  m_value = value;
  Show();
  if (changed) Guard("changes", [this] { changes(); });
}

// A dot for each character.
static Text Hidden(const Text& text) {
  auto begins = [](unsigned char byte) { return (byte & 0xC0) != 0x80; };
  std::string dots;
  for (auto left = std::count_if(text.View().begin(), text.View().end(), begins); left > 0; --left)
    dots += "●";
  return dots;
}

// One line shows what is around the caret, as much as it has room for; without a caret its beginning.
void TextInput::Fit(const Label& label, std::string& before, std::string& after) const {
  if (label.GetMaxLines() != 1 || label.GetOverflow() == LabelOverflow::Grow) return;
  if (!IsFocused()) after = std::exchange(before, "") + after;
  auto isInside = [](char byte) { return (byte & 0xC0) == 0x80; };
  auto width = [&](const std::string& text) { return Font::Measure(text, label.GetFontSize()).x; };
  float room = static_cast<float>(label.GetWidth());
  while (!before.empty() && width(before) > room)
    before.erase(0, std::find_if_not(before.begin() + 1, before.end(), isInside) - before.begin());
  while (!after.empty() && width(before + after) > room) {
    while (isInside(after.back())) after.pop_back();
    after.pop_back();
  }
}

void TextInput::Show() {
  Ref<Label> label = GetLabel();
  if (!label) return;
  bool focused = IsFocused(), empty = m_value.IsEmpty() && !focused;
  Text before = m_value.Sub(0, m_caret) + m_composing, after = m_value.Sub(m_caret);
  if (m_isSecret) before = Hidden(before), after = Hidden(after);
  std::string left = before.String(), right = after.String();
  Fit(*label, left, right);
  label->SetMarkup(false);
  label->SetText(empty ? m_placeholder : Text(left + right));
  label->SetTint({1, 1, 1, empty ? 0.5f : 1});
  label->SetCaret(focused ? static_cast<int>(left.size()) : -1);
}

void TextInput::SetFocused(bool focused) {
  if (IsFocused() == focused) return;
  if (Ref<TextInput> other = s_focused; other && focused) other->SetFocused(false);
  s_focused = focused ? this : nullptr;
  m_composing = "";
  Callback<Ref<GameObject>> elsewhere = {this, &TextInput::OnPressElsewhere};
  if (focused) {
    m_caret = static_cast<int>(m_value.Size());
    UICamera::presses.Add(elsewhere);
  } else {
    UICamera::presses.Remove(elsewhere);
  }
  Show();
}

void TextInput::OnPress(bool down) {
  if (down && IsEnabled()) SetFocused(true);
}

void TextInput::OnPressElsewhere(Ref<GameObject> pressed) {
  if (pressed != Owner()) SetFocused(false);
}

// --- Typing.

void TextInput::Type(const Text& text, const std::vector<Key>& keys) {
  if (!text.IsEmpty()) {
    Text before = m_value.Sub(0, m_caret), after = m_value.Sub(m_caret);
    int room = m_characterLimit - LengthOf(before) - LengthOf(after);
    if (m_characterLimit <= 0) {
      Change(before + text, after);
    } else if (room > 0) {
      Change(before + Cut(text, room), after);
    }
  }
  for (Key key : keys) {
    if (IsFocused()) Edit(key);
  }
}

void TextInput::Compose(const Text& text) {
  if (text != std::exchange(m_composing, text)) Show();
}

void TextInput::Edit(Key key) {
  // Where the characters next to the caret begin and end.
  auto isInside = [this](int at) { return (m_value.View()[at] & 0xC0) == 0x80; };
  int size = static_cast<int>(m_value.Size()), left = std::max(m_caret - 1, 0),
      right = std::min(m_caret + 1, size);
  while (left > 0 && isInside(left)) --left;
  while (right < size && isInside(right)) ++right;

  auto moveTo = [this](int place) {
    m_caret = place;
    Show();
  };
  switch (key) {
    case Key::Left:
      return moveTo(left);
    case Key::Right:
      return moveTo(right);
    case Key::Home:
      return moveTo(0);
    case Key::End:
      return moveTo(size);
    case Key::Backspace:
      return Change(m_value.Sub(0, left), m_value.Sub(m_caret));
    case Key::Delete:
      return Change(m_value.Sub(0, m_caret), m_value.Sub(right));
    case Key::Return:
      SetFocused(false);
      return submits();
    case Key::Escape:
      return SetFocused(false);
    default:
      return;
  }
}

void TextInput::DropReferences() {
  changes.Clear();
  submits.Clear();
  taps.Clear();
  if (s_focused.Raw() == this) s_focused = nullptr;
  UICamera::presses.Remove({this, &TextInput::OnPressElsewhere});
}
