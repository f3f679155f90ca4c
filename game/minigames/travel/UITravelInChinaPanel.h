// The screen over the travel game's board: the die, how often it can still be thrown, the rules, the rewards
// for rounds, and over the points what they hold.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class TravelBoardScene;
class TravelInChinaSys;

class UITravelInChinaPanel : public UIBase {
 public:
  using Items = List<Ref<GameClient::CTravelChinaItems>>;

  explicit UITravelInChinaPanel(TravelInChinaSys* sys);
  void SetThrowsLeft(int throws);
  void SetTravelUIData(const GameClient::CTravelChinaData& data);
  void SetRoundEffect(bool isShow);  // a reward can be chosen
  void SetSpriteColor(bool show);    // the die can be thrown
  void SetCutDownSpr(int steps);     // still to be walked; 0 for none
  void ShowRewards();                // to choose one

  // --- Over the points.
  void FlashIconData(const Items& items);
  void SetBubblesData(const Items& items, const TravelBoardScene& scene);

 private:
  CellPool<UIBase> m_bubbles;
};
