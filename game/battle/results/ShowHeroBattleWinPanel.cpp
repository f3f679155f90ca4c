/*
 * Fills the screen of a victory with stars, the player and the heroes. Show sets the stars and the
 * player at once, hides the heroes, and hands their part to Reveal as a step, along with
 * finishCall. Update passes the time on to the player and the heroes' box.
 */
#include "game/battle/results/ShowHeroBattleWinPanel.h"

#include "game/battle/results/BattleResultHerosBox.h"
#include "game/battle/results/BattleResultStarBox.h"

ShowHeroBattleWinPanel::ShowHeroBattleWinPanel(Callback<> statisticsCall, Callback<> continueCall)
    : BattleResultBase("FieldSys/ShowHeroBattleWinPanel", statisticsCall, continueCall),
      m_starBox(New<BattleResultStarBox>(m_gameObject->Find("StarsParent"))),
      m_herosBox(New<BattleResultHerosBox>(m_gameObject->Find("Heros"))),
      m_player(New<AfterPlayerTextureHeadUIMgr>(m_gameObject->Find("MainLevel"))) {}

void ShowHeroBattleWinPanel::Show(int fieldScore, List<Ref<AfterHaveHeadData>> heroDataList,
                                  Ref<AfterHeroBaseData> playerData, Text playerName, Ref<Material> head,
                                  Callback<> finishCall) {
  m_starBox->ShowStar(fieldScore);
  m_player->SetData(playerData, playerName, head);
  m_herosBox->HideAll();
  // The list is captured by value, so the step still has it after Show has returned.
  Reveal({this, [=, this] { return m_herosBox->SetFieldWinResult(heroDataList); }}, finishCall);
}

void ShowHeroBattleWinPanel::Update(double time) {
  m_player->Update(time);
  m_herosBox->Update(time);
}
