#include "game/items/draws/OneReward.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Tweener.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/preview/HeroDescriptionPanel.h"
#include "game/items/draws/RewardBoxUI.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Paintings.h"

using namespace GameClient;
using namespace Widgets;

void OneReward::Show(const RewardBoxData& data) {
  const ItemNormalData& thing = *data.ItemNormalData;
  bool isHero = thing.RewardType == ERewardType_Card;
  int whose = isHero ? thing.ItemId : data.FragmentsOf;
  auto about = m_root->Find("About");
  for (const char* part : {"About", "Stage"}) Widgets::Show(m_root, part, true);
  for (const char* part : {"Sprite_CountBg", "Label_Gained", "Label_OwnedPre", "Label_Owned"})
    Widgets::Show(about, part, !isHero);
  SetText(about, "Label_Name", thing.ItemName);
  SetText(about, "Label_Gained", Str("+", thing.ItemCount));
  SetText(about, "Label_Owned", Str(PubMethod::Owned(thing.ItemId)));
  Widgets::Show(about, "Painting", whose && !isHero);
  Widgets::Show(about, "Whose", whose);
  Widgets::Show(about, "Thing", !whose);
  if (whose) {
    ShowHero(game_client_->card_bag_->getGameCard(whose), isHero ? 0 : thing.ItemCount);
  } else {
    SetText(about, "Label_Use", getItemData(thing.ItemId)->sitem_data_->itemDesc_);
  }
  for (const char* part : {"Place", "Stage", "About", "Painting"}) Tweener::PlayAll(m_root->Find(part));
}

void OneReward::ShowHero(const Ref<GameCard>& hero, int gained) {
  auto about = m_root->Find("About")->Find("Whose");
  HeroDescriptionPanel(about).ShowHero(*hero);
  for (const char* part : {"Sprite_Unmet", "Sprite_Painting"})
    SetSprite(m_root, part, hero->card_data_->cardRes_);
  m_root->Find("Painting")
      ->FindComponent<TextureWidget>("Texture_FrameSilk")
      ->SetColor(PubMethod::GetCardColor(hero->card_data_->init_star_));
  auto bar = about->FindComponent<FragmentsBar>("Fragments");
  bar->Show(*hero, gained);
  bool isHere = hero->game_card_->card_star_level_ > 0, isFull = bar->IsFull(),
       isNeeded = bar->Owner()->IsActive();
  Widgets::Show(about, "Label_ToJoin", isNeeded && !isHere);
  Widgets::Show(about, "Label_ToStar", isNeeded && isHere);
  Widgets::Show(about, "Btn_Call", isFull && !isHere);
  Widgets::Show(about, "Btn_RaiseStar", isFull && isHere);
  for (const char* button : {"Btn_Call", "Btn_RaiseStar"})
    VNCommonFunc::ChangeBtnMsg(about->Find(button),
                               {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
}

void OneReward::Hide() {
  if (!m_root->Find("About")->IsActive()) return;
  SetActive(m_root->Find("About"), false);
  SetActive(m_root->Find("Stage"), false);
  for (auto tween : Tweener::AllOn(m_root->Find("Place"))) tween->ResetToBeginning();
}
