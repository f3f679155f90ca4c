// SoulSys: the war souls, a page of the lord's screen. They belong to the player, and all his heroes gain by
// them. The screens report button codes; this turns them into requests, and shows in order what came of them.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/GameEventMgr.h"

class SoulLevUp;
class SoulTypeUI;

class SoulSys : public Shared, public IEventHandler {
 public:
  static Ref<SoulSys> GetInstance();
  SoulSys();
  ~SoulSys() override;

  void EnterSys(Ref<GameObject> playerGo, Callback<> refreshRed);
  void PanelActive(bool active);
  void DestroySys();  // and forgets the one instance
  void Destroy();
  bool CheckRed();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  void OnClick(int code, int soul, bool isCertain);
  void Refresh();
  void OnAllState();
  void OnActivated(int soul);
  void OnResult(int soul, int type, int successes, int failures);
  void ShowStrengthened(int soul, int type, int successes, int failures);
  void ShowStarred(int soul, int type, int successes, int failures);
  void ShowAwakened(int soul, int successes);
  void playLevUp(int soul, int type);
  void PlayOperationAnimation(int type, int successes, int failures);
  void After(float seconds, std::function<void()> action);  // unless the player has turned away

  Ref<SoulTypeUI> m_typeShowUI;
  Ref<SoulLevUp> m_levUp;
  Ref<GameObject> m_animationGo;  // the banner of a result
  bool m_isSys = false;           // the first answer is still to come
  Callback<> m_refreshRed;
};
