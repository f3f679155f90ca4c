// Toggles for the properties that runes are filtered by, of which five can be on.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Toggle;
struct VNPropIconData;

class FuWenPropFiltrates : public Shared {
 public:
  FuWenPropFiltrates(Ref<GameObject> scrollView, Callback<> changed);
  List<Text> Chosen() const;             // their names, in the order of the toggles
  void Choose(const List<Text>& names);  // nobody is told
  void Reset() { Choose(List<Text>::New()); }

 private:
  void Add(const VNPropIconData& property);
  void OnToggle(const Ref<Toggle>& toggle);

  Ref<GameObject> m_scrollView;
  Callback<> m_changed;
  List<std::pair<Text, Ref<Toggle>>> m_items = List<std::pair<Text, Ref<Toggle>>>::New();
  bool m_isSetting = false;
};
