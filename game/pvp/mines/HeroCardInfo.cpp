#include "game/pvp/mines/HeroCardInfo.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Slider.h"
#include "game/battle/formation/FormationSysPredefine.h"
#include "game/native/model/CardFormation.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

HeroCardInfo::HeroCardInfo(Ref<GameObject> panel, int index, Callback<Ref<CardSlot>> cardOffBattleReq,
                           Callback<int> cardOnBattleReq)
    : gameObject(PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_heroInfo, panel)),
      m_check(gameObject->Find(FormationSysPredefine::m_check)),
      m_gray(gameObject->Find(FormationSysPredefine::m_gray)),
      m_isDead(gameObject->Find("Label_IsDead")),
      m_healthPercent(gameObject->FindComponent<Slider>("HealthPercent")),
      m_cardHead(New<NormalCardHeadUI>(gameObject)),
      m_cardOffBattleReq(cardOffBattleReq),
      m_cardOnBattleReq(cardOnBattleReq) {
  constexpr float side = 136;
  gameObject->GetOrAdd<BoxCollider2D>()->SetSize({side, side});
  gameObject->SetName(Str(index));
  SetTexts(gameObject, {{"Label_IsDead", 1278}});
  AddBtnMsg(gameObject, {this, &HeroCardInfo::OnClickHero});
}

void HeroCardInfo::SetCardInfo(Ref<HeroCardData> data) {
  gameObject->SetActive(data != nullptr);
  if (!data) return;
  m_cardSlot = data->m_cardSlot;
  m_cardHead->SetData(data->m_data, true);
  m_cardID = data->m_data->Id;
  m_check->SetActive(data->m_onBattle);
  m_gray->SetActive(data->m_onBattle);
  m_isDead->SetActive(data->m_isDead);
  bool showsHealth = !data->m_isDead && data->m_healthPercent > 0;
  m_healthPercent->Owner()->SetActive(showsHealth);
  if (showsHealth) m_healthPercent->SetValue(data->m_healthPercent);
  if (data->m_isDead) m_cardHead->HideStar();
}

void HeroCardInfo::OnClickHero(Ref<GameObject>) {
  if (!m_cardOffBattleReq) return;
  if (m_cardSlot) {
    m_cardOffBattleReq(m_cardSlot);
  } else {
    m_cardOnBattleReq(m_cardID);
  }
}
