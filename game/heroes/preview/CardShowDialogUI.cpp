/*
 * Puts a hero or a fashion into the widgets of one dialog and starts the clips and tweens that
 * move them. Show comes first: it switches the dialog on, fills it, and sets up the card if there
 * is one. The calls that lay, turn or bring in the card then only play on what Show has left
 * there. Fragments are prepared in Show but stay hidden until CountFragments, and m_hasFragments
 * carries that from one to the other. SetRenderTexture and ShowHeroDescription switch over to his
 * page, and Hide takes both back.
 */
#include "game/heroes/preview/CardShowDialogUI.h"

#include <algorithm>
#include <map>

#include "abi/BattleEnums.h"
#include "engine/assets/Assets.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenScale.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/preview/HeroDescriptionPanel.h"
#include "game/heroes/preview/HeroEntrance.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/widgets/Drift.h"

using namespace GameClient;
using namespace Widgets;

CardShowDialogUI::CardShowDialogUI(Ref<GameObject> dialogGO, Callback<> closeCall)
    : m_dialog(dialogGO), m_description(New<HeroDescriptionPanel>(dialogGO->Find("HeroDescription"))) {
  for (const char* button : {"Btn_CloseBg", "Btn_Leave"})
    VNCommonFunc::AddBtnMsg(m_dialog, button, {this, [closeCall] { closeCall(); }});
  // Both start switched off, whatever the tree has them at, so the card can be seen before his
  // page is.
  ShowHeroDescription(false);
  SetRenderTexture(false);
}

void CardShowDialogUI::Show(Ref<CardShowDialogData> data) {
  m_dialog->SetActive(true);
  SetSprite(m_dialog, "Sprite_ShiLiBg", data->ShiliBg);
  SetText(m_dialog, "Label_CardName", data->CardName);
  SetText(m_dialog, "Label_BottomContent", data->BottomContent);
  SetText(m_dialog, "Label_Word", data->HeroWord);
  ShowAptitude(data->Atitudes);
  // Stars are switched by their place: with a StarCount of 3, children 0 to 2 are on and the rest
  // off. The grid is laid out only afterwards, when it is settled which of them are there.
  auto stars = m_dialog->Find("StarGrid");
  for (int i = 0; i < stars->ChildCount(); ++i) {
    auto star = stars->Child(i);
    if (auto sprite = star->Get<Sprite>()) sprite->SetSpriteName(data->StarIcon);
    star->SetActive(i < data->StarCount);
  }
  if (auto grid = stars->Get<Grid>()) grid->Reposition();
  m_description->ShowHero(*data->Hero);
  ShowFragments(*data);
  // Without a picture of a card, the place, the sign and the light round the card are left as they
  // are, and only the texts, stars and fragments are filled.
  if (data->Card) ShowCard(*data);
}

// Who steps out of it stands beside what is told of him.
void CardShowDialogUI::ShowCard(const CardShowDialogData& data) {
  // The light grows with his first stars from half its size: 3 stars give 0.5 + 0.45 = 0.95, and 5
  // give 1.25.
  constexpr float leastLight = 0.5f, lightOfStar = 0.15f;
  Color color = PubMethod::GetCardColor(data.FirstStars);
  m_dialog->FindComponent<TextureWidget>("Texture_Card")->SetMainTexture(data.Card);
  auto light = m_dialog->FindComponent<TextureWidget>("Texture_Light");
  light->SetColor(color);
  light->Owner()->SetLocalScale(Vec3{1, 1, 1} *
                                (leastLight + lightOfStar * static_cast<float>(data.FirstStars)));
  m_dialog->FindComponent<TextureWidget>("Texture_FrameSilk")->SetColor(color);
  PubMethod::ShowCardBack(m_dialog->Find("Back"), data.FirstStars);
  StandBesideName();
  HideFXU();
  Widgets::Show(m_dialog, "Card", true);
  ShowPlace(data);
  ShowSign(data);
}

