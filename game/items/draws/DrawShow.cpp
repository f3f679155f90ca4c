/*
 * Runs one draw from the sealed scroll to the open table, as a chain of timed steps. Begin settles
 * the turning order and the lights, and the scroll's callback then deals the cards. From there
 * GoOn walks that order, turns things and halts at a hero; when his dialog is hidden, its callback
 * turns his card and calls GoOn again, until Finish lays out the results. A single card takes a
 * shorter way, through ComeAlone or StepForward. m_timer holds the next step of the chain, while
 * m_turns holds turns, lights and sounds that a touch or a skip may drop.
 */
#include "game/items/draws/DrawShow.h"

#include <algorithm>
#include <map>
#include <numeric>

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/base/Numbers.h"
#include "engine/ui/TweenAlpha.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/items/draws/Arrival.h"
#include "game/items/draws/DrawResults.h"
#include "game/items/draws/DrawScroll.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/items/draws/Untold.h"
#include "game/items/soulbox/SoulBoxShowItem.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

// Stands both for no index and for no light. It must lie below 0, since 0 is a valid card and also
// the palest promise.
constexpr int none = -1;

}  // namespace

// Needs at least one result, for the greatest promise is read without asking whether there is one.
void DrawShow::Begin(Ref<LotteryCardRewardPanel> panel, Results results) {
  End();
  m_panel = panel;
  m_results = results;
  m_isDealt = m_hadHero = m_hurries = m_skips = m_drawsAgain = false;
  m_turned = 0;
  m_panel->LayDown({this, &DrawShow::OnTouch}, {this, &DrawShow::Skip});
  SetOver(false);
  HeroSoundMgr::ShutUp();  // the tavern's guest
  PubMethod::PlaySound(AudioType::LotteryCard_Op);
  m_scroll = New<DrawScroll>(m_panel->GetScroll());
  m_order.resize(m_results.Count());
  std::iota(m_order.begin(), m_order.end(), 0);
  // Counted twice, because order and counts lean on each other: WorthOf asks which card completes
  // a hero, and that depends on what turns later. The first count goes by the drawn order, the
  // second by the sorted one, in which the cards really turn.
  CountFragments();
  Order();
  CountFragments();
  // Kept, not asked for again: PromiseOf rolls a chance, and the scroll, the rims and StepForward
  // must go by the same number.
  m_promised.clear();
  for (int i = 0; i < m_results.Count(); ++i) m_promised.push_back(PromiseOf(i));
  int best = 0;
  for (int i = 0; i < m_results.Count(); ++i) best = std::max(best, StarsOf(i));
  m_scroll->Show(*std::ranges::max_element(m_promised), best, m_results.Count() > 1, {this, &DrawShow::Deal});
  Untold::Keep(GetUntold());
}

void DrawShow::SetOver(bool isOver) {
  m_isOver = isOver;
  m_panel->OfferMore(isOver);
}

Ref<GameCard> DrawShow::HeroAt(int index) const {
  auto result = m_results[index];
  if (result->type_ != ERewardType_Card) return nullptr;
  return VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(result->card_id_);
}

int DrawShow::StarsOf(int index) const {
  auto hero = HeroAt(index);
  return hero ? hero->card_data_->init_star_ : 0;
}

// By what there is to see: things, precious ones, who is complete by his fragments, and heroes.
int DrawShow::WorthOf(int index) const {
  // Stars count double to leave room for being new: a known hero of 3 stars is worth 9, a new one
  // 10, a known one of 4 stars 11. So more stars always outweigh newness, and even a known hero
  // without stars, at 3, comes after all things.
  constexpr int precious = 1, complete = 2, aHero = 3;
  if (auto hero = HeroAt(index)) {
    bool isNew = false;  // also for the fragments as which he comes again
    for (int i = 0; i < m_results.Count(); ++i) isNew |= HeroAt(i) == hero && !IsKnown(i);
    return aHero + 2 * StarsOf(index) + isNew;
  }
  auto box = m_panel->BoxAt(index);
  if (!box) return 0;
  // Every card with fragments of that hero gets this worth, not just the one that completes him.
  // Sorting may change which of them comes last, and so they stay behind the merely precious ones
  // together.
  for (int i = 0; auto other = m_panel->BoxAt(i); ++i)
    if (other->CompletesHero() && other->GetData()->FragmentsOf == box->GetData()->FragmentsOf)
      return complete;
  return box->IsPrecious() ? precious : 0;
}

