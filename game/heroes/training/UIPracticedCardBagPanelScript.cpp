/*
 * Lists the heroes who may be sent to a platform and lets the player pick one. A tab leads to
 * showCardsByType, which empties the grid, walks through the hero bag and has AddCard build a cell
 * for each hero that passes. Nothing is changed here: a cell's button and the back button ask
 * PracticedSys for the scene again, the first with the hero's number, the second with 0.
 */
#include "game/heroes/training/UIPracticedCardBagPanelScript.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/core/VornCore.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Used twice: the constructor wires a button for each name, and showCardsByType looks up the same
// names to mark the chosen tab. Each name must therefore exist under the panel's root.
constexpr std::pair<const char*, ECardAttackType> tabs[] = {{"Button_All", ECardAttackType_Max},
                                                            {"Button_MT", ECardAttackType_Tank},
                                                            {"Button_AD", ECardAttackType_AD},
                                                            {"Button_AP", ECardAttackType_AP}};

// The chosen tab is the one that can't be pressed.
void Choose(const Ref<GameObject>& tab, bool isChosen) {
  tab->Get<Button>()->SetEnabled(!isChosen);
  tab->Find("Sprite_Enable")->SetActive(!isChosen);
  tab->Find("Sprite_UnEnable")->SetActive(isChosen);
}

// The atlas stays as the template has it when the head data gives none. Star objects from
// StarCount on are hidden: with 3 stars, children 0 to 2 show.
void ShowHead(const Ref<GameObject>& cell, const NormalCardHeadData& head) {
  auto icon = GetComponentByName<Sprite>(cell, "Sprite_HeadIcon");
  if (head.UseAtlas) icon->SetAtlas(head.UseAtlas);
  icon->SetSpriteName(head.Icon);
  GetComponentByName<Sprite>(cell, "Sprite_Quality")->SetSpriteName(head.QualitySprite);
  auto stars = cell->Find("Con_Stars")->Children();
  for (int i = 0; i < stars.Count(); ++i) {
    stars[i]->SetActive(i < head.StarCount);
    stars[i]->Get<Sprite>()->SetSpriteName(head.StarIcon);
  }
}

}  // namespace

UIPracticedCardBagPanelScript::UIPracticedCardBagPanelScript()
    : UIBase("PracticedSys/PracticedCardBagPanel") {
  AddBtnMsg(m_root, "Button_Back",
            {this, [](Ref<GameObject>) { PracticedSys::Ask(PracticedSys::SHOW_PRACTICED_SCENE, 0); }});
  for (auto [name, type] : tabs) {
    AddBtnMsg(m_root, name, {this, [this, type = type](Ref<GameObject>) { showCardsByType(type); }});
  }
}

void UIPracticedCardBagPanelScript::showCardsByType(ECardAttackType type) {
  constexpr float untilPlaced = 0.1f;
  for (auto [name, tabType] : tabs) Choose(m_root->Find(name), tabType == type);
  m_root->Find("Grid")->DestroyChildren();
  // Fetched once before the loop, so that each hero is only looked up in it. Heroes with star
  // level 0 are left out as well.
  auto taken = PracticedSys::GetHadAddCard();
  for (auto [sid, hero] : game_client_->card_bag_->sid_cards_) {
    bool isOfType = PubMethod::IsOfAttackType(hero->card_data_->attack_type_, type);
    if (isOfType && hero->game_card_->card_star_level_ && !taken.Contains(sid)) AddCard(sid);
  }
  Place();
  // The grid is laid out at once and again 0.1 seconds later; the member keeps the timer of that
  // second pass.
  m_timerId = TimerHelper::SetTimer({this, &UIPracticedCardBagPanelScript::Place}, untilPlaced);
}

void UIPracticedCardBagPanelScript::Place() {
  m_root->Find("Grid")->Get<Grid>()->Reposition();
  GetComponentByName<ScrollView>(m_root, "ScrollView_Items")->ResetPosition();
}

void UIPracticedCardBagPanelScript::AddCard(int card) {
  constexpr int levelText = 3576, highest = 275;
  auto hero = game_client_->card_bag_->getGameCard(card);
  auto state = hero->game_card_;
  int level = state->card_level_;
  auto row = getCardExpData(level);  // none for the highest
  auto cell = PubMethod::GetInstanceGObyPath("PracticedSys/PracticedCardItem", m_root->Find("Grid"));
  ShowHead(cell, *PubMethod::GetNormalCardHeadData(hero->card_data_, state->card_star_level_,
                                                   state->card_official_rank_, level));
  auto label = [&](const char* name, const Text& text) { Widgets::SetText(cell, name, text); };
  label("Label_Name",
        Str(hero->card_data_->cardName_, PubMethod::GetRealNameByQuality("", state->card_official_rank_)));
  label("Label_Level", Lang(levelText, {level}));
  label("Label_Exp",
        row ? PubMethod::ASlashB(static_cast<int>(state->card_exp_), static_cast<int>(row->next_exp_))
            : Lang(highest));
  // Without a row there is no next level to fill towards, so the bar stands at 1 and the label
  // shows a fixed text. Otherwise 150 of 600 fills 0.25 of it.
  GetComponentByName<Slider>(cell, "ProgressBar_Exp")->SetValue(row ? state->card_exp_ / row->next_exp_ : 1);
  // A hero who can gain nothing stays in the list, with the mark in place of the button, so he
  // can't be chosen from here.
  bool isFull = !PracticedSys::CanGain(hero);
  cell->Find("Sprite_Full")->SetActive(isFull);
  cell->Find("Button_Select")->SetActive(!isFull);
  AddBtnMsg(cell, "Button_Select",
            {this, [=](Ref<GameObject>) { PracticedSys::Ask(PracticedSys::SHOW_PRACTICED_SCENE, card); }});
}
