/*
 * Shows the towns as tabs on the formation screen and swaps the heroes in its slots when another
 * tab is chosen. SetData copies the fetched line-ups into the holder's ReqFormationDic, which is
 * the working copy from then on: leaving a tab writes the dialog's slots into it, and entering one
 * reads them back. FamilyBigWarSys::SendTeams adds the tab on show and sends that same dictionary.
 * m_lastSelectTownID tells whose heroes stand in the slots, so it has to change together with
 * them.
 */
#include "game/family/citywar/FamilyBigWarTeamUI.h"

#include "abi/CityWarRecords.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/native/Client.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/GameCard.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using FamilyBigWarDataHelper::WhyNoFight;

// --- A town.

FamilyBigWarTeamBtn::FamilyBigWarTeamBtn(Ref<GameObject> root) : m_root(root) {
  // The handler is attached once and reads m_townInfo at the click, so a tab that is given another
  // town needs no new handler.
  VNCommonFunc::AddBtnMsg(root, "Btn_Select", {this, [this] {
                                                 if (m_townInfo) choose(m_townInfo->townID);
                                               }});
}

void FamilyBigWarTeamBtn::SetData(const Ref<FamBigWarTownSimpleCsvData>& townData, int selectTownID) {
  m_townInfo = townData;
  if (townData) {
    Widgets::SetText(m_root, "Label_TownName", townData->townName);
    // This sets only the look; Choose asks WhyNoFight again and tells the player the reason.
    LookUsable(m_root->Find("Btn_Select"), WhyNoFight(townData->townID).IsEmpty(), "tab1_2");
  }
  SetSelect(selectTownID);
}

void FamilyBigWarTeamBtn::SetSelect(int townID) {
  if (!m_townInfo) return;
  // The button and the mark replace each other, so the selected tab offers no button to press.
  Widgets::Show(m_root, "Btn_Select", m_townInfo->townID != townID);
  Widgets::Show(m_root, "Icon_Select", m_townInfo->townID == townID);
}

// --- All of them.

FamilyBigWarTeamUI::FamilyBigWarTeamUI(Ref<GameObject> parent, Ref<IFormationBaseInterface>)
    : m_root(PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarTeamGo", parent)),
      m_btnList(CellsOf<FamilyBigWarTeamBtn>(m_root->Find("ScrollView_FamBigWarTeam"),
                                             "FamilyBigWar/FamilyBigWarTeamToggleBtn")) {
  Widgets::Show(parent, "Label_Title", false);  // the towns stand there
}

void FamilyBigWarTeamUI::SetData(int townID) {
  constexpr int shownAtOnce = 5;
  auto holder = Holder();
  auto lineUps = holder->AllMyUsedCard;
  auto towns = holder->MyCityList;
  if (!lineUps || !lineUps->AllCityCards || !towns || !towns->AllCities) return;
  // The dictionary is rebuilt from the fetched line-ups, so changes that were not sent are
  // dropped.
  holder->ReqFormationDic.Clear();
  for (const auto& lineUp : lineUps->AllCityCards) holder->ReqFormationDic.Set(lineUp->CityId, lineUp);

  auto shown = towns->AllCities.FindAll([&](const Ref<PFamMyCity>& town) {
    return holder->GetTownState(town->cityid) != ETownState::eDeclareFail;
  });
  m_btnList.Show(shown, [&](FamilyBigWarTeamBtn& tab, const Ref<PFamMyCity>& town) {
    tab.choose = {this, &FamilyBigWarTeamUI::Choose};
    tab.SetData(holder->GetTownCsvDataByID(town->cityid), townID);
  });
  // At the first filling m_lastSelectTownID is 0 and nothing is kept, as the slots belong to no
  // town yet. RefreshTeamInTown leaves a 0 unchanged, so the first town is recorded on the next
  // line.
  RefreshTeamInTown(townID);
  m_lastSelectTownID = townID;
  // The index counts the tabs on show, without the towns where declaring failed. Index 4 is the
  // fifth tab and still in view; from 5 on the list scrolls, and -1 for a missing town does not.
  int chosen = shown.FindIndex([=](const Ref<PFamMyCity>& town) { return town->cityid == townID; });
  if (chosen >= shownAtOnce)
    m_root->FindComponent<ScrollView>("ScrollView_FamBigWarTeam")->ShowSpecialOne(chosen);
}

void FamilyBigWarTeamUI::Choose(int townID) {
  Text why = WhyNoFight(townID);
  why.IsEmpty() ? RefreshTeamInTown(townID) : Toast(why);
}

void FamilyBigWarTeamUI::RefreshTeamInTown(int townID) {
  // Going from town 3 to town 7 stores 7 and keeps the slots under 3. This must come before
  // RefreshDialog, which replaces the slots.
  if (m_lastSelectTownID > 0) KeepLineUp(std::exchange(m_lastSelectTownID, townID));
  for (int i = 0; i < m_btnList.Count(); ++i) m_btnList[i]->SetSelect(townID);
  auto dialog = FormationDialog::GetInstance();
  // The second list covers the line-ups of all the towns, not just this one.
  if (dialog->GetFormationSysUi()) dialog->RefreshDialog(GetSlotCardDicInTown(townID), GenerateAllUseCard());
}

void FamilyBigWarTeamUI::KeepLineUp(int townID) {
  auto lineUp = New<PMyUsedCard>();
  lineUp->CityId = townID;
  lineUp->CityCards = List<int>::New();
  for (auto [id, slot] : FormationDialog::GetInstance()->GetSlotDict())
    lineUp->CityCards.Add(slot->isEmpty ? 0 : ClientImport::getOriginCardSid(slot->cardId));
  Holder()->ReqFormationDic.Set(townID, lineUp);
}

FormationLogic::Posts FamilyBigWarTeamUI::GetSlotCardDicInTown(int townID) {
  auto lineUp = Holder()->ReqFormationDic.Find(townID);
  // Null means that the town has no line-up.
  if (!lineUp || !lineUp->CityCards || !lineUp->CityCards.Count()) return nullptr;
  auto posts = FormationLogic::Posts::New();
  // Place i in the list belongs to slotIds[i], matching the order in which KeepLineUp writes. The
  // smaller bound keeps a longer list from reading past the slots, and a card that the bag does
  // not find leaves its slot out.
  for (int i = 0; i < std::min(lineUp->CityCards.Count(), FormationLogic::MAXSLOTNUM); ++i) {
    std::uint8_t slot = FormationLogic::slotIds[i];
    if (auto card = GameClient::game_client_->card_bag_->getGameCard(lineUp->CityCards[i]))
      posts.Add(slot, New<CardSlot>(card, slot));
  }
  return posts;
}

List<int> FamilyBigWarTeamUI::GenerateAllUseCard() {
  auto cards = List<int>::New();
  for (auto [town, lineUp] : Holder()->ReqFormationDic) {
    // Zeros from empty slots are copied along too.
    if (lineUp->CityCards) cards.AddRange(lineUp->CityCards);
  }
  return cards;
}
