/*
 * Binds six switches to the server's settings by their index. A touch sends the opposite of the
 * known state and changes nothing on the screen; RefreshSingleStatu turns the switch once the
 * answer is there. RefreshPushInfo has to come first, since without statuses a touch is ignored.
 */
#include "game/tools/PushSettingUI.h"

#include <iterator>

#include "game/core/VornCore.h"
#include "game/tools/SettingPanel.h"
#include "game/ui/VNCommonFunc.h"

namespace {

// By their numbers in the native library.
constexpr const char* switches[] = {"tg_ReciveStamina", "tg_ForthwithJJC", "tg_Stairway",
                                    "tg_SanGuo",        "tg_Stamina",      "tg_JJC"};

}  // namespace

PushSettingUI::PushSettingUI(Ref<GameObject> panel) : m_root(panel) {
  for (int i = 0; i < static_cast<int>(std::size(switches)); ++i) {
    VNCommonFunc::AddBtnMsg(panel, switches[i], {this, [this, i] { SetBtnEvt(i); }});
  }
  for (const char* close : {"Spt_ClosePush", "Btn_ClosePush"}) {
    VNCommonFunc::AddBtnMsg(panel, close, {this, [panel] { panel->SetActive(false); }});
  }
}

void PushSettingUI::RefreshPushInfo(List<int> statuses) {
  m_statuInfos = statuses;
  int shown = std::min(statuses.Count(), static_cast<int>(std::size(switches)));
  // 2674 is the text for on and 2675 for off; after a single change it is 2676 and 2677.
  for (int i = 0; i < shown; ++i) Show(i, 2674);
}

void PushSettingUI::SetBtnEvt(int index) {
  if (index >= m_statuInfos.Count()) return;
  m_index = index;
  VornCore::HandleGMCmd(Str("RQModifySwitch ", index, " ", m_statuInfos[index] == 0 ? 1 : 0));
}

void PushSettingUI::RefreshSingleStatu() {
  // Asks for the whole list again; until it comes, the local flip below shows the change of the
  // switch touched last.
  VornCore::HandleGMCmd("RQRequestSwitch ");
  if (m_index < 0 || m_index >= m_statuInfos.Count()) return;
  m_statuInfos[m_index] = m_statuInfos[m_index] == 0 ? 1 : 0;
  Show(m_index, 2676);
}

void PushSettingUI::Show(int index, int textOn) {
  bool isOn = m_statuInfos[index] == 1;
  ShowSwitch(m_root->Find(switches[index]), "Sprite_EffectMark", {isOn ? 262.3f : 200.2f, 0, 0},
             "Label_EffectMark", textOn, isOn);
}
