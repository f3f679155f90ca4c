/*
 * Switches a value, shows or hides its mark and tells the listeners. In a group other than 0,
 * switching one on first switches off the others on its screen, each telling its own listeners.
 */
#include "engine/ui/Toggle.h"

#include "engine/ui/UICamera.h"

FIELDS_OF(Toggle)
    .Field("value", &Toggle::m_value)
    .Field("group", &Toggle::m_group)
    .Field("mayBeNone", &Toggle::m_mayBeNone)
    .Field("mark", &Toggle::m_mark);

static Ref<Toggle> s_current;

Ref<Toggle> Toggle::Current() {
  return s_current;
}

void Toggle::SetValue(bool value) {
  if (m_value == value) return;
  m_value = value;
  ShowMark();
  if (value && m_group != 0) {
    for (auto other : UICamera::ScreenOf(Owner())->All<Toggle>()) {
      if (other && other.Get() != this && other->m_group == m_group) other->SetValue(false);
    }
  }
  // A handler of another one may have set this one back, which has told of itself by then.
  if (m_value != value) return;
  // A handler may switch another toggle, which is then the current one; the outer one is put back
  // afterwards.
  Ref<Toggle> outer = std::exchange(s_current, this);
  Guard("changes", [this] { changes(); });
  s_current = outer;
}

void Toggle::ShowMark() {
  if (m_mark) m_mark->SetAlpha(m_value ? 1 : 0);
}

void Toggle::OnClick() {
  // In a group a click can't switch off the chosen one, unless m_mayBeNone is set.
  if (!IsEnabled() || (m_value && m_group != 0 && !m_mayBeNone)) return;
  SetValue(!m_value);
}
