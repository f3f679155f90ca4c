// The small parts of the war souls' screens: a row of stars, a soul in the list, the conditions that wake
// one, and the window about a step that was taken.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "game/core/TimerHelper.h"
#include "game/ui/UIBase.h"

struct ActiveItemData;
class Sprite;

class Star : public Shared {
 public:
  explicit Star(Ref<GameObject> holder);
  void SetStarCount(int soul, int rank, int stars);  // those that it has won since shine
  void SetActive(bool active) { m_holder->SetActive(active); }

 private:
  void Shine(int index, bool isUp);
  void destoryFxu();

  Ref<GameObject> m_holder;
  List<Ref<Sprite>> m_stars;
  int m_soul = 0, m_lastStar = 0;
  List<Ref<GameObject>> m_fxu = m_fxu.New();
  Timer m_starId;
};

class SoulItem : public Shared {
 public:
  explicit SoulItem(Ref<GameObject> cell) : m_go(cell) {}
  void SetData(Ref<GameClient::SWarSoulActive> row);
  void SetOwned();  // at first its lock stays, for UnLock to open it
  void UnLock();
  void SetRedPoint(bool show) { m_go->Find("RedPoint")->SetActive(show); }
  void SetChosen(bool isChosen) { m_go->Find("Sprite_Selected")->SetActive(isChosen); }
  int GetId() const { return m_id; }

 private:
  void ShowLock(bool isLocked);

  Ref<GameObject> m_go;
  int m_id = -1;
  Timer m_lockId;
};

class ActivePanel : public Shared {
 public:
  ActivePanel(Ref<GameObject> panel, Callback<> activate);
  void SetData(List<Ref<ActiveItemData>> conditions, int soul);
  void SetActive(bool active) { m_ui->SetActive(active); }

 private:
  void AddRow(const ActiveItemData& condition, int index, int soul, int& order);
  void Light(const Ref<GameObject>& row, int index, bool isNew);
  void OnClick(Ref<GameObject>);

  Ref<GameObject> m_ui;
  Callback<> m_activate;
  Text m_shown;
  bool m_isReady = false;  // all conditions are met
};

class SoulLevUp : public UIBase {
 public:
  explicit SoulLevUp(Ref<GameObject> parent);
  void UpLev(int id, int type);  // an EWarSoulAttriType

 private:
  void OnClose(Ref<GameObject>);
};
