/*
 * Holds the times of one run, which TakeTimes sets together, and shows them. Opened compares the
 * end with the clock, while the countdown runs from the seconds handed over.
 */
#include "game/activities/hub/NoticePage.h"

#include "abi/ActivityRecords.h"
#include "engine/base/DateTime.h"
#include "engine/ui/Sprite.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/Seen.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using namespace VNCommonFunc;

NoticePage::NoticePage(int period, const char* tree) : WelfarePage(tree), m_period(period) {}

bool NoticePage::Opened(ActivityType) {
  return m_isOpen && getDateSec() < static_cast<double>(m_end);
}

void NoticePage::TakeTimes(bool isOpen, std::int64_t begin, std::int64_t end, std::int64_t secondsLeft) {
  m_isOpen = isOpen;
  m_begin = begin;
  m_end = end;
  m_timeLeft.Start(static_cast<double>(secondsLeft));
}

bool NoticePage::WasSeen(const Text& key) const {
  // The day of m_begin is part of the mark, so SetSeen and WasSeen agree only while the begin
  // stays on the same day. Ask after TakeTimes: until then m_begin is 0.
  return Seen::Has(key, Seen::DayOf(m_begin));
}
void NoticePage::SetSeen(const Text& key) const {
  Seen::Note(key, Seen::DayOf(m_begin));
}

void NoticePage::Build() {
  // A tree may do without this button, as it may without the picture in Draw.
  if (auto button = m_root->Find("Button_Go"))
    AddBtnMsg(button, {this, [this](Ref<GameObject>) { OnClickGoBtn(); }});
}

void NoticePage::Draw() {
  ShowIndexTexts("Label_Title", "Label_Description");
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(m_type);
  auto picture = GetComponentByName<Sprite>(m_root, "Sprite_Picture");
  if (row && picture) picture->SetSpriteName(row->icon_);
  // The six values go in as month, day and hour of the begin, then of the end; the text of
  // m_period must take them in that order.
  DateTime begin = getDateTime(static_cast<double>(m_begin)), end = getDateTime(static_cast<double>(m_end));
  Widgets::SetText(
      m_root, "Label_TimeBeginEnd",
      Lang(m_period, {begin.Month(), begin.Day(), begin.Hour(), end.Month(), end.Day(), end.Hour()}));
}

void NoticePage::ShowTime() {
  Widgets::SetText(m_root, "Label_TimeCountDown", PubMethod::TimeLeft(SecondsLeft()));
}
