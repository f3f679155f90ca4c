/*
 * Builds the window for choosing a head's picture and frame, and holds the choice in m_iconId and
 * m_boxId until the OK button passes both to the callback. A head number packs the two together:
 * the frame is the number divided by headFramesApart, the picture is the remainder. The
 * constructor reads the owned frames first, then makes the cells, and shows the current head last,
 * as each step uses what the one before stored. Clicks on cells change the choice and the preview;
 * changing the page drops a frame that the player may not use.
 */
#include "game/tools/ChangeHeadIconUI.h"

#include "abi/PlayerRecords.h"
#include "abi/SocialResults.h"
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

// The groupType of frames that must be in m_ownedBoxIds before they can be confirmed.
constexpr int limited = 1;

int OwnHead() {
  return GameClient::game_client_->player_->headIcon_id_;
}

}  // namespace

ChangeHeadIconUI::ChangeHeadIconUI(Ref<GameObject> parent, SettingCallback uiCallBack,
                                   List<Ref<HeadIconData>> icons, List<Ref<PlayerHeadBoxData>> frames)
    : m_root(PubMethod::GetInstanceGObyPath("SettingDialog/ChangeHeadIcon", parent)) {
  m_scrollViewHeadIcons = m_root->FindComponent<ScrollView>("HeadIcons");
  m_gridHeadIcons = m_root->FindComponent<Grid>("IconGrid");
  m_gridHeadBoxs = m_root->FindComponent<Grid>("BoxGrid");
  m_gridLimitHeadBoxs = m_root->FindComponent<Grid>("LimitBoxGrid");
  m_title = m_root->FindComponent<Label>("Label_Title");
  m_btnOk = m_root->Find("Btn_OK");
  m_leadIcon = m_root->FindComponent<TextureWidget>("Texture_LeadIcon2");
  m_boxName = m_root->FindComponent<Label>("Label_FrameName");
  m_boxGetMethod = m_root->FindComponent<Label>("Label_GetMethod");
  Bind(uiCallBack);

  // Collected before any cell is made, because MakeLimitedFrames sorts by ownership and marks the
  // locked cells from this list.
  int client = GameClient::Me();
  for (int i = 0; i < ClientImport::getGainedFrameIconCount(client); ++i) {
    m_ownedBoxIds.Add(ClientImport::getGainedFrameIconIDAtIndex(client, i));
  }
  if (icons.Count()) MakeIcons(icons);
  if (frames.Count()) {
    // MakeFrames has to run first: it sets m_boxId, by which MakeLimitedFrames switches its
    // toggles, and fills m_boxDataDic, on which GroupOf relies.
    MakeFrames(frames);
    MakeLimitedFrames(frames);
  }
  ShowLevels();
  SetPlayerHeadBox(OwnHead());
  ShowPortrait(m_leadIcon, PubMethod::GetPlayerTextureIconById(PubMethod::CheckHeadIconId(OwnHead())));
  SelectedPage(HeadIcon);
}

