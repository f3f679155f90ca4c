/*
 * Shows won or lost rewards in pages of ten and calls back when the window is closed. The base
 * class fills rows or rune cells, turns pages and runs the closing. The window for won things adds
 * a chain: chest clip, hero and pet check, panel clip, then rows springing up. A single timer
 * holds the pending clip step, and m_show numbers shows and hides, so that a check answering late
 * can tell it is outdated. SetItems must run before RefreshRewardData, which draws from the list
 * it leaves.
 */
#include "game/ui/dialogs/RewardBoxDialogUI.h"

#include "abi/BattleEnums.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextPlate.h"
#include "engine/ui/TweenScale.h"
#include "game/battle/results/BattleResultStarBox.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LeadLevelUpDialog.h"
#include "game/items/runes/FuWenSysItemUI.h"
#include "game/scene/effects/ParticleRenderQSetter.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;
using Title = ERewardBoxDialogTitleType;

namespace {

constexpr int pageSize = 10;
// Indexed by the numeric value of the title type, so the order must match the enum. A type beyond
// the end leaves the sprites as they are.
const char* const titleSprites[] = {"txt_gongxihuode",   "txt_lianshengjiangli", "txt_zhongjieliansheng",
                                    "zuihouyiji",        "shuchujiangli",        "txt_hechengchenggong",
                                    "txt_hechengshibai", "txt_yixingjiangli",    "txt_erxingjiangli",
                                    "txt_sanxingjiangli"};
const Theme::Names titleNames{{"txt_gongxihuode", "=報酬獲得"},       {"txt_lianshengjiangli", "=連勝報酬"},
                              {"txt_zhongjieliansheng", "=連勝阻止"}, {"zuihouyiji", "=最後の一撃"},
                              {"shuchujiangli", "=攻撃報酬"},         {"txt_hechengchenggong", "=合成成功"},
                              {"txt_hechengshibai", "=合成失敗"},     {"txt_yixingjiangli", "=一つ星報酬"},
                              {"txt_erxingjiangli", "=二つ星報酬"},   {"txt_sanxingjiangli", "=三つ星報酬"}};

// Takes null, which Part returns when there is no root. The windows write ::Show, because the Show
// overloads of RewardBoxDialogUI would hide this name.
void Show(const Ref<GameObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}

}  // namespace

// --- What both windows share.

RewardWindow::RewardWindow(Text prefab) : m_root(PubMethod::OnScreen(prefab)) {
  if (!m_root) return;
  m_scrollGO = Part("RewardsList");
  m_itemPrefab = PubMethod::Template("SharePrefab/RewardItemPrefab");
  m_starBox = New<BattleResultStarBox>(Part("StarsParent"));
  // This button turns the page and closes only after the last one. Btn_Confirm in BtnList closes
  // directly, whatever is still to be shown.
  AddBtnMsg(m_root, "Button_Confirm", {this, &RewardWindow::ShowOtherRewards});
  AddBtnMsg(m_root, "Btn_CloseBg", {this, &RewardWindow::OnTouchBeside});
  AddBtnMsg(Part("BtnList"), "Btn_Confirm", {this, &RewardWindow::OnHide});
  HideOptions();
  m_root->SetActive(false);
}

void RewardWindow::HideOptions() {
  for (const char* name : {"PrivilegeIcon", "Label_Tips", "BtnList"}) ::Show(Part(name), false);
}

void RewardWindow::Clear(Callback<> callBack) {
  // Destroying the cells leaves the lists pointing at dead objects, so both lists are emptied with
  // them. A callback of an earlier show that has not run is replaced, not called.
  m_scrollGO->DestroyChildren();
  m_boxUIList.Clear();
  m_rewardFuWenList.Clear();
  m_callBack = callBack;
}

void RewardWindow::SetItems(Items list, bool needCombine, Callback<> callBack) {
  Clear(callBack);
  m_rewardDialogDatas = needCombine ? PubMethod::MergeItems(list) : list;
  // The copy keeps the caller's list apart: SetRunes clears m_showRewardsList in place, which
  // would otherwise empty a list that was passed with needCombine false.
  m_showRewardsList = m_rewardDialogDatas.Copy();
  SetHeight(m_rewardDialogDatas.Count());
}

void RewardWindow::SetRunes(Runes list, Callback<> callBack) {
  Clear(callBack);
  m_rewardDialogDatas = Items::New();
  // With no items left to show, ShowOtherRewards finds no further page and closes at the first
  // press.
  m_showRewardsList.Clear();
  for (int i = 0; i < std::min(pageSize, list.Count()); ++i) {
    auto cell = New<FuWenSysItemUI>(PubMethod::GetInstanceGObyPath("FuWenSys/FuWenItem", m_scrollGO));
    list[i]->m_showName = true;
    cell->SetData(list[i], true, false, false);
    m_rewardFuWenList.Add(cell);
  }
  SetHeight(list.Count());
}

