/*
 * Builds the screen of live duels from prefabs and puts ready-made texts and states into it.
 * Clicks on its main buttons go out to PVPSys through the callback given at construction; what
 * changes comes back through SetData and the smaller setters. The camps' scores and the ticker are
 * panels of their own, and the ticker feeds itself from a queue on a repeating timer. The reward
 * and record panels are created when first shown, then hidden and reused.
 */
#include "game/pvp/liveduels/PVPSysUI.h"
#include "game/core/VornCore.h"

#include <cmath>

#include "abi/CompetitionEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "engine/ui/TweenScale.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/scene/camera/CameraFader.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

// The left side holds names that the code passes at run time, the right side what they map to.
// They must match to the letter: SetGiftState puts "gift box" and a digit together, PVPScorePanel
// picks the strands, and the ranking dialog takes its titles from here.
static const Theme::Names duelNames{
    {"haemal strand_blue3", "tab1_2"},      {"haemal strand_red3", "tab1_1"},
    {"txt_top_ranking6", "==虎牢関の番付"}, {"txt_top_ranking7", "==宴の番付"},
    {"txt_top_ranking8", "==頂上の番付"},   {"gift box0", "Chest_Silver_Empty"},
    {"gift box1", "Chest_Silver"},          {"gift box2", "Chest_Gold"}};

