/*
 * Shows the dates of the shop discount and leads to the shops. Whether it is open comes straight
 * from the core, but the dates and the time left come only with the answer to the command that
 * Enter sends. SetDate turns them into one text, and Draw writes it after the base class has drawn
 * the rest.
 */
#include "game/activities/discounts/ZedideruDuvadSysUI.h"

#include "abi/ActivityEnums.h"
#include "engine/ui/Label.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"

using namespace GameClient;

namespace {
const WelfareTab shopsTab({ActivityType_ShopDiscount}, &ZedideruDuvadSysUI::GetInstance);
constexpr char shopsSeen[] = "ShopDiscountSeen";
}  // namespace

ZedideruDuvadSysUI::ZedideruDuvadSysUI() : NoticePage(3104, "ZedideruDuvad/ZedideruDuvadPrefab") {
  On(ServerEvents::handleShopDiscountTimeInfo, &ZedideruDuvadSysUI::SetDate);
}

bool ZedideruDuvadSysUI::Opened(ActivityType) {
  return getShopDiscountStat() > 0;
}
bool ZedideruDuvadSysUI::HaveReward(ActivityType type) {
  // The mark is stored with the day, so it no longer matches on the next one and the page is news
  // again.
  return Opened(type) && !Seen::Has(shopsSeen, Seen::Today());
}

void ZedideruDuvadSysUI::Enter(ActivityType type) {
  VornCore::HandleGMCmd("shopdiscount_time");
  Seen::Note(shopsSeen, Seen::Today());
  NoticePage::Enter(type);
}

// The dates are told as "2026.3.4.0": year, month, day and hour.
void ZedideruDuvadSysUI::SetDate(Text begin, Text end, std::int64_t secondsLeft) {
  constexpr int parts = 4;
  auto from = begin.Split("."), to = end.Split(".");
  // Index 3 is read below, so a date with fewer parts leaves the text empty. "2026.3.4.0" and
  // "2026.3.9.12" become "3/4 0:00 to 3/9 12:00", without the year.
  bool isWhole = from.Count() >= parts && to.Count() >= parts;
  // "{0}/{1} {2}:00 to {3}/{4} {5}:00"
  m_dates = isWhole ? Lang(3104, {from[1], from[2], from[3], to[1], to[2], to[3]}) : Text("");
  TakeTimes(true, 0, 0, secondsLeft);
}

void ZedideruDuvadSysUI::OnClickGoBtn() {
  GoFromWelfare(List<ELimitSystemType>{ELimitSystemType_ShopCommon});
}
void ZedideruDuvadSysUI::Draw() {
  NoticePage::Draw();
  Widgets::SetText(m_root, "Label_TimeBeginEnd", m_dates);
}
