#include "game/items/draws/DrawShow.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/items/soulbox/SoulBoxShowItem.h"
#include "game/native/model/CardBag.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

constexpr float gathering = 2.1f, secondsForBox = 0.15f, turning = 0.2f;

}  // namespace

void DrawShow::Begin(Ref<LotteryCardRewardPanel> panel, Results results) {
  End();
  m_panel = panel;
  m_results = results;
  m_hadHero = false;
  m_panel->LayDown({this, &DrawShow::TurnThings});
  SetOver(false);
  PubMethod::PlaySound(AudioType::LotteryCard_Op);
  m_timer = TimerHelper::SetTimer({this, &DrawShow::GoOn}, gathering);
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

// Up to the next hero, whose card lies there until he has stepped forward, or to the end.
void DrawShow::GoOn() {
  if (!m_panel) return;
  m_panel->SetRewardAnimation(true);
  float delay = 0;
  for (int i = 0; i < m_results.Count(); ++i) {
    if (!m_panel->IsLying(i)) continue;
    delay += secondsForBox;
    if (HeroAt(i)) {
      m_timer = TimerHelper::SetTimer({this, [this, i] { ShowHero(i); }}, delay);
      return;
    }
    auto turn = [this, i] {
      m_panel->Turn(i);
      PubMethod::PlaySound(AudioType::LotteryCard_Fall);
    };
    m_turns.emplace_back(TimerHelper::SetTimer({this, turn}, delay));
  }
  auto sound = [] { PubMethod::PlaySound(AudioType::LotteryCard_End); };
  m_turns.emplace_back(TimerHelper::SetTimer({this, sound}, delay + 0.1f));
  m_timer = TimerHelper::SetTimer({this, &DrawShow::Finish}, delay + turning);
}

void DrawShow::Finish() {
  SetOver(true);
  if (!m_hadHero) GuideSys::ExcuteNextGuide();
}

void DrawShow::TurnThings() {
  m_turns.clear();
  for (int i = 0; i < m_results.Count(); ++i) {
    if (!HeroAt(i)) m_panel->Turn(i);
  }
  PubMethod::PlaySound(AudioType::LotteryCard_Fall);
  GoOn();
}

void DrawShow::ShowHero(int index) {
  m_hadHero = true;
  m_turns.clear();
  m_panel->SetRewardAnimation(false);
  m_panel->Turn(index);
  auto result = m_results[index];
  int fragments = result->item_id_ >= 1 ? result->num_ : 0;
  auto dialog = CardShowDialog::GetInstance();
  dialog->Show(HeroAt(index), {this, &DrawShow::OnHeroHidden}, fragments, true);
  bool moreCome = false;
  for (int i = 0; i < m_results.Count(); ++i) moreCome |= m_panel->IsLying(i) && HeroAt(i);
  if (moreCome) dialog->OfferSkip({this, &DrawShow::SkipHeroes});
  GuideSys::ExcuteNextGuide();
}

// A new hero may have brought others' destinies about.
void DrawShow::OnHeroHidden() {
  auto goOn = [this] {
    PubMethod::PlaySound(AudioType::LotteryCard_Fall);
    GuideSys::ExcuteNextGuide();
    GoOn();
  };
  DestinyActiveShowMgr::GetInstance()->Show({this, goOn}, -1, -1);
}

void DrawShow::SkipHeroes() {
  for (int i = 0; i < m_results.Count(); ++i) m_panel->Turn(i);
  OnHeroHidden();
}

List<Ref<PlayerReward>> DrawShow::GetUntold() const {
  auto untold = List<Ref<PlayerReward>>::New();
  for (int i = 0; !m_isOver && i < m_results.Count(); ++i) {
    if (m_panel->IsLying(i)) untold.Add(SoulBoxShowItem::RewardOf(m_results[i]));
  }
  return untold;
}

void DrawShow::Close(Ref<LotteryCardRewardPanel>& panel) {
  auto untold = GetUntold();
  End();
  if (panel) std::exchange(panel, nullptr)->Destroy();
  if (untold.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(untold, false);
}

void DrawShow::End() {
  m_timer.Stop();
  m_turns.clear();
  m_panel = nullptr;
  m_results = nullptr;
  m_isOver = true;
}
