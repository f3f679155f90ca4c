// FamilyBigWarSys: the families' war over the towns of a map: they declare it, set teams for their towns, and
// see them fight. The server decides everything; here is what the player does and what comes of it.
//
// While it is entered it owns the map, its screens and what hears of the server. The war across servers is
// the same system with a map, commands and some screens of its own.
#pragma once

#include <typeindex>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "game/battle/formation/IFormationBaseInterface.h"
#include "game/core/SubSysBase.h"
#include "game/family/citywar/IFamilyBigWarSys.h"

class BigWarConfirmDialog;
class FamilyBigWarBuffUI;
class FamilyBigWarMsgHandler;
class FamilyBigWarNetSender;
class FamilyBigWarSceneMgr;
class FamilyBigWarSettleTopUI;
class GameObject;
class LookPlayerInfoDialog;
class UIWarBase;
struct FamBigWarTownSimpleCsvData;

class FamilyBigWarSys : public SubSysBase, public IFamilyBigWarSys, public IFormationBaseInterface {
 public:
  enum class EBackSys { eNone = 0, eReport = 1, eShop = 2 };  // what opens again after a battle

  FamilyBigWarSys();

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;

  // What lasts while one looks at a battle of the war, till another server is chosen.
  static void ChangeServer();
  static void ForgetReplay();  // nothing opens again
  static inline int FamBigWarReplayTownID = -1;
  static inline EBackSys BackSys = EBackSys::eNone;

  // --- What the player does on the map and the screens.
  void OnChooseTown(Text goName) override { OnChooseTown(goName, false); }
  void OnChooseTown(Text goName, bool fast);
  void OnChooseTownFinish(Text goName) override;
  void OnMouseRoll() override;
  void OnMouseMove() override;
  void OnBack() override;
  void MoveCameraToFarNear(bool moveCamera) override;
  void OnCameraMoveFinish() override;
  bool SeesWholeMap() const override;
  void OnTownFunctions(EFamilyBigWarTownFunctions function) override;
  void OnShowPlayerDataPanel(std::int64_t playerId) override;
  void OnBuyBuff(int buffIdx, EfamilyBigWarBuyBuff buyType) override;
  void OnGovernorAppoint(std::int64_t playerID) override;
  void OnGovernorConge(int townID) override;
  void OnDeleteListPlayer() override;
  void ReqTownDetailBattleInfo(int townID) override;
  void ReqBattleReplay(Text recordID) override;
  void ReqInspireInfo(int townID) override;
  void ReqFamwarMeet(List<int> cardIDs, int count) override;
  void ShowSettleTopInfo() override;
  void CloseMeetResultUI() override;
  void ShowShop() override;
  void ShowRank() override;
  void ChangeCrossBigWar() override;
  void AnsycCityDetailInfo() override;
  void AnsycMeetProb(int townID, List<int> selectCardIDs) override;
  void ReqFamwarSettleTopList(ETownQuality quality) override;

  // --- The line-up.
  void StartBattle() override;
  void BackToLastSys() override;

  // --- What follows from the server's answers. Open screens are filled by themselves (Fill).
  void RefreshWarState();
  void RefreshAllTownManagerAndMyInfo();
  void RefreshMyCityInfo();
  void RefreshSceneTownBattleStatus();
  void RefreshInspireRank(const Ref<PFamwarFamilyInspireRank>& rank);
  void RefreshMeetProb(const Ref<PFamwarMeetProbList>& probs);
  void CheckAndRefreshSettleTopUIData(bool forceShow, bool fillData);
  void CheckAndRefreshBattleReportUIData(bool forceShow, bool fillData,
                                         FamilyBigWarReportUIChildType childType, int townID);
  void ShowFormationDialog();
  void DeclareWarFinish(const Ref<PFamDeclareWarRet>& answer);
  void SetTownTeamFinish();
  void SetChairmanFinish();
  void BroadcastSetChairman(const Ref<PFamBroadcastChairman>& governor);
  void ShowOtherTeamInfo(const Ref<PFamWarLineup>& lineUp);
  void ReportInfoUpdateFinish(int townID);
  void BattleReplayError();
  void MeetFinish(const Ref<PFamwarMeetDataList>& result);

