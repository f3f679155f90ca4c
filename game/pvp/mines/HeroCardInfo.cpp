/*
 * Builds the box of one hero from the formation template, fills it from HeroCardData and turns a
 * touch into a request. SetCardInfo remembers the slot and the card's id, and OnClickHero decides
 * by them: with a slot it asks to free it, without one it asks to place the card.
 */
#include "game/pvp/mines/HeroCardInfo.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Slider.h"
#include "game/battle/formation/FormationSysPredefine.h"
#include "game/native/model/CardFormation.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

HeroCardInfo::HeroCardInfo(Ref<GameObject> panel, int index, Callback<Ref<CardSlot>> cardOffBattleReq,
                           Callback<int> cardOnBattleReq)
    : m_gameObject(PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_heroInfo, panel)),
      m_check(m_gameObject->Find(FormationSysPredefine::m_check)),
      m_gray(m_gameObject->Find(FormationSysPredefine::m_gray)),
      m_isDead(m_gameObject->Find("Label_IsDead")),
      m_healthPercent(m_gameObject->FindComponent<Slider>("HealthPercent")),
      m_cardHead(New<NormalCardHeadUI>(m_gameObject)),
      m_cardOffBattleReq(cardOffBattleReq),
      m_cardOnBattleReq(cardOnBattleReq) {
  constexpr float side = 136;
  m_gameObject->GetOrAdd<BoxCollider2D>()->SetSize({side, side});
  m_gameObject->SetName(Str(index));
  AddBtnMsg(m_gameObject, {this, &HeroCardInfo::OnClickHero});
}

void HeroCardInfo::SetCardInfo(Ref<HeroCardData> data) {
  m_gameObject->SetActive(data != nullptr);
  // The slot and id of the last hero stay remembered behind the hidden box.
  if (!data) return;
  m_cardSlot = data->m_cardSlot;
  m_cardHead->SetData(data->m_data, true);
  m_cardID = data->m_data->Id;
  m_check->SetActive(data->m_onBattle);
  m_gray->SetActive(data->m_onBattle);
  m_isDead->SetActive(data->m_isDead);
  // The living with a health of 0 get no bar instead of an empty one; at 0.4 the slider stands at
  // 0.4.
  bool showsHealth = !data->m_isDead && data->m_healthPercent > 0;
  m_healthPercent->Owner()->SetActive(showsHealth);
  if (showsHealth) m_healthPercent->SetValue(data->m_healthPercent);
  if (data->m_isDead) m_cardHead->HideStar();
}

void HeroCardInfo::OnClickHero(Ref<GameObject>) {
  // The callbacks come as a pair: this test stands for both.
  if (!m_cardOffBattleReq) return;
  if (m_cardSlot) {
    m_cardOffBattleReq(m_cardSlot);
  } else {
    m_cardOnBattleReq(m_cardID);
  }
}
