/*
 * Runs the main screen of the city war: the buttons, the countdown to the next stage, the fold-out
 * menu of the family's towns and the scroll with all towns by region. Presses that concern the war
 * are passed on to the callback, while the two folds are handled here. Both folds play a clip and
 * ignore presses until it has ended. Town heads are made when first needed and reused afterwards;
 * the region widgets are made by InitScroll. Destroy takes all of them down and lets go of the
 * callback.
 */
#include "game/family/citywar/FamilyBigWarMainUI.h"

#include <tuple>

#include "abi/ActivityEnums.h"
#include "abi/CityWarRecords.h"
#include "abi/FamilyResults.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Table.h"
#include "engine/ui/TweenPosition.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

constexpr float outCellX = -60, firstCellX = -269, cellWidth = 110;  // of the towns in the menu

// An open menu grows to the left: position 0 stands at -269, position 2 at -269 - 220 = -489. In a
// closed one all heads lie on one spot at -60.
float PlaceInMenu(int position, bool isOpen) {
  return isOpen ? firstCellX - cellWidth * static_cast<float>(position) : outCellX;
}

}  // namespace

FamilyBigWarMainUI::FamilyBigWarMainUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go), m_callback(callback) {
  Bind();
  // An empty text means that the system isn't closed, so only then is the button for the ranking
  // shown.
  bool hasRanking = PubMethod::IsServerCloseSys(GameClient::ELimitSystemType_FamWar_Top, false).IsEmpty();
  GetGameObjectByName(m_root, "Btn_SettleTop")->SetActive(hasRanking);
  // Comes after the button was shown or hidden, so the row is laid out for the buttons that
  // remain.
  GetComponentByName<Grid>(m_root, "Grid_BottomBtns")->Reposition();
  // Both stay hidden until their data comes: RefreshStateInfo shows the one,
  // RefreshQuickWayMenuStatus the other.
  for (const char* hidden : {"StateInfo", "TownOverview"})
    GetGameObjectByName(m_root, hidden)->SetActive(false);
}

void FamilyBigWarMainUI::Bind() {
  auto bind = [this](const char* button, auto press) {
    AddBtnMsg(m_root, button, {this, [=, this] {
                                 // The callback is looked at when the button is pressed and not
                                 // when it is bound, because Destroy clears it.
                                 if (m_callback) press(*m_callback);
                               }});
  };
  bind("Btn_Back", [](IFamilyBigWarSys& sys) { sys.OnBack(); });
  // Both buttons make the same call; UpdateSec decides which of the two can be seen.
  for (const char* way : {"Btn_RollCamera", "Btn_RollNear"})
    bind(way, [](IFamilyBigWarSys& sys) { sys.MoveCameraToFarNear(true); });
  bind("Btn_SettleTop", [](IFamilyBigWarSys& sys) { sys.ShowSettleTopInfo(); });
  bind("Btn_Shop", [](IFamilyBigWarSys& sys) { sys.ShowShop(); });
  bind("Btn_Rank", [](IFamilyBigWarSys& sys) { sys.ShowRank(); });
  bind("Btn_CrossBigWar", [](IFamilyBigWarSys& sys) { sys.ChangeCrossBigWar(); });
  AddBtnMsg(m_root, "Btn_OpenMenu", {this, [this] { ShowTownHeads(!m_isMenuOpen, false); }});
  AddBtnMsg(m_root, "Sprite_ScrollTop", {this, [this] { ShowScroll(!m_isScrollOpen, false); }});
}

void FamilyBigWarMainUI::Destroy() {
  for (auto head : m_townOverviewHeads) head->Destroy();
  for (auto region : m_scollItems) ::Destroy(region);
  for (auto region : m_scrollStateItems) region->Destroy();
  // The lists are emptied so that nothing here refers to destroyed widgets any more.
  m_townOverviewHeads.Clear(), m_scollItems.Clear(), m_scrollStateItems.Clear();
  m_callback = nullptr, m_warState = nullptr;
  UIWarBase::Destroy();
}

// --- The war's stage.

void FamilyBigWarMainUI::RefreshStateInfo(const Ref<PBroadcastFamWarStage>& stateInfo) {
  GetGameObjectByName(m_root, "StateInfo")->SetActive(true);
  m_warState = stateInfo;
  // "The battles begin on Monday at 20:00...", "The battles begin on Friday at 20:00..."
  Widgets::SetText(m_root, "Label_Course", Lang(FamilyBigWarDataHelper::IsCrossWar() ? 10705 : 10704));
  // Writes the countdown at once instead of leaving the old text until the next tick.
  UpdateSec();
}

