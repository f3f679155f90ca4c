#include "game/ui/pubmethod/Navigation.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Format.h"
#include "engine/base/Math.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/lots/SortitionSysPara.h"
#include "game/appearance/lord/PlayerPredefine.h"
#include "game/core/GameEventMgr.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/packets/FamilyRedPacketPara.h"
#include "game/guide/DialogMap.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/login/LoginSys.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/pets/keeping/PetSysPara.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/pve/vaults/ActivitySceneSysPara.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/pvp/mines/MineChangeSysPara.h"
#include "game/scene/LevelMgr.h"
#include "game/social/rankings/RankingListSysPara.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// --- How each system is entered.

struct Target {
  ELimitSystemType limit;
  ESubSys system;
  int child = 0;
};

constexpr Target targets[] = {
    {ELimitSystemType_ShopCommon, ESubSys::Shop, 0},
    {ELimitSystemType_ShopMystic, ESubSys::Shop, 1},
    {ELimitSystemType_ShopMoney, ESubSys::Shop, 2},
    {ELimitSystemType_ShopChallege, ESubSys::Shop, 3},
    {ELimitSystemType_ShopExpedition, ESubSys::Shop, 4},
    {ELimitSystemType_ShopFamily, ESubSys::Shop, 6},
    {ELimitSystemType_ShopTreasureSys, ESubSys::Shop, 7},
    {ELimitSystemType_Friend, ESubSys::Friend},
    {ELimitSystemType_FamilyBless, ESubSys::NONESYS},
    {ELimitSystemType_FamilyRobber, ESubSys::NONESYS},
    {ELimitSystemType_FamilyBlessAdd, ESubSys::NONESYS},
    {ELimitSystemType_Fashion, ESubSys::PlayerSystem, 0},
    {ELimitSystemType_Wing, ESubSys::PlayerSystem, 1},
    {ELimitSystemType_StarImage, ESubSys::PlayerSystem, 2},
    {ELimitSystemType_WarSoul, ESubSys::PlayerSystem, 3},
    {ELimitSystemType_SpecialWeapon, ESubSys::PlayerSystem, 4},
    {ELimitSystemType_PlayerSystem, ESubSys::PlayerSystem},
    {ELimitSystemType_FieldNormal, ESubSys::FightFieldMapSys, 1},
    {ELimitSystemType_FieldHard, ESubSys::FightFieldMapSys, 2},
    {ELimitSystemType_SkillLevelUp, ESubSys::CARDINFO, 1},
    {ELimitSystemType_Rune, ESubSys::Rune},
    {ELimitSystemType_Mine, ESubSys::MineSys},
    {ELimitSystemType_HuLao, ESubSys::PVPSystem, 0},
    {ELimitSystemType_KaoShangSanJun, ESubSys::PVPSystem, 1},
    {ELimitSystemType_DianFeng, ESubSys::PVPSystem, 2},
    {ELimitSystemType_Mail, ESubSys::Email},
    {ELimitSystemType_Lottery, ESubSys::LotteryCardSys},
    {ELimitSystemType_BillBoard, ESubSys::RanklingList},
    {ELimitSystemType_Challege, ESubSys::Arena},
    {ELimitSystemType_Expedition, ESubSys::Expedition},
    {ELimitSystemType_SkillActivity, ESubSys::MysteryValley, 0},
    {ELimitSystemType_SkillActivityNoPhysic, ESubSys::MysteryValley, 44},
    {ELimitSystemType_SkillActivityNoMgic, ESubSys::MysteryValley, 45},
    {ELimitSystemType_SkillActivityNoMan, ESubSys::MysteryValley, 46},
    {ELimitSystemType_EquipActivity, ESubSys::ActivityScene, 0},
    {ELimitSystemType_RuneActivity, ESubSys::ActivityScene, 1},
    {ELimitSystemType_QuestSystem, ESubSys::DailyTask},
    {ELimitSystemType_CardSystem, ESubSys::CARDSBAG},
    {ELimitSystemType_BagSystem, ESubSys::BAG},
    {ELimitSystemType_Schedule, ESubSys::Schedule},
    {ELimitSystemType_GeneralStory, ESubSys::HeroFieldSys, 59},
    {ELimitSystemType_Charge, ESubSys::ChargeSys},
    {ELimitSystemType_LotteryBox, ESubSys::LotteryBoxSys},
    {ELimitSystemType_Slot, ESubSys::Slots},
    {ELimitSystemType_Dungeon, ESubSys::TeamMatchPveSys},
    {ELimitSystemType_GeneralSystem, ESubSys::General},
    {ELimitSystemType_Practiced, ESubSys::PracticedSys},
    {ELimitSystemType_LectureField, ESubSys::SwearingPkSys},
    {ELimitSystemType_FortuneCat, ESubSys::LuckyCat},
    {ELimitSystemType_Snatch, ESubSys::Indiana},
    {ELimitSystemType_GroupPurchase, ESubSys::Groupon},
    {ELimitSystemType_TravelChina, ESubSys::TravelChina},
    {ELimitSystemType_Pet, ESubSys::Pet},
    {ELimitSystemType_Farm, ESubSys::Farm, 0},
    {ELimitSystemType_WishTree, ESubSys::Farm, 91},
    {ELimitSystemType_Fishing, ESubSys::Farm, 92},
    {ELimitSystemType_Sortition, ESubSys::Sortition},
    {ELimitSystemType_Conquer, ESubSys::Conquer},
    {ELimitSystemType_BackflowShop, ESubSys::BackflowShop},
    {ELimitSystemType_FamilySouth, ESubSys::Barbarianbreakout},
    {ELimitSystemType_FamilyRedpacket, ESubSys::FamilyRedPacket},
    {ELimitSystemType_FamilyWar, ESubSys::FamilyWar},
    {ELimitSystemType_GeneralFashion, ESubSys::FashionSys},
    {ELimitSystemType_TimeLimitedFishing, ESubSys::TimeLimitFishing},
    {ELimitSystemType_FamWar, ESubSys::FamilyBigWarSys},
    {ELimitSystemType_FamCrossWar, ESubSys::FamCrossWarSys},
};

