// ShowsAlone: while its panel is there, none that lies below it is seen: buttons and signs over a scene in
// which somebody speaks, say. Of the people in the scene it shows the player and whom he talks to.
#pragma once

#include "engine/scene/Listed.h"

class Panel;

class ShowsAlone : public Listed<ShowsAlone> {
 public:
  static bool IsAny() { return !AllRunning().empty(); }
  static bool Hides(const Panel& panel);
  static bool Hides(const Ref<GameObject>& person);

  static Ref<GameObject> Speaker();                 // none when nobody in the scene speaks
  void SetSpeaker(Text name) { m_speaker = name; }  // his object's

 private:
  Text m_speaker;
};
