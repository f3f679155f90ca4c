/*
 * Lets the player pick two garments by hand, or up to twenty of one quality, and fuses them.
 * m_picks holds indexes into m_items, and m_pickQuality tells the two ways apart: it is -1 when
 * picking by hand. Changes to the picks end in RefreshPicks, which redraws the marks, the two
 * places and the button. OnFuse asks, Fuse sends the command, and the result enters by
 * HandleFusedTwo or HandleFused, which shows the rewards after a delay and loads the list anew.
 */
#include "game/appearance/wardrobe/FashionFusePanel.h"

#include "abi/AppearanceEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenPosition.h"
#include "game/appearance/wardrobe/FashionDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;
using Type = PlayerFashionType;

namespace {

constexpr int toggleQualities[] = {2, 4, 7};
constexpr int mostPicks = 20;
constexpr const char* places[] = {"Fashion_Add0", "Fashion_Add1"};

// What stands for all of a quality.
const Theme::Names fuseNames{
    {"Fashion_all_1", "robes"}, {"Fashion_all_2", "robes"}, {"Wing_all_1", "wing"}, {"Wing_all_2", "wing"}};

}  // namespace

FashionFusePanel::FashionFusePanel(Ref<GameObject> panel, Ref<IPlayerFashionSysCallback> callback)
    : m_panel(panel),
      m_details(New<FashionDetails>(panel->Find("FashionInfo"), callback)),
      m_cells(
          CellsOf<PlayerFashionBagItem>(panel->Find("List"), "PlayerSys/PlayerFashionSys/FashionBagItem")) {
  for (int i = 0; i < static_cast<int>(std::size(toggleQualities)); ++i)
    AddBtnMsg(panel, Str("Toggle", i), {this, [this, i] { OnPickQuality(toggleQualities[i]); }});
  for (auto place : places) AddBtnMsg(panel, place, {this, [this] { ShowTips(false); }});
  AddBtnMsg(panel, "Btn_Fuse", {this, [this] { OnFuse(); }});
}

void FashionFusePanel::Open(Type type) {
  m_type = type;
  // The old state is read before Refresh and ShowTips write over it. `picked` stays whole because
  // RefreshPicks gives m_pickedIds a new list instead of emptying the old one.
  const bool isBack = m_isPicking.IsAsLeft() && m_isPicking;
  const int quality = m_pickQuality;
  const List<int> picked = m_pickedIds;
  const int detailed = m_detailedId;
  Refresh();
  ShowIn("Fashion_Fuse", nullptr);
  ShowTips(!isBack);
  if (!isBack) return;
  m_pickQuality = quality;
  for (int i = 0; i < m_items.Count(); ++i) {
    // Picks are found again by Id, since an index may now mean another garment. One that has left
    // the list simply drops out.
    if (picked.Contains(m_items[i]->Id)) m_picks.Add(i);
    if (m_items[i]->Id == detailed) Select(i);
  }
  RefreshPicks();
}

void FashionFusePanel::ShowTips(bool show) {
  m_isPicking = !show;
  Show(m_panel, "Tips", show);
  // The two places react to touch only while the tips are shown; touching one starts the picking.
  for (auto place : places) m_panel->Find(place)->Get<BoxCollider2D>()->SetEnabled(show);
  for (auto part : {"FashionItem", "FashionList", "Btn_Fuse"}) Show(m_panel, part, !show);
  if (show) return;
  for (auto part : {"FashionItem", "FashionList"}) {
    auto tween = m_panel->FindComponent<TweenPosition>(part);
    // Rewound first, so that the parts slide in each time and not just the first.
    tween->ResetToBeginning();
    tween->PlayForward();
  }
}

void FashionFusePanel::Refresh() {
  constexpr int least = 21;
  m_items = FashionDataMgr::GetFuseFashions(m_type);
  // The picks are indexes into the list that was just replaced, so they can't be kept.
  m_picks.Clear();
  m_pickQuality = -1;
  ShowGarments(m_cells, m_items, least, {this, &FashionFusePanel::OnPick});
  Show(m_panel, "NoFashion", m_items.Count() == 0);
  // With an empty list this finds no garment, hides the details and sets m_detailedId to 0.
  Select(0);
  RefreshPicks();
}

