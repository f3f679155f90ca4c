/*
 * Lists the heroes on whom a skill of the expedition can be spent, and asks for the healing when a
 * row's button is pressed. The window hands its list to the row pool, and each row keeps the data
 * it last showed. A press checks that data and then sends a command; health and stars on screen
 * change only when new data is set.
 */
#include "game/pve/expedition/ExpeditionAddHpUI.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/import/Hero.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

ExpeditionAddHpItemUI::ExpeditionAddHpItemUI(Ref<GameObject> row)
    : m_root(row), m_head(New<NormalCardHeadUI>(row->Find("NormalCardHead"))) {
  // The button is optional, here and in Show: a row without it only displays.
  if (row->Find("Button_AddHp")) AddBtnMsg(row, "Button_AddHp", {this, [this] { AddCardHp(); }});
}

void ExpeditionAddHpItemUI::Show(Ref<ExpeditionAddHpItemData> data) {
  m_data = data;
  m_head->SetData(data->headData, true);
  m_root->FindComponent<Slider>("Slider_HealthPercent")->SetValue(data->healthPercent);
  m_root->FindComponent<UISpriteLabel>("FightNumLabel")->SetText(Str(data->fightNum));
  Widgets::SetText(m_root, "Label_Health", data->health);
  m_root->Find("FXU_ExpeditionAddHp")->SetActive(data->showAddHpFx);
  auto button = m_root->Find("Button_AddHp");
  if (!button) return;
  Widgets::SetText(button, "Label", data->buttonName);
  LookUsable(button, data->hasTimes, "button2");
}

// The first check that fails is the one the player is told of: uses, then health, then stars.
void ExpeditionAddHpItemUI::AddCardHp() {
  if (!m_data || !m_data->headData) return;
  // "The skill "", "" was used already"
  if (!m_data->hasTimes) return Toast(Str(Lang(525), m_data->buttonName, Lang(526)));
  // Health is a fraction, so 0.99 can still be healed and 1 cannot.
  if (m_data->healthPercent >= 1) return Toast(523);                    // "This hero is in full health"
  if (GameClient::getExpTotalStar() < m_data->cost) return Toast(524);  // "Not enough stars"
  int hero = m_data->headData->Id, outfit = FashionSys::GetWearFashionID(hero);
  // Both -1 and 0 count as no outfit. With any other value the command carries the id from
  // getTalentCardSid in place of the head's own.
  if (outfit != -1 && outfit != 0) hero = ClientImport::getTalentCardSid(hero);
  VornCore::HandleGMCmd(Str("addExpeditionHp ", m_data->nodeId, " ", m_data->skillId, " ", hero));
}

ExpeditionAddHpUI::ExpeditionAddHpUI()
    : UIBase("ExpeditionSys/ExpeditionAddHp"),
      m_rows(
          CellsOf<ExpeditionAddHpItemUI>(m_root->Find("AddHpItems"), "ExpeditionSys/ExpeditionAddHpItem")) {
  AddBtnMsg(m_root, "Btn_Close", {this, [this] { Enable(false); }});
}

void ExpeditionAddHpUI::SetData(Ref<ExpeditionAddHpData> data, bool reposition) {
  m_data = data;
  Enable(true);
  auto rows = data ? data->itemDataList : nullptr;
  // A null list reaches the pool too; only the title and the notices below are left as they were.
  reposition ? m_rows.Show(rows) : m_rows.Update(rows);
  if (!rows) return;
  Widgets::SetText(m_root, "Label_Title", data->title);
  Widgets::Show(m_root, "Label_Tips", rows.Count() > 0);
  Widgets::Show(m_root, "Nobody", !rows.Count());
}
