// The heroes that the player can choose among, and the one that stands there.
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "game/core/VornCore.h"
#include "game/heroes/details/CardInfoHero.h"
#include "game/heroes/details/CardInfoSysMainUI.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/details/CardLeftPanelUI.h"
#include "game/heroes/list/CardsBagSys.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/heroes/skills/CardSkillPanelUI.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

// As they stand when the player comes: whoever grows meanwhile, the arrows lead on.
void CardInfoSystem::SortRoster() {
  m_roster.Clear();
  for (const auto& card : CardsBagSys::SortCard(game_client_->card_bag_->GetActivedCards().Values(), true)) {
    m_roster.Add(card->game_card_->card_sid_);
  }
}

// The order is the roster's, but levels, stars and looks are read anew at each call. An id whose
// hero is no longer in the bag is passed over, so a place in this list may differ from the place
// in m_roster.
List<Ref<CardInfoHeroData>> CardInfoSystem::GetHeroesDataList() const {
  auto heroes = List<Ref<CardInfoHeroData>>::New();
  for (int sid : m_roster) {
    auto card = game_client_->card_bag_->getGameCard(sid);
    if (!card) continue;
    auto hero = New<CardInfoHeroData>();
    hero->m_cardID = card->card_data_->card_sid_;
    hero->m_icon = PubMethod::GetWornLook(card->card_data_)->cardIcon_;
    hero->m_level = ToText(card->game_card_->card_level_);
    hero->m_qualityBox = PubMethod::GetQualityBGName(card->game_card_->card_official_rank_, 1, false);
    hero->m_starLevel = card->game_card_->card_star_level_;
    heroes.Add(hero);
  }
  return heroes;
}

// --- Another hero.

void CardInfoSystem::OnShowHeroesBtn(bool show) {
  if (!show) SetLeftPanelData(false);
}

// m_cardId is set first, because Card() and the refreshes in ShowCard read it and not the
// argument. The skill begins again at ESkillSlot_1, whereas the arrows keep the slot.
void CardInfoSystem::OnHeroesBtn(int cardID) {
  m_cardId = cardID;
  m_skillId = SkillIn(ESkillSlot_1);
  VornCore::HandleGMCmd(Str("getSkillPoint ", m_cardId));
  ShowCard(cardID);
}

// Goes on at the same skill.
void CardInfoSystem::OnArrowClick(bool left) {
  auto card = Card();
  if (!card) return;
  // Stays 0 when the chosen skill is in none of the normal slots; the next hero then begins at
  // slot 0.
  int slot = 0;
  for (auto [key, skill] : card->official_rank_skill_) {
    if (skill->skill_data_->skill_id_ == m_skillId && key < ESkillSlot_MaxNormal) slot = key;
  }
  int place = m_roster.IndexOf(m_cardId), count = m_roster.Count();
  if (!count) return;
  // Adding count - 1 steps back without a negative remainder: among 5 heroes, left from place 0
  // gives (0 + 4) % 5 = 4, and right from place 4 gives 5 % 5 = 0. A hero who isn't in the roster
  // has a place below 0 and leads to the first.
  place = place < 0 ? 0 : (place + (left ? count - 1 : 1)) % count;
  m_cardId = m_roster[place];
  weaponIndex = 0;
  if (!IsOn(CardInfoSysFuncType::EquipCase)) VornCore::HandleGMCmd(Str("getSkillPoint ", m_cardId));
  m_skillId = SkillIn(slot);
  if (m_ui->Skills()) m_ui->Skills()->ReworkSkillToggle(slot);
  ShowCard(m_cardId);
}

// The slots are read before the left side is filled, since SetLeftPanelData counts m_slots for the
// rank circle and would otherwise count those of the hero before.
void CardInfoSystem::ShowCard(int cardID) {
  EndCelebrations();
  RefreshEquipmentItemDic();
  RefreshEquipmentPetDic();
  Record();
  m_ui->Left()->SetSelectHeroInfo(cardID);
  SetLeftPanelData(false);
  Refresh();
  m_figure->Show(Card());
}

// Also called when equipment is put on, so it keeps silent; the voice belongs to OnFigure.
void CardInfoSystem::PlayShow() {
  if (m_figure) m_figure->ShowOff(nullptr);
}

void CardInfoSystem::OnFigure() {
  PlayShow();
  HeroSoundMgr::Answer(m_cardId);
}
