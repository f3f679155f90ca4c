// FieldResCacheMgr: keeps what the player's heroes needed in one battle for the next, until the player is
// back in the lobby; and within a battle the models of heroes that have left, for those who come.
#pragma once

#include "engine/base/Map.h"
#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"

class GameObject;

class FieldResCacheMgr : public Shared, public IEventHandler, public Single<FieldResCacheMgr> {
 public:
  FieldResCacheMgr();

  // --- Assets. In this order: a battle begins with a line-up; its loading names what each hero (by its row)
  // needs; all of it is there.
  void Init(int m_formationId);
  void AddCachePath(int id, Text path);
  void AddCache();
  void Clear();

  // --- Models, hidden while they wait; by side and the hero's row.
  void AddCardInstancePath(bool self, int cardSid, Text path);  // one more to be made ahead
  void AddCardInstance(bool isSelf, int cardSid, Ref<GameObject> instanceGO);
  Ref<GameObject> GetRemoveInstance(bool isSelf, int cardSid);  // or none
  void ClearCardInstance();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  struct CardInstanceInfo {
    Text Path;
    int Count = 0;
  };
  using CardKey = std::int64_t;  // side and row
  static CardKey KeyOf(bool isSelf, int cardSid) { return (isSelf ? 1LL << 32 : 0) + cardSid; }

  Map<int, Map<Text, Ref<Shared>>> m_cardCache = Map<int, Map<Text, Ref<Shared>>>::New();
  Map<int, List<Text>> m_addResPath = Map<int, List<Text>>::New();  // to be kept once they are there
  Map<CardKey, List<Ref<GameObject>>> m_cardInstanceCache = Map<CardKey, List<Ref<GameObject>>>::New();
  Map<CardKey, CardInstanceInfo> m_cardInstanceResPath = Map<CardKey, CardInstanceInfo>::New();
};
