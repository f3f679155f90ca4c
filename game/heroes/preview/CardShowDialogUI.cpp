#include "game/heroes/preview/CardShowDialogUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Tweener.h"
#include "game/heroes/preview/HeroDescriptionPanel.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Paintings.h"

using namespace Widgets;

CardShowDialogUI::CardShowDialogUI(Ref<GameObject> dialogGO, Callback<> closeCall)
    : m_dialog(dialogGO), m_description(New<HeroDescriptionPanel>(dialogGO->Find("HeroDescription"))) {
  VNCommonFunc::AddBtnMsg(m_dialog, "Btn_CloseBg", {this, [closeCall] { closeCall(); }});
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
  auto stars = m_dialog->Find("StarGrid");
  for (int i = 0; i < stars->ChildCount(); ++i) {
    auto star = stars->Child(i);
    if (auto sprite = star->Get<Sprite>()) sprite->SetSpriteName(data->StarIcon);
    star->SetActive(i < data->StarCount);
  }
  if (auto grid = stars->Get<Grid>()) grid->Reposition();
  m_description->SetData(data);
  if (data->Card) ShowCard(*data);
}

// Who steps out of it stands beside what is told of him.
void CardShowDialogUI::ShowCard(const CardShowDialogData& data) {
  constexpr float leastLight = 0.5f, lightOfStar = 0.15f;
  Color color = PubMethod::GetHeroCardColor(data.FirstStars);
  m_dialog->FindComponent<TextureWidget>("Texture_Card")->SetMainTexture(data.Card);
  auto light = m_dialog->FindComponent<TextureWidget>("Texture_Light");
  light->SetColor(color);
  light->Owner()->SetLocalScale(Vec3{1, 1, 1} *
                                (leastLight + lightOfStar * static_cast<float>(data.FirstStars)));
  m_dialog->FindComponent<Sprite>("Sprite_Rim")->SetColor(color);
  PubMethod::ShowCardBack(
      m_dialog->Find("Back"), color,
      data.BottomContent.IsEmpty() ? PubMethod::CardOf::NewHero : PubMethod::CardOf::KnownHero);
  Widgets::Show(m_dialog, "Carpet", false);
  auto figure = m_dialog->Find("Figure");
  figure->SetLocalPosition({664, -64, 0});
  figure->SetLocalScale({0.55f, 0.55f, 1});
  m_dialog->FindComponent<Sprite>("Sprite_DescriptionBg")->SetWidth(372);
  HideFXU();
  Widgets::Show(m_dialog, "Card", true);
}

void CardShowDialogUI::TurnCard() {
  for (const char* part : {"Card", "Flash", "Grows", "Back", "Front"}) Tweener::PlayAll(m_dialog->Find(part));
}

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

void CardShowDialogUI::SetRenderTexture(bool show) {
  for (const char* part : {"RenderTexture_Role", "Introduction"}) Widgets::Show(m_dialog, part, show);
}

void CardShowDialogUI::ShowHeroDescription(bool show) {
  m_description->Show(show);
}

void CardShowDialogUI::FlashTexture(Ref<Picture> texture) {
  m_dialog->FindComponent<TextureWidget>("RenderTexture_Role")->SetMainTexture(texture);
}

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

// --- The description.

void HeroDescriptionPanel::Show(bool show) {
  Widgets::SetActive(m_root, show);
}

void HeroDescriptionPanel::SetData(Ref<CardShowDialogUI::CardShowDialogData> data) {
  constexpr int skills = 2;
  if (!m_root) return;
  SetText(m_root, "Label_HeroType", data->HeroType);
  for (int i = 0; i < skills && i < data->SkillBaseDatas.Count(); ++i) {
    const CardShowDialogUI::SkillBaseData& skill = *data->SkillBaseDatas[i];
    SetText(m_root, Str("Label_Skill", i, "Name"), skill.name);
    SetText(m_root, Str("Label_Skill", i, "Desc"), skill.desc);
    SkillIcon().Show(m_root->FindComponent<TextureWidget>(Str("Sprite_Skill", i)), skill.icon, false);
  }
}
