/*
 * Shows the player's own card in the race: name, level, VIP level, place, power, head and
 * strongest heroes. The window is built once and then only hidden by its buttons, so Show can fill
 * it again; Destroy ends it for good. Place and power come in as finished text, while the rest is
 * read from the client's player at each Show.
 */
#include "game/activities/race/FightRankDetailUI.h"

#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/model/GameCard.h"
#include "game/ui/CellPool.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace VNCommonFunc;

FightRankDetailUI::FightRankDetailUI() : m_root(PubMethod::OnScreen("FightRankDialog/FightRankDetail")) {
  // Both the button and the backdrop close the window, and closing only hides it.
  for (const char* name : {"Btn_Close", "Btn_CloseBg"}) {
    AddBtnMsg(m_root, name, {this, [this](Ref<GameObject>) { m_root->SetActive(false); }});
  }
}

void FightRankDetailUI::Show(const Text& place, const Text& power) {
  constexpr int shown = 6;
  m_root->SetActive(true);
  auto player = GameClient::game_client_->player_;
  auto set = [this](const char* label, const Text& text) { Widgets::SetText(m_root, label, text); };
  Widgets::SetName(m_root, "Label_Name", player->playerName_);
  set("Label_Level", Str(player->player_level_));
  set("VipNum", Str("VIP ", player->player_vip_level_));
  set("Label_Rank", place);
  set("FightNum", power);
  GetComponentByName<TextureWidget>(m_root, "Texture_HeadIcon")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(player->headIcon_id_));
  PubMethod::ShowPlayerHeadBox(player->headIcon_id_, GetComponentByName<Sprite>(m_root, "Sprite_HeadBox"),
                               GetComponentByName<Sprite>(m_root, "Sprite_LevelBox"),
                               GetComponentByName<Sprite>(m_root, "Sprite_VipBox"));
  CellPool<NormalCardHeadUI> heads(m_root->Find("Cards"), PubMethod::Template("SharePrefab/NormalCardHead"));
  // The pool lives only as long as this call and knows nothing of the heads made by an earlier
  // one. Without this they would stay, and each Show would add up to six more.
  m_root->Find("Cards")->DestroyChildren();
  heads.Show(LazyUpChecker::GetTopCard(shown, true), [](NormalCardHeadUI& head, const Ref<GameCard>& card) {
    head.SetData(PubMethod::GetNormalCardHeadData(card), true);
    head.HideName();
  });
}

void FightRankDetailUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}
