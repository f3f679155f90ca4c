/*
 * Counts a hero's fragments up from the number before a gain to the number now, and says so when
 * there are enough. Show sets the numbers, and OnEnabled starts the count from the beginning;
 * OnFrame moves it on and stops when the time is over. Each redraw by Fill first takes back the
 * signs of a full bar, so TellItIsFull has to come after it.
 */
#include "game/heroes/list/FragmentsBar.h"

#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tweener.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/Pieces.h"

FIELDS_OF(FragmentsBar)
    .Field("portrait", &FragmentsBar::m_portrait)
    .Field("saysWhat", &FragmentsBar::m_saysWhat)
    .Field("toJoin", &FragmentsBar::m_toJoin);

namespace {

constexpr float waits = 0.25f, rises = 0.55f;  // seconds

}  // namespace

void FragmentsBar::Show(const GameCard& hero, int gained, int later) {
  // Fragments given as later are not counted yet. With 35 in the bag, 10 gained and 5 later, the
  // bar runs from 20 to 30; a start below zero is raised to 0.
  m_owned = HeroRedTips::Fragments(hero) - later;
  m_needed = HeroRedTips::FragmentsNeeded(hero);
  m_before = std::max(m_owned - gained, 0);
  m_joins = hero.game_card_->card_star_level_ == 0;
  // A hero who needs no fragments has no bar.
  Owner()->SetActive(m_needed > 0);
  OnEnabled();
}

void FragmentsBar::ShowCounted() {
  // With start and end equal, the bar shows the final number at once.
  m_before = m_owned;
  OnEnabled();
}

void FragmentsBar::Offer(const Ref<GameObject>& button) {
  // A hidden bar does not take the button.
  if (!Owner()->IsActive()) return;
  m_button = button;
  OnEnabled();
}

// He joins in the list of heroes, and rises on his own page.
void FragmentsBar::LeadOn(const GameCard& hero) {
  if (!hero.game_card_->card_star_level_) return void(GoTo(GameClient::ELimitSystemType_CardSystem));
  GoTo(New<CardInfoSysPara>(true, hero.card_data_->card_sid_, ToInt(CardInfoSysType::Prop)));
}

void FragmentsBar::OnEnabled() {
  m_passed = 0;
  Fill(static_cast<float>(m_before));
  // A full bar with nothing to count is announced here; otherwise OnFrame does it at the end of
  // the count.
  if (IsFull() && !RisesOn()) TellItIsFull();
}

void FragmentsBar::OnFrame() {
  if (!RisesOn() || m_passed >= waits + rises) return;
  m_passed += Clock::Delta();
  // Below zero during the first 0.25 seconds, so clamping holds the bar at its start. After 0.525
  // seconds it is 0.275 / 0.55 = 0.5, and a count from 20 to 30 shows 25.
  float risen = Clamp01((m_passed - waits) / rises);
  Fill(std::round(Lerp(static_cast<float>(m_before), static_cast<float>(m_owned), risen)));
  // The frame that completes the count is the last to get this far, so the flash and the sound
  // come once.
  if (risen < 1 || !IsFull()) return;
  TellItIsFull();
  if (!IsFilled()) return;
  Tweener::PlayAll(Owner()->Find("Flash"));
  PubMethod::PlaySound("Sound_Fragments_Full");
}

void FragmentsBar::Fill(float owned) {
  float part = m_needed ? Clamp01(owned / static_cast<float>(m_needed)) : 0;
  Owner()->FindComponent<Slider>("Bar")->SetValue(part);
  Widgets::Show(Owner(), "Full", false);
  if (m_button) m_button->SetActive(false);
  constexpr int toStar = 10903;
  // The number is capped at what is needed: 35 of 30 is shown as 30.
  Text near = PubMethod::ASlashB(std::min(static_cast<int>(owned), m_needed), m_needed);
  Widgets::SetText(Owner(), "Label_Near", m_saysWhat ? Lang(m_joins ? m_toJoin : toStar, {near}) : near);
  // The portrait fills along with the bar only for a hero who has yet to join.
  if (m_portrait) m_portrait->SetFill(m_joins ? part : 1);
}

void FragmentsBar::TellItIsFull() {
  constexpr int canJoin = 370, canRiseAStar = 10898;
  // An offered button takes the place of both the sign and the text.
  if (m_button) return m_button->SetActive(true);
  Widgets::Show(Owner(), "Full", true);
  Widgets::SetText(Owner(), "Label_Near", Lang(m_joins ? canJoin : canRiseAStar));
}
