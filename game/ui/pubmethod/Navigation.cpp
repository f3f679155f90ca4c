/*
 * Decides whether a system of the game may be opened, and opens it or returns the text that says
 * why not. The main ChangeSysCheckOpen asks NewSysOpenDialog for the lock by progress and
 * CheckSpecialOpen for closures, bans, rules and hours, then shows a window or sends a request;
 * its overloads first find the system that belongs to a request or window. Requests leave as
 * events through ChangeSys, which checks nothing itself. SystemEntry and SystemWindow tie systems
 * to screens and windows, and the lookups here search them in both directions. Quests, the family
 * and special shops build on these checks.
 */
#include "game/ui/pubmethod/Navigation.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Format.h"
#include "engine/base/Math.h"
#include "game/core/GameEventMgr.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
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
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// --- Opening hours.

Text HourAndMinute(double hours) {
  // Half a minute is added before cutting, so that a fraction such as 20 + 50 / 60 can't show as
  // 20:49 instead of 20:50. 9.5 gives "9:30".
  int minutes = TruncateToInt(hours * 60 + 0.5);
  return Str(minutes / 60, ":", ToText(minutes % 60, "00"));
}

// Names the days from Monday on; Sunday comes last.
Text OpenDays(const Ref<ActiveOpenAtCell>& cell, int& count) {
  Text days = Lang(3606);  // "Every"
  count = 0;
  // week_open_ has Sunday at index 0, hence the list that puts it last.
  for (int day : {1, 2, 3, 4, 5, 6, 0}) {
    if (cell->week_open_[day] != 1) continue;
    if (day == 0) {
      days = Str(days, Lang(3608));  // "and"
    } else if (count > 0) {
      days = Str(days, Lang(3607));  // "and"
    }
    days = Str(days, PubMethod::GetWeekChinese(day));
    ++count;
  }
  return days;
}

// "" while it is open.
Text RefusalByHours(const Ref<ActiveOpenAtCell>& cell) {
  // The start is in hours but the duration in minutes: a start of 20 with 90 minutes ends at 21.5.
  double begin = cell->begin_at_, end = begin + cell->during_ / 60.0;
  DateTime now = server_time();
  double hour = now.TimeOfDay().TotalHours();
  // The start belongs to the open time and the end doesn't: from 20 to 21.5, it is open at 20:00
  // sharp and closed at 21:30 sharp.
  if (cell->week_open_[now.DayOfWeek()] == 1 && hour >= begin && hour < end) return "";
  int count = 0;
  Text days = OpenDays(cell, count), from = HourAndMinute(begin), to = HourAndMinute(end);
  // With all seven days open the list of names is dropped for one word.
  if (count == 7) return Str(Lang(3609), from, Lang(3610), to, Lang(3611));  // "Daily", "to", ""
  return Str(days, Lang(3612), from, Lang(3613), to, Lang(3614));            // "", "to", ""
}

// For whoever has the level: what is missing is a stage, or the server is too young.
Text RefusalAtLevel(const SLimitSystemData& openInfo) {
  int stage = openInfo.limit_field_sid_;
  // A stage is named only if one is required, not yet cleared and has a row; in every other case
  // the general text is used.
  auto missing = stage > 0 && !isPassTheFieldNode(stage) ? getFieldData(stage) : nullptr;
  return missing ? Lang(1215, {missing->fieldName_}) : Lang(3625);  // "First clear the...", "Not open yet"
}

// The system's own request unless there is a special one. It also leads to another page of the screen one is
// on.
void SendRequest(ELimitSystemType limitType, Ref<ChangeSysPara> specialPara) {
  const SystemEntry* entry = SystemEntry::Of(limitType);
  if (entry && entry->inTown) {
    // The town has to be asked for before the action that takes place in it. A special request is
    // ignored for such systems.
    if (VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY) PubMethod::ToLobby();
    return entry->inTown();
  }
  if (!specialPara) specialPara = PubMethod::GetChangeSysPara(limitType);
  if (specialPara) {
    // Set on the object that was passed in, so a caller's own request is changed too.
    specialPara->m_forceChange = true;
    return PubMethod::ChangeSys(specialPara);
  }
  EngineLog(LogLevel::Error, Str("there is no way to the system ", ToInt(limitType)));
}