const Target* TargetOf(ELimitSystemType limitType) {
  for (const Target& target : targets) {
    if (target.limit == limitType) return &target;
  }
  return nullptr;
}

const Map<ESysTypeDialog, ELimitSystemType>& DialogSystems() {
  static const Map<ESysTypeDialog, ELimitSystemType> systems = {
      {ESysTypeDialog::MoneyToCoin, ELimitSystemType_BuyCoin},
      {ESysTypeDialog::PointLottery, ELimitSystemType_DungeonLottery},
      {ESysTypeDialog::Family, ELimitSystemType_Family},
      {ESysTypeDialog::WelfareEnterDialog, ELimitSystemType_Welfare},
      {ESysTypeDialog::FamilyDonate, ELimitSystemType_FamilyDonate},
      {ESysTypeDialog::PowerPoint, ELimitSystemType_BuyPlayerPoint}};
  return systems;
}

// --- Opening hours.

Text HourAndMinute(double hours) {
  int minutes = TruncateToInt(hours * 60 + 0.5);
  return Str(minutes / 60, ":", ToText(minutes % 60, "00"));
}

// Names the days from Monday on; Sunday comes last.
Text OpenDays(const Ref<ActiveOpenAtCell>& cell, int& count) {
  Text days = Lang(3606);
  count = 0;
  for (int day : {1, 2, 3, 4, 5, 6, 0}) {
    if (cell->week_open_[day] != 1) continue;
    if (day == 0) {
      days = Str(days, Lang(3608));
    } else if (count > 0) {
      days = Str(days, Lang(3607));
    }
    days = Str(days, PubMethod::GetWeekChinese(day));
    ++count;
  }
  return days;
}

