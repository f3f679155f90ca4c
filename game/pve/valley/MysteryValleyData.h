// What the mystery valley shows, and what its screen asks of the system.
#pragma once

#include "engine/base/List.h"
#include "engine/ui/Atlas.h"

// A scene's card.
struct MysterySceneInfoData {
  int m_sceneID = 0;
  Text m_sceneName;
  Text m_role;       // the name of its picture
  Text m_openLabel;  // when it is open
  Text m_tries;      // that are left today, and all
  bool m_open = false;
};

// A stage. The vaults show theirs in the same way.
struct MysterySceneFieldData {
  bool IsOpen() const { return m_openInfo.IsEmpty(); }

  int m_fieldID = 0;
  Ref<Atlas> m_atlas;
  Text m_fieldFg;   // its picture
  Text m_openInfo;  // what opens it; "" when it is open
};

struct MysterySceneFieldPanelData {
  Text m_labelTitle, m_strengthPointVal, m_challegeCountVal;
  Text m_sceneDes;  // its first line ends with "*"
  List<MysterySceneFieldData> m_fieldDataList = List<MysterySceneFieldData>::New();
};