void DrawShow::Order() {
  std::vector<int> worth;
  for (int i = 0; i < m_results.Count(); ++i) worth.push_back(WorthOf(i));
  // Stable, so that cards of equal worth keep the order in which they were drawn.
  std::ranges::stable_sort(m_order, {}, [&](int i) { return worth[i]; });
}

// What turns later doesn't count for a hero yet.
void DrawShow::CountFragments() {
  // Walks from the last card to the first, so the sum holds just what turns after the present one.
  // With 5, 3 and 2 fragments of one hero in turning order, the cards leave out 5, 2 and 0.
  std::map<int, int> later;  // by whose they are
  for (auto i = m_order.rbegin(); i != m_order.rend(); ++i) {
    auto box = m_panel->BoxAt(*i);
    if (!box || !box->GetData()->FragmentsOf) continue;
    int& fragments = later[box->GetData()->FragmentsOf];
    box->LeaveOut(fragments);
    fragments += box->GetData()->ItemNormalData->ItemCount;
  }
}

// The light never promises more than comes, but often less: then the card keeps its last steps for itself.
int DrawShow::PromiseOf(int index) const {
  // Takes 0, 1 or 2 stars off, so a hero of 4 stars may promise 4, 3 or 2, and one of 1 star never
  // falls below 0.
  constexpr int kept[] = {0, 0, 1, 1, 2};
  if (HeroAt(index)) return std::max(StarsOf(index) - kept[RandomInt(0, std::size(kept))], 0);
  auto box = m_panel->BoxAt(index);
  return box && box->IsPrecious() ? 0 : none;
}

// One after the other, while they lie there.
float DrawShow::Promise() {
  constexpr float each = 0.07f;
  float delay = 0;
  for (int i = 0; i < m_results.Count(); ++i) {
    if (m_promised[i] == none) continue;
    auto shine = [box = m_panel->BoxAt(i), stars = m_promised[i]] {
      box->Promise(stars);
      PubMethod::PlaySound(Str("Sound_Draw_Glimmer+", stars));
    };
    // Three shining cards light up after 0.07, 0.14 and 0.21 seconds. The last delay is returned,
    // and OnDealt adds its time to look before the first card turns.
    After(delay += each, {this, shine});
  }
  return delay;
}

// Asked only of heroes here; ShowHero then takes num_ as the count of his fragments.
bool DrawShow::IsKnown(int index) const {
  return m_results[index]->item_id_ >= 1;
}
bool DrawShow::IsLying(int index) const {
  auto box = m_panel->BoxAt(index);
  return box && box->IsLying();
}
// The hero on show is left out, since his card lies there until he is hidden. After a skip known
// heroes are left out too, and GoOn turns their cards like things.
bool DrawShow::StepsForward(int index) const {
  return index != m_shown && IsLying(index) && HeroAt(index) && !(m_skips && IsKnown(index));
}
bool DrawShow::MoreStepForward() const {
  for (int i = 0; i < m_results.Count(); ++i)
    if (StepsForward(i)) return true;
  return false;
}

void DrawShow::After(float seconds, Callback<> call) {
  m_turns.emplace_back(TimerHelper::SetTimer(call, seconds));
}

void DrawShow::Deal() {
  PubMethod::PlaySound(m_results.Count() == 1 ? "Sound_Draw_Deal_One" : "Sound_Draw_Deal_Ten");
  m_timer = TimerHelper::SetTimer({this, &DrawShow::OnDealt}, m_panel->Deal());
}