// "" while it is open.
Text RefusalByHours(const Ref<ActiveOpenAtCell>& cell) {
  double begin = cell->begin_at_, end = begin + cell->during_ / 60.0;
  DateTime now = server_time();
  double hour = now.TimeOfDay().TotalHours();
  if (cell->week_open_[now.DayOfWeek()] == 1 && hour >= begin && hour < end) return "";
  int count = 0;
  Text days = OpenDays(cell, count), from = HourAndMinute(begin), to = HourAndMinute(end);
  if (count == 7) return Str(Lang(3609), from, Lang(3610), to, Lang(3611));
  return Str(days, Lang(3612), from, Lang(3613), to, Lang(3614));
}

const SystemRequest campaign(ELimitSystemType_FieldNormal, [] { return New<SceneSysPara>(true); });
const SystemRequest elite(ELimitSystemType_FieldHard,
                          [] { return New<SceneSysPara>(true, VNEnum::FightFieldMapType::Elite); });
const SystemRequest skills(ELimitSystemType_SkillLevelUp,
                           [] { return New<CardInfoSysPara>(true, 0, ToInt(CardInfoSysType::Skill)); });
const SystemRequest mine(ELimitSystemType_Mine, [] { return New<MineChangeSysPara>(ESubSys::MineSys); });
const SystemRequest equipment(ELimitSystemType_EquipActivity, [] {
  return New<ActivitySceneSysPara>(true, ActivitySceneType::ItemActivityScene);
});
const SystemRequest runes(ELimitSystemType_RuneActivity, [] {
  return New<ActivitySceneSysPara>(true, ActivitySceneType::RuneActivityScene);
});

Ref<ChangeSysPara> Duels(PVPNew::EPVPSysType type) {
  return New<PVPNew::PVPSysPara>(true, ToInt(type), PVPNew::EPVPEnterState::Normal);
}
const SystemRequest huLaoDuel(ELimitSystemType_HuLao, [] { return Duels(PVPNew::EPVPSysType::HuLao); });
const SystemRequest armyFeast(ELimitSystemType_KaoShangSanJun,
                              [] { return Duels(PVPNew::EPVPSysType::FeastTheArmy); });
const SystemRequest generalsDuel(ELimitSystemType_DianFeng,
                                 [] { return Duels(PVPNew::EPVPSysType::TopGenerals); });
const SystemRequest rankings(ELimitSystemType_BillBoard, [] { return New<RankingListSysPara>(); });
const SystemRequest pets(ELimitSystemType_Pet, [] { return New<PetSysPara>(); });
const SystemRequest lots(ELimitSystemType_Sortition, [] { return New<SortitionSysPara>(); });
const SystemRequest redPackets(ELimitSystemType_FamilyRedpacket,
                               [] { return New<FamilyRedPacketPara>(true); });

// Letters may wait there at any time.
const RedTip mail(ELimitSystemType_Mail, [] { return true; });

// --- Rules of single systems.

const OpenRule lord(ELimitSystemType_PlayerSystem,
                    [] { return PlayerPredefine::IsPlayerSysOpen() ? Text("") : Lang(3598); });
const OpenRule carnival(ELimitSystemType_Carnival, [] {
  bool isOver = CarnivalSysManager::getInstance()->currentState == ECarnivalSystemStatus_Over;
  return isOver ? Lang(3615) : Text("");
});

// Live duels are held one kind at a time.
Text RefusalOfDuel(ELimitSystemType limitType) {
  auto held = PVPNew::PVPSys::m_pvpOpenInfo;
  if (!held) return "";
  Text closed = PubMethod::IsServerCloseSys(held->limitType, false);
  if (!closed.IsEmpty()) return closed;
  if (held->limitType != limitType) return Lang(3604);
  DateTime now = server_time();
  if (held->type != PVPNew::EPVPSysType::None && held->openTime <= now && now <= held->closeTime) return "";
  return Lang(3605, {held->openTime.ToText("HH:mm"), held->closeTime.ToText("HH:mm")});
}
const OpenRule tigerGate(ELimitSystemType_HuLao, [] { return RefusalOfDuel(ELimitSystemType_HuLao); });
const OpenRule feast(ELimitSystemType_KaoShangSanJun,
                     [] { return RefusalOfDuel(ELimitSystemType_KaoShangSanJun); });
