// CenterOnChild: lets a scroll view come to rest with a child in the middle, as a wheel to choose from does.
// It stands on the object of the children's layout; the first child is in the middle at the start.
//
// On any other object, an entry of a list, it scrolls the list once to that entry, each time it is enabled.
#pragma once

#include "engine/scene/Component.h"

class ScrollView;

class CenterOnChild : public Component {
 public:
  Ref<GameObject> GetCentred() const { return m_centred; }  // or still on its way to the middle
  void CentreOn(Ref<GameObject> child);

  void OnEnabled() override;
  void OnStart() override;

 private:
  bool IsWheel() const;
  Vec2 WayTo(const Ref<GameObject>& child) const;
  void Settle();

  Ref<ScrollView> m_view;
  Ref<GameObject> m_centred;
};
