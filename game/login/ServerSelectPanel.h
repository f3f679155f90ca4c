// ServerSelectPanel: the servers in rows of two, under titles.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct ServerBoxData;
struct ServerListData;

class ServerSelectPanel : public Shared {
 public:
  ServerSelectPanel(Ref<GameObject> panel, Callback<int> serverClick);  // the show number of the server

  void ShowServerList(List<Ref<ServerListData>> serverListData);
  void Show(bool show) { m_panel->SetActive(show); }
  bool Active() const { return m_panel->IsActiveInHierarchy(); }

 private:
  void SetBox(const Ref<GameObject>& box, const Ref<ServerBoxData>& data);

  Ref<GameObject> m_panel, m_column, m_rowTemplate;
  Callback<int> m_serverClick;
};
