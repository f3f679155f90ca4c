// The player's heroes, their skills, equipment and fashions.
#include "game/native/model/Heroes.h"
#include "abi/AppearanceRecords.h"
#include "abi/EnumNames.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GeneralFashionBag.h"

using namespace GameClient;

namespace {

// The result can be null, and callers that can't be sure of the hero must test it.
Ref<GameCard> FindHero(int card_sid) {
  return game_client_->card_bag_->getGameCard(card_sid);
}
// The native library's record of a hero that must be there.
Ref<SGameCard> HeroRecord(int card_sid) {
  return FindHero(card_sid)->game_card_;
}

Ref<UnitSkill> NewSkill(std::uint8_t flag, Ref<SSkillData> data) {
  auto skill = New<UnitSkill>();
  skill->flag_ = flag;
  skill->skill_data_ = data;
  return skill;
}

// A hero who begins anew loses the skills of his old level or rank: the library's record tells which.
void CloseSkills(int card_id) {
  auto hero = FindHero(card_id);
  // The slots in pskills_ are addresses, so the flags are read from the library as they are at
  // this moment. Only the flag is taken over; a skill without a record keeps its own.
  for (auto [slot, skill] : hero->official_rank_skill_) {
    if (auto now = CopyNative<SUnitSkill>(hero->game_card_->pskills_[slot])) skill->flag_ = now->flag_;
  }
}

// Copies the values into the piece that the hero already has, so that whoever holds this piece
// sees the change. A new field of Equip that comes from the library has to be added here too.
void Change(Equip& piece, const SEquip& now) {
  piece.id_ = now.id_;
  piece.level_ = now.level_;
  piece.star_ = now.star_;
  piece.level_full_ = now.level_full_;
  piece.star_full_ = now.star_full_;
  piece.exp_ = now.exp_;
  piece.attrs_ = now.getAttrs();
}

// False when the answer is of no use: a success without its piece or its hero.
bool Change(int ret, int card_id, std::uint8_t slot, const Ref<SEquip>& now) {
  // A failure changes nothing but still counts as true, so that the receivers hear of it.
  if (ret != EquipmentResult::Done) return true;
  auto hero = FindHero(card_id);
  if (!now || !hero) return false;
  // A slot beyond the hero's equipment changes nothing, but the answer is still passed on.
  if (slot < hero->equips_.Count()) Change(*hero->equips_[slot], *now);
  return true;
}

using SlotsEvent = ServerEvent<void(int ret, int card_id, List<std::uint8_t> slots)>;

// The event names the slots that did change.
void ChangeAll(const SlotsEvent& event, int ret, int card_id, int count, const List<std::uint8_t>& slots,
               const Records<SEquip>& pieces) {
  auto changed = List<std::uint8_t>::New();
  // After a failure hero is null, so the loop is skipped and the event goes out with ret and no
  // slots. A success without a hero ends at the next line, and nobody is told.
  auto hero = ret == EquipmentResult::Done ? FindHero(card_id) : nullptr;
  if (ret == EquipmentResult::Done && !hero) return;
  for (int i = 0; hero && i < count; ++i) {
    auto now = pieces[i];
    // A slot is passed over when its piece is missing or lies beyond the equipment: with six
    // pieces, the slots 0, 1 and 9 change and report only 0 and 1.
    if (!now || slots[i] >= hero->equips_.Count()) continue;
    Change(*hero->equips_[slots[i]], *now);
    changed.Add(slots[i]);
  }
  event(ret, card_id, changed);
}

}  // namespace

