// DestinyActiveShowMgr: tells the player which destinies have become active, or have risen. They are
// collected as they come, and shown when a feature has a calm moment: after a new hero was presented, say.
#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class DestinyActiveShowUI;
struct CardDestinyData;

class DestinyActiveShowMgr : public ServerListener, public Single<DestinyActiveShowMgr> {
 public:
  DestinyActiveShowMgr();

  // Those of a hero and a pet, -1 for any; the others are forgotten. Calls back when they are closed, at once
  // without any.
  void Show(Callback<> closeCall, int cardId, int petSid);
  // Those of heroes who have just joined, whose faces are lit; the others are forgotten.
  void ShowOfNew(const List<int>& heroes);
  void ClearData() { m_dataList.Clear(); }
  void DestroyRes();
  void OnClose();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  void HandleFateActiveCmd(int card_id, int index, int level);
  void Tell(const std::function<bool(const CardDestinyData&)>& concerns, const List<int>& lit);

  List<Ref<CardDestinyData>> m_dataList = m_dataList.New();
  Ref<DestinyActiveShowUI> m_destinyActiveShowUI;
  bool m_guideEventIng = false;  // nothing comes between the steps of a lesson
  Callback<> m_closeCall;
};