// Few things are shown larger.
void RewardWindow::SetHeight(int entries) {
  constexpr int few = 3, inRow = 5;
  constexpr float enlarged = 1.5f;
  // Three entries get scale 1.5 and height 150, four or five get scale 1 and height 100, and six
  // or more need a second row and get 224.
  float scale = entries <= few ? enlarged : 1;
  m_scrollGO->SetLocalScale({scale, scale, 1});
  if (auto container = GetComponentByName<Widget>(m_root, "Container"))
    container->SetHeight(entries > inRow ? 224 : entries > few ? 100 : 150);
}

void RewardWindow::RefreshRewardData(bool) {
  int shown = std::min(pageSize, m_showRewardsList.Count());
  while (m_boxUIList.Count() < shown) AddRow();
  // Rows are reused from page to page and the surplus is hidden. With 13 rewards the first page
  // makes ten rows; the second fills three and hides seven.
  for (int i = 0; i < m_boxUIList.Count(); ++i) {
    m_boxUIList[i]->Hide();
    if (i < shown) m_boxUIList[i]->Show(m_showRewardsList[i]);
  }
  Reposition();
}

void RewardWindow::AddRow() {
  auto row = PubMethod::GetInstanceGobyPrefab(m_itemPrefab, m_scrollGO);
  GameObject::Create("Plate", row->Find("Label_ItemName"))->Add<TextPlate>();  // it stands in the light
  AddBtnMsg(row, {this, &RewardWindow::ShowTips}, Trigger::OnPress);
  AddBtnMsg(row, {this, &RewardWindow::HideTips}, Trigger::OnRelease);
  m_boxUIList.Add(New<ItemNormalUI>(row));
}

void RewardWindow::Reposition() {
  auto grid = m_scrollGO->Get<Grid>();
  auto view = m_scrollGO->Get<ScrollView>();
  if (!grid) return;
  // The scroll reset is attached before Reposition, so that it is in place when the grid lays out
  // its cells.
  if (view) grid->onReposition = {view.Get(), &ScrollView::ResetPosition};
  grid->Reposition();  // at once: this frame is seen already
}

void RewardWindow::ShowTips(Ref<GameObject> row) {
  auto box = m_boxUIList.Find([&](auto& item) { return item->BoxGO() == row; });
  if (box) CommonTipsManager::GetInstance()->showTips(m_root, box->DialogData(), row, 0);
}
void RewardWindow::HideTips(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}

void RewardWindow::ShowOtherRewards(Ref<GameObject> button) {
  // With 23 rewards the first press leaves 13, the second leaves 3, and the third closes the
  // window through OnHide.
  if (m_showRewardsList.Count() <= pageSize) return OnHide(button);
  auto rest = Items::New();
  for (int i = pageSize; i < m_showRewardsList.Count(); ++i) rest.Add(m_showRewardsList[i]);
  m_showRewardsList = rest;
  SetHeight(rest.Count());
  RefreshRewardData(false);
  ShowRewards();
}

void RewardWindow::OnHide(Ref<GameObject>) {
  // Only closing by a button moves the guide on; a direct call of Hide does not.
  GuideSys::ExcuteNextGuide();
  Hide();
}

void RewardWindow::Hide() {
  JustHide();
  // The title goes back before the callback runs, since the callback may open the next rewards
  // under a title of their own.
  if (title != Title::Default) SetTitle(Title::Default);
  auto callBack = std::exchange(m_callBack, nullptr);  // may ask for the next rewards
  callBack();
}

void RewardWindow::JustHide() {
  if (!m_root) return;
  m_starBox->Hide();
  m_root->SetActive(false);
}

void RewardWindow::Destory() {
  JustHide();
  ::Destroy(m_root);
  m_boxUIList.Clear();
  // The callback is dropped without being called.
  m_callBack.Clear();
}

void RewardWindow::SetTitle(ERewardBoxDialogTitleType type) {
  title = type;
  if (!m_root) return;
  // As an unsigned number a negative type becomes very large, so the one test below turns away
  // both ends. The type is recorded in title even then.
  auto at = static_cast<std::size_t>(ToInt(type));
  if (at >= std::size(titleSprites)) return;
  bool failed = type == Title::SynthesisFailure;
  auto set = [this](const char* name, Text sprite) {
    if (auto found = GetComponentByName<Sprite>(m_root, name)) found->SetSpriteName(sprite);
  };
  set("Sprite01", titleSprites[at]);
  set("Sprite00", failed ? "banners2_2" : "banners2_1");
  set("Sprite02", failed ? "shine2" : "shine1");
  ::Show(Part("FXU_Sucess"), !failed);
  ::Show(Part("Sprite_Failed"), failed);
}

