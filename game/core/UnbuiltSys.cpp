/*
 * Logs the entry into an unfinished system and, 0.1 seconds later, requests a switch away from it,
 * so that this entry has returned by then.
 */
#include "game/core/UnbuiltSys.h"

#include "game/core/StillToCome.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"

void UnbuiltSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  StillToCome(Str(m_subSysType, " system"));
  // The lobby is where the way back leads, so it requests no further switch.
  if (m_subSysType == ESubSys::LOBBY) return;
  TimerHelper::SetTimer(
      {this,
       [] {
         Value back = New<ChangeSysPara>(false, ESubSys::NONESYS);
         VornCore::GetIntance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::ChangeSys, back));
       }},
      0.1f);
}
