// PointLotteryDialog: a lottery that dungeon points pay for. A light runs round the prizes and stops at what
// the server has drawn.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/pve/dungeon/PointLotteryDialogUI.h"
#include "game/ui/TheWindow.h"

class PointLotteryDialog : public ServerListener, public SingleWindow<PointLotteryDialog> {
 public:
  void Show();  // once the prizes have come
  void Hide();
  void Destroy() override;

  void OnLotteryClick();
  void OnCloseClick() { Destroy(); }
  void OnLotteryShowFinish();

 private:
  void OnPrizes(int count, List<Ref<GameClient::PlayerReward>> prizes);
  void OnDrawn(int index);
  void RefreshUI();

  Ref<PointLotteryDialogUI> m_pointLotteryUI;
  int m_rewardIndex = 0;                             // of the last draw, from 1 on
  List<Ref<GameClient::PlayerReward>> m_rewardList;  // none until they have come
};
