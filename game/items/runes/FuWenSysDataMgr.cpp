/*
 * Keeps the screens' own picture of the runes, built from the native library. Each hero has a list
 * of slots, and a second map holds all runes by id, with the worn ones shared between the two. The
 * slots must therefore be read before the bag is rebuilt, as FreshFor does. Lists, filters and
 * comparisons work on this picture, while the sums for a hero are taken from the library directly.
 * Nothing here changes what the player owns, except for SendToJoin, which sends a command.
 */
#include "game/items/runes/FuWenSysDataMgr.h"

#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/SortBy.h"
#include "engine/draw/TextLayout.h"
#include "game/core/VornCore.h"
#include "game/items/runes/FuWenCardUI.h"
#include "game/items/runes/FuWenSysConfigDataMap.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"

using namespace GameClient;

// The heroes' slots come first, because FreshFuWenBag takes the worn runes from them.
FuWenSysDataMgr::FuWenSysDataMgr() {
  for (auto [sid, card] : game_client_->card_bag_->GetActivedCards()) GetEquipedItems(sid);
  FreshFuWenBag();
}

// --- What there is.

FuWenSysDataMgr::Runes FuWenSysDataMgr::GetEquipedItems(int cardID) {
  // The list is filled up to the full number of slots, so callers can index any slot, even for a
  // hero that isn't found; such a hero's entries are left as they were.
  Runes& worn = m_equipItemsToCardIDDic.At(cardID);
  while (worn.Count() < runeSlots) worn.Add(nullptr);
  auto card = game_client_->card_bag_->getGameCard(cardID);
  if (!card && !isLeaderCard(cardID)) return worn;
  // The leader may have no card, so the name comes from the player.
  Text wearer = isLeaderCard(cardID) ? TextLayout::Literal(game_client_->player_->playerName_)
                                     : card->card_data_->cardName_;
  for (int slot = 0; slot < runeSlots; ++slot) {
    auto rune = game_client_->rune_bag_->getEquipRuneInst(cardID, static_cast<std::uint8_t>(slot));
    if (!rune) {
      worn[slot] = nullptr;
      continue;
    }
    // A slot's object is kept and refilled, not replaced. After a swap it stands for the new rune,
    // while the map by id still has it under the old one until FreshFuWenBag runs.
    if (!worn[slot]) worn[slot] = New<FuWenSysItemData>(rune, true, wearer);
    worn[slot]->SetData(rune, true, wearer);
    worn[slot]->m_slot = slot;
    worn[slot]->m_cardID = cardID;
  }
  return worn;
}

// Unworn runes get new objects each time, so a reference kept from before no longer follows the
// bag. Worn ones keep the object of their slot, and are set last so that theirs is the one found
// by id.
void FuWenSysDataMgr::FreshFuWenBag() {
  m_items.Clear();
  for (auto [id, rune] : game_client_->rune_bag_->runes_) {
    m_items.Set(id, New<FuWenSysItemData>(rune, false));
  }
  for (auto [card, worn] : m_equipItemsToCardIDDic) {
    for (auto rune : worn) {
      if (rune) m_items.Set(rune->m_fuWenID, rune);
    }
  }
}

void FuWenSysDataMgr::FreshFor(int cardID) {
  m_cardID = cardID;
  GetEquipedItems(cardID);
  FreshFuWenBag();
}

Ref<FuWenCardData> FuWenSysDataMgr::GetFuWenCardData(int cardID) {
  auto hero = New<FuWenCardData>(cardID);
  // The card gets a list of its own, so emptying a slot later doesn't change what it holds.
  hero->m_equips = GetEquipedItems(cardID).Copy();
  return hero;
}

void FuWenSysDataMgr::UnEquipRune(int cardID, int slot) {
  auto worn = GetRuneItemData(cardID, slot);
  if (!worn) return;
  // The map by id shares this object, so clearing the mark is what makes GetUnworn list the rune
  // before the bag is next rebuilt.
  worn->m_fuWenEquip = false;
  m_equipItemsToCardIDDic[cardID][slot] = nullptr;
}