namespace PVPNew {

namespace {

// Indexed by EGiftIndex, so the order must follow that enum. The constructor ties the clicks by it
// and SetGiftState finds the widgets by it.
constexpr const char* gifts[] = {"Btn_FirstBlood", "Btn_HolyShit"};

}  // namespace

// --- The camps' scores.

PVPScorePanel::PVPScorePanel(Ref<GameObject> parent, int ownCamp)
    : m_root(PubMethod::GetInstanceGObyPath("PVPSys_New/Panel_Score", parent)),
      m_camps{ownCamp, ownCamp == EHuLaoCamp_Lv ? EHuLaoCamp_Qun : EHuLaoCamp_Lv} {
  // m_camps[0] is the player's own camp, which therefore stands on the left. The colour follows
  // the camp and not the side, so opponents see the same two colours in mirrored places.
  const char* sprites[] = {"Sprite_LeftCamp", "Sprite_RightCamp"};
  for (int side = 0; side < 2; ++side) {
    bool isLv = m_camps[side] == EHuLaoCamp_Lv;
    m_root->FindComponent<Sprite>(sprites[side])
        ->SetSpriteName(isLv ? "haemal strand_blue3" : "haemal strand_red3");
  }
  // An empty map fills the labels and the slider before the first scores arrive.
  SetData(Map<int, int>::New());
}

// The slider shows the left camp's share: 30 to 10 gives 0.75. With no points on either side it
// rests at 0.5, which also avoids dividing by zero. The limits keep a strip of the losing colour
// in sight: 40 to 0 would be 1 but is drawn at 0.97, while the labels keep the true figures.
void PVPScorePanel::SetData(const Map<int, int>& scores) {
  constexpr float least = 0.03f, most = 0.97f;
  int left = scores.Find(m_camps[0]), right = scores.Find(m_camps[1]);
  Widgets::SetText(m_root, "Label_LeftScore", Str(left));
  Widgets::SetText(m_root, "Label_RightScore", Str(right));
  float share = left + right ? static_cast<float>(left) / static_cast<float>(left + right) : 0.5f;
  m_root->FindComponent<Slider>("Slider_Score")->SetValue(std::clamp(share, least, most));
}

// --- The ticker.

PVPRollRecordPanel::PVPRollRecordPanel(Ref<GameObject> parent)
    : m_root(PubMethod::GetInstanceGObyPath("PVPSys_New/Panel_RollRecord", parent)) {
  constexpr int lines = 6;
  constexpr float interval = 0.5f;
  auto table = m_root->Find("Table");
  for (int i = 0; i < lines; ++i) {
    m_boxes.Add(PubMethod::GetInstanceGObyPath("PVPSys_New/RollRecordInfoBox", table));
    m_boxes[i]->SetName(Str(i));
  }
  // The boxes are laid out while all six are active and hidden only afterwards, since a layout may
  // pass over inactive ones. Refresh then switches them on from the first.
  table->Get<Table>()->Reposition();
  for (const auto& box : m_boxes) box->SetActive(false);
  m_timerId = TimerHelper::SetRepeatTimer({this, &PVPRollRecordPanel::Refresh}, interval);
}

// Empty texts stop here, so callers can hand over the result of GetRollRecordInfo unchecked. With
// immediately set, one step is taken at once, and it shows the oldest waiting text, which need not
// be this one.
void PVPRollRecordPanel::AddData(Text info, bool immediately) {
  if (info.IsEmpty()) return;
  m_waitInfos.Enqueue(info);
  if (immediately) Refresh();
}
// When immediate, every text takes its own step: eight texts on an empty queue leave the last six
// on show.
void PVPRollRecordPanel::AddData(const List<Text>& infos, bool immediately) {
  for (const Text& info : infos) AddData(info, immediately);
}

// Takes one waiting text per call, so twenty of them need about ten seconds at the timer's half
// second. With nothing waiting, the lines stay as they are.
void PVPRollRecordPanel::Refresh() {
  constexpr int widest = 880, margin = 10;
  if (!m_waitInfos.Count()) return;
  // The oldest line has to go before the new one is added, or the loop below would reach past the
  // last box. The others each move up by one box, which is why all the labels are written again.
  if (m_curInfos.Count() == m_boxes.Count()) m_curInfos.RemoveAt(0);
  m_curInfos.Add(m_waitInfos.Dequeue());
  for (int i = 0; i < m_curInfos.Count(); ++i) {
    m_boxes[i]->SetActive(true);
    auto label = m_boxes[i]->First<Label>();
    // Growing is set first because the box may still be shrunk from a long line before; the width
    // read below would then not be that of the new text.
    label->SetOverflow(LabelOverflow::Grow);
    label->SetText(m_curInfos[i]);
    if (label->GetWidth() >= widest) {
      label->SetOverflow(LabelOverflow::Shrink);
      label->SetWidth(widest);
    }
    // The background leaves 10 on each side: a label of 500 gets 520, and the widest gets 900.
    m_boxes[i]->Get<Sprite>()->SetWidth(label->GetWidth() + 2 * margin);
  }
  m_root->Get<ScrollView>()->ShowLastOne(false);
}

// m_root is cleared in the same step, so the panel keeps no handle to the object it gives up.
void PVPRollRecordPanel::Destroy() {
  ::Destroy(std::exchange(m_root, nullptr));
}

// --- The screen.

void RecordInfoBox::Show(const Text& info) {
  Widgets::SetText(m_root, "Label_Info", info);
}

PVPSysUI::PVPSysUI(Ref<PVPSys> callBack, EPVPSysType mode, int ownCamp)
    : m_root(PubMethod::OnScreen("PVPSys_New/PVPSys")), m_mainPanelGo(m_root->Find("Panel_Main")) {
  // The prefab is found by the name of the enum value, such as Type_HuLao, so renaming a value
  // means renaming its prefab. It is put in before the buttons are looked up, as that search
  // starts from m_root and can then reach into it.
  PubMethod::GetInstanceGObyPath(Str("PVPSys_New/Type_", NameOf(mode)), m_mainPanelGo);
  // The other duels have no camps to compare, so the pointer stays null for them and SetCampScore
  // checks it.
  if (mode == EPVPSysType::HuLao) m_PVPScorePanel = New<PVPScorePanel>(m_mainPanelGo, ownCamp);
  using Call = void (PVPSys::*)();
  const std::pair<const char*, Call> buttons[] = {
      {"Btn_Back", &PVPSys::OnClickBack},         {"Btn_Record", &PVPSys::OnClickRecord},
      {"Btn_RankList", &PVPSys::OnClickRankList}, {gifts[0], &PVPSys::OnClickFirstBlood},
      {gifts[1], &PVPSys::OnClickHolyShit},       {"Btn_SkipOp", &PVPSys::OnClickSkipOp},
      {"Btn_Match", &PVPSys::OnClickMatch},       {"Btn_Cancel", &PVPSys::OnClickCancel}};
  // The callback and the method pointer are captured by value, because the loop variables and the
  // constructor's parameter are gone when a click comes.
  for (auto [name, call] : buttons)
    AddBtnMsg(m_root, name, {this, [callBack, call = call] { ((*callBack).*call)(); }});
  m_root->Find("Panel_Buff")->SetActive(false);
}

// Fills the screen as a whole and ends in the idle stage, so a caller that wants another stage
// must set it afterwards. The buff and the duel counts aren't part of it and have their own
// setters.
void PVPSysUI::SetData(const PVPSysUIData& data) {
  RefreshTime(data.m_timeLeft);
  RefreshMatchText(data.m_matchText);
  RefreshPCoin(data.m_pvpCoin);
  Widgets::SetText(m_root, "Label_FirstBlood", data.m_giftLabels[0]);
  Widgets::SetText(m_root, "Label_HolyShit", data.m_giftLabels[1]);
  for (EGiftIndex gift : {EGiftIndex::FirstBlood, EGiftIndex::HolyShit})
    SetGiftState(gift, data.m_giftStates[ToInt(gift)]);
  SetMatchBtnStage(EPVPStage::Idle);
}

void PVPSysUI::EnableSkipOpPanel(bool show) {
  m_root->Find("Panel_SkipOp")->SetActive(show);
}
void PVPSysUI::PlayCameraFade(float from, float to, float seconds, Callback<> callBack) {
  m_root->FindComponent<CameraFader>("CameraFader")->PlayCameraFade(from, to, seconds, callBack);
}

// Loading, OP and TimeOut leave the buttons as they are. Matched hides both, as there is nothing
// left to start or to cancel.
void PVPSysUI::SetMatchBtnStage(EPVPStage stage) {
  if (stage != EPVPStage::Idle && stage != EPVPStage::Matching && stage != EPVPStage::Matched) return;
  m_root->Find("Btn_Match")->SetActive(stage == EPVPStage::Idle);
  m_root->Find("Btn_Cancel")->SetActive(stage == EPVPStage::Matching);
}
// The button stays clickable either way; what changes is its label, and the time shows while it
// isn't enabled. PVPSys::OnClickMatch gets the click in both cases.
void PVPSysUI::EnableMatchBtn(bool enable) {
  // "Duel", "Lift the ban"
  Widgets::SetText(m_root->Find("Btn_Match"), "Label", Lang(enable ? 2813 : 2814));
  EnableMatchTime(!enable);
}
// An empty text also hides the background, which would otherwise remain as a bare strip.
void PVPSysUI::RefreshMatchText(Text text) {
  m_root->Find("Sprite_MatchBg")->SetActive(!text.IsEmpty());
  Widgets::SetText(m_root, "Label_Match", text);
}
void PVPSysUI::EnableMatchTime(bool show) {
  m_root->Find("Label_MatchTime")->SetActive(show);
}

void PVPSysUI::SetBuffNum(float rate) {
  int percent = static_cast<int>(std::nearbyint(rate * 100));
  m_root->Find("Panel_Buff")->SetActive(percent > 0);
  if (percent > 0) m_root->FindComponent<UISpriteLabel>("SpriteLabel_BuffNum")->SetText(Str(percent));
}

// An empty text means no change, so a caller can renew one count and leave the others.
void PVPSysUI::RefreshFWS(Text first, Text second, Text third) {
  const std::pair<const char*, Text> labels[] = {
      {"Label_FightCount", first}, {"Label_WinCount", second}, {"Label_SerialWinCount", third}};
  for (auto& [name, text] : labels) {
    if (!text.IsEmpty()) Widgets::SetText(m_root, name, text);
  }
}

// A gift already taken has picture 0, whichever gift it is; otherwise FirstBlood has 1 and
// HolyShit has 2. Normal and Activate share the picture and differ by the highlight and the
// pulsing.
void PVPSysUI::SetGiftState(EGiftIndex index, EGiftState state) {
  auto gift = m_root->Find(gifts[ToInt(index)]);
  auto background = gift->Find("Background");
  bool waits = state == EGiftState::Activate;
  background->Get<Sprite>()->SetSpriteName(state == EGiftState::Empty ? Text("gift box0")
                                                                      : Str("gift box", ToInt(index) + 1));
  gift->Find("Active")->SetActive(waits);
  auto tween = background->Get<TweenScale>();
  tween->SetEnabled(waits);
  // Stopping the tween can leave the picture at any size in between, so its starting scale is put
  // back by hand.
  waits ? tween->PlayForward() : background->SetLocalScale(tween->GetFrom());
}

// --- Panels that open over it.

void PVPSysUI::ShowRewardPanel(const RewardPanelData& data) {
  // The panel, its cells and its closing buttons are set up once; later calls just fill and show
  // it.
  if (!m_rewardPanel) {
    m_rewardPanel = PubMethod::GetInstanceGObyPath("PVPSys_New/Panel_Reward", m_root);
    m_rewardBoxs = CellsOf<ItemNormalUI>(m_rewardPanel->Find("Rewards"), "SharePrefab/RewardItemPrefab");
    for (const char* name : {"Btn_Close", "Shelter", "Btn_Confirm"})
      AddBtnMsg(m_rewardPanel, name, {this, [this] { m_rewardPanel->SetActive(false); }});
  }
  m_rewardPanel->SetActive(true);
  Widgets::SetText(m_rewardPanel, "Label_Title", data.title);
  Widgets::SetText(m_rewardPanel, "Label_Describe", data.describe);
  // Counted before Show, which may add cells. After 3 rewards and then 5, the loop touches cells 3
  // and 4, so the handlers of the earlier ones aren't set up twice.
  int known = m_rewardBoxs.Count();
  m_rewardBoxs.Show(data.rewardDatas);
  for (int i = known; i < m_rewardBoxs.Count(); ++i) {
    // The cell's own click handler is removed first, and then holding the cell shows its tips.
    DelBtnMsg(m_rewardBoxs[i]->BoxGO());
    ShowTipsWhileHeld(m_rewardBoxs[i], m_rewardPanel);
  }
}

// Created once and reused like the reward panel. An empty list is valid: it brings up the notice,
// and the cells are still given the list.
void PVPSysUI::ShowRecordPanel(const List<Text>& records) {
  if (!m_recordPanel) {
    m_recordPanel = PubMethod::GetInstanceGObyPath("PVPSys_New/Panel_Record", m_root);
    m_recordInfoBoxs = CellsOf<RecordInfoBox>(m_recordPanel->Find("List"), "PVPSys_New/RecordInfoBox");
    for (const char* name : {"Btn_Close", "Shelter"})
      AddBtnMsg(m_recordPanel, name, {this, [this] { m_recordPanel->SetActive(false); }});
  }
  m_recordPanel->SetActive(true);
  m_recordPanel->Find("Label_NoRecord")->SetActive(records.Count() == 0);
  m_recordInfoBoxs.Show(records);
}

// Scores that arrive in a duel without a score panel are ignored.
void PVPSysUI::SetCampScore(const Map<int, int>& scores) {
  if (m_PVPScorePanel) m_PVPScorePanel->SetData(scores);
}

}  // namespace PVPNew
