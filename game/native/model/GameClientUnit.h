// A unit in the running battle.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

struct GameClientUnit : Shared {
  int unit_id_ = 0;
  int client_state_ = 0;  // 1 once the presentation has made it
  std::uint8_t dead_flag_ = 0;
  Ref<GameClient::SCardData> card_data_;
  std::uint8_t corps_id_ = 0;  // its side
  std::uint8_t slot_id_ = 0;
  std::uint8_t force_ = 0;
  std::uint8_t attribute_ = 0;
  std::uint8_t star_ = 0;
  std::uint8_t attack_go_state_ = 0;  // 1 while its way back from an attack is still to be shown
  int parent_unit_id_ = 0;            // 0 when it stands for itself
  List<int> child_units_ = List<int>::New();
  List<Ref<GameClient::SSkillData>> skills_;
  Map<int, Ref<GameClient::SkillState>> unit_states_ = Map<int, Ref<GameClient::SkillState>>::New();
};
