/*
 * Runs each asynchronous load as a task of this component: it waits for the scene, notes its name
 * and then calls back, so that the callback already finds the new loadedLevelName. The tasks hold
 * copies of their arguments, as the caller has returned long before they end.
 */
#include "game/scene/LevelMgr.h"

#include "engine/scene/Scenes.h"
#include "game/core/VornCore.h"

COMPONENT(LevelMgr);

void LevelMgr::LoadLevel(Text LevelName) {
  Scenes::Load(LevelName);
  loadedLevelName = Scenes::LoadedName();
}

void LevelMgr::LoadTargetLevelAsync(Callback<int> onlevelLoaded) {
  // The index starts at 0, so the first call loads scene 1, the second scene 0, and so on.
  m_actualLevelIdx = 1 - m_actualLevelIdx;
  LoadTargetLevelAsync(m_actualLevelIdx, onlevelLoaded);
}

void LevelMgr::LoadTargetLevelAsync(int levelIdx, Callback<int> onlevelLoaded) {
  StartTask({this, [=, this]() -> Task {
               co_await Until(Scenes::LoadAsync(levelIdx));
               loadedLevelName = Scenes::LoadedName();
               onlevelLoaded(levelIdx);
             }});
}

void LevelMgr::LoadTargetLevelAsync(Text sceneName, Callback<Text> onlevelLoaded) {
  StartTask({this, [=, this]() -> Task {
               co_await Until(Scenes::LoadAsync(sceneName));
               loadedLevelName = Scenes::LoadedName();
               co_await NextFrame();
               onlevelLoaded(sceneName);
             }});
}

void LevelMgr::LoadAdditiveLevelAsync(Text additiveLevel, Callback<Text> onAdditiveLevelLoaded) {
  StartTask({this, [=, this]() -> Task {
               co_await Until(Scenes::AddAsync(additiveLevel));
               loadedLevelName = Scenes::LoadedName();
               onAdditiveLevelLoaded(additiveLevel);
             }});
}
