// FitsRows: makes a <window rows="..."> no higher than the rows of that list need, still in the middle of the
// screen, on its lower edge where nothing is shaded round it, or hanging from where its top is; what stands
// below the list moves up with its edge, and sprites behind the list become lower with the window. Without
// any row the window keeps its height, for what says why there are none.
#pragma once

#include <vector>

#include "engine/ui/ScrollView.h"

class Sprite;

class FitsRows : public Component {
 public:
  void KeepRoomFor(float height) { m_least = height; }  // of the highest, where a list has several pages

  void OnLateFrame() override;
  void DropReferences() override {
    m_grounds.clear();
    m_below.clear();
  }

 private:
  FIELDS(FitsRows);

  void FindParts();
  void Shrink(float by);
  Ref<GameObject> Shade() const;

  Ref<ScrollView> m_list;
  bool m_hangs = false;
  float m_least = 0, m_spare = 0;
  std::vector<Ref<Sprite>> m_grounds;    // behind the list
  std::vector<Ref<GameObject>> m_below;  // what moves with its edge
};
