// Messages of all kinds that share one callback: their kind says what the slots lead to. And those that come
// as JSON texts.
#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CityWarRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/EMacroJsonId.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameResults.h"
#include "abi/SocialRecords.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/net/JsonMessages.h"

using namespace GameClient;

namespace {

// A boxed number, 0 for none, and a boxed text, "" for none.
int NumberAt(Address address) {
  auto boxed = CopyNative<SIntObj>(address);
  return boxed ? boxed->m_data : 0;
}
Text TextAt(Address address) {
  auto boxed = CopyNative<SStrObj>(address);
  return boxed ? boxed->m_data : "";
}

// Slot 0 holds the type, slot 1 the count, and the records start at slot 2. The type catGame with
// a count of 0 is a message of its own: slot 2 then leads to a cat record, not to an event, and
// nothing below runs.
void SceneEvents(const List<Address>& objs) {
  constexpr int first = 2, last = 9;
  int type = NumberAt(objs[0]), count = NumberAt(objs[1]);
  if (type == catGame && count == 0) {
    auto info = CopyNative<tuhaoCatInfoAttr>(objs[first]);
    return ServerEvents::HandleGetTuHaoCatData(info->type, info);
  }
  auto events = List<Ref<SEventData>>::New();
  // The loop ends after count records or at slot 9, whichever comes first: a count of 3 reads
  // slots 2, 3 and 4, a count of 20 still reads only the eight slots 2 to 9.
  for (int i = first; i <= last && i - first < count; ++i) {
    // An empty slot is passed over but still uses up one of the count, so the list can be shorter
    // than count.
    if (objs[i]) events.Add(CopyNative<SEventData>(objs[i]));
  }
  // A negative type skips only this event; the list goes out below in any case, even when it is
  // empty.
  if (type >= 0) ServerEvents::handleNewSceneEvent(type);
  ServerEvents::handleAllSceneEvent(events);
}

// Slot 0 holds a number for the event and slot 1 the count of ranks; from slot 2 on, each rank
// takes two slots, its name and then its value.
void PrayLotsRanks(const List<Address>& objs) {
  auto ranks = List<Ref<SPrayLotsRankInfo>>::New();
  int count = NumberAt(objs[1]);
  for (int i = 0; i < count; ++i) {
    auto rank = New<SPrayLotsRankInfo>();
    // The index isn't sent: it is the place in the message, counted from 0, so the order of the
    // slots is the ranking.
    rank->m_RankIdx = i;
    // For i = 1 the name is in slot 4 and the value in slot 5.
    rank->m_PlayerName = TextAt(objs[2 + 2 * i]);
    rank->m_RankValue = NumberAt(objs[3 + 2 * i]);
    ranks.Add(rank);
  }
  ServerEvents::handlePrayLotsRankInfo(NumberAt(objs[0]), ranks);
}

}  // namespace

namespace GameClientAdapter {

// The kind alone decides which slots are read and how; obj_count serves only to drop a message
// whose count is negative. A kind without a case here does nothing.
void HandleCommonMessageCmd(int msg, int obj_count, List<Address> objs) {
  using namespace ServerEvents;
  if (obj_count < 0) return;
  auto slot = [&](int index) { return NumberAt(objs[index]); };
  switch (msg) {
    case EDll2CS_RefreshLumoAward:
      return handleRefreshLumoVipUI(slot(0), slot(1));
    case EDll2CS_ChallegeShow:
      return handleShowChallegeUI();
    case EDll2CS_GetAllSceneEvent:
      return SceneEvents(objs);
    case EDll2CS_SceneEventNewAdd:
      return handleNewSceneEventNum(slot(0));
    case EDll2CS_SceneGameResult:
      return handleSceneGameResult(slot(0), slot(1), slot(2));
    case EDll2CS_RefreshWeaponAttr:
      return handleSpecialWeaponAttr(slot(0), slot(1), slot(2));
    case EDll2CS_RefreshPrayLots:
      return handlePrayLotsMessage(slot(0), slot(1), slot(2), slot(3), slot(4));
    case EDll2CS_RefreshPrayLotsRank:
      return PrayLotsRanks(objs);
    case EDll2CS_GetPrayLotsInfo:
      // The third number becomes a flag, and only 1 means true: 0 and 2 both give false.
      return handlePrayLotsActivityInfo(slot(0), slot(1), slot(2) == 1);
  }
}

// --- JSON texts, named by an id.

void handleMacroJsonResp(Text id, Text str) {
  // An id that isn't a member of the enum throws here, before the processor sees the text.
  auto known = ParseEnum<EMacroJsonId>(id);
  if (!known) Throw(Str("can't find id=", id).String());
  MacroProtocolProcessor::handleMacroJsonResp(*known, str);
}
void handleClientOnlyJsonResp(Text id, Text str) {
  // These ids belong to another enum and go to another processor, so an id has to come in through
  // the matching one of the two methods.
  auto known = ParseEnum<EClientOnlyJsonId>(id);
  if (!known) Throw(Str("can't find id=", id).String());
  ClientOnlyProtocolProcessor::handleClientOnlyJsonResp(*known, str);
}

// The answers about the family war from here on are parsed into their record and handed straight
// to the event of the same name; the client keeps nothing of them itself.
void handleFamWarSimpleInfoResp(Text str) {
  ServerEvents::handleFamWarSimpleInfoResp(FromJson<PFamWarSimpleInfo>(str));
}
void handleFamWarOtherTeamResp(Text str) {
  ServerEvents::handleFamWarOtherTeamResp(FromJson<PFamWarLineup>(str));
}
void handleFamWarInspireResp(Text str) {
  ServerEvents::handleFamWarInspireResp(FromJson<PFamWarInspireInfo>(str));
}
void handleFamWarCityBaltleInfoResp(Text str) {
  ServerEvents::handleFamWarCityBaltleInfoResp(FromJson<PFamWarCityId>(str));
}
void handleFamWarPlayerListInfoResp(Text str) {
  ServerEvents::handleFamWarPlayerListInfoResp(FromJson<PFamWarMeritPointDetailList>(str));
}
void handleFamWarSetChairmanResp(Text str) {
  // The answer brings the same kind of record as the player list above, so receivers can show it
  // the same way.
  ServerEvents::handleFamWarSetChairmanResp(FromJson<PFamWarMeritPointDetailList>(str));
}

}  // namespace GameClientAdapter
