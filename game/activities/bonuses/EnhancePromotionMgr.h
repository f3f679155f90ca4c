// The welfare page of days on which growing heroes pays.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

class EnhancePromotionMgr : public NoticePage, public Single<EnhancePromotionMgr> {
 public:
  EnhancePromotionMgr();

  bool HaveReward(ActivityType type) override;  // until its button was used in this run

 private:
  void Draw() override;
  void OnClickGoBtn() override;
  void OnState(std::int32_t open, std::int64_t begin, std::int64_t end, std::int64_t secondsLeft,
               List<std::int32_t> rows);

  List<std::int32_t> m_rows = m_rows.New();  // those that apply; the first one is shown
};