// Small, on the row with his stars; that he is new stands on his card.
void CardShowDialogUI::StandBesideName() {
  constexpr float small = 0.31f;
  constexpr int before = 4;
  Widgets::Show(m_dialog, "Carpet", false);
  auto figure = m_dialog->Find("Figure");
  figure->SetLocalScale({small, small, 1});
  figure->SetLocalPosition({608, 226, 0});
  m_dialog->FindComponent<Widget>("RenderTexture_Role")->SetDepth(before);
  m_dialog->Find("Sprite_New")->SetLocalPosition({-552, 296, 0});
}

// Where he stands: the rarer he is, the darker it is, and the brighter his sign. What falls there is of his
// realm.
void CardShowDialogUI::ShowPlace(const CardShowDialogData& data) {
  constexpr int nameOfGreat = 100;
  constexpr float dusky = 0.5f, veiled = 0.62f, dark = 0.86f, glow = 0.34f, faint = 0.2f;
  bool isGreat = data.FirstStars >= HeroEntrance::Great;
  Color color = PubMethod::GetCardColor(data.FirstStars), ink = PubMethod::GetInks(data.Realm).ink;
  // Takes only red, green and blue from the colour and sets its own alpha. So the ink times 0.6
  // below makes the night darker, but not more transparent.
  auto paint = [this](const char* part, Color color, float alpha) {
    m_dialog->FindComponent<Widget>(part)->SetColor({color.r, color.g, color.b, alpha});
  };
  // The greatest is asked for first, since he would pass the test for the rare as well: 0.86 for a
  // great one, 0.62 for a rare one, 0.5 for the others.
  paint("Sprite_Night", ink * 0.6f, isGreat ? dark : data.FirstStars >= HeroEntrance::Rare ? veiled : dusky);
  paint("Sprite_NightGlow", color, glow);
  paint("Texture_FarSign", color, isGreat ? faint * 1.6f : faint);
  m_dialog->FindComponent<TextureWidget>("Texture_FarSign")
      ->SetMainTexture(Assets::ReadPicture(Str("Signs/", data.Look)));
  m_dialog->FindComponent<Particles>("Embers")->startColor = color;
  if (isGreat) m_dialog->FindComponent<Label>("Label_CardName")->SetFontSize(nameOfGreat);
  // Built once, at the first card. A realm that isn't in it gets the maple leaf.
  static const std::map<EForceType, const char*> falling = {
      {EForceType_Wei, "Props/Snow"}, {EForceType_Shu, "Props/Leaf"}, {EForceType_Wu, "Blows/Blossom"}};
  auto found = falling.find(data.Realm);
  m_dialog->FindComponent<Drift>("Near")->SetPicture(
      Assets::ReadPicture(found == falling.end() ? "Props/MapleLeaf" : found->second));
}

// It flares up on his card.
void CardShowDialogUI::ShowSign(const CardShowDialogData& data) {
  const PubMethod::Inks& inks = PubMethod::GetInks(data.Realm);
  bool isGreat = data.FirstStars >= HeroEntrance::Great;
  // A great one flares in the same pale gold whatever his realm; the others take the light of
  // theirs. The petals get the same colour.
  Color light = isGreat ? Color::FromHex("fff0b8") : inks.light;
  Widgets::Show(m_dialog, "Entrance", true);
  auto sign = Assets::ReadPicture(Str("Signs/", data.Look));
  for (auto [part, color] : {std::pair("SignInk", inks.ink), {"SignLight", light}}) {
    auto shown = m_dialog->FindComponent<TextureWidget>(part);
    shown->SetMainTexture(sign);
    shown->SetColor(color);
  }
  m_dialog->FindComponent<Particles>("Petals")->startColor = light;
}

