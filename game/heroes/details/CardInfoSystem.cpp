#include "game/heroes/details/CardInfoSystem.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/core/Changes.h"
#include "game/core/DestroyOne.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/details/CardInfoSysMainUI.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/details/CardLeftPanelUI.h"
#include "game/heroes/details/CardPropValueEffectUI.h"
#include "game/heroes/equipment/CardEquipPanelUI.h"
#include "game/heroes/growth/CardMasterFragmentUI.h"
#include "game/heroes/growth/CardUpgradeSys.h"
#include "game/heroes/growth/OneKeyEquipSys.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/heroes/rebirth/RebornSysPara.h"
#include "game/heroes/skills/CardSkillPanelUI.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/HeroOf.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

constexpr double secondsBetweenSkillPoints = 1;

CardInfoSysFuncType FirstPage(int childType) {
  switch (static_cast<CardInfoSysType>(childType)) {
    case CardInfoSysType::Skill:
      return CardInfoSysFuncType::SkillCase;
    case CardInfoSysType::Destiny:
      return CardInfoSysFuncType::DestinyCase;
    case CardInfoSysType::Equip:
      return CardInfoSysFuncType::EquipCase;
    case CardInfoSysType::UniqueSkill:
      return CardInfoSysFuncType::UniqueSkillCase;
    default:
      return CardInfoSysFuncType::PropCase;
  }
}

Ref<CardInfoSystem> Registered() {
  auto systems = VornCore::GetInstance()->GetSubSysMgr();
  return systems ? systems->GetSubSys<CardInfoSystem>() : nullptr;
}

}  // namespace

int CardInfoSystem::ShownCard() {
  auto system = Registered();
  return system ? system->m_cardId : 0;
}

void CardInfoSystem::ForgetEquipment() {
  if (auto system = Registered()) {
    system->weaponIndex = 0;
    system->weaponIndex_0 = CardEquipType::Intensify;
  }
}

// --- Entering and leaving.

void CardInfoSystem::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleCardLevelUpCmd, &CardInfoSystem::OnLevelUp);
  On(ServerEvents::HandleCardExpChangeCmd, &CardInfoSystem::OnExperience);
  On(ServerEvents::HandleRefreshSouthCmd, &CardInfoSystem::OnRefreshed);
  On(ServerEvents::HandleSkillLevelUp, &CardInfoSystem::OnSkillLevelUp);
  On(ServerEvents::HandleGetSkillPoint, &CardInfoSystem::FreshSkillPoint);
  On(ServerEvents::HandleUpdateBuySkillPointTimeCmd, &CardInfoSystem::OnSkillPointsBought);
  On(ServerEvents::HandleCardStarCmd, &CardInfoSystem::OnStar);
  On(ServerEvents::HandleSkillOpen, &CardInfoSystem::OnSkillOpen);
  On(ServerEvents::HandleCardOfficialRankUpCmd, &CardInfoSystem::OnRankUp);
  On(ServerEvents::HandleChangeCardFragment, &CardInfoSystem::OnFragmentsChanged);
  On(ServerEvents::HandleCardAwakenCmd, &CardInfoSystem::OnAwakened);
  On(ServerEvents::HandleEquipItemCmd, &CardInfoSystem::OnDressed);
  On(ServerEvents::HandleEquipAllItemsCmd, &CardInfoSystem::OnDressedAll);
  On(ServerEvents::HandleSynthEquip, &CardInfoSystem::OnSynthesised);
  On(ServerEvents::HandlePetCombineCardCmd, &CardInfoSystem::OnPetJoined);
  On(ServerEvents::HandlePetUncombineCardCmd, &CardInfoSystem::OnPetLeft);
  On(ServerEvents::handleEquipStrengthen, &CardInfoSystem::OnStrengthened);
  On(ServerEvents::handleEquipStrengthenBreak, &CardInfoSystem::OnBroken);
  On(ServerEvents::handleEquipFeedExp, &CardInfoSystem::OnFed);
  On(ServerEvents::handleEquipAwaken, &CardInfoSystem::OnPieceAwakened);
  On(ServerEvents::handleEquipDropStar, &CardInfoSystem::OnStarDropped);
  On(ServerEvents::handleEquipStrengthenAll, &CardInfoSystem::OnAllStrengthened);
  On(ServerEvents::handleEquipStrengthenBreakAll, &CardInfoSystem::OnAllBroken);
}

