/*
 * Turns JSON messages into events for the rest of the game. A macro message's id picks a row of
 * the table, whose parser makes the record that becomes the event's one argument. The two stage
 * messages also leave their record in game_client_, for code that asks later instead of listening.
 * Client-only messages bypass the table: one sets a flag of VornCore, another sends an event
 * without arguments.
 */
#include "game/net/JsonMessages.h"

#include "abi/CityWarRecords.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

namespace {

// Gives the parsers of all record types one signature, so that a plain function pointer to any of
// them fits into the table.
template <class T>
Ref<Record> Parse(Text str) {
  return FromJson<T>(str);
}

// How one id is handled. Without a parser the event still goes out, but with no arguments, so its
// listeners must not read a first one.
struct Message {
  Ref<Record> (*parse)(Text str);  // none: the text doesn't matter
  const char* event = nullptr;     // none: its own name
};

// Built at the first call and then kept, so it doesn't depend on the order in which globals are
// set up. A new message needs a row here to be heard of.
const Map<EMacroJsonId, Message>& Messages() {
  static const Map<EMacroJsonId, Message> messages = {
      {EMacroJsonId::PSC_FamWar_SimpleCityInfo_Sync, {&Parse<PFamWarSimpleInfoOne>, "SimpleCityInfo_Sync"}},
      {EMacroJsonId::PSC_FamWar_CityInfo_Sync, {&Parse<PFamWarDetailedInfo>}},
      {EMacroJsonId::PSC_FamWar_DeclareWar_Resp, {&Parse<PFamDeclareWarRet>}},
      {EMacroJsonId::PSC_FamWar_InspireInfo_Sync, {&Parse<PFamWarInspireInfo>, "InspireInfo_Sync"}},
      {EMacroJsonId::PSC_FamWar_CityBattle_Sync, {&Parse<PFamWarFamilyBattle>}},
      {EMacroJsonId::PSC_FamWar_Stage_Sync, {&Parse<PBroadcastFamWarStage>, "FamilyBigWarStageSync"}},
      {EMacroJsonId::PSC_FamWar_RewardInfo_Resp, {&Parse<PFamRewardInfo>}},
      {EMacroJsonId::PSC_FamWar_MyCity_Sync, {&Parse<PFamMyCityList>}},
      {EMacroJsonId::PSC_FamWar_BattleInfo_Resp, {&Parse<PFamWarCityBattleSimpleInfoList>}},
      {EMacroJsonId::PSC_FamWar_GetReward_Resp, {&Parse<PFamRewardInfo>}},
      {EMacroJsonId::PSC_FamWar_MeritPoint_Sync, {&Parse<PFamMeritPoint>}},
      {EMacroJsonId::PSC_FamWar_AllMyUsedCard_Resp, {&Parse<PAllMyUsedCard>}},
      {EMacroJsonId::PSC_FamWar_BroadcastSetChairman, {&Parse<PFamBroadcastChairman>}},
      {EMacroJsonId::PCS_FamWar_FamilyInspireRank_Resp, {&Parse<PFamwarFamilyInspireRank>}},
      {EMacroJsonId::PSC_FamWar_Meet_Resp, {&Parse<PFamwarMeetDataList>}},
      {EMacroJsonId::PSC_FamWar_Meet_Probability_Resp, {&Parse<PFamwarMeetProbList>}},
      {EMacroJsonId::PSC_FamWar_SettleTopList_Resp, {&Parse<FamwarCityTopAll>}},
      {EMacroJsonId::PSC_NewTop_Resp, {&Parse<PNewTopListResp>}},
      {EMacroJsonId::PSC_FamCrossWar_AllSimpleInfo_Resp, {&Parse<PFamWarSimpleInfo>}},
      {EMacroJsonId::PSC_FamCrossWar_SimpleCityInfo_Sync, {&Parse<PFamWarSimpleInfoOne>}},
      {EMacroJsonId::PSC_FamCrossWar_CityInfo_Sync, {&Parse<PFamWarDetailedInfo>}},
      {EMacroJsonId::PSC_FamCrossWar_CityInfo_Resp, {&Parse<PFamWarCityId>}},
      {EMacroJsonId::PSC_FamCrossWar_DeclareWar_Resp, {&Parse<PFamDeclareWarRet>}},
      {EMacroJsonId::PSC_FamCrossWar_MyUsedCard_Resp, {&Parse<PMyUsedCard>}},
      {EMacroJsonId::PSC_FamCrossWar_SetTeam_Resp, {nullptr}},
      {EMacroJsonId::PSC_FamCrossWar_OtherTeam_Resp, {&Parse<PFamWarLineup>}},
      {EMacroJsonId::PSC_FamCrossWar_InspireInfo_Sync, {&Parse<PFamWarInspireInfo>}},
      {EMacroJsonId::PSC_FamCrossWar_InspireEveryoneInfo_Sync, {&Parse<PFamWarInspireInfo>}},
      {EMacroJsonId::PSC_FamCrossWar_InspireInfo_Resp, {&Parse<PFamWarInspireInfo>}},
      {EMacroJsonId::PSC_FamCrossWar_Inspire_Resp, {&Parse<PFamWarInspireInfo>}},
      {EMacroJsonId::PSC_FamCrossWar_CityBattle_Sync, {&Parse<PFamWarFamilyBattle>}},
      {EMacroJsonId::PSC_FamCrossWar_CityBattle_Resp, {&Parse<PFamWarCityId>}},
      {EMacroJsonId::PSC_FamCrossWar_Stage_Sync, {&Parse<PBroadcastFamWarStage>}},
      {EMacroJsonId::PSC_FamCrossWar_MyCity_Sync, {&Parse<PFamMyCityList>}},
      {EMacroJsonId::PSC_FamCrossWar_MyCity_Resp, {nullptr}},
      {EMacroJsonId::PSC_FamCrossWar_BattleInfo_Resp, {&Parse<PFamWarCityBattleSimpleInfoList>}},
      {EMacroJsonId::PSC_FamCrossWar_MeritPoint_Sync, {&Parse<PFamMeritPoint>}},
      {EMacroJsonId::PSC_FamCrossWar_AllMyUsedCard_Resp, {&Parse<PAllMyUsedCard>}},
      {EMacroJsonId::PSC_FamCrossWar_InspireRank_Resp, {&Parse<PFamCrossWar_InspireRankList>}},
  };
  return messages;
}

void Send(Text event, Values arguments) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(FromServerData::CreateFromServerEvent(event, arguments));
}

}  // namespace