void RewardWindow::ShowStar(int starCount) {
  if (!m_root) return;
  m_starBox->ShowStar(starCount);
  // A count other than 1, 2 or 3 falls back to the default title.
  SetTitle(starCount == 1   ? Title::OneStarReward
           : starCount == 2 ? Title::TwoStarReward
           : starCount == 3 ? Title::ThreeStarReward
                            : Title::Default);
}

// To be called after Show, which runs HideOptions and would hide this label again.
void RewardWindow::SetTips(Text tips) {
  ::Show(Part("BtnList"), false);
  auto label = GetComponentByName<Label>(m_root, "Label_Tips");
  if (!label) return;
  label->Owner()->SetActive(true);
  label->SetText(tips);
}

// --- What was won.

RewardBoxDialogUI::RewardBoxDialogUI() : RewardWindow("PublicDialog/RewardBoxDialog") {
  if (!m_root) return;
  m_boxGo = Part("Box");
  m_rewardsPanelGo = Part("RewardsPanel");
  m_animation = m_root->Get<ClipPlayer>();
  SetConfirm(false);
  SetTitle(Title::Default);
}

void RewardBoxDialogUI::Show(Items list, bool showAnimation, Callback<> callBack, bool doubleReward,
                             bool showFinalReward, Text remarkText, bool needCombine) {
  if (!m_root) return;
  SetRemark(remarkText);
  // A null list changes the remark and nothing else: the window is not opened and the callback is
  // not kept. The overload for runes leaves even the remark alone.
  if (!list) return;
  m_normal = true;
  SetItems(list, needCombine, callBack);
  RefreshRewardData(doubleReward);
  HideOptions();
  // Comes after the rows are filled: without animation or clips the chain can run through to
  // ShowRewards within this call.
  EndCall(showAnimation);
  if (showFinalReward) MarkFinalReward();
}

void RewardBoxDialogUI::Show(Runes list, bool showAnimation, Callback<> callBack, Text remarkText) {
  if (!m_root || !list) return;
  SetRemark(remarkText);
  m_normal = false;
  SetRunes(list, callBack);
  HideOptions();
  EndCall(showAnimation);
}

void RewardBoxDialogUI::SetRemark(Text remarkText) {
  Widgets::SetText(m_rewardsPanelGo, "remarkText", remarkText);
  ::Show(Part("PrivilegeIcon"), false);
}

void RewardBoxDialogUI::SetConfirm(bool enabled) {
  if (auto collider = GetComponentByName<BoxCollider2D>(m_root, "Button_Confirm"))
    collider->SetEnabled(enabled);
}

// Rewards of a stage are marked while it gives twice as many. Which stage it was counts for one show only.
void RewardBoxDialogUI::RefreshRewardData(bool doubleReward) {
  RewardWindow::RefreshRewardData(doubleReward);
  auto session = VornCore::GetInstance()->GetDataMgr();
  if (!session) return;
  bool marked = !doubleReward && session->CheckSetDouble(static_cast<std::uint8_t>(session->m_currSceneType),
                                                         session->m_currSceneDataId);
  // Rows can outnumber the rewards on a later page, so the smaller count is the limit.
  for (int i = 0; i < std::min(m_boxUIList.Count(), m_showRewardsList.Count()); ++i) {
    m_boxUIList[i]->ShowDoubleTips(marked);
  }
  session->type = ActivitySceneType::MaxType;
  session->m_currSceneType = GameClient::ESceneType_Max;
}

void RewardBoxDialogUI::MarkFinalReward() {
  // Only the first row is marked. It exists once RefreshRewardData has run, and an empty list has
  // none.
  if (!m_boxUIList.Count()) return;
  auto row = m_boxUIList[0]->BoxGO();
  auto effect = PubMethod::GetInstanceGObyPath("IndianaSys/FXU_DaJiang", row);
  if (!effect) return;
  effect->ResetPlacement();
  if (auto order = effect->First<ParticleRenderQSetter>()) {
    order->m_useSprite = GetComponentByName<Sprite>(row, "Sprite_ItemIcon");
  }
  effect->SetActive(true);
}

void RewardBoxDialogUI::PlayThen(const char* clip, void (RewardBoxDialogUI::*next)()) {
  m_timerId.Stop();
  float length = m_animation ? m_animation->GetLength(clip) : 0;
  // Without an animation or with a length of 0, the next step runs at once, so the chain does not
  // stall on a missing clip.
  if (length <= 0) return (this->*next)();
  m_animation->Stop();
  m_animation->Play(clip);
  m_timerId = TimerHelper::SetTimer({this, next}, length);
}

