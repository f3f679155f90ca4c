/*
 * Looks up the parts of a hero's widget once and fills them from the data at each SetData. Derived
 * classes call this SetData first, then ClearState, and then switch on the marks that apply.
 */
#include "game/battle/formation/FormationHeroInfoUI.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/native/model/GameCard.h"
#include "game/pve/breakout/PlotDataManager.h"

FormationHeroInfoUI::FormationHeroInfoUI(Ref<GameObject> instance)
    : m_root(instance),
      m_stateTypeGos(instance->Find("State")->Children()),
      m_infoGo(instance->Find("Info")),
      m_healthPercent(instance->FindComponent<Slider>("HealthPercent")),
      m_index(instance->FindComponent<Label>("Label_Index")),
      m_attriIcon(instance->FindComponent<Sprite>("Sprite_attri")),
      m_cardHead(New<NormalCardHeadUI>(instance)) {}

void FormationHeroInfoUI::SetData(Ref<FormationHeroInfoData> data) {
  // Precedes the null check, so that a hidden widget comes back even without data.
  Enable(true);
  if (!data) return;
  m_infoGo->SetActive(data->cardLevel > 0);
  m_cardHead->SetData(data->m_cardData, true);
  m_healthPercent->Owner()->SetActive(data->healthPercent > 0);
  m_healthPercent->SetValue(data->healthPercent);
  m_index->Owner()->SetActive(!data->index.IsEmpty());
  m_index->SetText(data->index);
  // Widgets may lack Sprite_attri, so this part comes last and is skipped there.
  if (!m_attriIcon) return;
  m_attriIcon->Owner()->SetActive(!data->attriStr.IsEmpty());
  m_attriIcon->SetSpriteName(data->attriStr);
}

void FormationHeroInfoUI::ClearState() {
  for (Ref<GameObject> mark : m_stateTypeGos) mark->SetActive(false);
}

void FormationHeroInfoUI::ShowPlotCity(const Ref<GameObject>& mark, int cardId) {
  constexpr int cities = 10, citiesOfPart = 2;
  for (Ref<BarbarianCityData> city : PlotDataManager::Cities()) {
    auto isHere = [=](const Ref<GameCard>& card) { return card->card_data_->card_sid_ == cardId; };
    if (city->cityId < 1 || city->cityId > cities || city->PlotCardList.FindIndex(isHere) < 0) continue;
    // Two cities share a picture: ids 1 and 2 give 1, 3 and 4 give 2, 9 and 10 give 5. The loop
    // goes on after a match, so the last city with the card decides.
    mark->First<Sprite>()->SetSpriteName(Str((city->cityId + 1) / citiesOfPart));
  }
}

void FormationHeroInfoUI::Destory() {
  ::Destroy(m_root);
}