void MacroProtocolProcessor::handleMacroJsonResp(EMacroJsonId id, Text str) {
  // An id without a row is dropped: its text isn't parsed and no event is sent.
  if (!Messages().Contains(id)) return;
  Message message = Messages()[id];
  Values arguments = Values::New();
  if (message.parse) {
    Ref<Record> record = message.parse(str);
    arguments.Add(record);
    // The war's present stage, which many look up.
    if (id == EMacroJsonId::PSC_FamWar_Stage_Sync) {
      // The state kept is the very record that the event carries, so a listener that changes it
      // changes what others look up.
      GameClient::game_client_->famBigWarState = Cast<PBroadcastFamWarStage>(record);
    }
    if (id == EMacroJsonId::PSC_FamCrossWar_Stage_Sync) {
      // Here a copy is kept, apart from the event's record.
      GameClient::game_client_->famCrossWarState = CopyRecord(Cast<PBroadcastFamWarStage>(record));
    }
  }
  // Sent last, so that a listener who looks up the stage already finds the new one.
  // PSC_FamWar_Stage_Sync goes out as FamilyBigWarStageSync, while PSC_FamCrossWar_Stage_Sync has
  // no event in its row and goes out under its own name.
  Send(message.event ? Text(message.event) : NameOf(id), arguments);
}

// Acts on two ids and ignores the others.
void ClientOnlyProtocolProcessor::handleClientOnlyJsonResp(EClientOnlyJsonId id, Text str) {
  if (id == EClientOnlyJsonId::ECID_InitFightField) {
    // Set anew by each such message, to false as well, so that nothing stays from an earlier
    // field. No event follows.
    VornCore::InverseTeamPosition = FromJson<FightFieldInitParams>(str)->InversePosition > 0;
  }
  if (id == EClientOnlyJsonId::ECID_NoRecord) Send(NameOf(id), Values::New());
}
