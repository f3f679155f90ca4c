/*
 * Draws one row for a troop, either a place in a tower or an entry in the player's own list, and
 * passes presses on its buttons to the manager with the row's index. SetData and SetEmptyData both
 * write the name and power, choose the buttons through ShowOnly and fill the hero cells. The mode
 * decides which name is shown and whether the challenge state is laid over the chosen buttons.
 */
#include "game/family/towerwar/fighting/FamilyWarTeamItemUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

FamilyWarTeamItemUI::FamilyWarTeamItemUI(Ref<GameObject> row, int index, Ref<FamilyWarFightingMgr> callback)
    : UIBase(row) {
  struct Deed {
    const char* button;
    void (FamilyWarFightingMgr::*done)(int index);
  };
  using Call = FamilyWarFightingMgr;
  for (const Deed& deed : {Deed{"Btn_Details", &Call::OnDetails}, Deed{"Btn_Challenge", &Call::OnChallenge},
                           Deed{"Btn_Defend", &Call::OnDefend}, Deed{"Btn_GoToTower", &Call::OnGoToTower},
                           Deed{"Btn_ReDefend", &Call::OnReDefend}}) {
    // The index is copied into the handler, so a row reports the place it was built for as long as
    // it lives, whatever troop it shows later.
    VNCommonFunc::AddBtnMsg(row, deed.button, {this, [=, done = deed.done] { ((*callback).*done)(index); }});
  }
  auto places = row->Find("Heros");
  for (int i = 0; i < HEROCOUNT; ++i) {
    auto cell = PubMethod::GetInstanceGObyPath("PVPHeroChooseSys/HeroInList", places);
    m_heroes.Add(New<FormationHeroInListUI>(cell, nullptr, false));
  }
  // Laid out once, after all the cells are in.
  places->Get<Layout>()->Reposition();
}

void FamilyWarTeamItemUI::Destroy() {
  for (const auto& hero : m_heroes) hero->Destory();
  m_heroes.Clear();
  UIBase::Destroy();
}

// Switches off every child of Bottom_Btns that isn't named, then closes the gaps. Whatever else is
// to be seen there must be switched on after this call.
void FamilyWarTeamItemUI::ShowOnly(std::initializer_list<const char*> shown) {
  auto buttons = m_root->Find("Bottom_Btns");
  for (const auto& button : buttons->Children()) {
    button->SetActive(
        std::any_of(shown.begin(), shown.end(), [&](const char* name) { return button->Name() == name; }));
  }
  buttons->Get<Layout>()->Reposition();
}

void FamilyWarTeamItemUI::ShowPower(const Text& power, bool isShown) {
  Widgets::SetText(m_root, "Label_FightNum", power);
  for (const char* name : {"Sprite_Fight", "Label_FightNum"}) Widgets::Show(m_root, name, isShown);
}

void FamilyWarTeamItemUI::SetData(const Ref<FamilyWarFightingTeamData>& data, Mode mode) {
  if (!data) return;
  bool isList = mode == Mode::TeamInfo4Me;
  Widgets::SetText(m_root, "Label_Name", isList ? data->towerName : data->playerName);
  ShowPower(Str(data->fightNum), true);
  if (isList) {
    ShowOnly({"Btn_GoToTower", "Btn_ReDefend"});
  } else if (data->isMyself()) {
    ShowOnly({"Btn_Details", "Btn_ReDefend"});
  } else {
    ShowOnly({"Btn_Details"});
  }
  // Has to follow ShowOnly, which names neither challenge button. Another player's troop in an
  // enemy tower thus gets Btn_Details and one of the two challenge buttons.
  if (mode == Mode::TowerInfo4Enemy) {
    SetChallengeBtnState(data->canChallenge());
    SetCannotChallengeLabel(data->challengeCDEndTimeStr());
  }
  ShowHeroes(data);
}

void FamilyWarTeamItemUI::SetEmptyData(Mode) {
  Widgets::SetText(m_root, "Label_Name", Lang(1017));  // "Free"
  // The zeros are written but hidden, as a free place has no power to show.
  ShowPower("00000", false);
  ShowOnly({"Btn_Defend"});
  ShowHeroes(nullptr);
}

void FamilyWarTeamItemUI::ShowHeroes(const Ref<FamilyWarFightingTeamData>& data) {
  auto heroes = data ? data->GetFormationHeroInfoDataList() : List<Ref<FormationHeroInListData>>::New();
  // Every cell gets data, so nothing stays from the troop shown before. With four heroes, cells 0
  // to 3 show them and cells 4 and 5 get blank records; null data blanks all six, and heroes past
  // the sixth are left out.
  for (int i = 0; i < HEROCOUNT; ++i)
    m_heroes[i]->SetData(i < heroes.Count() ? heroes[i] : New<FormationHeroInListData>());
}

// Exactly one of the two buttons is on, so the layout has to be run again after the swap.
void FamilyWarTeamItemUI::SetChallengeBtnState(bool can) {
  m_root->Find("Btn_Challenge")->SetActive(can);
  m_root->Find("Btn_CannotChallenge")->SetActive(!can);
  m_root->Find("Bottom_Btns")->Get<Layout>()->Reposition();
}
void FamilyWarTeamItemUI::SetCannotChallengeLabel(const Text& text) {
  Widgets::SetText(m_root->Find("Btn_CannotChallenge"), "Label", text);
}
