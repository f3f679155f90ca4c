/*
 * Presents one hero as a chain of timed steps: he lies as a card or makes an entrance, steps out
 * as a figure, speaks and gets his description. Show builds the dialog and picks the way; Turn,
 * Come, ComeAgain and StepOut hand on to one another by timers or direct calls. Touch jumps ahead
 * from the step that is running, so flags such as m_isLying and m_isSilent keep a step from
 * happening twice. HideDialog closes and runs the caller's callback, while End closes without
 * running it.
 */
#include "game/heroes/preview/CardShowDialog.h"

#include "abi/HeroRecords.h"
#include "engine/draw/Material.h"
#include "game/config/LanguageMap.h"
#include "game/core/VornCore.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/preview/CardShowDialogUI.h"
#include "game/heroes/preview/HeroEntrance.h"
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
    content->Look = row.cardRes_;
    content->Realm = static_cast<EForceType>(row.force_type_);
  }
  // Show has to start his voice before this, as the words are taken from the line that is playing;
  // when there is none, a fixed text stands in.
  auto line = HeroSoundMgr::m_curPlay;
  content->HeroWord = line ? line->text : Lang(silent);
  return content;
}

}  // namespace

static const AtVisitEnd endLook([] { CardShowDialog::GetInstance()->EndLook(); });

// Anew for each, so that he lies above whatever has opened since the last one.
void CardShowDialog::MakeDialog() {
  Destroy();
  HeroSoundMgr::ShutUp();
  m_dialog = PubMethod::OnScreen("PublicDialog/ShowHeroDialog");
  if (!m_dialog) return;
  m_ui = New<CardShowDialogUI>(m_dialog, Callback<>(this, &CardShowDialog::Touch));
}

void CardShowDialog::Show(Ref<GameCard> card, Callback<> hideCall, int debrisCount, bool showInitStar,
                          int laterFragments) {
  constexpr float lies = 0.15f;
  if (!card) return hideCall();  // whoever waits goes on
  MakeDialog();
  m_isOwned = card->game_card_->card_star_level_ > 0;
  // A callback marks a presentation rather than a mere look. With one, no fragments mean that he
  // is new, and fragments mean that the player had him already.
  bool joins = hideCall && debrisCount <= 0;
  // This comes after MakeDialog, which silences the voices, and before ContentOf, which reads the
  // line now playing.
  HeroSoundMgr::Yo(Str(card->card_data_->cardRes_, joins || !m_isOwned ? "_Joins" : ""), true);
  if (!m_dialog) return hideCall();
  m_hideCall = hideCall;
  m_hero = card;
  m_firstStars = card->card_data_->init_star_;
  auto content = ContentOf(card, debrisCount, showInitStar);
  content->LaterFragments = laterFragments;
  m_comesAgain = hideCall && debrisCount > 0 && content->Card;
  m_passesBy = false;
  ShowFigure();
  m_ui->Show(content);
  bool standsAgain = m_comesAgain && m_firstStars >= HeroEntrance::Rare;
  // A new hero may have an entrance whatever his stars, one who comes again only from Rare up;
  // both need a painting and a cut-in.
  if (auto cutIn = (joins || standsAgain) && content->Card ? PubMethod::GetCutIn(content->Look) : nullptr) {
    HeroEntrance::Hero hero = {content->Look, content->CardName, content->Realm, m_firstStars, cutIn};
    m_entrance = New<HeroEntrance>(m_dialog, hero);
  }
  Widgets::Show(m_dialog, "Sprite_New", joins);
  m_ui->SetRenderTexture(false);
  if (m_entrance) Widgets::Show(m_dialog, "Embers", false);  // they would fly over his face
  m_ui->ShowHeroDescription(false);
  m_isLying = m_isSilent = m_moreFollow = true;
  if (m_entrance && !m_comesAgain && m_firstStars >= HeroEntrance::Great) {
    m_turnTimer = TimerHelper::SetTimer({this, &CardShowDialog::Turn}, m_entrance->AskWhoItIs());
    return;
  }
  PubMethod::PlaySound(AudioType::CardShow);
  m_ui->LayCard();
  m_turnTimer = TimerHelper::SetTimer({this, &CardShowDialog::Turn}, lies);
}