const OpenRule summit(ELimitSystemType_DianFeng, [] { return RefusalOfDuel(ELimitSystemType_DianFeng); });

bool HasFamily() {
  auto member = game_client_->family_player_;
  return member && member->family_id_ != 0;
}

Text RefusalOfFamily(int needed, int text) {
  auto family = game_client_->family_data_;
  return family && family->lev_ < needed ? Lang(text, {needed}) : "";
}

const OpenRule slot(ELimitSystemType_Slot, [] { return HasFamily() ? Text("") : Lang(3601); });
const OpenRule south(ELimitSystemType_FamilySouth,
                     [] { return RefusalOfFamily(TruncateToInt(getGlobalVar("GV_SouthOpenLv")), 3599); });
const OpenRule towerWar(ELimitSystemType_FamilyWar, [] {
  if (!HasFamily()) return Lang(3601);
  auto conf = FamilyWarSystem::getConf();
  return conf ? RefusalOfFamily(conf->family_level_, 3600) : Text("");
});

// While one is held, asking takes the player there.
Text RefusalOfFamilyActivity(int activity, int text) {
  if (GetFamilyActiveOpen(activity) != 1) return Lang(text);
  FamilySysChamber::Getinstance()->ExitToLobby(LevelIdx::FAMILY);
  return "";
}
bool IsFamilyActivity(ELimitSystemType type) {
  return type == ELimitSystemType_FamilyBless || type == ELimitSystemType_FamilyBlessAdd ||
         type == ELimitSystemType_FamilyRobber;
}
const OpenRule bless(ELimitSystemType_FamilyBless, [] { return RefusalOfFamilyActivity(1, 3603); });
const OpenRule moreBless(ELimitSystemType_FamilyBlessAdd, [] { return RefusalOfFamilyActivity(1, 3603); });
const OpenRule robbers(ELimitSystemType_FamilyRobber, [] { return RefusalOfFamilyActivity(2, 3602); });

// For whoever has the level: what is missing is a stage, or the server is too young.
Text RefusalAtLevel(const SLimitSystemData& openInfo) {
  int stage = openInfo.limit_field_sid_;
  auto missing = stage > 0 && !isPassTheFieldNode(stage) ? getFieldData(stage) : nullptr;
  return missing ? Lang(1215, {missing->fieldName_}) : Lang(3625);
}

void Send(Ref<ChangeSysPara> para) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::ChangeSys, para));
}

// The system's own request unless there is a special one.
void SendRequest(ELimitSystemType limitType, Ref<ChangeSysPara> specialPara) {
  if (!specialPara) specialPara = PubMethod::GetChangeSysPara(limitType);
  if (specialPara) return Send(specialPara);
  EngineLog(LogLevel::Error, Str("there is no way to the system ", ToInt(limitType)));
}

}  // namespace

