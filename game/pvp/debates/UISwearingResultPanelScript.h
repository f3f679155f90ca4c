// How a debate ended, and what it brings: each touch leads on, at last back to the start.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/Task.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/ItemNormalUI.h"

class PlayerFigure;

// Tells more of its thing while it is held.
struct SwearingRewardIcon : ItemNormalUI {
  explicit SwearingRewardIcon(Ref<GameObject> cell);
};

class UISwearingResultPanelScript : public UIBase {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  UISwearingResultPanelScript(bool isWin, Rewards rewards, Rewards extraRewards, Callback<> closed);
  ~UISwearingResultPanelScript();

 private:
  void changeStep();
  void ShowStep(const char* title, int tips, Rewards rewards);
  Task showItems();

  Rewards m_shown, m_extraRewards;
  Callback<> m_closed;
  Ref<PlayerFigure> m_player;
  CellPool<SwearingRewardIcon> m_items;
};
