// SpecialEnterSysDialog: the ways into the battles against the game ("pve") and against players ("pvp"), as a
// row of pictures, the open ones first.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/scene/LevelIdx.h"

struct SpecailSysEnterConfigData;

class SpecialEnterSysDialog : public Shared {
 public:
  static Ref<SpecialEnterSysDialog> GetInstance();

  // toNpc leads the player to who hosts a mode.
  void Show(Text type, Callback<Text, LevelIdx> toNpc);
  bool CheckShowRedTips(Text type);
  void Close();
  void Destroy() { Close(); }

 private:
  void ShowBoxes(const List<Ref<SpecailSysEnterConfigData>>& ways);
  void Scroll(float notches);
  void OnItemClick(const Ref<SpecailSysEnterConfigData>& way);

  Ref<GameObject> m_root;
  Callback<Text, LevelIdx> m_clickCall;
};
