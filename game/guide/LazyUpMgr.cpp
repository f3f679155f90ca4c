/*
 * Collects growth events on a timer or on request, and leads the player through them page by page.
 * The event list and the list of seen pages belong together: the second holds indexes into the
 * first, so the events aren't collected anew while the window is open. Closing after every page
 * was seen empties the list, and only then does the timer search again.
 */
#include "game/guide/LazyUpMgr.h"

#include "abi/ActivityEnums.h"
#include "engine/scene/Clock.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/guide/LazyUpConfigMap.h"
#include "game/guide/LazyUpEventUI.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// Where the player does something about it.
constexpr std::pair<ELazyUpEvent, ELimitSystemType> targets[] = {
    {ELazyUpEvent::NewCard, ELimitSystemType_CardSystem},
    {ELazyUpEvent::LeaderStar, ELimitSystemType_StarImage},
    {ELazyUpEvent::General, ELimitSystemType_GeneralSystem},
    {ELazyUpEvent::Schedule, ELimitSystemType_Schedule},
    {ELazyUpEvent::MineSys, ELimitSystemType_Mine},
    {ELazyUpEvent::PlayerSoul, ELimitSystemType_WarSoul},
    {ELazyUpEvent::FieldMapRandonEvent, ELimitSystemType_FieldNormal}};

// Of several heroes, to the first in their order.
void GoToHero(ELazyUpEvent event) {
  auto heroes = LazyUpChecker::GetEventCards(event);
  if (!heroes || !heroes.Count()) return;
  // Strengths may have changed since the collection, so the heroes are sorted again before the
  // first is taken.
  LazyUpChecker::SortCard(heroes, false);
  bool isSkill = event == ELazyUpEvent::CardSkill;
  auto page = isSkill ? CardInfoSysType::Skill : CardInfoSysType::Prop;
  Toast(PubMethod::ChangeSysCheckOpen(isSkill ? ELimitSystemType_SkillLevelUp : ELimitSystemType_CardSystem,
                                      New<CardInfoSysPara>(true, heroes[0], ToInt(page))));
}

}  // namespace

void LazyUpMgr::UpdateSys(double) {
  constexpr double REFRESHTIME = 30;
  m_time += Clock::Delta();
  if (m_time < REFRESHTIME) return;
  m_time = 0;
  // Waiting events are kept as they are; listeners are told only when an empty list becomes
  // filled.
  if (m_lazyUpEvents.Count() > 0) return;
  CheckLazyUpEvent();
  if (m_lazyUpEvents.Count() > 0) Changes::Tell();
}

void LazyUpMgr::CheckLazyUpEvent() {
  // A list of seen pages means that the window is open, and a new collection would shift what its
  // indexes point to.
  if (!m_indexHasShow && LazyUpHasOpen()) LazyUpChecker::GetLazyUpEvents(m_lazyUpEvents);
}

bool LazyUpMgr::LazyUpHasOpen() const {
  return !NewSysOpenDialog::CheckOpen(ELimitSystemType_LazyUp);
}

bool LazyUpMgr::NeedShow() {
  // Collects at once, without waiting for the timer, so events already dealt with drop out here.
  CheckLazyUpEvent();
  return m_lazyUpEvents.Count() > 0 && LazyUpHasOpen();
}

// --- The window.

bool LazyUpMgr::Show() {
  int count = m_lazyUpEvents.Count();
  if (!count) return false;
  if (!m_lazyUpEventUI) m_lazyUpEventUI = New<LazyUpEventUI>(Ref<LazyUpMgr>(this));
  m_lazyUpEventUI->EnableArrows(count > 1);
  // Must exist before RefreshData, which does nothing without it.
  m_indexHasShow = List<int>::New();
  RefreshData(0);
  return true;
}

void LazyUpMgr::RefreshData(int index) {
  if (!m_indexHasShow || index < 0 || index >= m_lazyUpEvents.Count()) return;
  m_curShowIndex = index;
  // Marked as seen before its row is looked up, so an event without a row doesn't keep the list
  // from being emptied.
  if (!m_indexHasShow.Contains(index)) m_indexHasShow.Add(index);
  auto table = VNLocalDataManager::GetLocalDataMap<LazyUpConfigMap>();
  auto row = table ? table->GetDataByEventType(m_lazyUpEvents[index]) : nullptr;
  if (!row) return;
  m_lazyUpEventUI->Show(row);
}

void LazyUpMgr::Turn(int by) {
  int count = m_lazyUpEvents.Count();
  // Adding count keeps the sum from going negative: from page 0 of 3, one step left gives (0 - 1 +
  // 3) % 3 = 2.
  if (count > 0) RefreshData((m_curShowIndex + by + count) % count);
}

void LazyUpMgr::DoLazyUpEvent(ELazyUpEvent eventType) {
  Hide();
  for (auto [event, system] : targets) {
    if (event != eventType) continue;
    GoTo(system);
    return;
  }
  // Events numbered below LeaderStar that have no entry in targets concern heroes.
  if (eventType < ELazyUpEvent::LeaderStar) GoToHero(eventType);
}

void LazyUpMgr::CloseLazyUpEvent() {
  // Compared before DestoryRes drops the seen pages. If some are unseen, the events stay and can
  // be shown again.
  if (m_indexHasShow && m_indexHasShow.Count() == m_lazyUpEvents.Count()) {
    m_lazyUpEvents.Clear();
    Changes::Tell();
  }
  DestoryRes();
}

// Keeps the window object for the next Show, and the events too; only the record of seen pages is
// lost.
void LazyUpMgr::Hide() {
  if (m_lazyUpEventUI) m_lazyUpEventUI->Hide();
  m_indexHasShow = nullptr;
}

void LazyUpMgr::DestoryRes() {
  if (m_lazyUpEventUI) m_lazyUpEventUI->Destory();
  m_lazyUpEventUI = nullptr;
  m_indexHasShow = nullptr;
}

void LazyUpMgr::ResetFinish() {
  GuideSys::ExcuteNextGuide();
}
