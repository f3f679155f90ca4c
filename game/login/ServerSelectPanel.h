// ServerSelectPanel: the servers in rows of two, under titles, and beside them what chooses which are shown.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class ILoginSysCallback;
class ServerRangeBox;
struct ServerBoxData;
struct ServerListData;
struct ServerRangeBoxData;

class ServerSelectPanel : public Shared {
 public:
  ServerSelectPanel(Ref<GameObject> panel, Ref<ILoginSysCallback> callBack);

  void ShowServerRangeList(List<Ref<ServerRangeBoxData>> rangeDataList);
  void ShowServerList(List<Ref<ServerListData>> serverListData);
  void SetSpecialRange(int serverId,
                       Ref<ServerRangeBoxData> boxData);  // the range that begins there, if shown
  void SerRecommnedRange(Ref<ServerRangeBoxData> boxData);
  void Show(bool show) { m_panel->SetActive(show); }
  bool Active() const { return m_panel->IsActiveInHierarchy(); }

 private:
  void SetBox(const Ref<GameObject>& box, const Ref<ServerBoxData>& data);

  Ref<GameObject> m_panel, m_ranges, m_column;
  Ref<ILoginSysCallback> m_callBack;
  Ref<ServerRangeBox> m_recommended;
  List<Ref<ServerRangeBox>> m_rangeBoxes = List<Ref<ServerRangeBox>>::New();
};