void ChangeHeadIconUI::Bind(const SettingCallback& uiCallBack) {
  // The callback is copied, since the reference ends with the constructor while the button lives
  // on. The two numbers are read through this at the click, so the latest choice is sent.
  AddBtnMsg(m_btnOk, {this, [=, this] {
                        uiCallBack(SettingDialogEventType::ChangeHeadIcon, {m_iconId, m_boxId});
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
  // Strips the frame from the head number. If headFramesApart were 1000, head 3007 would leave
  // picture 7 here and give frame 3 in MakeFrames.
  m_iconId = PubMethod::CheckHeadIconId(OwnHead()) % headFramesApart;
  for (auto row : icons) {
    auto entry = New<HeadIconUI>(m_gridHeadIcons->Owner(), row);
    entry->root->Get<Toggle>()->SetValue(row->id == m_iconId);
    AddBtnMsg(entry->root, {this, [this, id = row->id] {
                              m_iconId = id;
                              ShowPortrait(m_leadIcon, PubMethod::GetPlayerTextureIconById(id));
                            }});
  }
  m_gridHeadIcons->Reposition();
  m_scrollViewHeadIcons->ResetPosition();
}

void ChangeHeadIconUI::MakeFrames(const List<Ref<PlayerHeadBoxData>>& frames) {
  m_boxId = OwnHead() / headFramesApart;
  for (auto frame : frames) {
    // Stored before the filter below, so that frames of other groups can be looked up as well.
    m_boxDataDic.Set(frame->id, frame);
    if (frame->groupType != 0) continue;
    auto entry = New<HeadBoxUI>(m_gridHeadBoxs->Owner(), frame);
    m_headBoxUis.Add(entry);
    entry->toggle->SetValue(frame->id == m_boxId);
    // A cell's desc is empty when the frame is open to the player. Otherwise it holds the reason,
    // which is shown instead of making the choice.
    AddBtnMsg(entry->root, {this, [this, id = frame->id, lock = entry->desc] {
                              lock.IsEmpty() ? ChooseFrame(id, true) : Toast(lock);
                            }});
  }
  m_gridHeadBoxs->Reposition();
}

void ChangeHeadIconUI::MakeLimitedFrames(const List<Ref<PlayerHeadBoxData>>& frames) {
  // Owned frames come first, and within each half the lower id. If only 5 of the frames 2, 3 and 5
  // is owned, the order is 5, 2, 3.
  frames.Sort([this](auto& a, auto& b) {
    int owned = m_ownedBoxIds.Contains(b->id) - m_ownedBoxIds.Contains(a->id);
    return owned ? owned : a->id - b->id;
  });
  for (auto frame : frames) {
    if (frame->groupType != limited) continue;
    auto entry = New<LimitHeadBoxUI>(m_gridLimitHeadBoxs->Owner(), frame, m_ownedBoxIds.Contains(frame->id));
    m_limitHeadBoxUis.Add(entry);
    entry->toggle->SetValue(frame->id == m_boxId);
    // A frame that isn't owned can be clicked too: it is previewed, but without force the OK
    // button becomes unusable.
    AddBtnMsg(entry->root, {this, [this, id = frame->id] { ChooseFrame(id, false); }});
  }
  m_gridLimitHeadBoxs->Reposition();
}

// --- How the choice will look.

void ChangeHeadIconUI::ShowLevels() {
  auto player = GameClient::game_client_->player_;
  Widgets::SetText(m_root, "Label_LeadLevel", Str(player->player_level_));
  ShowVipLevel(m_root, player->player_vip_level_);
}

void ChangeHeadIconUI::ChooseFrame(int id, bool force) {
  // SetPlayerHeadBox expects a whole head number and divides it again, so the frame's id is
  // multiplied up first.
  SetPlayerHeadBox(id * headFramesApart);
  m_boxId = id;
  CheckBtnOkAvailable(id, force);
}

void ChangeHeadIconUI::SetPlayerHeadBox(int headId) {
  ShowHeadBox(m_root, headId);
  int frame = headId / headFramesApart;
  // GroupOf gives 0 for an unknown frame, so the method returns before the lookups in
  // m_boxDataDic, which need an entry.
  bool isSpecial = GroupOf(frame) != 0;
  m_boxName->Owner()->SetActive(isSpecial);
  m_boxGetMethod->Owner()->SetActive(isSpecial);
  if (!isSpecial) return;
  m_boxName->SetText(m_boxDataDic[frame]->frameName);
  // The text holds a line break as the two characters backslash and n; they are turned into a real
  // one.
  m_boxGetMethod->SetText(m_boxDataDic[frame]->frameDes.Replace("\\n", "\n"));
}

void ChangeHeadIconUI::SelectedPage(ChangeIconBtnEnum page) {
  // Indexed by the value of the page, so the order must follow ChangeIconBtnEnum.
  constexpr int titles[] = {2514, 10226, 10227};
  // Has to happen before the toggles are set from m_boxId. A player who wears frame 2 and only
  // looked at limited frame 7 is back at 2 after changing the page.
  if (!IsAvailable(m_boxId)) ChooseFrame(OwnHead() / headFramesApart, false);  // it was only looked at
  m_title->SetText(Lang(titles[static_cast<int>(page)]));
  m_gridHeadIcons->Owner()->SetActive(page == HeadIcon);
  m_gridHeadBoxs->Owner()->SetActive(page == HeadBox);
  m_gridLimitHeadBoxs->Owner()->SetActive(page == LimitHeadBox);
  // Both grids share one choice, so both are updated: picking a frame in one must clear the mark
  // in the other.
  for (auto entry : m_headBoxUis) entry->toggle->SetValue(entry->id == m_boxId);
  for (auto entry : m_limitHeadBoxUis) entry->toggle->SetValue(entry->id == m_boxId);
  CheckBtnOkAvailable(m_boxId, false);
  m_scrollViewHeadIcons->ResetPosition();
}

void ChangeHeadIconUI::CheckBtnOkAvailable(int frameId, bool force) {
  SetUsable(m_btnOk, force || IsAvailable(frameId));
}

bool ChangeHeadIconUI::IsAvailable(int frameId) const {
  // Ownership matters for the limited group alone. The VIP level of ordinary frames isn't tested
  // here; their click handler in MakeFrames does that.
  return m_ownedBoxIds.Contains(frameId) || GroupOf(frameId) != limited;
}

int ChangeHeadIconUI::GroupOf(int frameId) const {
  auto frame = m_boxDataDic.Find(frameId);
  return frame ? frame->groupType : 0;
}