void CardShowDialogUI::LayCard() {
  m_dialog->Get<ClipPlayer>()->Play("FXU_CardLies");
}
// The card starts just where the small one lies and as wide as it, then moves to its own place and
// full size in 0.2 seconds.
void CardShowDialogUI::ComeFrom(const Ref<GameObject>& small) {
  constexpr float seconds = 0.2f, widthOfSmall = 136, width = 576 * 0.45f;
  auto card = m_dialog->Find("Comes");
  // Local scale is what gets set, so the parent's world scale is divided out. If both world scales
  // are equal, that gives 136 / 259.2, about 0.52.
  float scale = small->WorldScale().x * widthOfSmall / (card->Parent()->WorldScale().x * width);
  card->SetPosition(small->Position());
  card->SetLocalScale({scale, scale, 1});
  TweenPosition::Begin(card, seconds, {0, 0, 0});
  TweenScale::Begin(card, seconds, {1, 1, 1});
}

void CardShowDialogUI::TurnCard() {
  Widgets::Show(m_dialog, "Petals", true);
  m_dialog->Get<ClipPlayer>()->Play("FXU_CardTurns");
}
void CardShowDialogUI::ComeAgain(float from) {
  Widgets::Show(m_dialog, "Embers", false);
  auto player = m_dialog->Get<ClipPlayer>();
  // The time is set before Play, so that the clip goes on from there and not from its start.
  player->Find("FXU_ComesAgain")->time = from;
  player->Play("FXU_ComesAgain");
}

// Jumps to the last 0.35 seconds of whichever entrance is running, so that he still leaves the
// middle in motion instead of vanishing from it.
bool CardShowDialogUI::LeaveMiddle() {
  constexpr float leaving = 0.35f;  // seconds, up to the end
  for (const char* clip : {"FXU_StepsIn", "FXU_BurstsOut", "FXU_GreatComes", "FXU_ComesAgain"}) {
    auto comes = m_dialog->Get<ClipPlayer>()->Find(clip);
    float leaves = comes->GetLength() - leaving;
    // A time of 0 counts as not running, and one within the last 0.35 seconds as leaving already.
    // In a clip of 2 seconds, 1.0 jumps to 1.65, while 1.8 is left alone.
    if (comes->time <= 0 || comes->time >= leaves) continue;
    comes->time = leaves;
    return true;
  }
  return false;
}

// Who was there already, and how near he is to his next star by now.
void CardShowDialogUI::ShowFragments(const CardShowDialogData& data) {
  // Hidden again at each Show, as CountFragments takes a visible row for one that was counted
  // before.
  Widgets::Show(m_dialog, "Fragments", false);
  m_hasFragments = data.Fragments > 0;
  if (!m_hasFragments) return;
  SetText(m_dialog, "Label_Fragments", Str("+", data.Fragments));
  SetText(m_dialog, "Label_AgainName", data.CardName);
  auto stars = m_dialog->Find("AgainStars");
  // These are the stars of FirstStars, while the grid on his page goes by StarCount.
  for (int i = 0; i < stars->ChildCount(); ++i) stars->Child(i)->SetActive(i < data.FirstStars);
  stars->Get<Grid>()->Reposition();
  auto bar = m_dialog->FindComponent<FragmentsBar>("ToNextStar");
  bar->Show(*data.Hero, data.Fragments, data.LaterFragments);
  // Read only after the bar has been filled: the label goes with the bar, and is hidden when that
  // is.
  Widgets::Show(m_dialog, "Label_Next", bar->Owner()->IsActive());
}

// Answers true once for each Show that brought fragments. The second call finds them active and
// answers false, so the caller can tell whether something new has appeared.
bool CardShowDialogUI::CountFragments() {
  auto fragments = m_dialog->Find("Fragments");
  if (!m_hasFragments || fragments->IsActive()) return false;
  fragments->SetActive(true);
  return true;
}

