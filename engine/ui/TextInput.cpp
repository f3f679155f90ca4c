/*
 * Edits a UTF-8 text and keeps a label in step with it. Typed text and most editing keys go
 * through Put, which replaces a range, and Change, which cuts to the limit, sets the caret, calls
 * Show and tells the listeners; Compose holds unfinished input beside the value. The caret and the
 * anchor are byte offsets into the value, while m_left counts bytes of the shown text, which
 * differ for a secret: ShownSize leads from one to the other, PlaceAt back. One field at a time
 * has the focus, in s_focused, and listens for presses elsewhere only that long.
 */
#include "engine/ui/TextInput.h"

#include "engine/draw/Font.h"
#include "engine/draw/TextStops.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/input/Kana.h"
#include "engine/ui/Afterthought.h"
#include "engine/ui/Button.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/TypingMarks.h"
#include "engine/ui/UICamera.h"

FIELDS_OF(TextInput)
    .Field("value", &TextInput::m_value)
    .Field("placeholder", &TextInput::m_placeholder)
    .Field("characterLimit", &TextInput::m_characterLimit)
    .Field("countsWidth", &TextInput::m_countsWidth)
    .Field("secret", &TextInput::m_isSecret)
    .Field("label", &TextInput::m_label)
    .Field("button", &TextInput::m_button);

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

// --- The value.

static bool IsInside(std::string_view text, int place) {
  // In UTF-8 the bytes 10xxxxxx continue a character. Both ends of the text count as outside,
  // which ends the loops that step over such bytes.
  return place > 0 && place < static_cast<int>(text.size()) && (text[place] & 0xC0) == 0x80;
}

// The place behind the character that begins there.
static int Behind(std::string_view text, int place) {
  // At the end of the text this gives one more than its size, so Next has to limit it.
  do ++place;
  while (IsInside(text, place));
  return place;
}

int TextInput::LengthOf(std::string_view text) const {
  int length = 0;
  for (int at = 0, next; at < static_cast<int>(text.size()); at = next) {
    next = Behind(text, at);
    // Two or three bytes give 1 unit, four give 2, a surrogate pair; a single byte is raised from
    // 0 to 1.
    int units = std::max((next - at) / 2, 1);  // of UTF-16
    // With m_countsWidth "aあ" has the length 3.
    length += m_countsWidth && next - at > 1 ? 2 * units : units;
  }
  return length;
}

// The start of a text, that long at most.
Text TextInput::Cut(const Text& text, int limit) const {
  int end = 0;
  for (int next; end < static_cast<int>(text.Size()); end = next) {
    next = Behind(text, end);
    // Only whole characters are taken: with a limit of 3, two characters of 2 units each leave
    // one.
    limit -= LengthOf(text.View().substr(end, next - end));
    if (limit < 0) break;
  }
  return text.Sub(0, end);
}

void TextInput::Change(const Text& before, const Text& after) {
  Text value = Cut(before + after, m_characterLimit);
  // Where the limit cuts into the first part, the caret goes to the end of what is left.
  m_caret = m_anchor = static_cast<int>(std::min(before.Size(), value.Size()));
  bool changed = !(value == m_value);
  m_value = value;
  // The label is set even for an equal value, as the caret may have moved, and before the
  // listeners are called, so that they find the field up to date.
  Show();
  if (changed) Guard("changes", [this] { changes(); });
}

// What was copied elsewhere may have several lines.
void TextInput::Put(Range range, const Text& text) {
  Text before = m_value.Sub(0, range.begin), after = m_value.Sub(range.end);
  std::string line = text.String();
  // The byte has to be unsigned: as a negative char, each byte of a longer character would count
  // as below a blank.
  std::ranges::replace_if(
      line, [](unsigned char byte) { return byte < ' ' || byte == 0x7f; }, ' ');
  // The new text is cut, not what stands behind it: with a limit of 10, 4 before and 5 after,
  // "abc" adds only "a".
  int room = m_characterLimit - LengthOf(before) - LengthOf(after);
  if (line.empty()) return Change(before, after);
  // Without room a selection is still deleted, but with nothing selected the field stays as it is.
  if (room > 0 || !range.IsEmpty()) Change(room > 0 ? before + Cut(line, room) : before, after);
}

