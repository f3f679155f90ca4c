// SpecialEnterSysDialog: the ways into the battles against the game ("pve") and against players ("pvp"), as a
// row of pictures, the open ones first.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"
#include "game/scene/LevelIdx.h"
#include "game/ui/CellPool.h"

class Grid;
class ItemNormalUI;
struct SpecailSysEnterConfigData;

class SpecialEnterSysBox : public Shared {
 public:
  using Way = Ref<SpecailSysEnterConfigData>;

  explicit SpecialEnterSysBox(Ref<GameObject> box);
  void Show(const Way& way);
  Ref<GameObject> Object() const { return m_box; }

  Callback<Way> chosen;

 private:
  void ShowRewards();

  Ref<GameObject> m_box;
  Ref<Grid> m_rewards;
  List<Ref<ItemNormalUI>> m_icons = m_icons.New();
  Way m_way;
};

class SpecialEnterSysDialog : public Shared, public Single<SpecialEnterSysDialog> {
 public:
  // toNpc leads the player to who hosts a mode.
  void Show(Text type, Callback<Text, LevelIdx> toNpc);
  const Text& Type() const { return m_type; }  // as it was shown last
  bool CheckShowRedTips(Text type);
  void Close();
  void Destroy() { Close(); }

 private:
  void Fill(const Text& type);
  void Scroll(float notches);
  void OnItemClick(Ref<SpecailSysEnterConfigData> way);

  Ref<GameObject> m_root;
  Text m_type;
  CellPool<SpecialEnterSysBox> m_boxes;
  Callback<Text, LevelIdx> m_clickCall;
};
