/*
 * Shows a screen of eight boxes and sends the player on from the first while its hours last.
 * EnterSys builds the screen and draws each box once from CheckOpen. A touch asks CheckOpen again,
 * so the answer goes by the time of the touch and not by the look drawn on entry. The first two
 * boxes take their hours and title from their scene's data; the others are still to come.
 */
#include "game/pve/riskboxes/RiskActivitySys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "engine/base/DateTime.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;

namespace {

constexpr int boxes = 8;
constexpr const char* timedScenes[] = {"NodePKScene", "PKScene"};  // of the first boxes

const Theme::Names names{{"OpenBg", "Row_Own"}, {"UnOpenBg", "Row_Off"}};

}  // namespace

RiskActivitySys::State RiskActivitySys::CheckOpen(int box) {
  // With two timed scenes, boxes 2 to 7 end here, which also keeps the index below inside the
  // array.
  if (box >= static_cast<int>(std::size(timedScenes))) return ToCome;
  auto scene = getSceneData(timedScenes[box]);
  if (!scene) return Closed;
  double now = server_time().TimeOfDay().TotalSeconds();
  // Both bounds are seconds since midnight and count as open: from 43200 to 46800, both 12:00:00
  // and 13:00:00 are in.
  return now >= scene->daily_begin_ && now <= scene->daily_end_ ? Open : Closed;
}

void RiskActivitySys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  m_sysGO = PubMethod::OnScreen("RiskActivitySystemPrefab/RiskActivitySystem");
  AddBtnMsg(m_sysGO, "Button_Back", {this, [] { PubMethod::NormalBackToLastSysCall(); }});
  for (int box = 0; box < boxes; ++box) {
    AddBtnMsg(m_sysGO, Str("Btn_RiskBox", box), {this, [=, this] { OnBtnClick(box); }});
    SetBtnType(box, CheckOpen(box));
  }
  for (int box = 0; box < std::ssize(timedScenes); ++box) {
    auto scene = getSceneData(timedScenes[box]);
    Widgets::SetText(m_sysGO->Find(Str("Btn_RiskBox", box)), "Label_Name", scene ? scene->sceneTitle_ : "");
  }
}

void RiskActivitySys::ExitSys() {
  SubSysBase::ExitSys();
  // The field is emptied before the screen goes, so a second exit finds nothing to destroy.
  if (auto screen = std::exchange(m_sysGO, nullptr)) Destroy(screen);
}

void RiskActivitySys::SetBtnType(int box, State state) {
  auto button = m_sysGO->Find(Str("Btn_RiskBox", box));
  Widgets::SetText(button, "Label_State", Lang(state == Open ? 2944 : state == Closed ? 2943 : 2942));
  button->FindComponent<Sprite>("Sprite_BoxBottom")->SetSpriteName(state == Open ? "OpenBg" : "UnOpenBg");
}

void RiskActivitySys::OnBtnClick(int box) {
  State state = CheckOpen(box);
  if (state == ToCome) return Toast(2941);  // "Not ready yet"
  if (box) return;
  if (state == Open) {
    GoTo(ELimitSystemType_KaoShangSanJun);
  } else if (auto scene = getSceneData(timedScenes[box])) {
    auto clock = [](int second) { return getDateTimeFromDailySec(second).ToText("HH:mm:ss"); };
    // "Open from", "to", ""
    Toast(Str(Lang(2938), clock(scene->daily_begin_), Lang(2939), clock(scene->daily_end_), Lang(2940)));
  }
}
