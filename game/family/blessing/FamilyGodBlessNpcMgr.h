// What stands in the family hall while the god's statue is blessed: the statue, and chests around it.
#pragma once

#include "game/core/TimerHelper.h"

#include "abi/EnumNames.h"
#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"

class VNAnimatorController;

ENUM(ActivityType, std::int32_t, Wash_Cleanning = 0, Fix_Up = 1, Gold_Plating = 2)  // what is done for it
ENUM(BoxStatusType, std::uint8_t, NotGet = 0, Get = 1, Null = 255)
ENUM(ChestAnimType, std::uint8_t, CloseIdle = 0, Open = 1, OpenIdle = 2, MaxType = 255)

class BoxItem : public Shared {
 public:
  explicit BoxItem(Ref<GameObject> spot);
  void SetBoxData(int id, BoxStatusType status);
  void PlayAnim(ChestAnimType animType);  // one that opens stays open
  int GetId() const { return m_boxId; }
  Ref<GameObject> Getobj() const { return m_gameObject; }
  void Destroy();

 private:
  Ref<GameObject> m_gameObject;
  int m_boxId = -1;
  Ref<VNAnimatorController> m_controller;
  float m_animLen = 0;  // of opening
  Timer m_timerID;
};

class FamilyGodBlessNpcMgr : public Shared {
 public:
  static constexpr const char* m_boxName = "BlessBox_";  // the chests, followed by their number

  void ShowGodNpc() { ShowStatue(true); }
  void HideGodNpc() { ShowStatue(false); }
  void InitGodBlessNpcMgr();  // places for chests, once
  void RefreshBox();          // as the client knows them now
  void DestoryAllBox();
  Ref<BoxItem> GetBoxItem(Text boxName) const;
  bool TriggerBox(Text boxName, int& id) const;
  List<Ref<BoxItem>> Boxes() const { return m_boxs; }

 private:
  static void ShowStatue(bool show);

  Ref<GameObject> m_boxParentObj;  // its children are the places, by their numbers
  List<Ref<BoxItem>> m_boxs = m_boxs.New();
};
