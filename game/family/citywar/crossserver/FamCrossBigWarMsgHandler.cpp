#include "game/family/citywar/crossserver/FamCrossBigWarMsgHandler.h"

#include "abi/CityWarRecords.h"
#include "game/family/citywar/crossserver/FamCrossBigWarSys.h"

void FamCrossBigWarMsgHandler::InitHandle() {
  using Me = FamCrossBigWarMsgHandler;
  Handle("PSC_FamCrossWar_AllSimpleInfo_Resp", &Me::HandleFamWarSimpleInfoResp);
  Handle("PSC_FamCrossWar_Stage_Sync", &Me::HandleFamilyBigWarStageSyncResp);
  Handle("PSC_FamCrossWar_CityInfo_Sync", &Me::HandleFamWarCityInfoSync);
  Handle("PSC_FamCrossWar_DeclareWar_Resp", &Me::HandleFamWarDeclareWarResp);
  Handle("PSC_FamCrossWar_AllMyUsedCard_Resp", &Me::HandleFamWarAllMyUsedCardResp);
  Handle("PSC_FamCrossWar_SetTeam_Resp", &Me::HandleFamWarSetTeamResp);
  Handle("PSC_FamCrossWar_OtherTeam_Resp", &Me::HandleFamWarOtherTeamResp);
  Handle("PSC_FamCrossWar_InspireInfo_Sync", &Me::InspireInfoSync);
  Handle("PSC_FamCrossWar_InspireInfo_Resp", &Me::HandleFamWarInspireResp);
  void (Me::*ranking)(Ref<PFamCrossWar_InspireRankList>) = &Me::HandleFamWarInspireRankResp;
  Handle("PSC_FamCrossWar_InspireRank_Resp", ranking);
  Handle("PSC_FamCrossWar_InspireEveryoneInfo_Sync", &Me::InspireInfoSync);
  Handle("PSC_FamCrossWar_CityBattle_Resp", &Me::HandleFamWarCityBaltleInfoResp);
  Handle("PSC_FamCrossWar_BattleInfo_Resp", &Me::HandleFamWarBattleInfoResp);
  Handle("PSC_FamCrossWar_CityBattle_Sync", &Me::HandleFamWarCityBattleSync);
  Handle("PSC_FamCrossWar_MyCity_Sync", &Me::HandleFamWarMyCitySync);
  Handle("ECID_NoRecord", &Me::HandleFamWarNoRecordResp);
}

Ref<FamCrossBigWarSys> FamCrossBigWarMsgHandler::CrossSys() const {
  return m_famWarSys.As<FamCrossBigWarSys>();
}

void FamCrossBigWarMsgHandler::HandleFamWarInspireRankResp(Ref<PFamCrossWar_InspireRankList> list) {
  if (auto sys = CrossSys()) sys->RefreshWeekRank(list);
}
