/*
 * Turns byte messages about the target activities into stored state and typed events. The type in
 * a message picks an entry of the activities table, the readers fill a TargetActStatData, and the
 * entry's functions convert its targets to the records that the events of that activity take.
 * synActivityStat replaces all that is stored, while singleActivityOperate changes one activity.
 * The reads have to stay in the order of the message's fields, as each one starts where the last
 * ended.
 */
#include "game/native/model/CommerceActivityManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "engine/base/Bytes.h"
#include "game/native/events/RechargeEvents.h"

namespace GameClient {

namespace {

using Unit = TargetActStatData::TargetUnitStat;

// --- A target as the events of its activity bring it.

template <class Stat>
Stat Gift(const Unit& unit) {
  // The gift records share these three field names, so one template fills either of them.
  Stat stat;
  stat.guid_ = unit.guid;
  stat.progress_ = unit.progress;
  stat.stat_ = unit.stat;
  return stat;
}

Ref<SActivityReward> Reward(const Unit& unit, int total) {
  auto reward = New<SActivityReward>();
  reward->item_id_ = unit.guid;
  reward->cur_ = unit.progress;
  reward->state_ = unit.stat;
  reward->total_ = total;
  return reward;
}
Ref<SActivityReward> Consume(const Unit& unit) {
  // The total to reach comes with the message here; a daily reward has a fixed total of 1.
  return Reward(unit, unit.param);
}
Ref<SActivityReward> Daily(const Unit& unit) {
  return Reward(unit, 1);
}

// --- The events of each activity: all targets, one, a reward taken.

struct Activity {
  // Plain function pointers, which lambdas without captures convert to, so the whole table can be
  // constexpr.
  int type;
  void (*tellAll)(const TargetActStatData& state);
  void (*tellOne)(const Unit& unit);
  void (*tellReward)(int id, int type, int guid);
};

// Some events tell the activity's number as well.
template <const auto& event, class... Rest>
void Tell(int id, Rest... rest) {
  // Decided at compile time: an event that can be called with the id in front gets it, and for the
  // others it is dropped.
  if constexpr (std::is_invocable_v<decltype(event), int, Rest...>) {
    event(id, rest...);
  } else {
    event(rest...);
  }
}

template <int type, auto form, const auto& all, const auto& one, const auto& reward>
constexpr Activity Telling = {type,
                              [](const TargetActStatData& state) {
                                // The element type is whatever form returns: records by value for
                                // the gifts, references to SActivityReward for the other two.
                                auto units = List<decltype(form(Unit()))>::New();
                                for (auto [guid, unit] : state.unit_map_) units.Add(form(unit));
                                Tell<all>(state.actID_, type, state.actSate_, state.endTime_, units);
                              },
                              [](const Unit& unit) { one(form(unit)); },
                              [](int id, int, int guid) {
                                // An event that takes a single int is told just the target's guid;
                                // the others also get the activity's id and type.
                                if constexpr (std::is_invocable_v<decltype(reward), int>) {
                                  reward(guid);
                                } else {
                                  reward(id, type, guid);
                                }
                              }};

// A type without an entry here is passed over by both kinds of message. An activity whose targets
// carry further fields needs a branch in ReadUnit as well.
constexpr Activity activities[] = {
    Telling<ActivityType_FortuneGift, Gift<FortuneGiftUnitStat>, ServerEvents::handleSynFortuneGiftStat,
            ServerEvents::handleSynFortuneGiftUnit, ServerEvents::handleFortuneGiftReward>,
    Telling<ActivityType_ConsumeGift, Gift<ConsumeGiftUnitStat>, ServerEvents::handleSynConsumeGiftStat,
            ServerEvents::handleSynConsumeGiftUnit, ServerEvents::handleConsumeGiftReward>,
    Telling<ActivityType_SingleConsume, Consume, ServerEvents::handleSynSingleConsumeStat,
            ServerEvents::handleSynSingleConsumeUnit, ServerEvents::handleSingleConsumeReward>,
    Telling<ActivityType_DailyVip, Daily, ServerEvents::handleSynDailyVipStat,
            ServerEvents::handleSynDailyVipUnit, ServerEvents::handleDailyVipReward>};

const Activity* Find(int type) {
  for (const Activity& activity : activities) {
    if (activity.type == type) return &activity;
  }
  return nullptr;
}

// --- Messages.

Ref<TargetActStatData> NewState(int id, int type) {
  auto state = New<TargetActStatData>();
  state->actID_ = id;
  state->actType_ = type;
  return state;
}

Unit ReadUnit(ByteReader& message, int type) {
  Unit unit;
  unit.guid = message.Read<std::int32_t>();
  unit.progress = message.Read<std::int32_t>();
  unit.stat = message.Read<std::uint8_t>();
  // Only a single consume has this fourth field. Reading it for another type would shift
  // everything after it; there param stays 0.
  if (type == ActivityType_SingleConsume) unit.param = message.Read<std::int32_t>();
  return unit;
}

void ReadState(ByteReader& message, const Activity& activity, TargetActStatData& state) {
  state.actSate_ = message.Read<std::int32_t>();
  state.endTime_ = message.Read<std::int64_t>();
  state.unit_map_.Clear();
  for (int left = message.Read<std::uint8_t>(); left > 0; --left) {
    Unit unit = ReadUnit(message, activity.type);
    // A target with a guid of 0 or less is still read, to reach the next one, but not kept.
    if (unit.guid > 0) state.unit_map_.Add(unit.guid, unit);
  }
  // Told once all targets are in. A newly made state isn't in m_activities yet at this moment; the
  // callers store it afterwards.
  activity.tellAll(state);
}

void ReadChange(ByteReader& message, const Activity& activity, TargetActStatData& state) {
  int what = message.Read<std::uint8_t>();
  if (what == TargetNews::All) return ReadState(message, activity, state);
  // A taken reward is only told on: the stored target keeps its stat until a message brings the
  // target itself.
  if (what == TargetNews::RewardTaken)
    return activity.tellReward(state.actID_, activity.type, message.Read<std::int32_t>());
  if (what != TargetNews::One) return;
  Unit unit = ReadUnit(message, activity.type);
  // A change to a target that the state doesn't have is neither stored nor told.
  if (!state.unit_map_.Contains(unit.guid)) return;
  state.unit_map_.Set(unit.guid, unit);
  activity.tellOne(unit);
}

}  // namespace

void CommerceActivityManager::synActivityStat(ByteReader& message) {
  m_activities.Clear();
  for (int left = message.Read<std::uint8_t>(); left > 0; --left) {
    int type = message.Read<std::int32_t>();
    int id = message.Read<std::int32_t>();
    // Each activity's bytes are cut out by their length, so one that is skipped, or not read to
    // its end, doesn't shift the next.
    ByteReader payload(message.Take(message.Read<std::uint16_t>()));
    const Activity* activity = Find(type);
    if (!activity || payload.Left() == 0) continue;
    auto state = NewState(id, type);
    ReadState(payload, *activity, *state);
    m_activities.Add(type, state);
  }
}

void CommerceActivityManager::singleActivityOperate(ByteReader& message) {
  int type = message.Read<std::int32_t>();
  int id = message.Read<std::int32_t>();
  const Activity* activity = Find(type);
  if (!activity) return;
  auto state = getActStat(type);
  // The first message of a type may be a single change. The new state has no targets, so news of
  // one target has no effect on it until a full state arrives. A known state keeps the id it was
  // made with.
  if (!state) state = NewState(id, type);
  ReadChange(message, *activity, *state);
  m_activities.Set(type, state);
}

}  // namespace GameClient
