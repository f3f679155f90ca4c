/*
 * Works out what the screens of the war souls show and when their red dot is lit. A
 * CommonalityData describes one step of a soul on one track, with its price, chance and limits; a
 * ResonanceData describes the bonus that all souls share; GetActiveDataBySoulId lists what has to
 * be met to wake a soul. They are filled from the player's data and the tables when they are made
 * and don't follow later changes, so a new one is needed after each. GetRedPointState goes through
 * all souls and combines the steps with the waking conditions.
 */
#include "game/heroes/warsouls/SoulDataHelp.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/WarSoulBag.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// The names lie in two separate runs of texts: quality 3 gives 2211 + 3 - 1 = 2213, while 13
// starts the second run at 10100 and 15 gives 10102.
Text QualityName(int quality) {
  constexpr int firstOfTwelve = 2211, firstOfOthers = 10100;
  return Lang(quality <= 12 ? firstOfTwelve + quality - 1 : firstOfOthers + quality - 13);
}
// "Blue 2" for the second star of the second five.
Text StarName(int star) {
  constexpr int tiers[] = {2212, 2214, 2217, 2222, 10104};
  // Star 7 gives (7 - 1) / 5 = 1, the second tier, and 6 % 5 + 1 = 2. The clamp keeps the index
  // inside the table also for star 0 or stars above 25; GetActiveDataBySoulId builds this text
  // even when its row asks for no stars.
  int tier = std::clamp((star - 1) / 5, 0, 4);
  return Str(Lang(tiers[tier]), (star - 1) % 5 + 1);
}

template <class Test>
int CountHeroes(Test test) {
  int count = 0;
  // The test answers with a bool, which adds 1 for each hero that passes and 0 for the others.
  for (auto hero : game_client_->card_bag_->GetActivedCards().Values()) count += test(*hero->game_card_);
  return count;
}

// Whole purchases only: 1000 at 300 each are 3. A price of 0 gives 0, which also avoids the
// division.
int Times(int have, int price) {
  return price > 0 ? have / price : 0;
}

}  // namespace

// Null while the bag isn't there or the soul is not in it; callers take that as not awake.
Ref<playerWarSoul> SoulDataHelp::SoulOf(int id) {
  auto bag = game_client_->war_soul_bag_;
  return bag ? bag->all_war_soul_.Find(id) : nullptr;
}

// --- A step.

CommonalityData::CommonalityData(Type type, int id, bool isLast, int curLv) : m_id(id), m_type(type) {
  auto soul = SoulDataHelp::SoulOf(id);
  // Without the soul all fields keep their defaults.
  if (!soul) return;
  // A curLv of 1 or more takes the place of the soul's own level on all three tracks, not just on
  // the one asked for. With 0 or -1 the soul's own levels count.
  auto own = [=](int level) { return curLv >= 1 ? curLv : level; };
  int strengthen = own(soul->strengthen_level_), star = own(soul->star_level_),
      awaken = own(soul->awaken_level_);
  m_strengthenFull = soul->strengthen_full_;
  m_upStarFull = soul->star_full_;
  m_awakenFull = soul->awaken_full_;
  // A full track's last step is the one before; so is the one that was just taken.
  auto back = [=](Type track, int full) { return isLast && (type == track || full) ? 1 : 0; };
  // With isLast, the type Strengthen and a full awakening, strengthening and awakening go back by
  // 1 and stars by 0. Without isLast all three are 0.
  int strengthenBack = back(EWarSoulAttriType_Strengthen, m_strengthenFull);
  int starBack = back(EWarSoulAttriType_StarUp, m_upStarFull);
  int awakenBack = back(EWarSoulAttriType_Awaken, m_awakenFull);

  if (auto row = getWarSoulStrengthen(id, strengthen)) {
    m_strengthenLev = row->display_level_ - strengthenBack;
    m_stengthenDataLev = row->strengthen_level_ - strengthenBack;
  }
  // A full strengthening has no next level to show, so the field keeps its default.
  auto next = m_strengthenFull ? nullptr : getWarSoulStrengthen(id, strengthen + 1);
  if (next) m_nextStrengthenLev = next->display_level_;
  if (auto row = getWarSoulStar(id, star)) {
    m_starRank = row->rank_;
    m_starStar = row->star_ - starBack;
  }
  if (auto row = getWarSoulAwaken(id, awaken)) m_awakenLev = row->display_level_ - awakenBack;
  if (auto row = getWarSoulAwaken(id, awaken + 1)) m_nextAwakenLev = row->display_level_;

  // Only the track asked for fills in price, limit and attributes. Strengthening uses
  // m_stengthenDataLev, which was set above with the step back already taken off, so this has to
  // stay after it. If the row doesn't exist, the Take method leaves at once.
  if (type == EWarSoulAttriType_Strengthen) TakeStrengthen(getWarSoulStrengthen(id, m_stengthenDataLev));
  if (type == EWarSoulAttriType_StarUp) TakeStar(getWarSoulStar(id, star - starBack));
  if (type == EWarSoulAttriType_Awaken) TakeAwaken(getWarSoulAwaken(id, awaken - awakenBack));
}

