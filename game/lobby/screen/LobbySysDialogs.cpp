// Talks with the people of the lobby and the family hall, and the way between the two. A feature opens when
// the player has reached the one whom he tapped, or to whom he was sent.
#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/blessing/FamilyGodBlessSys.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/functions/FamilySalaryUI.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilySysInfoConfig.h"
#include "game/family/list/FamilyListSys.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/guide/DialogMap.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/guide/NewSysOpenTalkDialog.h"
#include "game/items/shops/ShopSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/minigames/fishing/TimeLimitedFishingSys.h"
#include "game/native/model/Player.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pvp/arena/ArenaIntroductionDialog.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;
using PVPNew::PVPSys;

namespace {

// Turns the player's arrival at somebody into a talk, and a pressed button of that talk into a
// system, a window, a shop or a change of level. A target's name waits in m_specifiedTargetName or
// m_clickHitObj until m_movehitObjName equals it; OprClickOpenSys then uses it up and goes by
// m_curIdx to ChangeSystem or OpenInFamilyHall. Lobby talks are built from system rows and
// answered through m_npcOpenInfoList, so the order of buttons and of that list must agree. Hall
// talks come from FamilySysInfo rows and end in OnFamilyButton. A target survives a change of
// level, and OnLevelLoaded takes it up again.
constexpr int expeditionShop = 4;

// CheckOpen answers with what bars the system, or null when nothing does, so a result means
// locked. ChangeSystem uses the same answer to word its warning.
bool IsLocked(const Ref<SLimitSystemData>& row) {
  return static_cast<bool>(NewSysOpenDialog::CheckOpen(static_cast<ELimitSystemType>(row->guid_)));
}

// The list must not be empty, as the first row is read unasked. On equal levels the earlier row
// stays: of 20, 12 and 12 the second is returned.
Ref<SLimitSystemData> SoonestOf(const LobbySys::Systems& locked) {
  auto soonest = locked[0];
  for (auto row : locked) {
    if (row->limit_level_ < soonest->limit_level_) soonest = row;
  }
  return soonest;
}

template <class Table>
Ref<Table> TableOf() {
  return VNLocalDataManager::GetLocalDataMap<Table>();
}

Ref<FamilySysInfo> FamilyRow(Text npcName) {
  auto table = TableOf<FamilySysInfoConfig>();
  return table ? table->GetFamilySysInfo(npcName) : nullptr;
}

// Missing data counts as high enough: without a row or a family the answer is false. With
// m_limitLevel 5, a family of level 4 is below and one of level 5 is not. Where missing data must
// refuse, the caller has to test for it first, as OnFamilyShop does.
bool IsFamilyBelow(const Ref<FamilyLevelUpData>& row) {
  auto family = game_client_->family_data_;
  return row && family && family->lev_ < row->m_limitLevel;
}

// The line of a dialogue, as one's own copy.
Ref<DialogContent> LineOf(Text dialogue, int index) {
  auto table = TableOf<DialogMap>();
  auto line = table && !dialogue.IsNone() ? table->GetDialogContent(dialogue, index) : nullptr;
  if (!line) return nullptr;
  // Callers write into the line: InitOpenList puts in a warning, ShowDialogUI a name,
  // ShowFamilyDialog the blessing's numbers. On the table's own row those changes would still be
  // there in the next talk.
  auto copy = New<DialogContent>();
  copy->m_actor = line->m_actor;
  copy->m_name = line->m_name;
  copy->m_dialog = line->m_dialog;
  return copy;
}

Text ActorOf(Text dialogue) {
  auto first = LineOf(dialogue, 0);
  return first ? PubMethod::GetRealModelRes(first->m_actor) : "";
}

// Which of somebody's systems gives twice as much; none below 0. The three realms are entered by one button;
// elite stages are announced in the scene only.
int ButtonOfDouble(const List<Ref<SLimitSystemData>>& systems, Text npcName) {
  int doubled = VornCore::GetInstance()->GetDataMgr()->sysType;
  // Both the excluded stage and a doubling that belongs to another NPC end here, so the search
  // below runs just for the NPC concerned.
  if (doubled == ELimitSystemType_FieldHard || !(NpcData::GetNpcName(doubled) == npcName)) return -1;
  // All realms share one row, so whichever realm is doubled, the row looked for is that of
  // ELimitSystemType_SkillActivity. If it is the third open system, the result is 2, which is also
  // its button, since InitOpenList adds buttons in the order of the list.
  bool isRealm = npcName == NpcData::SkillActivity;
  int system = isRealm ? int{ELimitSystemType_SkillActivity} : doubled;
  return systems.FindIndex([=](auto& row) { return row->guid_ == system; });
}

}  // namespace

