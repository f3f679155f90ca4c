// ShowHeroBattleWinPanel: a victory of heroes without their lord: stars, the player's experience and theirs.
#pragma once

#include "game/battle/results/BattleResultBase.h"

// Declarations are enough here, since the panel keeps its parts behind Ref.
class AfterPlayerTextureHeadUIMgr;
class BattleResultHerosBox;
class BattleResultStarBox;
class Material;
struct AfterHaveHeadData;
struct AfterHeroBaseData;

class ShowHeroBattleWinPanel : public BattleResultBase {
 public:
  ShowHeroBattleWinPanel(Callback<> statisticsCall, Callback<> continueCall);
  // Sets the stars and the player at once; the heroes come in the step that Reveal gets.
  void Show(int fieldScore, List<Ref<AfterHaveHeadData>> heroDataList, Ref<AfterHeroBaseData> playerData,
            Text playerName, Ref<Material> head, Callback<> finishCall);
  void Update(double time) override;

 private:
  // The constructor builds the three on children of m_gameObject, so the base has to be set up
  // first.
  Ref<BattleResultStarBox> m_starBox;
  Ref<BattleResultHerosBox> m_herosBox;
  Ref<AfterPlayerTextureHeadUIMgr> m_player;
};
