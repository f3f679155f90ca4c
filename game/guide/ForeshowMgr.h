// ForeshowMgr: what the player's next level opens: a small button in the lobby, and a larger window behind
// it. Of several news for one level, each has its turn when the window is closed.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/guide/LeadLevelUpConfigMap.h"

class ForeshowBtnUI;
class ForeshowDialogUI;

class ForeshowMgr : public ServerListener, public Single<ForeshowMgr> {
 public:
  ForeshowMgr();

  void Show();        // or hides it, when nothing more is to come
  void DestoryRes();  // and forgets the one instance
  void Destroy() override;
  bool ForeshowBtnIsShow() const;
  static int GetCurPlayerLevel();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent> evt) override;

 private:
  void OnLevelUp();
  void ReadNext();
  void ShowDialog();
  void ShowNext();

  Ref<ForeshowBtnUI> m_foreshowBtnUI;
  Ref<ForeshowDialogUI> m_foreshowDialogUI;
  LeadLevelUpConfigMap::Rows m_datas = LeadLevelUpConfigMap::Rows::New();
  Ref<LeadLevelUpConfigData> m_data;  // shown now
  int m_curIndex = 0;
};
