// The player's runes: those in the bag, and those set into the heroes' slots. A rune's id tells which: up to
// lastWornRune it is the hero's sid x 10 + the slot.
#pragma once

#include "abi/ItemResults.h"
#include "engine/base/Map.h"

struct RuneProp : Shared {
  int type_ = 0;     // 0 main, 1 prefix, 2 appended
  int op_type_ = 0;  // 0 a flat value, 1 hundredths of a percent
  float value_ = 0;
  int prop_index_ = 0;
};

struct RuneInst : Shared {
  int color_ = 0, level_ = 0, prefix_id_ = 0, number_ = 0, suit_ = 0;
  int merge_flag_ = 0;  // 1 once it was merged
  int inst_id_ = 0;
  int gen_timer_ = 0;
  Ref<RuneProp> main_prop_, prefix_prop_;  // none until told
  List<Ref<RuneProp>> append_prop_ = List<Ref<RuneProp>>::New();
};

class RuneBag : public Shared {
 public:
  using Runes = Map<int, Ref<RuneInst>>;

  void AddRuneInst(int rune_id, std::uint8_t color, std::uint8_t level, std::uint8_t prefix_id,
                   std::uint8_t number, std::uint8_t suit, int gen_timer);  // a known one stays as it is
  void RemoveRuneInst(int rune_id);
  bool isEquipRuneId(int rune_id) const { return rune_id <= lastWornRune; }
  Ref<RuneInst> getEquipRuneInst(int card_sid, std::uint8_t equip_slot) const;
  Ref<RuneInst> GetRuneInst(int rune_id) const;

  // What the native library tells of a rune; ignored for an unknown one.
  void HandleRuneMerge(int rune_id);
  void HandleRuneInstStrengthen(int rune_id, std::uint8_t level, std::uint8_t color);
  void HandleRuneProp(int rune_id, std::uint8_t type, std::uint8_t prop_index, float value);
  void HandleRuneStar(int, std::uint8_t) {}  // stars and experience aren't kept
  void HandleRuneExp(int, int) {}

  Runes runes_ = Runes::New(), equip_runes_ = Runes::New();

 private:
  const Runes& RunesOf(int rune_id) const { return isEquipRuneId(rune_id) ? equip_runes_ : runes_; }
  Ref<RuneInst> Find(int rune_id) const;  // in either, whatever the id says
};
