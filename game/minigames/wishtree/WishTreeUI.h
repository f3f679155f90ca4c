// The screen of a wishing tree: how full it is, the one button for wishing and shaking, and the shaking
// itself, for which the device is shaken as often as one can.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "game/core/TimerHelper.h"
#include "game/ui/Countdown.h"
#include "game/ui/UIBase.h"

class ShakeListener;

class WishTreeUI : public UIBase {
 public:
  WishTreeUI(Callback<> wish, Callback<bool> wishingFxu);
  void RefreshSecenes(Ref<GameClient::HomeLandWishTreeInfo> tree, std::int64_t owner);  // 0: the player
  void Destroy() override;

 private:
  void ShowProgress(const GameClient::HomeLandWishTreeInfo& tree);
  void SetBtnState();
  void SetBtn(bool isUsable, int text);
  int WishesMade() const;
  bool HasWishes() const;

  void SetCountDown();
  void CountDownFunc();
  void SetCountDownWish();
  void CountDownWishFunc();

  void OnClickMyWish();
  void OnClickGetReward();
  void SetSecFunc();
  void ShakeNotify(bool isShake);
  void OverShake();
  void StopShaking();

  Callback<> m_wish;
  Callback<bool> m_wishingFxu;
  bool m_isMyScene = true;
  int m_isGetReward = 0;          // the state of the tree
  bool m_curIsGetReward = false;  // it takes no wish now
  Countdown m_untilAnew, m_untilWish;
  Timer m_GetDownId, m_WishDownId, m_timerId;

  Ref<ShakeListener> m_listener;
  int m_secondsLeft = 0, m_shakeCount = 0;
  int m_wishingCountMax = 0, m_ShakeCountMax = 1;
};