namespace GameClientAdapter {

// --- Heroes.

void HandleAddCardCmd(Ref<SGameCard> record) {
  if (!record) return;
  auto hero = New<GameCard>();
  hero->game_card_ = record;
  hero->card_data_ = getCardData(record->card_sid_);
  hero->defualt_skill_ = NewSkill(0, getSkillData(record->default_skill_id_, 255));
  // The slot in the record becomes the key, so gaps stay: skills in the slots 0 and 2 get the keys
  // 0 and 2. CloseSkills, HandleSkillLevelUp and HandleSkillOpen rely on this.
  for (int slot = 0; slot < static_cast<int>(record->pskills_.size()); ++slot) {
    auto skill = CopyNative<SUnitSkill>(record->pskills_[slot]);
    if (skill && skill->pskill_data_)
      hero->official_rank_skill_.Add(slot,
                                     NewSkill(skill->flag_, CopyNative<SSkillData>(skill->pskill_data_)));
  }
  for (auto equip : CopySkippingNull<SEquip>(record->pequips_)) {
    // A blank piece is added first and then filled by the same Change that later answers use, so
    // both ways set the same fields.
    hero->equips_.Add(New<Equip>());
    Change(*hero->equips_.Last(), *equip);
  }
  bool isPlayer = isPlayerCard(hero->card_data_);
  // The hero who stands for the player bears the player's name, so the player must be loaded
  // before this hero arrives. The others take the name from their card data.
  hero->cardName_ =
      isPlayer ? TextLayout::Literal(game_client_->player_->playerName_) : hero->card_data_->cardName_;
  game_client_->card_bag_->addGameCard(hero);
  // The hero is in the bag before the receivers run, so they can find him. The player's own hero
  // is added without an event.
  if (!isPlayer) ServerEvents::HandleAddCardCmd(record);
}

void HandleDelCardCmd(int card_id) {
  game_client_->card_bag_->removeGameCard(card_id);
}

void HandleCardLevelUpCmd(int card_id, std::uint8_t level) {
  // The exchange gives the former level while it stores the new one. From 30 to 1 the skills are
  // read again, from 30 to 31 they are not.
  int old = std::exchange(HeroRecord(card_id)->card_level_, level);
  if (level < old) CloseSkills(card_id);
}
void HandleCardExpChangeCmd(int card_sid, float exp) {
  HeroRecord(card_sid)->card_exp_ = exp;
}
void HandleCardOfficialRankUpCmd(int card_id, int old_rank, int new_rank) {
  HeroRecord(card_id)->card_official_rank_ = static_cast<std::uint8_t>(new_rank);
  // The former rank comes with the message, not from the record, which already holds the new one
  // here.
  if (new_rank < old_rank) CloseSkills(card_id);
}

void HandleCardStarCmd(int card_id, std::uint8_t star_level) {
  auto record = HeroRecord(card_id);
  record->card_star_level_ = star_level;
  // With the top star each awakening starts at level 1, and whatever levels were there are
  // overwritten.
  if (star_level >= topStar) record->awaken_level_.fill(1);
}

void HandleCardAwakenCmd(int ret, int card_sid, int awaken_id, int level) {
  // Awakenings count from 1 and the array from 0: id 1 is entry 0. An id outside the array, such
  // as 0, makes at() throw, and the event isn't sent.
  if (ret == AwakeningResult::Done) HeroRecord(card_sid)->awaken_level_.at(awaken_id - 1) = level;
  ServerEvents::HandleCardAwakenCmd(ret, card_sid, awaken_id, level);
}

void handleFateActiveCmd(int card_id, int index, int level) {
  auto hero = FindHero(card_id);
  if (!hero) return;
  // Must be read before Set overwrites it. A step from 2 to 3 is told, while staying at 3 is not.
  int old = hero->fate_data.Find(index);
  hero->fate_data.Set(index, level);
  if (level > old) ServerEvents::HandleFateActiveCmd(card_id, index, level);  // a fall is no news
}

void HandleSkillLevelUp(int card_sid, Ref<SSkillData> skill_data, std::uint8_t skill_slot) {
  // Only the data of the skill is exchanged; its flag stays. The hero and the slot must already
  // exist, unlike in HandleSkillOpen, which tolerates a missing hero.
  FindHero(card_sid)->official_rank_skill_[skill_slot]->skill_data_ = skill_data;
  ServerEvents::HandleSkillLevelUp(card_sid, ESkillSlot(skill_slot));
}

void HandleSkillOpen(int card_sid, std::uint8_t skill_slot) {
  auto hero = FindHero(card_sid);
  if (!hero) return;
  // A flag of 0 means open; the default skill gets the same value when the hero is added.
  hero->official_rank_skill_[skill_slot]->flag_ = 0;
  ServerEvents::HandleSkillOpen(card_sid, skill_slot);
}

// --- Their equipment.

void handleEquipStrengthen(int ret, int card_id, std::uint8_t slot, int effect_time, Ref<SEquip> equip) {
  // Written out because its event also takes effect_time, which the macro below has no room for.
  if (Change(ret, card_id, slot, equip)) ServerEvents::handleEquipStrengthen(ret, card_id, slot, effect_time);
}
void handleEquipInfo(int ret, int card_id, std::uint8_t slot, Ref<SEquip> equip) {
  // The result is ignored on purpose of this message: it brings the piece up to date and has no
  // event.
  Change(ret, card_id, slot, equip);
}

// Each use defines a callback that passes its answer to the event of the same name, so the name
// must exist in ServerEvents with exactly these three arguments.
#define CHANGES_EQUIPMENT(name)                                                    \
  void name(int ret, int card_id, std::uint8_t slot, Ref<SEquip> equip) {          \
    if (Change(ret, card_id, slot, equip)) ServerEvents::name(ret, card_id, slot); \
  }
CHANGES_EQUIPMENT(handleEquipStrengthenBreak)
CHANGES_EQUIPMENT(handleEquipFeedExp)
CHANGES_EQUIPMENT(handleEquipAwaken)
CHANGES_EQUIPMENT(handleEquipDropStar)
CHANGES_EQUIPMENT(handleEquipDropLevel)

void handleEquipStrengthenAll(int ret, int card_id, int count, List<std::uint8_t> slots,
                              Records<SEquip> equips) {
  // Hands over the event itself, which ChangeAll calls with the slots that were changed.
  ChangeAll(ServerEvents::handleEquipStrengthenAll, ret, card_id, count, slots, equips);
}
void handleEquipStrengthenBreakAll(int ret, int card_id, int count, List<std::uint8_t> slots,
                                   Records<SEquip> equips) {
  ChangeAll(ServerEvents::handleEquipStrengthenBreakAll, ret, card_id, count, slots, equips);
}

// --- What they wear.

void HandleEquipItemCmd(int item_id, int card_id, std::uint8_t equip_slot) {
  // The callback names the item first, the event last; the hero's equipment itself isn't touched
  // here.
  ServerEvents::HandleEquipItemCmd(card_id, EEquipIndex(equip_slot), item_id);
}

void HandleAddGeneralFashionCmd(Ref<SGeneralFashion> record) {
  if (!record) return;
  auto fashion = New<GeneralFashion>();
  fashion->fashion_id_ = record->fashion_id_;
  fashion->awake_level_ = record->awake_level_;
  // The id is the key, so a record for a fashion already owned replaces it, for instance with a
  // new awake_level_. No event follows.
  game_client_->general_fashion_bag_->fashions_.Set(fashion->fashion_id_, fashion);
}

void HandleSetGeneralFashionStateCmd(Ref<SGeneralFashionState> record) {
  if (!record) return;
  auto state = New<GeneralFashionState>();
  state->card_id_ = record->card_id_;
  state->wear_fashion_ = record->wear_fashion_;
  // Empty entries are left out, so a place in this list needn't be the place in the record.
  state->skill_fashions_ = CopySkippingNull<int>(record->skills_);
  // There is one state for each hero: a new one replaces the former as a whole, and it is stored
  // before the receivers are told.
  game_client_->general_fashion_bag_->general_fashion_states_.Set(state->card_id_, state);
  ServerEvents::handleGeneralFashionCardStateUpdate();
}

}  // namespace GameClientAdapter
