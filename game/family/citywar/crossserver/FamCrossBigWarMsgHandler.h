// Hears what the server tells of the war across servers, under names of its own.
#pragma once

#include "game/family/citywar/FamilyBigWarMsgHandler.h"

class FamCrossBigWarSys;

class FamCrossBigWarMsgHandler : public FamilyBigWarMsgHandler {
 public:
  using FamilyBigWarMsgHandler::FamilyBigWarMsgHandler;
  using FamilyBigWarMsgHandler::HandleFamWarInspireRankResp;

  void HandleFamWarInspireRankResp(Ref<PFamCrossWar_InspireRankList> list);

 protected:
  void InitHandle() override;

 private:
  Ref<FamCrossBigWarSys> CrossSys() const;
};