Ref<FuWenSysItemData> FuWenSysDataMgr::GetRuneItemData(int cardID, int slot) {
  auto worn = GetEquipedItems(cardID);
  return slot < worn.Count() ? worn[slot] : nullptr;
}

// Ids that are no longer known are passed over, so the result can be shorter than the input, or
// empty; AskToJoin relies on that.
FuWenSysDataMgr::Runes FuWenSysDataMgr::GetRunesById(const List<int>& runeIds) const {
  auto runes = Runes::New();
  for (int id : runeIds) {
    if (auto rune = GetRuneItemData(id)) runes.Add(rune);
  }
  return runes;
}

// --- Lists.

FuWenSysDataMgr::Runes FuWenSysDataMgr::GetAll() const {
  auto runes = m_items.Values();
  // Worn runes come first, since false sorts before true. Colour and level are negated to put the
  // highest first: with slot and suit equal, colour 3 at level 1 precedes colour 2 at level 9. The
  // id at the end keeps the order the same between calls.
  SortBy(runes, [](auto& rune) {
    return std::tuple(!rune->m_fuWenEquip, rune->m_slot, rune->m_suitID, -rune->m_color, -rune->m_level,
                      rune->m_fuWenID);
  });
  return runes;
}
FuWenSysDataMgr::Runes FuWenSysDataMgr::GetUnworn() const {
  return GetAll().FindAll([](auto& rune) { return !rune->m_fuWenEquip; });
}

// ERuneQuality_Max stands for all qualities, and then nothing is ticked. Otherwise only whole
// groups are: with four to a group, 11 runes get 8 ticks. The marks are set on the shared objects,
// so runes outside the result keep theirs.
FuWenSysDataMgr::Runes FuWenSysDataMgr::GetQualityDataList(const Runes& runes, int quality) {
  bool isAll = quality == ERuneQuality_Max;
  auto chosen = runes.FindAll([=](auto& rune) { return isAll || rune->m_color == quality; });
  int marked = isAll ? 0 : chosen.Count() / m_multiSynthCount * m_multiSynthCount;
  for (int i = 0; i < chosen.Count(); ++i) chosen[i]->m_checkMark = i < marked;
  return chosen;
}

// Runs the join at once, or only after the player agrees if something valuable would be used up.
// Strengthened runes are asked about before purple ones, so just one question appears. The purple
// question looks at the first rune alone, and only when many are joined.
void FuWenSysDataMgr::AskToJoin(const List<int>& chosen, bool areMany, const Callback<>& join) const {
  constexpr int tooFew = 1403, usesPurple = 1404, usesStrengthened = 10780;
  if (chosen.Count() < m_multiSynthCount) return Toast(tooFew);
  auto runes = GetRunesById(chosen);
  if (!runes.Count()) return;  // joined by a touch before, whose result is still being shown
  int strengthened = runes.FindAll([](auto& rune) { return rune->m_level > 0; }).Count();
  bool usesManyPurple = areMany && runes[0]->m_color == ERuneQuality_Purple;
  if (!strengthened && !usesManyPurple) return join();
  Ask(strengthened ? Lang(usesStrengthened, {strengthened}) : Lang(usesPurple), join);
}

// Cuts the choice down to the limit and then to whole groups: 11 chosen with a limit of 10 and
// groups of four sends the first 8. The command carries the count, then the ids, separated by
// spaces.
void FuWenSysDataMgr::SendToJoin(const List<int>& chosen, bool areMany, int most) {
  int count = std::min(chosen.Count(), most) / m_multiSynthCount * m_multiSynthCount;
  auto joined = List<int>::New();
  for (int i = 0; i < count; ++i) joined.Add(chosen[i]);
  VornCore::HandleGMCmd(Str(areMany ? "newMergeRunes " : "newMergeRune ", count, " ", Join(joined, " ")));
}

