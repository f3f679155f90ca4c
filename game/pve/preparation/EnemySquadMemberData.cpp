/*
 * Turns a hero record into what an enemy's place shows, and draws it. The data object works out
 * health and death first, since the head's data depends on them; the view then shows the head, a
 * mark for the dead and a health bar. A view whose template couldn't be created has no root, and
 * its methods then do nothing.
 */
#include "game/pve/preparation/EnemySquadMemberData.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Slider.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PveData.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

EnemySquadMemberData::EnemySquadMemberData(Ref<SCardDisplayInfo> hero, bool showHealthPercent, bool isSouth) {
  auto card = getCardData(hero->card_sid_);
  // An unknown card keeps the defaults: alive, health 0 and an empty head.
  if (!card) return;
  if (showHealthPercent) {
    m_healthPercent =
        isSouth ? getSouthCardHPRate(hero->card_sid_, 0) : getPlayerCardDeadFlag(hero->card_sid_, 0);
    // Death is judged only where health is asked for; otherwise the 0 in m_healthPercent would
    // make every hero dead.
    m_isDead = m_healthPercent <= 0;
  }
  m_cardData =
      PubMethod::GetNormalCardHeadData(card, hero->star_, hero->rank_, hero->level_, m_isDead, false);
}

EnemySquadMemberUI::EnemySquadMemberUI(Ref<GameObject> parent, float scale)
    : m_root(PubMethod::GetInstanceGObyPath("ExpeditionSys/EnemySquadMember", parent)) {
  if (!m_root) return;
  m_root->SetLocalScale({scale, scale, scale});
  m_cardHead = New<NormalCardHeadUI>(m_root);
  Hide();
}

void EnemySquadMemberUI::SetData(Ref<EnemySquadMemberData> heroInfo) {
  if (!m_root) return;
  m_cardHead->SetData(heroInfo->m_cardData, true);
  Widgets::Show(m_root, "IsDead", heroInfo->m_isDead);
  auto health = m_root->FindComponent<Slider>("HealthPercent");
  // The second condition hides the bar of a living hero whose health isn't shown, as its
  // percentage stays 0.
  health->Owner()->SetActive(!heroInfo->m_isDead && heroInfo->m_healthPercent > 0);
  health->SetValue(heroInfo->m_healthPercent);
  m_root->SetActive(true);
}

void EnemySquadMemberUI::Hide() {
  if (m_root) m_root->SetActive(false);
}
void EnemySquadMemberUI::Destroy() {
  m_cardHead = nullptr;
  if (auto root = std::exchange(m_root, nullptr)) ::Destroy(root);
}
