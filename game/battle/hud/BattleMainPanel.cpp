/*
 * Builds the battle screen and its parts, passes the player's clicks to m_callBack and runs two
 * timers, the countdown and the ring at the finger. Both measure against m_time, which Update
 * stores, and hold -1 while they haven't started. A lesson begins in Guide, after SetGuideTarget
 * if there is a hero to strike, and ends in ProcessGuide with a click on the object in m_guideGO.
 * Enable(true) sets the screen back for a new battle, Enable(false) takes the units off it, and
 * after Destroy it can't be used again.
 */
#include "game/battle/hud/BattleMainPanel.h"

#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/BattleBuffPanel.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideBtnDataMap.h"
#include "game/guide/GuideSys.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

namespace {

constexpr int countsFrom = 2;  // a single hit is nothing to count

}  // namespace

BattleMainPanel::BattleMainPanel(Ref<IBattleUICallBack> callBack)
    : m_callBack(callBack),
      m_battlePanel(PubMethod::OnScreen("FieldSys/BattleSystem")),
      m_pressTips(m_battlePanel->Find("PressTips")),
      m_buffPanel(New<BattleBuffPanel>(m_battlePanel->Find("BuffPanel"))),
      m_killCountBox(New<FieldHitEffectUIBox>(m_battlePanel->Find("KillCountPanel"), false, countsFrom)),
      m_comboCountBox(New<FieldHitEffectUIBox>(m_battlePanel->Find("ComboCountPanel"), false, countsFrom)),
      m_remainAttackTimeLabel(m_battlePanel->FindComponent<UISpriteLabel>("Label_RemainAttackTime")) {
  // One delegate serves the skills, the heroes and the guided buttons below. ProcessGuide ignores
  // whatever isn't the lesson's object.
  UIMsgDelegate guide = {this, &BattleMainPanel::ProcessGuide};
  m_skills = New<BattleSkillPanel>(
      m_battlePanel, Callback<int>(this, [this](int skill) { m_callBack->OnHeroClickSkill(skill); }), guide);
  m_order = New<AttackSpeedBox>(m_battlePanel, Callback<>(this, [this] { m_callBack->SetLeftPanel(); }));
  m_heros = New<BattleHerosUIMgr>(m_battlePanel, guide);

  auto on = [this](const char* button, auto call) { AddBtnMsg(m_battlePanel, button, {this, call}); };
  // The click only asks for the opposite state; m_autoFightFlag changes in HandleAutoFightCmd.
  on("Button_AutoAttack", [this] { m_callBack->OnAutoFight(!m_autoFightFlag); });
  on("Button_BattleSpeed", [this] { m_callBack->OnSetSpeed(); });
  on("Button_Pause", [this] { m_callBack->OnPause(true); });
  on("Button_Skip", [this] { m_callBack->OnSkipBattle(); });
  on("Btn_SkipOp", [this] { m_callBack->SkipOpClick(); });
  for (const char* guided :
       {"Button_AutoAttack", "Button_BattleSpeed", "TargetGuideBtn", "TargetGuideBtn1"}) {
    AddBtnMsg(m_battlePanel, guided, guide, Trigger::OnClick, AudioType::MaxCount);
  }
  m_killCountBox->Hide(true);
  m_comboCountBox->Hide(true);
}

// What the last battle left goes with it.
void BattleMainPanel::Enable(bool enable) {
  SetEnable(enable);
  m_targetHero = nullptr;
  // The dialog is closed only if this panel still had a lesson open.
  if (std::exchange(m_guideGO, nullptr)) GuideSys::HideGuideDialog();
  if (!enable) return m_heros->ExitHide();
  for (const char* part :
       {"BattleMainPanel", "Order", "Skipping"})  // it may have been left in the middle of a story
    Show(part, true);
  m_heros->SetHeroSliderPoolActive(true);
  m_heros->ShowSpeeches(true);
  for (const char* part : {"Btn_SkipOp", "Label_WaitForOpposite", "SkipShowPanel", "PressTips", "Hand"})
    Show(part, false);
  m_killCountBox->ClearCount();
  m_comboCountBox->ClearCount();
  ShowGuideBtns(false);
  ShowSkillIcons(false);
  m_buffPanel->Show(false);
  // This applies m_skillShowFlag again. ShowSkillIcons(false) above has cleared it, so the icons
  // stay hidden although the heroes no longer fight by themselves.
  HandleAutoFightCmd(false);
  m_skills->SetAngryPoint(0);
  // Otherwise ShowPress would go on with a ring that the last battle left half filled.
  m_pressStartTime = -1;
  Show("Round", false);
}