void FashionFusePanel::Select(int index) {
  for (int i = 0; i < m_items.Count(); ++i) m_cells[i]->SetCurSelect(i == index);
  auto item = index < m_items.Count() ? m_items[index] : nullptr;
  m_details->Refresh(item);
  m_detailedId = item ? item->Id : 0;
}

// Whoever picks anew sees no more what came of the picks before.
void FashionFusePanel::RefreshPicks() {
  auto picked = List<int>::New();
  for (int pick : m_picks) picked.Add(m_items[pick]->Id);
  m_pickedIds = picked;
  // Only with a pick is the last result cleared. The Refresh that follows a fusion has none, so
  // the new garment stays in view.
  if (m_picks.Count()) ShowIn("Fashion_Fuse", nullptr);
  for (int i = 0; i < m_items.Count(); ++i) m_cells[i]->SetSelected(m_picks.Contains(i));
  // With m_pickQuality at -1 none of the toggles matches, and all go off.
  for (int i = 0; i < static_cast<int>(std::size(toggleQualities)); ++i)
    m_panel->FindComponent<Toggle>(Str("Toggle", i))->SetValue(m_pickQuality == toggleQualities[i]);
  for (int i = 0; i < 2; ++i) {
    bool isFilled = i < m_picks.Count();
    // For a whole quality each filled place shows a general picture instead of one garment. A
    // single pick fills only the first place.
    if (isFilled && m_pickQuality >= 0) {
      ShowManyIn(places[i], i + 1);
    } else {
      ShowIn(places[i], isFilled ? m_items[m_picks[i]] : nullptr);
    }
  }
  SetUsable(m_panel->Find("Btn_Fuse"), IsReady());
  SetText(m_panel, "Label_Picked", Str("選択 ", m_picks.Count(), " / ", m_pickQuality < 0 ? 2 : mostPicks));
}

void FashionFusePanel::ShowIn(std::string_view place, const Ref<FashionItemData>& item) {
  auto root = m_panel->Find(place);
  Show(root, "Equip", static_cast<bool>(item));
  Show(root, "Empty", !item);
  if (!item) return;
  Widgets::SetSprite(root, "Sprite_Quality", PubMethod::GetQualityBGName(item->Quality, 0, false));
  Widgets::SetSprite(root, "Sprite_Fashion", item->Icon, PubMethod::GetAtlasByAtlasName(item->Atlas));
}

void FashionFusePanel::ShowManyIn(std::string_view place, int number) {
  auto root = m_panel->Find(place);
  Show(root, "Equip", true);
  Show(root, "Empty", false);
  Widgets::SetSprite(root, "Sprite_Quality", PubMethod::GetQualityBGName(m_pickQuality, 0, false));
  Widgets::SetSprite(root, "Sprite_Fashion",
                     Str(FashionDataMgr::VerbFor(m_type, "Fashion_all_", "Wing_all_"), number),
                     PubMethod::GetAtlasByAtlasName("Appearace_Atlas"));
}

void FashionFusePanel::OnPick(int index) {
  // The cells that pad the list are clickable too, but have no garment behind them.
  if (index >= m_items.Count()) return;
  // The quality that a new pick must have: that of the toggle, else that of the first pick, else
  // -1, which allows any.
  int quality = m_pickQuality >= 0 ? m_pickQuality : m_picks.Count() ? m_items[m_picks[0]]->Quality : -1;
  int most = m_pickQuality >= 0 ? mostPicks : 2;
  // Remove comes first, so a click on a picked garment takes it out even when the picks are full.
  // A third pick by hand is not added, though its details are still shown.
  if (!m_picks.Remove(index) && m_picks.Count() < most) {
    if (quality >= 0 && m_items[index]->Quality != quality) {
      Toast(m_type == Type::Wing ? 2163 : 2162);
    } else {
      m_picks.Add(index);
    }
  }
  Select(index);
  RefreshPicks();
}

