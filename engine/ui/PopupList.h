// PopupList: a line that opens a list to choose from when it is clicked. Its value is the chosen text, which
// the label on or below its object shows.
#pragma once

#include "engine/scene/Component.h"

class PopupList : public Component {
 public:
  List<Text> GetItems() const { return m_items; }  // the list itself
  void AddItem(const Text& item) { m_items.Add(item); }

  Text GetValue() const { return m_value; }  // none before the first choice
  void SetValue(const Text& value);
  void SelectFirst();
  Listeners<> changes;  // another value, by code too

  bool IsOpen() const { return static_cast<bool>(m_list); }
  void Open();
  void Close();

  void OnStart() override { Show(); }
  void OnClick() override;
  void OnDisabled() override { Close(); }

 protected:
  void DropReferences() override;

 private:
  FIELDS(PopupList);

  void Show();
  void OnPressElsewhere(Ref<GameObject> pressed);

  List<Text> m_items = List<Text>::New();
  Text m_value;
  Ref<GameObject> m_list;  // while it is open
};
