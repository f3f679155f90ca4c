/*
 * Turns the record of a hero into the texts and sprite names that a cell shows. The head is built
 * first and its name is then replaced by the coloured one. The red dots stay off, so a caller that
 * wants them sets them afterwards.
 */
#include "game/heroes/list/CardInfoData.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

// The one element without a place in the circle of fire, wind and water.
static const Theme::Names names{{"ECardArrtibuteType_Magic", "sun"}, {"ECardArrtibuteType_Magic_1", "sun"}};

Text ColouredHeroName(const GameCard& card) {
  int rank = card.game_card_->card_official_rank_;
  // The name is wrapped in label markup: a colour code in brackets before it, and [-] to end the
  // colour.
  Text coloured = Str("[", PubMethod::GetQualityStringColor(rank), "]", card.cardName_, "[-]");
  return PubMethod::GetRealNameByQuality(coloured, rank);
}

Ref<ActivedCardData> ActivedCardData::Of(const Ref<GameCard>& card, int place) {
  auto hero = card->card_data_;
  auto cell = New<ActivedCardData>();
  // The place is only stored, not checked; it has to be an index into the list that the caller
  // will look the hero up in.
  cell->m_num = place;
  cell->m_leaderCard = isLeaderCard(hero->card_sid_);
  cell->m_cardData = PubMethod::GetNormalCardHeadData(card, false);
  cell->m_cardData->CardName = ColouredHeroName(*card);
  cell->m_influence = PubMethod::GetForceTypeIcon(hero->force_type_);
  cell->m_attackType = PubMethod::GetCardAttackTypeName(hero->attack_type_);
  cell->m_attriType = NameOf(static_cast<ECardArrtibuteType>(hero->attribute_id_));
  cell->m_fightVal = Str(getUnitZhanLi(hero->card_sid_));
  return cell;
}