// As he fights.
void CardShowDialog::ShowFigure() {
  m_figure = New<HeroFigure>("RenderTexture_Role", false);
  m_ui->FlashTexture(m_figure->GetPicture());
  m_figure->Show(m_hero);
}

void CardShowDialog::After(float seconds, Callback<> call) {
  m_moments.emplace_back(TimerHelper::SetTimer(call, seconds));
}

void CardShowDialog::ComeFrom(const Ref<GameObject>& small) {
  if (m_ui && small) m_ui->ComeFrom(small);
}

// Out of the card, or the letter, he steps.
void CardShowDialog::Turn() {
  // Both the timer and a touch lead here; the exchange lets the first one through and turns the
  // other away.
  if (!std::exchange(m_isLying, false)) return;
  m_turnTimer.Stop();
  m_moments.clear();
  constexpr float turns = 0.79f;
  if (m_entrance && !m_comesAgain) return Come();
  if (m_entrance) {
    m_standTimer = TimerHelper::SetTimer({this, &CardShowDialog::ComeAgain}, m_entrance->Stand());
    return;
  }
  if (m_comesAgain) return ComeAgain();
  PubMethod::PlaySound(AudioType::LotteryCard_Fall);
  m_ui->TurnCard();
  StepOut(turns);
}

void CardShowDialog::Come() {
  constexpr float speaks = 1.3f;
  float leaves = m_entrance->Come();
  if (m_firstStars >= HeroEntrance::Rare) After(speaks, {this, &CardShowDialog::Speak});
  StepOut(leaves);
}

// What he brings is an event of its own, before his page. Who was seen himself needs no sign.
void CardShowDialog::ComeAgain() {
  constexpr float sign = 0.33f, counts = 0.82f, speaks = 0.5f, passes = 2.06f, leaves = 2.31f;
  // The times count from the start of the sign. After an entrance its first 0.33 seconds are left
  // out, so counting comes at 0.49 instead of 0.82 and the figure at 1.98 instead of 2.31.
  const float from = m_entrance ? sign : 0;
  m_standTimer.Stop();
  if (m_entrance) m_entrance->Stop();
  PubMethod::PlaySound(AudioType::LotteryCard_Fall);
  m_ui->ComeAgain(from);
  After(counts - from, {this, &CardShowDialog::CountFragments});
  After(speaks - from, {this, &CardShowDialog::Speak});
  if (m_passesBy) {
    m_turnTimer = TimerHelper::SetTimer({this, &CardShowDialog::HideDialog}, passes - from);
    return;
  }
  StepOut(leaves - from);
}

// One may go on with who came alone.
void CardShowDialog::CountFragments() {
  constexpr float lands = 0.2f;
  // StepOut asks again, in case a touch dropped the earlier moment; when this returns false, there
  // is no sound and no offer.
  if (!m_ui->CountFragments()) return;
  After(lands, {this, [] { PubMethod::PlaySound("Sound_Draw_Seal+4"); }});
  if (m_passesBy) return;
  m_ui->OfferStar({this, [this] {
                     // HideDialog may lead to the next hero and replace m_hero, so this one is
                     // held on to first.
                     auto hero = m_hero;
                     HideDialog();
                     FragmentsBar::LeadOn(*hero);
                   }});
}

// He speaks when his stars have rung.
void CardShowDialog::StepOut(float seconds) {
  constexpr float descriptionComes = 0.5f, firstStar = 0.2f, eachStar = 0.12f, late = 0.5f;
  auto showFigure = [this] {
    // The timer does nothing itself: while it runs, for half a second after the figure appears,
    // the button of OfferAnother is ignored.
    m_lateTimer = TimerHelper::SetTimer({this, [] {}}, late);
    m_ui->SetRenderTexture(true);
    if (!m_moreFollow) Widgets::Show(m_dialog, "Btn_Skip", false);  // there is nothing left to skip
    CountFragments();
    Fight();
    if (!m_hideCall) return Speak();
    PubMethod::PlaySound(Str("Sound_Draw_Lands_", m_firstStars));
    // With 5 first stars he speaks 0.8 seconds after the figure has come. If he has spoken
    // already, Speak returns at once.
    After(firstStar + eachStar * static_cast<float>(m_firstStars), {this, &CardShowDialog::Speak});
  };
  m_figureTimer = TimerHelper::SetTimer({this, showFigure}, seconds);
  m_descriptionTimer =
      TimerHelper::SetTimer({this, [this] { m_ui->ShowHeroDescription(true); }}, seconds + descriptionComes);
}

