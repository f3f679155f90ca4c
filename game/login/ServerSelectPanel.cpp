/*
 * Fills the two columns of the server panel and passes clicks on to the login's callback. Range
 * boxes and server rows are kept and reused: missing ones are created from templates, surplus ones
 * are hidden, and the column is then laid out again. Since old objects get new data, their state
 * and click handlers must be set afresh each time.
 */
#include "game/login/ServerSelectPanel.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/login/ILoginSysCallback.h"
#include "game/login/ServerBoxes.h"
#include "game/login/ServerRangeBox.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

// Beginning with the first, whatever the player had scrolled to.
static void LayOut(const Ref<GameObject>& column) {
  column->Get<Grid>()->Reposition();
  column->InParents<ScrollView>()->ResetPosition();
}

ServerSelectPanel::ServerSelectPanel(Ref<GameObject> panel, Ref<ILoginSysCallback> callBack)
    : m_panel(panel), m_callBack(callBack) {
  // The grid's owner is kept because new boxes become its children and LayOut starts from it.
  m_ranges = m_panel->Find("Panel_Left")->First<Grid>()->Owner();
  m_column = m_panel->Find("Panel_RightBottom")->First<Grid>()->Owner();
  m_recommended =
      New<ServerRangeBox>(m_panel->Find("Btn_RecommendSever"),
                          Callback<int>{this, [callBack](int range) { callBack->OpenServerClick(range); }});
  VNCommonFunc::AddBtnMsg(m_panel, "Sprite_BackBtn",
                          {this, [callBack](Ref<GameObject>) { callBack->BackToEnterGame(); }});
}

// --- The ranges.

void ServerSelectPanel::ShowServerRangeList(List<Ref<ServerRangeBoxData>> rangeDataList) {
  auto choose = [this](int range) { m_callBack->ServerRangeClick(range); };
  while (m_rangeBoxes.Count() < rangeDataList.Count()) {
    m_rangeBoxes.Add(New<ServerRangeBox>(
        PubMethod::GetInstanceGObyPath("LoginSys/LeftSeverRangeBox", m_ranges), Callback<int>{this, choose}));
  }
  // With 5 boxes from before and 3 ranges now, the last two are hidden but keep their old data.
  for (int i = 0; i < m_rangeBoxes.Count(); ++i) {
    i < rangeDataList.Count() ? m_rangeBoxes[i]->SetData(rangeDataList[i]) : m_rangeBoxes[i]->Hide();
  }
  LayOut(m_ranges);
}

void ServerSelectPanel::SetSpecialRange(int serverId, Ref<ServerRangeBoxData> boxData) {
  auto box =
      m_rangeBoxes.Find([&](auto& box) { return box->Data() && box->Data()->MinServerId == serverId; });
  // A hidden box may still hold a matching old range, and SetData would make it visible again.
  if (box && box->IsShown()) box->SetData(boxData);
}

void ServerSelectPanel::SerRecommnedRange(Ref<ServerRangeBoxData> boxData) {
  m_recommended->SetData(boxData);
}

// --- The servers.

void ServerSelectPanel::ShowServerList(List<Ref<ServerListData>> serverListData) {
  // The column's children are the pool of rows, so it should hold nothing but rows of this
  // template.
  int count = serverListData.Count();
  while (m_column->ChildCount() < count) PubMethod::GetInstanceGObyPath("LoginSys/ServerListBox", m_column);
  for (int i = 0; i < m_column->ChildCount(); ++i) {
    Ref<GameObject> row = m_column->Child(i);
    row->SetActive(i < count);
    if (i >= count) continue;
    SetBox(row->Find("LastServerBox0"), serverListData[i]->BoxData0);
    SetBox(row->Find("LastServerBox1"), serverListData[i]->BoxData1);
  }
  LayOut(m_column);
}

void ServerSelectPanel::SetBox(const Ref<GameObject>& box, const Ref<ServerBoxData>& data) {
  // The second box is empty in title rows and after an odd number of servers.
  box->SetActive(static_cast<bool>(data));
  if (!data) return;
  // A title shows its text in Label_ServerNo, which is hidden for servers, and loses its collider
  // so that it can't be clicked.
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
  // The handler is changed rather than added, as a reused row still has that of its former server.
  // The id is captured by value, so the click doesn't depend on the row's data object.
  VNCommonFunc::ChangeBtnMsg(
      box, {this, [this, id = data->ServerId](Ref<GameObject>) { m_callBack->ServerListClick(id); }});
}