// Each entry ties an NPC to the function that changes his buttons and to the one that answers
// them. The answering one tests bare indexes, so a button added or moved in the first needs the
// same change in the second. ChangeSystem also reads this table, to keep these NPCs from opening a
// window without a talk.
const LobbySys::SpecialDialogFunc LobbySys::m_specialNpcDic[] = {
    {NpcData::Expedition, &LobbySys::ExpeditionHandleMsg, &LobbySys::SetExpeditionAddBtn},
    {NpcData::Pvp, &LobbySys::PVPHandleMsg, &LobbySys::SetPvPDialogAddBtn},
    {NpcData::Family, &LobbySys::FamilyHandleMsg, &LobbySys::SetFamilyDialogAddBtn},
    {NpcData::Arena, &LobbySys::ArenaHandleMsg, &LobbySys::SetArenaDialogAddBtn}};

// --- Arrival.

void LobbySys::OprClickOpenSys() {
  Text name;
  // An errand goes before a tap. The test for an empty name matters, because two empty names would
  // count as an arrival. The exchange uses the target up, so touching the same NPC again doesn't
  // open him a second time.
  if (!m_specifiedTargetName.IsEmpty() && m_specifiedTargetName == m_movehitObjName) {
    name = std::exchange(m_specifiedTargetName, "");
  } else if (!m_clickHitObj.IsEmpty() && m_clickHitObj == m_movehitObjName) {
    name = std::exchange(m_clickHitObj, "");
  } else {
    return;
  }
  LobbySceneMgr::GetInstance()->FollowTip(name);
  LobbySceneMgr::m_curIdx == LevelIdx::LOBBY ? ChangeSystem(name) : OpenInFamilyHall(name);
}

void LobbySys::OpenInFamilyHall(Text name) {
  // Names are told apart by what they contain, and one that fits no branch does nothing.
  if (name.Contains("BlessBox_")) {
    FamilyGodBlessSys::GetInstance()->OnTriggerBox(name);
  } else if (name.Contains("Npc_") || name == "ExitToLobby") {
    // The closed family system is checked here for the prayer NPC alone; the others go on to
    // ShowFamilyDialog, which compares the family's level.
    bool isClosed = name == NpcData::FamilyPray && NewSysOpenDialog::CheckOpen(ELimitSystemType_Family);
    isClosed ? Toast(PubMethod::IsServerCloseSys(ELimitSystemType_Family, false)) : ShowFamilyDialog(name);
  } else if (name.Contains("Robber")) {
    FamilyRobberSys::GetInstance()->OnTriggerRobber(name);
  }
}

void LobbySys::OnToLobbySpecifiedNpc(Text npcName, LevelIdx idx) {
  if (npcName.IsEmpty() || (idx == LevelIdx::FAMILY && !PubMethod::CheckFamilyEnter())) return;
  // Stored before the ways part: a change of level ends long after this method has returned, and
  // OnLevelLoaded then finds the name through GuideToSpecified.
  m_specifiedTargetName = npcName;
  // ChangeLevel takes no destination, it goes to the other of the two levels. That is right here
  // because the wanted one differs from the current one.
  if (idx == LobbySceneMgr::m_curIdx) return GuideToSpecified();
  ChangeLevel({this, &LobbySys::OnChangeLevelFinish});
}

// The player changed his mind; in a lesson he can't.
void LobbySys::ForgetTarget() {
  if (m_isLobbyGuideFinish) m_specifiedTargetName = m_clickHitObj = "";
}

void LobbySys::GuideToSpecified() {
  if (m_specifiedTargetName.IsEmpty()) return;
  // On false the name stays in m_specifiedTargetName, and the later arrival opens it through
  // OprClickOpenSys. On true there is nothing to wait for.
  if (!LobbySceneMgr::GetInstance()->CheckNeedOpenAndMove(m_specifiedTargetName)) return;
  // Makes it look like a tap that has arrived: both names are equal and the errand is empty, so
  // OprClickOpenSys takes its second branch.
  m_clickHitObj = m_movehitObjName = std::exchange(m_specifiedTargetName, "");
  OprClickOpenSys();
}

