/*
 * Shows a list of things as icons from a pool. Rewards are first converted to ItemNormalData, so
 * both forms of Show end in the same one. An icon reacts to being held with its tips and hands a
 * plain tap on to the button it lies in, if there is one.
 */
#include "game/activities/common/RewardIcons.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/UICamera.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UIButtonMsg.h"

namespace {

// It may lie in the middle of a button, whose tap it would take.
void TapBelow(const Ref<GameObject>& icon) {
  // The search starts at the parent, because the icon's own collider would be found otherwise.
  // Only the nearest collider counts: if that one is no button, the tap ends here.
  Ref<BoxCollider2D> below = icon->Parent()->InParents<BoxCollider2D>();
  if (!below || !(below->Owner()->Get<UIButtonMsg>() || below->Owner()->Get<Button>())) return;
  CommonTipsManager::GetInstance()->hideTips();
  UICamera::SendClick(below->Owner());
}

}  // namespace

RewardIcon::RewardIcon(Ref<GameObject> icon) : m_icon(New<ItemNormalUI>(icon)) {
  ShowTipsWhileHeld(m_icon);
  VNCommonFunc::AddBtnMsg(icon, {this, &TapBelow}, VNCommonFunc::Trigger::OnClick, AudioType::MaxCount);
}

void RewardIcon::Show(const Ref<ItemNormalData>& thing) {
  m_icon->Show(thing, "");
  m_icon->HideItemName();
}

// A Layout on the place sets the distance to 0, which tells Show to leave position and scale to
// it.
RewardIcons::RewardIcons(Ref<GameObject> place, float apart)
    : m_icons(place, PubMethod::Template("SharePrefab/RewardItemPrefab")),
      m_apart(place->Get<Layout>() ? 0 : apart) {}

void RewardIcons::Show(const List<Ref<GameClient::PlayerReward>>& rewards) {
  Show(PubMethod::GetItemNormalDataList(rewards));
}

void RewardIcons::Show(const List<Ref<ItemNormalData>>& things) {
  constexpr float scale = 0.9f;
  m_things = things;
  float x = 0;
  // x grows with each icon, so they stand at 0, 100, 200 with the usual distance. It starts from 0
  // again at each Show, which places reused icons anew.
  m_icons.Update(things, [&](RewardIcon& icon, const Ref<ItemNormalData>& thing) {
    icon.Show(thing);
    if (!m_apart) return;
    icon.Icon()->BoxGO()->SetLocalPosition({x, 0, 0});
    icon.Icon()->BoxGO()->SetLocalScale({scale, scale, 1});
    x += m_apart;
  });
}
