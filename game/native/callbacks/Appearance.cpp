// The player's fashions and wings. Each arrives in pieces: its base, its attributes and effects, then what
// becomes of it. The one that is being received stays the same object when it gets into the bag, and what
// comes for it later still changes it there.
#include "abi/AppearanceEnums.h"
#include "abi/AppearanceResults.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/WingsBag.h"

using namespace GameClient;

namespace {

// Builds the garments that the native library describes, files them in the client's bags, and
// keeps slots, states and the player's shown ids in step with later messages. The calls depend on
// their order: a begin makes the object, the props and effect callbacks find it by tag through
// Receiving, and an add, fuse or refine callback puts it in the bag. The ids of a batch gather in
// one of three lists until a closing callback hands them to ServerEvents. The callbacks for owned
// garments leave receivedClothes alone and work by id or slot.
constexpr int shownSlot = 1;  // the player's figure wears what is there

struct ReceivedClothes {
  Ref<PlayerFashion> fashion;
  Ref<PlayerWings> wings;
  List<int> added, succeeded, failed;  // ids, fashions and wings alike; none until a list is begun
};
ReceivedClothes& receivedClothes =
    *new ReceivedClothes;  // never destroyed: the native library may call until the very end

// Every tag but Clothes means the wings. The result is null until something of that kind was
// begun, so callers test it before they write.
Ref<AppearanceItem> Receiving(std::uint8_t tag) {
  if (tag == GarmentTag::Clothes) return receivedClothes.fashion;
  return receivedClothes.wings;
}

// The list that an item goes into; others than these three mean none.
bool IsListed(std::uint8_t is_array) {
  // A range test, so it relies on Fusing being numbered between Shop and FailedFusing, with no
  // other kind among them.
  return is_array >= GarmentList::Shop && is_array <= GarmentList::FailedFusing;
}
bool IsFailure(std::uint8_t is_array) {
  return is_array == GarmentList::FailedFusing;
}
// Whatever is neither Shop nor Fusing ends up at failed, so ask IsListed first. The returned List
// is a handle: an Add on it reaches the list in receivedClothes.
List<int> ListOf(std::uint8_t is_array) {
  return is_array == GarmentList::Shop     ? receivedClothes.added
         : is_array == GarmentList::Fusing ? receivedClothes.succeeded
                                           : receivedClothes.failed;
}

// Takes a reference because the first call must put a new list into the field. Later calls empty
// that same list, so whoever still holds it sees its ids vanish.
void Begin(List<int>& ids) {
  if (ids) return ids.Clear();
  ids = List<int>::New();
}

// Copies what both base records have under the same names. The ids stay with the callers, because
// a fashion has id_ and wings have inst_id_.
template <class Info>
void Fill(AppearanceItem& item, const Info& info) {
  item.guid_ = info.guid_;
  item.state_ = info.state_;
  item.equip_index_ = info.equip_index_;
  item.expire_time_ = info.expire_time_;
  item.b_gem_ = info.b_gem_;
  item.source_ = info.source_;
  // Written through, not created here: the item must already have its add_war_soul_ object when it
  // comes in.
  item.add_war_soul_->effect_id_ = info.war_soul_effect_id_;
  item.add_war_soul_->add_war_soul_ = info.war_soul_add_value_;
  item.add_war_soul_->order_ = info.war_soul_order_;
}

}  // namespace