void FashionFusePanel::OnPickQuality(int quality) {
  // Pressing the active toggle again returns to picking by hand; the loop below then adds nothing.
  m_pickQuality = m_pickQuality == quality ? -1 : quality;
  m_picks.Clear();
  // Takes the first ones in list order: of 25 garments of the quality, 20 are picked.
  for (int i = 0; i < m_items.Count() && m_pickQuality >= 0 && m_picks.Count() < mostPicks; ++i) {
    if (m_items[i]->Quality == quality) m_picks.Add(i);
  }
  RefreshPicks();
  GuideSys::ExcuteNextGuide();
}

void FashionFusePanel::OnFuse() {
  if (!IsReady() || m_timer) return;  // the last result is still being shown
  // Among them may be treasured ones. They are fused in pairs, and an odd one stays.
  int pairs = m_picks.Count() / 2;
  // Five picks make two pairs, so the question speaks of 4 and 2.
  Ask(Lang(10790, {2 * pairs, pairs}), {this, &FashionFusePanel::Fuse});  // "{0} are fused into {1} new..."
}

void FashionFusePanel::Fuse() {
  auto helper = FashionDataMgr::GetFuseItem(m_type);
  // By hand the command is the type of the helping item, the ids of the picks and last the
  // helper's id. For a quality it is that quality, the number of picks and their ids; the helping
  // item plays no part there.
  Text command = m_pickQuality < 0
                     ? Str(FashionDataMgr::VerbFor(m_type, "FuseFashion ", "FuseWings "), ToInt(helper.type))
                     : Str(FashionDataMgr::VerbFor(m_type, "FuseFashionArray ", "FuseWingsArray "),
                           m_pickQuality, " ", m_picks.Count());
  for (int pick : m_picks) command = Str(command, " ", m_items[pick]->Id);
  VornCore::HandleGMCmd(m_pickQuality < 0 ? Str(command, " ", helper.id) : command);
}

// What comes of two of a quality is no better when it failed.
void FashionFusePanel::HandleFusedTwo(int quality, int id) {
  auto made = FashionDataMgr::Find(m_type, id);
  // Two of quality 4 that make another 4 have failed; a 5 is a success. If the garment isn't
  // found, it goes on as a success.
  bool failed = made && made->Quality <= quality;
  failed ? HandleFused(List<int>::New(), {id}) : HandleFused({id}, List<int>::New());
}

void FashionFusePanel::HandleFused(List<int> succeeded, List<int> failed) {
  constexpr float untilShown = 1.0f;
  auto rewards = List<Ref<PlayerReward>>::New();
  for (auto& ids : {succeeded, failed}) {
    for (int id : ids) {
      // Ids that aren't in the bag give no reward.
      if (auto item = FashionDataMgr::Find(m_type, id)) rewards.Add(item->GetReward(1));
    }
  }
  PubMethod::PlaySound("Sound_Strengthen");
  Widgets::Replay(m_panel->Find("FXU_FashionFusePanel"));
  // First needs an entry, so at least one of the two lists must hold an id.
  ShowIn("Fashion_Fuse", FashionDataMgr::Find(m_type, (succeeded.Count() ? succeeded : failed).First()));
  bool isFailure = !succeeded.Count();
  // Worked out now, because the later Refresh sets m_pickQuality back to -1. Each result took two
  // garments: 3 successes and 1 failure are told as 8 used. A success by hand gives no text, and
  // so no tips.
  Text tips = m_pickQuality < 0
                  ? Text(isFailure ? "融合に失敗し、同じ品質の新しい品になりました。" : "")
                  : Lang(m_type == Type::Wing ? 2165 : 2164,
                         {2 * (succeeded.Count() + failed.Count()), succeeded.Count(), failed.Count()});
  // The lists and texts are captured by value, since this runs after the method has returned.
  auto show = [=, this] {
    if (isFailure) RewardBoxDialogUIMgr::GetInstance()->SetTitle(ERewardBoxDialogTitleType::SynthesisFailure);
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
    if (!tips.IsEmpty()) RewardBoxDialogUIMgr::GetInstance()->SetTips(tips);
    // A panel that has been closed meanwhile is left alone; Open loads the list anyway.
    if (m_panel->IsActive()) Refresh();
  };
  // While the timer is set, OnFuse starts no other fusion.
  m_timer = TimerHelper::SetTimer({this, show}, untilShown);
}
