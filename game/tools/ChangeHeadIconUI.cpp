#include "game/tools/ChangeHeadIconUI.h"

#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/native/Client.h"
#include "game/native/import/Player.h"
#include "game/tools/SettingPanel.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using enum ChangeHeadIconUI::ChangeIconBtnEnum;
using VNCommonFunc::AddBtnMsg;

namespace {

constexpr int framesApart = 100;  // a head's number is its frame's times this, and its picture's
constexpr int limited = 1;

int OwnHead() {
  return GameClient::game_client_->player_->headIcon_id_;
}

}  // namespace

ChangeHeadIconUI::ChangeHeadIconUI(Ref<GameObject> parent, SettingCallback uiCallBack,
                                   List<Ref<HeadIconData>> icons, List<Ref<PlayerHeadBoxData>> frames)
    : m_root(PubMethod::GetInstanceGObyPath("SettingDialog/ChangeHeadIcon", parent)) {
  ScrollView_HeadIcons = m_root->FindComponent<ScrollView>("HeadIcons");
  Grid_HeadIcons = m_root->FindComponent<Grid>("IconGrid");
  Grid_HeadBoxs = m_root->FindComponent<Grid>("BoxGrid");
  Grid_LimitHeadBoxs = m_root->FindComponent<Grid>("LimitBoxGrid");
  title = m_root->FindComponent<Label>("Label_Title");
  btn_ok = m_root->Find("Btn_OK");
  m_leadIcon = m_root->FindComponent<TextureWidget>("Texture_LeadIcon2");
  BoxName = m_root->FindComponent<Label>("Label_FrameName");
  BoxGetMethod = m_root->FindComponent<Label>("Label_GetMethod");
  Bind(uiCallBack);

  int client = GameClient::Me();
  for (int i = 0; i < ClientImport::getGainedFrameIconCount(client); ++i) {
    ownedBoxIds.Add(ClientImport::getGainedFrameIconIDAtIndex(client, i));
  }
  if (icons.Count()) MakeIcons(icons);
  if (frames.Count()) {
    MakeFrames(frames);
    MakeLimitedFrames(frames);
  }
  ShowLevels();
  SetPlayerHeadBox(OwnHead());
  ShowPortrait(m_leadIcon, PubMethod::GetPlayerTextureIconById(PubMethod::CheckHeadIconId(OwnHead())));
  VNCommonFunc::SetTexts(m_root, {{"LabelOne", 2515},
                                  {"LabelTwo", 2516},
                                  {"LabelThree", 2517},
                                  {"LabelFour", 2518},
                                  {"LabelFive", 2519},
                                  {"LabelSix", 10217},
                                  {"LabelSeven", 10217}});
  SelectedPage(HeadIcon);
}

void ChangeHeadIconUI::Bind(const SettingCallback& uiCallBack) {
  AddBtnMsg(btn_ok, {this, [=, this] {
                       uiCallBack(SettingDialogEventType::ChangeHeadIcon, {iconId, boxId});
                     }});
  BindButtons(m_root,
              {{"Btn_Close", SettingDialogEventType::CloseDialog},
               {"Btn_CloseBg", SettingDialogEventType::CloseDialog}},
              uiCallBack);
  AddBtnMsg(m_root, "Btn_ChangeIcon", {this, [this] { SelectedPage(HeadIcon); }});
  AddBtnMsg(m_root, "Btn_ChangeBox", {this, [this] { SelectedPage(HeadBox); }});
  AddBtnMsg(m_root, "Btn_ChangeLimitBox", {this, [this] { SelectedPage(LimitHeadBox); }});
}

void ChangeHeadIconUI::Close() {
  Destroy(m_root);
}

// --- What there is to choose from.

void ChangeHeadIconUI::MakeIcons(const List<Ref<HeadIconData>>& icons) {
  iconId = PubMethod::CheckHeadIconId(OwnHead()) % framesApart;
  for (auto row : icons) {
    auto entry = New<HeadIconUI>(Grid_HeadIcons->Owner(), row);
    entry->root->Get<Toggle>()->SetValue(row->id == iconId);
    AddBtnMsg(entry->root, {this, [this, id = row->id] {
                              iconId = id;
                              ShowPortrait(m_leadIcon, PubMethod::GetPlayerTextureIconById(id));
                            }});
  }
  Grid_HeadIcons->Reposition();
  ScrollView_HeadIcons->ResetPosition();
}

