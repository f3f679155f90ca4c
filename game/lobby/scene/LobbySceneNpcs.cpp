// The people of the lobby and the family hall: who stands there, and what shows over their heads.
#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Label.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyRedPoints.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilySysInfoConfig.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/scene/CalmTips.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/minigames/fishing/TimeLimitedFishingSys.h"
#include "game/native/config/ItemData.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using NpcData::ENpcType;

namespace {

// The first template serves two signs, the one for double revenue and the one over the mine's NPC.
constexpr const char *doubleTip = "DoubleRevenueSysPrefab/DoubleRevenueTips",
                     *fishingTip = "DoubleRevenueSysPrefab/GatherFishingTips";

Text NpcOf(ELimitSystemType system, Text otherwise = "") {
  auto row = NewSysOpenDialog::GetSysInfo(system);
  // With no row and no substitute the name is empty; SetNpc then finds no NPC under it and does
  // nothing.
  return row ? row->npc_name_ : otherwise;
}

}  // namespace

// --- Who is there.

void LobbySceneMgr::InitNPC() {
  m_parentObj = m_sceneGO->Find("NPC");
  if (!m_parentObj) return EngineLog(LogLevel::Error, "Debug:  没有找到NPC结点在大厅场景中");
  // No map means that the NPCs were never set up or have been torn down. It is made before the
  // loop because InitNpcCom adds to it; on later visits the loop is skipped and only what shows is
  // renewed.
  if (!m_objToLobbyNpc) {
    m_objToLobbyNpc = Map<Text, Ref<LobbyNpc>>::New();
    for (auto npc : m_parentObj->Children()) {
      if (npc->Layer() == LayerByName("NPC")) InitNpcCom(npc);
    }
  }
  ShowAllNpcUI(true);
  if (!m_selectedParticle)
    m_selectedParticle = PubMethod::GetInstanceGObyPath("PositionPoint/PositionPoint", nullptr);
  // A choice made on the last visit doesn't carry over.
  HideParticle();
  // Comes after the loop, which fills m_typeToNpcObj; without that the merchants and the angler
  // wouldn't be found.
  SetMoneyAndMysicShopShow();
  SetTimeLimitNPCShowByType(ENpcType::TimeLimitFishing);
}

void LobbySceneMgr::InitNpcCom(const Ref<GameObject>& npc) {
  // The level by day decides, also when the night scene is the one loaded, since m_curIdx stays
  // LOBBY or FAMILY.
  if (m_curIdx == LevelIdx::LOBBY) InitLobbyNpcCom(npc);
  if (m_curIdx == LevelIdx::FAMILY) InitFamilyNpcCom(npc);
}

void LobbySceneMgr::InitLobbyNpcCom(const Ref<GameObject>& npc) {
  Text name = npc->Name();
  ENpcType type = NpcData::GetNpcType(name, LevelIdx::LOBBY);
  if (type != ENpcType::Null) m_typeToNpcObj.Set(ToInt(type), npc);
  auto component = npc->GetOrAdd<LobbyNpc>();
  // DestroyNPCInfo switches the component off but leaves it on the object, so one found again has
  // to be switched on.
  component->SetEnabled(true);
  if (m_objToLobbyNpc.Contains(name)) {
    return EngineLog(LogLevel::Warning, Str("同名のnpcがすでに存在します :", name));
  }
  component->Init(name, m_runPlayerMgr->Get3DCamera(), NpcData::GetInfo(name));
  m_objToLobbyNpc.Add(name, component);
}

void LobbySceneMgr::InitFamilyNpcCom(const Ref<GameObject>& npc) {
  auto table = VNLocalDataManager::GetLocalDataMap<FamilySysInfoConfig>();
  auto row = table ? table->GetFamilySysInfo(npc->Name()) : nullptr;
  // People without a row in the table are mere scenery: they get no component and no label. A name
  // already registered keeps its first entry.
  if (!row || m_objToLobbyNpc.Contains(npc->Name())) return;
  auto component = npc->GetOrAdd<LobbyNpc>();
  component->SetEnabled(true);
  component->Init(row->m_headIcon, m_runPlayerMgr->Get3DCamera(), row->m_headName);
  component->SetDisplayDoubleStatu(false);
  // Registered under the object's name, not under the name shown over its head; SetNpc and the
  // others search by the former.
  m_objToLobbyNpc.Add(npc->Name(), component);
}

void LobbySceneMgr::DestroyNPCInfo() {
  // Taking the map out first lets GetNpc find nobody during the teardown, and makes the next
  // InitNPC start over.
  auto npcs = std::exchange(m_objToLobbyNpc, nullptr);
  for (auto npc : npcs ? npcs.Values() : List<Ref<LobbyNpc>>::New()) {
    if (!npc) continue;
    npc->DestroyAll();
    npc->SetEnabled(false);
  }
  // A merchant's timer that still fires finds no object here and leaves the scene alone.
  m_typeToNpcObj.Clear();
  HideParticle();
}