void CommonalityData::TakeStrengthen(const Ref<SWarSoulStrengthen>& row) {
  constexpr int chance = 2228;
  if (!row) return;
  m_strengthenBreak = row->break_mark_ == 1;
  m_LimitLev = row->leader_level_limit_;
  m_stoneType = EWarSoulAttriType_Strengthen;
  m_attridata = row->getStrengthenAttri();
  // A break has its own stone and carries no chance. The type is changed so that the user of this
  // object can tell it from an ordinary step, while m_stoneType keeps naming the track.
  if (m_strengthenBreak) {
    m_type = EWarSoulAttriType_StrengthenBreak;
    return SetPrice(row->cost_value_, row->break_stone_id_, row->break_stone_num_, true);
  }
  m_sucProportion = static_cast<float>(row->strengthen_ods_);
  // The table holds hundredths of a percent: 8500 is shown as 85, while m_sucProportion keeps
  // 8500.
  m_des = Lang(chance, {m_sucProportion / 100});
  SetPrice(row->cost_value_, row->cost_item_id_, row->cost_item_count_, false);
}

void CommonalityData::TakeStar(const Ref<SWarSoulStar>& row) {
  constexpr int chance = 2229;
  if (!row) return;
  m_upStarBreak = row->break_mark_ == 1;
  m_LimitLev = row->leader_level_limit_;
  m_stoneType = EWarSoulAttriType_StarUp;
  m_attridata = row->getStarAttri();
  // A break leaves here, before the chance and the guarantee are set; those two belong to ordinary
  // steps.
  if (m_upStarBreak) {
    m_type = EWarSoulAttriType_StarUpBreak;
    return SetPrice(row->cost_value_, row->star_break_stone_id_, row->star_break_stone_num_, true);
  }
  m_sucProportion = static_cast<float>(row->star_up_ods_);
  m_des = Lang(chance, {m_sucProportion / 100});
  // The guarantee is a second amount of money beside the normal price, kept with its type and
  // icon.
  m_guaranteeSucType = ECostType_Money;
  m_costIcon = PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon;
  m_guaranteeSucCount = row->no_drop_level_money_num_;
  SetPrice(row->cost_value_, row->star_stone_id_, row->star_stone_num_, false);
}

void CommonalityData::TakeAwaken(const Ref<SWarSoulAwaken>& row) {
  if (!row) return;
  m_LimitLev = row->leader_level_limit_;
  m_stoneType = EWarSoulAttriType_Awaken;
  // The attributes of strengthening come first in the list and those of the stars behind them.
  m_attridata = row->getStrengthenAttri();
  m_attridata.AddRange(row->getStarAttri());
  SetPrice(row->cost_num_, row->awaken_stone_id_, row->awaken_stone_num_, true);
  // SetPrice was told that this is a break, so it filled only the second pair of flags; here the
  // first pair is made equal. The -1 replaces the number of repeats that SetPrice worked out, so
  // these lines must follow it.
  m_upLevStonMaker = m_upLevStonMoreMaker;
  m_upLevCoinMaker = m_upLevCoinMoreMaker;
  m_opertionCountMax = -1;
}

// Breaks are never repeated: only the second button takes them.
void CommonalityData::SetPrice(int coins, int stone, int stones, bool isBreak) {
  m_have = TruncateToInt(game_client_->player_->coin_);
  m_cost = coins;
  m_stoneId = stone;
  m_haveStone = game_client_->item_bag_->getItemCount(stone);
  m_costStone = stones;
  m_stoneData = PubMethod::GetItemNormalData(stone, false);
  m_upLevStonMoreMaker = m_haveStone >= m_costStone;
  m_upLevCoinMoreMaker = m_have >= m_cost;
  // The scarcer good decides: 1000 coins at 300 allow 3 steps, 5 stones at 2 allow 2, so the
  // result is 2.
  m_opertionCountMax = std::min(Times(m_have, m_cost), Times(m_haveStone, m_costStone));
  // For a break the first pair of flags keeps its defaults and the second pair alone tells whether
  // it can be paid.
  if (isBreak) return;
  m_upLevStonMaker = m_upLevStonMoreMaker;
  m_upLevCoinMaker = m_upLevCoinMoreMaker;
}

