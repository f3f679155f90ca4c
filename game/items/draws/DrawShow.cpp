#include "game/items/draws/DrawShow.h"

#include <algorithm>
#include <numeric>

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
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

constexpr int none = -1;
constexpr float secondsForBox = 0.13f, turning = 0.2f;

}  // namespace

void DrawShow::Begin(Ref<LotteryCardRewardPanel> panel, Results results) {
  End();
  m_panel = panel;
  m_results = results;
  m_isDealt = m_hadHero = m_skips = false;
  m_panel->LayDown({this, &DrawShow::OnTouch}, {this, &DrawShow::Skip});
  SetOver(false);
  PubMethod::PlaySound(AudioType::LotteryCard_Op);
  m_scroll = New<DrawScroll>(m_panel->GetScroll());
  int best = BestOne();
  PutLast(best);
  m_scroll->Show(StarsOf(best), {this, &DrawShow::Deal});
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

int DrawShow::BestOne() const {
  auto rank = [this](int i) { return 2 * StarsOf(i) + !IsKnown(i); };
  int best = 0;
  for (int i = 1; i < m_results.Count(); ++i)
    if (rank(i) > rank(best)) best = i;
  return best;
}

// With the fragments as which he came again. Among ten he often lies there as a lesser one, or as a thing:
// until the end one may hope for each card.
void DrawShow::PutLast(int best) {
  constexpr int disguises = 4;
  m_order.resize(m_results.Count());
  std::iota(m_order.begin(), m_order.end(), 0);
  std::stable_partition(m_order.begin(), m_order.end(), [&](int i) { return HeroAt(i) != HeroAt(best); });
  if (m_order.size() > 1) m_panel->Disguise(best, std::min(StarsOf(best), best % disguises));
}

bool DrawShow::IsKnown(int index) const {
  return m_results[index]->item_id_ >= 1;
}
bool DrawShow::StepsForward(int index) const {
  return index != m_shown && m_panel->IsLying(index) && HeroAt(index) && !(m_skips && IsKnown(index));
}
bool DrawShow::MoreStepForward() const {
  for (int i = 0; i < m_results.Count(); ++i)
    if (StepsForward(i)) return true;
  return false;
}

void DrawShow::Deal() {
  m_timer = TimerHelper::SetTimer({this, &DrawShow::OnDealt}, m_panel->Deal());
}

// Ten are looked at first: their backs tell of most who are among them.
void DrawShow::OnDealt() {
  constexpr float toLook = 0.5f;
  m_isDealt = true;
  bool isOne = m_results.Count() == 1;
  if (isOne && HeroAt(0)) return ShowHero(0);
  if (isOne || m_skips) return TurnThings();
  m_timer = TimerHelper::SetTimer({this, &DrawShow::GoOn}, toLook);
}

// Up to the next hero, whose card lies there until he has stepped forward, or to the end.
void DrawShow::GoOn() {
  if (!m_panel) return;
  float delay = 0;
  for (int i : m_order) {
    if (!m_panel->IsLying(i)) continue;
    delay += secondsForBox;
    if (StepsForward(i)) {
      m_timer = TimerHelper::SetTimer({this, [this, i] { StepForward(i); }}, delay);
      return;
    }
    auto turn = [this, i] {
      m_panel->Turn(i);
      PubMethod::PlaySound("Sound_Draw_Thing");
    };
    m_turns.emplace_back(TimerHelper::SetTimer({this, turn}, delay));
  }
  auto sound = [] { PubMethod::PlaySound(AudioType::LotteryCard_End); };
  if (m_hadHero) m_turns.emplace_back(TimerHelper::SetTimer({this, sound}, delay + 0.1f));
  m_timer = TimerHelper::SetTimer({this, &DrawShow::Finish}, delay + turning);
}

void DrawShow::Finish() {
  SetOver(true);
  m_open = New<DrawResults>(m_panel->GetTable(), m_results);
  Untold::Keep(GetUntold());
  if (!m_hadHero) GuideSys::ExcuteNextGuide();
}

void DrawShow::OnTouch() {
  if (m_scroll->IsClosed()) return m_scroll->Touch();
  if (m_isDealt) TurnThings();
}

void DrawShow::TurnThings() {
  m_turns.clear();
  for (int i = 0; i < m_results.Count(); ++i) {
    if (!HeroAt(i)) m_panel->Turn(i);
  }
  PubMethod::PlaySound("Sound_Draw_Thing");
  GoOn();
}

void DrawShow::StepForward(int index) {
  constexpr float toSee = 0.45f;
  if (m_skips || !m_panel->DropDisguise(index)) return ShowHero(index);
  PubMethod::PlaySound("Sound_Draw_Hope");
  m_timer = TimerHelper::SetTimer({this, [=, this] { ShowHero(index); }}, toSee);
}

void DrawShow::ShowHero(int index) {
  m_hadHero = true;
  m_shown = index;
  m_turns.clear();
  int fragments = IsKnown(index) ? m_results[index]->num_ : 0;
  auto dialog = CardShowDialog::GetInstance();
  dialog->Show(HeroAt(index), {this, &DrawShow::OnHeroHidden}, fragments, true);
  dialog->ComeFrom(m_panel->Lift(index));
  if (m_skips) {
    dialog->Turn();
  } else {
    dialog->OfferSkip({this, &DrawShow::Skip});
  }
  GuideSys::ExcuteNextGuide();
}

// New heroes may have brought about ties, also to each other: those are told when nobody lies there any more.
void DrawShow::OnHeroHidden() {
  m_panel->Turn(std::exchange(m_shown, none));
  Untold::Keep(GetUntold());
  auto goOn = [this] {
    PubMethod::PlaySound(AudioType::LotteryCard_Fall);
    GuideSys::ExcuteNextGuide();
    GoOn();
  };
  if (MoreStepForward()) return goOn();
  DestinyActiveShowMgr::GetInstance()->Show({this, goOn}, -1, -1);
}

// Nobody new is passed over, however far his card has turned.
void DrawShow::Skip() {
  m_skips = true;
  if (m_shown == none) {
    if (m_scroll->IsClosed()) return m_scroll->Skip();
    return m_isDealt ? TurnThings() : void();
  }
  auto dialog = CardShowDialog::GetInstance();
  IsKnown(m_shown) ? dialog->HideDialog() : dialog->Touch();
}

List<Ref<PlayerReward>> DrawShow::GetUntold() const {
  auto untold = List<Ref<PlayerReward>>::New();
  for (int i = 0; !m_isOver && i < m_results.Count(); ++i) {
    bool isSeen = i == m_shown && !CardShowDialog::GetInstance()->IsLying();
    if (m_panel->IsLying(i) && !isSeen) untold.Add(SoulBoxShowItem::RewardOf(m_results[i]));
  }
  return untold;
}

void DrawShow::Close(Ref<LotteryCardRewardPanel>& panel) {
  auto untold = GetUntold();
  End();
  if (panel) std::exchange(panel, nullptr)->Destroy();
  if (!untold.Count()) return;
  Untold::Keep(untold);
  Untold::Tell();
}

void DrawShow::End() {
  if (m_shown != none) CardShowDialog::GetInstance()->End({this, &DrawShow::OnHeroHidden});
  m_shown = none;
  m_timer.Stop();
  m_turns.clear();
  m_panel = nullptr;
  m_open = nullptr;
  m_results = nullptr;
  m_isOver = true;
}
