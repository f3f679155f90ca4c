/*
 * Shows a box of tips about a reward, with one face for money and one for the other types.
 * SetSignRewardTipsData picks the face, fills it, measures the background and only then places the
 * box, since its size depends on the texts. If the box couldn't be created, m_root is null and the
 * public methods that would touch it return early.
 */
#include "game/activities/common/SignRewardTips.h"

#include <algorithm>
#include <limits>

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIRoot.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/WhatMatters.h"

using VNCommonFunc::GetComponentByName;

namespace {

constexpr int levelText = 485;

Ref<Label> SetLabel(const Ref<GameObject>& face, const char* name, Text text, bool shown) {
  auto label = GetComponentByName<Label>(face, name);
  if (!label) return nullptr;
  label->SetText(text);
  label->Owner()->SetActive(shown);
  return label;
}

// Its upper left corner lies on its place.
Vec3 KeepOnScreen(Vec3 at, Vec2 size) {
  constexpr float right = UIRoot::Width / 2, top = UIRoot::Height / 2;
  return {std::max(-right, std::min(at.x, right - size.x)), std::min(top, std::max(at.y, size.y - top)), 0};
}

}  // namespace

// Remembers the heights and the place that the tree gives, as the measure for Fill. They have to
// be read before the first text is set. Without a face nothing is measured.
SignRewardTips::Face::Face(Ref<GameObject> face)
    : root(face),
      info(GetComponentByName<Label>(face, "Label_RewardInfo")),
      rule(GetComponentByName<Label>(face, "Label_GetRewardRule")),
      background(GetComponentByName<Sprite>(face, "Sprite_TipsBg")) {
  if (!face) return;
  infoHeight = info->GetHeight();
  ruleHeight = rule->GetHeight();
  rulePlace = rule->Owner()->LocalPosition();
  backgroundHeight = background->GetHeight();
  face->SetActive(false);
}

// Growth is counted from the remembered heights, so filling again doesn't add up. If the info
// grows from 20 to 60, the rule moves down by 40; if the rule grows from 20 to 50, the background
// gains 70. Without a rule its 20 are taken off instead, and the background gains 20.
void SignRewardTips::Face::Fill(const SignRewardTipsData& data) {
  root->SetActive(true);
  info->SetText(data.m_rewardInfo);
  int grown = info->GetHeight() - infoHeight;
  bool hasRule = !data.m_getRewardRule.IsEmpty();
  rule->Owner()->SetActive(hasRule);
  if (hasRule) rule->SetText(data.m_getRewardRule);
  rule->Owner()->SetLocalPosition(rulePlace -
                                  Vec3{0, static_cast<float>(grown), 0});  // below the longer text
  grown += hasRule ? rule->GetHeight() - ruleHeight : -ruleHeight;
  background->SetHeight(backgroundHeight + grown);
}

SignRewardTips::SignRewardTips(Ref<GameObject> parent)
    : m_root(PubMethod::GetInstanceGObyPath("SignSys/RewardTips", parent)),
      m_item(m_root ? m_root->Find("ItemTips") : nullptr),
      m_money(m_root ? m_root->Find("MoneyTips") : nullptr) {
  if (!m_root) return;
  m_itemNormalBox = New<ItemNormalUI>(m_item.root->Find("RewardItemPrefab"));
}

void SignRewardTips::NoShowTips() {
  if (m_root) m_root->SetActive(false);
}

void SignRewardTips::SetItemName(Text name, Text strTips) {
  m_ItemName = name;
  m_BoxTipsStr = strTips;
}

// The data gives a point, and the box is put above it and centred: from the point its upper left
// corner is half the width to the left and the whole height up. That place is then clamped to the
// screen, or replaced by one beside the touched thing if there is one.
void SignRewardTips::SetSignRewardTipsData(Ref<SignRewardTipsData> data) {
  if (!m_root) return;
  m_root->SetActive(true);
  m_root->SetPosition(data->m_position);
  m_root->SetLocalPosition(m_root->LocalPosition() + data->m_positionOffset);
  bool isMoney = data->m_type == RewardType::Money;
  (isMoney ? m_item : m_money).root->SetActive(false);
  Face& face = isMoney ? m_money : m_item;
  if (!isMoney) FillItem(*data);
  if (isMoney && data->ItemNormalData)
    SetLabel(face.root, "Label_Name", data->ItemNormalData->ItemName, true);
  face.Fill(*data);

  Vec2 size = {static_cast<float>(face.background->GetWidth()),
               static_cast<float>(face.background->GetHeight())};
  m_root->SetLocalPosition(m_root->LocalPosition() + Vec3{-size.x / 2, size.y, 0});
  auto screen = VornCore::GetInstance()->GetUICameraGO();
  if (!screen) return;
  // Has to come before the final place is computed: both ways of finding it work in the
  // coordinates of the parent that the box has by then.
  m_root->SetParent(screen, true);
  m_root->SetLocalPosition(data->m_touched ? FindPlaceBeside(data->m_touched, size)
                                           : KeepOnScreen(m_root->LocalPosition(), size));
}

// Serves the types other than Money. The count held and the level needed are shown for an Item
// alone, and the sale price also needs an amount above 0.
void SignRewardTips::FillItem(const SignRewardTipsData& data) {
  bool isItem = data.m_type == RewardType::Item;
  m_itemNormalBox->Show(data.ItemNormalData);
  SetLabel(m_item.root, "Label_HaveCount", data.m_haveCount, isItem);
  SetLabel(m_item.root, "Label_NeedLevel", Lang(levelText, {data.m_needLevel}), isItem);
  SetLabel(m_item.root, "Label_Moeny", PubMethod::Amount(data.m_money), true);
  m_item.root->Find("SalePriceBox")->SetActive(isItem && data.m_money > 0);
}

// Above, else right, left or below: whichever spoils least of what else is there.
Vec3 SignRewardTips::FindPlaceBeside(const Ref<GameObject>& thing, Vec2 size) const {
  constexpr float gap = 8;
  Bounds box = Widget::BoundsOf(thing, m_root->Parent());
  Vec3 middle = box.Centre(), corner = middle + Vec3{-size.x / 2, size.y / 2, 0};
  WhatMatters below(m_root);
  Vec3 best;
  float least = std::numeric_limits<float>::max();
  // Places are upper left corners. Above a thing that ends at y 100, a box 60 high gets 100 + 8 +
  // 60 = 168, so its lower edge is at 108. Beside the thing, the box is centred on its middle.
  for (Vec3 place : {Vec3{corner.x, box.max.y + gap + size.y, 0}, Vec3{box.max.x + gap, corner.y, 0},
                     Vec3{box.min.x - gap - size.x, corner.y, 0}, Vec3{corner.x, box.min.y - gap, 0}}) {
    // Clamped before it is judged, so that the score belongs to the place really used. Clamping
    // can push the box onto the thing itself, which then weighs as much as spoiling a whole
    // screen.
    place = KeepOnScreen(place, size);
    Rect area = {place.x, place.y - size.y, size.x, size.y};
    bool isBeside = !area.Overlaps(box.Area());
    float spoilt = below.SpoiltBy(area) + (isBeside ? 0 : UIRoot::Width * UIRoot::Height);
    if (spoilt < least) best = place, least = spoilt;
  }
  return best;
}
