// How one comes to the welfare hub, and the activities that are pages of it.
#include "abi/ActivityEnums.h"
#include "game/activities/hub/ActivityMixSysManager.h"
#include "game/activities/hub/UIWelfarePanelScript.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Both objects are made during static initialization. Their lambdas put off every GetInstance
// until they are run, so nothing here touches the hub while other statics are still being set up.
const SystemWindow window(
    ESysTypeDialog::WelfareEnterDialog, ELimitSystemType_Welfare,
    [] {
      PubMethod::NormalBackToLastSysCall();
      WelfareSysManager::GetInstance()->show();
    },
    nullptr);

const InLobby button({.button = "Button_Reward",
                      .opens =
                          [] {
                            VornCore::HandleGMCmd("getCompetitiveActivityInfo");
                            WelfareSysManager::GetInstance()->show();
                          },
                      .waits = [] { return WelfareSysManager::GetInstance()->haveRedPoint(); },
                      .isNew = [] { return WelfareSysManager::GetInstance()->haveNew(); },
                      .atLogin =
                          [] {
                            // The returned page is dropped: the call matters for what making a
                            // page sets off, such as the command that GoalPage's constructor
                            // sends.
                            for (const WelfareTab& tab : WelfareTab::All())
                              tab.page();  // each asks how it stands
                            ActivityMixSysManager::GetInstance()->SendGetStatusCmd();
                          },
                      .closes = [] { WelfareSysManager::GetInstance()->hide(); },
                      .place = []() -> std::function<void()> {
                        // Null means there is no hub to come back to. IsThere is asked as well,
                        // because the panel object can outlive its tree. Otherwise Place gives a
                        // function that reopens the hub on the same page with the same scroll.
                        auto panel = WelfareSysManager::GetInstance()->Panel();
                        return panel && panel->IsThere() ? panel->Place() : nullptr;
                      }});

}  // namespace
