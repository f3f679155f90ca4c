/*
 * Darkens the screen round one rectangle and marks it with a hand, arrow or tip. Both
 * ShowGuideDialog calls end in Show, which notes the button as m_btn and starts
 * ShowGuideDialogAnsy on the panel; that task places everything through PointAt and follows the
 * button frame by frame until m_btn is empty. A rectangle without a button is placed once and
 * stays. ShowTextDialog takes the same path with its own button as the target.
 */
#include "game/guide/VornGuideDialog.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TakesKey.h"
#include "engine/ui/TweenPosition.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideBtnDataMap.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

constexpr const char* hands[] = {"Sprite_Hand", "Sprite_HandLeft", "Sprite_HandUp", "Sprite_HandDown"};
constexpr std::pair<GuideBtnTipShow, const char*> tips[] = {
    {GuideBtnTipShow::Left, "CntAndBeauty_Left"},
    {GuideBtnTipShow::Right, "CntAndBeauty_Right"},
    {GuideBtnTipShow::RightRight, "CntAndBeauty_RightRight"},
    {GuideBtnTipShow::LeftBottom, "CntAndBeauty_LeftBottom"}};

// News, a question or a reward may have come over the button: whoever can't touch it must be able to close
// them.
bool IsFree(const BoxCollider2D& button) {
  Vec3 offset = {button.GetOffset().x, button.GetOffset().y, 0};
  auto top = BoxCollider2D::At(button.Owner()->ToWorld(offset));
  // The top collider at the button's centre must belong to the button or to something under it in
  // the tree; if none is found there, the button counts as not free.
  return top && top->Owner()->IsBelow(button.Owner());
}

const char* HandOf(GuideToolsShowType type) {
  switch (type) {
    case GuideToolsShowType::ShowHand:
    case GuideToolsShowType::AnyClickCloseWithHand:
      return "Sprite_Hand";
    case GuideToolsShowType::ShowHandLeft:
      return "Sprite_HandLeft";
    case GuideToolsShowType::ShowHandUp:
      return "Sprite_HandUp";
    case GuideToolsShowType::ShowHandDown:
      return "Sprite_HandDown";
    default:
      return nullptr;
  }
}

constexpr int margin = 8;  // the frame lies round what may be touched, not over its name

}  // namespace

// Members are initialised in the order the header declares them, so m_dialogGO and m_mainPanelGO
// must stay ahead of all that is looked up in them.
VornGuideDialog::VornGuideDialog(Callback<> skip)
    : m_dialogGO(PubMethod::OnScreen("GuideSys/GuideSystem")),
      m_mainPanelGO(m_dialogGO->Find("Panel_GuideSystem")),
      m_guideTextGO(m_dialogGO->Find("GuideTextDialog")),
      m_centerCollider(m_dialogGO->Find("CenterCollider")),
      m_topRight(m_dialogGO->Find("Label_TopRight")),
      m_hand(m_mainPanelGO->Find("GuideArrow")),
      m_arrow(m_mainPanelGO->Find("Sprite_Arrow")),
      m_left(m_mainPanelGO->FindComponent<Widget>("left")),
      m_right(m_mainPanelGO->FindComponent<Widget>("right")),
      m_top(m_mainPanelGO->FindComponent<Widget>("top")),
      m_buttom(m_mainPanelGO->FindComponent<Widget>("buttom")),
      m_inner(m_mainPanelGO->FindComponent<Widget>("Inner")),
      m_panel(m_dialogGO->Get<Panel>()),
      m_contentLabel(m_guideTextGO->FindComponent<Label>("Label_Content")) {
  AddBtnMsg(m_guideTextGO, "Btn_Center", {this, [this] { m_guideTexCall(); }});
  AddBtnMsg(m_dialogGO, "Skip", {this, [=] { skip(); }});
  for (auto beside : {"left", "right", "top", "buttom", "CenterCollider"}) {
    AddBtnMsg(m_dialogGO, beside, {this, &VornGuideDialog::OnTouchedBeside}, Trigger::OnClick,
              AudioType::MaxCount);
  }
  HideAllGuideTool();
  HideGuideDialog();
}