void DrawShow::OnDealt() {
  constexpr float toLook = 0.15f;
  m_isDealt = true;
  bool isOne = m_results.Count() == 1;
  // A lone hero needs no light beforehand, as his rim rises at once. A skip made while the cards
  // were flying takes effect here.
  if (isOne && HeroAt(0)) return StepForward(0);
  if (m_skips || m_hurries) return TurnThings();
  if (isOne) return ComeAlone();
  m_timer = TimerHelper::SetTimer({this, &DrawShow::GoOn}, Promise() + toLook);
}

// The card breaks open, and its page follows.
void DrawShow::ComeAlone() {
  constexpr float stirs = 0.45f;
  auto box = m_panel->BoxAt(0);
  auto come = [this, box] {
    box->Turn();
    PubMethod::PlaySound("Sound_Draw_Comes");
    m_timer = TimerHelper::SetTimer({this, &DrawShow::Finish}, m_panel->GetArrival()->Show(*box));
  };
  if (!box->IsPrecious()) return come();
  box->Stir();
  PubMethod::PlaySound("Sound_Draw_Precious");
  m_timer = TimerHelper::SetTimer({this, come}, stirs);
}

// Up to the next hero, whose card lies there until he has stepped forward, or to the end. Plain things turn
// in one wave; what is better waits until that was seen.
void DrawShow::GoOn() {
  // No turn may still wait in m_turns when this is called: its card would still be lying, and
  // would be turned a second time.
  constexpr float inWave = 0.16f, toSee = 0.3f, turning = 0.2f;
  if (!m_panel) return;
  float delay = 0;
  bool wasPlain = true;
  for (int i : m_order) {
    if (!IsLying(i)) continue;
    bool isPlain = !HeroAt(i) && !m_panel->BoxAt(i)->IsPrecious();
    bool isHeroAfterPrecious = !wasPlain && HeroAt(i);
    // Two plain things turn at 0.16 and 0.32. A precious one after them stirs at 0.62, turns at
    // 0.86 and is seen by 1.11; a hero would follow at 1.41.
    delay += (wasPlain && !isPlain) || isHeroAfterPrecious ? toSee : inWave;
    wasPlain = isPlain;
    if (StepsForward(i)) {
      m_timer = TimerHelper::SetTimer({this, [this, i] { StepForward(i); }}, delay);
      return;
    }
    delay = TurnThing(i, delay);
  }
  auto sound = [] { PubMethod::PlaySound(AudioType::LotteryCard_End); };
  if (m_hadHero) After(delay + 0.1f, {this, sound});
  m_timer = TimerHelper::SetTimer({this, &DrawShow::Finish}, delay + turning);
}

// What is precious stirs first, and whoever is complete by it is shown.
float DrawShow::TurnThing(int index, float delay) {
  constexpr float toSee = 0.3f, near = 0.25f, completes = 1.95f, stirs = 0.24f;
  auto box = m_panel->BoxAt(index);
  if (box->IsPrecious()) {
    After(delay, {this, [box] {
                    box->Stir();
                    PubMethod::PlaySound("Sound_Draw_Precious");
                  }});
    delay += stirs;
  }
  // The number is taken now, not when the timer fires, so cards of one wave count up in their
  // order.
  After(delay, {this, [box, before = m_turned++] {
                  box->Turn(before);
                  PubMethod::PlaySound(Str("Sound_Draw_Thing+", before));
                }});
  if (!box->CompletesHero()) return box->IsPrecious() ? delay + near : delay;
  After(delay + toSee, {this, [this, box] { m_panel->GetArrival()->Show(*box); }});
  // A plain card that turns at 1.0 and completes a hero has him shown at 1.3 and hidden at 3.25,
  // which is also returned, so nothing turns meanwhile.
  After(delay += toSee + completes, {this, [this] { m_panel->GetArrival()->Hide(); }});
  return delay;
}

