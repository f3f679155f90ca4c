// The robbers who stand in the family hall, each on a place of its own.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"

class LobbyNpc;

ENUM(RobberStatus, std::int32_t, Null = -1, Idle = 0, Fighting = 1, Death = 2)

class RobberItem : public Shared {
 public:
  RobberItem(int id, Text picture, Ref<GameObject> spot, bool isPrimary);  // isPrimary: their chief
  void ChangeStatus(RobberStatus status);
  void Destory();
  Text GetName() const { return m_robberGoNpc ? m_robberGoNpc->Name() : Text(""); }
  int Id() const { return m_id; }
  RobberStatus Status() const { return m_status; }

 private:
  int m_id;
  Ref<GameObject> m_robberGoNpc;
  RobberStatus m_status = RobberStatus::Null;
  Ref<LobbyNpc> m_lobbyNpc;
};

class FamilyRobberNpcMgr : public Shared {
 public:
  void RefreshRobber();  // as the client knows them now
  void DestoryAllNpc();
  int GetSingleItemIdByName(Text name) const;  // -1 for nobody
  bool IsFightingByName(Text name) const;      // also when nobody has that name
  void ChangeSingleStatusById(int id, RobberStatus status);

 private:
  Ref<RobberItem> Named(const Text& name) const;

  Ref<GameObject> m_robberGo;  // its children are the places, by their numbers
  List<Ref<RobberItem>> m_allRobberList = m_allRobberList.New();
};
