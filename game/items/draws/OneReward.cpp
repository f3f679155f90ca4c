/*
 * Fills the page that tells of a single drawn reward. Show sorts the reward into one of three
 * cases: a hero or his fragments, a thing that someone gains from, or a thing that is only
 * described with its use. It hands each to its own method, then starts the matching sound and
 * animation. The two cases for things share one button that leads to where the thing is used,
 * while heroes have buttons of their own.
 */
#include "game/items/draws/OneReward.h"

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/draw/Material.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/preview/HeroDescriptionPanel.h"
#include "game/items/draws/RewardBoxUI.h"
#include "game/items/draws/ThingUse.h"
#include "game/items/draws/WhoGains.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/Pieces.h"

using namespace GameClient;
using namespace Widgets;

void OneReward::Show(const RewardBoxData& data) {
  const ItemNormalData& thing = *data.ItemNormalData;
  bool isHero = thing.RewardType == ERewardType_Card;
  // Zero means the reward belongs to no hero. Everything below branches on this number, so a hero
  // and his fragments take the same path and differ only in isHero.
  int whose = isHero ? thing.ItemId : data.FragmentsOf;
  auto about = m_root->Find("About");
  for (const char* part : {"About", "Stage"}) Widgets::Show(m_root, part, true);
  for (const char* part : {"Sprite_CountBg", "Count", "Label_OwnedPre", "Label_Owned"})
    Widgets::Show(about, part, !isHero);
  SetText(about, "Label_Name", thing.ItemName);
  SetText(about, "Label_Gained", Str("+", thing.ItemCount));
  SetText(about, "Label_Owned", Str(PubMethod::Owned(thing.ItemId)));
  // Only fragments have this painting; a hero drawn whole goes without it.
  Widgets::Show(about, "Painting", whose && !isHero);
  // The loop runs until no child of the next number exists, so the scene sets how many copies
  // there can be. The thing itself counts as the first: of 3 drawn, "More0" and "More1" show and
  // any others are hidden.
  for (int i = 0; auto more = m_root->Find(Str("More", i)); ++i) {
    more->SetActive(i < thing.ItemCount - 1);
    SetSprite(m_root, more->Name(), thing.ItemIcon, thing.UseAtlas);
  }
  // For heroes and fragments the row stays null and no gain is looked for. That is why only the
  // branch for things, further down, may dereference it.
  auto row = whose ? nullptr : getItemData(thing.ItemId)->sitem_data_;
  auto gain = row ? WhoGains(*row, thing.ItemCount) : std::nullopt;
  Widgets::Show(m_root, "Tray", !whose);
  Widgets::Show(about, "Whose", whose);
  Widgets::Show(about, "Thing", !whose);
  Widgets::Show(about, "Gains", gain.has_value());
  Widgets::Show(about, "Uses", !gain);
  if (whose) {
    ShowHero(game_client_->card_bag_->getGameCard(whose));
  } else {
    gain ? ShowGain(*row, *gain) : ShowUse(*row, thing.ItemCount);
  }
  PubMethod::PlaySound(whose ? "Sound_Draw_Told_Fragments" : gain ? "Sound_Draw_Gain" : "Sound_Draw_Told");
  m_root->Get<ClipPlayer>()->Play(whose ? "FXU_FragmentsTold" : "FXU_ThingTold");
}

void OneReward::ShowGain(const SItemData& thing, const Gain& gain) {
  auto about = m_root->Find("About")->Find("Thing");
  const SCardData& hero = *gain.hero->card_data_;
  // A painting that can't be had clears the texture, so the hero shown before doesn't stay on the
  // page.
  auto painting = PubMethod::GetCardPainting(hero.cardRes_);
  about->FindComponent<TextureWidget>("Texture_Hero")
      ->SetMainTexture(painting ? painting->GetMainTexture() : nullptr);
  about->FindComponent<TextureWidget>("Texture_FrameSilk")
      ->SetColor(PubMethod::GetCardColor(hero.init_star_));
  for (int i = 0; auto some = about->Find(Str("Fly", i)); ++i)
    SetSprite(about, some->Name(), thing.itemIcon_, PubMethod::GetAtlasByAtlasName(thing.itemAtlas_));
  SetText(about, "Label_HeroName", gain.hero->cardName_);
  SetText(about, "Label_Gain", gain.words);
  SetText(about, "Label_GainUse", thing.itemDesc_);
  // A need of 0 means there is nothing to count towards: bar and text are hidden, and the division
  // below is skipped. With 3 owned of 4 needed the bar stands at 0.75.
  for (const char* part : {"Bar_Gain", "Label_Near"}) Widgets::Show(about, part, gain.needed > 0);
  if (gain.needed) {
    int owned = PubMethod::Owned(thing.item_sid_);
    about->FindComponent<Slider>("Bar_Gain")
        ->SetValue(static_cast<float>(owned) / static_cast<float>(gain.needed));
    SetText(about, "Label_Near", PubMethod::ASlashB(owned, gain.needed));
  }
  // The card's id and the page are copied into the handler, because it runs on a later click, when
  // the references passed in may no longer be valid.
  OfferWay([sid = static_cast<int>(hero.card_sid_), page = gain.page] {
    GoTo(New<CardInfoSysPara>(true, sid, ToInt(page)));
  });
}

