// BattleBossSkillTipsDialog: tells what a boss's skills do, one below the other. All bosses share it.
#pragma once

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

class BattleBossSkillTipsDialog : public Shared {
 public:
  BattleBossSkillTipsDialog(Ref<GameObject> dialog, Callback<Ref<GameObject>> guideEvent);
  void Refresh(const List<Ref<GameClient::SSkillData>>& skills, int card);  // as that hero casts them
  void Show(bool show);

 private:
  void BtnClose(Ref<GameObject> pressed);

  Ref<GameObject> m_dialog, m_list;
  Callback<Ref<GameObject>> m_guideEvent;
};
