// The damage that each unit has dealt in the battle, for its statistics.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

struct GameClientDamageInfo : Shared {
  int unit_id_ = 0;
  bool is_leader_ = false;
  std::uint8_t card_level_ = 0, star_level_ = 0, official_rank_ = 0;
  std::uint8_t corps_id_ = 0;  // its side
  int damage_ = 0;
  Ref<GameClient::SCardData> card_data_;
};

class DamageShowInfos : public Shared {
 public:
  void statisticsDamage(int src_id, int damage);
  // The unit's entry; a known one stays as it is.
  Ref<GameClientDamageInfo> createGameClientDamageInfo(int unit_id, std::uint8_t corps_id, std::uint8_t star,
                                                       std::uint8_t rank,
                                                       Ref<GameClient::SCardData> card_data);

  Map<int, Ref<GameClientDamageInfo>> client_units_damages_ = Map<int, Ref<GameClientDamageInfo>>::New();
};
