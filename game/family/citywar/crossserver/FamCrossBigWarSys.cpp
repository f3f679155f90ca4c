/*
 * Runs the war across servers on top of the city war's system, with its own messages, requests,
 * map and screens. Shared code keeps asking for the city war's screens, and GetUiByType answers
 * with those of this war. The flag m_bCityInspire tells whether inspiring concerns a town or the
 * whole server, and it steers where answers are shown. The opening play runs from OpStart through
 * OPEnd or the skip button to SkipOp, which builds the normal screens.
 */
#include "game/family/citywar/crossserver/FamCrossBigWarSys.h"

#include "abi/CityWarRecords.h"
#include "abi/ItemEnums.h"
#include "game/core/Seen.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarCityDetail.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarPlayerList.h"
#include "game/family/citywar/crossserver/FamCrossBigWarInspireUI.h"
#include "game/family/citywar/crossserver/FamCrossBigWarMainUI.h"
#include "game/family/citywar/crossserver/FamCrossBigWarMsgHandler.h"
#include "game/family/citywar/crossserver/FamCrossBigWarNetSender.h"
#include "game/family/citywar/crossserver/FamCrossBigWarScreens.h"
#include "game/family/citywar/crossserver/FamCrossBigWarSkipOp.h"
#include "game/family/citywar/map/FamilyBigWarSceneCameraMgr.h"
#include "game/family/citywar/map/FamilyBigWarSceneMgr.h"
#include "game/items/shops/ShopSys.h"
#include "game/ui/pubmethod/Navigation.h"

constexpr int allTowns = -1;  // what the server calls inspiring everybody

// --- Entering.

void FamCrossBigWarSys::InitSys() {
  BeginWith(New<FamCrossBigWarMsgHandler>(this), New<FamCrossBigWarNetSender>(), true);
}

void FamCrossBigWarSys::EnterScene() {
  constexpr float fastMoveMinDistance = 1;
  m_sceneMgr = New<FamCrossBigWarSceneMgr>(this);
  m_sceneMgr->LoadScene({this,
                         [this] {
                           LoadSceneFinish();
                           // The camera is reachable once the scene is loaded, and the manager is
                           // checked again because the war may have been left during loading.
                           auto camera = m_sceneMgr ? m_sceneMgr->Scene3DCameraMgr() : nullptr;
                           if (camera) camera->FastMoveMinDistance = fastMoveMinDistance;
                         }},
                        m_sceneName);
}

// --- Screens. Who asks for one of the other war's gets what stands for it here; some have none.

Ref<UIWarBase> FamCrossBigWarSys::GetUiByType(std::type_index type) {
  // Maps the type that is asked for to the type made here, with its prefab and maker.
  struct Screen {
    std::type_index asked, own;
    const char* path;
    MakeUi make;
  };
  static const Screen screens[] = {
      {typeid(FamilyBigWarMainUI), typeid(FamCrossBigWarMainUI), "FamilyBigWar/FamilyBigWarMainUI",
       &Make<FamCrossBigWarMainUI>},
      {typeid(FamilyBigWarBuffUI), typeid(FamCrossBigWarInspireUI), "FamilyBigWar/FamilyBigWarBuffUI",
       &Make<FamCrossBigWarInspireUI>},
      {typeid(FamCrossBigWarInspireAllServerUI), typeid(FamCrossBigWarInspireAllServerUI),
       "FamilyBigWar/FamilyBigWarBuffUI", &Make<FamCrossBigWarInspireAllServerUI>},
      {typeid(FamilyBigWarReportUI), typeid(FamCrossBigWarReportUI), "FamilyBigWar/FamilyBigWarReportUI",
       &Make<FamCrossBigWarReportUI>},
      {typeid(FamilyBigWarApplyFamily), typeid(FamCrossBigWarApplyFamily),
       "FamilyBigWar/FamilyBigWarApplyFamily", &Make<FamCrossBigWarApplyFamily>},
      {typeid(FamCrossBigWarSkipOp), typeid(FamCrossBigWarSkipOp), "FamCrossBigWar/FamCrossBigWarSkipOp",
       &Make<FamCrossBigWarSkipOp>},
  };
  // Without the list the war is not open, and no screen may be made.
  if (!m_uiList) return nullptr;
  // These two are used unchanged, so the base makes them.
  if (type == typeid(FamilyBigWarCityDetail) || type == typeid(FamilyBigWarPlayerList))
    return FamilyBigWarSys::GetUiByType(type);
  // Either type finds the entry: FamilyBigWarMainUI and FamCrossBigWarMainUI both lead to the
  // first one and so to the same screen. The two inspiring screens share a prefab path and are
  // told apart by their own type.
  auto screen = std::ranges::find_if(
      screens, [=](const Screen& screen) { return screen.asked == type || screen.own == type; });
  // Screens without an entry don't exist in this war, so callers must expect null.
  if (screen == std::end(screens)) return nullptr;
  auto ui = FindOrMake(screen->own, screen->path, screen->make);
  // The base's pointer follows the town's inspiring screen, not the one for the whole server.
  if (screen->own == typeid(FamCrossBigWarInspireUI)) m_inspireUI = ui.As<FamilyBigWarBuffUI>();
  return ui;
}