void CardInfoSystem::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  m_para = Cast<CardInfoSysPara>(changeSysPara);
  m_backClick = false;
  if (!m_para) return;
  m_openSkillSlot = -1;
  m_dressing = Dressing::None;
  const int before = m_cardId;
  if (m_para->m_bForward && m_para->m_cardID) m_cardId = m_para->m_cardID;
  auto card = Card();
  if (!card || !card->game_card_->card_star_level_) m_cardId = getPlayerCardSid();  // sent here for no one
  if (!Card()) return;
  if (m_para->m_bForward || m_cardId != before) m_skillId = SkillIn(ESkillSlot_1);
  Record();
  m_figure = New<HeroFigure>("RenderTexture");
  ShowScreen(*m_para);
  m_figure->Show(Card());
  m_ui->Left()->SetSelectHeroInfo(m_cardId);
  RefreshEquipmentItemDic();
  RefreshEquipmentPetDic();
  SetLeftPanelData(m_para->m_bForward && m_para->m_childSysType == static_cast<int>(CardInfoSysType::Prop));
  Follow(m_ui->GetRoot(), {this, &CardInfoSystem::Fill});
  GuideSys::CheckGuide(ESubSys::CARDINFO, nullptr, false);
  VornCore::EnterCheckSys(ELimitSystemType_CardSystem);
}

// The screen is costly, so that it stays for the next visit, once for each of its two forms.
void CardInfoSystem::ShowScreen(const CardInfoSysPara& para) {
  CardInfoSysFuncType page = FirstPage(para.m_childSysType);
  bool isEquipment = page == CardInfoSysFuncType::EquipCase;
  Text key = isEquipment ? "CARDINFO0" : "CARDINFO1";
  auto cache = InteractedSysUiCacheMgr::GetInstance();
  SortRoster();
  auto heroes = GetHeroesDataList();
  m_ui = Cast<CardInfoSysMainUI>(cache->GetCacheUi(ESubSys::CARDINFO, key));
  if (!m_ui) {
    m_ui = New<CardInfoSysMainUI>(VornCore::GetInstance()->GetUICameraGO(), this, heroes, page);
    cache->AddCacheUi(ESubSys::CARDINFO, m_ui, key);
  }
  m_ui->Left()->SetHeroDataList(heroes);
  m_ui->Left()->FlashTexture(m_figure->GetPicture());
  m_ui->Enable(true);
  if (isEquipment) return;
  m_ui->SetToggleBtnActive({true, PubMethod::CheckSysOpen(ELimitSystemType_SkillLevelUp, true), true, true},
                           m_cardId);
  if (para.m_bForward) m_ui->Open(page);  // the screen is still as it was left
  m_powerRoll = New<NumLepHelper>();
  VornCore::HandleGMCmd("getSkillPoint");
}

void CardInfoSystem::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_powerRoll) m_powerRoll->Update();
  if (m_powerChange) m_powerChange->Update(time);
  if (!IsOn(CardInfoSysFuncType::SkillCase)) return;
  if (Clock::GameTime() - m_skillPointTime < secondsBetweenSkillPoints) return;
  m_skillPointTime = Clock::GameTime();
  FreshSkillPoint();
}

void CardInfoSystem::ExitSys() {
  SubSysBase::ExitSys();
  DestroyOne(m_oneKeyEquip);
  DestroyOne(m_masterFragment);
  DestroyOne(m_upgrade);
  EndCelebrations();
  m_powerRoll = nullptr;
  if (m_ui) {
    m_ui->Left()->ShowHeroes(false);
    m_ui->Enable(false);
  }
  m_ui = nullptr;
  DestroyOne(m_powerChange);
  DestroyOne(m_figure);
  m_para = nullptr;
  if (!m_backClick) VornCore::LeaveCheckSys(ELimitSystemType_CardSystem);
}

// What is still being shown belongs to the hero who was looked at.
void CardInfoSystem::EndCelebrations() {
  m_openSkillSlot = -1;
  m_dressing = Dressing::None;
  m_equipTimer.Stop();
  PublicDialogSys::GetInstance()->HideCardStarLevelUpDialog();
  PublicDialogSys::GetInstance()->HideOfficialRankUpDialog();
  if (m_powerRoll) m_powerRoll->End();
  if (m_powerChange) m_powerChange->Stop();
  if (!m_ui) return;
  m_ui->Left()->DestroyUI();
  m_ui->Left()->HideEquiped();
  if (m_ui->Gains()) m_ui->Gains()->Stop();
  if (m_ui->Skills()) m_ui->Skills()->HideParticle();
  if (m_ui->Equipment()) m_ui->Equipment()->EndCelebration();
  m_ui->Setbox_bb(false);
}

