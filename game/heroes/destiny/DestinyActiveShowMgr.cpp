/*
 * Gathers the destinies that the server reports as active, and shows them when a feature asks.
 * HandleFateActiveCmd fills the queue; Show and ShowOfNew choose from it and pass through Tell,
 * which empties it and either opens a window or calls back at once. The window reports its closing
 * to OnClose, which then calls whoever asked. Guide events switch a flag that makes Tell drop what
 * was gathered.
 */
#include "game/heroes/destiny/DestinyActiveShowMgr.h"

#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/CardDestinyData.h"
#include "game/heroes/destiny/DestinyActiveShowUI.h"
#include "game/native/events/PlayerEvents.h"

namespace {

// A cardId of -1 accepts everything, whatever petSid says. With a pet, the destiny must be the
// hero's own and list that pet; without one, it is enough that the hero is among the others it
// needs.
bool Concerns(const CardDestinyData& destiny, int cardId, int petSid) {
  if (cardId == -1) return true;
  bool isOwn = destiny.cardId == cardId;
  if (petSid != -1) return isOwn && destiny.petIds.Contains(petSid);
  return isOwn || destiny.destinyIds.Contains(cardId);
}

}  // namespace

DestinyActiveShowMgr::DestinyActiveShowMgr() {
  On(ServerEvents::HandleFateActiveCmd, &DestinyActiveShowMgr::HandleFateActiveCmd);
  Listen(EventMainType::GuideEvent);
}

bool DestinyActiveShowMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType != EventMainType::GuideEvent) return ServerListener::HandleMessage(evt);
  auto state = evt->Para.As<Ref<GuideEventData>>()->Type;
  if (state == EGuideState::StartGuide) m_guideEventIng = true;
  if (state == EGuideState::FinishGuide) m_guideEventIng = false;
  return false;
}

void DestinyActiveShowMgr::HandleFateActiveCmd(int card_id, int index, int level) {
  // What arrives on the login screen is not news to the player, so it isn't queued.
  if (VornCore::GetInstance()->CurSubSys() == ESubSys::LOGIN) return;
  if (auto row = CardDestinyDataMap::GetDataByIdAndLevel(card_id, index, level)) m_dataList.Add(row);
}

void DestinyActiveShowMgr::Show(Callback<> closeCall, int cardId, int petSid) {
  // Has to be set before Tell, which calls it straight away when there is nothing to show.
  m_closeCall = closeCall;
  Tell([=](auto& destiny) { return Concerns(destiny, cardId, petSid); }, List<int>::New());
}

void DestinyActiveShowMgr::ShowOfNew(const List<int>& heroes) {
  // Drops the callback of an earlier Show, which closing this window would otherwise call.
  m_closeCall = nullptr;
  auto concerns = [&](auto& destiny) {
    return heroes.FindIndex([&](int hero) { return Concerns(destiny, hero, -1); }) >= 0;
  };
  Tell(concerns, heroes);
}

void DestinyActiveShowMgr::Tell(const std::function<bool(const CardDestinyData&)>& concerns,
                                const List<int>& lit) {
  DestroyRes();  // a window that still stood open may lie below others by now
  // With the queue emptied during a guide, nothing is found below and the callback runs at once.
  if (m_guideEventIng) ClearData();
  auto shown = List<Ref<CardDestinyData>>::New();
  for (auto destiny : m_dataList) {
    // The same name for the same hero is shown once, and the first one queued is kept. The same
    // name for another hero stays, and the window joins the two in one row.
    bool isNew = shown.FindIndex([&](auto& other) {
      return other->destinyName == destiny->destinyName && other->cardId == destiny->cardId;
    }) < 0;
    if (isNew && concerns(*destiny)) shown.Add(destiny);
  }
  // Emptied before the callback, which may run other code that queues or shows destinies.
  ClearData();
  if (!shown.Count()) return m_closeCall();
  m_destinyActiveShowUI = New<DestinyActiveShowUI>(this);
  m_destinyActiveShowUI->SetData(shown, lit);
}

void DestinyActiveShowMgr::DestroyRes() {
  // The member is cleared before Destroy runs, so a call that comes back here finds no window.
  if (m_destinyActiveShowUI) std::exchange(m_destinyActiveShowUI, nullptr)->Destroy();
}

void DestinyActiveShowMgr::OnClose() {
  DestroyRes();
  // Called through a copy, because the callback may lead to another Show, which replaces
  // m_closeCall while it runs.
  auto closeCall = m_closeCall;
  closeCall();
}
