// What happened to units while one attack is shown; it takes effect when the show ends.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"

struct AttackRecorder : Shared {
  explicit AttackRecorder(int attack_id) : attack_id_(attack_id) {}

  int attack_id_;
  List<Ref<DelayStateHandler>> delay_statehandlers_ = delay_statehandlers_.New();
  List<Ref<DelayDeadUnit>> delay_deadhandlers_ = delay_deadhandlers_.New();
  List<int> delay_revivehandlers_ = delay_revivehandlers_.New();
  List<Ref<DelayUnitPropChange>> delay_prophandlers_ = delay_prophandlers_.New();
};