void DrawShow::Finish() {
  constexpr float dawns = 0.4f;
  // Must come before Untold::Keep below: once the show is over GetUntold is empty, and that
  // empties what was kept.
  SetOver(true);
  m_panel->GetArrival()->Hide();
  if (auto night = m_panel->GetScroll()->Find("Night")) TweenAlpha::Begin(night, dawns, 0);
  if (m_results.Count() == 1) m_panel->TellOfOne();
  m_open = New<DrawResults>(m_panel->GetTable(), m_results);
  m_panel->SetTitle(m_open->SumUp());
  m_panel->SetTrophy(m_open->GetTrophy());
  Untold::Keep(GetUntold());
  if (!m_hadHero) GuideSys::ExcuteNextGuide();
}

// What is meant for the scroll may come late, and nobody loses the hope with which a card rises.
void DrawShow::OnTouch() {
  if (m_scroll->IsClosed()) return m_scroll->Touch();
  // Cards in flight can't be turned, and a rising hero isn't hurried by a touch; only a skip cuts
  // him short.
  if (!m_isDealt || m_rising != none) return;
  m_hurries = true;
  TurnThings();
}

void DrawShow::TurnThings() {
  // Turns still waiting would otherwise strike cards that are turned here. GoOn then finds only
  // heroes lying, and sets m_timer anew in place of the old step.
  m_turns.clear();
  m_panel->GetArrival()->Hide();
  for (int i = 0; i < m_results.Count(); ++i) {
    if (HeroAt(i) || !IsLying(i)) continue;
    auto box = m_panel->BoxAt(i);
    if (box->IsPrecious()) box->Stir();
    box->Turn();
  }
  PubMethod::PlaySound("Sound_Draw_Thing");
  GoOn();
}

void DrawShow::StepForward(int index) {
  if (m_skips || m_hurries) return ShowHero(index);
  int told = m_promised[index];
  if (IsKnown(index)) return Rise(index, StarsOf(index), told == StarsOf(index));  // he has had his way up
  // Starts at the promised colour, but at least at FirstLight and at most at his own. A new hero
  // of 4 stars with a promise of 3 starts at 3, as expected; with a promise of 0 he starts at 2,
  // as a surprise.
  Rise(index, std::min(StarsOf(index), std::max(told, DrawScroll::FirstLight)),
       told >= DrawScroll::FirstLight);
}

// Its rim takes on colour after colour, up to his own.
void DrawShow::Rise(int index, int stars, bool isExpected) {
  constexpr float seconds[] = {0, 0.25f, 0.25f, 0.32f, 0.4f}, expected = 0.15f;
  m_rising = index;
  m_panel->BoxAt(index)->Promise(stars);
  if (stars > DrawScroll::FirstLight) DimAllBut(index);
  const char* rises = isExpected ? nullptr : DrawScroll::SoundOf(stars);
  PubMethod::PlaySound(rises ? Text(rises) : Str("Sound_Draw_Glimmer+", stars));
  // Calls itself by timer, one star each time. From a promised 3 to 4 stars it waits 0.15 seconds,
  // then 0.4, and then the seal breaks. m_rising stays set all the while, until ShowHero clears
  // it.
  auto next = [=, this] { stars < StarsOf(index) ? Rise(index, stars + 1) : BreakSeal(index); };
  m_timer = TimerHelper::SetTimer({this, next}, isExpected ? expected : seconds[stars]);
}

void DrawShow::BreakSeal(int index) {
  constexpr float turns = 0.34f, isSeen = 0.11f;
  m_panel->BoxAt(index)->BreakSeal(StarsOf(index));
  auto sound = [stars = StarsOf(index)] { PubMethod::PlaySound(Str("Sound_Draw_Seal+", stars)); };
  After(isSeen, {this, sound});
  m_timer = TimerHelper::SetTimer({this, [=, this] { ShowHero(index); }}, turns);
}

void DrawShow::DimAllBut(int index) {
  // Relies on BoxAt giving null past the last card.
  for (int i = 0; auto box = m_panel->BoxAt(i); ++i) box->Dim(index != none && i != index);
}