void OneReward::ShowUse(const SItemData& thing, int count) {
  const ThingUse* use = ThingUse::Of(thing);
  auto about = m_root->Find("About")->Find("Thing");
  auto hero = LeadingHero();
  // The placeholder takes the worth of all the things together: 3 of them at a sell_coin_ of 100
  // put 300 into the text. With no known use only the description remains.
  Text words = use ? Lang(use->text).Replace("{0}", Str(count * thing.sell_coin_)) : Text();
  SetText(about, "Label_Use", Str(thing.itemDesc_, "\n", words));
  for (const char* part : {"Picture", "Btn_Use"}) Widgets::Show(about, part, use);
  // The picture and the button were hidden just above, so leaving here keeps a button without a
  // destination out of sight.
  if (!use) return;
  // A use without a sign of its own is pictured by the leading hero's portrait, taken from his own
  // atlas instead of "Items".
  bool isForHero = Text(use->sign).IsEmpty();
  SetSprite(about, "Sprite_For", isForHero ? hero->card_data_->cardIcon_ : Text(use->sign),
            PubMethod::GetAtlasByAtlasName(isForHero ? hero->card_data_->atlasName_ : Text("Items")));
  // Only the card system needs to know which hero and which page to open; other places are reached
  // by their type alone. The values are copied, since the click comes after this method has ended.
  OfferWay([=, place = use->place, page = use->page] {
    if (place == ELimitSystemType_CardSystem) {
      GoTo(New<CardInfoSysPara>(true, hero->card_data_->card_sid_, ToInt(page)));
    } else {
      GoTo(place);
    }
  });
}

// One button serves whichever thing is on the page, so its handler is set anew each time. It is
// searched from "About", not from "Thing" as in the callers.
void OneReward::OfferWay(const std::function<void()>& go) {
  auto button = m_root->Find("About")->Find("Btn_Use");
  button->SetActive(true);
  VNCommonFunc::ChangeBtnMsg(button, {this, [go](Ref<GameObject>) { go(); }});
}

// His fragments were counted on their card.
void OneReward::ShowHero(const Ref<GameCard>& hero) {
  auto about = m_root->Find("About")->Find("Whose");
  HeroDescriptionPanel(about).ShowHero(*hero);
  auto painting = PubMethod::GetCardPainting(hero->card_data_->cardRes_);
  m_root->FindComponent<Pieces>("Pieces")->SetMainTexture(painting ? painting->GetMainTexture() : nullptr);
  m_root->Find("Painting")
      ->FindComponent<TextureWidget>("Texture_FrameSilk")
      ->SetColor(PubMethod::GetCardColor(hero->card_data_->init_star_));
  auto bar = about->FindComponent<FragmentsBar>("Fragments");
  bar->Show(*hero);
  // Whether the bar is needed is read from its being active, so this must come after the bar's
  // Show. A star level of 0 means he hasn't joined yet: the fragments then count towards joining,
  // otherwise towards the next star.
  bool isHere = hero->game_card_->card_star_level_ > 0, isNeeded = bar->Owner()->IsActive();
  Widgets::Show(about, "Label_ToJoin", isNeeded && !isHere);
  Widgets::Show(about, "Label_ToStar", isNeeded && isHere);
  // Both buttons go off first, so the one for the other state can't linger from an earlier reward.
  // The bar is then given just the one that fits.
  for (const char* button : {"Btn_Call", "Btn_RaiseStar"}) Widgets::Show(about, button, false);
  auto button = about->Find(isHere ? "Btn_RaiseStar" : "Btn_Call");
  bar->Offer(button);
  // The handler holds its own reference to the card, which keeps it alive until the click.
  VNCommonFunc::ChangeBtnMsg(button, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
}

void OneReward::Hide() {
  for (const char* part : {"About", "Stage", "Tray"}) Widgets::Show(m_root, part, false);
}
