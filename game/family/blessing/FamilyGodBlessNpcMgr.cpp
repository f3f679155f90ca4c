/*
 * Puts the god's statue and the chests around it into "Scene_Dating" and tells which chest a name
 * belongs to. InitGodBlessNpcMgr has to run before RefreshBox, because the children of the object
 * it makes are the places for chests. RefreshBox then builds a BoxItem for each usable entry of
 * the client's family_chests, and SetBoxData names its object after the chest's id, which
 * TriggerBox later reads back out of that name.
 */
#include "game/family/blessing/FamilyGodBlessNpcMgr.h"

#include "abi/FamilyRecords.h"
#include "engine/base/Numbers.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/scene/World.h"
#include "engine/stage/BoxCollider.h"
#include "engine/stage/NavObstacle.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

static const Map<ChestAnimType, Text>& ClipNames() {
  static const Map<ChestAnimType, Text> names = {{ChestAnimType::CloseIdle, "Npc_Home_TreasureBox_Idle"},
                                                 {ChestAnimType::Open, "Npc_Home_TreasureBox_Open"},
                                                 {ChestAnimType::OpenIdle, "Npc_Home_TreasureBox_Idle02"}};
  return names;
}

// --- A chest.

BoxItem::BoxItem(Ref<GameObject> spot)
    : m_gameObject(PubMethod::GetInstanceGObyPath("Npc_Home_TreasureBox", spot)) {
  m_gameObject->SetLocalPosition({});
  m_gameObject->SetLocalScale({2, 2, 2});
  m_gameObject->GetOrAdd<NavObstacle>()->radius = 0.5f;
  m_gameObject->GetOrAdd<BoxCollider>()->size = {3, 3, 3};
  auto clips = List<Ref<Clip>>::New();
  for (auto [type, name] : ClipNames()) {
    auto clip =
        VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Clip>(Str("Npc_AutoAnimation/", name));
    // A clip that can't be loaded is left out; without the opening clip m_animLen stays 0, and
    // PlayAnim then sets no timer.
    if (!clip) continue;
    clips.Add(clip);
    if (type == ChestAnimType::Open) m_animLen = clip->GetLength();
  }
  m_controller = New<VNAnimatorController>(m_gameObject->GetOrAdd<Animator>(), clips, "TemplateController");
}

void BoxItem::SetBoxData(int id, BoxStatusType status) {
  m_boxId = id;
  m_gameObject->SetName(Str(FamilyGodBlessNpcMgr::m_boxName, id));
  // Null has no animation: it falls to MaxType, which ClipNames lacks, so PlayAnim logs an error
  // and leaves the chest's animation alone.
  PlayAnim(status == BoxStatusType::Get      ? ChestAnimType::OpenIdle
           : status == BoxStatusType::NotGet ? ChestAnimType::CloseIdle
                                             : ChestAnimType::MaxType);
}

void BoxItem::PlayAnim(ChestAnimType animType) {
  if (!ClipNames().Contains(animType))
    return EngineLog(LogLevel::Error, Str("no animType!  animType : ", NameOf(animType)));
  // Stopped first, or the timer of an earlier opening could switch the chest to OpenIdle in the
  // middle of what plays now.
  m_timerID.Stop();
  if (animType == ChestAnimType::Open && m_animLen > 0)
    m_timerID = TimerHelper::SetTimer({this, [this] { PlayAnim(ChestAnimType::OpenIdle); }}, m_animLen, true);
  m_controller->play(ClipNames()[animType]);
}

void BoxItem::Destroy() {
  if (m_controller) std::exchange(m_controller, nullptr)->ReleaseAnimatorController();
  ::Destroy(m_gameObject);
  m_boxId = -1;
}

// --- All of them.

void FamilyGodBlessNpcMgr::ShowStatue(bool show) {
  constexpr const char* name = "Npc_Home_Statue";
  auto scene = World::FindAny("Scene_Dating");
  auto statue = scene ? scene->Find(name) : nullptr;
  if (!statue) return;
  statue->SetActive(show);
  if (auto npc = LobbySceneMgr::GetInstance()->GetNpc(name)) npc->ShowUiObj(show);
}

void FamilyGodBlessNpcMgr::InitGodBlessNpcMgr() {
  auto scene = World::FindAny("Scene_Dating");
  if (scene && !m_boxParentObj) m_boxParentObj = PubMethod::GetInstanceGObyPath("BoxPrefab/BoxPath", scene);
}

void FamilyGodBlessNpcMgr::RefreshBox() {
  // The old chests go before the check below, so they vanish even when the client knows of none
  // now.
  for (const auto& box : m_boxs) box->Destroy();
  m_boxs.Clear();
  auto chests = game_client_->family_chests;
  if (!chests || !m_boxParentObj) return;
  for (const auto& chest : chests) {
    // pos_id picks a child of the parent: with 5 places, 0 to 4 are used and a chest at 5 is
    // skipped.
    if (chest->pos_id < 0 || chest->pos_id >= m_boxParentObj->ChildCount()) continue;
    auto box = New<BoxItem>(m_boxParentObj->Child(chest->pos_id));
    box->SetBoxData(chest->chest_id, chest->get_ == 1 ? BoxStatusType::Get : BoxStatusType::NotGet);
    m_boxs.Add(box);
  }
}

void FamilyGodBlessNpcMgr::DestoryAllBox() {
  if (!m_boxs.Count()) return;
  for (const auto& box : m_boxs) box->Destroy();
  m_boxs.Clear();
  Destroy(m_boxParentObj);
}

Ref<BoxItem> FamilyGodBlessNpcMgr::GetBoxItem(Text boxName) const {
  return m_boxs.Find(
      [=](const Ref<BoxItem>& box) { return box->Getobj() && box->Getobj()->Name() == boxName; });
}

bool FamilyGodBlessNpcMgr::TriggerBox(Text boxName, int& id) const {
  // id is written only on success. "BlessBox_12" needs a chest of exactly that name, then loses
  // its prefix and gives 12.
  if (!GetBoxItem(boxName)) return false;
  auto number = ParseInt32(boxName.Replace(m_boxName, "").View());
  if (number) id = *number;
  return number.has_value();
}
