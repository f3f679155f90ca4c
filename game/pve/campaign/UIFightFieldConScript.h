// The stages of one chapter, as they lie on its picture.
#pragma once

#include "engine/scene/GameObject.h"

class UIFightFieldItemScript;
struct FightFieldChapterData;

class UIFightFieldConScript : public Shared {
 public:
  static constexpr float PosY = 30, secondsOfSlide = 0.3f;

  explicit UIFightFieldConScript(Ref<GameObject> parent);
  void setData(Ref<FightFieldChapterData> chapter);
  void ShowPath();                   // without the dots that a bubble would cut through
  void Slide(float from, float to);  // one that has left is gone
  void destroySelf();

  List<Ref<UIFightFieldItemScript>> items = List<Ref<UIFightFieldItemScript>>::New();

 private:
  Ref<GameObject> m_gameObject;
  Ref<FightFieldChapterData> m_data;
};
