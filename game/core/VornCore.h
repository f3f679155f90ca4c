// VornCore: the one core object. It is the client (GameClient::Client), owns the managers for the life of the
// process and is the way to them: VornCore::GetInstance()->GetEventMgr(). Managers are none until start-up
// has made them.
#pragma once

#include "abi/ClientEnums.h"
#include "abi/RecordNames.h"
#include "engine/scene/Task.h"
#include "game/core/ESubSys.h"
#include "game/native/Client.h"

class AssetBundlePoolMgr;
class CharacterFactory;
class EffectMgr;
class GameAudioMgr;
class GameEventMgr;
class GameObject;
class GameResourceMgr;
class LevelMgr;
class SubSysMgr;
class Updater2;
class VNDataMgr;
class XSDKMgr;
struct GateWayInfo;
namespace GameClient {
enum ELimitSystemType : std::int32_t;
}  // namespace GameClient

class VornCore : public GameClient::Client {
 public:
  static Ref<VornCore> GetInstance();

  // --- Requests to the native library.
  // Queues a text command; shows the waiting overlay when it has arguments and its verb expects a reply.
  static void HandleGMCmd(Text cmd);
  static void EnterScene(Text sceneName);  // a scene shared with other players
  static void LeaveScene();
  static void SetConnectType(GameClient::EClientMode connectType, Ref<GateWayInfo> info,
                             GameClient::EGatePlatform platform, Text openId);
  static void LoginPlayer(Text playerName, Text pwd, int serverId);
  static void LoginPlayer(Ref<GameClient::SPlayerLoginData> login_data, int serverId);
  static void SkillAttack(int skillHeroID, int skillID, int targetHeroID, int partIdx);
  void ShowConnectGO(bool show);
  static void EnterCheckSys(GameClient::ELimitSystemType limitType);
  static void LeaveCheckSys(GameClient::ELimitSystemType limitType);

  // --- Managers.
  Ref<GameEventMgr> GetEventMgr() const { return m_eventMgr; }
  Ref<GameResourceMgr> GetResourceMgr() const { return m_resMgr; }
  Ref<CharacterFactory> GetCharacterFactory() const { return m_characterFactory; }
  Ref<LevelMgr> GetLevelMgr() const { return m_levelMgr; }
  Ref<VNDataMgr> GetDataMgr() const { return m_dataMgr; }
  Ref<EffectMgr> GetEffectMgr() const { return m_effectMgr; }
  Ref<GameAudioMgr> GetAudioMgr() const { return m_audioMgr; }
  Ref<AssetBundlePoolMgr> GetAssetBundlePoolMgr() const { return m_AssetBundlePoolMgr; }
  Ref<XSDKMgr> GetXSDKMgr() const { return m_xsdkMgr; }
  Ref<SubSysMgr> GetSubSysMgr() const { return m_subSysMgr; }
  Ref<Updater2> updater() const { return m_update; }
  Ref<GameObject> GetUiCameraParent() const { return m_uiCameraParent; }
  Ref<GameObject> GetUICameraGO() const { return m_uiCameraGO; }
  ESubSys CurSubSys() const;  // NONESYS before there is any

  // --- Tasks on the root object.
  int StartCoroutine(const TaskMaker& routine);    // stops every other task there first
  int StartMyCoroutine(const TaskMaker& routine);  // lets the others go on
  void StopCoroutine(int task);
  void StopAllCoroutine();

  // --- The core's own log, which nobody reads; only LogFile reaches the engine's. The native library's texts
  // of type 1 become toasts.
  static void Log(Text) {}
  static void LogWarning(Text) {}
  static void LogError(Text) {}
  static void LogFile(Text fileName, Text msg);
  static void clientOutputLog(Text log_str, int type);
  void GameOutputLogCmd(Text log_str, int log_type);

  // --- The engine's calls, through VornInstance.
  void InitGameCore(Ref<GameObject> gameObject);
  void UpdateGame();
  void LateUpdateGame();
  void OnApplicationPause(bool pauseStatus);
  void OnApplicationQuit();

  // Loads the tables of the game, once in the process; the loading before the login asks for it.
  void StartLoadConfig();
  // Called once to close the client and, by the frame loop, a second time to build it anew.
  void ReLogin();

  // --- Read and written by features.
  std::int64_t timer = 1, timerForLimitDiscount = 1,
               timerForRefreshStore = 1;  // second counters of their countdowns
  bool needMaxLvExp = false;  // experience came during a battle, whose end tells of the level cap
  GameClient::EClientMode relogin_mode = GameClient::EClientMode::EClientMode_OfflineNew;
  static inline bool InverseTeamPosition = false;

 private:
  template <class T, class... Args>
  friend Ref<T> New(Args&&... args);
  VornCore();

  // Start-up, one step after another.
  void InitUICamera();
  void StartLoadConfigAndCheckUpdate();
  void DidFinishResourceUpdate();
  void DidUpdatePatch(bool isSuccess);
  void continueInit();
  void OnAllConfigLoaded();

  Ref<GameObject> m_gameObject;  // the root object, which outlives every scene
  Ref<GameEventMgr> m_eventMgr;
  Ref<GameResourceMgr> m_resMgr;
  Ref<CharacterFactory> m_characterFactory;
  Ref<LevelMgr> m_levelMgr;
  Ref<GameObject> m_bothCameraParent, m_uiCameraParent, m_uiCameraGO;
  Ref<SubSysMgr> m_subSysMgr;
  Ref<VNDataMgr> m_dataMgr;
  Ref<EffectMgr> m_effectMgr;
  Ref<GameAudioMgr> m_audioMgr;
  Ref<AssetBundlePoolMgr> m_AssetBundlePoolMgr;
  Ref<XSDKMgr> m_xsdkMgr;
  Ref<Updater2> m_update;
  bool m_reloginFlag = false;
  static inline Text m_curSceneStr;  // the shared scene that the player is in
};