// --- The people of the lobby, and the buttons of systems.

void LobbySys::ChangeSystem(Text objName) {
  m_lobbySysUi->ShowPopupBtnBox(false);
  auto rows = NewSysOpenDialog::GetSysOpenInfoByColliderName(objName);
  if (rows.Count() == 0) return;
  auto first = static_cast<ELimitSystemType>(rows[0]->guid_);
  bool talksFirst = std::any_of(std::begin(m_specialNpcDic), std::end(m_specialNpcDic),
                                [&](auto& special) { return objName == special.npcName; });
  // NPCs with an entry in m_specialNpcDic are left out, since their extra buttons exist only in
  // the talk.
  bool isWindow = rows.Count() == 1 && PubMethod::IsDialogType(first) && !talksFirst;
  // Several rows need a talk to choose from. A single row skips it when it is a window, or when
  // the name is that of a button: one row under a "Button_" name opens at once, the same row under
  // an "Npc_" name is talked about first. Locks needn't be checked before this return, as
  // InitOpenList sorts the locked rows out itself.
  if (!isWindow && (rows.Count() > 1 || !objName.Contains("Button_"))) return ShowDialogUI(rows, objName);
  if (auto locked = NewSysOpenDialog::CheckOpen(first))
    return Toast(PubMethod::GetUnOpenWarningString(locked));
  if (isWindow) return ShowSysTypeDialog(PubMethod::GetDialogType(first));
  // Has to be set before the fade: PlayerCameraFadeExit looks up the target by it, and
  // ExitCameraFadeEnd goes there by it once the screen is dark.
  m_limitType = first;
  ShowJoypad(false);
  PlayerCameraFadeExit();
}

void LobbySys::ShowDialogUI(const Systems& openInfoList, Text npcName) {
  ShowJoypad(false);
  auto buttons = List<Text>::New();
  Text model = "";
  // Comes before the special functions below, because it fills m_npcOpenInfoList, which some of
  // them read, and the buttons that they extend or clear.
  auto line = InitOpenList(openInfoList, buttons, model);

  Callback<int, Text> pressed = {this, &LobbySys::OnBtnGroupsEvents};
  bool isSpecial = false;
  for (const SpecialDialogFunc& special : m_specialNpcDic) {
    if (!(npcName == special.npcName)) continue;
    (this->*special.BtnListFunc)(buttons);
    // Replaces OnBtnGroupsEvents for the whole talk, so the special handler has to answer the
    // ordinary system's button as well.
    pressed = {this, special.EventHandleFunc};
    isSpecial = true;
  }
  if (!isSpecial) {
    bool isOnly = openInfoList.Count() == 1;
    // With nothing to say, a single system is treated as if its button had been pressed. When it
    // is open, index 0 finds it in m_npcOpenInfoList; when it is locked, that list is empty and
    // index 0 leads to the explanation.
    if (!line || (isOnly && line->m_dialog.IsEmpty())) {
      if (isOnly) pressed(0, npcName);
      return;
    }
    if (model == "RankList" || model.IsEmpty()) {
      // The name is chosen before the model is replaced, as both lines test the old value. An
      // empty model gives text 1658 and the family's figure, "RankList" gives 1657 and the
      // arena's. In the other order the model would no longer be empty here, and 1657 would come
      // out both times.
      line->m_name = Lang(model.IsEmpty() ? 1658 : 1657);
      model = model.IsEmpty() ? NpcData::Family : NpcData::Arena;
    }
    Text help = NPCWordInstructionDialog::GetInstance()->GetExplainBtnName(npcName);
    // Goes last, behind the systems, since OnBtnGroupsEvents knows it by an index past the list:
    // with two open systems 0 and 1 open them and 2 explains.
    if (buttons.Count() > 0 && !help.IsEmpty()) buttons.Add(help);
  }
  if (m_talkDialog && line) {
    m_talkDialog->ShowDialog(line, model, npcName);
    m_talkDialog->SetBtnGroupsEvents(pressed, buttons);
    m_talkDialog->ShowTips(ButtonOfDouble(m_npcOpenInfoList, npcName));
  }
  GuideSys::ExcuteNextGuide();
}

