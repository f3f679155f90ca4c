/*
 * Shows one hero as a card with frame, icon, name and a mark for owning it, and on a tap opens the
 * dialog that tells how to get the hero's fragments. SetData must run before a tap has an effect,
 * as it stores the record that ShowWays reads.
 */
#include "game/battle/formation/RecommendFormationCardUI.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/native/config/HeroData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Rewards.h"

RecommendFormationCardUI::RecommendFormationCardUI(Ref<GameObject> parent)
    : UIBase("RecommendFormationDialog/RecommendFormationCard", parent) {
  VNCommonFunc::AddBtnMsg(m_root, {this, [this] { ShowWays(); }});
}

void RecommendFormationCardUI::SetData(int cardId, GameClient::EQualityLevel quality) {
  m_data = GameClient::getCardData(cardId);
  // The card switches itself on or off here, and the window counts the enabled ones afterwards. An
  // unknown id also leaves m_data null, so ShowWays does nothing.
  Enable(static_cast<bool>(m_data));
  if (!m_data) return;
  m_root->FindComponent<Sprite>("Sprite_Quality")
      ->SetSpriteName(PubMethod::GetQualityBGName(quality, 1, false));
  Widgets::SetSprite(m_root, "Sprite_Icon", m_data->cardIcon_,
                     PubMethod::GetAtlasByAtlasName(m_data->atlasName_));
  Widgets::SetText(m_root, "Label_Name", m_data->cardName_);
  m_root->Find("Sprite_Have")->SetActive(PubMethod::CheckCardActived(cardId));
}

void RecommendFormationCardUI::ShowWays() {
  if (m_data) PublicDialogSys::GetInstance()->ShowGetPathDialog(m_data->fragment_id_);
}