void CardShowDialog::Fight() {
  constexpr float rests = 1.6f;
  auto rest = [this] { m_fightTimer = TimerHelper::SetTimer({this, &CardShowDialog::Fight}, rests); };
  m_figure->ShowOff({this, rest});
}

void CardShowDialog::Speak() {
  if (!std::exchange(m_isSilent, false) || !m_isOwned) return;
  m_hideCall ? HeroSoundMgr::SayAtOnce() : HeroSoundMgr::Say();
}

void CardShowDialog::Touch() {
  if (m_isLying) return Turn();
  if (m_standTimer) return ComeAgain();
  if (m_passesBy) return HideDialog();
  // Before the figure is there, a touch drops the planned moments and lets him step out in 0.3
  // seconds, provided that LeaveMiddle agrees. StepOut sets both timers anew, so the description
  // follows at 0.8.
  if (m_figureTimer) {
    if (!m_ui->LeaveMiddle()) return;
    m_moments.clear();
    if (m_entrance) m_entrance->Stop();
    return StepOut(0.3f);
  }
  // While the description is still to come, a touch only brings it at once; after that, a touch
  // closes the dialog.
  if (!m_descriptionTimer) return HideDialog();
  m_descriptionTimer.Stop();
  m_ui->ShowHeroDescription(true);
}

void CardShowDialog::PassBy() {
  // Show resets this flag, so PassBy has to follow Show, and it takes effect only for a hero who
  // comes again.
  m_passesBy = m_comesAgain;
}

void CardShowDialog::OfferSkip(Callback<> skip, bool moreFollow) {
  if (!m_dialog) return;
  m_moreFollow = moreFollow;
  Widgets::Show(m_dialog, "Btn_Skip", true);
  VNCommonFunc::ChangeBtnMsg(m_dialog->Find("Btn_Skip"), {this, [skip] { skip(); }});
}

Ref<GameObject> CardShowDialog::OfferAnother(Callback<> draw) {
  auto leave = [this, draw] {
    if (m_lateTimer) return;
    draw();
    HideDialog();
  };
  return m_ui->OfferAnother({this, leave});
}

// What it calls may show the next hero.
void CardShowDialog::HideDialog() {
  // Destroy and the exchange come before the call, since a Show within it sets a new dialog and a
  // new m_hideCall, which clearing afterwards would wipe out.
  Destroy();
  std::exchange(m_hideCall, nullptr)();
}

void CardShowDialog::EndLook() {
  if (m_dialog && !m_hideCall) HideDialog();
}

void CardShowDialog::End(const Callback<>& hideCall) {
  // A presentation with another callback is left standing; the caller's own is closed without
  // running its callback.
  if (!m_dialog || !(m_hideCall == hideCall)) return;
  m_hideCall.Clear();
  Destroy();
}

void CardShowDialog::Destroy() {
  // The timers stop first, so that none of them reaches the widgets taken away below. m_hideCall
  // is left alone, as HideDialog still has to run it.
  for (Timer* timer :
       {&m_turnTimer, &m_standTimer, &m_figureTimer, &m_fightTimer, &m_descriptionTimer, &m_lateTimer})
    timer->Stop();
  m_moments.clear();
  m_entrance = nullptr;
  if (m_dialog && !m_passesBy) HeroSoundMgr::ShutUp();  // who passes by may finish
  m_ui = nullptr;
  if (auto figure = std::exchange(m_figure, nullptr)) figure->Destroy();
  if (auto dialog = std::exchange(m_dialog, nullptr)) dialog->DestroyNow();
}
