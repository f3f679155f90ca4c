// Another player as shown to this one: the name, and the heroes with all that is known of them.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

class RuneBag;
namespace GameClient {
enum ESkillSlot : std::int32_t;
}  // namespace GameClient

struct ShowGameCard : Shared {
  Ref<GameClient::SCardData> card_data_;
  Ref<GameClient::UnitSkill> defualt_skill_;
  Map<GameClient::ESkillSlot, Ref<GameClient::UnitSkill>> official_rank_skill_;
  Ref<GameClient::SGameCard> game_card_;
  Text cardName_;
  Ref<RuneBag> rune_bag_;
};

struct ShowGamePlayer : Shared {
  Text player_name_;
  List<Ref<ShowGameCard>> cards_;
};