// The units leave while their tree still exists, and the references are dropped last. Update and
// the accessors of the parts mustn't be called afterwards. The global Destroy needs its scope,
// since this method hides the name.
void BattleMainPanel::Destroy() {
  GuideSys::HideGuideDialog();
  m_heros->Uninitiate();
  m_killCountBox->Destory();
  m_comboCountBox->Destory();
  ::Destroy(m_battlePanel);
  m_heros = nullptr;
  m_skills = nullptr;
  m_order = nullptr;
  m_callBack = nullptr;
}

void BattleMainPanel::ResetCamera(Ref<Camera> gameCamera) {
  // Kept here as well, because the lesson's hand and button are placed through it.
  m_gameCamera = gameCamera;
  m_heros->ResetCamera(gameCamera);
}

void BattleMainPanel::Update(double time) {
  // Stored first, because CountDown and ShowPress read it.
  m_time = time;
  CountDown();
  m_heros->Update(time);
  ShowPress();
}

// --- Its parts.

void BattleMainPanel::Show(const char* part, bool show) {
  m_battlePanel->Find(part)->SetActive(show);
}
void BattleMainPanel::SetText(const char* label, const Text& text) {
  Widgets::SetText(m_battlePanel, label, text);
}
void BattleMainPanel::ShowHeroUI(bool show) {
  // The order of turns needs the callback's consent to be shown, but none to be hidden.
  m_order->ShowLeftPanel(show && m_callBack->GetShowLeftPanel());
  m_heros->TellAll(&BattleUnitUI::ShowHeroUI, show);
  m_heros->ShowSpeeches(show);
}

// --- The player's turn.

void BattleMainPanel::ShowSkillIcons(bool show) {
  // The wish is stored even while it can't be met. Icons asked for during automatic fighting stay
  // hidden, and appear when HandleAutoFightCmd(false) repeats the stored wish.
  m_skillShowFlag = show;
  m_skills->ShowSkill(show && !m_autoFightFlag);
}

void BattleMainPanel::HandleAutoFightCmd(bool autoFightFlag) {
  m_autoFightFlag = autoFightFlag;
  m_battlePanel->FindComponent<Sprite>("Sprite_AutoIcon")
      ->SetSpriteName(autoFightFlag ? "button1_1" : "button1_0");
  if (autoFightFlag) m_heros->TellAll(&BattleUnitUI::ClearTarget);
  ShowSkillIcons(m_skillShowFlag);
}

void BattleMainPanel::BattleSpeedInfo(int speed) {
  m_battlePanel->FindComponent<Sprite>("Sprite_BattleSpeed")
      ->SetSpriteName(speed > 1 ? "button1_1" : "button1_0");
  m_battlePanel->FindComponent<Sprite>("Label_BattleSpeed")->SetSpriteName(Str("x", speed));
}

void BattleMainPanel::SetRemainAttackTime(int time) {
  m_remainAttackTime = time;
  // The start is left to the next CountDown that runs, so time spent standing still before it
  // doesn't count.
  m_attackStartTime = -1;
  m_remainAttackTimeLabel->Owner()->SetActive(time > 0);
  m_remainAttackTimeLabel->SetText(ToText(time));
}

// It waits while the game stands still.
void BattleMainPanel::CountDown() {
  // This also keeps the division below from a time scale of 0.
  if (m_remainAttackTime <= 0 || Clock::TimeScale() <= 0) return;
  if (m_attackStartTime < 0) m_attackStartTime = m_time;
  // Dividing by the scale gives real seconds: of 10 seconds, 6 on the battle's clock at double
  // speed use up 3, and 7 are left. Fractions are cut off, so 9.5 shows as 9.
  int left = static_cast<int>((m_attackStartTime - m_time) / Clock::TimeScale() + m_remainAttackTime);
  if (left >= 1) return m_remainAttackTimeLabel->SetText(ToText(left));
  // Below one second the count just stops. The label keeps its last number, and nobody is called.
  m_remainAttackTime = 0;
}

