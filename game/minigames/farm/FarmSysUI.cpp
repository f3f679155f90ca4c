/*
 * Binds the farm's buttons to the callback and writes what the farm hands over straight into the
 * widgets below one root object. A window comes into being with its first Refresh call, which also
 * shows it, so the calls that merely hide or adjust a window first test whether it exists.
 * OnUpdate has to run frame by frame: it keeps the hints over their places in the scene and makes
 * the garden's hint blink. OnDestroy clears m_parent, and the code that may still run later takes
 * that as the sign that the screen is gone.
 */
#include "game/minigames/farm/FarmSysUI.h"

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/TweenPosition.h"
#include "game/core/VornCore.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

FarmSysUI::FarmSysUI(Ref<GameObject> root, Back<IFarmSysCallback> callback)
    : m_parent(root),
      m_callback(callback),
      m_farmPanel(New<FarmPanel>(New<UIBase>(Text("FarmSys/FarmPanel"), root)->GetRoot(), callback)),
      m_tween(root->Find("FriendPanel")->FindComponent<TweenPosition>("Animation")),
      m_friendList(root->Find("FriendPanel")->Find("FriendList")) {
  // Pairs a button's name with the callback method it triggers, so a plain button needs just one
  // more row here. The pointers to members are called on the raw object behind the callback.
  constexpr std::pair<const char*, void (IFarmSysCallback::*)()> buttons[] = {
      {"Button_Back", &IFarmSysCallback::OnBack},
      {"Button_GoHome", &IFarmSysCallback::OnGoHome},
      {"Btn_Chat", &IFarmSysCallback::ShowChat},
      {"Btn_Tips", &IFarmSysCallback::ShowTips},
      {"Btn_Wish", &IFarmSysCallback::OnWishAllFriend}};
  for (auto [name, tell] : buttons) AddBtnMsg(root, name, {this, [=] { (callback.Get().Get()->*tell)(); }});
  auto friends = root->Find("FriendPanel");
  AddBtnMsg(friends, "Btn_Fertilize", {this, [=] { callback->OnFertilizeAllFriend(); }});
  // The flag is read at the touch, not at binding, so the same button slides the list in and out
  // again.
  AddBtnMsg(root, "Btn_ShowFriend", {this, [this] { SlideFriends(!m_showFriendList); }});
  AddBtnMsg(friends, "Sprite_Black", {this, [this] { SlideFriends(false); }});
  // The tween stays off until SlideFriends plays it, so that the list doesn't slide as the screen
  // opens.
  m_tween->SetEnabled(false);

  // 0 is neither pray nor gain, so both wishing sprites start hidden.
  RefreshWishingHintSprite(0);
  Widgets::Show(root, "FXU_CloudOpen", false);
}

void FarmSysUI::OnDestroy() {
  m_parent = nullptr;
}

void FarmSysUI::SetSeedCount(int low, int high) {
  m_farmPanel->SetLowLevelSeed(low);
  m_farmPanel->SetHighLevelSeed(high);
}

// --- Windows.

template <class Dialog, class... More>
Dialog& FarmSysUI::Opened(Ref<Dialog>& dialog, const char* tree, More... more) {
  // The first call builds the window and passes the extra arguments to its constructor; later
  // calls reuse that same object, and the Refresh chained to the result replaces its content.
  if (!dialog) dialog = New<Dialog>(New<UIBase>(Text(tree), m_parent)->GetRoot(), more...);
  dialog->Show(true);
  // Set even if the window was open already, so WindowOpenedLast names the one refreshed last,
  // which may have been hidden since.
  m_opened = dialog->GetRoot();
  return *dialog;
}