// Stacks of the same item become one cell, made from the first stack; the lowest quality comes
// first.
FuWenSysDataMgr::Runes FuWenSysDataMgr::GetItemsList(bool protects) const {
  int effect = protects ? EItemEffect_RuneStuffProtect : EItemEffect_RuneStuffPromote;
  auto items = List<Ref<GameItem>>::New();
  for (auto [sid, stacks] : game_client_->item_bag_->sid_items) {
    if (stacks.Count() && stacks[0]->item_data_->sitem_data_->item_effect_ == effect) items.Add(stacks[0]);
  }
  SortBy(items, [](auto& item) { return item->item_data_->sitem_data_->quality_level_; });
  auto cells = Runes::New();
  for (auto item : items) cells.Add(New<FuWenSysItemData>(item));
  return cells;
}

FuWenSysDataMgr::Runes FuWenSysDataMgr::FiltrateFuwen(const List<Text>& includeProp, EFuWenSortType sortType,
                                                      int suitID, bool includeEquipRune) const {
  // Properties are matched by their displayed names, so the caller must pass names as getPropName
  // gives them. The rune needs all of them and may have others; an empty list lets every rune
  // through.
  auto hasAll = [&](const FuWenSysItemData& rune) {
    auto names = List<Text>::New();
    for (auto prop : rune.AllProps()) names.Add(getPropName(prop->prop_index_));
    return includeProp.FindIndex([&](const Text& name) { return !names.Contains(name); }) < 0;
  };
  // A suit of 0 means any suit. The result starts in the order of GetAll, which a sort type not
  // handled below leaves as it is.
  auto runes = GetAll().FindAll([&](auto& rune) {
    return (!suitID || rune->m_suitID == suitID) && (includeEquipRune || !rune->m_fuWenEquip) &&
           hasAll(*rune);
  });
  if (sortType == EFuWenSortType::GetTime) {
    SortBy(runes, [](auto& rune) { return rune->m_getTimeSpan; });
  } else if (sortType == EFuWenSortType::QualityHightToLow) {
    SortBy(runes, [](auto& rune) { return -rune->m_color; });
  } else if (sortType == EFuWenSortType::QualityLowToHight) {
    SortBy(runes, [](auto& rune) { return rune->m_color; });
  }
  return runes;
}

// --- Properties.

FuWenSysDataMgr::Props FuWenSysDataMgr::GetEquipedPropList(int cardID, Props& suitPropList) const {
  // Values are added up per property, so runes giving 5 and 7 to the same one make a single row of
  // 12. The sums are new records, which leaves the library's own untouched.
  auto sums = Map<int, Ref<RuneProp>>::New();
  auto suits = Map<int, int>::New();
  for (int slot = 0; slot < runeSlots; ++slot) {
    auto rune = game_client_->rune_bag_->getEquipRuneInst(cardID, static_cast<std::uint8_t>(slot));
    if (!rune) continue;
    suits.Set(rune->suit_, suits.Find(rune->suit_) + 1);
    for (auto prop : FuWenSysItemData(rune, true).AllProps()) {
      auto sum = sums.Find(prop->prop_index_);
      if (!sum) {
        sum = New<RuneProp>();
        sum->type_ = prop->type_;
        sum->op_type_ = prop->op_type_;
        sum->prop_index_ = prop->prop_index_;
        sums.Set(prop->prop_index_, sum);
      }
      sum->value_ += prop->value_;
    }
  }
  auto props = Props::New();
  // Quality and level are 0 because a sum belongs to no single rune.
  for (auto [index, sum] : sums) props.Add(New<FuWenPropData>(sum, true, 0, 0));

  // Each whole set counts for itself, and what is left over.
  for (auto [suit, worn] : suits) {
    auto row = getRuneSuitData(suit);
    if (!row) continue;
    // A suit without a set size counts as one set of all its worn runes; a step of 0 would keep
    // the loop below from ending.
    int set = row->need_num_ > 0 ? row->need_num_ : worn;
    // With five worn and sets of two, this adds rows for 2, 2 and 1. They are appended, so the
    // caller should pass an empty list.
    for (int left = worn; left > 0; left -= set) {
      suitPropList.Add(New<FuWenPropData>(row, std::min(left, set), false));
    }
  }
  return props;
}

