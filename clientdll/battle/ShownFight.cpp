/*
 * Turns units, states, damage and story steps into records for the client. Each function makes a
 * new record and copies values from its arguments, without changing the fight or needing another
 * call before it. Fields that aren't set keep what New gave them.
 */
#include "clientdll/battle/ShownFight.h"

using namespace GameClient;

Ref<SGameUnit> Named(const Unit& unit) {
  auto named = New<SGameUnit>();
  named->unit_id_ = unit.id;
  named->card_sid_ = unit.fighter.hero;
  return named;
}

// The source is the one the state came from; who bears it is not in this record, but in that of
// ShownOperation.
Ref<SSkillState> ShownState(const State& state) {
  auto shown = New<SSkillState>();
  shown->state_id_ = state.id;
  shown->source_id_ = state.source;
  shown->left_round_ = state.left;
  return shown;
}

// The total and one of the two kinds get the same number, cut to a whole one: magic damage of
// 812.9 gives 812 in damage_sum_ and damage_m_.
Ref<SDamageInfo> ShownDamage(const Unit& target, double damage, int result, bool isMagic) {
  auto shown = New<SDamageInfo>();
  shown->stage_id_ = 1;
  shown->damage_result_ = static_cast<std::uint8_t>(result);
  shown->target_id_ = target.id;
  shown->damage_sum_ = static_cast<int>(damage);
  (isMagic ? shown->damage_m_ : shown->damage_p_) = shown->damage_sum_;
  return shown;
}

Ref<SStateOperation> ShownOperation(const Unit& target, const State& state, StateChange::Kind kind) {
  auto shown = New<SStateOperation>();
  shown->stage_id_ = 1;
  shown->op_ = kind;
  shown->unit_id_ = target.id;
  shown->state_id_ = state.id;
  return shown;
}

Ref<SDialogData> ShownStep(const StoryStep& step, int id) {
  auto dialog = New<SDialogData>();
  dialog->dialog_sid_ = id;
  dialog->dialog_type_ = static_cast<std::uint8_t>(step.kind);
  dialog->contextStr_ = step.what;
  dialog->contestStr2_ = step.then;
  return dialog;
}

Ref<SSkillEffectShow> ShownWords(const Unit& unit, const Text& words) {
  auto shown = New<SSkillEffectShow>();
  shown->stage_id_ = 1;
  shown->unit_id_ = unit.id;
  shown->effect_show_ = words;
  return shown;
}

// The unit that guards is the source and the attacker the destination, the reverse of the blow it
// answers.
Ref<SRaiseSkillShow> ShownGuard(const Unit& unit, int skill, int attacker) {
  auto shown = New<SRaiseSkillShow>();
  shown->stage_id_ = 1;
  shown->src_id_ = unit.id;
  shown->dest_id_ = attacker;
  shown->skill_id_ = skill;
  return shown;
}