Ref<LobbyNpc> LobbySceneMgr::GetNpc(Text name) const {
  // Only registered NPCs. GetNpcByName searches the scene instead and also finds those without a
  // label.
  return m_objToLobbyNpc ? m_objToLobbyNpc.Find(name) : nullptr;
}

Ref<GameObject> LobbySceneMgr::GetNpcByName(Text name) const {
  return m_parentObj ? m_parentObj->Find(name) : nullptr;
}

void LobbySceneMgr::SetNpc(Text name, bool show, bool canTake) {
  // CalmTips has the last word on whether the mark shows, and is asked only for an NPC that is
  // registered.
  if (auto npc = GetNpc(name)) npc->ShowWarning(CalmTips::Shows(name, show, canTake), false);
}

// A robber has none: his mark tells of a fight.
void LobbySceneMgr::FollowTip(Text name) {
  // The name is tested first, so a robber never reaches CalmTips.
  if (!name.Contains("Robber") && CalmTips::Follow(name)) SetNpc(name, true);
}

void LobbySceneMgr::AddLobbyNpc(Text name, Ref<LobbyNpc> npc) {
  // Does nothing before InitNPC has made the map, and never replaces an entry.
  if (m_objToLobbyNpc && !m_objToLobbyNpc.Contains(name)) m_objToLobbyNpc.Add(name, npc);
}

void LobbySceneMgr::CheckNpc(Text name) {
  if (!m_objToLobbyNpc || !m_objToLobbyNpc.Contains(name)) return;
  if (auto npc = m_objToLobbyNpc[name]) npc->DestroyAll();
  // The entry goes even if its component is gone already, so the name can be registered anew.
  m_objToLobbyNpc.Remove(name);
}

void LobbySceneMgr::RemoveNpc(Text part) {
  // CheckNpc removes entries during the loop, so it runs over the list of names and not over the
  // map. For example, a part "Robber" takes both "Robber1" and "Robber2".
  for (const Text& name : m_objToLobbyNpc ? m_objToLobbyNpc.Keys() : List<Text>::New()) {
    if (name.Contains(part)) CheckNpc(name);
  }
}

void LobbySceneMgr::ShowNpc(bool show) {
  for (auto npc : m_objToLobbyNpc ? m_objToLobbyNpc.Values() : List<Ref<LobbyNpc>>::New()) {
    if (npc) npc->Owner()->SetActive(show);
  }
}

void LobbySceneMgr::ShowAllNpcUI(bool show) {
  for (auto npc : m_objToLobbyNpc ? m_objToLobbyNpc.Values() : List<Ref<LobbyNpc>>::New()) {
    // A merchant who is away keeps his label hidden even when all are to be shown; otherwise it
    // would hang over an empty place.
    if (npc) npc->ShowUiObj(show && npc->Owner()->IsActive());
  }
}

// --- Marks: something waits there.

void LobbySceneMgr::UpdateLobbyNpcState() {
  for (auto system :
       {ELimitSystemType_Challege, ELimitSystemType_Conquer, ELimitSystemType_Mine,
        ELimitSystemType_SkillActivity, ELimitSystemType_Lottery, ELimitSystemType_TimeLimitedFishing}) {
    // CheckRetTips says whether the system has something waiting, and its NPC carries the mark.
    SetNpc(NpcOf(system), PubMethod::CheckRetTips(system));
  }
  using PVPNew::PVPSys;
  auto duels = PVPSys::m_pvpOpenInfo;
  // The kind of duel has to be translated into a system first; a kind without an entry changes no
  // mark.
  if (duels && PVPSys::m_typeP2LDict.Contains(duels->type)) {
    SetNpc(NpcOf(PVPSys::m_typeP2LDict[duels->type]), PVPSys::PVPHasOpen());
  }
  auto letter = m_sceneGO ? m_sceneGO->Find("FX_S_Emaill") : nullptr;  // over the letter box
  // The letter box isn't a registered NPC, so its effect is switched directly and CalmTips has no
  // say in it.
  if (letter) letter->SetActive(PubMethod::CheckRetTips(ELimitSystemType_Mail));
}

void LobbySceneMgr::CheckTwoShopOpen() {
  auto mark = [this](ENpcType npc, EShopType shop, ELimitSystemType system) {
    // The mark needs both: the player has unlocked the system, and the shop is open at present.
    SetNpc(NpcData::GetNpcNameByType(npc, LevelIdx::LOBBY),
           PubMethod::CheckSysOpen(system, true) && PubMethod::CheckSpecialShopOpen(shop));
  };
  mark(ENpcType::MysticShop, EShopType_Mystic, ELimitSystemType_ShopMystic);
  mark(ENpcType::MoneyShop, EShopType_Money, ELimitSystemType_ShopMoney);
}