namespace PubMethod {

// --- Check, and open.

Text ChangeSysCheckOpen(ELimitSystemType limitType, Ref<ChangeSysPara> specialPara, Callback<> beforeChange) {
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  Text refusal = CheckSpecialOpen(limitType, openInfo);
  if (!refusal.IsEmpty()) return refusal;
  if (openInfo) return GetUnOpenWarningString(openInfo);
  beforeChange();
  if (IsDialogType(limitType)) {
    PublicDialogSys::GetInstance()->ShowSysTypeDialog(static_cast<ESysTypeDialog>(GetDialogType(limitType)));
  } else {
    SendRequest(limitType, specialPara);
  }
  return "";
}

Text ChangeSysCheckOpen(Ref<ChangeSysPara> para) {
  return ChangeSysCheckOpen(GetELimitSystemType(para), para);
}

Text ChangeSysCheckOpen(ESysTypeDialog type) {
  if (DialogSystems().Contains(type)) return ChangeSysCheckOpen(DialogSystems()[type]);
  PublicDialogSys::GetInstance()->ShowSysTypeDialog(type);
  return "";
}

// --- Check only.

Text CheckSysIsOpen(Ref<ChangeSysPara> para) {
  ELimitSystemType limitType = GetELimitSystemType(para);
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  Text refusal = CheckSpecialOpen(limitType, openInfo);
  return refusal.IsEmpty() ? GetUnOpenWarningString(openInfo) : refusal;
}

bool CheckSysOpen(ELimitSystemType limitType, bool checkSpecialOpen) {
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  return !openInfo && (!checkSpecialOpen || CheckSpecialOpen(limitType, openInfo).IsEmpty());
}

Text CheckSysOpenWithWarningString(ELimitSystemType limitType, bool checkSpecialOpen, bool checkServer) {
  if (CheckSysOpen(limitType, checkSpecialOpen)) return "";
  Text refusal = GetUnOpenWarningString(limitType, checkSpecialOpen);
  return refusal.IsEmpty() && checkServer ? IsServerCloseSys(limitType, false) : refusal;
}

Text GetUnOpenWarningString(ELimitSystemType limitType, bool checkSpecial) {
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  Text special = checkSpecial ? CheckSpecialOpen(limitType, openInfo) : "";
  return openInfo && special.IsEmpty() ? GetUnOpenWarningString(openInfo) : special;
}

Text GetUnOpenWarningString(Ref<SLimitSystemData> openInfo) {
  if (!openInfo || openInfo->system_name_.IsEmpty()) return "";
  Text story = DialogMap::LineOf(openInfo->dialog_str_, 1);
  if (!story.IsEmpty()) return story;
  if (openInfo->limit_level_ <= game_client_->player_->player_level_) return RefusalAtLevel(*openInfo);
  return Str("[ffe13a]", openInfo->limit_level_, Lang(3626), openInfo->system_name_, Lang(3627));
}

Text CheckSpecialOpen(ELimitSystemType limitType, Ref<SLimitSystemData> openInfo) {
  Text closed = IsServerCloseSys(limitType, false);
  if (openInfo || !closed.IsEmpty()) return closed;
  Text refusal = OpenRule::Ask(limitType, "");
  if (PVPNew::PVPSys::IsPvpLimitType(limitType) || IsFamilyActivity(limitType))
    return refusal;  // held by rules
  auto hours = getActiveOpenAtCell(limitType);
  Text closedNow = hours ? RefusalByHours(hours) : "";
  return closedNow.IsEmpty() ? refusal : closedNow;
}

// A ban of the system itself goes before one of all systems, and any ban before a closure.
Text IsServerCloseSys(ELimitSystemType limitType, bool inSys) {
  Text closed = game_client_->close_system_.Contains(limitType) ? Lang(inSys ? 3624 : 3623) : "";
  for (auto ban : game_client_->kwem_forbid_system_) {
    if (ban->system_id_ == limitType) return ban->reason_;
    if (ban->system_id_ == ELimitSystemType_ALL) closed = ban->reason_;
  }
  return closed;
}

// --- Systems, their requests and their windows.

Ref<ChangeSysPara> GetChangeSysPara(ELimitSystemType limitType) {
  const Target* target = TargetOf(limitType);
  if (!target) return nullptr;
  auto own = SystemRequest::Ask(limitType, nullptr);
  return own ? own : New<ChangeSysPara>(true, target->system, target->child);
}

ELimitSystemType GetELimitSystemType(Ref<ChangeSysPara> para) {
  ELimitSystemType found = ELimitSystemType_None;
  for (auto row : getAllLimitSystemData()) {
    const Target* target = TargetOf(static_cast<ELimitSystemType>(row->guid_));
    if (target && target->system == para->m_targetSys && target->child == para->m_childSysType)
      found = target->limit;
  }
  return found;
}

bool IsDialogType(ELimitSystemType limitType) {
  return GetDialogType(limitType) >= 0;
}

int GetDialogType(ELimitSystemType limitType) {
  for (auto [dialog, limit] : DialogSystems()) {
    if (limit == limitType) return ToInt(dialog);
  }
  return -1;
}

int GetDialogLimitType(ESysTypeDialog dialog) {
  return DialogSystems().Contains(dialog) ? DialogSystems()[dialog] : -1;
}

bool CheckRetTips(ELimitSystemType limitSysType) {
  return RedTip::Ask(limitSysType, false);
}

// --- Go there without asking.

void ChangeSys(Ref<ChangeSysPara> para) {
  Send(para);
}

void ChangeSys(Ref<ChangeSysPara> para, Ref<ChangeSysPara> specialPara) {
  ELimitSystemType limitType = GetELimitSystemType(para);
  if (!IsDialogType(limitType)) SendRequest(limitType, specialPara);
}

void ToLobby(bool forward) {
  Send(New<ChangeSysPara>(forward, ESubSys::LOBBY));
}
void NormalBackToLastSysCall() {
  Send(New<ChangeSysPara>(false, ESubSys::NONESYS));
}

void ToLoginCall(LoginType type) {
  Ref<VornCore> core = VornCore::GetIntance();
  core->GetLevelMgr()->LoadLevel("Sence_Login");
  auto para = New<ChangeSysPara>(true, ESubSys::LOGIN, ToInt(type));
  // From the login's own screen, too, when it has nobody to talk to any more.
  para->m_forceChange =
      !GameClientAdapter::IsOpen() || core->GetSubSysMgr()->GetSubSys<LoginSys>(ESubSys::LOGIN)->IsLeading();
  Send(para);
}

void ChangeToSceneSys(int sceneId, int nodeId, int itemId) {
  Send(New<SceneSysPara>(true, sceneId, nodeId, itemId));
}

void SetCommonSysActive(bool active) {
  CommonEventData::SendShowTopUIEvent(active);
}

void OprTaskGoSys(int taskId, bool changeSys) {
  auto quest = game_client_->quests_.Find(taskId);
  if (!quest) return;
  auto data = quest->quest_data_;
  Text refusal = "";
  if (data->goOthers_.IsEmpty() || data->goOthers_ == "no_npc") {
    auto target = static_cast<ESubSys>(data->go_type_);
    Ref<ChangeSysPara> para = New<ChangeSysPara>(true, target);
    if (target == ESubSys::CARDINFO) {
      para = New<CardInfoSysPara>(true, getPlayerCardSid(), ParseInt32(data->goParam1_).value_or(0) & 0xff);
    } else if (target == ESubSys::FightFieldMapSys && data->goParam1_ == "1") {
      para = GetChangeSysPara(ELimitSystemType_FieldHard);
    }
    refusal = ChangeSysCheckOpen(para);
  } else if (data->goOthers_ == "open_sysdialog") {
    refusal = ChangeSysCheckOpen(static_cast<ESysTypeDialog>(data->go_type_));
  } else if (changeSys) {
    Send(New<LobbySysPara>(true, taskId));
  } else {
    VornCore::GetIntance()->GetEventMgr()->SendEvent(
        New<GameEvent>(EventMainType::LobbyDialogGoEvent, taskId));
  }
  Toast(refusal);
}

bool CheckFamilyEnter() {
  if (!CheckSysOpen(ELimitSystemType_Family) || HasFamily()) return true;
  Toast(3628);
  return false;
}

bool CheckSpecialShopOpenForever(EShopType shopType) {
  constexpr int mysticFunction = 10, moneyFunction = 11;
  auto player = game_client_->player_;
  if (!player) return false;
  if (shopType != EShopType_Mystic && shopType != EShopType_Money) return true;
  return getVipFuncNum(player->player_vip_level_,
                       shopType == EShopType_Mystic ? mysticFunction : moneyFunction) == 1;
}

bool CheckSpecialShopOpen(EShopType shopType) {
  bool comes = shopType == EShopType_Mystic || shopType == EShopType_Money;
  return (comes && getShopTimeCd(shopType) > 0) || CheckSpecialShopOpenForever(shopType);
}

}  // namespace PubMethod