// With no rune, both lists stay as they are. Otherwise the suit is shown as if this rune alone
// were worn.
FuWenSysDataMgr::Props FuWenSysDataMgr::GetFuWenProps(const Ref<FuWenSysItemData>& data, bool normalMode,
                                                      Props& suitPropList) {
  auto props = Props::New();
  if (!data) return props;
  for (auto prop : data->AllProps()) {
    props.Add(New<FuWenPropData>(prop, normalMode, data->m_color, data->m_level));
  }
  suitPropList.Add(New<FuWenPropData>(getRuneSuitData(data->m_suitID), 1, false));
  return props;
}

FuWenSysDataMgr::Props FuWenSysDataMgr::GetCompareFuWenProps(const Ref<FuWenSysItemData>& select,
                                                             const Ref<FuWenSysItemData>& compare,
                                                             Props& suitPropList) const {
  auto props = Props::New();
  if (!select || !compare) return props;
  // Pairs the two runes' values by property, leaving a side empty where a rune lacks it. If one
  // has properties 3 and 8 and the other 8 and 11, there are three rows, and only the one for 8
  // has both sides.
  auto pairs = Map<int, std::pair<Ref<RuneProp>, Ref<RuneProp>>>::New();
  auto set = [&](int index) -> std::pair<Ref<RuneProp>, Ref<RuneProp>>& {
    if (!pairs.Contains(index)) pairs.Add(index, {});
    return pairs[index];
  };
  for (auto prop : select->AllProps()) set(prop->prop_index_).first = prop;
  for (auto prop : compare->AllProps()) set(prop->prop_index_).second = prop;
  for (auto [index, pair] : pairs) props.Add(New<FuWenPropData>(pair.first, pair.second));

  // Counts in the slots of the hero last given to FreshFor, so that must have run for the hero
  // being compared.
  auto worn = [this](int suit) {
    return m_equipItemsToCardIDDic.Find(m_cardID)
        .FindAll([=](auto& rune) { return rune && rune->m_suitID == suit; })
        .Count();
  };
  suitPropList.Add(New<FuWenPropData>(getRuneSuitData(select->m_suitID), worn(select->m_suitID), true));
  suitPropList.Add(New<FuWenPropData>(getRuneSuitData(compare->m_suitID), worn(compare->m_suitID), false));
  return props;
}

// Returns the name and fills the other two texts through its parameters, which stay untouched when
// there is no rune. A prefix missing from the table leaves a gap in the name instead of failing.
Text FuWenSysDataMgr::GetRuneName(const Ref<FuWenSysItemData>& data, Text& qualityStr, Text& equipState) {
  if (!data) return "";
  Text color = FuWenSysPredefine::ColorTag(data->m_color);
  auto prefix = FuWenSysConfigDataMap::Find(FuWenPropType::Prefix, data->m_prefixID);
  qualityStr = Lang(1454, {color, FuWenSysPredefine::QualityName(data->m_color)});  // "{0}Quality: {1}"
  // "Worn by: {0}", "nobody"
  equipState = Lang(1455, {data->m_fuWenEquip ? data->m_equipCardName : Lang(1456)});
  return Lang(1453, {color, prefix ? prefix->m_name : Text(""), data->m_fuWenLevel1});  // "{0}{1} rune {2}"
}

RuneDetails::RuneDetails(const Ref<FuWenSysItemData>& rune) {
  // The call also fills the quality and the wearer, as the next one fills the suit's properties
  // beside its result.
  name = FuWenSysDataMgr::GetRuneName(rune, quality, equipState);
  props = FuWenSysDataMgr::GetFuWenProps(rune, false, suitProps);
}