void FamilyBigWarMainUI::UpdateSec() {
  if (CheckUpdate() && m_callback) {
    // Exactly one of the two buttons is shown, depending on whether the whole map is in view.
    GetGameObjectByName(m_root, "Btn_RollCamera")->SetActive(!m_callback->SeesWholeMap());
    GetGameObjectByName(m_root, "Btn_RollNear")->SetActive(m_callback->SeesWholeMap());
  }
  auto label = CheckUpdate() && m_warState ? GetComponentByName<Label>(m_root, "Label_StateDesc") : nullptr;
  if (!label) return;
  // GetDuringSeconds counts the seconds since a moment, so one that lies ahead gives a negative
  // number. If the next stage begins in 90 seconds it gives -90, and the minus makes 90 of it.
  Text left = PubMethod::Span(-FamilyBigWarDataHelper::GetDuringSeconds(m_warState->NextStageTime));
  label->SetText(FamilyBigWarDataHelper::GetWarStateDescByStateID(m_warState->StateId).Replace("{0}", left));
}

// --- The towns of the player's family. Where war was declared comes first, then what is attacked.

int FamilyBigWarMainUI::SortQuickMenu(const Ref<PFamMyCity>& leftCity, const Ref<PFamMyCity>& rightCity) {
  auto rank = [](const PFamMyCity& town) {
    int group = town.status == TownRelation::Attacks        ? 0
                : town.status > TownRelation::Holds         ? 1
                : town.status == TownRelation::AttackFailed ? 2
                                                            : 3;
    // The status matters only in the last group. Two attacked towns with different statuses are
    // therefore ordered by id alone, which keeps the order steady when a status changes within the
    // group.
    return std::tuple(group, group == 3 ? town.status : 0, town.cityid);
  };
  auto left = rank(*leftCity), right = rank(*rightCity);
  return left < right ? -1 : right < left ? 1 : 0;
}

void FamilyBigWarMainUI::RefreshQuickWayMenuStatus(const List<Ref<PFamMyCity>>& townStatusList) {
  auto menu = GetGameObjectByName(m_root, "TownOverview");
  int count = townStatusList ? townStatusList.Count() : 0;
  menu->SetActive(count);
  if (!count) return;
  // Sorts the list that was passed in, so the caller's record has this order afterwards too.
  townStatusList.Sort(&SortQuickMenu);
  for (int i = 0; i < count; ++i) {
    // Heads are made one by one as the list outgrows them. With 3 heads and 5 towns, the first 3
    // are reused and 2 are added.
    if (i == m_townOverviewHeads.Count()) {
      auto head = PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarTownOverviewHead",
                                                 GetGameObjectByName(m_root, "ScrollView_Overview"));
      Vec3 at = head->LocalPosition();
      // A head made while the menu is closed has to join the others on the folded spot, since no
      // tween moves it there.
      if (!m_isMenuOpen) head->SetLocalPosition({outCellX, at.y, at.z});
      m_townOverviewHeads.Add(New<TownOverviewHead>(head, m_callback));
    }
    m_townOverviewHeads[i]->SetData(townStatusList[i]);
    m_townOverviewHeads[i]->Show(true);
  }
  // Heads left over from a longer list are hidden and kept for later.
  for (int i = count; i < m_townOverviewHeads.Count(); ++i) m_townOverviewHeads[i]->Show(false);
  if (m_isMenuOpen) ReposScrollView();
  // Only the first list with towns brings the menu into its starting state, quickly. An empty list
  // returns earlier and doesn't use up this one time.
  if (!std::exchange(m_bInit, true)) ShowTownHeads(m_isMenuOpen, true);
}

void FamilyBigWarMainUI::ReposScrollView() {
  for (auto head : GetGameObjectByName(m_root, "ScrollView_Overview")->Children()) {
    // The place follows from the index among the siblings. Heads are added in the order of the
    // sorted list, so the index matches the town's position.
    Vec3 at = head->LocalPosition();
    head->SetLocalPosition({PlaceInMenu(head->IndexInParent(), true), at.y, at.z});
  }
}

