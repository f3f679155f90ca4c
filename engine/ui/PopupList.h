// PopupList: a line that opens a list to choose from when it is clicked. Its value is the chosen text.
#pragma once

#include "engine/scene/Component.h"

class PopupList : public Component {
 public:
  List<Text> GetItems() const { return m_items; }  // the list itself
  void AddItem(const Text& item) { m_items.Add(item); }
  void Clear() { m_items.Clear(); }

  Text GetValue() const { return m_value; }
  void SetValue(const Text& value);
  void SelectFirst();
  Callback<> changes;

  bool IsOpen() const { return static_cast<bool>(m_open); }
  void Close();

  void OnClick() override;
  void OnDisabled() override { Close(); }

 protected:
  void DropReferences() override { changes.Clear(); }

 private:
  List<Text> m_items = List<Text>::New();
  Text m_value;
  Ref<GameObject> m_open;
};