void LobbySceneMgr::UpdateFamilyNpcState() {
  auto table = VNLocalDataManager::GetLocalDataMap<FamilySysInfoConfig>();
  auto prayer = table ? table->GetFamilySysInfo(FamilyFuncType::FeteSys) : nullptr;
  // Without the table or this row nothing is renewed, and the marks stay as they were.
  if (!prayer) return;
  auto family = FamilySysChamber::GetInstance();
  SetNpc(prayer->m_npcName, family->GetFamilyPrayOpen(game_client_->family_pray_, false) &&
                                FamilyRedPoints::Waits(FamilyFuncType::FeteSys));
  if (auto war = table->GetFamilySysInfo(FamilyFuncType::FamilyWar))
    SetNpc(war->m_npcName, FamilyRedPoints::Waits(FamilyFuncType::FamilyWar));
  auto active = game_client_->family_player_active_;
  // The donations below are worked out from this record; until it is there, the marks of the
  // warehouse and the shop stay as they were.
  if (!active) return;
  auto canDonate = [&](EVipFuncType function, int currency, double owned) {
    int times = 0, maxTimes = 0, cost = 0;
    family->GetDonateInfo(active, function, currency, times, maxTimes, cost);
    // Both a turn and the means must be left: with 2 of 3 turns used, a cost of 100 and 150 owned
    // it is true, with 3 of 3 used false.
    return times < maxTimes && owned >= cost;
  };
  auto player = game_client_->player_;
  if (auto warehouse = table->GetFamilySysInfo(FamilyFuncType::Warehouse)) {
    // One currency that can be given is enough for the mark.
    SetNpc(warehouse->m_npcName,
           canDonate(EVipFuncType_FamilyDonateCoinTime, EBuyCurrencyType_FamilyDonateCoin, player->coin_) ||
               canDonate(EVipFuncType_FamilyDonateDiamondTime, EBuyCurrencyType_FamilyDonateDiamond,
                         player->money_));
  }
  if (auto shop = table->GetFamilySysInfo(FamilyFuncType::Shop)) {
    // The shop has no mark of the ordinary kind; it passes only the third argument, that something
    // can be taken.
    SetNpc(shop->m_npcName, false, FamilyRedPoints::CanTake());
  }
}

// --- Merchants and the angler, who are there only for a while.

void LobbySceneMgr::SetMoneyAndMysicShopShow() {
  SetMoneyAndMysicShop(ENpcType::MysticShop, EShopType_Mystic);
  SetMoneyAndMysicShop(ENpcType::MoneyShop, EShopType_Money);
}

void LobbySceneMgr::SetMoneyAndMysicShop(ENpcType type, EShopType shop) {
  auto npc = m_typeToNpcObj.Find(ToInt(type));
  if (!npc) return;
  int seconds = getShopTimeCd(shop);
  bool isOpen = PubMethod::CheckSpecialShopOpen(shop);
  // The former timer goes in any case, so each merchant has at most one, and a shop that has
  // closed keeps none.
  m_timers.erase(type);
  // Only a shop that is open for a while needs a timer: with 600 seconds left he goes after 600,
  // while one that is open forever stays.
  if (isOpen && seconds > 0 && !PubMethod::CheckSpecialShopOpenForever(shop)) {
    auto leave = [=, this] { SetSpecialShopNpcHide(type, shop); };
    m_timers[type] = TimerHelper::SetTimer({this, leave}, seconds);
  }
  ShowWhoComesAndGoes(npc, isOpen);
}

void LobbySceneMgr::SetSpecialShopNpcHide(ENpcType type, EShopType shop) {
  // Done before the search for the NPC, so the lobby's button is reset even if the scene has been
  // torn down.
  if (NewSysOpenDialog::GetLobbyButtonShowType() == shop) NewSysOpenDialog::ResetLobbyBtnShopType();
  auto npc = m_typeToNpcObj.Find(ToInt(type));
  if (!npc) return;
  ShowWhoComesAndGoes(npc, false);
}

void LobbySceneMgr::SetTimeLimitNPCShowByType(ENpcType type) {
  auto npc = m_typeToNpcObj.Find(ToInt(type));
  if (!npc) return;
  // Every state but closed counts, so the angler is there before and after the running phase as
  // well.
  bool isThere = TimeLimitedFishingSys::GetTimeLimitFishingState() != ETimeLimitFishingState::eClose;
  ShowWhoComesAndGoes(npc, isThere);
}

