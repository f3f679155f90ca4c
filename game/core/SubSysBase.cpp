/*
 * Carries a system through a visit: PrepareSys loads its bundles and reports back, EnterSys sets
 * the clock and registers for server events, UpdateSys keeps the frame times, and ExitSys undoes
 * the registration and releases assets. The handler table lives from RegisterHandler to
 * UnRegisterHandler.
 */
#include "game/core/SubSysBase.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"
#include "game/resources/AssetBundlePoolMgr.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Templates.h"

namespace {
constexpr int updatesBetweenMemoryChecks = 1000;
// 330 times 1024 times 1024 bytes.
constexpr std::int64_t memoryMax = 346030080;
}  // namespace

void SubSysBase::PrepareSys(Callback<bool> finsihCall) {
  m_finsihCal = finsihCall;
  Ref<VornCore> core = VornCore::GetInstance();
  core->GetResourceMgr()->ClearResources(true);
  core->GetAssetBundlePoolMgr()->ABLoadingByESubSys(m_subSysType, {this, &SubSysBase::FinishPrepare});
}

// The pool may report more than once; the first report counts.
void SubSysBase::FinishPrepare(bool success) {
  // The member is emptied before the call, because the callback may start another PrepareSys on
  // this system, whose new callback must not be wiped out.
  std::exchange(m_finsihCal, nullptr)(success);
}

void SubSysBase::EnterSys(double time, Ref<ChangeSysPara>) {
  // Both are set, so the first update measures its delta from the moment of entering and not from
  // the last visit.
  m_enterTime = m_stateTime = time;
  Clock::SetTimeScale(1);
  RegisterHandler();
}

void SubSysBase::UpdateSys(double time) {
  m_deltaTime = time - m_stateTime;
  m_stateTime = time;
  // The test sees the value before the increment: 0 to 1000 return, 1001 goes on, so the check
  // comes with every 1002nd update. EnterSys doesn't reset the counter, so it runs on over visits.
  if (m_ClearRegisterTime++ <= updatesBetweenMemoryChecks) return;
  m_ClearRegisterTime = 0;
  if (Assets::AllocatedBytes() > memoryMax) PubMethod::DeleteResourcePathRegister_UITimingClear();
}

void SubSysBase::LateUpdateSys(double) {}
void SubSysBase::OnApplicationPause(bool) {}

void SubSysBase::ExitSys() {
  UnRegisterHandler();
  Assets::ReleaseUnused();
  VornCore::GetInstance()->GetAssetBundlePoolMgr()->ClearAssetBundleByPath(m_subSysType);
}

void SubSysBase::RegisterHandler() {
  // Emptied first, since ServerHandlers throws on a second method for the same command. An
  // override must therefore call this one before its own On calls, or they are lost.
  m_handlers.Clear();
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::FromServer, this);
}

void SubSysBase::UnRegisterHandler() {
  VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(this);
  m_handlers.Clear();
}

bool SubSysBase::HandleMessageImpl(Ref<GameEvent> evt) {
  return m_handlers.Handle(evt);
}

bool SubSysBase::IsHasHandlerImpl(Ref<GameEvent> evt) {
  return m_handlers.Has(evt);
}