// The systems that are open get a button each; when none is, the NPC says when the first will be.
Ref<DialogContent> LobbySys::InitOpenList(const Systems& openInfoList, const List<Text>& buttons,
                                          Text& model) {
  // Kept as a member because the press comes later with nothing but an index, which
  // OnBtnGroupsEvents looks up in this list.
  m_npcOpenInfoList = openInfoList.FindAll([](auto& row) { return !IsLocked(row); });
  for (auto row : m_npcOpenInfoList) buttons.Add(row->btn_name_);
  bool isOpen = m_npcOpenInfoList.Count() > 0;
  // SoonestOf needs at least one row; ChangeSystem has turned away an empty list before the talk
  // begins. When systems of levels 20 and 12 are both locked, the NPC speaks of the one at 12.
  auto row = isOpen ? m_npcOpenInfoList[0] : SoonestOf(openInfoList);
  auto line = LineOf(row->dialog_str_, 0);
  if (!line) return nullptr;
  if (!isOpen) line->m_dialog = PubMethod::GetUnOpenWarningString(row);
  model = ActorOf(row->dialog_str_);
  return line;
}

void LobbySys::OnBtnGroupsEvents(int index, Text npcName) {
  // Comes first because it may give the joypad back; the branches that lead somewhere take it away
  // again afterwards.
  HideDialogUI();
  // Past the open systems lies the help button. Without any open system the list is empty, so
  // index 0 lands here too.
  if (index >= m_npcOpenInfoList.Count()) {
    ShowExplain(npcName);
  } else if (auto row = m_npcOpenInfoList[index]; !IsLocked(row)) {
    // The lock was asked about again just above, as it may have changed while the talk stood open.
    // If it has, the press merely closes the talk.
    ShowJoypad(false);
    m_limitType = static_cast<ELimitSystemType>(row->guid_);
    // A team and a dungeon have windows of their own over the lobby, so they return before the
    // fade and before the guide's pointer is hidden.
    if (m_limitType == ELimitSystemType_Team) return TeamSysMgr::GetInstance()->Show();
    if (m_limitType == ELimitSystemType_Dungeon)
      return ShowSysTypeDialog(ToInt(ESysTypeDialog::TeamPveEnterDialog));
    // Relies on the shops lying next to one another in the enum: a system placed between
    // ShopCommon and ShopMoney would be taken for a shop.
    bool isShop = m_limitType >= ELimitSystemType_ShopCommon && m_limitType <= ELimitSystemType_ShopMoney;
    if (isShop && PubMethod::CheckSysOpen(m_limitType, true)) {  // he may have left during the talk
      VornCore::HandleGMCmd("enterShop");
    }
    // Asked at the press and before the fade, so that a contest that is over for the day or not
    // running leaves the player in the lobby with a message.
    if (m_limitType == ELimitSystemType_TimeLimitedFishing) {
      auto state = TimeLimitedFishingSys::GetTimeLimitFishingState();
      if (state == ETimeLimitFishingState::eDayEnd) return Toast(10092);  // "The fishing is over for today"
      if (state == ETimeLimitFishingState::eClose) return Toast(657);  // "It hasn’t begun (the fishing or..."
    }
    PlayerCameraFadeExit();
  }
  GuideSys::HideGuideTool(true);
}

// --- Those who offer more than systems.

void LobbySys::SetExpeditionAddBtn(const List<Text>& buttons) {
  // While the expedition is locked the NPC only says when it opens, so shop and rules are left out
  // as well.
  if (m_npcOpenInfoList.Count() == 0) return;
  buttons.Add(ShopSys::GetShopName(expeditionShop));
  // The order is what ExpeditionHandleMsg expects: 0 the expedition from InitOpenList, 1 the shop,
  // 2 the rules. It holds as long as this NPC has one open system.
  buttons.Add(Lang(1666));  // "Rules"
}

void LobbySys::ExpeditionHandleMsg(int index, Text) {
  HideDialogUI();
  if (index == 0) GoTo(ELimitSystemType_Expedition);
  if (index == 1) PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Shop, expeditionShop));
  if (index == 2) ExpeditionSys::ShowIntroductionDialog();
}