// Gives the seconds that the fold takes, or 0 if the clip of an earlier one is still running; in
// that case nothing changes, not even m_isMenuOpen.
float FamilyBigWarMainUI::ShowTownHeads(bool show, bool fast) {
  auto player = GetComponentByName<ClipPlayer>(m_root, "TownOverview");
  if (player && player->IsPlaying()) return 0;
  m_isMenuOpen = show;
  // Folded heads lie on top of each other, so they must not take presses.
  for (auto head : m_townOverviewHeads) head->DisableCollider(!show);
  if (auto collider = GetGameObjectByName(m_root, "Collider_ScrollViewTown")) collider->SetActive(show);
  float seconds = PlayFold(player, show ? "FXU_Anim_MenuOpen" : "FXU_Anim_MenuClose", fast);
  auto view = GetComponentByName<ScrollView>(m_root, "ScrollView_Overview");
  view->MoveRelative({view->GetPanel()->GetClipOffset().x, 0});  // back to the first ones
  for (auto head : view->Owner()->Children()) {
    Vec3 at = head->LocalPosition();
    // The heads slide for as long as the clip plays, so both end together; without a clip the time
    // is 0.
    TweenPosition::Begin(head, seconds, {PlaceInMenu(head->IndexInParent(), show), at.y, at.z});
  }
  return seconds;
}

float FamilyBigWarMainUI::PlayFold(const Ref<ClipPlayer>& player, const Text& clip, bool fast) {
  constexpr float fastSeconds = 0.1f;
  auto state = player ? player->Find(clip) : nullptr;
  if (!state) return 0;
  // The time is set before the clip starts. A fast fold begins at the clip's end and so shows the
  // final pose at once; for a clip of 0.5 seconds it reports 0.1, a normal one 0.5.
  state->time = fast ? state->GetLength() : 0;
  player->Play(clip);
  return fast ? fastSeconds : state->GetLength();
}

// --- All towns by their regions.

void FamilyBigWarMainUI::InitScroll() {
  auto towns = Holder()->AllTownSimpleCsvData();
  auto regions = List<Text>::New();
  for (auto [id, town] : towns) {
    if (!regions.Contains(town->zhouName)) regions.Add(town->zhouName);
  }
  for (Text region : regions) {
    auto widget = PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarScrollStateItem",
                                                 GetGameObjectByName(m_root, "Table_Scroll"));
    m_scollItems.Add(widget);
    // Each region item gets the map of all towns together with its region's name, and two ways
    // back: to have the table laid out again and to reach the other regions.
    m_scrollStateItems.Add(New<FamilyBigWarScrollStateItem>(
        widget, towns, m_callback, Callback<>{this, &FamilyBigWarMainUI::RePosition},
        Callback<Text>{this, &FamilyBigWarMainUI::HideOtherStates}, region));
  }
  RePosition();
}

void FamilyBigWarMainUI::HideOtherStates(Text stateName) {
  for (auto region : m_scrollStateItems) {
    // The region that is named is left as it is; only the others are called.
    if (!(region->m_stateName == stateName)) region->ShowCities(true);
  }
}

void FamilyBigWarMainUI::RePosition() {
  // The table goes first, because the view's reset depends on the extent of what it contains.
  if (auto table = GetComponentByName<Table>(m_root, "Table_Scroll")) table->Reposition();
  if (auto view = GetComponentByName<ScrollView>(m_root, "ScrollView_Scroll")) view->ResetPosition();
}

void FamilyBigWarMainUI::ShowScroll(bool show, bool fast) {
  auto player = GetComponentByName<ClipPlayer>(m_root, "Scroll");
  if (player && player->IsPlaying()) return;
  // Set before the change is told, so that whoever reacts finds the new state.
  m_isScrollOpen = show;
  Changes::Tell();
  for (auto region : m_scollItems) region->SetActive(show);
  GetGameObjectByName(m_root, "ScrollView_Scroll")->SetActive(show);  // what lies below can be touched
  PlayFold(player, show ? "FXU_Anim_ScrollOpen" : "FXU_Anim_ScrollClose", fast);
  if (!show) return;
  // The screen is passed as a parameter and not captured: a parameter lives in the coroutine's own
  // frame, while captures would be gone with the lambda once this method returns.
  auto layOut = [](Ref<FamilyBigWarMainUI> ui) -> Task {
    // Lays the regions out again a little later, once they have been switched on and the opening
    // has had time to run. Closing needs no layout and has returned before.
    co_await Seconds(0.41);
    ui->RePosition();
  };
  // This reference keeps the screen alive while the coroutine waits.
  Ref<FamilyBigWarMainUI> me = this;
  VornCore::GetInstance()->StartMyCoroutine({this, [=] { return layOut(me); }});
}