// Coins and stones must suffice within the same pair; coins from one pair and stones from the
// other are not enough.
bool CommonalityData::IsAffordable() const {
  return (m_upLevCoinMaker && m_upLevStonMaker) || (m_upLevCoinMoreMaker && m_upLevStonMoreMaker);
}

// Writes isUp only when there is something to say: false for a full track, true when the player's
// level reaches the limit. For a level too low or another type the caller's value stands, so it
// has to be set before the call.
void CommonalityData::GetCurTypeData(bool& isUp) const {
  bool isStrengthen = m_type == EWarSoulAttriType_Strengthen || m_type == EWarSoulAttriType_StrengthenBreak;
  bool isStar = m_type == EWarSoulAttriType_StarUp || m_type == EWarSoulAttriType_StarUpBreak;
  if (!isStrengthen && !isStar && m_type != EWarSoulAttriType_Awaken) return;
  int full = isStrengthen ? m_strengthenFull : isStar ? m_upStarFull : m_awakenFull;
  if (full) {
    isUp = false;
  } else if (game_client_->player_->player_level_ >= m_LimitLev) {
    isUp = true;
  }
}

// --- All souls together.

namespace {

// The rows up to a level as one, position by position.
void AddUp(const List<Ref<SAttriPair>>& sum, const List<Ref<SAttriPair>>& row) {
  // [10, 5] and [3, 4, 2] give [13, 9, 2]. The kinds of the attributes aren't compared, so all
  // rows must name them in the same order. The list is a handle: it grows here although the
  // parameter is const.
  for (int i = 0; i < row.Count(); ++i) {
    if (i < sum.Count()) {
      sum[i]->attri_value_ += row[i]->attri_value_;
    } else {
      sum.Add(row[i]);
    }
  }
}

}  // namespace

ResonanceData::ResonanceData(EWarSoulAttriType type, bool isNext) : m_type(type) {
  auto bag = game_client_->war_soul_bag_;
  // The flag adds 0 or 1: with resonance 4, isNext describes 5 as if it were already reached. The
  // bag must be there before this is made.
  m_curSoulStrengthenIndex = bag->strengthen_resonance_id_ + isNext;
  m_curSoulUpStarIndex = bag->star_resonance_id_ + isNext;
  // This type collects the attributes of all souls and has nothing to do with a resonance, so the
  // texts and the next gains stay empty.
  if (type == EWarSoulAttriType_Max) m_datas = getAllWarSoulAttri();
  if (type == EWarSoulAttriType_StrengthenResonance) TakeStrengthening();
  if (type == EWarSoulAttriType_StarUpResonance) TakeStars();
}

void ResonanceData::TakeNext(const List<Ref<SAttriPair>>& gains) {
  m_nextDatas = gains;
  // The bare values stand at the same positions as the pairs in m_nextDatas.
  for (auto gain : gains) m_addDatas.Add(gain->attri_value_);
}

void ResonanceData::TakeStrengthening() {
  constexpr int level = 2230, all = 2232, reach = 2233, highest = 2234, noMore = 2235, anySoul = 1001;
  auto now = getWarSoulStrengthenResonance(m_curSoulStrengthenIndex);
  // Without a row for the present level nothing is filled in, not even what comes next; TakeStars
  // differs in this.
  if (!now) return;
  m_curLevCount = now->display_level_;
  // The bonuses add up: at level 3 the rows 1, 2 and 3 together make the present sum, while the
  // next row is just the gain on top.
  for (int i = 1; i <= m_curSoulStrengthenIndex; ++i) {
    if (auto row = getWarSoulStrengthenResonance(i)) AddUp(m_datas, row->getStrengthenAttri());
  }
  auto next = getWarSoulStrengthenResonance(m_curSoulStrengthenIndex + 1);
  // At the highest level the sum is already complete, and the lists of the next gains stay empty.
  if (!next) {
    m_curLev = Lang(highest);
    m_des = Lang(noMore);
    return;
  }
  TakeNext(next->getStrengthenAttri());
  m_curLev = Lang(level, {m_curLevCount});
  // The table asks for an inner strengthening level, but the player knows the displayed one. The
  // rows of one fixed soul translate it; if the row doesn't exist, 0 is shown.
  auto wanted = getWarSoulStrengthen(anySoul, next->strengthen_level_);
  m_des = Str(Lang(all), wanted ? wanted->display_level_ : 0, Lang(reach));
}