// The map of the stage that a quest names, and the stage itself once it is open; "1" is any elite one.
Ref<ChangeSysPara> ToStageOf(const Text& goal) {
  constexpr int anyElite = 1;
  // A goal that isn't a number counts as 0 and leads to the normal map without a stage.
  int stage = ParseInt32(goal).value_or(0);
  auto field = stage > anyElite ? getFieldData(stage) : nullptr;
  auto scene = field ? getSceneData(field->scene_data_id_) : nullptr;
  bool isElite = stage == anyElite || (scene && scene->scene_type_ == ESceneType_Hard);
  // The result is written to below without a test, so the entries of both field systems must make
  // a SceneSysPara.
  auto para = Cast<SceneSysPara>(
      PubMethod::GetChangeSysPara(isElite ? ELimitSystemType_FieldHard : ELimitSystemType_FieldNormal));
  int state = field ? checkNodeField(field->scene_data_id_, field->scene_node_id_) : EFieldOpenState_Error;
  // Relies on the order of the enum: the states from CanAttack to lackPoint let the stage be
  // chosen. Otherwise the request keeps its own values and only opens the map.
  if (state >= EFieldOpenState_CanAttack && state <= EFieldOpenState_lackPoint) {
    para->m_sceneId = field->scene_data_id_;
    para->m_nodeId = field->scene_node_id_;
  }
  return para;
}

}  // namespace

