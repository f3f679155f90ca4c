// What a small game has brought. It stays for two seconds at least; a touch then ends the game.
#pragma once

#include "game/minigames/adventures/MiniGamesSysUIBase.h"

class MiniGameRewardUI : public Shared {
 public:
  explicit MiniGameRewardUI(MiniGamesSysUIBase::EventCall callback);
  // The one reward of that number, or allRewards that the result gives.
  void Show(int gameType, int result, int index);
  void OnDestroy() { Destroy(m_root); }

 private:
  void CloseBGClick(Ref<GameObject>);

  Ref<GameObject> m_root;
  MiniGamesSysUIBase::EventCall m_callBack;
};
