/*
 * Shows the line-up of another player: the cards in fixed places, then head, name and fighting
 * strength. The constructor wraps the children of TeamCards in card widgets and leaves the dialog
 * disabled; RefreshUIByData enables it and fills the widgets. Places and cards are matched by
 * index, so the order of the children in the prefab is the order of the cards.
 */
#include "game/family/citywar/LookPlayerInfoDialog.h"

#include "abi/CityWarRecords.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/config/HeroData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace Widgets;

LookPlayerInfoDialog::LookPlayerInfoDialog() : UIBase(Text("FamilyBigWar/LookPlayerDialog")) {
  auto places = m_root->Find("TeamCards");
  for (int i = 0; i < places->ChildCount(); ++i) {
    m_cardHeadUIs.Add(New<NormalCardHeadUI>(places->Child(i)));
    m_cardHeadUIs[i]->Hide();
  }
  VNCommonFunc::AddBtnMsg(m_root, "Btn_Close", {this, [this] { Destroy(); }});
  Enable(false);
}

void LookPlayerInfoDialog::RefreshUIByData(const Ref<PFamWarLineup>& lineUpInfo) {
  if (!m_root || !lineUpInfo) return;
  Enable(true);
  // The line-up may come without its player. The cards are then drawn with an empty name and head
  // 0, and ShowPlayer is skipped, since it needs a real record.
  Text name = lineUpInfo->player ? lineUpInfo->player->PlayerName : Text("");
  int face = lineUpInfo->player ? lineUpInfo->player->HeadId : 0;
  if (auto cards = lineUpInfo->cards; cards && cards.Count()) {
    // It counts places, not cards. With five places and three cards, places 3 and 4 are hidden;
    // cards beyond the last place are not drawn.
    for (int i = 0; i < m_cardHeadUIs.Count(); ++i) {
      if (i >= cards.Count()) {
        m_cardHeadUIs[i]->Hide();
      } else if (auto row = GameClient::getCardData(cards[i]->card_sid_)) {
        m_cardHeadUIs[i]->BoxGO()->SetActive(true);
        auto head = PubMethod::GetNormalCardHeadData(row, cards[i]->card_star_, cards[i]->card_rank_,
                                                     cards[i]->card_level);
        m_cardHeadUIs[i]->SetData(PubMethod::InTeamOf(name, head, face), true);
      }
    }
  }
  if (lineUpInfo->player) ShowPlayer(*lineUpInfo->player);
  SetText(m_root, "FightLabel", Str(lineUpInfo->FightAbility));
}

void LookPlayerInfoDialog::ShowPlayer(const PFamWarTeamInfo_Player& player) {
  auto icon = m_root->FindComponent<TextureWidget>("Texture_LeadIcon");
  // The head is drawn by the material, so no main texture may stay set beside it.
  icon->SetMainTexture(nullptr);
  icon->SetMaterial(PubMethod::GetPlayerIconMaterialById(player.HeadId));
  PubMethod::ShowPlayerHeadBox(player.HeadId, m_root->FindComponent<Sprite>("Sprite_HeadBox"),
                               m_root->FindComponent<Sprite>("Sprite_LevelBox"),
                               m_root->FindComponent<Sprite>("Sprite_VipBox"));
  Widgets::SetName(m_root, "NameLabel", player.PlayerName);
}