void LobbySys::SetPvPDialogAddBtn(const List<Text>& buttons) {
  // Drops the buttons made by InitOpenList. Of all the duels just the one now running is offered,
  // found by translating its type into a system's id.
  buttons.Clear();
  auto duels = PVPSys::m_pvpOpenInfo;
  if (m_npcOpenInfoList.Count() == 0 || !duels || duels->type == PVPNew::EPVPSysType::None) return;
  for (auto row : m_npcOpenInfoList) {
    if (row->guid_ == PVPSys::m_typeP2LDict[duels->type]) buttons.Add(row->btn_name_);
  }
  buttons.Add(Lang(1665));  // "Rules"
}

void LobbySys::PVPHandleMsg(int index, Text npcName) {
  HideDialogUI();
  // Read anew, since the duels may have ended while the talk was open; then the press does no more
  // than close it.
  auto duels = PVPSys::m_pvpOpenInfo;
  if (!duels || duels->type == PVPNew::EPVPSysType::None) return;
  if (index == 0) {
    PVPSys::m_pvpOpenNotice = true;
    GoTo(duels->limitType);
  } else {
    // The key joins the NPC's name, two underscores and the name of the duel's system, so each
    // kind of duel has its own rules text.
    ShowExplain(Str(npcName, "__", NameOf(PVPSys::m_typeP2LDict[duels->type])));
    // HideDialogUI above may have given the joypad back. It stays away while the text is read, and
    // the callback in ShowExplain returns it.
    ShowJoypad(false);
  }
}

void LobbySys::SetFamilyDialogAddBtn(const List<Text>& buttons) {
  // Meant to be index 1 for FamilyHandleMsg, so it has to follow exactly one button of an open
  // system.
  if (IsInFamily()) buttons.Add(Lang(1663));  // "To the hall"
}

void LobbySys::FamilyHandleMsg(int index, Text) {
  if (index == 0) {
    FamilyListSys::GetInstance()->SetActive(true, 1);
    HideDialogUI();
  } else if (index == 1) {
    // No HideDialogUI here: ChangeLevel closes the talk itself and leaves the joypad alone during
    // the load.
    ChangeLevel({this, &LobbySys::OnChangeLevelFinish});
  }
}

void LobbySys::SetArenaDialogAddBtn(const List<Text>& buttons) {
  if (PubMethod::CheckSysOpen(ELimitSystemType_Challege, true)) buttons.Add(Lang(1664));  // "Rules"
}

void LobbySys::ArenaHandleMsg(int index, Text) {
  if (index == 0) {
    GoTo(ELimitSystemType_Challege);
  } else {
    ArenaIntroductionDialog::GetInstance()->Show();
    HideDialogUI();
  }
}

// --- The people of the family hall.

void LobbySys::ShowFamilyDialog(Text npcName) {
  // The exit is no person and has nothing to say, so it is dealt with before a row is looked for.
  if (npcName == "ExitToLobby") return ChangeLevel({this, &LobbySys::OnChangeLevelFinish});
  auto row = FamilyRow(npcName);
  if (!row || !LineOf(row->m_dialogID, 0) || !m_talkDialog) return;
  // The shop counts as available at any level because OnFamilyShop checks the level for each of
  // its buttons. Otherwise the red packets and the salary would be shut off along with it.
  bool isAvailable = row->m_familyType == FamilyFuncType::Shop ||
                     !IsFamilyBelow(FamilyLevelUpDataMap::RowOf(row->m_familyType));
  auto refusal = isAvailable ? nullptr : LineOf(row->m_dialogID, 1);
  auto line = refusal ? refusal : LineOf(row->m_dialogID, 0);
  auto blessing = npcName == "Npc_Home_Statue" ? FamilyGodBlessSys::GetInstance()->GetBaseData() : nullptr;
  if (blessing) {
    // With a WashCount of 3, a FixCount of 1 and a GlobCount of 0, "{0}/{1}/{2}" becomes "3/1/0".
    // The line is a copy, so the placeholders are there again next time.
    line->m_dialog = line->m_dialog.Replace("{0}", Str(blessing->WashCount))
                         .Replace("{1}", Str(blessing->FixCount))
                         .Replace("{2}", Str(blessing->GlobCount));
  }
  m_talkDialog->ShowDialog(line, ActorOf(row->m_dialogID), npcName);
  // Nobody in the hall has a doubled system; -1 stands for no button, as in ButtonOfDouble.
  m_talkDialog->ShowTips(-1);

  auto buttons = List<Text>::New();
  bool isSilent = row->m_familyType == FamilyFuncType::WorkShop ||
                  row->m_familyType == FamilyFuncType::Beastiary ||
                  row->m_familyType == FamilyFuncType::ClothesShop;
  if (isAvailable && !isSilent) {
    buttons.AddRange(row->m_btnName);
    Text help = NPCWordInstructionDialog::GetInstance()->GetExplainBtnName(npcName);
    // Follows the row's own buttons, so its index depends on how many names the row has: after two
    // it is 2. OnFamilyWindow tests such numbers for each type, and a changed m_btnName can shift
    // them.
    if (buttons.Count() > 0 && !help.IsEmpty()) buttons.Add(help);
  }
  m_talkDialog->SetBtnGroupsEvents({this, &LobbySys::OnFamilyButton}, buttons);
}

