/*
 * Shows the chosen heroes, the price of one and of ten meetings, and the odds. A change of town
 * and a confirmed choice both go through ShowSelectHeros, which redraws the screen and asks for
 * the odds of the new choice; RefreshProb shows the odds once it is given them. The choosing
 * screen is made at its first use, kept for later ones and destroyed together with this one.
 */
#include "game/family/citywar/visits/FamilyBigWarMeetUI.h"

#include "abi/CityWarRecords.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/visits/FamilyBigWarMeetSelectHeroUI.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/FamilyWar.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/CellsOf.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace Widgets;

FamilyBigWarMeetUI::FamilyBigWarMeetUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go),
      m_callback(callback),
      m_meetProbLabels(
          CellsOf<UIBase>(m_root->Find("GridMeetProb"), "FamilyBigWar/FamilyBigWarMeetProbLabel")) {
  auto bind = [this](const char* name, auto action) {
    VNCommonFunc::AddBtnMsg(m_root, name, {this, [action] { action(); }});
  };
  bind("Button_Close", [this] { Enable(false); });
  // The choice is read at the press, so the request carries the heroes chosen by then. The number
  // is how many meetings are asked for.
  bind("Meet", [this] { m_callback->ReqFamwarMeet(m_selectCardIDs, 1); });
  bind("MeetTen", [this] { m_callback->ReqFamwarMeet(m_selectCardIDs, 10); });
  BindHelp(m_root, "Btn_Help", "FamilyBigWarMeetHelp");
  // The heads are kept in the order of the places, since SetData matches them to the chosen heroes
  // by index.
  for (auto place : m_root->Find("Heros")->Children()) {
    m_selectHeros.Add(New<NormalCardHeadUI>(place->Find("Info")));
    VNCommonFunc::AddBtnMsg(place, {this, [this] { ShowSelectHeroUI(); }});
  }
  SetData();
  Widgets::Show(m_root, "MeetProbBg", false);
  ShowOdds(false);
}

void FamilyBigWarMeetUI::Enable(bool enable) {
  // Hidden on closing, so that the next opening doesn't begin with the odds of an earlier choice.
  if (!enable && m_root) ShowOdds(false);
  UIWarBase::Enable(enable);
}

void FamilyBigWarMeetUI::Destroy() {
  if (m_famBigWarSelectHeroUI) m_famBigWarSelectHeroUI->Destroy();
  m_famBigWarSelectHeroUI = nullptr, m_callback = nullptr;
  UIWarBase::Destroy();
}

// --- The choice.

void FamilyBigWarMeetUI::SetTownID(int townID) {
  // The exchange stores the new town and compares it with the old one in a single step. Going from
  // town 3 to 5 empties the choice, while 5 again keeps it; the odds are asked for in both cases.
  bool isSame = std::exchange(m_townID, townID) == townID;
  ShowSelectHeros(isSame ? m_selectCardIDs : List<int>::New());
}

void FamilyBigWarMeetUI::ShowSelectHeros(const List<int>& cardIDs) {
  m_selectCardIDs = cardIDs;
  SetData();
  // The town is -1 until SetTownID has been called, and no odds are asked for before that.
  if (m_townID >= 1 && m_callback) m_callback->AnsycMeetProb(m_townID, m_selectCardIDs);
}

void FamilyBigWarMeetUI::SetData() {
  int cost = Holder()->MeetCostMeritPoint;
  int merit = ClientImport::getMeritPoint();
  SetText(m_root, "Label_OwnContCount", Str(merit));
  // The two prices are judged separately: with 200 merit and a cost of 30, one meeting can be paid
  // for but ten, at 300, can't.
  for (auto [label, price] : {std::pair{"Label_CostContCount", cost}, {"Label_CostContCountTen", cost * 10}})
    SetText(m_root, label, RedUnless(merit >= price, price));
  for (int i = 0; i < m_selectHeros.Count(); ++i) {
    auto head = m_selectHeros[i];
    // With two heroes chosen the first two boxes show and the others are switched off.
    head->BoxGO()->SetActive(i < m_selectCardIDs.Count());
    if (i >= m_selectCardIDs.Count()) continue;
    if (auto card = GameClient::game_client_->card_bag_->getGameCard(m_selectCardIDs[i]))
      head->SetData(PubMethod::GetNormalCardHeadData(card), false);
  }
}

void FamilyBigWarMeetUI::ShowSelectHeroUI() {
  if (!m_famBigWarSelectHeroUI) m_famBigWarSelectHeroUI = New<FamilyBigWarMeetSelectHeroUI>(this);
  m_famBigWarSelectHeroUI->Enable(true);
  // Passed on at every opening, so picks that weren't confirmed last time are replaced by the
  // present choice.
  m_famBigWarSelectHeroUI->SetData(m_selectCardIDs);
}

// --- Whom it brings.

void FamilyBigWarMeetUI::ShowOdds(bool areKnown) {
  Widgets::Show(m_root, "GridMeetProb", areKnown);
  Widgets::Show(m_root, "Label_NoOdds", !areKnown);
}

void FamilyBigWarMeetUI::RefreshProb(const Ref<PFamwarMeetProbList>& probList) {
  // Null leaves the screen as it is, whereas an empty list is an answer and brings up
  // Label_NoOdds.
  if (!probList || !probList->All) return;
  ShowOdds(probList->All.Count() > 0);
  m_meetProbLabels.Show(probList->All, [](UIBase& cell, const Ref<PFamwarMeetProb>& prob) {
    if (auto row = GameClient::getCardData(prob->CardId))
      cell.GetRoot()->Get<Label>()->SetText(Lang(10398, {row->cardName_, prob->Probability}));  // "{0}: {1}%"
  });
}