void VornGuideDialog::ShowGuideDialog(Ref<BoxCollider2D> btn, Ref<GuideBtnInfoData> btnInfo) {
  auto object = btn->Owner();
  Show({btn->GetSize(), btn->GetOffset(), object->WorldScale(), object->Position()}, btn, btnInfo);
}

void VornGuideDialog::ShowGuideDialog(const Target& target, Ref<GuideBtnInfoData> btnInfo) {
  Show(target, nullptr, btnInfo);
}

void VornGuideDialog::Show(const Target& target, Ref<BoxCollider2D> btn, Ref<GuideBtnInfoData> btnInfo) {
  // Before the task starts, since it takes m_btn to tell a button from a plain rectangle.
  SetTarget(btn);
  m_dialogGO->SetActive(true);
  HideTextDialog();
  // Only one task may place the pieces; an older one would go on pulling them to its own target.
  m_panel->StopAllTasks();
  m_panel->StartTask({this, [=, this] { return ShowGuideDialogAnsy(target, btnInfo); }});
}

// Enter and Space touch what is lit.
void VornGuideDialog::SetTarget(Ref<BoxCollider2D> btn) {
  if (m_key) m_key->Remove();
  m_btn = btn;
  // A button with its own TakesEnter keeps it: m_key is then null and nothing is taken off later.
  m_key = btn && !btn->Owner()->Get<TakesEnter>() ? btn->Owner()->Add<TakesEnter>() : nullptr;
}

void VornGuideDialog::ShowTextDialog(Text text, Callback<> guideTexCall) {
  m_guideTexCall = guideTexCall;
  m_contentLabel->SetText(text);
  auto marker = New<GuideBtnInfoData>();
  marker->ShowType = GuideToolsShowType::ShowHand;
  ShowGuideDialog(m_guideTextGO->FindComponent<BoxCollider2D>("Btn_Center"), marker);
  // Last, because Show hides the text window on its way.
  m_guideTextGO->SetActive(true);
}

void VornGuideDialog::HideAllGuideTool() {
  HideMarks();
  HideTextDialog();
}

void VornGuideDialog::HideMarks() {
  m_topRight->SetActive(false);
  m_arrow->SetActive(false);
  for (auto hand : hands) m_hand->Find(hand)->SetActive(false);
  for (auto [side, tip] : tips) m_mainPanelGO->Find(tip)->SetActive(false);
  // Each new target starts the count afresh, so Skip needs three touches beside it again.
  m_touchesBeside = 0;
  m_dialogGO->Find("Skip")->SetActive(false);
}

// Whoever wants something else is offered the end of the lessons.
void VornGuideDialog::OnTouchedBeside(Ref<GameObject>) {
  constexpr int insists = 3;
  if (++m_touchesBeside >= insists) m_dialogGO->Find("Skip")->SetActive(true);
}

void VornGuideDialog::HideGuideDialog() {
  SetTarget(nullptr);
  m_mainPanelGO->SetActive(false);
  m_centerCollider->SetActive(false);
  m_dialogGO->SetActive(false);
}

void VornGuideDialog::KeepAllAway() {
  m_dialogGO->SetActive(true);
  ShowCenterCollider(true);
}

// --- Where everything lies.

Task VornGuideDialog::ShowGuideDialogAnsy(Target target, Ref<GuideBtnInfoData> btnInfo) {
  ShowCenterCollider(false);
  HideMarks();
  m_mainPanelGO->SetActive(true);
  PointAt(target, btnInfo);
  // Noted now, because m_btn is empty after the loop in either case, and only a lost button may
  // close the dialog; a plain rectangle stays.
  bool isButton = static_cast<bool>(m_btn);
  while (m_btn) {
    Vec3 at = m_btn->Owner()->Position();
    // Only the position is followed; size, offset and scale stay as they were when Show was
    // called.
    if (at != std::exchange(target.position, at)) PointAt(target, btnInfo);  // its list was pulled
    // While touches are kept away the panel is left as it is. Otherwise it hides when something
    // covers the button and comes back when that has gone.
    if (!VornCore::GetInstance()->GetSubSysMgr()->KeepsTouchesAway()) {
      m_mainPanelGO->SetActive(IsFree(*m_btn));
    }
    co_await NextFrame();
  }
  if (isButton) HideGuideDialog();  // its screen has closed
}

