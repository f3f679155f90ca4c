// LookLineupDialog: another player and the line-up of that player, whose heroes tell about themselves when
// they are touched. It asks the native library for the line-up, and shows when it has come.
#pragma once

#include "game/core/ServerListener.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

class LookLineupDialog : public ServerListener {
 public:
  LookLineupDialog();
  void SetDpid(std::int64_t p_id);
  // Only what there is to know of one of the heroes; type is the line-up's kind.
  void ShowCardTips(Ref<NormalCardHeadData> data, std::int64_t p_id, std::uint8_t type);
  void HideUI();

 private:
  void OnLineUp(std::int32_t refusal);
  void Request(std::int64_t p_id, Ref<NormalCardHeadData> data, std::uint8_t type);
  void Build();
  void RefreshUI();
  void ShowHeroes();
  void ShowPlayer();
  void ShowTips(const Ref<NormalCardHeadData>& hero);

  Ref<GameObject> m_gameObject;
  List<Ref<NormalCardHeadWithPropertyUI>> m_heroes;
  std::int64_t m_playerId = 0;
  Ref<NormalCardHeadData> m_data;  // of the one hero to be told about, or none
  std::uint8_t m_type = 0;
};
