// The properties of a rune and of the suit that it belongs to.
#pragma once

#include "engine/scene/GameObject.h"

struct FuWenPropData;

class FuWenPropsListUI : public Shared {
 public:
  FuWenPropsListUI(Ref<GameObject> /*go*/, bool /*suitGrid*/) { NotBuilt("FuWenPropsListUI"); }
  void SetData(Text /*fuWenName*/, Text /*quality*/, Text /*equipState*/,
               List<Ref<FuWenPropData>> /*runeProps*/, List<Ref<FuWenPropData>> /*suitProps*/) {
    NotBuilt("FuWenPropsListUI::SetData");
  }
  void SetActive(bool /*active*/) { NotBuilt("FuWenPropsListUI::SetActive"); }
  void Destroy() { NotBuilt("FuWenPropsListUI::Destroy"); }
};
