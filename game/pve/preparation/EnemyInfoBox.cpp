/*
 * Fills two views of an enemy from the same formation record: a small box with its head and
 * element, and a tips panel that adds a message. The panel starts hidden, and its background grows
 * with the message from a height that is measured once, before any text is set.
 */
#include "game/pve/preparation/EnemyInfoBox.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Widgets.h"

void EnemyInfoBox::Show(Ref<::FormationInfo> info) {
  FormationInfo = info;
  m_cardHead->SetData(info->m_cardData, true);
  Widgets::SetSprite(BoxGO(), "Sprite_Element", info->m_elementSpriteName);
}

EnemyTipsBox::EnemyTipsBox(Ref<GameObject> tips)
    : m_tipsObj(tips),
      m_cardHead(New<NormalCardHeadUI>(tips->Find("TopInfo"))),
      m_tipsBgH(tips->FindComponent<Sprite>("Sprite_Bg")->GetHeight()) {
  Hide();
}

void EnemyTipsBox::Show(Ref<FormationInfo> info, float posX) {
  m_cardHead->SetData(info->m_cardData, true);
  m_tipsObj->FindComponent<Sprite>("Sprite_SaleIcon")->SetSpriteName(info->m_elementSpriteName);
  auto message = m_tipsObj->FindComponent<Label>("Label_Content1");
  message->SetText(info->m_enemyMessage);
  // The label's height counts only when there is a message: over a background of 100, a text 40
  // high gives 140, an empty one leaves 100.
  int more = info->m_enemyMessage.IsEmpty() ? 0 : message->GetHeight();
  m_tipsObj->FindComponent<Sprite>("Sprite_Bg")->SetHeight(m_tipsBgH + more);
  Vec3 at = m_tipsObj->LocalPosition();
  m_tipsObj->SetLocalPosition({posX, at.y, at.z});
  m_tipsObj->SetActive(true);
}
