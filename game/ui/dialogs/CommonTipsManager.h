// CommonTipsManager: what an item is, shown while the player holds its icon:
//
//   ShowTipsWhileHeld(icon);                                                an ItemNormalUI
//   AddBtnMsg(icon, {this, &ShopUI::OnPressItem}, Trigger::OnPress);        showTips(m_root, item, icon, 0)
//   AddBtnMsg(icon, {this, &ShopUI::OnReleaseItem}, Trigger::OnRelease);    LetGo()
//
// After a short tap it stays for a moment, or until the next touch. A gift bag shows nothing while it is
// held; letting go of it opens the list of what it may hold.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/core/TheOne.h"

class ItemNormalUI;
class SignRewardTips;
struct ItemNormalData;
struct SignRewardTipsData;

class CommonTipsManager : public Shared, public Single<CommonTipsManager> {
 public:
  // Beside what was touched.
  void showTips(Ref<GameObject> parent, Ref<ItemNormalData> data, Ref<GameObject> clickGo, int haveCount,
                Text getRewardRule = "");
  // At a point of the world, moved by a local offset; useSetPos false: in the middle of the screen.
  // itemCount: how many the player has, 0 to look that up.
  void showTips(Ref<GameObject> parent, Ref<ItemNormalData> data, Vec3 pos, Vec3 offsetPos, bool useSetPos,
                Text getRewardRule, int itemCount);
  void showTips(Ref<GameObject> parent, Ref<ItemNormalData> data) {
    showTips(parent, data, {}, {}, false, "", 0);
  }
  void showTips(Ref<GameObject> parent, Ref<SignRewardTipsData> data, bool useSetPos);
  void hideTips();  // at once
  void LetGo();     // after a short touch there is time to read them

 private:
  Task HideWhenReleased();
  Task HideWhenRead();

  Ref<SignRewardTips> m_tips;
  double m_letGo = -1;  // the touch that has ended so
};

// How long other things stay that are shown while something is held, from its release on.
Task TimeToRead(double touchedSince);

// No parent: over all. An icon may count what the player has, and not only what there is to get.
void ShowTipsWhileHeld(Ref<ItemNormalUI> icon, Ref<GameObject> parent = nullptr, bool countsOwned = false);