// A display level is "so many stars of that tier": 52 are five purple ones.
void ResonanceData::TakeStars() {
  constexpr int none = 2236, begin = 2237, all = 2243, reach = 2244, noMore = 2245, level = 2251;
  constexpr int ranks[] = {2246, 2247, 2248, 2249, 2250}, tiers[] = {2238, 2239, 2240, 2241, 2242};
  auto now = getWarSoulStarResonanceOnIndex(m_curSoulUpStarIndex);
  auto next = getWarSoulStarResonanceOnIndex(m_curSoulUpStarIndex + 1);
  // Runs even when no resonance has been reached, so the first gains can be shown before there is
  // a present level.
  if (next) TakeNext(next->getStarAttri());
  auto nameOf = [](const int(&names)[5], int displayLevel) {
    // The last digit picks one of five names; 5 to 9 have none and give an empty text rather than
    // a read past the table.
    return displayLevel % 10 < 5 ? Lang(names[displayLevel % 10]) : Text("");
  };
  m_curLev = now ? Lang(level, {nameOf(ranks, now->display_level_), m_curSoulUpStarIndex}) : Lang(none);
  // What the next level asks for comes first. Without a next level, a present one means that the
  // end is reached, and neither means that nothing has begun.
  m_des = next  ? Str(Lang(all), nameOf(tiers, next->display_level_), next->display_level_ / 10, Lang(reach))
          : now ? Lang(noMore)
                : Lang(begin);
  for (int i = 1; i <= m_curSoulUpStarIndex; ++i) {
    if (auto row = getWarSoulStarResonanceOnIndex(i)) AddUp(m_datas, row->getStarAttri());
  }
}

// --- What wakes a soul.

