/*
 * Binds the message names of the war across servers to handlers that are mostly inherited, so both
 * wars share one way of taking in data. Just the ranking of inspirers has a record type of its
 * own, and it is passed straight to the system.
 */
#include "game/family/citywar/crossserver/FamCrossBigWarMsgHandler.h"

#include "abi/CityWarRecords.h"
#include "game/family/citywar/crossserver/FamCrossBigWarSys.h"

void FamCrossBigWarMsgHandler::InitHandle() {
  using Me = FamCrossBigWarMsgHandler;
  On("PSC_FamCrossWar_AllSimpleInfo_Resp", &Me::HandleFamWarSimpleInfoResp);
  On("PSC_FamCrossWar_Stage_Sync", &Me::HandleFamilyBigWarStageSyncResp);
  On("PSC_FamCrossWar_CityInfo_Sync", &Me::HandleFamWarCityInfoSync);
  On("PSC_FamCrossWar_DeclareWar_Resp", &Me::HandleFamWarDeclareWarResp);
  On("PSC_FamCrossWar_AllMyUsedCard_Resp", &Me::HandleFamWarAllMyUsedCardResp);
  On("PSC_FamCrossWar_SetTeam_Resp", &Me::HandleFamWarSetTeamResp);
  On("PSC_FamCrossWar_OtherTeam_Resp", &Me::HandleFamWarOtherTeamResp);
  On("PSC_FamCrossWar_InspireInfo_Sync", &Me::InspireInfoSync);
  On("PSC_FamCrossWar_InspireInfo_Resp", &Me::HandleFamWarInspireResp);
  // The handler's name is overloaded. The typed pointer selects the version that takes this war's
  // list, which On could not work out from the bare name.
  void (Me::*ranking)(Ref<PFamCrossWar_InspireRankList>) = &Me::HandleFamWarInspireRankResp;
  On("PSC_FamCrossWar_InspireRank_Resp", ranking);
  // Inspiring a town and inspiring everyone arrive under two names but are handled alike.
  On("PSC_FamCrossWar_InspireEveryoneInfo_Sync", &Me::InspireInfoSync);
  On("PSC_FamCrossWar_CityBattle_Resp", &Me::HandleFamWarCityBaltleInfoResp);
  On("PSC_FamCrossWar_BattleInfo_Resp", &Me::HandleFamWarBattleInfoResp);
  On("PSC_FamCrossWar_CityBattle_Sync", &Me::HandleFamWarCityBattleSync);
  On("PSC_FamCrossWar_MyCity_Sync", &Me::HandleFamWarMyCitySync);
  On("ECID_NoRecord", &Me::HandleFamWarNoRecordResp);
}

Ref<FamCrossBigWarSys> FamCrossBigWarMsgHandler::CrossSys() const {
  // Null if the handler was built for another system, hence the check in the caller.
  return m_famWarSys.As<FamCrossBigWarSys>();
}

void FamCrossBigWarMsgHandler::HandleFamWarInspireRankResp(Ref<PFamCrossWar_InspireRankList> list) {
  if (auto sys = CrossSys()) sys->RefreshWeekRank(list);
}
