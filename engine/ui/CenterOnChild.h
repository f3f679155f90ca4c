// CenterOnChild: lets a scroll view come to rest with a child in the middle, as a wheel to choose from does.
// It stands on the object of the children's layout; the first child is in the middle at the start.
//
// On any other object, an entry of a list, it scrolls the list once to that entry, each time it is enabled.
#pragma once

#include "engine/scene/Component.h"

class ScrollView;

class CenterOnChild : public Component {
 public:
  Listeners<Ref<GameObject>> onCentre;  // a child came to rest in the middle
  Ref<GameObject> GetCentred() const { return m_centred; }
  void CentreOn(Ref<GameObject> child);

  void OnEnabled() override;
  void OnStart() override;

 protected:
  void DropReferences() override { onCentre.Clear(); }

 private:
  bool IsWheel() const;
  Vec2 WayTo(const Ref<GameObject>& child) const;
  void Settle();

  Ref<ScrollView> m_view;
  Ref<GameObject> m_centred;
};