void VornGuideDialog::PointAt(const Target& target, const Ref<GuideBtnInfoData>& btnInfo) {
  m_inner->SetSize(static_cast<int>(target.size.x) + 2 * margin,
                   static_cast<int>(target.size.y) + 2 * margin);
  // The centre is in the collider's own units: 10 at scale 0.5 moves the frame by 5.
  Vec3 offset = {target.center.x * target.lossyScale.x, target.center.y * target.lossyScale.y, 0};
  m_inner->Owner()->SetPosition(target.position + offset);
  SetPosDependInner(btnInfo);
}

void VornGuideDialog::SetPosDependInner(const Ref<GuideBtnInfoData>& btnInfo) {
  Vec3 at = m_inner->Owner()->Position(), scale = m_inner->Owner()->WorldScale();
  // Takes the margin off again, so the dark pieces end at the target and not at the frame: a
  // target of 100 by 40 has a frame of 116 by 56, which gives 100 by 40 once more.
  int width = m_inner->GetWidth() - 2 * margin, height = m_inner->GetHeight() - 2 * margin;
  float halfWidth = static_cast<float>(width) * scale.x * 0.5f;
  float halfHeight = static_cast<float>(height) * scale.y * 0.5f;
  m_hand->SetPosition(at);
  m_arrow->SetPosition(at + Vec3{0, halfHeight, 0});
  auto moveAside = [](const Ref<Widget>& piece, float x) {
    Vec3 old = piece->Owner()->Position();
    piece->Owner()->SetPosition({x, old.y, old.z});
  };
  moveAside(m_left, at.x - halfWidth);
  moveAside(m_right, at.x + halfWidth);
  // Between these two, so that nothing is dark twice.
  auto moveUp = [&](const Ref<Widget>& piece, float y) {
    piece->SetWidth(width);
    piece->Owner()->SetPosition({at.x, y, piece->Owner()->Position().z});
  };
  moveUp(m_top, at.y + halfHeight);
  moveUp(m_buttom, at.y - halfHeight);
  ShowTip(btnInfo);
  // After the arrow has been set on the upper edge, as BobArrow reckons from its position.
  ShowMarker(btnInfo);
}

void VornGuideDialog::ShowTip(const Ref<GuideBtnInfoData>& btnInfo) {
  for (auto [side, name] : tips) {
    if (btnInfo->TipsShowType != side || btnInfo->TipsShowContent.IsEmpty()) continue;
    auto tip = m_mainPanelGO->Find(name);
    tip->SetActive(true);
    Widgets::SetText(tip, "Label_Cnt", btnInfo->TipsShowContent);
  }
}

void VornGuideDialog::ShowMarker(const Ref<GuideBtnInfoData>& btnInfo) {
  auto type = btnInfo->ShowType;
  const char* shown = HandOf(type);
  // Compared as Text, by characters, since equal names need not share one pointer. The hands that
  // don't match are turned off.
  for (auto hand : hands) m_hand->Find(hand)->SetActive(hand == Text(shown));
  m_topRight->SetActive(type == GuideToolsShowType::AnyClickClose ||
                        type == GuideToolsShowType::AnyClickCloseWithHand);
  if (type == GuideToolsShowType::ShowArrow) BobArrow();
}

void VornGuideDialog::BobArrow() {
  constexpr float high = 120, low = 70;
  // SetPosDependInner has just put the arrow back on the edge. Reckoned from where the tween left
  // it, it would climb with each move of the button. An edge at 200 swings from 320 to 270.
  Vec3 edge = m_arrow->LocalPosition();
  auto bob = m_arrow->Get<TweenPosition>();
  bob->SetFrom({edge.x, edge.y + high, 0});
  bob->SetTo({edge.x, edge.y + low, 0});
  m_arrow->SetActive(true);
  bob->ResetToBeginning();
  bob->PlayForward();
}
