/*
 * Makes the buttons that filter the hero list by attack type. The name of the button's object is
 * the key throughout: it selects the caption, is sent on a click and is compared in SetSelected.
 * The translated caption is only for show, so the language has no effect on filtering.
 */
#include "game/battle/formation/HeroTypeBtn.h"

#include "engine/ui/Label.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/VNCommonFunc.h"

namespace {

constexpr Color selectedColor = {1, 252 / 255.f, 199 / 255.f, 1},
                unSelectedColor = {178 / 255.f, 150 / 255.f, 105 / 255.f, 1};

}  // namespace

HeroTypeBtn::HeroTypeBtn(Ref<GameObject> btn, Text btnName, Callback<Text> selectCardType)
    : m_btn(btn),
      m_selected(btn->Find("Selected")),
      m_unSelected(btn->Find("UnSelected")),
      m_btnName(btn->FindComponent<Label>("Label")) {
  m_btnName->SetText(btnName);
  auto select = [selectCardType](Ref<GameObject> button) { selectCardType(button->Name()); };
  VNCommonFunc::AddBtnMsg(btn, {this, select}, VNCommonFunc::Trigger::OnClick, AudioType::TabChange);
}

// Called on each button with the same name, this lights the one that matches and resets the
// others; a name that no button has leaves all unselected.
void HeroTypeBtn::SetSelected(Text name) {
  bool isSelected = m_btn->Name() == name;
  m_btnName->SetColor(isSelected ? selectedColor : unSelectedColor);
  m_selected->SetActive(isSelected);
  m_unSelected->SetActive(!isSelected);
}

List<Ref<HeroTypeBtn>> HeroTypeBtn::Below(const Ref<GameObject>& parent,
                                          const Callback<Text>& selectCardType) {
  static const Map<Text, Text> captions = {{"Button_ALL", "ECardAttackType_None"},
                                           {"Button_MT", "ECardAttackType_Tank"},
                                           {"Button_AD", "ECardAttackType_AD"},
                                           {"Button_AP", "ECardAttackType_AP"}};
  auto buttons = List<Ref<HeroTypeBtn>>::New();
  auto language = VNLocalDataManager::GetLocalDataMap<LanguageMap>();
  // Without the language table no button is made, so the children get neither caption nor click
  // handler, and the caller receives an empty list, not null.
  if (!language) return buttons;
  for (const Ref<GameObject>& button : parent->Children()) {
    buttons.Add(
        New<HeroTypeBtn>(button, language->Translate(captions.Find(button->Name()), true), selectCardType));
  }
  return buttons;
}
