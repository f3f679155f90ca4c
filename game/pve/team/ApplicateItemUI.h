// Who asks to join the team, and the leader's answer.
#pragma once

#include "abi/RecordNames.h"

class ApplicateItemUI : public Shared {
 public:
  ApplicateItemUI(Ref<GameObject> go, Ref<GameClient::KTeamPartner_Pack> data);
  void Show();
  // True while an ApplicatePanel is open for this row; the panel passes false as it closes.
  void ChangeItemType(bool isSelected);

 private:
  void buttonClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamPartner_Pack> m_data;
};

class ApplicatePanel : public Shared {
 public:
  ApplicatePanel(Ref<GameObject> go, std::int64_t p_id);
  void Show(Vec3 position, Ref<ApplicateItemUI> row);  // beside the row

 private:
  void OnOk(Ref<GameObject>);
  void Answer(const char* verb);
  void OnDestroy();

  Ref<GameObject> m_gameObject;
  std::int64_t m_playerId;
  // Set only in Show, which has to come before any touch: OnDestroy uses it without a test.
  Ref<ApplicateItemUI> m_itemUI;
};
