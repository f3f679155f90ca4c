// ServerRangeBox: a button of the server panel that shows twenty servers, or the recommended ones. The one
// whose servers are shown stands out.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct ServerRangeBoxData;

class ServerRangeBox : public Shared {
 public:
  ServerRangeBox(Ref<GameObject> boxGO, Callback<int> clickCall);  // the range's lowest show number

  void SetData(Ref<ServerRangeBoxData> boxData);
  const Ref<ServerRangeBoxData>& Data() const { return m_data; }
  bool IsShown() const { return m_box->IsActiveInHierarchy(); }
  void Hide() { m_box->SetActive(false); }

 private:
  Ref<GameObject> m_box;
  Ref<ServerRangeBoxData> m_data;
};