  // --- Screens are made when they are first asked for; none while the war isn't entered.
  virtual Ref<UIWarBase> GetUiByType(std::type_index type);
  template <class T>
  Ref<T> GetUi() {
    return Cast<T>(GetUiByType(typeid(T)));
  }
  void HideUI(std::type_index type);
  void DestroyChildUI(std::type_index type);

  bool InState(EActState state) const;
  int GetCurrentSelectTownID() const;  // -1: none is chosen
  Ref<FamilyBigWarNetSender> NetSender() const { return m_netSender; }
  static void SetSceneClickRange(float range);  // pixels; of the war that is entered
  void OnlySyncTownsBattleData();
  void CloseWhatPrepares();  // too late for it

  // Shown or hidden side by side, and kept from one visit to the next.
  bool m_attackListShow = true, m_defenceListShow = true;

 protected:
  explicit FamilyBigWarSys(ESubSys subSysType);  // of the war across servers

  virtual void InitSys();
  virtual void EnterScene();
  virtual void LoadSceneFinish();
  virtual void OpStart() {}
  virtual void OPEnd();
  virtual void InitUI();

  // Whatever is open shows what the server has told.
  void Fill();
  virtual void FillInspiring();
  // The screen of that class, or of one derived from it; none unless it is open.
  template <class T>
  Ref<T> OpenUi() const {
    for (const auto& ui : m_uiList) {
      if (auto one = Cast<T>(ui); one && one->IsEnabled()) return one;
    }
    return nullptr;
  }

  // What each of the two wars does first, with its own way to talk to the server.
  void BeginWith(Ref<FamilyBigWarMsgHandler> handler, Ref<FamilyBigWarNetSender> sender, bool isCrossWar);
  // The screen of exactly that class; else a new one, hidden, of the tree.
  using MakeUi = Ref<UIWarBase> (*)(Ref<GameObject> go, Ref<FamilyBigWarSys> sys);
  template <class T>
  static Ref<UIWarBase> Make(Ref<GameObject> go, Ref<FamilyBigWarSys> sys) {
    if constexpr (std::is_constructible_v<T, Ref<GameObject>>) {
      return New<T>(go);
    } else {
      return New<T>(go, sys);
    }
  }
  Ref<UIWarBase> FindOrMake(std::type_index type, const char* path, MakeUi make);

  Ref<FamilyBigWarSceneMgr> m_sceneMgr;
  Ref<FamilyBigWarMsgHandler> m_msgHandler;
  Ref<FamilyBigWarNetSender> m_netSender;
  Ref<BigWarConfirmDialog> m_bigWarDialog;
  Ref<LookPlayerInfoDialog> m_lineUpDialog;
  List<Ref<UIWarBase>> m_uiList;  // none while the war isn't entered
  Ref<FamilyBigWarBuffUI> m_inspireUI;
  Ref<FamilyBigWarSettleTopUI> m_settleTopUI;
  Ref<FamBigWarTownSimpleCsvData> m_curTownSimpleData;  // none: no town is chosen
  bool m_bCityInspire = true;                           // a town's team is inspired, not the whole server

 private:
  void Destroy();
  void RefreshSceneTownState();
  void FillTown();
  void AskAboutTown();
  void RefreshTownTips(bool show, bool onlyUpdatePos);
  void ResetScreenCameraOperation(bool moveCamera);
  void HideTownScreens();
  void OnOtherSysCallback();
  void ShowConfirmDialog(Text title, Text content, Callback<> callback);
  void HideConfirmDialog();
  void DeclareWar();
  void SendTeams();

  float m_timer = 0, m_timerTen = 0;
  bool m_showFormation = false, m_showBattleReport = false;  // once the answer comes
  bool m_lockChooseTown = false;                             // the camera is on its way
  struct {
    int town = -1;
    EFamilyBigWarTownFunctions function = EFamilyBigWarTownFunctions::eMax;  // eMax: none
  } m_left;  // what was open then, for who comes back
};