// --- Places between its characters, in bytes.

int TextInput::Next(int place) const {
  return std::min(Behind(m_value, place), static_cast<int>(m_value.Size()));
}

int TextInput::Previous(int place) const {
  do place = std::max(place - 1, 0);
  while (IsInside(m_value, place));
  return place;
}

TextInput::Range TextInput::WordAt(int place) const {
  // The wide blank has three bytes, so the rest of the text is compared, not one byte.
  auto isBlank = [this](int at) {
    std::string_view rest = m_value.View().substr(at);
    return rest.starts_with(' ') || rest.starts_with("　");
  };
  Range word = {place, place};
  while (word.begin > 0 && !isBlank(Previous(word.begin))) word.begin = Previous(word.begin);
  while (word.end < static_cast<int>(m_value.Size()) && !isBlank(word.end)) word.end = Next(word.end);
  return word;
}

void TextInput::Select(int from, int to) {
  m_anchor = from;
  m_caret = to;
  Show();
}

// --- What the label shows.

// A dot for each character.
static Text Hidden(const Text& text) {
  // Counts the bytes that begin a character: "aé" gives two dots, which take six bytes.
  auto begins = [](unsigned char byte) { return (byte & 0xC0) != 0x80; };
  std::string dots;
  for (auto left = std::count_if(text.View().begin(), text.View().end(), begins); left > 0; --left)
    dots += "●";
  return dots;
}

int TextInput::ShownSize(int begin, int end) const {
  Text part = m_value.Sub(begin, end - begin);
  return static_cast<int>((m_isSecret ? Hidden(part) : part).Size());
}

// One line shows what is around the caret, and moves no more than it must; without a caret its beginning.
Text TextInput::Fit(const Label& label, const Text& text, int caret) {
  if (!IsFocused()) m_left = 0;
  // A label of several lines, or one that grows, gets the whole text.
  if (label.GetMaxLines() != 1 || label.GetOverflow() == LabelOverflow::Grow) return text;
  std::string_view all = text;
  int size = static_cast<int>(all.size());
  auto fits = [&](int begin, int end) {
    return Font::Measure(all.substr(begin, end - begin), label.GetFontSize(), label.GetPen()).x <=
           label.GetWidth();
  };
  auto move = [&](int& place, int by) {
    do place += by;
    while (IsInside(all, place));
  };
  // The beginning goes back to the caret if that is further left, then to the start of a
  // character, as the text may have changed, and then forward until the caret fits.
  m_left = std::min(m_left, caret);
  while (IsInside(all, m_left)) --m_left;
  while (m_left < caret && !fits(m_left, caret)) move(m_left, 1);
  // After a deletion there may be room again: the beginning goes back as long as everything up to
  // the end fits.
  for (int wider = m_left; wider > 0;) {
    move(wider, -1);
    if (!fits(wider, size)) break;
    m_left = wider;
  }
  // What is too long is cut on the right, but never before the caret.
  int end = size;
  while (end > caret && end > m_left && !fits(m_left, end)) move(end, -1);
  return text.Sub(m_left, end - m_left);
}

void TextInput::Show() {
  Ref<Label> label = GetLabel();
  if (!label) return;
  bool focused = IsFocused(), empty = m_value.IsEmpty() && !focused;
  // What is being composed is shown at the caret without entering m_value; the caret is drawn
  // behind it.
  Text before = m_value.Sub(0, m_caret) + m_composing, after = m_value.Sub(m_caret);
  if (m_isSecret) before = Hidden(before), after = Hidden(after);
  int caret = focused ? static_cast<int>(before.Size()) : 0;
  // Fit sets m_left, which the caret and the marks below are counted from, so it has to come
  // first.
  Text shown = Fit(*label, before + after, caret);
  label->SetMarkup(false);
  label->SetText(empty ? m_placeholder : shown);
  label->SetTint({1, 1, 1, empty ? 0.5f : 1});
  label->SetCaret(focused ? caret - m_left : -1);

  TypingMarks::Range selected, composed;
  if (focused) {
    Range range = Selected();
    // This is negative where the selection begins left of the shown part.
    int begin = ShownSize(0, range.begin) - m_left;
    selected = {begin, begin + ShownSize(range.begin, range.end)};
    composed = {ShownSize(0, m_caret) - m_left, caret - m_left};
  }
  Ref<GameObject> object = label->Owner();
  // Only a focused field creates the marks; one without the focus empties those it has.
  if (Ref<TypingMarks> marks = focused ? object->GetOrAdd<TypingMarks>() : object->Get<TypingMarks>())
    marks->Show(selected, composed);
}