void LobbySys::OnFamilyButton(int index, Text npcName) {
  // Looked up again because the talk hands back just the name and the index.
  auto row = FamilyRow(npcName);
  if (!row) return;
  if (row->m_funcType == ESubSys::NONESYS) {
    OnFamilyWindow(row, index);
  } else if (row->m_familyType == FamilyFuncType::FamilyWar) {
    if (index == 0) GoTo(ELimitSystemType_FamilyWar);
    if (index != 0) ShowExplain("FamilyWar");
  } else if (row->m_familyType == FamilyFuncType::South) {
    GoTo(New<ChangeSysPara>(ESubSys::Barbarianbreakout));
  } else if (row->m_familyType == FamilyFuncType::Shop) {
    // Returning here skips HideDialogUI below, which keeps the talk open.
    if (!OnFamilyShop(index)) return;
  } else {
    PubMethod::ChangeSys(New<ChangeSysPara>(true, row->m_funcType));
  }
  HideDialogUI();
}

// What the family handles itself, without a system.
void LobbySys::OnFamilyWindow(const Ref<FamilySysInfo>& row, int index) {
  auto hall = FamilySysChamber::GetInstance();
  Text name = row->m_npcName;
  switch (row->m_familyType) {
    case FamilyFuncType::Warehouse:
      if (index == 0) FamilyWareHouseSys::GetInstance()->Enter();
      if (index == 1) hall->EnterSys(0, FalimyChamberFuncType::UpLevel);
      break;
    case FamilyFuncType::GetSalary:
      if (index == 0) hall->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
      break;
    case FamilyFuncType::FeteSys:
      if (index == 1) ShowExplain(name);
      if (index == 0) FamilyExpelHandleMgr::GetInstance()->EnterPrayer();
      break;
    case FamilyFuncType::GodBless:
      // The index becomes part of the key: the second button of "Npc_FamilyDes" asks for the text
      // "Npc_FamilyDes1".
      name == "Npc_FamilyDes" ? ShowExplain(Str(name, index))
                              : FamilyGodBlessSys::GetInstance()->onClickHandleBtn(index);
      break;
    case FamilyFuncType::WenDou:
      if (index == 0) GoTo(ELimitSystemType_LectureField);
      break;
    case FamilyFuncType::Soldier:
      // Index 2 does nothing here, and OnFamilyButton then closes the talk.
      if (index != 2) ShowExplain(Str(name, index));
      break;
    default:
      break;
  }
}

// False: the talk goes on.
bool LobbySys::OnFamilyShop(int index) {
  if (index == 2) {
    auto level = FamilyLevelUpDataMap::RowOf(FamilyFuncType::RedPacketCoin);
    // True only when the row exists, which is why the message may read its level. Without the row
    // the red packets open.
    if (IsFamilyBelow(level)) {
      Toast(Str(Lang(1661), Lang(1662, {level->m_limitLevel})));  // "Red packets open", "at family level {0}"
    } else {
      GoTo(New<ChangeSysPara>(ESubSys::FamilyRedPacket));
    }
  } else if (index == 1) {
    if (game_client_->family_player_active_) FamilySalaryUI::GetInstance()->openUI();
  } else if (index == 0) {
    auto level = FamilyLevelUpDataMap::RowOf(FamilyFuncType::Shop);
    // IsFamilyBelow would take missing data for a sufficient level and let the player in. So this
    // is refused first, and false leaves the talk open.
    if (!level || !game_client_->family_data_) return false;
    if (IsFamilyBelow(level)) {
      // "The family’s shop opens", "at family level {0}"
      Toast(Str(Lang(1659), Lang(1660, {level->m_limitLevel})));
    } else {
      VornCore::HandleGMCmd("enterShop");
    }
  }
  return true;
}

