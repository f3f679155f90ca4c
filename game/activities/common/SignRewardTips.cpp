#include "game/activities/common/SignRewardTips.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/ui/ItemNormalUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::GetComponentByName;

namespace {

constexpr int levelText = 485, saleText = 486;

Ref<Label> SetLabel(const Ref<GameObject>& face, const char* name, Text text, bool shown) {
  auto label = GetComponentByName<Label>(face, name);
  if (!label) return nullptr;
  label->SetText(text);
  label->Owner()->SetActive(shown);
  return label;
}

}  // namespace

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
  VNCommonFunc::SetTexts(m_root, {{"Label_Sale", saleText}});
}

void SignRewardTips::NoShowTips() {
  if (m_root) m_root->SetActive(false);
}

void SignRewardTips::SetItemName(Text name, Text strTips) {
  m_ItemName = name;
  m_BoxTipsStr = strTips;
}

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
  KeepOnScreen(size);
}

void SignRewardTips::FillItem(const SignRewardTipsData& data) {
  bool isItem = data.m_type == RewardType::Item;
  m_itemNormalBox->Show(data.ItemNormalData);
  SetLabel(m_item.root, "Label_HaveCount", data.m_haveCount, isItem);
  SetLabel(m_item.root, "Label_NeedLevel", Lang(levelText, {data.m_needLevel}), isItem);
  SetLabel(m_item.root, "Label_Moeny", PubMethod::Amount(data.m_money), true);
  m_item.root->Find("SalePriceBox")->SetActive(isItem && data.m_money > 0);
}

// Its upper left corner lies on its place.
void SignRewardTips::KeepOnScreen(Vec2 size) {
  auto screen = VornCore::GetInstance()->GetUICameraGO();
  if (!screen) return;
  m_root->SetParent(screen, true);
  Vec3 at = m_root->LocalPosition();
  at.x = std::max(-640.f, std::min(at.x, 640 - size.x));
  at.y = std::min(360.f, std::max(at.y, size.y - 360));
  m_root->SetLocalPosition({at.x, at.y, 0});
}