namespace PubMethod {

// --- Check, and open.

Text ChangeSysCheckOpen(ELimitSystemType limitType, Ref<ChangeSysPara> specialPara, Callback<> beforeChange) {
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  // The special refusal is looked at first, so a ban or closure is told even to a player whose
  // progress doesn't suffice either.
  Text refusal = CheckSpecialOpen(limitType, openInfo);
  if (!refusal.IsEmpty()) return refusal;
  if (openInfo) return GetUnOpenWarningString(openInfo);
  // Called only after every check has passed, and before the window or request, so callers can
  // close or save things here without losing them to a refusal.
  beforeChange();
  // A system with a window opens it even if a special request was given; that request is then
  // unused.
  if (IsDialogType(limitType)) {
    PublicDialogSys::GetInstance()->ShowSysTypeDialog(static_cast<ESysTypeDialog>(GetDialogType(limitType)));
  } else {
    SendRequest(limitType, specialPara);
  }
  return "";
}

Text ChangeSysCheckOpen(Ref<ChangeSysPara> para) {
  // The request serves twice: its screen and page find the system, and it is then sent itself, so
  // details such as a stage aren't lost.
  return ChangeSysCheckOpen(GetELimitSystemType(para), para);
}

Text ChangeSysCheckOpen(ESysTypeDialog type) {
  int system = GetDialogLimitType(type);
  // A window that belongs to no system has nothing to check and opens at once.
  if (system >= 0) return ChangeSysCheckOpen(static_cast<ELimitSystemType>(system));
  PublicDialogSys::GetInstance()->ShowSysTypeDialog(type);
  return "";
}

// --- Check only.

Text CheckSysIsOpen(Ref<ChangeSysPara> para) {
  ELimitSystemType limitType = GetELimitSystemType(para);
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  Text refusal = CheckSpecialOpen(limitType, openInfo);
  // The text for the lock is "" when openInfo is null, so an open system gives "".
  return refusal.IsEmpty() ? GetUnOpenWarningString(openInfo) : refusal;
}

bool CheckSysOpen(ELimitSystemType limitType, bool checkSpecialOpen) {
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  // Without checkSpecialOpen only the lock by progress counts; bans, closures and hours go
  // unnoticed.
  return !openInfo && (!checkSpecialOpen || CheckSpecialOpen(limitType, openInfo).IsEmpty());
}

Text CheckSysOpenWithWarningString(ELimitSystemType limitType, bool checkSpecialOpen, bool checkServer) {
  if (CheckSysOpen(limitType, checkSpecialOpen)) return "";
  Text refusal = GetUnOpenWarningString(limitType, checkSpecialOpen);
  // checkServer matters only for a system that CheckSysOpen has refused and for which no text was
  // found; one that passed has returned already.
  return refusal.IsEmpty() && checkServer ? IsServerCloseSys(limitType, false) : refusal;
}

Text GetUnOpenWarningString(ELimitSystemType limitType, bool checkSpecial) {
  auto openInfo = NewSysOpenDialog::CheckOpen(limitType);
  Text special = checkSpecial ? CheckSpecialOpen(limitType, openInfo) : "";
  // The special text wins over the one for the lock, and is also the answer, perhaps "", when
  // there is no lock.
  return openInfo && special.IsEmpty() ? GetUnOpenWarningString(openInfo) : special;
}

Text GetUnOpenWarningString(Ref<SLimitSystemData> openInfo) {
  if (!openInfo || openInfo->system_name_.IsEmpty()) return "";
  // A line of the story, where the row has one, replaces the texts about level and stage.
  Text story = DialogMap::LineOf(openInfo->dialog_str_, 1);
  if (!story.IsEmpty()) return story;
  // Whoever has the level must lack something else: with a limit of 30, level 30 gets
  // RefusalAtLevel and level 29 the text that names level 30.
  if (openInfo->limit_level_ <= game_client_->player_->player_level_) return RefusalAtLevel(*openInfo);
  // "At level {0}", "opens"
  return Str("[ffe13a]", Lang(3626, {openInfo->limit_level_}), openInfo->system_name_, Lang(3627));
}

Text CheckSpecialOpen(ELimitSystemType limitType, Ref<SLimitSystemData> openInfo) {
  Text closed = IsServerCloseSys(limitType, false);
  // For a locked system only closures and bans are reported; rules and hours are left out, and the
  // caller adds the text for the lock.
  if (openInfo || !closed.IsEmpty()) return closed;
  Text refusal = OpenRule::Ask(limitType, "");
  // A system whose rule handles its hours must not be judged by the table of hours as well.
  if (OpenRule::KnowsHours(limitType)) return refusal;
  auto hours = getActiveOpenAtCell(limitType);
  Text closedNow = hours ? RefusalByHours(hours) : "";
  // Being outside the hours is told before what the rule objects to.
  return closedNow.IsEmpty() ? refusal : closedNow;
}

// A ban of the system itself goes before one of all systems, and any ban before a closure.
Text IsServerCloseSys(ELimitSystemType limitType, bool inSys) {
  // The two texts differ by whether the player is already inside the system.
  Text closed = game_client_->close_system_.Contains(limitType) ? Lang(inSys ? 3624 : 3623) : "";
  for (auto ban : game_client_->kwem_forbid_system_) {
    if (ban->system_id_ == limitType) return ban->reason_;
    // The loop goes on after a ban of all systems, because one of this very system may still
    // follow and takes precedence.
    if (ban->system_id_ == ELimitSystemType_ALL) closed = ban->reason_;
  }
  return closed;
}

// --- Systems, their requests and their windows.

Ref<ChangeSysPara> GetChangeSysPara(ELimitSystemType limitType) {
  const SystemEntry* entry = SystemEntry::Of(limitType);
  if (!entry) return nullptr;
  // Without a maker of its own, the entry's screen and page are enough for a plain request.
  return entry->request ? entry->request() : New<ChangeSysPara>(true, entry->screen, entry->page);
}

ELimitSystemType GetELimitSystemType(Ref<ChangeSysPara> para) {
  ELimitSystemType found = ELimitSystemType_None;
  // Only systems with a row in the limit table are considered, and the search doesn't stop at a
  // hit: if several share screen and page, the last row wins.
  for (auto row : getAllLimitSystemData()) {
    auto system = static_cast<ELimitSystemType>(row->guid_);
    const SystemEntry* entry = SystemEntry::Of(system);
    if (entry && entry->screen == para->m_targetSys && entry->page == para->m_childSysType) found = system;
  }
  return found;
}

bool IsDialogType(ELimitSystemType limitType) {
  return GetDialogType(limitType) >= 0;
}

int GetDialogType(ELimitSystemType limitType) {
  for (auto& [dialog, window] : SystemWindow::All()) {
    // Windows without a system carry None, so asking for None has to be excluded or it would find
    // one of those.
    if (window.system == limitType && limitType != ELimitSystemType_None) return ToInt(dialog);
  }
  return -1;
}

int GetDialogLimitType(ESysTypeDialog dialog) {
  auto window = SystemWindow::All().find(dialog);
  // An unknown window and one without a system both give -1, which ChangeSysCheckOpen takes as
  // nothing to check.
  bool isSystem = window != SystemWindow::All().end() && window->second.system != ELimitSystemType_None;
  return isSystem ? window->second.system : -1;
}

bool CheckRetTips(ELimitSystemType limitSysType) {
  return RedTip::Ask(limitSysType, false);
}

// --- Go there without asking.

void ChangeSys(Ref<ChangeSysPara> para) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::ChangeSys, para));
}