void ChangeHeadIconUI::MakeFrames(const List<Ref<PlayerHeadBoxData>>& frames) {
  boxId = OwnHead() / framesApart;
  for (auto frame : frames) {
    boxDataDic.Set(frame->id, frame);
    if (frame->groupType != 0) continue;
    auto entry = New<HeadBoxUI>(Grid_HeadBoxs->Owner(), frame);
    headBoxUis.Add(entry);
    entry->toggle->SetValue(frame->id == boxId);
    AddBtnMsg(entry->root, {this, [this, id = frame->id, lock = entry->desc] {
                              lock.IsEmpty() ? ChooseFrame(id, true) : Toast(lock);
                            }});
  }
  Grid_HeadBoxs->Reposition();
}

void ChangeHeadIconUI::MakeLimitedFrames(const List<Ref<PlayerHeadBoxData>>& frames) {
  frames.Sort([this](auto& a, auto& b) {
    int owned = ownedBoxIds.Contains(b->id) - ownedBoxIds.Contains(a->id);
    return owned ? owned : a->id - b->id;
  });
  for (auto frame : frames) {
    if (frame->groupType != limited) continue;
    auto entry = New<LimitHeadBoxUI>(Grid_LimitHeadBoxs->Owner(), frame, ownedBoxIds.Contains(frame->id));
    limitHeadBoxUis.Add(entry);
    entry->toggle->SetValue(frame->id == boxId);
    AddBtnMsg(entry->root, {this, [this, id = frame->id] { ChooseFrame(id, false); }});
  }
  Grid_LimitHeadBoxs->Reposition();
}

// --- How the choice will look.

void ChangeHeadIconUI::ShowLevels() {
  auto player = GameClient::game_client_->player_;
  Widgets::SetText(m_root, "Label_LeadLevel", Str(player->player_level_));
  ShowVipLevel(m_root, player->player_vip_level_);
}

void ChangeHeadIconUI::ChooseFrame(int id, bool force) {
  SetPlayerHeadBox(id * framesApart);
  boxId = id;
  CheckBtnOkAvailable(id, force);
}

void ChangeHeadIconUI::SetPlayerHeadBox(int headId) {
  ShowHeadBox(m_root, headId);
  int frame = headId / framesApart;
  bool isSpecial = GroupOf(frame) != 0;
  BoxName->Owner()->SetActive(isSpecial);
  BoxGetMethod->Owner()->SetActive(isSpecial);
  if (!isSpecial) return;
  BoxName->SetText(boxDataDic[frame]->frameName);
  BoxGetMethod->SetText(boxDataDic[frame]->frameDes.Replace("\\n", "\n"));
}

void ChangeHeadIconUI::SelectedPage(ChangeIconBtnEnum page) {
  constexpr int titles[] = {2514, 10226, 10227};
  if (!IsAvailable(boxId)) ChooseFrame(OwnHead() / framesApart, false);  // it was only looked at
  title->SetText(Lang(titles[static_cast<int>(page)]));
  Grid_HeadIcons->Owner()->SetActive(page == HeadIcon);
  Grid_HeadBoxs->Owner()->SetActive(page == HeadBox);
  Grid_LimitHeadBoxs->Owner()->SetActive(page == LimitHeadBox);
  for (auto entry : headBoxUis) entry->toggle->SetValue(entry->id == boxId);
  for (auto entry : limitHeadBoxUis) entry->toggle->SetValue(entry->id == boxId);
  CheckBtnOkAvailable(boxId, false);
  ScrollView_HeadIcons->ResetPosition();
}

void ChangeHeadIconUI::CheckBtnOkAvailable(int frameId, bool force) {
  SetUsable(btn_ok, force || IsAvailable(frameId));
}

bool ChangeHeadIconUI::IsAvailable(int frameId) const {
  return ownedBoxIds.Contains(frameId) || GroupOf(frameId) != limited;
}

int ChangeHeadIconUI::GroupOf(int frameId) const {
  auto frame = boxDataDic.Find(frameId);
  return frame ? frame->groupType : 0;
}