void FarmSysUI::RefreshSelectSeedDialog(List<Ref<FarmSeedData>> seeds) {
  Opened(m_selectSeedDialog, "FarmSys/SelectSeedDialog", m_callback).Refresh(seeds);
}
void FarmSysUI::RefreshSeedInfoDialog(const FarmSeedData& seed, int product, int addProduct,
                                      FarmLandData::LandActionType type) {
  Opened(m_seedInfoDialog, "FarmSys/SeedInfoDialog", m_callback).Refresh(seed, product, addProduct, type);
}
void FarmSysUI::RefreshBuySeedDialog(int count, int cost) {
  Opened(m_buySeedDialog, "FarmSys/BuySeedDialog", m_callback).Refresh(count, cost);
}
void FarmSysUI::RefreshRecordDialog(List<Text> records, Text title) {
  Opened(m_recordDialog, "FarmSys/RecordDialog").Refresh(records, title);
}
void FarmSysUI::RefreshTipsDialog(Text content) {
  Opened(m_tipsDialog, "FarmSys/TipsDialog").Refresh(content);
}
void FarmSysUI::RefreshBuffInfoDialog(int own, int cost, List<Ref<ItemNormalData>> items, Text descript) {
  Opened(m_buffDialog, "FarmSys/FarmBuffInfoDialog", m_callback)
      .RefreshPersonalBuff(own, cost, items, descript);
}
// It asks in place of the window that led to it.
void FarmSysUI::RefreshSpeedupDialog(int cost) {
  Opened(m_speedupDialog, "FarmSys/FarmSpeedupCostDialog", m_callback).Refresh(cost);
  // Hidden directly and not through Opened, so the speedup window remains the one opened last.
  ShowPlantDialog(false);
}
void FarmSysUI::RefreshPlantDialog(const FarmLandData& land) {
  // Opened would bring the plant window back on top of the question about the cost, so a refresh
  // is dropped while that question is up.
  if (m_speedupDialog && m_speedupDialog->IsEnabled()) return;
  Opened(m_plantDialog, "FarmSys/FarmPlantDialog", m_callback).Refresh(land);
}

void FarmSysUI::SetBuffDialogTime(Text time) {
  // Before the window was first shown there is nothing to write to, and the time is dropped.
  if (m_buffDialog) m_buffDialog->SetBuffTime(time);
}
void FarmSysUI::RefreshBuffRemainTimes(int times) {
  if (m_buffDialog) m_buffDialog->RefreshRemainTimes(times);
}
void FarmSysUI::SetPlantDialogRemainTime(Text time) {
  if (m_plantDialog) m_plantDialog->SetTime(time);
}

// --- Friends.

Ref<FarmFriendItem> FarmSysUI::RowAt(int index) {
  // Rows are made on demand and kept for reuse. With 2 rows present, asking for index 4 makes
  // places 2, 3 and 4.
  while (m_friendItems.Count() <= index) {
    int place = m_friendItems.Count();
    auto row = New<UIBase>(Text("FarmSys/FriendItem"), m_friendList)->GetRoot();
    // The place is copied into the handler, so a row goes on reporting its own position whichever
    // friend it shows later.
    AddBtnMsg(row, {this, [=, this] { m_callback->OnClickFriend(place, FarmSceneType::Default); }});
    m_friendItems.Add(New<FarmFriendItem>(row, place, m_callback));
  }
  return m_friendItems[index];
}

void FarmSysUI::RefreshFriendList(List<Ref<FarmPlayerData>> friends) {
  for (int i = 0; i < friends.Count(); ++i) {
    RowAt(i)->Enable(true);
    RowAt(i)->Refresh(friends[i]);
  }
  // Rows beyond the new list are switched off, not destroyed: after 5 friends, a list of 3
  // refreshes rows 0 to 2 and disables 3 and 4.
  for (int i = friends.Count(); i < m_friendItems.Count(); ++i) m_friendItems[i]->Enable(false);
  Widgets::Show(m_parent, "NoFriends", !friends.Count());
  // Has to follow the switching of rows, since the layout and then the scroll position depend on
  // which of them are shown.
  m_friendList->Get<Layout>()->Reposition();
  m_friendList->Get<ScrollView>()->StayInside();
}

