#include "game/heroes/details/CardInfoSysMainUI.h"

#include "abi/EnumNames.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Toggle.h"
#include "game/guide/LazyUpChecker.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/awakening/CardAwakePanelUI.h"
#include "game/heroes/destiny/CardDestinyItemDetailUI.h"
#include "game/heroes/destiny/CardDestinyOnLeftUI.h"
#include "game/heroes/destiny/CardDestinyPanelUI.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/details/CardLeftPanelUI.h"
#include "game/heroes/details/CardPetInfoOnLeftUI.h"
#include "game/heroes/details/CardPropPanelUI.h"
#include "game/heroes/details/CardPropValueEffectUI.h"
#include "game/heroes/equipment/CardEquipPanelUI.h"
#include "game/heroes/growth/CardStarUpCheckDialog.h"
#include "game/heroes/skills/CardSkillPanelUI.h"
#include "game/heroes/skills/CardUniqueSkillPanelUI.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

struct CardInfoSysMainUI::Page {
  const char* tab;
  CardInfoSysFuncType type;
  const char* content;
};
const CardInfoSysMainUI::Page CardInfoSysMainUI::pages[] = {
    {"Toggle_Prop", CardInfoSysFuncType::PropCase, "CardInfoPropCase"},
    {"Toggle_Skill", CardInfoSysFuncType::SkillCase, "CardInfoSkillCase"},
    {"Toggle_Destiny", CardInfoSysFuncType::DestinyCase, "CardInfoDestinyCase"},
    {"Toggle_UniqueSkill", CardInfoSysFuncType::UniqueSkillCase, "CardUniqueSkillCase"}};

// --- Building.

CardInfoSysMainUI::CardInfoSysMainUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack,
                                     List<Ref<CardInfoHeroData>> heroes, CardInfoSysFuncType type)
    : m_root(PubMethod::GetInstanceGObyPath("CardInfoSys/CardInfoSys", parent)),
      m_pagesGo(m_root->Find("CardInfoFuncCase")),
      m_callBack(callBack),
      m_type(type),
      m_left(New<CardLeftPanelUI>(m_root->Find("CardInfoShowCase"), callBack, heroes, type)) {
  Setbox_bb(false);
  AddBtnMsg(m_root, "Button_Left", {this, [=] { callBack->OnArrowClick(true); }});
  AddBtnMsg(m_root, "Button_Right", {this, [=] { callBack->OnArrowClick(false); }});
  AddBtnMsg(m_root, "Button_Tips", {this, [this] { OnHelp(); }});
  AddBtnMsg(m_root, "Button_Back", {this, [this] { OnBack(); }});
  bool isEquipment = type == CardInfoSysFuncType::EquipCase;
  Show(m_root, "FuncCaseToggles", !isEquipment);
  if (isEquipment) {
    MakeEquipment();
  } else {
    MakePages();
  }
}

void CardInfoSysMainUI::MakeEquipment() {
  for (const char* other :
       {"CardStarUpCheckDialog", "PropValueEffect", "CardInfoFuncCase", "CardInfoAwakeCase"}) {
    Show(m_root, other, false);
  }
  m_equipment = New<CardEquipPanelUI>(m_root->Find("CardInfoWeaponCase"), m_callBack);
  m_pet = New<CardPetInfoOnLeftUI>(m_root, m_callBack);
}

void CardInfoSysMainUI::MakePages() {
  m_awakening = New<CardAwakePanelUI>(m_root->Find("CardInfoAwakeCase"), m_callBack);
  m_properties = New<CardPropPanelUI>(m_root->Find("CardInfoPropCase"), m_callBack);
  m_skills = New<CardSkillPanelUI>(m_root->Find("CardInfoSkillCase"), m_callBack);
  m_destinies = New<CardDestinyPanelUI>(m_root->Find("CardInfoDestinyCase"), m_callBack);
  m_uniqueSkill = New<CardUniqueSkillPanelUI>(m_root->Find("CardUniqueSkillCase"), m_callBack);
  m_gains = New<CardPropValueEffectUI>(m_root);
  m_starQuestion = New<CardStarUpCheckDialog>(m_root);
  AddBtnMsg(m_root, "ToggleLock", {this, [this] { m_callBack->OnUniqueLockBtn(); }});

  for (const Page& page : pages) MakeTab(page);
  m_destinyNames = New<CardDestinyOnLeftUI>(m_root->Find("DestinyPlace"));
  if (auto names = m_destinyNames->GetRoot()) {
    AddBtnMsg(names, {this, [this] { OnSelectToggle(pages[2]); }});
  }
  SetSelectPanel(m_type);
}

void CardInfoSysMainUI::MakeTab(const Page& page) {
  auto tab = m_root->Find(page.tab);
  if (!tab) return;
  m_tabs.Add(page.type, tab->Get<Toggle>());
  ShowRedTip(page.type, false);
  AddBtnMsg(tab, {this, [=, this] { OnSelectToggle(page); }}, VNCommonFunc::Trigger::OnClick,
            AudioType::TabChange);
}

void CardInfoSysMainUI::Enable(bool enable) {
  SetActive(m_root, enable);
}

