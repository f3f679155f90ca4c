#include "game/login/ServerSelectPanel.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/core/VornCore.h"
#include "game/login/ServerBoxes.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

ServerSelectPanel::ServerSelectPanel(Ref<GameObject> panel, Callback<int> serverClick)
    : m_panel(panel), m_serverClick(serverClick) {
  m_column = m_panel->Find("Panel_RightBottom")->First<Grid>()->Owner();
  m_rowTemplate =
      VornCore::GetIntance()->GetResourceMgr()->GetResourceByPath<GameObject>("LoginSys/ServerListBox");
}

void ServerSelectPanel::ShowServerList(List<Ref<ServerListData>> serverListData) {
  int count = serverListData.Count();
  while (m_column->ChildCount() < count) PubMethod::GetInstanceGobyPrefab(m_rowTemplate, m_column);
  for (int i = 0; i < m_column->ChildCount(); ++i) {
    Ref<GameObject> row = m_column->Child(i);
    row->SetActive(i < count);
    if (i >= count) continue;
    SetBox(row->Find("LastServerBox0"), serverListData[i]->BoxData0);
    SetBox(row->Find("LastServerBox1"), serverListData[i]->BoxData1);
  }
  m_column->Get<Grid>()->Reposition();
  m_panel->Find("Panel_RightBottom")->First<ScrollView>()->ResetPosition();
}

void ServerSelectPanel::SetBox(const Ref<GameObject>& box, const Ref<ServerBoxData>& data) {
  box->SetActive(static_cast<bool>(data));
  if (!data) return;
  bool title = data->ServerId < 0;
  auto set = [&](Text name, Text text, Color color) {
    auto label = box->FindComponent<Label>(name);
    label->SetText(text);
    label->SetColor(color);
  };
  set("Label_ServerNo", data->ServerNo, data->ShowColor);
  set("Label_ServerName", data->ServerName, {});
  set("Label_ServerState", data->ServerState, data->ShowColor);
  box->Find("Label_ServerNo")->SetActive(title);
  box->Get<BoxCollider2D>()->SetEnabled(!title);
  VNCommonFunc::ChangeBtnMsg(box,
                             {this, [this, id = data->ServerId](Ref<GameObject>) { m_serverClick(id); }});
}