void BattleMainPanel::ShowPressArrow(Vec3 pos) {
  constexpr float overTheFinger = 50;
  auto camera = VornCore::GetInstance()->GetUICameraGO()->Get<Camera>();
  m_pressStartTime = m_time;
  // The finger's point is set in world space first; the shift by 50 is in the panel's own units
  // and so needs the local position.
  m_pressTips->SetPosition(camera->ScreenToWorld(pos));
  Vec3 place = m_pressTips->LocalPosition();
  m_pressTips->SetLocalPosition({place.x, place.y + overTheFinger, 0});
  m_pressTips->SetActive(true);
  m_buffPanel->StandBeside(place.x);
  // Empties the ring at once; else the fill of the last press would be seen until the next Update.
  ShowPress();
}

void BattleMainPanel::ShowPress() {
  constexpr double length = 0.3;
  if (m_pressStartTime < 0) return;
  // After 0.15 seconds the ring is half full. At 1 it is hidden and the timer goes back to -1.
  double part = (m_time - m_pressStartTime) / length;
  m_pressTips->FindComponent<Sprite>("Tips_Arrow")->SetFill(static_cast<float>(std::min(part, 1.)));
  if (part < 1) return;
  m_pressStartTime = -1;
  m_pressTips->SetActive(false);
}

// --- Lessons.

void BattleMainPanel::ShowGuideBtns(bool show) {
  Show("TargetGuideBtn", show);
  Show("TargetGuideBtn1", show);
}

void BattleMainPanel::SetGuideTarget(Ref<BattleHero> targetHero) {
  constexpr Vec3 chest = {0, 0.9f, 0};
  m_targetHero = targetHero;
  // The hand is placed once and doesn't follow the hero. ResetCamera must have been called before.
  PlaceOverScene(m_battlePanel->Find("Hand"), m_gameCamera,
                 targetHero->GetHeroEntity()->GetPosition() + chest);
}

void BattleMainPanel::Guide(const Text& guideContext) {
  // The buttons must be on before FindActive searches, as the lesson may point at one of them.
  ShowGuideBtns(true);
  auto row = GuideBtnDataMap::Find(guideContext);
  m_guideGO = row ? World::FindActive(row->GuideObjPath) : nullptr;
  // An unknown lesson and an object that isn't found both end here, so row is set for everything
  // below.
  if (!m_guideGO) {
    EngineLog(LogLevel::Warning, Str("nothing to point at for the lesson ", guideContext));
    ShowGuideBtns(false);
    return GuideSys::HideGuideDialog();
  }
  auto target = m_battlePanel->Find("TargetGuideBtn"), second = m_battlePanel->Find("TargetGuideBtn1");
  if (m_targetHero) {
    constexpr Vec3 lower = {0, 0.5f, 0};
    // With a hero to strike, the button is shown only if the lesson points at it, and is laid 0.5
    // below his attach point.
    target->SetActive(target == m_guideGO);
    auto hero = m_targetHero->GetHeroEntity();
    PlaceOverScene(target, m_gameCamera, hero->GetEffectAttachPos(EffectAttachPoint::FX_Position) - lower);
  }
  second->SetActive(second == m_guideGO);
  GuideSys::ShowGuideCenterCollider(true);
  GuideSys::ShowGuideDialog(m_guideGO->Get<BoxCollider2D>(), row);
  // A lesson about a skill also chooses it at once, by the same call as the player's click.
  if (auto skill = m_skills->SkillOf(m_guideGO)) m_callBack->OnHeroClickSkill(skill->skill_id_);
}

void BattleMainPanel::ProcessGuide(Ref<GameObject> go) {
  if (!go || !(go == m_guideGO)) return;
  // Cleared before the callback runs, so a second click does nothing and a lesson that the
  // callback might begin isn't wiped out.
  m_guideGO = nullptr;
  GuideSys::HideGuideDialog();
  bool isTarget = go->Name() == "TargetGuideBtn";
  ShowGuideBtns(false);
  // The hero is passed on only for a click on TargetGuideBtn; other lessons report nullptr.
  m_callBack->OnDialogFinished(isTarget ? m_targetHero : nullptr);
}
