// The two screens of ForeshowMgr.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/scene/GameObject.h"

struct LeadLevelUpConfigData;

class ForeshowBtnUI : public Shared {
 public:
  ForeshowBtnUI();
  void Show(const Ref<LeadLevelUpConfigData>& data);
  void Hide() { m_root->SetActive(false); }
  // Asks for the whole hierarchy: a button that is switched on under a hidden parent counts as not
  // shown.
  bool IsShown() const { return m_root && m_root->IsActiveInHierarchy(); }
  void Destroy() { m_root->Destroy(); }

 private:
  Ref<GameObject> m_root;
};

class ForeshowDialogUI : public Shared {
 public:
  ForeshowDialogUI();
  void Show(const Ref<LeadLevelUpConfigData>& data);
  void Destroy();

 private:
  void OnClose(Ref<GameObject>);

  Ref<GameObject> m_root;
  // Runs from the click that closes the window until the closing clip is over, and then hides the
  // root.
  Timer m_timerId4Close;
};
