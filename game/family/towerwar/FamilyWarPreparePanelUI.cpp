/*
 * Draws the preparation panel and passes its presses on to FamilyWarPrepareMgr, which decides what
 * they do. SetBattleList makes the battlefield cards and must come first, because SetCur and
 * ChangeBattleListSelect work on the cards that exist. Selecting a battlefield moves the list, the
 * dots and the arrows together and fills in the rewards of its first ranks. The marker of the
 * current battlefield is set apart from the selection, so a player can look at one while fighting
 * on another.
 */
#include "game/family/towerwar/FamilyWarPreparePanelUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/family/towerwar/FamilyWarPrepareMgr.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ExhibitionView.h"

// The first names of both pairs are the sprites that SetPoint4BattleList sets for the other dots
// and for the selected one.
static const Theme::Names preparationNames{{"JTDJ_Point_1", "Btn_Quiet"}, {"JTDJ_Point_1_1", "button9"}};

FamilyWarRankRewardItemUI::FamilyWarRankRewardItemUI(Ref<GameObject> row)
    : UIBase(row), m_rewards(row->Find("RewardsPanel")) {}
void FamilyWarRankRewardItemUI::SetData(int rank, const TowerWarRewards& rewards) {
  m_root->FindComponent<Sprite>("Sprite_Rank")->SetSpriteName(Str("ranking_no", rank));
  // Without a list the icons stay as they were; an empty list is still passed on.
  if (rewards) m_rewards.Show(rewards);
}

FamilyWarPreparePanelUI::FamilyWarPreparePanelUI(Ref<GameObject> root, Ref<FamilyWarPrepareMgr> callback)
    : UIBase(root),
      m_callback(callback),
      m_battleList(root->FindComponent<ExhibitionView>("BattleList")),
      m_rewardRows(CellsOf<FamilyWarRankRewardItemUI>(root->Find("RankRewardsPanel"),
                                                      "FamilyWar/FamilyWarRankRewardItem")) {
  using Call = FamilyWarPrepareMgr;
  // Holds the buttons whose handlers take no argument and answer a plain click. The help button is
  // bound by itself below, as it needs both press and release.
  constexpr std::pair<const char*, void (Call::*)()> buttons[] = {
      {"Btn_Back", &Call::OnBack},
      {"Btn_LeftArrow", &Call::OnLeftArrow},
      {"Btn_RightArrow", &Call::OnRightArrow},
      {"Btn_ActiveRank", &Call::OnActiveRank},
      {"Btn_BadgeExchange", &Call::OnBadgeExchange},
      {"Btn_BattleBuff", &Call::OnBattleBuff},
      {"Btn_Question", &Call::OnQuestion}};
  // The member pointer is captured under a new name of its own because C++17 does not let a lambda
  // capture a structured binding directly.
  for (auto [name, done] : buttons)
    VNCommonFunc::AddBtnMsg(root, name, {this, [callback, done = done] { ((*callback).*done)(); }});
  using Trigger = VNCommonFunc::Trigger;
  // The tips show while the button is held: pressing asks the manager for the text, and releasing
  // hides them here without it.
  VNCommonFunc::AddBtnMsg(root, "Btn_BattleQuestion", {this, [=] { callback->OnPressBattleQuestion(); }},
                          Trigger::OnPress);
  VNCommonFunc::AddBtnMsg(root, "Btn_BattleQuestion", {this, [this] { EnableBattleQuestionTips(false); }},
                          Trigger::OnRelease);
  EnableBattleQuestionTips(false);
}

void FamilyWarPreparePanelUI::Destroy() {
  // The cards are panels of their own and are destroyed before the root they hang under.
  for (const auto& card : m_battlefields) card->Destroy();
  m_battlefields.Clear();
  UIBase::Destroy();
}

void FamilyWarPreparePanelUI::ShowEmpty(bool empty) {
  m_root->Find("Content")->SetActive(!empty);
}

void FamilyWarPreparePanelUI::SetBattleList(const List<Ref<FamilyWarBattleData>>& battlefields) {
  // Cards are added when there are too few and kept when there are too many. A card's position
  // never changes, so its press can be tied to the index it is made with.
  while (m_battlefields.Count() < battlefields.Count()) {
    auto card = PubMethod::GetInstanceGObyPath("FamilyWar/FamilyWarBattleItem", m_battleList->Owner());
    int index = m_battlefields.Count();
    VNCommonFunc::AddBtnMsg(card, {this, [this, index] { m_callback->OnBattleListItem(index); }});
    m_battlefields.Add(New<FamilyWarBattleItemUI>(card));
    m_battlefields[index]->SetCur(false);
  }
  for (int i = 0; i < m_battlefields.Count(); ++i) {
    // Surplus cards are switched off: after four battlefields, a list of three leaves the fourth
    // card hidden. They must also be skipped below, since there is no data for them.
    m_battlefields[i]->Enable(i < battlefields.Count());
    if (i >= battlefields.Count()) continue;
    m_battlefields[i]->SetBg(battlefields[i]->bgSpriteName);
    m_battlefields[i]->SetDesc(battlefields[i]->desc);
  }
  m_battleList->ReSet();
}

void FamilyWarPreparePanelUI::ChangeBattleListSelect(int index, const Ref<FamilyWarBattleData>& data) {
  m_battleList->ShowIndex(index);
  SetPoint4BattleList(index);
  // An arrow is hidden where it would lead past the end: with four cards, index 0 hides the left
  // one and index 3 the right one.
  m_root->Find("Btn_LeftArrow")->SetActive(index > 0);
  m_root->Find("Btn_RightArrow")->SetActive(index < m_battlefields.Count() - 1);
  SetRankReward(data);
}

void FamilyWarPreparePanelUI::SetPoint4BattleList(int index) {
  auto points = m_root->Find("Points")->All<Sprite>();
  // The number of dots comes from the panel itself, so an index without a dot leaves them all
  // unchanged instead of clearing the selected one.
  if (index < 0 || index >= points.Count()) return;
  for (int i = 0; i < points.Count(); ++i)
    points[i]->SetSpriteName(i == index ? "JTDJ_Point_1_1" : "JTDJ_Point_1");
}

void FamilyWarPreparePanelUI::SetRankReward(const Ref<FamilyWarBattleData>& data) {
  Widgets::SetText(m_root, "Label_Title", data->battleName);
  m_rewardRows.Show(data->GetRankRewardList(),
                    [rank = 0](FamilyWarRankRewardItemUI& row, const TowerWarRewards& rewards) mutable {
                      row.SetData(++rank, rewards);
                    });
}

void FamilyWarPreparePanelUI::SetCur(int index) {
  // Sets every card, so the former marker goes out in the same pass; an index outside the list
  // clears them all.
  for (int i = 0; i < m_battlefields.Count(); ++i) m_battlefields[i]->SetCur(i == index);
}
void FamilyWarPreparePanelUI::SetDesc(const Text& text) {
  Widgets::SetText(m_root, "Label_Desc", text);
}
void FamilyWarPreparePanelUI::ShowBattleQuestionTips(const Text& tips) {
  EnableBattleQuestionTips(true);
  Widgets::SetText(m_root->Find("BattleQuestionTips"), "Label_Tips", tips);
}
void FamilyWarPreparePanelUI::EnableBattleQuestionTips(bool show) {
  if (auto tips = m_root->Find("BattleQuestionTips")) tips->SetActive(show);
}