void CardShowDialogUI::OfferStar(const Callback<>& lead) {
  constexpr Vec3 besideIt = {-132, 48, 0};
  auto button = m_dialog->Find("Btn_RaiseStar");
  // Moves the number aside, to leave room for the button. The bar is handed that button; only what
  // it does is set here.
  m_dialog->Find("Label_Fragments")->SetLocalPosition(besideIt);
  m_dialog->FindComponent<FragmentsBar>("ToNextStar")->Offer(button);
  VNCommonFunc::ChangeBtnMsg(button, {this, [lead] { lead(); }});
}

Ref<GameObject> CardShowDialogUI::OfferAnother(const Callback<>& draw) {
  auto another = m_dialog->Find("Another");
  another->SetActive(true);
  // The button to leave takes the place of the label about closing. It was given the close call in
  // the constructor, so here it only has to be shown.
  Widgets::Show(m_dialog, "Btn_Leave", true);
  Widgets::Show(m_dialog, "Label_Close", false);
  VNCommonFunc::ChangeBtnMsg(another->Find("Btn_DrawAgain"), {this, [draw] { draw(); }});
  return another;
}

// Each child shows one digit. With three children, 87 gives fight_8 and fight_7 and hides the
// third. Without the row of digits, the loop doesn't start.
void CardShowDialogUI::ShowAptitude(int aptitude) {
  auto digits = m_dialog->Find("AtitudesLabel");
  Text number = ToText(aptitude);
  for (int i = 0; digits && i < digits->ChildCount(); ++i) {
    bool isUsed = i < static_cast<int>(number.Size());
    digits->Child(i)->SetActive(isUsed);
    if (isUsed) digits->Child(i)->Get<Sprite>()->SetSpriteName(Str("fight_", number.Sub(i, 1)));
  }
}

void CardShowDialogUI::Hide() {
  m_dialog->SetActive(false);
  SetRenderTexture(false);
  ShowHeroDescription(false);
}

// Two sets of widgets take turns: true brings the figure with his page, false brings back what
// belongs to the card before it.
void CardShowDialogUI::SetRenderTexture(bool show) {
  for (const char* part : {"RenderTexture_Role", "Introduction", "Near"}) Widgets::Show(m_dialog, part, show);
  Widgets::Show(m_dialog, "Embers", !show);  // they would fly over what is told of him
  for (const char* part : {"Label_AgainName", "AgainStars"})
    Widgets::Show(m_dialog, part, !show);  // his page tells both
}

// It would only be seen by pieces behind what is told of him.
static void HideSign(const Ref<GameObject>& dialog) {
  constexpr float seconds = 0.3f;
  // Only the alpha fades. ShowPlace paints colour and alpha anew for the next card, so the sign is
  // back then.
  TweenAlpha::Begin(dialog->Find("Texture_FarSign"), seconds, 0);
}

void CardShowDialogUI::ShowHeroDescription(bool show) {
  m_description->Show(show);
  if (show) HideSign(m_dialog);
}

void CardShowDialogUI::FlashTexture(Ref<Picture> texture) {
  m_dialog->FindComponent<TextureWidget>("RenderTexture_Role")->SetMainTexture(texture);
}

// Takes away what only a hero has, such as stars and aptitude, and puts the name of the fashion
// where his would be. The dialog itself isn't switched on here.
void CardShowDialogUI::ShowFashionInfo(Text fashionName) {
  for (const char* part : {"StarGrid", "Label_BottomContent", "Sprite_ShiLiBg", "Sprite_TraitsBg",
                           "Label_AptitudePre", "AtitudesLabel", "Sprite_New"}) {
    Widgets::Show(m_dialog, part, false);
  }
  SetText(m_dialog, "Label_CardName", fashionName);
}

void CardShowDialogUI::ShowHeroWord(Text heroWord) {
  SetText(m_dialog, "Label_Word", heroWord);
}

void CardShowDialogUI::HideFXU() {
  Widgets::Show(m_dialog, "FXU_Looping", false);
}
