// The heroes that suit a scene, in a small window beside the list of scenes. A tap on one tells where it
// comes from.
#pragma once

#include "game/ui/TheWindow.h"
#include "game/ui/UIBase.h"

class RecommendFormationDialogUI;

class RecommendFormationDialogMgr : public Shared, public SingleWindow<RecommendFormationDialogMgr> {
 public:
  void Show(Text sceneName);  // hides the window for a scene without a recommendation
  void Enable(bool enable);
  void Destroy();

 private:
  Ref<RecommendFormationDialogUI> m_recommendFormationDialogUI;
};
