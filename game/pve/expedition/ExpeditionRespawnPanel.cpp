/*
 * Lists fallen heroes and lets the player spend an item to revive one. A press checks the item
 * count and sends a command, but the row itself stays dead. It turns alive when
 * HandleExpeditionReviveCard is called with the card's id, which also refreshes the count. The
 * rows keep this state in the units they were given.
 */
#include "game/pve/expedition/ExpeditionRespawnPanel.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"

#include "abi/HeroRecords.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/native/model/GameCard.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"

using namespace VNCommonFunc;

namespace {
// Five heroes stay put; with the sixth the list can be dragged.
constexpr int withoutScrolling = 5;
}

void RespawnUnit::Respawn() {
  // The same id that HandleExpeditionReviveCard compares to find the row.
  VornCore::HandleGMCmd(Str("expeditionRevive ", Card->card_data_->card_sid_));
}

// --- A hero.

RespawnUnitUI::RespawnUnitUI(Ref<GameObject> row) : m_root(row) {
  AddBtnMsg(row, {this, [this] {
                    // A revived hero stays in the list, so the press must be ignored here, or a
                    // second command would go out for him.
                    if (m_unit->IsAlive) return;
                    // Having exactly the cost is enough.
                    if (ExpeditionSys::GetRespawnItemCount() < ExpeditionSys::GetRespawnItemCost())
                      return ExpeditionSys::ShowNotEnoughItem2Respawn();
                    m_unit->Respawn();
                  }});
}

void RespawnUnitUI::Show(Ref<RespawnUnit> unit) {
  m_unit = unit;
  int count = 0;
  Text star;
  // Fills count and star, which the loop below uses.
  PubMethod::GetShowStarInfo(unit->Card->game_card_->card_star_level_, count, star);
  // The plus promotes a small integer type to int, so that Str gets a number and not a character.
  Widgets::SetText(m_root, "Label_CardLevel", Str(+unit->Card->game_card_->card_level_));
  auto stars = m_root->Find("Stars");
  int index = 0;
  for (const auto& one : stars->Children()) {
    // With a count of 3 the children 0, 1 and 2 are on and the rest are off.
    one->SetActive(index++ < count);
    one->Get<Sprite>()->SetSpriteName(star);
  }
  stars->Get<Grid>()->Reposition();
  // Showing a unit marks it dead, whatever IsAlive said before, so Open should be given fallen
  // heroes only.
  ShowAlive(false);
}

void RespawnUnitUI::ShowAlive(bool alive) {
  m_unit->IsAlive = alive;
  m_root->Find("Dead")->SetActive(!alive);
  m_root->Find("Alive")->SetActive(alive);
  // The atlas depends on the state as well, so the icon is set again at each change.
  Widgets::SetSprite(m_root, "Sprite_Icon", m_unit->Card->card_data_->cardIcon_,
                     PubMethod::GetAtlasByAtlasName(m_unit->Card->card_data_->atlasName_, false, !alive));
}

// --- All of them.

ExpeditionRespawnPanel::ExpeditionRespawnPanel(Callback<> closed)
    : UIBase("ExpeditionSys/ExpeditionRespawn"),
      m_rows(CellsOf<RespawnUnitUI>(m_root->Find("Grid"), "ExpeditionSys/RespawnUnit")) {
  for (const char* close : {"Btn_Close", "Btn_BG"}) {
    AddBtnMsg(m_root, close, {this, [=, this] {
                                // The panel is already hidden when the callback runs.
                                Enable(false);
                                closed();
                              }});
  }
}

void ExpeditionRespawnPanel::Open(const List<Ref<RespawnUnit>>& units) {
  Enable(true);
  m_rows.Show(units);
  // Follows the filling of the rows, so that scrolls inside them are found too.
  for (const auto& scroll : m_root->Find("Grid")->All<DragScroll>())
    scroll->SetEnabled(units.Count() > withoutScrolling);
  ShowItemCount();
}

void ExpeditionRespawnPanel::HandleExpeditionReviveCard(int card_sid) {
  ShowItemCount();
  // Goes through all rows without stopping at a match; an id that is not listed changes only the
  // item count.
  for (int i = 0; i < m_rows.Count(); ++i) {
    if (m_rows[i]->Unit()->Card->card_data_->card_sid_ == card_sid) m_rows[i]->ShowAlive(true);
  }
}

void ExpeditionRespawnPanel::ShowItemCount() {
  Widgets::SetText(m_root, "ItemCount", Str(ExpeditionSys::GetRespawnItemCount()));
}
