/*
 * Holds the lobby's screen: finds its buttons by name, keeps them packed in groups of slots, and
 * shows marks, countdowns, bubbles and tips on them. Clicks go out to the LobbySys given at
 * construction, which in turn decides what is shown. Setters look a button up in one table and do
 * nothing for a name that isn't there. Showing or hiding a button rearranges its group, and a
 * change in either of the two top rows also decides whether the second folds into a sheet. Update
 * drives the timed tips and bubbles.
 */
#include "game/lobby/screen/LobbySysUI.h"

#include "engine/base/OneOf.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "game/activities/exchanges/ExpExchangeSys.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CalmTips.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbyTaskWidgets.h"
#include "game/native/model/Player.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/camera/CameraFader.h"
#include "game/scene/effects/ParticleRenderQSetter.h"
#include "game/scene/plates/GivesWay.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;

namespace {

// The groups of slots. Their order is that in which all are arranged.
enum Group { Vertical, Horizontal, Top, Top2, Bottom, LeftTop, LeftStrip, LeftBottom };

// What their slots are called, before the number.
constexpr const char* slotNames[] = {"AnimationOprV_", "AnimationOprH_", "TopPos1_",       "TopPos2_",
                                     "BottomPos_",     "ButtonsLeft1_",  "_ButtonsLeft2_", "_ButtonsLeft3_"};

// These sprite names also carry meaning: a button whose mark starts out with the calm one is
// treated as calm for good.
constexpr const char *redTip = "RedTip", *calmTip = "CalmTip";
// A tip appears every ten seconds and stays for three, which leaves the place free for the other
// seven.
constexpr double secondsBetweenTips = 10, secondsOfTip = 3, secondsBetweenBubbles = 10;

void ShowAnew(const Ref<GameObject>& object) {
  object->SetActive(false);
  object->SetActive(true);
}

// For parts that a screen may lack, such as a button's marks; a missing one is simply passed over.
void SetActive(const Ref<GameObject>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

// The buttons are registered first, because the player area, the panels and the festive pictures
// look them up in the table. A feature added later without an entry there gets neither clicks nor
// marks.
LobbySysUI::LobbySysUI(Ref<LobbySys> callBack, Ref<GameObject> lobbyGO, Ref<GameObject> taskBoxPrefab)
    : m_lobbySysGO(lobbyGO), m_taskBoxPrefab(taskBoxPrefab), m_callBack(callBack) {
  for (const InLobby* feature : InLobby::All()) {
    if (feature->HasButton())
      InitSameBtn(feature->button, {this, [this, feature] {
                                     if (m_isUnfolded) TurnSheet();  // what was chosen may stand in town
                                     m_callBack->OnFeature(*feature);
                                   }});
  }
  InitSameBtn(clickPlayer, {this, [this] { m_callBack->OnClickPlayer(); }});
  InitSameBtn(menuToggle, {this, [this] {
                             // Clicks are dropped while the menu is still moving, so that it can't
                             // be turned round halfway. Without an animation each click counts.
                             if (!m_animation || !m_animation->IsPlaying()) m_callBack->OnOpenMenuClick();
                           }});
  InitSameBtn(moreActivities, {this, [this] { TurnSheet(); }});
  for (const char* back : {"Btn_Fold", "Sprite_AroundSheet"})
    AddBtnMsg(m_lobbySysGO, back, {this, [this] { TurnSheet(); }});
  InitGroups();
  InitPlayerArea();
  InitPanels();
  InitFestivePictures();
  SetHolidayScreenFxu();
}

void LobbySysUI::InitSameBtn(Text name, Callback<> touched) {
  auto object = m_lobbySysGO->Find(name);
  // A button that the screen lacks is logged and left out of the table. Later calls with its name
  // then have no effect.
  if (!object) return EngineLog(LogLevel::Error, Str("btn == null ,       btnName =", name));
  FeatureButton& button = m_buttons[name.String()];
  button.object = object;
  button.redTip = object->Find("Sprite_RedTip");
  SetActive(button.redTip, false);
  // Read once, while the sprite is still as designed. SetToggleRedTips changes the menu's sprite
  // later, so the name can't be asked again to tell the two kinds apart.
  button.isCalm = button.redTip && button.redTip->Get<Sprite>()->GetSpriteName() == calmTip;
  AddBtnMsg(object, {this, [=, this, isCalm = button.isCalm](Ref<GameObject>) {
                       // Comes before the click's own action. When CalmTips accepts the click, the
                       // mark is worked out anew, as having been followed may change whether it
                       // still shows.
                       if (isCalm && CalmTips::Follow(name)) SetRedTipActived(name, true);
                       touched();
                     }});
  button.newTip = object->Find("Sprite_New");
  button.countdown = object->FindComponent<Label>("Label_RemainTime");
  if (auto bubble = object->Find("Bubble")) {
    // "Half as much again from the farm!"
    button.bubble = {bubble, bubble->FindComponent<Label>("Label_Bubble"), Lang(10220)};
    // The text is set now, though the bubble stays hidden until SetNewBubbleActived or a round of
    // UpdateBubbles shows it.
    if (button.bubble.bubbleLabel) button.bubble.bubbleLabel->SetText(button.bubble.bubbleContent);
    bubble->SetActive(false);
  }
}

const LobbySysUI::FeatureButton* LobbySysUI::Find(const Text& name) const {
  auto found = m_buttons.find(name.View());
  return found == m_buttons.end() ? nullptr : &found->second;
}

void LobbySysUI::InitGroups() {
  // The names run in the order of the Group enum, since groups are later picked by that index. A
  // new group needs an entry in both places.
  for (const char* name : slotNames) {
    SlotGroup& group = m_groups.emplace_back();
    // Numbers start at 0 and end at the first name that isn't found, so a gap in the numbering
    // cuts off the slots behind it.
    for (int i = 0; auto slot = m_lobbySysGO->Find(Str(name, i)); ++i) {
      // A slot without a button is left out of both lists. They therefore have equal length, and
      // packing the active buttons can't run past the last slot.
      if (slot->ChildCount() == 0) continue;
      group.slots.Add(slot);
      group.buttons.Add(slot->Child(0));
    }
  }
  m_top2GoParent = m_lobbySysGO->Find("ButtonBox_Top2");
  m_sheet = m_lobbySysGO->Find("Sheet");
}

void LobbySysUI::InitPlayerArea() {
  auto area = m_lobbySysGO->Find("Panel_HeroHeadInfo");
  m_playerHead = New<NormalPlayerHeadUI>(area);
  Follow(area, {this, [this] { m_playerHead->Show(PubMethod::GetLocalPlayerHead()); }});
  m_startCenterIcon1 = m_lobbySysGO->Find("StartCenter1");
  m_startCenterIcon2 = m_lobbySysGO->Find("StartCenter2");
  m_playerHeadHint = m_lobbySysGO->Find("ExpechangHint");
  // One click of the player's own head is one visit, also where it is the first of the screen's heads.
  auto ownHead = area->Find("Sprite_HeadIcon"), firstHead = m_lobbySysGO->Find("Sprite_HeadIcon");
  AddBtnMsg(ownHead, {this, [this](Ref<GameObject>) { m_callBack->OnShowSetting(); }});
  auto other = Find(clickPlayer);
  // The head inside the clicked player's button is left out too, as that button has its own click
  // and would otherwise also open the settings.
  if (firstHead != ownHead && !(other && firstHead->IsBelow(other->object))) {
    AddBtnMsg(firstHead, {this, [this](Ref<GameObject>) { m_callBack->OnShowSetting(); }});
  }
  if (other) {
    m_playerHeadSprite = other->object->FindComponent<TextureWidget>("Sprite_HeadIcon");
    m_playerBoxSpeite = other->object->FindComponent<Sprite>("Sprite_HeadBox");
  }
  HideClickPlayer();
}

void LobbySysUI::InitPanels() {
  m_newSysOpen = m_lobbySysGO->Find("NewSysOpen");
  m_funcSpr = m_newSysOpen->FindComponent<Sprite>("Sprite_Func");
  m_newSysOpen->SetActive(false);
  m_cameraFader = m_lobbySysGO->FindComponent<CameraFader>("CameraFader1");
  m_fadeCollider = m_lobbySysGO->Find("Bg_BoxCollider");
  m_fadeCollider->SetActive(false);
  m_animation = m_lobbySysGO->FindComponent<ClipPlayer>("Panel_Right");
  auto menu = m_lobbySysGO->Find("Panel_Right");
  for (auto& [name, button] : m_buttons) {
    // Only colliders below the menu's panel are collected. ShowMenuBtn switches them with the
    // menu, so that folded buttons don't catch touches.
    auto collider = menu && button.object->IsBelow(menu) ? button.object->Get<BoxCollider2D>() : nullptr;
    if (collider) m_toggleBtnsCollider.Add(collider);
  }
  // This is the slot, not the button in it: packing may move the button, but the tips are to stay
  // above this place.
  m_upgradeSlot = m_lobbySysGO->Find("_ButtonsLeft3_0");
  m_battleTips = m_lobbySysGO->Find("FightWarning");
  m_battleTipsBg = m_lobbySysGO->FindComponent<Sprite>("Sprite_FightWarning");
  m_battleTipsLabel = m_lobbySysGO->FindComponent<Label>("Label_FightWarning");
  m_battleTips->SetActive(false);

  if (auto strip = m_lobbySysGO->Find("Btn_Show")) {
    m_btnShowGo = strip->Find("Sprite_Open");
    m_btnHideGo = strip->Find("Sprite_Close");
    AddBtnMsg(strip, {this, [this](Ref<GameObject>) { m_callBack->LeftBtnsShowOrHide(); }});
  }
  m_buttonsAnimation = m_lobbySysGO->FindComponent<ClipPlayer>("BtnAnimatoin");

  m_bulletinPanel = m_lobbySysGO->Find("BulletinPanel");
  m_bulletinTexture = m_bulletinPanel->FindComponent<TextureWidget>("Texture_Bulletin");
  AddBtnMsg(m_bulletinPanel, "Btn_Bulletin",
            {this, [this](Ref<GameObject>) { m_callBack->OnNextBulletin(); }});

  Widgets::SetText(m_lobbySysGO, "LuckyCatLabel", "");
  m_toggleWidget = m_lobbySysGO->FindComponent<Widget>("Button_Open");
  // The menu starts out closed, and the depth has to match what ShowMenuBtn sets for that state.
  if (m_toggleWidget) m_toggleWidget->SetDepth(closedMenuDepth);
}

// Two buttons have pictures that change with the festivals.
void LobbySysUI::InitFestivePictures() {
  if (auto rank = Find("Button_FightRank")) {
    auto picture = rank->object->FindComponent<TextureWidget>("Background");
    auto loaded = [picture](Ref<Shared> material) {
      // The answer may come later or without a material; the picture that the button was built
      // with then stays.
      if (!picture || !material) return;
      picture->SetMainTexture(nullptr);
      picture->SetMaterial(Cast<Material>(material));
    };
    VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
        "icon_zhanlipaihang.mat", "LobbySysIcon/icon_zhanlipaihang", AssetType::AT_Material, {this, loaded},
        true);
  }
  auto activity = Find("Button_Activity");
  auto effect = activity ? activity->object->Find("FXU_Background") : nullptr;
  if (effect) {
    PubMethod::ChangeMaterialForParticle(effect->FindComponent<Particles>("FXU_Background1"),
                                         "FXU_Background");
  }
}

void LobbySysUI::SetHolidayScreenFxu() {
  Text effect = PubMethod::GetFestivalResByKey("SCREEN");
  // Without a festival effect the extra screen object isn't even made.
  if (effect.IsEmpty()) return;
  m_holidayScreenGo = PubMethod::OnScreen("LobbySys/HolidayScreenFxu");
  auto sprite = m_holidayScreenGo ? m_holidayScreenGo->First<Sprite>() : nullptr;
  if (!sprite) return;
  auto shown = PubMethod::GetInstanceGObyPath(Str("ParticleUIPrefab/", effect), sprite->Owner());
  auto order = shown ? shown->First<ParticleRenderQSetter>() : nullptr;
  if (!order) return;
  order->m_useSprite = sprite;
  shown->SetLocalScale({1, 1, 1});
  shown->SetLocalPosition({});
}

void LobbySysUI::Show(bool show) {
  SetActive(m_lobbySysGO, show);
}

void LobbySysUI::Update(double time) {
  UpdateTips(time);
  UpdateBubbles(time);
}

void LobbySysUI::DestroySystem() {
  // The groups let go of their slots and buttons before the screen that holds them is destroyed.
  m_taskBoxPrefab = nullptr;
  m_groups.clear();
  Destroy(m_holidayScreenGo);
  Destroy(m_lobbySysGO);
}

// --- Buttons.

void LobbySysUI::SortNeedRePosBtn(const SlotGroup& group, bool stopTween, bool hideParent) {
  // Packs the active buttons into the first slots, in their fixed order. With A, B and C in the
  // group and B hidden, A goes to slot 0 and C to slot 1; when B returns, C moves on to slot 2.
  int used = 0;
  for (auto button : group.buttons) {
    if (!button->IsActive()) continue;
    auto tween = stopTween ? button->Get<TweenPosition>() : nullptr;
    // A tween still running would go on moving the button away from the place that it gets below.
    if (tween) tween->SetEnabled(false);
    auto slot = group.slots[used++];
    slot->SetActive(true);
    button->SetParent(slot, false);
    button->SetLocalPosition({});
    button->SetLocalScale({1, 1, 1});
  }
  // Empty slots are switched off only on request, as in a full arrangement or after a flight; a
  // single button's change leaves them alone.
  for (int i = used; hideParent && i < group.slots.Count(); ++i) group.slots[i]->SetActive(false);
  // Compared by address, so callers must pass the element of m_groups itself and not a copy. The
  // second row begins where the first ends, hence a change in either calls for this.
  if (&group == &m_groups[Top] || &group == &m_groups[Top2]) FoldActivities();
}

// The first row is for what one uses daily. What else is held stands beside it as long as it hides nothing of
// the town; else it waits behind the last button.
void LobbySysUI::FoldActivities() {
  // With one or two held, the second row stands in the open; from three on it folds.
  constexpr int fewest = 3;
  const SlotGroup &daily = m_groups[Top], &group = m_groups[Top2];
  auto isHeld = [](auto& button) { return button->IsActive(); };
  auto held = group.buttons.FindAll(isHeld);
  bool folds = held.Count() >= fewest;
  Vec3 first = daily.slots[0]->LocalPosition(), step = daily.slots[1]->LocalPosition() - first;
  // The first free place after the daily buttons. With slots at x 0 and 100 and four buttons held,
  // that is 400; the second row or the button that stands for it starts there.
  Vec3 next = first + step * static_cast<float>(daily.buttons.FindAll(isHeld).Count());
  m_sheet->SetActive(folds && m_isUnfolded);
  if (folds) LayOnSheet(group.slots, held.Count());

  bool waits = false, isNew = false;
  Text left = "";  // of the first that runs out
  // held[i] is taken to sit in slots[i], which is true only after SortNeedRePosBtn has packed the
  // row.
  for (int i = 0; i < held.Count(); ++i) {
    if (!folds) {
      group.slots[i]->SetLocalPosition(next + step * static_cast<float>(i));
      // Undoes the larger scale of the sheet, for a row that has just shrunk below three.
      group.slots[i]->SetLocalScale({1, 1, 1});
    }
    group.slots[i]->SetActive(!folds || m_isUnfolded);
    auto button = Find(held[i]->Name());
    if (!button) continue;
    // A mark on any button of the row is passed on to the one that stands for it, as the buttons
    // themselves may be out of sight.
    waits |= button->redTip && button->redTip->IsActive();
    isNew |= button->newTip && button->newTip->IsActive();
    if (left.IsEmpty() && button->countdown) left = button->countdown->GetText();
  }
  auto more = Find(moreActivities);
  if (!more) return;
  SetActive(more->object, folds);
  SetActive(more->redTip, waits);
  SetActive(more->newTip, isNew);
  SetCountdown(moreActivities, left);
  more->object->SetLocalPosition(next);
}

void LobbySysUI::TurnSheet() {
  // Only the state is turned here. FoldActivities applies it, and keeps the sheet hidden when
  // there are too few buttons to fold.
  m_isUnfolded = !m_isUnfolded;
  FoldActivities();
}

// In rows of equal length, from the last one to the first, which only offers something.
void LobbySysUI::LayOnSheet(const List<Ref<GameObject>>& slots, int count) {
  constexpr int longest = 7, narrowest = 4;
  constexpr float width = 160, height = 140, margin = 60, title = 84, scale = 1.3f;
  // Both divisions round up. Nine buttons give 15 / 7 = 2 rows and then 10 / 2 = 5 in a row, so
  // the rows hold five and four. The count must be at least 1, since the number of rows is a
  // divisor.
  int rows = (count + longest - 1) / longest, inRow = (count + rows - 1) / rows;
  auto ground = m_sheet->FindComponent<Sprite>("Sprite_Activities");
  // Nine buttons in rows of five make it 5 * 160 + 60 = 860 wide and 2 * 140 + 84 + 30 = 394 high.
  // A single row of three still gets the width of four.
  ground->SetWidth(static_cast<int>(static_cast<float>(std::max(inRow, narrowest)) * width + margin));
  ground->SetHeight(static_cast<int>(static_cast<float>(rows) * height + title + margin / 2));
  // Slots are placed around the middle of the sheet: five columns start at -320 and end at 320.
  // The top is lowered by half of what the title takes, which gives 70 - 27 = 43 for two rows.
  float left = static_cast<float>(1 - inRow) * width / 2;
  float top = static_cast<float>(rows - 1) * height / 2 - (title - margin / 2) / 2;
  for (int i = 0; i < count; ++i) {
    // Reversed, so that the last button gets the top left place. Of nine, the one at index 8 gets
    // place 0, and the one at index 0 gets place 8, the fourth of the second row.
    int place = count - 1 - i;
    slots[i]->SetLocalPosition({left + static_cast<float>(place % inRow) * width,
                                top - static_cast<float>(place / inRow) * height, 0});
    slots[i]->SetLocalScale({scale, scale, 1});
  }
}

void LobbySysUI::ShowLobbyBtn(Text name, bool show) {
  auto button = Find(name);
  // Calls that change nothing end here, so conditions can be checked again and again without
  // moving the group each time.
  if (!button || button->object->IsActive() == show) return;
  button->object->SetActive(show);
  for (const SlotGroup& group : m_groups) {
    if (group.buttons.Contains(button->object)) SortNeedRePosBtn(group, false, false);
  }
  RePosTop2Parent();
}

void LobbySysUI::ArrangeAll() {
  for (const SlotGroup& group : m_groups) SortNeedRePosBtn(group, false, true);
  // The button that folds the left strip is shown only while the strip has something in it.
  bool isStripUsed = m_groups[LeftStrip].buttons.FindIndex([](auto& one) { return one->IsActive(); }) >= 0;
  SetActive(m_lobbySysGO->Find("Btn_Show"), isStripUsed);
}

void LobbySysUI::RePosTop2Parent() {
  if (m_top2GoParent) m_top2GoParent->SetLocalPosition({162, 0, 0});
}

// --- Marks.

LobbySysUI::Tip LobbySysUI::SetRedTipActived(Text name, bool actived, bool canTake) {
  auto button = Find(name);
  if (!button || !button->redTip) return Tip::None;
  // A calm button doesn't show its mark just because something waits: CalmTips has the last word,
  // with canTake as a further hint.
  bool isShown = button->isCalm ? CalmTips::Shows(name, actived, canTake) : actived;
  button->redTip->SetActive(isShown);
  // Reports what is really to be seen, which for a calm button can be nothing although actived was
  // true.
  return !isShown ? Tip::None : button->isCalm ? Tip::Calm : Tip::Red;
}

void LobbySysUI::SetToggleRedTips(Tip tip) {
  auto menu = Find(menuToggle);
  if (!menu || !menu->redTip) return;
  // The menu has one mark for both kinds, so its picture is swapped before it is shown.
  menu->redTip->Get<Sprite>()->SetSpriteName(tip == Tip::Calm ? calmTip : redTip);
  menu->redTip->SetActive(tip != Tip::None);
}

void LobbySysUI::SetNewTipActived(Text name, bool actived) {
  if (auto button = Find(name)) SetActive(button->newTip, actived);
}

void LobbySysUI::SetNewBubbleActived(Text name, bool actived) {
  auto found = m_buttons.find(name.View());
  if (found == m_buttons.end() || !found->second.bubble.bubbleGo) return;
  // A bubble may be wanted and still not show, as long as the strip is unfolded. forceHide
  // remembers only the wish, so a later round of UpdateBubbles can bring it up once the strip is
  // folded.
  found->second.bubble.bubbleGo->SetActive(actived && m_isStripFolded);
  found->second.bubble.forceHide = !actived;
}

void LobbySysUI::SetCountdown(Text name, Text left) {
  auto button = Find(name);
  if (!button || !button->countdown) return;
  button->countdown->SetText(left);
  Ref<GameObject> time = button->countdown->Owner();
  bool isShown = !left.IsEmpty();
  // The marks below are moved by a relative step, so they may move only when the time appears or
  // goes. A mark at height 30 drops to 14 with the first text, stays there while the text changes,
  // and returns to 30 when it is emptied.
  if (time->IsActive() == isShown) return;
  time->SetActive(isShown);
  constexpr float room = 16;  // the marks make it, which would cover the time
  for (const Ref<GameObject>& mark : {button->redTip, button->newTip})
    if (mark) mark->SetLocalPosition(mark->LocalPosition() + Vec3{0, isShown ? -room : room, 0});
}

void LobbySysUI::UpdateBubbles(double time) {
  if (m_showBubbleTime < 0) m_showBubbleTime = time - secondsBetweenBubbles;
  if (time - m_showBubbleTime <= secondsBetweenBubbles) return;
  // The round counts even if each bubble is passed over, so after the strip folds the next one may
  // take up to ten seconds.
  m_showBubbleTime = time;
  for (auto& [name, button] : m_buttons) {
    const BubbleData& bubble = button.bubble;
    if (!bubble.bubbleGo || bubble.forceHide || !m_isStripFolded) continue;
    ShowAnew(bubble.bubbleGo);
    if (bubble.bubbleLabel) bubble.bubbleLabel->SetText(bubble.bubbleContent);
  }
}

// --- Tips above the way to become stronger.

void LobbySysUI::SetTipsStrList(List<Text> tipsList) {
  m_tipsList = tipsList;
  // UpdateTips returns early on an empty list and so would leave the last tip standing; it has to
  // be hidden here.
  if (tipsList.Count() == 0) m_battleTips->SetActive(false);
}

void LobbySysUI::SetForceHideTips(bool hide) {
  m_forceHideBattleTips = hide;
  // Hidden at once for the same reason: while the force is on, UpdateTips doesn't get as far as
  // hiding anything.
  if (hide) m_battleTips->SetActive(false);
}

void LobbySysUI::UpdateTips(double time) {
  constexpr int margin = 10;
  if (m_tipsList.Count() == 0 || m_forceHideBattleTips) return;
  if (m_showStartTime < 0) m_showStartTime = time - secondsBetweenTips;
  // Now and then only: it covers whoever stands there.
  if (time - m_showStartTime > secondsOfTip) m_battleTips->SetActive(false);
  // A tip shown at 50 goes after 53, and another is drawn after 60. The draw may pick the same
  // text again.
  if (time - m_showStartTime > secondsBetweenTips) {
    m_showStartTime = time;
    m_battleTipsLabel->SetText(AnyOf(m_tipsList));
    ShowAnew(m_battleTips);
    // Measured after the new text is set, so that the background fits this tip and not the one
    // before.
    m_battleTipsBg->SetHeight(m_battleTipsLabel->GetHeight() + margin);
  }
  if (m_battleTips->IsActive()) SetWarningPosition();
}

void LobbySysUI::SetWarningPosition() {
  m_battleTips->Get<GivesWay>()->StandAt(m_upgradeSlot->Position());
}

// --- Menus.

float LobbySysUI::Play(const Ref<ClipPlayer>& player, Text clip, bool fast) {
  // Gives the clip's full length, also when it is played fast, and 0 when the player or the clip
  // is missing.
  auto state = player ? player->Find(clip) : nullptr;
  if (!state) return 0;
  // Starting at the end of the clip brings its final pose without the movement.
  state->time = fast ? state->GetLength() : 0;
  player->Play(clip);
  return state->GetLength();
}

float LobbySysUI::ShowMenuBtn(bool show, bool fast) {
  constexpr float settles = 0.5f, jump = 0.1f;
  constexpr int besideChat = 7;
  constexpr Vec3 placeOfMenu = {30, -100, 0};
  if (m_toggleWidget) m_toggleWidget->SetDepth(show ? 0 : closedMenuDepth);
  // A closed menu's buttons still exist out of sight, and without this they would go on taking
  // touches.
  for (auto collider : m_toggleBtnsCollider) collider->SetEnabled(show);
  float length = Play(m_animation, Str("FXU_Anim_LobbySystem_Right_", show ? "Open" : "Close"), fast);
  // Decides where the bottom row goes when the menu closes: with up to seven active buttons it
  // comes down, with eight or more it keeps its place.
  int above = m_groups[Bottom].buttons.FindAll([](auto& one) { return one->IsActive(); }).Count();
  if (auto row = m_lobbySysGO->Find("ButtonBox_Bottom1"))  // comes down to the folded menu's place
    TweenPosition::Begin(row, fast ? 0 : length, show || above > besideChat ? Vec3() : placeOfMenu);
  // The seconds until the menu has settled, which ShowNewOpen waits for. A clip of 0.4 seconds
  // gives 0.9, the same one played fast 0.6, and a missing one 0.5.
  return (fast && length > 0 ? jump : length) + settles;
}

void LobbySysUI::BtnsShowOrHide(bool IsbtnsShow, bool fast) {
  SetActive(m_btnShowGo, IsbtnsShow);
  SetActive(m_btnHideGo, !IsbtnsShow);
  Play(m_buttonsAnimation, Str("FXU_LobbyNewButton_", IsbtnsShow ? "Open" : "Close"), fast);
  // Follows the state and not the animation, so the marks change at once, even while the strip is
  // still moving.
  MarkStrip(!IsbtnsShow);
}

// While the left strip is folded, its button tells that something waits there; unfolded it lies where bubbles
// stand.
void LobbySysUI::MarkStrip(bool isFolded) {
  m_isStripFolded = isFolded;
  // Unfolding hides the bubbles right away. Folding doesn't show them again; that is left to the
  // next round of UpdateBubbles.
  for (auto& [name, button] : m_buttons)
    if (button.bubble.bubbleGo && !isFolded) button.bubble.bubbleGo->SetActive(false);
  int waiting = m_groups[LeftStrip].buttons.FindIndex([this](auto& one) {
    auto button = Find(one->Name());
    // Only active buttons count, so a mark left on a hidden one doesn't light the strip.
    return one->IsActive() && button && button->redTip && button->redTip->IsActive();
  });
  if (auto strip = m_lobbySysGO->Find("Btn_Show")) {
    SetActive(strip->Find("Sprite_RedTip"), isFolded && waiting >= 0);
  }
}

// --- The player.

void LobbySysUI::SetPlayerInfo(Ref<NormalPlayerHeadData> data) {
  m_playerHead->Show(data);
  SetActive(m_playerHeadHint, ExpExchangeSys::CheckRedPoint());
  SetActive(m_startCenterIcon1, false);
  SetActive(m_startCenterIcon2, false);
}

void LobbySysUI::RefreshHeadIcon(int id) {
  m_playerHead->RefreshHeadIcon(PubMethod::GetPlayerIconMaterialById(id, false));
}

void LobbySysUI::RefreshUserName(Text newName) {
  m_playerHead->RefreshUserName(newName);
}

void LobbySysUI::ShowClickPlayer(Ref<Material> headIcon, int boxID) {
  // The button is shown even if its pictures are missing; each of them is then filled only where
  // it exists.
  ShowLobbyBtn(clickPlayer, true);
  if (m_playerHeadSprite) {
    // The old texture is dropped first, so that the head comes from the new material, as with the
    // festive picture above.
    m_playerHeadSprite->SetMainTexture(nullptr);
    m_playerHeadSprite->SetMaterial(headIcon);
  }
  if (!m_playerBoxSpeite) return;
  m_playerBoxSpeite->SetSpriteName(PubMethod::GetPlayerHeadBoxName(PlayerHeadBoxType::headBox, boxID));
  PubMethod::SetPlayerHeadBoxAtlas(boxID, m_playerBoxSpeite, nullptr);
}

// --- News and panels.

void LobbySysUI::SetBulletinTexture(Ref<Picture> picture) {
  if (m_bulletinTexture) m_bulletinTexture->SetMainTexture(picture);
}

void LobbySysUI::CreatTLcenterPrivilrgrPanel() {
  auto panel = PubMethod::GetInstanceGObyPath("LobbySys/TLCenterPrivilege", m_lobbySysGO);
  if (!panel) return;
  // The panel's own button keeps this callback, so it holds a plain pointer: a counted reference
  // would make the panel keep itself alive.
  AddBtnMsg(panel, "Btn_CloseTL",
            {panel.Get(), [panel = panel.Get()](Ref<GameObject>) { panel->Destroy(); }});
}

void LobbySysUI::PlayCameraFade(float fadeFrom, float fadeTo, float duration, Callback<> callBack) {
  if (m_cameraFader) m_cameraFader->PlayCameraFade(fadeFrom, fadeTo, duration, callBack);
}

Ref<BoxCollider2D> LobbySysUI::GetSpecialBoxCollider(int index, Text btnName) const {
  // An index of -1, for a quest that isn't in the list, ends here, as does a box that is not in
  // use at the moment.
  if (index < 0 || index >= m_detailBoxList.Count() || !m_detailBoxList[index]->Active()) return nullptr;
  auto box = m_detailBoxList[index]->BoxGO();
  // Without a name the lesson points at the whole box, otherwise at the named part inside it. A
  // disabled collider counts as none, since the player couldn't follow the lesson there.
  auto collider = btnName.IsEmpty() ? box->Get<BoxCollider2D>() : box->FindComponent<BoxCollider2D>(btnName);
  return collider && collider->IsEnabled() ? collider : nullptr;
}
