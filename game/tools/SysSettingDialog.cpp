/*
 * Connects the controls of the switches page and draws their state. Most controls only report a
 * value to the callback, and the picture changes when ShowDialog is called with the new state.
 * Logout, the lessons, the volume slider and the battle video are handled on the spot and bypass
 * that callback. The volume is the one setting written from here, straight into PreserveSetting.
 */
#include "game/tools/SysSettingDialog.h"

#include "engine/audio/AudioListener.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/activities/gifts/CDKeyMgr.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/config/PreserveSetting.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/login/ZGPlatform.h"
#include "game/native/config/ClientData.h"
#include "game/tools/SettingPanel.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

SysSettingDialog::SysSettingDialog(Ref<GameObject> root, SettingCallback uiCallBack) : m_root(root) {
  RefreshBindMailBtnLabel();
  // Decided once, at construction; ShowDialog doesn't look at this button again.
  m_root->Find("Btn_DuiHuan")->SetActive(CDKeyMgr::GetInstance()->AreTaken());
  using enum SettingDialogEventType;
  BindButtons(root,
              {{"Toggle_Music", SetMusic},
               {"Toggle_Sound", SetSound},
               {"Toggle_World", World},
               {"Toggle_ArmyGroup", ArmyGroup},
               {"Toggle_Friend", FriendShip},
               {"Toggle_Queue", Queue},
               {"Btn7", Notice},
               {"Btn10", Assistant},
               {"Btn8", Survey},
               {"Toggle_Pixel", RoleEffect},
               {"Toggle_Effect", ParticleQulity},
               {"Toggle_Border", SetOutLine},
               {"Toggle_Lens", CameraEffect},
               {"Btn_Push", BtnPush},
               {"Btn_Study", BtnDuel},
               {"Btn_Succeed", BtnSucceed},
               {"Btn5", BtnRule},
               {"Btn_DuiHuan", GiftExchange},
               {"Btn9", BtnService},
               {"Btn4", BtnPolicy},
               {"Btn12", BtnRate}},
              uiCallBack);
  VNCommonFunc::AddBtnMsg(root, "Btn_Logout", {this, [] { AskToLogOut(2636); }});
  const std::pair<const char*, const char*> lessons[] = {
      {"Btn1", "Npc_Campaign"}, {"Btn2", "Hero_Upgrade"}, {"Btn3", "Hero_Equip"}, {"Btn11", "Npc_Family"}};
  for (auto& [button, topic] : lessons) {
    // The topic is copied into the closure because the handler runs long after the loop variable
    // is gone. The copied pointer stays good, since it points to a string literal.
    auto explain = [topic = topic] { NPCWordInstructionDialog::GetInstance()->ShowExplain(topic, nullptr); };
    VNCommonFunc::AddBtnMsg(root, button, {this, explain});
  }
  auto volume = m_root->FindComponent<Slider>("Slider_Volume");
  // GameVolume is kept in whole percent while the slider takes a fraction, so 75 becomes 0.75. It
  // is set before the listener is added, so that filling in the stored value doesn't run the
  // handler below.
  volume->SetValue(PreserveSetting::GetInstance()->GameVolume / 100.f);
  volume->changes.Add({this, [volume = Back<Slider>(volume)] {
                         // Rounding instead of cutting off turns 0.756 into 76 and not 75. The
                         // listener then gets 0.76, so what is heard matches what is stored.
                         int percent = static_cast<int>(std::lround(volume->GetValue() * 100));
                         PreserveSetting::GetInstance()->GameVolume = percent;
                         AudioListener::SetVolume(percent / 100.f);
                       }});
  VNCommonFunc::AddBtnMsg(root, "Btn_GVideo", {this, [] { WatchBattle("startShowField"); }});
}

void SysSettingDialog::ShowDialog(const SysSettingDialogData& data) {
  // Each row pairs a mark and a label with its state and the text for "on". The texts 2649 to 2651
  // are left out of the table because the three-step role effect below uses them.
  const struct {
    const char *mark, *label;
    bool isOn;
    int textOn;
  } switches[] = {
      {"Sprite_MusicMark", "lb_music", data.musicOn, 2637},
      {"Sprite_SoundMark", "lb_sound", data.soundOn, 2639},
      {"Sprite_WorldMark", "Label_World", data.worldChatOn, 2641},
      {"Sprite_ArmyGroupMark", "Label_ArmyGroup", data.armyGroupChatOn, 2643},
      {"Sprite_FriendMark", "Label_FriendMark", data.friendChatOn, 2645},
      {"Sprite_QueueMark", "Label_QueueMar", data.queuechatOn, 2647},
      {"Sprite_EffectMark", "Label_EffectMark", data.particleOn, 2652},
      {"Sprite_BorderMark", "Label_BorderMark", data.outlineOn, 2654},
      {"Sprite_LensMark", "Label_LensMark", data.cameraEffectOn, 2656},
  };
  for (auto& [mark, label, isOn, textOn] : switches) {
    // The mark slides along x: 315 is on, 255 is off.
    ShowSwitch(m_root, mark, {isOn ? 315.f : 255.f, 0, 0}, label, textOn, isOn);
  }
  constexpr float steps[] = {105.2f, 206.5f, 307.2f};
  // The role effect has three steps, not two. Level 1 puts the mark at 206.5 and takes text 2650.
  // A level outside 0 to 2 would read past the array, so it leaves the mark and label as they are.
  if (int level = data.roleEffectOn; level >= 0 && level < 3) {
    ShowSwitch(m_root, "Sprite_PixelMark", {steps[level], -38.94f, 0}, "Label_PixelMark", 2649 + level);
  }
  Widgets::SetText(m_root, "Version", Str(Lang(2658), GameClient::getClientVersion()));  // "Version"
}

// ShowDialog doesn't touch this label, so it must be refreshed separately when the binding
// changes.
void SysSettingDialog::RefreshBindMailBtnLabel() {
  // "Bound", "Not bound"
  Widgets::SetText(m_root, "Label_BindingMail", Lang(Xsdk::ZGPlatform::CheckBindingState() ? 10446 : 10447));
}
