// The leader's dialogs: the family's name and notice, and who may join it.
#pragma once

#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/ui/UIBase.h"

class TextInput;

class FamilySysModifyUI : public Shared {
 public:
  enum Type { None = 0, Notice = 1, Name = 2 };

  explicit FamilySysModifyUI(Ref<GameObject> screen);
  void SetActive(bool active, Type type);

 private:
  // None yields the notice's input too, so check m_type first where that matters, as the
  // constructor's listener does.
  Ref<TextInput> Field() const { return m_type == Name ? m_inputName : m_inputNotice; }
  void OnSubmit();

  Ref<GameObject> m_nameUi, m_noticeUi;
  Ref<TextInput> m_inputName, m_inputNotice;
  Chosen<Type> m_type{"family's dialog", None};
  Chosen<Text> m_typed{"family's text"};
};

class LimitLevPanel : public UIBase {
 public:
  explicit LimitLevPanel(Ref<GameObject> screen);
  // The timer's callback uses this panel, so it must not outlast it.
  ~LimitLevPanel() override { Stop(); }
  void SetData(int type, int level);

 private:
  void ChangeLev(bool forward);
  void ChangeType();
  void Hold(const char* button, bool forward);
  void Stop();
  void Submit();
  void Show();

  // ChangeLev keeps the level within 0 to 90; ChangeType leaves the type at 0 or 1.
  int m_curLev = 1, m_curType = 0;
  Timer m_timer;  // while a button is held
};
