// Coins pour out, and what each purchase brought rises box after box. A touch ends it.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/TimerHelper.h"

#include "engine/scene/GameObject.h"

class BuyRecordsRollDialog : public Shared {
 public:
  explicit BuyRecordsRollDialog(Ref<GameObject> parent);
  void ShowRewardRollBox(List<Ref<GameClient::BuyCoinReward>> records, bool isOneTime);
  void SkipAnimation();
  void Destroy();

 private:
  void Feed();
  void Roll(const Ref<GameObject>& box, const GameClient::BuyCoinReward& record);
  void HideWhenDone();

  Ref<GameObject> m_root, m_backGroundGo;
  List<Ref<GameObject>> m_closeList = List<Ref<GameObject>>::New();  // boxes that rest
  List<Ref<GameClient::BuyCoinReward>> m_dataQueue = List<Ref<GameClient::BuyCoinReward>>::New();
  Timer m_delayTimerID, m_timerID;
  int m_rolling = 0;
  bool m_isOneTime = true;
};
