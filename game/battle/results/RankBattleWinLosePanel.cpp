/*
 * Shows an arena battle's two players and the new rank with its change. Show passes the outcome to
 * one head and its opposite to the other, so that one of them is shaded, and leaves the rank to
 * ShowRank.
 */
#include "game/battle/results/RankBattleWinLosePanel.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/battle/results/RankResultInfo.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

RankBattleWinLosePanel::RankBattleWinLosePanel(Text path, Callback<> statisticsCall, Callback<> continueCall,
                                               Callback<> upgradeCall)
    : BattleResultBase(path, statisticsCall, continueCall),
      m_self(New<PlayerBattleResultHead>(m_gameObject->Find("RankHero0"))),
      m_other(New<PlayerBattleResultHead>(m_gameObject->Find("RankHero1"))) {
  VNCommonFunc::AddBtnMsg(m_gameObject, "Btn_Upgrade", {this, [=] { upgradeCall(); }});
}

// The rank must be there: FieldSys::CheckRankResult asks for the screen only once it has one.
void RankBattleWinLosePanel::Show(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others,
                                  const Ref<RankResultInfo>& rank, bool win, bool showUpgrade) {
  m_self->Show(myself, win);
  m_other->Show(others, !win);
  ShowRank(rank->RankNo, rank->RankChangeNo, win);
  m_gameObject->Find("Btn_Upgrade")->SetActive(showUpgrade);
}

// An unchanged rank is good news after a victory.
void RankBattleWinLosePanel::ShowRank(int no, int changeCount, bool win) {
  const Color better = {90 / 255.f, 1, 125 / 255.f, 1}, worse = {1, 58 / 255.f, 104 / 255.f, 1};
  // The sign counts before the outcome: 2 is good even after a defeat, -3 bad even after a
  // victory.
  bool isGood = changeCount > 0 || (changeCount == 0 && win);
  auto box = m_gameObject->Find("Box0");
  Widgets::SetText(box, "Label_Count", ToText(no));
  box->FindComponent<Sprite>("Sprite_Change")->SetSpriteName(isGood ? "rising" : "falling");
  auto change = box->FindComponent<Label>("Label_AddCount");
  // The number goes without its sign, so -3 reads as 3; arrow and colour tell the direction.
  change->SetText(Str(std::abs(changeCount), ")"));
  change->SetColor(isGood ? better : worse);
  box->FindComponent<Label>("Label_Left")->SetColor(isGood ? better : worse);
  // With a change of 0 only the rank itself remains.
  for (const char* part : {"Label_Left", "Sprite_Change", "Label_AddCount"})
    Widgets::Show(box, part, changeCount != 0);
}