// --- The focus.

void TextInput::SetFocused(bool focused) {
  if (IsFocused() == focused) return;
  // The other field goes first, while s_focused still names it; otherwise it would take itself for
  // unfocused and keep listening for presses.
  if (Ref<TextInput> other = s_focused; other && focused) other->SetFocused(false);
  s_focused = focused ? this : nullptr;
  m_composing = "";
  Callback<Ref<GameObject>> elsewhere = {this, &TextInput::OnPressElsewhere};
  if (focused) {
    m_caret = m_anchor = static_cast<int>(m_value.Size());
    UICamera::presses.Add(elsewhere);
  } else {
    UICamera::presses.Remove(elsewhere);
  }
  Show();
}

int TextInput::PlaceAt(Vec3 worldPoint) const {
  Ref<Label> label = GetLabel();
  int size = static_cast<int>(m_value.Size()), place = 0;
  if (!label || m_value.IsEmpty()) return size;
  // Walks through the value until as many bytes are shown: in a secret "abc" the shown byte 6 is
  // place 2.
  int shown = m_left + TypingMarks::ByteAt(*label, worldPoint);
  while (place < size && ShownSize(0, place) < shown) place = Next(place);
  return place;
}

// Straight above the caret or below it; where there is no such line, where it is.
int TextInput::PlaceInNextLine(bool up) const {
  Ref<Label> label = GetLabel();
  if (!label) return m_caret;
  std::vector<TextStop> stops = label->GetStops();
  // The search relies on the stops being in the order of their bytes.
  auto caret = std::ranges::lower_bound(stops, ShownSize(0, m_caret) - m_left, {}, &TextStop::byte);
  if (caret == stops.end()) return m_caret;
  const Rect& here = caret->area;
  return PlaceAt(label->Owner()->ToWorld({here.x, here.Centre().y + (up ? here.height : -here.height), 0}));
}

// What is still being composed would lose its place.
void TextInput::OnPress(bool down) {
  if (!down || !IsEnabled() || !m_composing.IsEmpty()) return;
  // The place is taken before the focus, which moves the caret to the end and may shift the text
  // under the pointer.
  int place = PlaceAt(UICamera::LastTouchWorldPoint());
  // Asked before SetFocused too: a field that only now gets the focus has no selection to extend.
  bool selects = IsFocused() && Input::KeyHeld(Key::Shift);
  SetFocused(true);
  Select(selects ? m_anchor : place, place);
}

void TextInput::OnDrag(Vec2) {
  // On an object with a DragScroll, dragging doesn't select.
  if (IsFocused() && m_composing.IsEmpty() && !Owner()->Get<DragScroll>())
    Select(m_anchor, PlaceAt(UICamera::LastTouchWorldPoint()));
}

void TextInput::OnDoubleClick() {
  if (!IsFocused()) return;
  Range word = WordAt(m_caret);
  Select(word.begin, word.end);
}

// Whoever decides on a name means it as it stands there.
void TextInput::OnPressElsewhere(Ref<GameObject> pressed) {
  if (pressed == Owner()) return;
  bool sends = submits && pressed && pressed->Name() == m_button;
  if (sends && m_composing.IsEmpty()) return;  // who chats goes on
  // Emptied before Put, which shows the label and would else show the text twice; SetFocused would
  // throw it away.
  if (Text composed = std::exchange(m_composing, ""); !composed.IsEmpty()) Put(Selected(), composed);
  SetFocused(false);
}

// --- Typing.

void TextInput::Type(const Text& text, const std::vector<EditKey>& keys) {
  if (!text.IsEmpty()) Put(Selected(), text);
  for (const EditKey& key : keys) {
    // Enter, Tab or Escape may take the focus away; the keys after them are then dropped.
    if (IsFocused()) Edit(key);
  }
}

