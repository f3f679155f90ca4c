/*
 * Shows either a reward or a hero in the same icon slot, and a tip while a reward is held down.
 * m_reward joins the two halves: both fill methods set it, and the press handler reads it to
 * decide whether there is a tip to show.
 */
#include "game/family/citywar/FamilyBigWarSpecialityItem.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalData.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace Widgets;
using VNCommonFunc::Trigger;

FamilyBigWarSpecialityItem::FamilyBigWarSpecialityItem(Ref<GameObject> go) : UIBase(go) {
  VNCommonFunc::AddBtnMsg(m_root, {this, &FamilyBigWarSpecialityItem::ShowTips}, Trigger::OnPress);
  VNCommonFunc::AddBtnMsg(m_root, {this, &FamilyBigWarSpecialityItem::HideTips}, Trigger::OnRelease);
}

void FamilyBigWarSpecialityItem::InitSpecialityItem(const Ref<GameClient::PlayerReward>& speciality,
                                                    int position) {
  // Text numbers, indexed by position: 0 gives 10368, 3 gives 10556. For a position outside 0 to 3
  // the label keeps its text.
  static constexpr std::array names = {10368, 10367, 10557, 10556};
  // Set before the lookup, so the tip belongs to the new reward even if no icon data is found and
  // the method returns early.
  m_reward = speciality;
  auto item = PubMethod::GetItemNormalData(speciality);
  if (!item) return;
  SetSprite(m_root, "Sprite_ItemIcon", item->ItemIcon, item->UseAtlas);
  SetSprite(m_root, "Sprite_Quality", item->QualityBgName);
  SetText(m_root, "Label_ItemCount", Str(speciality->reward_count_));
  if (position >= 0 && position < static_cast<int>(names.size()))
    SetText(m_root, "Label_PlayerName", Lang(names[position]));
}

void FamilyBigWarSpecialityItem::InitCard(int cardID) {
  // Clears a reward shown earlier in this slot; otherwise a press on the hero would bring up that
  // reward's tip.
  m_reward = nullptr;
  auto row = GameClient::getCardData(cardID);
  if (!row) return;
  auto head = PubMethod::GetNormalCardHeadData(row, row->init_star_, 1, 0);
  SetSprite(m_root, "Sprite_ItemIcon", head->Icon, head->UseAtlas);
  SetSprite(m_root, "Sprite_Quality", head->QualitySprite);
  SetText(m_root, "Label_ItemCount", "");
  SetText(m_root, "Label_PlayerName", head->CardName);
}

void FamilyBigWarSpecialityItem::ShowTips(Ref<GameObject> btn) {
  if (!m_reward) return;
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(),
                                             PubMethod::GetItemNormalData(m_reward), btn, 0);
}
void FamilyBigWarSpecialityItem::HideTips(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}