namespace SoulDataHelp {

// Reaching the limit is enough: 5 of 5 is finished. ChapterCondition replaces this result with a
// stricter one.
Ref<ActiveItemData> GetActiveItemData(int cur, int limit) {
  auto condition = New<ActiveItemData>();
  condition->m_curValue = cur;
  condition->m_limitValue = limit;
  condition->m_finish = cur >= limit;
  return condition;
}

Text SetActiveDesColor(Text des) {
  // The text is wrapped in a color tag and its end; one without content is returned unchanged, so
  // no bare tags are shown.
  return des.IsNone() ? des : Str("[5aff7d]", des, "[-]");
}

namespace {

// The chapter that has to be won; none while the campaign's tables are missing.
Ref<ActiveItemData> ChapterCondition(int field) {
  constexpr int won = 2227;
  auto stages = VNLocalDataManager::GetLocalDataMap<FightFieldDataMap>();
  auto chapters = VNLocalDataManager::GetLocalDataMap<FightFieldChapterDataMap>();
  if (!stages || !chapters) return nullptr;
  int place = game_client_->player_->trank_scene_id_;
  // A negative place is read as a campaign that is won completely. Otherwise the place counts from
  // 1 and the index from 0, and a chapter that isn't found gives 0.
  auto current = place < 0 ? nullptr : chapters->getChapterByIndex(place - 1);
  auto condition = GetActiveItemData(place < 0 ? -1
                                     : current ? current->id
                                               : 0,
                                     stages->getChapterIdById(field));
  // The current chapter isn't won yet, so it must lie beyond the wanted one: for chapter 4, being
  // in 4 is not enough and being in 5 is. A negative value passes whatever is wanted.
  condition->m_finish = condition->m_curValue < 0 || condition->m_curValue > condition->m_limitValue;
  auto chapter = chapters->getChapterById(condition->m_limitValue);
  condition->m_des = Lang(won, {chapter ? chapter->name : Text("")});
  return condition;
}

}  // namespace

List<Ref<ActiveItemData>> GetActiveDataBySoulId(int id, bool& active) {
  auto conditions = List<Ref<ActiveItemData>>::New();
  active = false;
  auto row = getWarSoulActive(id);
  // An unknown soul can't be woken: the list is empty and active stays false.
  if (!row) return conditions;
  // A condition that the row doesn't ask for is left out. Its arguments are still worked out
  // before the call, which is why the text for the quality tests the quality once more.
  auto add = [&](bool isAsked, int cur, int limit, const Text& des) {
    if (!isAsked) return;
    conditions.Add(GetActiveItemData(cur, limit));
    conditions.Last()->m_des = des;
  };
  int quality = row->card_quality_, star = row->card_star_;
  add(row->leader_level_ >= 1, game_client_->player_->player_level_, row->leader_level_,
      Lang(2223, {row->leader_level_}));  // "Reach level {0}"
  // "{0} heroes of rank {1} or higher"
  add(quality >= 1, CountHeroes([=](auto& hero) { return hero.card_official_rank_ >= quality; }),
      row->card_quality_num_,
      quality >= 1 ? Lang(2224, {row->card_quality_num_, QualityName(quality)}) : Text(""));
  add(row->scene_star_all_num_ > 0, getFieldHistoryScore(), row->scene_star_all_num_,
      Lang(2225, {row->scene_star_all_num_}));  // "Win {0} stars in the campaign"
  add(row->card_num_ > 0, CountHeroes([](auto&) { return true; }), row->card_num_,
      Lang(2226, {row->card_num_}));  // "Own {0} heroes"
  if (row->the_sence_ > 0) {
    auto chapter = ChapterCondition(row->the_sence_);
    // Leaves with the conditions found so far and active still false, so the soul doesn't count as
    // ready while the chapter can't be checked.
    if (!chapter) return conditions;
    conditions.Add(chapter);
  }
  add(row->card_star_num_ > 0, CountHeroes([=](auto& hero) { return hero.card_star_level_ >= star; }),
      row->card_star_num_, Lang(3698, {row->card_star_num_, StarName(star)}));  // "{0} heroes with stars..."
  if (row->weapon_level_ > 0) {
    int level = 0, fight = 0;
    std::uint8_t visible = 0, isMax = 0;
    // Fills four results, of which only the level is used. A negative level counts as 0 below.
    getWeaponQualityLevelAttr(level, fight, visible, isMax);
    // "Bring the artifact to level {0}"
    add(true, std::max(level, 0), row->weapon_level_, Lang(3699, {row->weapon_level_}));
  }
  // Ready when no condition is unfinished. A row that asks for nothing therefore passes at once.
  active = conditions.FindIndex([](auto& condition) { return !condition->m_finish; }) < 0;
  // Finished conditions get their color last, when all results, including the chapter's, are
  // settled.
  for (auto condition : conditions) {
    if (condition->m_finish) condition->m_des = SetActiveDesColor(condition->m_des);
  }
  return conditions;
}

Ref<CommonalityData> GetSoulDataByType(EWarSoulAttriType type, int id, bool isLast, int curLv) {
  return New<CommonalityData>(type, id, isLast, curLv);
}
Ref<ResonanceData> GetResonanceDataByType(EWarSoulAttriType type, bool isNextLev) {
  return New<ResonanceData>(type, isNextLev);
}

// Stars are never worth a dot.
void GetRedPointState(Map<int, bool>& souls, Map<int, bool>& actives, bool& isRed) {
  // Fresh maps replace the caller's, so no old entries remain. If the system is closed or the bag
  // isn't there, they stay empty and isRed stays false.
  souls = souls.New();
  actives = actives.New();
  isRed = false;
  if (!PubMethod::CheckSysOpen(ELimitSystemType_WarSoul, true) || !game_client_->war_soul_bag_) return;
  for (auto row : getWarSoulActiveAll()) {
    bool waits = false;
    if (SoulDataHelp::SoulOf(row->id_)) {
      for (auto type : {EWarSoulAttriType_Strengthen, EWarSoulAttriType_Awaken}) {
        // The -1 asks for the soul's own levels. isUp starts as false, because GetCurTypeData may
        // leave it untouched.
        auto step = GetSoulDataByType(type, row->id_, false, -1);
        bool isUp = false;
        step->GetCurTypeData(isUp);
        // One track is enough, provided that the level allows the step and it can be paid.
        waits = waits || (isUp && step->IsAffordable());
      }
      souls.Set(row->id_, waits);
    } else {
      // Only the result in waits matters here; the list of conditions is dropped. Awake souls go
      // into one map and sleeping ones into the other, also when nothing waits.
      GetActiveDataBySoulId(row->id_, waits);
      actives.Set(row->id_, waits);
    }
    isRed = isRed || waits;
  }
}

}  // namespace SoulDataHelp
