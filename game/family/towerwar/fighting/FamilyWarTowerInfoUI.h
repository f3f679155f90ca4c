// What is known of a tower: the troops in it, or the computer's guards; and the small tip that floats over
// each.
#pragma once

#include "engine/base/Math.h"
#include "game/family/towerwar/fighting/FamilyWarTeamItemUI.h"
#include "game/ui/UIBase.h"

class FamilyWarFightingMgr;
class FamilyWarFightingTowerData;
class PlayerFigure;
struct PlayerModelInfoData;

class FamilyWarTowerInfoUI : public UIBase {
 public:
  // The first manager hears that the screen is closed; the second is handed to the rows for their
  // buttons.
  FamilyWarTowerInfoUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback,
                       Ref<FamilyWarFightingMgr> itemCallback);
  void Destroy() override;
  // Pass rePos as true to scroll back to the start, and false to refresh the tower while the
  // player is reading.
  void SetData(const Ref<FamilyWarFightingTowerData>& data, bool rePos);
  // Needs an earlier SetData, which builds the rows, and a tower that isn't null.
  void RefreshChallengeBtnState(const Ref<FamilyWarFightingTowerData>& data);

 private:
  void ShowRow(int place, const FamilyWarFightingTowerData& tower);

  Ref<GameObject> m_items;
  // The index in this list is the place in the tower. It grows to the largest tower shown and is
  // emptied by Destroy.
  List<Ref<FamilyWarTeamItemUI>> m_familyWarTeamItemUIList = m_familyWarTeamItemUIList.New();
  Ref<FamilyWarFightingMgr> m_itemCallback;
};

class FamilyWarTowerInfo4NeutralUI : public UIBase {
 public:
  FamilyWarTowerInfo4NeutralUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback);
  void Enable(bool enable) override;
  void Destroy() override;
  void SetData(const Ref<FamilyWarFightingTowerData>& data);
  void SetTimeStr(const Ref<FamilyWarFightingTowerData>& data);
  // Writes the time for one troop; the overload for a tower calls it with the first troop and sets
  // the challenge button too.
  void SetTimeStr(const Ref<FamilyWarFightingTeamData>& data);
  void SetModel(const Ref<PlayerModelInfoData>& modelData);

 private:
  // Drawn into the "RoleTexture" widget, and given up on both hiding and destroying.
  Ref<PlayerFigure> m_figure;
};

class FamilyWarTowerTipsUI : public UIBase {
 public:
  explicit FamilyWarTowerTipsUI(Ref<GameObject> root) : UIBase(root) {}
  void SetTips(const Text& tips, bool isClosed);
  void SetHolder(bool isLeft, bool isRight);
  void SetPos(Vec3 pos);
};
