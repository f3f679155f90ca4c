// CenterOnChild: makes a scroll view come to rest with a child in the middle, as a wheel to choose from does.
// It stands on the children's parent; the first child is in the middle at the start.
//
// On a single entry of a list it scrolls once, each time that it is enabled, until that entry is in the
// middle.
#pragma once

#include "engine/scene/Component.h"

class CenterOnChild : public Component {
 public:
  Callback<Ref<GameObject>> onCentre;    // a child came to rest in the middle
  Ref<GameObject> GetCentred() const;    // none before the first rest
  void CentreOn(Ref<GameObject> child);  // glides there
  void Recentre();                       // to the nearest child

  void OnEnabled() override;
  void OnLateFrame() override;

 protected:
  void DropReferences() override { onCentre.Clear(); }

 private:
  Ref<GameObject> m_centred;
};