void ChangeSys(Ref<ChangeSysPara> para, Ref<ChangeSysPara> specialPara) {
  ELimitSystemType limitType = GetELimitSystemType(para);
  // para only tells which system is meant. What is sent is specialPara or, if that is null, the
  // system's usual request; a system with a window gets nothing.
  if (!IsDialogType(limitType)) SendRequest(limitType, specialPara);
}

void ToLobby(bool forward) {
  ChangeSys(New<ChangeSysPara>(forward, ESubSys::LOBBY));
}
void NormalBackToLastSysCall() {
  ChangeSys(New<ChangeSysPara>(false, ESubSys::NONESYS));
}

void ToLoginCall(LoginType type) {
  Ref<VornCore> core = VornCore::GetInstance();
  core->GetLevelMgr()->LoadLevel("Sence_Login");
  auto para = New<ChangeSysPara>(true, ESubSys::LOGIN, ToInt(type));
  // From the login's own screen, too, when it has nobody to talk to any more.
  para->m_forceChange =
      !GameClientAdapter::IsOpen() || core->GetSubSysMgr()->GetSubSys<LoginSys>(ESubSys::LOGIN)->IsLeading();
  ChangeSys(para);
}

void ChangeToSceneSys(int sceneId, int nodeId, int itemId) {
  ChangeSys(New<SceneSysPara>(true, sceneId, nodeId, itemId));
}

void OprTaskGoSys(int taskId, bool changeSys) {
  auto quest = game_client_->quests_.Find(taskId);
  if (!quest) return;
  auto data = quest->quest_data_;
  Text refusal = "";
  // go_type_ is read according to goOthers_: as a screen when that is empty or "no_npc", as a
  // window for "open_sysdialog", and not at all otherwise.
  if (data->goOthers_.IsEmpty() || data->goOthers_ == "no_npc") {
    auto target = static_cast<ESubSys>(data->go_type_);
    Ref<ChangeSysPara> para = New<ChangeSysPara>(true, target);
    if (target == ESubSys::CARDINFO) {
      // Only the low byte of the number is kept: "258" gives 2, and a text that is no number gives
      // 0.
      para = New<CardInfoSysPara>(true, getPlayerCardSid(), ParseInt32(data->goParam1_).value_or(0) & 0xff);
    } else if (target == ESubSys::FightFieldMapSys) {
      para = ToStageOf(data->goParam1_);
    }
    refusal = ChangeSysCheckOpen(para);
  } else if (data->goOthers_ == "open_sysdialog") {
    refusal = ChangeSysCheckOpen(static_cast<ESysTypeDialog>(data->go_type_));
  } else if (changeSys) {
    // The quest itself goes along to the lobby; without changeSys it is announced as an event and
    // no change of screen is requested.
    ChangeSys(New<LobbySysPara>(true, taskId));
  } else {
    VornCore::GetInstance()->GetEventMgr()->SendEvent(
        New<GameEvent>(EventMainType::LobbyDialogGoEvent, taskId));
  }
  // Nothing is returned to the caller, so a refusal from either check is shown here.
  Toast(refusal);
}

bool CheckFamilyEnter() {
  // True also while the family system is still locked: the hint to join one is only for players
  // who could.
  if (!CheckSysOpen(ELimitSystemType_Family) || IsInFamily()) return true;
  Toast(3628);  // "Join a family first"
  return false;
}

bool CheckSpecialShopOpenForever(EShopType shopType) {
  auto player = game_client_->player_;
  if (!player) return false;
  // Other shops are always open to a loaded player; these two need a VIP level whose function has
  // the value 1.
  if (shopType != EShopType_Mystic && shopType != EShopType_Money) return true;
  return getVipFuncNum(player->player_vip_level_,
                       shopType == EShopType_Mystic ? EVipFuncType_MisShop : EVipFuncType_MonShop) == 1;
}

bool CheckSpecialShopOpen(EShopType shopType) {
  bool comes = shopType == EShopType_Mystic || shopType == EShopType_Money;
  // The two special shops are also open for a while, as long as their countdown is above 0; the
  // permanent right is asked only after that.
  return (comes && getShopTimeCd(shopType) > 0) || CheckSpecialShopOpenForever(shopType);
}

}  // namespace PubMethod