void LobbySceneMgr::ShowWhoComesAndGoes(const Ref<GameObject>& npc, bool isThere) {
  npc->SetActive(isThere);
  // The ring would otherwise stay behind on the ground where he stood.
  if (!isThere && npc == m_selected) HideParticle();
  if (auto known = GetNpc(npc->Name())) {
    known->ShowUiObj(isThere);
  } else {
    // Takes in somebody whose entry was removed. The map exists here, because the object came from
    // m_typeToNpcObj, which is filled and emptied along with it.
    InitNpcCom(npc);
  }
}

// --- Signs and bubbles.

void LobbySceneMgr::ShowTip(Ref<GameObject>& tip, Text path, Text npcName, Text text) {
  auto npc = GetNpc(npcName);
  auto plate = npc ? npc->GetUiGo() : nullptr;
  // The caller's member is filled through the reference, so the sign is made once and used again.
  // Without a plate none is made.
  if (!tip && plate) tip = PubMethod::GetInstanceGObyPath(path, plate);
  if (!tip) return;
  // The plate may be another one than last time, so the sign is put in place again with each call.
  if (plate) PubMethod::DefineChildPosition(tip, plate);
  Widgets::SetText(tip, "Label_Tips", text);
  // Off and on again, so that it pops up anew; without a plate it stays off.
  tip->SetActive(false);
  tip->SetActive(static_cast<bool>(plate));
}

void LobbySceneMgr::ShowDoubleRevenueTips() {
  int system = DoubleRevenueSys::GetInstance()->sysType;
  // No system has double revenue at present.
  if (system == 0) return Widgets::SetActive(m_doubleRevenueTipsObj, false);
  auto npc = GetNpc(NpcData::GetNpcName(system));
  ShowTip(m_doubleRevenueTipsObj, doubleTip, NpcData::GetNpcName(system), Lang(1654));  // "Double rewards!"
  // ShowTip has just switched the sign on, so an NPC that doesn't display it has to be dealt with
  // afterwards.
  if (m_doubleRevenueTipsObj && npc && !npc->IsDisplayDouble()) m_doubleRevenueTipsObj->SetActive(false);
}

void LobbySceneMgr::ShowTimeLimitedFishingTips() {
  auto state = TimeLimitedFishingSys::GetTimeLimitFishingState();
  if (state == ETimeLimitFishingState::eClose) {
    if (m_timeFishingTipsObj) m_timeFishingTipsObj->SetActive(false);
    return;
  }
  ShowTip(m_timeFishingTipsObj, fishingTip, NpcOf(ELimitSystemType_TimeLimitedFishing),
          Lang(state == ETimeLimitFishingState::eRunning ? 10081 : 10088));
}

void LobbySceneMgr::ShowNpcBubbles() {
  // Goes first and without a text of its own; outside the family level it returns at once.
  ShowRobberBubble("");
  if (CommonActivityMgr::GetInstance()->CheckActivityOpen(ActivityType_Mine)) {
    // "Double ore!"
    ShowTip(m_mineTipsObj, doubleTip,
            NpcOf(ELimitSystemType_Mine, NpcData::GetNpcName(ELimitSystemType_Mine)), Lang(10221));
  } else if (m_mineTipsObj) {
    m_mineTipsObj->SetActive(false);
  }
}

void LobbySceneMgr::ShowRobberBubble(Text text) {
  constexpr float aboveThePlate = 46;
  if (m_curIdx != LevelIdx::FAMILY) return;
  auto robber = GetNpc(NpcData::GetNpcNameByType(ENpcType::Family_Robber, LevelIdx::FAMILY));
  // Called while the robbers are away too, so that the bubble is taken down then.
  if (robber) robber->ShowBubble(FamilyRobberSys::GetInstance()->IsOpen(), text, aboveThePlate, 0);
}

void LobbySceneMgr::SetSelectedParticle(const Ref<GameObject>& npc) {
  constexpr float size = 7;
  if (!m_selectedParticle || !npc) return HideParticle();
  // Only a registered NPC can be chosen; a click on any other takes the ring away.
  if (!GetNpc(npc->Name())) return HideParticle();
  m_selected = npc;
  // Lifted a little so that it doesn't sink into the ground: at a height of 0 it lies at 0.1.
  m_selectedParticle->SetPosition(npc->Position() + Vec3{0, 0.1f, 0});
  if (auto effect = m_selectedParticle->First<Particles>()) effect->startSize = size;
  auto ring = m_selectedParticle->GetOrAdd<FadesWhenCovered>();
  ring->KeepInSight();
  // Ties the ring to the NPC's own plate; it is done with each choice, since the ring is shared by
  // all.
  ring->GoWith(npc->First<FadesWhenCovered>());
  // Shown last, when place and size are right.
  m_selectedParticle->SetActive(true);
}

void LobbySceneMgr::HideParticle() {
  // m_selected is kept; it matters only to ShowWhoComesAndGoes, where hiding the ring once more
  // changes nothing.
  if (m_selectedParticle) m_selectedParticle->SetActive(false);
}
