#include "game/items/draws/DrawShow.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/core/TimerHelper.h"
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

constexpr float gathering = 2.1f, secondsForBox = 0.15f;

}  // namespace

void DrawShow::Begin(Ref<LotteryCardRewardPanel> panel, Results results) {
  End();
  m_panel = panel;
  m_results = results;
  m_next = m_seen = 0;
  m_hadHero = false;
  m_panel->ShowBoxes(0);
  SetOver(false);
  PubMethod::PlaySound(AudioType::LotteryCard_Op);
  m_timer = TimerHelper::SetTimer({this, &DrawShow::GoOn}, gathering);
}

void DrawShow::SetOver(bool isOver) {
  m_isOver = isOver;
  m_panel->LookReady(isOver);
}

void DrawShow::SoundAfter(float seconds, AudioType sound) {
  m_sounds.emplace_back(TimerHelper::SetTimer({this, [sound] { PubMethod::PlaySound(sound); }}, seconds));
}

// Up to the next hero, whose place stays empty until he has stepped forward, or to the end.
void DrawShow::GoOn() {
  if (!m_panel) return;
  m_panel->SetRewardAnimation(true);
  float delay = 0;
  while (m_next < m_results.Count()) {
    auto result = m_results[m_next++];
    delay += secondsForBox;
    Ref<GameCard> card;
    if (result->type_ == ERewardType_Card) {
      card = VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(result->card_id_);
    }
    if (card) {
      m_panel->ShowBoxes(m_next - 1);
      int fragments = result->item_id_ >= 1 ? result->num_ : 0;
      m_timer = TimerHelper::SetTimer({this, [this, card, fragments] { ShowHero(card, fragments); }}, delay);
      return;
    }
    SoundAfter(delay, AudioType::LotteryCard_Fall);
  }
  m_panel->ShowBoxes(m_next);
  SoundAfter(delay + 0.1f, AudioType::LotteryCard_End);
  SetOver(delay == 0);  // else the last boxes still come down
  m_timer = TimerHelper::SetTimer({this, [this] { SetOver(true); }}, delay);
  if (!m_hadHero) GuideSys::ExcuteNextGuide();
}

void DrawShow::ShowHero(Ref<GameCard> card, int fragments) {
  m_hadHero = true;
  m_seen = m_next;
  m_panel->SetRewardAnimation(false);
  CardShowDialog::GetInstance()->Show(card, {this, &DrawShow::OnHeroHidden}, fragments, true);
  GuideSys::ExcuteNextGuide();
}

// A new hero may have brought others' destinies about.
void DrawShow::OnHeroHidden() {
  auto goOn = [this] {
    SoundAfter(0.01f, AudioType::LotteryCard_Fall);
    GuideSys::ExcuteNextGuide();
    GoOn();
  };
  DestinyActiveShowMgr::GetInstance()->Show({this, goOn}, -1, -1);
}

List<Ref<PlayerReward>> DrawShow::GetUntold() const {
  auto untold = List<Ref<PlayerReward>>::New();
  for (int i = m_seen; !m_isOver && i < m_results.Count(); ++i)
    untold.Add(SoulBoxShowItem::RewardOf(m_results[i]));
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
  m_sounds.clear();
  m_panel = nullptr;
  m_results = nullptr;
  m_isOver = true;
}
