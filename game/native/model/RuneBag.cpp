/*
 * Keeps the runes in two maps and files each by its id alone, in the worn ones up to lastWornRune
 * and in the bag above it. AddRuneInst comes first: the Handle methods change a rune in place and
 * never create one.
 */
#include "game/native/model/RuneBag.h"

namespace {

// Takes the reference itself, so that a prop made here lands in the rune's own field; a later call
// overwrites that prop.
void Tell(Ref<RuneProp>& prop, int type, int index, float value) {
  if (!prop) prop = New<RuneProp>();
  prop->type_ = type;
  prop->prop_index_ = index;
  prop->value_ = value;
}

}  // namespace

void RuneBag::AddRuneInst(int rune_id, std::uint8_t color, std::uint8_t level, std::uint8_t prefix_id,
                          std::uint8_t number, std::uint8_t suit, int gen_timer) {
  if (Find(rune_id)) return;
  auto rune = New<RuneInst>();
  rune->inst_id_ = rune_id;
  rune->color_ = color;
  rune->level_ = level;
  rune->prefix_id_ = prefix_id;
  rune->number_ = number;
  rune->suit_ = suit;
  rune->gen_timer_ = gen_timer;
  RunesOf(rune_id).Add(rune_id, rune);
}

void RuneBag::RemoveRuneInst(int rune_id) {
  RunesOf(rune_id).Remove(rune_id);
}
Ref<RuneInst> RuneBag::getEquipRuneInst(int card_sid, std::uint8_t equip_slot) const {
  // Hero 1203 and slot 4 give 12034. A slot of 10 or more would run into the next hero's ids.
  return equip_runes_.Find(card_sid * 10 + equip_slot);
}
Ref<RuneInst> RuneBag::GetRuneInst(int rune_id) const {
  return RunesOf(rune_id).Find(rune_id);
}

void RuneBag::HandleRuneMerge(int rune_id) {
  if (auto rune = Find(rune_id)) rune->merge_flag_ = 1;
}

void RuneBag::HandleRuneInstStrengthen(int rune_id, std::uint8_t level, std::uint8_t color) {
  auto rune = Find(rune_id);
  if (!rune) return;
  rune->level_ = level;
  rune->color_ = color;
}

void RuneBag::HandleRuneProp(int rune_id, std::uint8_t type, std::uint8_t prop_index, float value) {
  auto rune = Find(rune_id);
  if (!rune) return;
  if (type == RuneFigureOf::Main) Tell(rune->main_prop_, type, prop_index, value);
  if (type == RuneFigureOf::Prefix) Tell(rune->prefix_prop_, type, prop_index, value);
  if (type != RuneFigureOf::Further) return;
  auto known = rune->append_prop_.Find([&](auto& prop) { return prop->prop_index_ == prop_index; });
  // Noted before Tell, which fills an empty known. A repeated index thus overwrites its prop, and
  // only a new one is appended.
  bool isNew = !known;
  Tell(known, type, prop_index, value);
  if (isNew) rune->append_prop_.Add(known);
}

Ref<RuneInst> RuneBag::Find(int rune_id) const {
  auto rune = runes_.Find(rune_id);
  return rune ? rune : equip_runes_.Find(rune_id);
}