namespace GameClientAdapter {

// --- Receiving.

void HandleBeginAcceptPlayerFashionCmd(Ref<SFashionBaseInfo> info) {
  if (!info) return;
  // A new object each time. The previous one may already lie in the bag, and filling it again
  // would overwrite a garment that the player has.
  auto fashion = receivedClothes.fashion = New<PlayerFashion>();
  Fill(*fashion, *info);
  fashion->id_ = info->id_;
  fashion->hair_plant_id_ = info->hair_plant_id_;
  fashion->custom_hair_color_ = info->custom_hair_color_;
  fashion->body_plant_id_ = info->body_plant_id_;
  fashion->custom_body_color_ = info->custom_body_color_;
}
void HandleBeginAcceptPlayerWingsCmd(Ref<SWingBaseInfo> info) {
  if (!info) return;
  auto wings = receivedClothes.wings = New<PlayerWings>();
  Fill(*wings, *info);
  wings->inst_id_ = info->inst_id_;
}

void HandleFashionPropsCmd(std::uint8_t tag, Records<SProInfo> pros, int count) {
  auto item = Receiving(tag);
  if (!item) return;
  // The message brings the whole set, so the old one goes first; a count of 0 leaves the item
  // without properties.
  item->props_.Clear();
  for (int i = 0; i < count; ++i) {
    auto info = pros[i];
    auto prop = New<DisplayPropValueSpecific>();
    prop->Prop_value_ = info->pro_value_;
    prop->Prop_index_ = info->pro_index_;
    // The key is the property's own index, not its place in the message.
    item->props_.Add(info->pro_index_, prop);
  }
}

void HandleFashionPropsAddAllSkillCmd(std::uint8_t tag, int effect_skill_index, int add_value, int size,
                                      List<int> ids, std::uint8_t order) {
  auto item = Receiving(tag);
  if (!item) return;
  auto effect = New<DisplayEffectALLSkill>();
  effect->effect_id_ = effect_skill_index;
  // Only the first size slots of ids count, as the list may have more.
  effect->ods_card_ids_ = FirstOf(ids, size);
  effect->add_value_ = add_value;
  effect->order_ = order;
  item->add_all_skill_.Set(effect_skill_index, effect);
}
// These effects have a map of their own, so one effect_id can stand here and in add_all_skill_ at
// once.
void HandleFashionPropsAddOneSkillCmd(std::uint8_t tag, int effect_id, int skill_id, int add_value,
                                      std::uint8_t order) {
  auto item = Receiving(tag);
  if (!item) return;
  auto effect = New<DisplayEffectSpecificSkill>();
  effect->effect_id_ = effect_id;
  effect->skill_id_ = skill_id;
  effect->add_value_ = add_value;
  effect->order_ = order;
  item->add_one_skill_.Set(effect_id, effect);
}
void HandleFashionPropsAddEffectAttrisCmd(std::uint8_t tag, int effect_id, int attri_id, int value_type,
                                          float add_value, int size, List<int> ids, std::uint8_t order) {
  auto item = Receiving(tag);
  if (!item) return;
  auto effect = New<DisplayEffectAttri>();
  effect->effect_id_ = effect_id;
  effect->ods_card_ids_ = FirstOf(ids, size);
  effect->attri_id_ = attri_id;
  effect->value_type_ = value_type;
  effect->add_value_ = add_value;
  effect->order_ = order;
  item->add_attris_.Set(effect_id, effect);
}
void HandleFashionPropsLeaderEffectAttriCmd(std::uint8_t tag, int effect_id, int attri_id, int value_type,
                                            float add_value, std::uint8_t order) {
  auto item = Receiving(tag);
  if (!item) return;
  auto effect = New<DisplayEffectAttriLeader>();
  effect->effect_id_ = effect_id;
  effect->attri_id_ = attri_id;
  effect->value_type_ = value_type;
  effect->add_value_ = add_value;
  effect->order_ = order;
  item->leader_effect_attri_.Set(effect_id, effect);
}

// --- Into the bags.

void HandleAddFashionCmd(std::uint8_t is_array) {
  auto fashion = receivedClothes.fashion;
  if (!fashion) return;
  // Into the bag before the event, so that a listener who looks the id up finds the fashion.
  game_client_->Fashion_bag_->addPlayerFashion(fashion);
  if (IsListed(is_array)) ListOf(is_array).Add(fashion->id_);
  // A failed one is collected for its batch but not told singly. Shop and Fusing do both, and a
  // value outside the three lists only raises this event.
  if (!IsFailure(is_array)) ServerEvents::HandleAddFashionCmd(fashion->id_);
}
void HandleAddWingsCmd(std::uint8_t is_array) {
  auto wings = receivedClothes.wings;
  if (!wings) return;
  game_client_->wings_bag_->addPlayerWings(wings);
  // Without a begun list the id isn't collected, yet the wings are in the bag and are still told
  // singly unless they count as a failure.
  if (IsListed(is_array) && ListOf(is_array)) ListOf(is_array).Add(wings->inst_id_);
  if (!IsFailure(is_array)) ServerEvents::HandleAddWingsCmd(wings->inst_id_);
}

// A single fusing touches none of the batch lists. The quality goes on to the event and isn't kept
// on the fashion.
void HandleFuseFashionCmd(std::uint8_t quality_type) {
  auto fashion = receivedClothes.fashion;
  if (!fashion) return;
  game_client_->Fashion_bag_->addPlayerFashion(fashion);
  ServerEvents::HandleFuseFashionCmd(quality_type, fashion->id_);
}
void HandleFuseWingsCmd(std::uint8_t quality_type) {
  auto wings = receivedClothes.wings;
  if (!wings) return;
  game_client_->wings_bag_->addPlayerWings(wings);
  ServerEvents::HandleFuseWingsCmd(quality_type, wings->inst_id_);
}

void HandleBaptizeRefineFashionCmd(std::uint8_t, int id, std::uint8_t suc) {
  auto bag = game_client_->Fashion_bag_;
  if (suc == GarmentResult::Done && receivedClothes.fashion) {
    // The base record brings no dyeing_, so it is taken over from the fashion in the bag. This has
    // to come before the add, while the id still leads to the garment as it was.
    if (auto before = bag->getPlayerFashion(id)) receivedClothes.fashion->dyeing_ = before->dyeing_;
    bag->addPlayerFashion(receivedClothes.fashion);
  }
}
// Nothing is carried over from the old wings, so their id isn't needed. With a result other than
// Done the bag stays as it is.
void HandleBaptizeRefineWingsCmd(std::uint8_t, int, std::uint8_t suc) {
  if (suc == GarmentResult::Done && receivedClothes.wings)
    game_client_->wings_bag_->addPlayerWings(receivedClothes.wings);
}

// --- Several at once. Their ids are told together, in lists that the next batch empties.

void HandleBeginAcceptPlayerFashionArrayCmd() {
  Begin(receivedClothes.added);
}
// Fashions and wings share this list: a begin for one kind drops the ids gathered for the other,
// so a batch has to be told before the next begins.
void HandleBeginAcceptPlayerWingsArrayCmd() {
  Begin(receivedClothes.added);
}
void HandleBeginAcceptPlayerFashionSucArrayCmd() {
  Begin(receivedClothes.succeeded);
}
// Empties the failures alone. The successes have their own begin, though both lists are told
// together.
void HandleBeginAcceptPlayerFashionFaileArrayCmd() {
  Begin(receivedClothes.failed);
}

// The name serves twice, for the callback and for the event it raises, so both must be spelt
// alike. A list that was begun but stayed empty is still told.
#define TELLS_ADDED(name)                                                 \
  void name() {                                                           \
    if (receivedClothes.added) ServerEvents::name(receivedClothes.added); \
  }
// All four hand over the same list; which event goes out depends only on the callback that closes
// the batch.
TELLS_ADDED(HandleBuyFashionCmd)
TELLS_ADDED(HandleAddFashionArrayCmd)
TELLS_ADDED(HandleAddWingsArrayCmd)
TELLS_ADDED(HandleBuyWingsArrayCmd)

void HandleFuseFashionArrayCmd() {
  // One begun list is enough. The other may then be null, and listeners must expect that.
  if (receivedClothes.succeeded || receivedClothes.failed)
    ServerEvents::HandleFuseFashionArrayCmd(receivedClothes.succeeded, receivedClothes.failed);
}
void HandleFuseWingsArrayCmd() {
  if (receivedClothes.succeeded || receivedClothes.failed)
    ServerEvents::HandleFuseWingsArrayCmd(receivedClothes.succeeded, receivedClothes.failed);
}

// --- Fashions that the player has. Who wears none in the shown slot is shown in the default one.

void HandleDeleteFashionCmd(int id, int time_out) {
  auto bag = game_client_->Fashion_bag_;
  // Fetched before the removal because the event needs its guid_; the reference held here keeps it
  // readable afterwards.
  auto fashion = bag->getPlayerFashion(id);
  if (!fashion) return;
  bag->removePlayerFashion(id);
  ServerEvents::HandleDeleteFashionCmd(id, time_out, fashion->guid_);
}
void HandleSellFashionCmd(int id) {
  game_client_->Fashion_bag_->removePlayerFashion(id);
}

void HandleEquipFashionCmd(std::uint8_t index, int old_id, int new_id, int time_out, int) {
  auto bag = game_client_->Fashion_bag_;
  auto old = bag->getPlayerFashion(old_id);
  // From a time_out of 1 on, the old fashion leaves the bag altogether; below that it stays there
  // and is merely no longer worn.
  if (old && time_out >= 1) {
    bag->removePlayerFashion(old_id);
  } else if (old) {
    old->state_ = EFashionState_Own;
  }
  // Comes before the bag is asked: the player's record takes the new id even if the bag has no
  // such fashion, and then the steps below are passed over.
  if (index == shownSlot) game_client_->player_->player_fashion_id_ = new_id;
  if (auto fashion = bag->getPlayerFashion(new_id)) {
    fashion->state_ = EFashionState_On;
    fashion->equip_index_ = index;
    bag->equipFashion(index, new_id);
  }
}

void HandleUnequipFashionCmd(std::uint8_t index) {
  auto bag = game_client_->Fashion_bag_;
  auto fashion = bag->getEquipFashionByIndex(index);
  if (!fashion) return;
  fashion->state_ = EFashionState_Own;
  // 0 stands for no slot; the shown one is 1.
  fashion->equip_index_ = 0;
  bag->delEquipFashion(index);
  ServerEvents::HandleUnequipFashionCmd(index);
}

void HandleSetFashionColorCmd(int id, int guid, std::uint8_t state, std::uint8_t hair_plant_id,
                              int custom_hair_color, std::uint8_t body_plant_id, int custom_body_color,
                              std::uint8_t dyeing) {
  // A guid without configuration data ends the call: nothing changes and nothing is told.
  if (!getFashionData(guid)) return;
  if (auto fashion = game_client_->Fashion_bag_->getPlayerFashion(id)) {
    fashion->guid_ = guid;
    fashion->state_ = state;
    fashion->hair_plant_id_ = hair_plant_id;
    fashion->custom_hair_color_ = custom_hair_color;
    fashion->body_plant_id_ = body_plant_id;
    fashion->custom_body_color_ = custom_body_color;
    fashion->dyeing_ = dyeing;
  }
  // Told even if the bag lacks the id. The event doesn't carry dyeing, which is on the fashion by
  // now.
  ServerEvents::HandleSetFashionColorCmd(id, guid, state, hair_plant_id, custom_hair_color, body_plant_id,
                                         custom_body_color);
}

// The effects that a baptism leaves as they are; with a limit there are none.
void HandleLockListCmd(std::uint8_t limit, std::uint8_t type, int id, int size, List<int> effect_ids) {
  // Listeners get an empty list and a size of 0 here, whatever size and list came in.
  if (limit != 0) return ServerEvents::HandleLockListCmd(limit, type, id, 0, List<int>::New());
  // A size beyond the slots is refused whole: 5 with 3 slots tells nothing, while 2 with 3 slots
  // tells the first two.
  if (size > SlotsOf(effect_ids)) return;
  ServerEvents::HandleLockListCmd(limit, type, id, size, FirstOf(effect_ids, size));
}

// --- Wings that the player has.

void HandleDelWingsCmd(int id) {
  game_client_->wings_bag_->removePlayerWings(id);
}
void HandleSellWingsCmd(int id) {
  game_client_->wings_bag_->removePlayerWings(id);
}

void HandleEquipWingsCmd(std::uint8_t index, int old_id, int new_id) {
  auto bag = game_client_->wings_bag_;
  // An old_id below 1 means that no wings were worn, so the bag isn't asked.
  auto old = old_id >= 1 ? bag->getPlayerWings(old_id) : nullptr;
  if (old) {
    // The old wings are settled before the new ones. If both ids are the same, the wings thus end
    // as On, with the new index.
    old->state_ = EWingsState_active;
    old->equip_index_ = 0;
  }
  auto wings = bag->getPlayerWings(new_id);
  if (!wings) return;
  wings->state_ = EWingsState_On;
  wings->equip_index_ = index;
  bag->equipWing(index, new_id);
  if (index == shownSlot) game_client_->player_->player_wings_id_ = new_id;
  ServerEvents::HandleEquipWingsCmd(index, old_id, new_id);
}

void HandleRemoveEquipWingsCmd(int old_id, int time_out, int old_guid) {
  auto bag = game_client_->wings_bag_;
  auto wings = bag->getPlayerWings(old_id);
  // Kept for the event, since taking the wings off sets their index to 0 further down.
  std::uint8_t slot = wings->equip_index_;
  auto& shown = game_client_->player_->player_wings_id_;
  // Only the branch for a time_out of 1 or more can set this. Wings that are just taken off are
  // told with false, even from the shown slot.
  bool wasShown = false;
  if (time_out < 1) {
    bag->delEquipwing(slot);
    if (slot == shownSlot) shown = 0;
    wings->state_ = EWingsState_active;
    wings->equip_index_ = 0;
  } else {
    wasShown = shown == old_id;
    // Compared before it is cleared, as the event needs the answer.
    if (wasShown) shown = 0;
    bag->removePlayerWings(old_id);
  }
  ServerEvents::HandleRemoveEquipWingsCmd(slot, old_id, time_out, old_guid, wasShown);
}

// --- From one slot to another.

void HandleDragEquipApperanceCmd(int type, int result, std::uint8_t src_index, std::uint8_t tar_index) {
  if (result != GarmentResult::Done) return;
  auto player = game_client_->player_;
  if (type == 0) {
    auto bag = game_client_->Fashion_bag_;
    // Both slots are read before the drag changes what they hold.
    auto moved = bag->getEquipFashionByIndex(src_index), there = bag->getEquipFashionByIndex(tar_index);
    if (!moved) return;
    // Dragging from 1 to 3 shows what was in 3, or the default fashion if 3 was empty. Dragging
    // from 3 to 1 shows the moved one.
    if (src_index == shownSlot)
      player->player_fashion_id_ = there ? there->id_ : player->player_defualt_fashion_id_;
    if (tar_index == shownSlot) player->player_fashion_id_ = moved->id_;
    bag->dragEquipFashion(src_index, tar_index);
  } else {
    auto bag = game_client_->wings_bag_;
    auto moved = bag->getEquipWingByIndex(src_index), there = bag->getEquipWingByIndex(tar_index);
    if (!moved) return;
    // Wings have no default, so an empty target leaves 0, which means none shown.
    if (src_index == shownSlot) player->player_wings_id_ = there ? there->inst_id_ : 0;
    if (tar_index == shownSlot) player->player_wings_id_ = moved->inst_id_;
    bag->dragEquipWing(src_index, tar_index);
  }
  ServerEvents::HandleDragEquipApperanceCmd(type, result, src_index, tar_index);
}

}  // namespace GameClientAdapter
