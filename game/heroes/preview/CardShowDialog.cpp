#include "game/heroes/preview/CardShowDialog.h"

#include "abi/HeroRecords.h"
#include "engine/draw/Material.h"
#include "game/config/LanguageMap.h"
#include "game/core/VornCore.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/heroes/preview/CardShowDialogUI.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/Windows.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

using Content = CardShowDialogUI::CardShowDialogData;

Ref<Content> ContentOf(const Ref<GameCard>& hero, int fragments, bool showsFirstStars) {
  constexpr int silent = 2368;
  const GameCard& card = *hero;
  const SCardData& row = *card.card_data_;
  auto content = New<Content>();
  content->Hero = hero;
  if (fragments > 0) {
    Text count = Str("[e0edf3]", fragments, "[-]");
    content->BottomContent = Str("[85d8ff]", LanguageMap::Named("CardToFragment_Show").Replace("{0}", count));
    content->Fragments = fragments;
    content->OwnedFragments = HeroRedTips::Fragments(card);
    content->NeededFragments = HeroRedTips::FragmentsNeeded(card);
  }
  content->CardName = row.cardName_;
  content->Atitudes = row.talent_;
  content->ShiliBg = PubMethod::GetForceTypeIcon(row.force_type_);
  PubMethod::GetShowStarInfo(showsFirstStars ? row.init_star_ : card.game_card_->card_star_level_,
                             content->StarCount, content->StarIcon);
  if (showsFirstStars) content->StarIcon = "star";  // colours tell how far one has grown
  if (auto card = PubMethod::GetCardPainting(row.cardRes_)) {
    content->Card = card->GetMainTexture();
    content->FirstStars = row.init_star_;
  }
  auto line = HeroSoundMgr::m_curPlay;
  content->HeroWord = line ? line->text : Lang(silent);
  return content;
}

}  // namespace

static const AtVisitEnd endLook([] { CardShowDialog::GetInstance()->EndLook(); });

// Anew for each, so that he lies above whatever has opened since the last one.
void CardShowDialog::MakeDialog() {
  Destroy();
  m_dialog = PubMethod::OnScreen("PublicDialog/ShowHeroDialog");
  if (!m_dialog) return;
  m_ui = New<CardShowDialogUI>(m_dialog, Callback<>(this, &CardShowDialog::Touch));
  m_figure = New<HeroFigure>("RenderTexture_Role", false);
  m_ui->FlashTexture(m_figure->GetPicture());
}

void CardShowDialog::Show(Ref<GameCard> card, Callback<> hideCall, int debrisCount, bool showInitStar) {
  constexpr int great = 4;
  constexpr float lies = 0.25f, trembles = 1.5f;
  if (!card) return hideCall();  // whoever waits goes on
  MakeDialog();
  PubMethod::PlaySound(AudioType::CardShow);
  m_isOwned = card->game_card_->card_star_level_ > 0;
  bool joins = hideCall && debrisCount <= 0;
  HeroSoundMgr::Yo(Str(card->card_data_->cardRes_, joins || !m_isOwned ? "_Joins" : ""), true);
  if (!m_dialog) return hideCall();
  m_hideCall = hideCall;
  m_firstStars = card->card_data_->init_star_;
  m_isGreat = joins && m_firstStars >= great;
  m_figure->Show(card);
  m_ui->Show(ContentOf(card, debrisCount, showInitStar));
  Widgets::Show(m_dialog, "Sprite_New", joins);
  m_ui->SetRenderTexture(false);
  m_ui->ShowHeroDescription(false);
  m_ui->LayCard(m_isGreat);
  if (m_isGreat) PubMethod::PlaySound("Sound_Draw_Trembles");
  m_isLying = true;
  m_turnTimer = TimerHelper::SetTimer({this, &CardShowDialog::Turn}, m_isGreat ? trembles : lies);
}

void CardShowDialog::ComeFrom(const Ref<GameObject>& small) {
  if (m_ui && small) m_ui->ComeFrom(small);
}

// Out of the card, or the letter, he steps.
void CardShowDialog::Turn() {
  constexpr float nameIsStruck = 0.45f;
  if (!std::exchange(m_isLying, false)) return;
  m_turnTimer.Stop();
  m_ui->TurnCard(m_isGreat);
  if (!m_isGreat) {
    PubMethod::PlaySound(AudioType::LotteryCard_Fall);
    return StepOut(0.54f);
  }
  PubMethod::PlaySound("Sound_Draw_Great");
  m_nameTimer = TimerHelper::SetTimer({this, [this] { m_ui->StrikeName(); }}, nameIsStruck);
  StepOut(1.7f);
}

void CardShowDialog::StepOut(float seconds) {
  constexpr float descriptionComes = 0.5f;
  auto showFigure = [this] {
    m_ui->SetRenderTexture(true);
    if (m_isOwned) m_hideCall ? HeroSoundMgr::SayAtOnce() : HeroSoundMgr::Say();
    if (m_hideCall) PubMethod::PlaySound(Str("Sound_Draw_Lands_", m_firstStars));
  };
  m_figureTimer = TimerHelper::SetTimer({this, showFigure}, seconds);
  m_descriptionTimer =
      TimerHelper::SetTimer({this, [this] { m_ui->ShowHeroDescription(true); }}, seconds + descriptionComes);
}

void CardShowDialog::Touch() {
  if (m_isLying) return Turn();
  if (!m_figureTimer) return HideDialog();
  if (m_ui->LeaveMiddle()) StepOut(0.3f);
}

void CardShowDialog::OfferSkip(Callback<> skip) {
  if (!m_dialog) return;
  Widgets::Show(m_dialog, "Btn_Skip", true);
  VNCommonFunc::ChangeBtnMsg(m_dialog->Find("Btn_Skip"), {this, [skip] { skip(); }});
}

// What it calls may show the next hero.
void CardShowDialog::HideDialog() {
  Destroy();
  std::exchange(m_hideCall, nullptr)();
}

void CardShowDialog::EndLook() {
  if (m_dialog && !m_hideCall) HideDialog();
}

void CardShowDialog::End(const Callback<>& hideCall) {
  if (!m_dialog || !(m_hideCall == hideCall)) return;
  m_hideCall.Clear();
  Destroy();
}

void CardShowDialog::Destroy() {
  for (Timer* timer : {&m_turnTimer, &m_nameTimer, &m_figureTimer, &m_descriptionTimer}) timer->Stop();
  m_ui = nullptr;
  if (auto figure = std::exchange(m_figure, nullptr)) figure->Destroy();
  if (auto dialog = std::exchange(m_dialog, nullptr)) dialog->DestroyNow();
}
