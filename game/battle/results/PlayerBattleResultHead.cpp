/*
 * Fills a player's box with picture, frames, name, level and power. ShowFrames needs no object of
 * the class, and NormalBattleWinPanel uses it for the lord's plate as well.
 */
#include "game/battle/results/PlayerBattleResultHead.h"

#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"

void PlayerBattleResultHead::Show(const BattleResultHeadInfo& headInfo, bool hasWon) {
  const Color shaded = {0.45f, 0.45f, 0.5f, 1};
  m_boxGO->SetActive(true);
  auto picture = m_boxGO->FindComponent<TextureWidget>("Sprite_HeadIcon");
  picture->SetMaterial(PubMethod::GetPlayerIconMaterialByName(headInfo.HeadIcon));
  // Set for the winner too, as the same box may have been shaded by an earlier result.
  picture->SetColor(hasWon ? Color() : shaded);
  ShowFrames(m_boxGO, headInfo.HeadIconId);
  Widgets::SetText(m_boxGO, "Label_Name", TextLayout::Literal(headInfo.PlayerName));
  Widgets::SetText(m_boxGO, "Label_Level", ToText(headInfo.Level));
  Widgets::SetText(m_boxGO, "Label_BattleValue", Str(Lang(1193), headInfo.BattleValue));  // "Power"
}

void PlayerBattleResultHead::ShowFrames(const Ref<GameObject>& boxGO, int headIconId) {
  auto head = boxGO->FindComponent<Sprite>("Sprite_HeadBackground");
  auto level = boxGO->FindComponent<Sprite>("Sprite_LevelBackground");
  // A box that lacks one of the two sprites keeps the other as it was, so the frames change
  // together or not at all.
  if (!head || !level) return;
  head->SetSpriteName(PubMethod::GetPlayerHeadBoxName(PlayerHeadBoxType::headBox, headIconId));
  level->SetSpriteName(PubMethod::GetPlayerHeadBoxName(PlayerHeadBoxType::levelBox, headIconId));
  PubMethod::SetPlayerHeadBoxAtlas(headIconId, head, nullptr);
}