void CardInfoSysMainUI::DestroyUI() {
  if (m_gains) m_gains->Destroy();
  if (m_left) m_left->Destroy();
  if (m_equipment) m_equipment->Destroy();
  ::Destroy(m_root);  // with all that the other panels have
}

// --- The pages.

// Or the awakening in their place.
void CardInfoSysMainUI::ShowPages(bool show) {
  m_pagesGo->SetActive(show);
  Show(m_root, "FuncCaseToggles", show);
  if (show) m_awakening->SetActive(false);
}

// Its toggle may be switched by code as well; a page shows while its tab is on and can be seen.
void CardInfoSysMainUI::SetTogglesInfo(const Page& chosen) {
  if (auto tab = m_tabs.Find(chosen.type)) tab->SetValue(true);
  for (const Page& page : pages) {
    auto tab = m_tabs.Find(page.type);
    if (!tab) continue;
    bool isShown = tab->GetValue() && tab->Owner()->IsActive();
    Show(m_root, page.content, isShown);
    if (isShown) m_type = page.type;
  }
}

void CardInfoSysMainUI::OnSelectToggle(const Page& page) {
  m_skills->HideParticle();
  ShowPages(true);
  SetTogglesInfo(page);
  m_callBack->OnToggleClick();
}

void CardInfoSysMainUI::SetSelectPanel(CardInfoSysFuncType type) {
  bool isNew = std::exchange(m_type, type) != type;
  if (type == CardInfoSysFuncType::AwakeCase) return m_callBack->OnToggleClick();
  ShowPages(true);
  for (const Page& page : pages) {
    if (page.type == type) SetTogglesInfo(page);
  }
  if (isNew) m_callBack->OnToggleClick();
}

void CardInfoSysMainUI::Open(CardInfoSysFuncType type) {
  m_type = type;
  SetSelectPanel(type);
}

void CardInfoSysMainUI::SetToggleBtnActive(List<bool> flags, int cardId) {
  int i = 0;
  for (auto [type, tab] : m_tabs) tab->Owner()->SetActive(flags[i++]);
  m_root->FindComponent<Grid>("FuncCaseToggles")->Reposition();
  ShowSkillRedTips(cardId);
  RefreshUniqueSkillToogleRedTip(game_client_->card_bag_->getGameCard(cardId));
}

void CardInfoSysMainUI::EnableDestinyInfo(bool enable) {
  if (!m_destinyNames) return;
  m_destinyNames->Enable(enable);
  if (auto tab = m_tabs.Find(CardInfoSysFuncType::DestinyCase)) tab->Owner()->SetActive(enable);
  m_root->FindComponent<Grid>("FuncCaseToggles")->Reposition();
}

// --- What waits on them.

void CardInfoSysMainUI::ShowRedTip(CardInfoSysFuncType type, bool show) {
  if (auto tab = m_tabs.Find(type)) Show(tab->Owner(), "Sprite_RedTip", show);
}

void CardInfoSysMainUI::ShowSkillRedTips(int cardId) {
  auto card = game_client_->card_bag_->getGameCard(cardId);
  auto slots = List<ESkillSlot>::New();
  ShowRedTip(CardInfoSysFuncType::SkillCase, card && LazyUpChecker::CheckCardSkill(card, slots, true));
}

void CardInfoSysMainUI::SkillPointValue(Text points, Text time, int cardId) {
  if (!m_skills) return;
  m_skills->SkillPointValue(points, time);
  ShowSkillRedTips(cardId);
}

void CardInfoSysMainUI::RefreshUniqueSkillToogleRedTip(Ref<GameCard> card) {
  ShowRedTip(CardInfoSysFuncType::UniqueSkillCase, card && LazyUpChecker::CheckCardUniqueSkillRedTip(card));
}

void CardInfoSysMainUI::ShowUniqueSkillToogleLock(bool show) {
  Show(m_root, "ToggleLock", show);
}

// --- Buttons of the screen itself.

void CardInfoSysMainUI::OnHelp() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain(m_equipment ? "Hero_Equip" : "Hero_Upgrade", nullptr);
}

// The next visit begins with the first piece of equipment again.
void CardInfoSysMainUI::OnBack() {
  CardInfoSystem::ForgetEquipment();
  m_callBack->OnBackToLastSys();
}

// --- Contents.

void CardInfoSysMainUI::Setbox_bb(bool show) {
  Show(m_root, "box_bb", show);
}

void CardInfoSysMainUI::SetDestinyPanelData(List<Ref<CardDestinyItemData>> data) {
  if (m_destinies) m_destinies->SetData(data);
}

void CardInfoSysMainUI::SetDestinyInofOnLeft(List<Text> names) {
  if (m_destinyNames) m_destinyNames->SetData(names);
}

void CardInfoSysMainUI::SetDestinyDetail(Ref<CardDestinyItemDetailData> data) {
  if (!m_destinyDetail) m_destinyDetail = New<CardDestinyItemDetailUI>(m_root);
  m_destinyDetail->SetData(data);
}

void CardInfoSysMainUI::SetAwakePanelData(Ref<GameCard> card, int awakenId) {
  if (!m_awakening) return;
  ShowPages(false);
  m_awakening->Updata(card, awakenId);
}
