/*
 * Shows a welfare page whose icons come from a row of the promotion table that the server names.
 * The state event brings the times and the row numbers, and Draw looks up the first of them. The
 * seen mark is set by the button and not on entering, so the hint stays until the player follows
 * it.
 */
#include "game/activities/bonuses/EnhancePromotionMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "engine/ui/Sprite.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/ESubSys.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab promotionTab({ActivityType_EnhancePromotion}, &EnhancePromotionMgr::GetInstance,
                              WelfareTab::HubOnly);

constexpr const char* used = "enhancePromotion";

}  // namespace

EnhancePromotionMgr::EnhancePromotionMgr() : NoticePage(3367, "EnhancePromotionSys/EnhancePromotion") {
  On(ServerEvents::handleEnhancePromotion, &EnhancePromotionMgr::OnState);
  VornCore::HandleGMCmd("getEnhancePromotionState");
}

bool EnhancePromotionMgr::HaveReward(ActivityType) {
  return IsOpen() && !WasSeen(used);
}

void EnhancePromotionMgr::Draw() {
  NoticePage::Draw();
  // An empty list must be caught before its first number is read. With no number, or one that the
  // table lacks, the icons stay as they were.
  auto row = m_rows.Count() ? getEnhancePromotionDatas().Find(m_rows[0]) : nullptr;
  if (!row) return;
  GetComponentByName<Sprite>(m_root, "Sprite_TitleIcon")->SetSpriteName(row->c_headIcon_);
  auto child = GetComponentByName<Sprite>(m_root, "Sprite_childIcon");
  // The child icon is switched on here, so it is seen only once a row was found.
  child->Owner()->SetActive(true);
  child->SetSpriteName(RemoveBlankChar(row->c_childIcon_));
}

void EnhancePromotionMgr::OnClickGoBtn() {
  constexpr int leading = 1;
  SetSeen(used);
  // The target comes from row 1, whichever rows apply at present.
  auto row = getEnhancePromotionDatas().Find(leading);
  auto system = row ? ParseEnum<ESubSys>(row->c_jumpSys_.View(), true) : std::nullopt;
  // A missing row or a name that is no ESubSys falls back to CommonSys, so the button goes
  // somewhere in either case.
  GoTo(New<ChangeSysPara>(true, system.value_or(ESubSys::CommonSys)));
  WelfareSysManager::GetInstance()->hide();
}

void EnhancePromotionMgr::OnState(std::int32_t open, std::int64_t begin, std::int64_t end,
                                  std::int64_t secondsLeft, List<std::int32_t> rows) {
  m_rows = rows;
  // Only 1 means open; any other number closes the page.
  TakeTimes(open == 1, begin, end, secondsLeft);
}