void TextInput::Compose(const Text& text) {
  if (text == std::exchange(m_composing, text)) return;
  // The first composed text deletes the selection at once, and Put shows the label by itself.
  Selected().IsEmpty() ? Show() : Put(Selected(), "");
}

void TextInput::Edit(const EditKey& struck) {
  Range selected = Selected(), whole = {0, static_cast<int>(m_value.Size())};
  bool isSelected = !selected.IsEmpty();
  auto moveTo = [&](int place) { Select(struck.selects ? m_anchor : place, place); };
  auto makeKana = [&](Text (*kana)(const Text&)) {
    // Without a selection, only the letters from the word's beginning to the caret are converted.
    Range range = isSelected ? selected : Range{WordAt(m_caret).begin, m_caret};
    Put(range, kana(m_value.Sub(range.begin, range.end - range.begin)));
  };
  switch (struck.key) {
    case Key::Left:
      // Without selecting, an arrow goes to the selection's edge, not a character further.
      return moveTo(isSelected && !struck.selects ? selected.begin : Previous(m_caret));
    case Key::Right:
      return moveTo(isSelected && !struck.selects ? selected.end : Next(m_caret));
    case Key::Up:
    case Key::Down:
      return moveTo(PlaceInNextLine(struck.key == Key::Up));
    case Key::Home:
      return moveTo(whole.begin);
    case Key::End:
      return moveTo(whole.end);
    case Key::SelectAll:
      return Select(whole.begin, whole.end);
    case Key::Backspace:
      // At the beginning the range is empty, so the value stays equal and no listener is called.
      return Put(isSelected ? selected : Range{Previous(m_caret), m_caret}, "");
    case Key::Delete:
      return Put(isSelected ? selected : Range{m_caret, Next(m_caret)}, "");
    case Key::Copy:
    case Key::Cut:
      // A secret is neither copied nor cut.
      if (!isSelected || m_isSecret) return;
      Clipboard::Write(m_value.Sub(selected.begin, selected.end - selected.begin));
      return struck.key == Key::Cut ? Put(selected, "") : void();
    case Key::Paste:
      return Put(selected, Clipboard::Read());
    case Key::Hiragana:
      return makeKana(&Kana::ToHiragana);
    case Key::Katakana:
      return makeKana(&Kana::ToKatakana);
    case Key::Tab:
      return GoToNext(struck.selects);
    case Key::Return:
      return Submit();
    case Key::Escape:
      Input::Forget(Key::Escape);  // it leaves the field, not the game
      return SetFocused(false);
    default:
      return;
  }
}

// Where a question comes up, or the window closes, the field has done its part; who chats goes on typing.
void TextInput::Submit() {
  submits ? submits() : PressButton();
  if (IsFocused() && !UICamera::IsOnTop(Owner())) SetFocused(false);
}

void TextInput::PressButton() {
  Ref<GameObject> object;
  // Climbs from the parent upwards, so the button in the nearest surrounding object is taken.
  for (Ref<GameObject> above = Owner()->Parent(); above && !object && !m_button.IsEmpty();
       above = above->Parent())
    object = above->Find(m_button);
  if (!object || !UICamera::IsOnTop(object)) return;
  RememberClick(object);
  UICamera::Touch(object);
}

// The fields of a window are written in the order in which they are filled.
void TextInput::GoToNext(bool back) {
  List<Ref<TextInput>> fields = List<Ref<TextInput>>::New();
  for (auto field : UICamera::ScreenOf(Owner())->All<TextInput>()) {
    if (field->IsRunning() && UICamera::IsOnTop(field->Owner())) fields.Add(field);
  }
  int place = fields.IndexOf(this), count = fields.Count();
  if (place < 0 || count < 2) return;
  // Adding count - 1 goes back without a negative remainder: from place 0 of 3 to place 2.
  Ref<TextInput> next = fields[(place + (back ? count - 1 : 1)) % count];
  next->SetFocused(true);
  // All is selected, so that typing replaces it.
  next->Select(0, static_cast<int>(next->m_value.Size()));
}

void TextInput::DropReferences() {
  changes.Clear();
  submits.Clear();
  taps.Clear();
  // The focus is cleared directly, as SetFocused would also set the label.
  if (s_focused.Raw() == this) s_focused = nullptr;
  UICamera::presses.Remove({this, &TextInput::OnPressElsewhere});
}