void CardInfoSystem::CtrlCardInfoUI(bool isDisplay) {
  if (m_ui) m_ui->Enable(isDisplay);
}

void CardInfoSystem::OnBackToLastSys() {
  m_backClick = true;
  if (m_para && m_para->m_lastSys != ESubSys::CARDSBAG && m_para->m_lastSys != ESubSys::Reborn) {
    VornCore::LeaveCheckSys(ELimitSystemType_CardSystem);
  }
  PubMethod::NormalBackToLastSysCall();
}

void CardInfoSystem::OnClickRebornSys() {
  if (m_cardId > 0) PubMethod::ChangeSys(New<RebornSysPara>(m_cardId));
}

void CardInfoSystem::OnOtherGear() {
  auto page = IsOn(CardInfoSysFuncType::EquipCase) ? CardInfoSysType::Prop : CardInfoSysType::Equip;
  auto para = New<CardInfoSysPara>(true, m_cardId, ToInt(page));
  para->m_forceChange = true;
  PubMethod::ChangeSys(para);
}

// --- Answers to questions that were asked in the shared window.

// What came of a request for another hero changes the list of heroes and what is left of things.
bool CardInfoSystem::HandleMessageImpl(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::FromServer) {
    int hero = ServerEvents::HeroOf(*evt->Para.As<Ref<FromServerData>>());
    if (!m_ui || !hero || hero == m_cardId) return SubSysBase::HandleMessageImpl(evt);
    m_ui->Left()->SetHeroDataList(GetHeroesDataList());
    RefreshAll();
    return true;
  }
  return SubSysBase::HandleMessageImpl(evt);
}

// --- What all pages share.

Ref<GameCard> CardInfoSystem::Card() const {
  return game_client_->card_bag_->getGameCard(m_cardId);
}

int CardInfoSystem::Power() const {
  return getUnitZhanLi(m_cardId);
}

bool CardInfoSystem::IsOn(CardInfoSysFuncType page) const {
  return m_ui && m_ui->GetFuncType() == page;
}

void CardInfoSystem::OnToggleClick() {
  Refresh();
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::Refresh(int changeType) {
  if (!m_ui) return;
  switch (m_ui->GetFuncType()) {
    case CardInfoSysFuncType::PropCase:
      return SetPropPanelData(changeType);
    case CardInfoSysFuncType::SkillCase:
      return SetSkillPanelData(changeType);
    case CardInfoSysFuncType::DestinyCase:
      return SetDestinyPanelData(changeType);
    case CardInfoSysFuncType::EquipCase:
      return SetEquipPanelData(changeType);
    case CardInfoSysFuncType::AwakeCase:
      return SetAwakePanelData(changeType);
    case CardInfoSysFuncType::UniqueSkillCase:
      return SetUniqueSkillPanelData(changeType);
    default:
      return;
  }
}

void CardInfoSystem::Fill() {
  m_ui->Left()->SetHeroDataList(GetHeroesDataList());
  RefreshEquipmentPetDic();
  RefreshAll();
}

void CardInfoSystem::RefreshLeft() {
  RefreshEquipmentItemDic();
  SetLeftPanelData(false);
}

void CardInfoSystem::RefreshAll() {
  RefreshLeft();
  Refresh();
}

Ref<FightingValueChangeUI> CardInfoSystem::GetFightingValueChangeUI() {
  if (!m_powerChange) m_powerChange = New<FightingValueChangeUI>();
  return m_powerChange;
}

void CardInfoSystem::Send(Text command) {
  Record();
  VornCore::HandleGMCmd(command);
}

void CardInfoSystem::Record() {
  GetFightingValueChangeUI()->Note(m_cardId);
  RefreshPropDic();
  m_oldProperties = m_properties.Copy();
}

// Answers may come after the player has left.
void CardInfoSystem::RollPower() {
  if (m_ui) GetFightingValueChangeUI()->Tell(m_cardId);
}