void FarmSysUI::SetSelectFriend(int index) {
  for (int i = 0; i < m_friendItems.Count(); ++i) m_friendItems[i]->SetSelect(i == index);
}

void FarmSysUI::SlideFriends(bool in) {
  // True plays the tween forwards, false backwards. The dark sprite is there just while the list
  // is in, and a touch on it slides the list out.
  m_tween->Play(in);
  m_showFriendList = in;
  Widgets::Show(m_parent->Find("FriendPanel"), "Sprite_Black", in);
}

void FarmSysUI::SetPlayerName(Text name) {
  Widgets::SetName(m_parent, "Label_PlayerName", name);
}
void FarmSysUI::playerNameShow(bool show) {
  Widgets::Show(m_parent, "PlayerName", show);
}
void FarmSysUI::ShowGoHomeBtn(bool show) {
  Widgets::Show(m_parent, "Button_GoHome", show);
}
void FarmSysUI::ShowTipsBtn(bool show) {
  Widgets::Show(m_parent, "Btn_Tips", show);
}

// --- Hints.

Ref<GameObject> FarmSysUI::HintOf(FarmSceneType place) const {
  // Places without a hint give null, and so does a screen that was destroyed; callers must expect
  // that.
  const char* name = place == FarmSceneType::Fishing    ? "FishingHint"
                     : place == FarmSceneType::WishTree ? "WishingHint"
                     : place == FarmSceneType::Pound    ? "PoundHint"
                                                        : nullptr;
  return name && m_parent ? m_parent->Find(name) : nullptr;
}

void FarmSysUI::EnterTypeCloseHint(FarmSceneType type, bool show) {
  Widgets::SetActive(HintOf(type), show);
}

void FarmSysUI::RefreshWishingHintSprite(int type) {
  constexpr int pray = 1, gain = 2;
  Widgets::Show(m_parent, "WishingGain", type == gain);
  Widgets::Show(m_parent, "WishingPray", type == pray);
}

void FarmSysUI::OnUpdate(FarmSceneType place) {
  constexpr float blink = 5;
  if (!m_parent) return;
  UpdateHintPos("FishingPoint", FarmSceneType::Fishing);
  UpdateHintPos("TreePoint", FarmSceneType::WishTree);
  UpdateHintPos("PoundPoint", FarmSceneType::Pound);

  auto garden = HintOf(FarmSceneType::Pound);
  if (!garden) return;
  // Away from the overview the hint is off and the timer stands still. If it stopped at 3 seconds,
  // the next change comes 2 seconds after the return.
  if (!showPoundHint || place != FarmSceneType::Default) return garden->SetActive(false);
  // Adds up frame times and flips the hint at 5 seconds, so it is shown for 5 seconds and hidden
  // for 5.
  if ((m_sinceBlink += Clock::Delta()) < blink) return;
  m_sinceBlink = 0;
  garden->SetActive(!garden->IsActiveInHierarchy());
}

void FarmSysUI::UpdateHintPos(const char* anchor, FarmSceneType place) {
  auto hint = HintOf(place);
  // The scene is searched just for a hint that is switched on. Without the anchor, as when the
  // scene isn't loaded, the hint keeps its last position.
  auto point = hint && hint->IsActive() ? World::FindActive(anchor) : nullptr;
  if (point) PlaceOverScene(hint, Camera::Main(), point->Position());
}

void FarmSysUI::ShowCloud() {
  Widgets::Show(m_parent, "FXU_CloudOpen", true);
  // The coroutine runs on the core and can therefore outlast this screen's widgets.
  VornCore::GetInstance()->StartMyCoroutine({this, [this] { return hideRefreshEfx(); }});
}

Task FarmSysUI::hideRefreshEfx() {
  constexpr float length = 2;
  co_await Seconds(length);
  // The screen may have been closed during the two seconds of waiting.
  if (m_parent) Widgets::Show(m_parent, "FXU_CloudOpen", false);
}
