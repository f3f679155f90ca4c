/*
 * Runs the preview: it holds the list of heroes and the place in it, gathers a hero's data and has
 * the screen and the figure show it. EnterSys sets up m_ui and m_figure, which Refresh and the
 * handlers for touches rely on; ExitSys lets go of both. List and index stay after leaving, so
 * that coming back finds the same hero. The handlers look him up again through GetCard instead of
 * keeping him.
 */
#include "game/heroes/preview/CardPreviewSys.h"

#include <span>

#include "abi/HeroRecords.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/preview/CardPreviewPara.h"
#include "game/heroes/preview/CardPreviewSysUI.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

// Names without a property index are left out, so the result can be shorter than names; a missing
// icon only leaves that field empty. The order is that of names.
std::vector<CardPreviewPropertyData> PropertiesOf(int cardId, std::span<const char* const> names) {
  std::vector<CardPreviewPropertyData> properties;
  std::array<double, UNIT_PROP_MAX> base{}, current{};
  getUnitProps(cardId, base, current);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  for (const char* name : names) {
    int index = getPropIndex(name);
    if (index < 0 || !icons) continue;
    auto icon = icons->GetPropIconData(name);
    properties.push_back({icon ? icon->m_icon : Text(""), LanguageMap::Named(name), current[index]});
  }
  return properties;
}

List<Ref<SSkillData>> SkillsOf(const Ref<GameCard>& card) {
  auto skills = List<Ref<SSkillData>>::New();
  auto replacements = PubMethod::GetCardReplaceSkills(card);
  for (auto [slot, unit] : card->official_rank_skill_) {
    // A replacement for the slot takes the place of the rank's own skill, so the list keeps one
    // entry for each slot.
    auto replacement = replacements.Find(slot);
    skills.Add(replacement ? replacement : unit->skill_data_);
  }
  return skills;
}

}  // namespace

void CardPreviewSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  constexpr const char* key = "CardPreviewSys";
  SubSysBase::EnterSys(time, changeSysPara);
  auto para = Cast<CardPreviewPara>(changeSysPara);
  if (!para) return;
  if (para->m_bForward) {  // who comes back sees the hero whom he left
    m_cards = para->CardList;
    m_index = para->CardIndex;
  }
  auto cache = InteractedSysUiCacheMgr::GetInstance();
  m_ui = Cast<CardPreviewSysUI>(cache->GetCacheUi(ESubSys::CardPreviewSys, key));
  if (!m_ui) {
    m_ui = New<CardPreviewSysUI>(this);
    // Kept in the cache so that the next visit takes this screen instead of building another.
    cache->AddCacheUi(ESubSys::CardPreviewSys, m_ui, key);
  }
  m_figure = New<HeroFigure>("RenderTexture");
  m_ui->Enable(true);
  m_ui->FlashTexture(m_figure->GetPicture());
  Refresh();
}

void CardPreviewSys::ExitSys() {
  SubSysBase::ExitSys();
  // The figure is made for each visit and destroyed here, while the screen is only hidden and
  // stays in the cache.
  if (auto figure = std::exchange(m_figure, nullptr)) figure->Destroy();
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Enable(false);
}

// As he is now: he may have joined since the list was made.
Ref<GameCard> CardPreviewSys::GetCard() const {
  if (!m_cards || m_index < 0 || m_index >= m_cards.Count()) return nullptr;
  Ref<GameCard> listed = m_cards[m_index];
  Ref<GameCard> now = game_client_->card_bag_->getGameCard(listed->card_data_->card_sid_);
  return now ? now : listed;
}

void CardPreviewSys::Refresh() {
  static constexpr const char* shown[] = {"attack_[1]", "attack_[2]", "hp_max_", "speed_"};
  auto card = GetCard();
  if (!card) return;
  m_figure->Show(card);
  m_ui->Refresh(card, SkillsOf(card), PropertiesOf(card->card_data_->card_sid_, shown));
}

// --- What the player asks for.

void CardPreviewSys::OnShowNextCard(int next) {
  int count = m_cards ? m_cards.Count() : 0;
  if (!count) return;
  // Adding count keeps the sum from going below zero: with 5 heroes, index 0 and next -1 give 4,
  // while index 4 and next 1 give 0.
  m_index = (m_index + next + count) % count;
  Refresh();
}

void CardPreviewSys::OnSelectSkill(int index) {
  auto card = GetCard();
  auto skills = card ? SkillsOf(card) : nullptr;
  // The screen has five skill cells whatever the hero has, so the index may lie past the end of
  // his list.
  if (skills && index < skills.Count()) m_ui->SelectSkill(skills[index], card->card_data_->card_sid_);
}

void CardPreviewSys::OnCheckProperty() {
  auto card = GetCard();
  if (!card) return;
  int sid = card->card_data_->card_sid_, star = card->game_card_->card_star_level_;
  CardPreviewSysUI::Growth growth;
  // Star 0 means that he hasn't joined, and then the growth is that of his first stars.
  getCardPropsStarGrowth(sid, star ? star : card->card_data_->init_star_, growth.command, growth.strength,
                         growth.intellect);
  m_ui->ShowProperties(PropertiesOf(sid, CardInfoSystem::m_propsInfoList), growth);
}

void CardPreviewSys::OnCheckSource() {
  auto card = GetCard();
  if (!card || !card->card_data_->fragment_id_) return;
  PublicDialogSys::GetInstance()->ShowGetPathDialog(card->card_data_->fragment_id_);
}

void CardPreviewSys::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}