void DrawShow::ShowHero(int index) {
  m_hadHero = true;
  // Set before MoreStepForward is asked below, or he would count himself among those still to
  // come.
  m_shown = index;
  m_rising = none;
  // A skip can lead here in the middle of a rise; the step still waiting would raise him again or
  // show him twice.
  m_timer.Stop();
  m_turns.clear();
  int fragments = IsKnown(index) ? m_results[index]->num_ : 0;
  auto dialog = CardShowDialog::GetInstance();
  dialog->Show(HeroAt(index), {this, &DrawShow::OnHeroHidden}, fragments, true,
               m_panel->BoxAt(index)->GetLeftOut());
  if (m_results.Count() == 1) {
    m_panel->ShowAgain(dialog->OfferAnother({this, [this] { m_drawsAgain = true; }}));
  } else {
    dialog->PassBy();
  }
  dialog->ComeFrom(m_panel->BoxAt(index)->Lift());
  if (m_skips) {
    dialog->Turn();
  } else {
    dialog->OfferSkip({this, &DrawShow::Skip}, MoreStepForward());
  }
  GuideSys::ExcuteNextGuide();
}

void DrawShow::OnHeroHidden() {
  // Only now does his card turn, so GoOn won't find him lying and passes to the next one.
  m_panel->BoxAt(std::exchange(m_shown, none))->Turn();
  DimAllBut(none);
  Untold::Keep(GetUntold());
  if (m_results.Count() == 1) return Leave();
  PubMethod::PlaySound(AudioType::LotteryCard_Fall);
  GuideSys::ExcuteNextGuide();
  GoOn();
}

// Who came alone has had his page: there is nothing more to tell.
void DrawShow::Leave() {
  SetOver(true);
  // The wish is cleared before it is acted on, so it holds for one draw only.
  std::exchange(m_drawsAgain, false) ? m_panel->DrawAgain() : m_panel->Close();
}

// Nobody new is passed over, however far his card has turned.
void DrawShow::Skip() {
  m_skips = true;
  // What a skip does depends on how far the show is: it opens the scroll, shows the rising hero,
  // or turns the things. While cards fly it only sets m_skips, which OnDealt reads.
  if (m_shown == none) {
    if (m_scroll->IsClosed()) return m_scroll->Skip();
    if (m_rising != none) return ShowHero(m_rising);
    return m_isDealt ? TurnThings() : void();
  }
  auto dialog = CardShowDialog::GetInstance();
  // Asked anew, because known heroes no longer step forward once m_skips is set.
  dialog->OfferSkip({this, &DrawShow::Skip}, MoreStepForward());
  IsKnown(m_shown) ? dialog->HideDialog() : dialog->Touch();
}

List<Ref<PlayerReward>> DrawShow::GetUntold() const {
  auto untold = List<Ref<PlayerReward>>::New();
  // The hero on show counts as seen once the dialog's card no longer lies, though his card on the
  // table still does.
  for (int i = 0; !m_isOver && i < m_results.Count(); ++i) {
    bool isSeen = i == m_shown && !CardShowDialog::GetInstance()->IsLying();
    if (IsLying(i) && !isSeen) untold.Add(SoulBoxShowItem::RewardOf(m_results[i]));
  }
  return untold;
}

void DrawShow::Close(Ref<LotteryCardRewardPanel>& panel) {
  // Taken before End, which drops the results and marks the show as over; afterwards the list
  // would be empty.
  auto untold = GetUntold();
  End();
  if (panel) std::exchange(panel, nullptr)->Destroy();
  if (!untold.Count()) return;
  Untold::Keep(untold);
  Untold::Tell();
}

void DrawShow::End() {
  if (m_shown != none) CardShowDialog::GetInstance()->End({this, &DrawShow::OnHeroHidden});
  m_shown = m_rising = none;
  // Both kinds of timers must go before the panel does, since their callbacks use it.
  m_timer.Stop();
  m_turns.clear();
  m_panel = nullptr;
  m_open = nullptr;
  m_results = nullptr;
  m_isOver = true;
}