// --- Small things.

void LobbySys::HideDialogUI() {
  // During a lesson the joypad stays hidden. The talk window calls this method too when it is
  // closed, through the callback set in BuildScreen.
  ShowJoypad(m_isLobbyGuideFinish);
  if (m_talkDialog) m_talkDialog->HideDialog();
}

void LobbySys::ShowJoypad(bool show) {
  LobbySceneMgr::GetInstance()->ShowJoypad(show);
}

void LobbySys::ShowExplain(Text key) {
  NPCWordInstructionDialog::GetInstance()->ShowExplain(key, {this, [this] { ShowJoypad(true); }});
}

void LobbySys::ShowSysTypeDialog(int type) {
  ShowJoypad(false);
  Toast(PubMethod::ChangeSysCheckOpen(static_cast<ESysTypeDialog>(type)));
}

// --- Between the lobby and the family hall.

void LobbySys::ChangeLevel(Callback<int> levelLoaded) {
  auto loading = LoadingUIMgr::GetInstance();
  auto scene = LobbySceneMgr::GetInstance();
  loading->ShowLoading(false, true);
  // Noted before the scene is torn down, as the destination is simply the other level: from the
  // lobby to the hall, from anywhere else to the lobby.
  LevelIdx left = LobbySceneMgr::m_curIdx;
  scene->HideSceneInfoAll();
  scene->DestroyAll();
  loading->ShowLoading(true, true);
  // Runs until OnChangeLevelFinish sets it back to -1, which stands for no load under way.
  m_exitLoadingStartTime = Clock::GameTime();
  LobbySceneMgr::LoadLobbyLevel(levelLoaded, true,
                                left == LevelIdx::LOBBY ? LevelIdx::FAMILY : LevelIdx::LOBBY);
  // Closes the window directly, since HideDialogUI would bring the joypad back in the middle of
  // the load.
  if (m_talkDialog) m_talkDialog->HideDialog();
}

void LobbySys::OnChangeLevelFinish(int) {
  m_exitLoadingStartTime = -1;
  // The screen may be gone by the time the level is there; the scene is then not set up.
  if (m_lobbySysUi) LobbySceneMgr::GetInstance()->Init(Clock::GameTime());
}

// Day and night are scenes of their own: they change while the screen is dark.
void LobbySys::FollowTheHour() {
  constexpr float dims = 0.8f;
  // Whom the player is walking up to he still wants to see, though he may arrive in the dark.
  Text target = m_specifiedTargetName.IsEmpty() ? m_clickHitObj : m_specifiedTargetName;
  auto lightAgain = [=, this] {
    OnChangeLevelFinish(0);
    m_lobbySysUi->ShowFadeCollider(false);
    m_lobbySysUi->PlayCameraFade(1, 0, dims, nullptr);
  };
  auto change = [=, this] {
    m_specifiedTargetName = target;
    auto scene = LobbySceneMgr::GetInstance();
    scene->HideSceneInfoAll();
    scene->DestroyAll();
    LobbySceneMgr::LoadLobbyLevel({m_lobbySysUi.Get(), lightAgain}, false, LobbySceneMgr::m_curIdx);
  };
  // The steps hang on one another through callbacks: block touches, darken from 0 to 1, swap the
  // scene, and when it is loaded set it up, unblock and fade from 1 to 0. Destroying the scene
  // before the first fade has ended would show the swap.
  m_lobbySysUi->ShowFadeCollider(true);
  m_lobbySysUi->PlayCameraFade(0, 1, dims, {m_lobbySysUi.Get(), change});
}

// Whatever has led there.
void LobbySys::OnLevelLoaded() {
  // Has to come first: ShowButtons in it collects the newly opened systems into m_openInfoList,
  // which is read below.
  LookAgain();
  GuideToSpecified();
  bool isNews = m_openInfoList.Count() > 0;  // what opened while the player was in the hall
  // In the hall the list is merely kept, and the news is shown on the first load that ends in the
  // lobby.
  if (isNews && LobbySceneMgr::m_curIdx == LevelIdx::LOBBY) ShowNewOpen();
}
