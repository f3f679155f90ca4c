// SoulSys: the war souls, a page of the lord's screen. They belong to the player, and all his heroes gain by
// them. This sends what the screens ask for, and shows in order what came of it.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"

class SoulLevUp;
class SoulTypeUI;

class SoulSys : public ServerListener, public Single<SoulSys> {
 public:
  SoulSys();

  void EnterSys(Ref<GameObject> playerGo, Callback<> refreshRed);
  void PanelActive(bool active);
  void DestroySys();  // and forgets the one instance
  void Destroy() override;
  bool CheckRed();

 private:
  void Request(int soul, GameClient::EWarSoulAttriType step, int times, bool isCertain);
  void OnActivated(int soul);
  void OnBought();
  void OnResult(int soul, std::uint8_t type, int successes, int failures);
  void ShowStrengthened(int soul, int type, int successes, int failures);
  void ShowStarred(int soul, int type, int successes, int failures);
  void ShowAwakened(int soul, int successes);
  void playLevUp(int soul, int type);
  void PlayOperationAnimation(int type, int successes, int failures);
  void After(float seconds, std::function<void()> action);  // unless the player has turned away

  Ref<SoulTypeUI> m_typeShowUI;
  Ref<SoulLevUp> m_levUp;
  Ref<GameObject> m_animationGo;  // the banner of a result
  Timer m_bannerTimer;
  Callback<> m_refreshRed;
};
