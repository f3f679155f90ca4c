// What waits for the player on the hall's pages: activities that are open, and what the family gives.
#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/functions/FamilyGiftListUI.h"
#include "game/family/hall/FamilySysChamberUI.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/family/prayer/FamilyFeteSysData.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/family/warehouse/FamilyDonateData.h"
#include "game/items/shops/ShopSys.h"
#include "game/native/Client.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/model/Player.h"
#include "game/pve/breakout/BarbarianbreakoutSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

bool FamilySysChamberUI::ShowActivePoint() {
  enum { Bless = 1, Robbers = 2 };
  m_isActivePoint = false;
  auto show = [this](FamilyFuncType type, bool active) {
    m_activityInfo->ShowRedPoint(active, type);
    m_isActivePoint |= active;
  };
  if (auto pray = game_client_->family_pray_)
    show(FamilyFuncType::FeteSys, New<FamilyFeteSysData>(*pray)->m_canFete);
  show(FamilyFuncType::GodRobber,
       GetFamilyActiveOpen(Robbers) == 1 && RobberCoutdate::GetInstance()->Left() > 0);
  show(FamilyFuncType::GodBless, GetFamilyActiveOpen(Bless) == 1);
  auto active = game_client_->family_active_;
  if (active && PubMethod::CheckSysOpen(ELimitSystemType_Slot)) {
    int allowed = 0, resets = 0, played = 0, usedResets = 0;
    getSlotMaxNum(active->GetBuildLev(enum_family_build_slot), allowed, resets);
    getSlotNum(played, usedResets);
    show(FamilyFuncType::Slots, allowed > played);
  }
  show(FamilyFuncType::WenDou, PubMethod::CheckRetTips(ELimitSystemType_LectureField));
  show(FamilyFuncType::South, BarbarianbreakoutSys::CheckRodPoint());
  show(FamilyFuncType::FamilyWar, false);
  return m_isActivePoint;
}

bool FamilySysChamberUI::ShowRewardPoint() {
  constexpr std::uint8_t familyShop = 6;
  m_isWelfPoint = false;
  auto show = [this](FamilyGiftType type, bool active, bool onlyShowBtn) {
    m_giftInfo->ShowItemPoint(active, type, onlyShowBtn);
    m_isWelfPoint |= active;
  };
  if (auto active = game_client_->family_player_active_)
    show(FamilyGiftType::Salary, active->salary_ != 0, false);
  auto shop = FamilyLevelUpDataMap::RowOf(FamilyFuncType::Shop);
  auto family = game_client_->family_data_;
  if (shop && family) {
    bool isOpen = family->lev_ >= shop->m_limitLevel;
    show(FamilyGiftType::Shop, isOpen && ShopSys::CheckShopRedTips(familyShop), isOpen);
  }
  show(FamilyGiftType::Donate, FamilyDonateData().isDonate, true);
  auto packets = FamilyRedpacketDataHelp::GetInstance();
  show(FamilyGiftType::FamilyRedPacket, packets->GetSysRedPoint(), packets->GetSysOpenState());
  return m_isWelfPoint;
}

void FamilySysChamberUI::setPoint() {
  m_togglDic[FalimyChamberFuncType::ActivityInfo]->m_point->SetActive(m_isActivePoint);
  m_togglDic[FalimyChamberFuncType::GiftInfo]->m_point->SetActive(m_isWelfPoint);
  m_togglDic[FalimyChamberFuncType::UpLevel]->m_point->SetActive(m_isUpBulidingPoint);
}
