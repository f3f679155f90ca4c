/*
 * Runs the creation of a player from the choice of a model to the door of the lobby. EnterSys
 * builds the camera, the screen and the models, and ShowModel starts the chosen model's clips,
 * which a timer then chains through CreateRolePlayAnim. A submitted name goes to the server, and
 * its consent sets m_submit, which turns that same chain towards the farewell clip and ToLobby.
 * m_submit also locks the tabs and buttons, and a null m_createRoleUI tells late answers that the
 * screen is gone.
 */
#include "game/login/CreateRoleSys.h"

#include "abi/ClientEnums.h"
#include "abi/LoginResults.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/config/ActivityConfigUpdataManager.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/login/CRCharacterMgr.h"
#include "game/login/CreateRoleEffects.h"
#include "game/login/CreateRoleSysPara.h"
#include "game/login/ZGPlatform.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// Professions are numbered from 1, so loops run from 1 up to and including this.
constexpr int professionCount = 4;
// Indexes into AnimNameList: 0 and 1 are the entrance and the showing off, which play once before
// the idle clip.
constexpr int idleAnim = 2, endAnim = 3;  // in the clips of a profession
constexpr int longestName = 12;           // a letter counts 1, a kanji or kana 2

Text TabOf(int profession) {
  return PubMethod::GetProfession(profession).CreateRoleTexture;
}

// The text that says what is wrong with a name; "" when it will do.
Text FaultOf(Text name) {
  Text special = PubMethod::CheckNameSpecialChar(name);
  if (!special.IsEmpty()) return special;
  int length = PubMethod::GetStringUtf8Len(name);
  if (length == 0) return Lang(492);           // "Please enter a name"
  if (length > longestName) return Lang(493);  // "A name has at most 6 kanji or kana"
  return GameClient::stringFilter(name, true, false) == 0 ? "" : Lang(494);  // "The name holds characters..."
}

}  // namespace

void CreateRoleSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleCreatePlayerCmd, &CreateRoleSys::HandleCreatePlayerCmd);
  On(ServerEvents::HandleRandomName, &CreateRoleSys::HandleRandomName);
}

void CreateRoleSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  // A further lord of the account finds its settings as they are.
  bool isFirstLord = Xsdk::ZGPlatform::GetLoginedServerList().Count() < 2;
  if (isFirstLord) PreserveSetting::GetInstance()->SetToDefault();
  // Reset before CreateModels, whose ShowModel already reads m_submit: left over as true, it would
  // play the farewell at once.
  m_submit = false;
  m_timerID.Stop();
  m_exitLoadingStartTime = -1;
  if (Cast<CreateRoleSysPara>(changeSysPara)) {
    // The camera has to exist before the models, since the first clip is handed it.
    CreateCamera();
    m_currentPlayer = 1;
    m_createRoleUI = New<CreateRoleSysUI>(Ref<CreateRoleSys>(this), TabOf(m_currentPlayer));
    CreateModels();
  }
}

void CreateRoleSys::ExitSys() {
  SubSysBase::ExitSys();
  // First of all, so that no timer calls for the next clip of a model that is released below.
  StopAnim();
  for (auto [profession, model] : m_playerAvatar) model->ReleaseCRCMgr();
  m_playerAvatar.Clear();
  // It is one of the models just released, so dropping the reference is enough.
  m_characterMgr = nullptr;
  if (m_camera) m_camera->Owner()->DestroyNow();
  if (m_createRoleUI) m_createRoleUI->UnInstantiate();
  m_createRoleUI = nullptr;
  LoadingUIMgr::GetInstance()->ShowLoading(false, true);
}

void CreateRoleSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_exitLoadingStartTime > 0) {
    // The progress is simply the seconds since ToLobby: half a second after it, 0.5 is shown.
    LoadingUIMgr::GetInstance()->SetLoadingProgress(static_cast<float>(time - m_exitLoadingStartTime));
  }
  if (m_characterMgr) m_characterMgr->UpdatePlayer(time);
}

// --- The stage.

void CreateRoleSys::CreateCamera() {
  Ref<GameObject> camera = PubMethod::GetInstanceGObyPath("CreateRoleSystemPrefab/CreateRoleCamera", nullptr);
  m_camera = camera->First<Camera>();
  PlaceStageCamera(m_camera);
  // Hung below the camera, so its position counts from there and it moves along when the camera
  // rides on a bone.
  Ref<GameObject> dressing = PubMethod::GetInstanceGObyPath("CreateRoleSystemPrefab/xiugaidenglu", camera);
  dressing->SetLocalPosition({-0.63f, -0.93f, 14.1f});
  dressing->SetLocalEuler({0, 180, 0});
}

void CreateRoleSys::CreateModels() {
  auto factory = VornCore::GetInstance()->GetCharacterFactory();
  for (int profession = 1; profession <= professionCount; ++profession) {
    auto info = New<PlayerModelInfoData>();
    info->PlayerRes = PubMethod::GetProfession(profession).PrefabName;
    info->artifactLv = -1;
    factory->CreateCharacter(AssetType::AT_Player, info,
                             {this, [this, profession](Ref<GameObject> model) {
                                m_playerAvatar.Set(profession, New<CRCharacterMgr>(profession, model));
                              }});
  }
  // Shows what the callbacks have put into m_playerAvatar by now. If the chosen model isn't among
  // them, m_characterMgr is null and no clip starts.
  ShowModel(m_currentPlayer);
}

