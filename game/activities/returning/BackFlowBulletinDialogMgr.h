// BackFlowBulletinDialogMgr: welcomes players who come back after very long, and shows in pictures what is
// new.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/TheOne.h"

class BackFlowBulletinDialogUI;

class BackFlowBulletinDialogMgr : public Shared, public Single<BackFlowBulletinDialogMgr> {
 public:
  BackFlowBulletinDialogMgr();
  void Destroy() { DesRes(); }

  bool ShowBtn();
  bool ShowRedTips();  // until it has been opened in this return
  void Show();
  void DesRes();

  void OnGoContent(int picture);  // for its screen
  void OnArrow(bool left);

 private:
  void RefreshTexture(int page);

  Ref<BackFlowBulletinDialogUI> m_ui;
  int m_curBulletinIndex = 0;  // 0 welcomes
};