void FamCrossBigWarSys::ShowShop() {
  VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<ShopSys>()->Init(GameClient::EShopType_CrossMerit, false,
                                                                      false, false);
}

// --- Inspiring everybody.

void FamCrossBigWarSys::ShowCrossInspireAllServerUI() {
  // The server can be inspired during preparation only; at other times the screen isn't even made.
  auto ui = InState(EActState::EBW_Prepare) ? GetUi<FamCrossBigWarInspireAllServerUI>() : nullptr;
  if (!ui) return;
  // Cleared before the request, so that FillInspiring can't show a town's numbers as those of the
  // server.
  Holder()->FamWarInspireInfo = nullptr;  // of a town
  ui->Enable(true);
  ui->InitUI();
  // From here FillInspiring and RefreshWeekRank serve the screen for the whole server.
  m_bCityInspire = false;
  m_netSender->FamwarInspireInfo(allTowns);
}

void FamCrossBigWarSys::OnBuyAllServerBuff(int inspireIdx, EfamilyBigWarBuyBuff buffType) {
  m_netSender->FamwarInspire(allTowns, inspireIdx, ToInt(buffType));
}

void FamCrossBigWarSys::FillInspiring() {
  if (m_bCityInspire) return FamilyBigWarSys::FillInspiring();
  auto ui = OpenUi<FamCrossBigWarInspireAllServerUI>();
  auto inspired = Holder()->FamWarInspireInfo;
  // The data is null until the answer has come; the screen then stays open without numbers.
  if (ui && inspired) ui->InitBuffs(inspired->FourInpire, allTowns);
}

void FamCrossBigWarSys::RefreshWeekRank(const Ref<PFamCrossWar_InspireRankList>& list) {
  Ref<FamCrossBigWarInspireUI> ui = GetUi<FamCrossBigWarInspireUI>();
  // The inspiring for everyone derives from the town's screen, so one variable can hold either.
  if (!m_bCityInspire) ui = GetUi<FamCrossBigWarInspireAllServerUI>();
  // A ranking that comes after the screen was closed is dropped.
  if (ui && ui->IsEnabled()) ui->RefreshWeekRank(list);
}

// --- What is shown before the war.

void FamCrossBigWarSys::OpStart() {
  if (auto ui = GetUi<FamCrossBigWarSkipOp>()) {
    ui->Enable(true);
    ui->ShowSkipBtn();
  }
  if (!m_sceneMgr) return;
  // The map's camera is off during the play; SkipOp turns it on again.
  m_sceneMgr->HideCamera(true);
  m_sceneMgr->LoadBigWarOp({this, [this] { OPEnd(); }}, "FamilyCrossBigWar_OP", "FamilyBigWar_Player_OP");
}

// A white screen covers the way back to the map.
void FamCrossBigWarSys::OPEnd() {
  if (auto ui = GetUi<FamCrossBigWarSkipOp>()) ui->ShowWhiteScreen();
  // The change back happens a little later, under the white screen. False keeps SkipOp from hiding
  // that screen, which goes away by itself.
  TimerHelper::SetTimer({this, [this] { SkipOp(false); }}, 1);
}

void FamCrossBigWarSys::SkipOp(bool hideUI) {
  if (!m_uiList) return;  // the war was left meanwhile
  // True comes from the skip button: no white screen was shown, so the overlay is removed at once.
  if (hideUI) HideUI(typeid(FamCrossBigWarSkipOp));
  SetOpPlayFinish();
  InitUI();
  if (!m_sceneMgr) return;
  m_sceneMgr->DestroyOp();
  m_sceneMgr->HideCamera(false);
}

void FamCrossBigWarSys::SetOpPlayFinish() {
  Seen::Note("CrossWarOp");
}
