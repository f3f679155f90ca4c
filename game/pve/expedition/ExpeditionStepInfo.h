// A battle of the expedition with all that can be told of it: what it gives, and who stands in the way.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/PveRecords.h"
#include "game/pve/preparation/EnemySquadMemberData.h"

class Material;

struct ExpeditionStepReward : Shared {
  explicit ExpeditionStepReward(const Ref<GameClient::PlayerReward>& reward);

  Text m_itemIcon = "", m_itemAtlas = "", m_itemBack = "", m_itemName = "";
  int m_itemCount = 0;
};

struct ExpeditionStepInfo : Shared {
  enum class StepState { Challenging = 0, BoxClose = 1, BoxOpend = 2 };

  ExpeditionStepInfo(const GameClient::SExpeditionInfo& rival,
                     const List<Ref<GameClient::SCardDisplayInfo>>& heroes);

  int m_idx = 0;  // from 0 on
  List<Ref<ExpeditionStepReward>> m_rewards = m_rewards.New();
  bool m_hasRandomReward = false;
  Ref<Material> m_challengerIcon;
  Text m_challengerBackIcon = "White";
  int m_challengerLevel = 0, m_challengerVipLevel = 0;
  Text m_challengerName = "", m_unionName = "";
  Text m_resourceName = "BasicBoy";  // the template of the model
  StepState m_state = StepState::Challenging;
  List<Ref<EnemySquadMemberData>> m_heros = m_heros.New();
  int m_fightNum = 0;
};