void RewardBoxDialogUI::EndCall(bool showAnimation) {
  m_timerId.Stop();
  // Outdates any hero check still waiting from an earlier show.
  ++m_show;
  // JustHide sets this back to false, so a close has to go through it.
  LeadLevelUpDialog::SetWaiting(true);
  m_root->SetActive(true);
  Reposition();
  SetConfirm(false);
  ::Show(m_boxGo, true);
  ::Show(m_rewardsPanelGo, false);
  m_scrollGO->SetActive(false);
  m_hasBox = true;
  showAnimation ? PlayThen("FXU_RewardBoxDialog_0", &RewardBoxDialogUI::AfterAnimation) : AfterAnimation();
}

// Nobody needs to wait for what comes; once all is there, it closes.
void RewardBoxDialogUI::OnTouchBeside(Ref<GameObject> shade) {
  // A touch means something else at each stage. It skips the chest, does nothing while the panel
  // clip plays and the list is hidden, brings rows that are still growing to full size, and after
  // that turns the page or closes.
  if (m_hasBox) return AfterAnimation();
  if (!m_scrollGO->IsActive()) return;
  auto things = m_scrollGO->Children();
  auto isComing = [](auto& thing) { return thing->IsActive() && thing->LocalScale().x < 1; };
  if (things.FindIndex(isComing) < 0) return ShowOtherRewards(shade);
  for (auto thing : things) TweenScale::Begin(thing, 0, {1, 1, 1});
}

void RewardBoxDialogUI::AfterAnimation() {
  // A touch can come here before the chest clip ends; without the stop, its timer would run this
  // step a second time.
  m_timerId.Stop();
  m_hasBox = false;
  ::Show(m_boxGo, false);
  // Runes skip the search for heroes and pets and go straight to the panel.
  if (!m_normal) return AfterCheckHero();
  auto rewards = m_rewardDialogDatas;
  // The number is captured now and compared when the checks are done. If show 4 is waiting and the
  // window is hidden, m_show is 5 and the late answer does nothing.
  Callback<> show = {this, [this, number = m_show] {
                       if (number == m_show) AfterCheckHero();
                     }};
  PubMethod::CheckHeroInRewards(rewards, {this, [=] { PubMethod::CheckPetInRewards(rewards, show); }});
}

void RewardBoxDialogUI::AfterCheckHero() {
  ::Show(m_rewardsPanelGo, true);
  PubMethod::PlaySound(AudioType::GetReward);
  PlayThen("FXU_RewardBoxDialog", &RewardBoxDialogUI::ShowRewards);
}

// Thing after thing springs up; a touch beside them brings all at once.
void RewardBoxDialogUI::ShowRewards() {
  constexpr float apart = 0.06f, seconds = 0.12f;
  m_scrollGO->SetActive(true);
  SetConfirm(true);
  float delay = 0;
  for (auto thing : m_scrollGO->Children()) {
    if (!thing->IsActive()) continue;
    // Scale 0 is also what OnTouchBeside takes as still coming. Rows start 0.06 seconds apart, so
    // ten of them are done after 9 * 0.06 + 0.12 = 0.66 seconds. Hidden rows are passed over and
    // add no delay.
    thing->SetLocalScale({0, 0, 1});
    TweenScale::Begin(thing, seconds, {1, 1, 1})->SetDelay(delay);
    delay += apart;
  }
}

void RewardBoxDialogUI::JustHide() {
  // Hide reaches this override too. Stopping the timer and raising m_show cut off both kinds of
  // pending step, which could otherwise bring the panel back after closing.
  m_timerId.Stop();
  ++m_show;
  m_hasBox = false;
  RewardWindow::JustHide();
  LeadLevelUpDialog::SetWaiting(false);
  if (m_animation) m_animation->Stop();
}

// --- What was lost.

UnRewardBoxDialogUI::UnRewardBoxDialogUI() : RewardWindow("PublicDialog/UnRewordBoxDialog") {}

// Uses m_root unchecked, so both Show overloads test it first.
void UnRewardBoxDialogUI::Open(Text des) {
  m_root->SetActive(true);
  Widgets::SetText(m_root, "NewDesLabel", des);
}

void UnRewardBoxDialogUI::Show(Items list, Text des, Callback<> callBack) {
  if (!m_root) return;
  Open(des);
  // A null list still leaves the window open with its text alone, but the callback is not stored.
  if (!list) return;
  SetItems(list, true, callBack);
  RefreshRewardData(false);
  HideOptions();
}

void UnRewardBoxDialogUI::Show(Runes list, Text des, Callback<> callBack) {
  // Unlike the overload for items, a null list here does not open the window at all.
  if (!m_root || !list) return;
  Open(des);
  SetRunes(list, callBack);
  HideOptions();
  PubMethod::PlaySound(AudioType::GetReward);
}
