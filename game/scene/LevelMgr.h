// LevelMgr: loads scenes, on the core's root object. A load has no failure report: its callback only says
// that it is over, in the step that sees it for one by number, a frame later for one by name.
#pragma once

#include "engine/scene/Component.h"

class LevelMgr : public Component {
 public:
  Text loadedLevelName;  // when the last of its loads was over

  void LoadLevel(Text LevelName);  // now
  // Through an empty scene, between two real ones: the numbers 1 and 0 in turn.
  void LoadTargetLevelAsync(Callback<int> onlevelLoaded);
  void LoadTargetLevelAsync(int levelIdx, Callback<int> onlevelLoaded);
  void LoadTargetLevelAsync(Text sceneName, Callback<Text> onlevelLoaded);
  void LoadAdditiveLevelAsync(Text additiveLevel, Callback<Text> onAdditiveLevelLoaded);

 private:
  int m_actualLevelIdx = 0;
};