void CreateRoleSys::ShowModel(int profession) {
  // Otherwise the timer of the model shown before would push the new one to its next clip too
  // early.
  StopAnim();
  for (auto [other, model] : m_playerAvatar) model->SetCRCMgrActive(other == profession);
  m_characterMgr = m_playerAvatar.Find(profession);
  // One before the first clip, as CreateRolePlayAnim counts up before it plays.
  m_playAnimCount = -1;
  CreateRolePlayAnim();
}

// It comes, shows off, and then stands idle until it takes its leave.
void CreateRoleSys::CreateRolePlayAnim() {
  if (!m_characterMgr) return m_submit ? ToLobby() : void();
  // From -1 the calls give 0, 1, 2 and then 2 again and again, so the idle clip repeats. Once the
  // player is created it is 3, whatever played before.
  m_playAnimCount = m_submit ? endAnim : std::min(m_playAnimCount + 1, idleAnim);
  List<Text> clips = m_characterMgr->AnimNameList();
  float length = 0;
  if (m_playAnimCount < clips.Count()) {
    length = m_characterMgr->GetAnimLength(clips[m_playAnimCount]);
  } else {
    EngineLog(LogLevel::Warning, Str("Debug  : ムービーが見つかりません。検索値", m_playAnimCount));
  }
  // A call can come in the middle of a clip, when the server has agreed. The old timer would then
  // still fire and run the chain twice.
  StopAnim();
  if (length > 0) {
    m_characterMgr->PlayAnim(clips[m_playAnimCount], m_camera);
    auto next = m_submit ? &CreateRoleSys::ToLobby : &CreateRoleSys::CreateRolePlayAnim;
    m_timerID = TimerHelper::SetTimer({this, next}, length);
  } else if (m_submit) {
    ToLobby();
  } else if (m_playAnimCount < idleAnim) {
    CreateRolePlayAnim();
  }
}

void CreateRoleSys::StopAnim() {
  m_timerID.Stop();
}

void CreateRoleSys::OnCreateRoleRequest(Text majorRoleName) {
  for (int profession = 1; profession <= professionCount && !m_submit; ++profession) {
    // A tap on the profession already shown is passed over, so its clips don't begin anew. Names
    // are compared with TabOf, which must therefore match the names of the tabs.
    if (profession == m_currentPlayer || !(TabOf(profession) == majorRoleName)) continue;
    m_currentPlayer = profession;
    m_createRoleUI->SetSelectHero(majorRoleName);
    return ShowModel(profession);
  }
}

// Whoever only looked at another server is led to that of his lord again.
void CreateRoleSys::OnBack() {
  if (m_submit) return;
  auto servers = Xsdk::ZGPlatform::GetLoginedServerList();
  if (servers.Count() > 1) Xsdk::ZGPlatform::AddLoginServerId(Str(servers[1]));
  PubMethod::ToLoginCall(LoginType::ReLogin);
}

// --- The name.

void CreateRoleSys::OnSubmit() {
  if (m_submit) return;
  Text name = m_createRoleUI->RoleName(), fault = FaultOf(name);
  if (!fault.IsEmpty()) return Toast(fault);
  auto showRole = [this](bool show) {  // else his feet would look out from below the question
    if (m_characterMgr) m_characterMgr->SetCRCMgrActive(show);
  };
  // Holds its own copy of the name, so what was checked is what is sent, even if the input changes
  // meanwhile. Either button brings the model back; the right one sends, for example,
  // "createPlayer Hana 2". m_submit stays false until the server answers.
  auto answer = [=, this](DialogEventType button, Value) {
    showRole(true);
    if (button == DialogEventType::RightBtn)
      VornCore::HandleGMCmd(Str("createPlayer ", name, " ", m_currentPlayer));
  };
  showRole(false);
  // "Begin with this name?"
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(10369), {this, answer}, TextDialogType::TwoBtn);
}

void CreateRoleSys::HandleCreatePlayerCmd(Ref<FromServerData> fsData) {
  auto result = fsData->Get<std::uint8_t>(1);
  // Field 0 is the name and field 1 the result. After a refusal m_submit is still false, so the
  // player can submit another name.
  if (result != LoginResult::Done) return Toast(491);  // "That name can't be used. Please enter another one."
  if (VornCore::GetInstance()->client_mode_ == GameClient::EClientMode_OfflineDirect) return;
  PreserveSetting::GetInstance()->BossIntroduceRecord = "";  // a new lord knows none, whom the last one met
  // Set before the call below, which chooses the farewell clip by it.
  m_submit = true;
  CreateRolePlayAnim();
  Xsdk::ZGPlatform::TrackCustomEvent("createPlayer",
                                     {{"roleName", fsData->Get<Text>(0)}, {"result", Str(result)}});
}

void CreateRoleSys::HandleRandomName(Ref<FromServerData> fsData) {
  // The answer may come when the screen is already gone.
  if (m_createRoleUI) m_createRoleUI->SetRoleName(fsData->Get<Text>(0));
}

// --- On to the lobby.

void CreateRoleSys::ToLobby() {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  // Set before loading begins, because UpdateSys moves the bar only while this is above 0.
  m_exitLoadingStartTime = Clock::GameTime();
  LobbySceneMgr::LoadLobbyLevel({this, &CreateRoleSys::OnLobbyLevelLoaded}, false, LevelIdx::LOBBY);
}

void CreateRoleSys::OnLobbyLevelLoaded(int) {
  // ExitSys has then set this to null, and changing to the lobby would pull the player out of
  // wherever he is now.
  if (!m_createRoleUI) return;  // the connection was lost meanwhile
  ActivityConfigUpdataManager::GetInstance()->requestAvtivityConfigVersion();
  VornCore::HandleGMCmd("reqActivitSortIndex");
  PubMethod::ChangeSys(New<LobbySysPara>(false, -1));
}
