// The banner that a new chapter is open. It goes by itself, or when it is touched.
#pragma once

#include "engine/scene/GameObject.h"

class UIFightFieldNewChapterPanelScript : public Shared {
 public:
  explicit UIFightFieldNewChapterPanelScript(Text chapterName);

 private:
  void OnClose(Ref<GameObject>) { ::Destroy(gameObject); }

  Ref<GameObject> gameObject;
};
