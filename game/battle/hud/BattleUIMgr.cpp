/*
 * Gives the battle one entrance to its screen and passes each call on to the part that draws it:
 * the main panel with its skills, buffs and order, the units' own displays behind Heros(), the
 * settings, or the great skill. Little is kept here besides those parts, apart from a gain of rage
 * that waits for ShowAddAngry. The main and settings panels come from a cache and are only
 * disabled at the end, while the start picture, the great skill and the first battle's overlay are
 * destroyed. Methods that hide the units' displays also recycle popups, except where numbers are
 * to remain.
 */
#include "game/battle/hud/BattleUIMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/BattleBuffPanel.h"
#include "game/battle/hud/BattleMainPanel.h"
#include "game/battle/hud/BattleSettingUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/hud/FirstBattleUI.h"
#include "game/battle/hud/GreatSkill.h"
#include "game/config/LanguageMap.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogUIMgr.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/BrushWords.h"

namespace {

// The last battle's screen, if it is still there.
template <class Screen>
Ref<Screen> Reuse(const char* key, const Ref<IBattleUICallBack>& callBack) {
  auto cache = InteractedSysUiCacheMgr::GetInstance();
  // The cast yields null when nothing suitable is cached, and then a new screen is made and stored
  // under the same key for the next battle.
  auto screen = Cast<Screen>(cache->GetCacheUi(ESubSys::FIELD, key));
  if (!screen) cache->AddCacheUi(ESubSys::FIELD, screen = New<Screen>(callBack), key);
  return screen;
}

}  // namespace

BattleUIMgr::BattleUIMgr(Ref<IBattleUICallBack> callBack, Ref<VNCameraMgr> camera)
    : m_callBack(callBack),
      m_battlePanel(Reuse<BattleMainPanel>("BattleMainPanel", callBack)),
      m_settingPanel(Reuse<BattleSettingUIMgr>("BattleSettingUIMgr", callBack)),
      m_startBattle(PubMethod::OnScreen("FieldSys/BattleStart")),
      m_greatSkill(New<GreatSkill>(camera)) {
  m_battlePanel->Enable(true);
  // A screen from the cache may still point to the camera of an earlier battle, so it is given
  // this one's, or null when there is none.
  m_battlePanel->ResetCamera(camera ? camera->GetCamera() : nullptr);
  m_startBattle->SetActive(false);
  SetRemainAttackTime(0);
}

BattleHerosUIMgr& BattleUIMgr::Heros() const {
  return m_battlePanel->Heros();
}

void BattleUIMgr::Update(double time) {
  // Passed on at every update, so that units follow the scene's state without being told when it
  // begins or ends. It comes before the panel's own update, which thus works with the new state.
  Heros().TellAll(&BattleUnitUI::HideField, GetSkillScene().HidesField());
  m_battlePanel->Update(time);
}
void BattleUIMgr::Uninitiate() {
  // Input and the UI camera aren't this battle's own, so they must be switched on again in case it
  // ends while all is hidden.
  ShowAllUI(true);
  HideBothComboAndKillBox();
  m_battlePanel->Enable(false);
  m_settingPanel->Enable(false);
  DestroyFirstBattle();
  Destroy(m_startBattle);
  m_greatSkill->Destroy();
}
void BattleUIMgr::OnApplicationPause(bool pauseStatus) {
  Heros().TellAll(&BattleUnitUI::OnApplicationPause, pauseStatus);
}

// --- What is shown at all.

void BattleUIMgr::RecyclePopups() {
  // The shared way to clear what a blow has left on the screen: the popups of all units and both
  // count boxes.
  Heros().TellAll(&BattleUnitUI::RecyclePopups);
  HideBothComboAndKillBox();
}
void BattleUIMgr::EnableBattlePanel(bool enable) {
  m_battlePanel->SetEnable(enable);
  if (!enable) RecyclePopups();
}
void BattleUIMgr::SetMainPanelActive(bool show) {
  m_battlePanel->Show("BattleMainPanel", show);
  if (!show) HideBothComboAndKillBox();
}
void BattleUIMgr::ShowAllUI(bool show) {
  auto ui = VornCore::GetInstance()->GetUICameraGO();
  // Hidden UI must not take touches either, so input goes with the picture. The Camera component
  // may be absent, and input is switched all the same.
  ui->Get<UICamera>()->SetTakesInput(show);
  if (auto camera = ui->Get<Camera>()) camera->SetEnabled(show);
  if (!show) RecyclePopups();
}
void BattleUIMgr::ShowHeroUI(bool show) {
  m_battlePanel->ShowHeroUI(show);
  if (!show) RecyclePopups();
}
void BattleUIMgr::ShowFighters(bool show) {
  // When hiding, this call also recycles the popups, so it needn't be done here.
  SetHeroSliderPoolActive(show);
  Heros().ShowSpeeches(show);
  m_battlePanel->Show("Order", show);
}
void BattleUIMgr::ShowOnlyNumbers(bool isOnly) {
  // Asks the panel directly instead of this class's ShowHeroUI, which would recycle the very
  // numbers that are to stay. SetMainPanelActive may be used, as it hides only the count boxes
  // besides the panel.
  m_battlePanel->ShowHeroUI(!isOnly);
  SetMainPanelActive(!isOnly);
  m_battlePanel->Show("Skipping", !isOnly);
  // With 0 seconds the upper panels change at once.
  FadeUpperPanels(0, isOnly ? 0 : 1);
}
void BattleUIMgr::HideNumbers() {
  // Unlike RecyclePopups, this leaves the combo and kill boxes alone but takes away the great
  // skill's sum.
  Heros().TellAll(&BattleUnitUI::RecyclePopups);
  m_greatSkill->HideSum();
}
void BattleUIMgr::EndSkillScene() {
  constexpr double sumStays = 0.2;  // one reads it while the field appears
  // The scene ends first, then the units' popups go, and the sum alone outlasts them for a moment.
  GetSkillScene().End();
  Heros().TellAll(&BattleUnitUI::RecyclePopups);  // one has read them there
  m_greatSkill->HideSumAfter(sumStays);
}
void BattleUIMgr::ShowUpperPanels(bool show) {
  constexpr float fadesFor = 0.15f;
  // The panels come back at once but take 0.15 seconds to fade away.
  FadeUpperPanels(show ? 0 : fadesFor, show ? 1 : 0);
  m_battlePanel->Show("Order", show);
}
void BattleUIMgr::FadeUpperPanels(float seconds, float alpha) {
  Heros().FadeBossPanel(seconds, alpha);
  FieldWarnningDialogMgr::GetInstance()->Fade(seconds, alpha);
}
void BattleUIMgr::ShowSkillIcons(bool show) {
  m_battlePanel->ShowSkillIcons(show);
}
void BattleUIMgr::ShowBuffPanel(bool show) {
  m_battlePanel->BuffPanel().Show(show);
}
void BattleUIMgr::ShowAutoLock(bool show) {
  m_battlePanel->Show("Sprite_Lock", show);
}
void BattleUIMgr::ShowLeftBottomBtns(bool show) {
  m_battlePanel->Show("LeftBottomBtns", show);
}
void BattleUIMgr::SetHeroSliderPoolActive(bool show) {
  // Hiding the bars also clears the popups and count boxes, and ShowFighters relies on that.
  Heros().SetHeroSliderPoolActive(show);
  if (!show) RecyclePopups();
}
void BattleUIMgr::ShowBattleSpeed(bool show) {
  m_battlePanel->Show("Button_BattleSpeed", show);
}
void BattleUIMgr::ShowSkipBattleBtn(bool show) {
  m_battlePanel->Show("Button_Skip", show);
}
void BattleUIMgr::ShowWaitForOpposite(bool show) {
  m_battlePanel->Show("Label_WaitForOpposite", show);
}
void BattleUIMgr::ShowAddSpeedSkipPanel(bool show) {
  m_battlePanel->Show("SkipShowPanel", show);
}
void BattleUIMgr::ShowSkipOp(bool show, Text text) {
  // When hiding, the text is ignored and the label keeps its last words.
  if (show) m_battlePanel->SetText("Label_SkipOp", text);
  m_battlePanel->Show("Btn_SkipOp", show);
}
void BattleUIMgr::PlayStartAnimation() {
  m_startBattle->SetActive(true);
}
void BattleUIMgr::ShowFirstBattle() {
  // An overlay from an earlier call is removed first, so there is at most one.
  DestroyFirstBattle();
  m_firstBattle = New<FirstBattleUI>(m_callBack);
  m_battlePanel->Show("Hand", true);
}
void BattleUIMgr::DestroyFirstBattle() {
  // The member is emptied before the overlay is destroyed, so a second call finds nothing to do.
  // That lets ShowFirstBattle and Uninitiate call it without asking whether there is one.
  if (auto overlay = std::exchange(m_firstBattle, nullptr)) overlay->Destroy();
}
void BattleUIMgr::HideBothComboAndKillBox() {
  m_battlePanel->ComboCountBox().Hide(true);
  m_battlePanel->KillCountBox().Hide(true);
}

// --- Settings.

void BattleUIMgr::EnableSetting(bool enable) {
  m_settingPanel->EnableSetting(enable);
}
void BattleUIMgr::EnableSound(bool on) {
  m_settingPanel->EnableSound(on);
}
void BattleUIMgr::EnableMusic(bool on) {
  m_settingPanel->EnableMusic(on);
}
void BattleUIMgr::HandleAutoFightCmd(bool autoFightFlag) {
  m_battlePanel->HandleAutoFightCmd(autoFightFlag);
}
void BattleUIMgr::SetFightSpeed(int speed) {
  m_battlePanel->BattleSpeedInfo(speed);
}

// --- Stories and lessons.

void BattleUIMgr::SetDialogUI(Ref<DialogUIMgr> dialog) {
  // The dialog is only switched off, and no reference to it is kept here.
  dialog->SetEnable(false);
}
void BattleUIMgr::Guide(Text guideContext) {
  m_battlePanel->Guide(guideContext);
}
void BattleUIMgr::SetGuideTarget(Ref<BattleHero> targetHero) {
  m_battlePanel->SetGuideTarget(targetHero);
}
void BattleUIMgr::SetHeroSpeak(int id, Text str, float time, Callback<> callback) {
  // The id picks the unit, and the rest of the arguments go to the named method of its display.
  // The other calls of Tell work the same way.
  Heros().Tell(id, &BattleUnitUI::SetHeroSpeak, str, time, callback);
}
void BattleUIMgr::ShowHeroSpeak(int id) {
  Heros().Tell(id, &BattleUnitUI::ShowHeroSpeak);
}

// --- Units.

void BattleUIMgr::AddHero(int heroID, Ref<BattleHero> hero) {
  Heros().AddHero(heroID, hero);
}
void BattleUIMgr::RemoveClientUnitCmd(int heroID) {
  Heros().RemoveClientUnitCmd(heroID);
}
void BattleUIMgr::HandleUnitDeadCmd(int heroId) {
  Heros().HandleUnitDeadCmd(heroId);
}
void BattleUIMgr::HandleUnitReviveCmd(int heroId) {
  Heros().HandleUnitReviveCmd(heroId);
}
void BattleUIMgr::setUnitPropCmd(int unit_id, Text prop_name, double prop_val) {
  Heros().Tell(unit_id, &BattleUnitUI::setUnitPropCmd, prop_name, prop_val);
}
void BattleUIMgr::RefreshHp(int heroId, int hp, int maxhp) {
  Heros().Tell(heroId, &BattleUnitUI::SetHeroHp, hp, maxhp);
}
void BattleUIMgr::HandleAddStateCmd(int targetID, Ref<GameClient::SkillState> state, bool isNamed) {
  Heros().Tell(targetID, &BattleUnitUI::HandleAddStateCmd, state, isNamed);
}
void BattleUIMgr::HandleRemoveStateCmd(int targetID, int stateID) {
  Heros().Tell(targetID, &BattleUnitUI::HandleRemoveStateCmd, stateID);
}
void BattleUIMgr::HandleStateRoundChangeCmd(int target_id, int, int state_id, int left_round) {
  // The unnamed second argument isn't used; the unit, the state and the rounds left are enough.
  Heros().Tell(target_id, &BattleUnitUI::HandleStateRoundChangeCmd, state_id, left_round);
}
void BattleUIMgr::FollowBuffs(const Callback<>& fill) {
  m_battlePanel->BuffPanel().Follow(fill);
}
void BattleUIMgr::RefreshBuffPanel(Ref<GameClient::SkillBuffData> buff,
                                   List<Ref<GameClient::BuffStateData>> states, bool showHp, Text name,
                                   Text element) {
  m_battlePanel->BuffPanel().Refresh(buff, states, showHp, name, element);
}

// --- Attacks.

void BattleUIMgr::ShowAttack(int attackHeroID, Skill skillData) {
  Heros().Tell(attackHeroID, &BattleUnitUI::ShowAttack, skillData);
}
void BattleUIMgr::HideAttack() {
  // Goes to all units, so the caller needn't remember whom ShowAttack was called for.
  Heros().TellAll(&BattleUnitUI::HideAttack);
}
void BattleUIMgr::ShowGreatSkill(const BattleHeroEntity& hero, const Skill& skill) {
  // The last argument says whether the hero is on the player's own side.
  m_greatSkill->Show(hero, skill->skillName_, hero.m_teamIdx == TEAM_IDX::MY_TEAM);
}
SkillScene& BattleUIMgr::GetSkillScene() {
  return m_greatSkill->Scene();
}
void BattleUIMgr::Praise(const BattleHeroEntity& hero, const Text& reason) {
  constexpr double strikes = 0.2;
  const PubMethod::Inks& inks = PubMethod::GetInks(hero.m_country);
  auto screen = PubMethod::OnScreen("FieldSys/BestFighter");
  constexpr float ofLight = 0.5f;
  // Halfway between the two inks, so a channel of 0.2 in one and 0.8 in the other becomes 0.5.
  Color rays = Lerp(inks.ink, inks.light, ofLight);
  for (auto [part, color] : {std::pair("Ground", inks.ink), {"Rays", rays}, {"Colour", inks.colour}}) {
    auto widget = screen->FindComponent<Widget>(part);
    // Setting the colour would replace the alpha that the clip has already given the widget, so it
    // is read before and put back after.
    float alpha = widget->GetAlpha();  // its clip has begun
    widget->SetColor(color);
    widget->SetAlpha(alpha);
  }
  screen->FindComponent<TextureWidget>("Bust")->SetMaterial(PubMethod::GetBustPainting(hero.m_prefabName));
  Widgets::SetText(screen, "Label_Reason", reason);
  auto words = screen->FindComponent<BrushWords>("Words");
  // The name is painted 0.2 seconds after the screen appears. Name and colour are copied into the
  // callback, because hero and inks are only references here and the call is over by then.
  words->After(strikes, {words.Get(), [=, name = hero.m_heroName, colour = inks.colour, to = words.Get()] {
                           to->StrikeBelow(to->Owner()->Parent()->Find("Label_Kind"), name, colour);
                         }});
  // The screen is made anew for each praise and removes itself when its clip has run its length,
  // so no member has to hold it.
  screen->DestroyAfter(screen->Get<ClipPlayer>()->GetClip()->GetLength());
}
void BattleUIMgr::EndGreatSkill() {
  m_greatSkill->End();
}
void BattleUIMgr::HandleUnitAttackEndCmd(int) {
  // The id isn't used: all units are told that the attack is over, not just the attacker.
  Heros().TellAll(&BattleUnitUI::HandleUnitAttackEndCmd);
}
void BattleUIMgr::ShowDamage(bool isMyteamAttacker, int attackerID, int targetID, int relation,
                             Ref<GameClient::DamageShowData> damage, Skill raiseSkill,
                             List<Text> attackedStates) {
  Heros().ShowDamage(attackerID, targetID, relation, damage, raiseSkill, attackedStates);
  // damage_info_ may be null, as when there is nothing to add up; then neither the sum nor the
  // combo changes.
  if (damage->damage_info_) m_greatSkill->AddDamage(damage->damage_info_->damage_sum_);
  // An attack of the other side breaks the player's combo, with or without damage.
  if (!isMyteamAttacker) {
    ClearComBoBox();
  } else if (damage->damage_info_) {
    ShowComboBox(damage->damage_info_->combo_count_);
  }
}
void BattleUIMgr::ShowExtraDamageCmd(int, Ref<GameClient::SDamageInfo> damage) {
  // The target comes from the damage record, and the unnamed first argument isn't used. The amount
  // goes to the unit and the combo, but isn't added to the great skill's sum.
  Heros().Tell(damage->target_id_, &BattleUnitUI::NormalDamage, damage->damage_sum_);
  ShowComboBox(damage->combo_count_);
}
void BattleUIMgr::ShowStateDamageCmd(int unitID, int damage, Text damage_str) {
  Heros().Tell(unitID, &BattleUnitUI::ShowStateDamageCmd, damage, damage_str);
}
void BattleUIMgr::SetBeatBackSkill(int attackerID) {
  Heros().Tell(attackerID, &BattleUnitUI::SetBeatBackSkill);
}
// Not beside the numbers in the scene of a great skill.
void BattleUIMgr::ShowComboBox(int count) {
  auto& box = m_battlePanel->ComboCountBox();
  // The box still gets the count during a scene, only by another call than SetCount.
  if (GetSkillScene().IsShown()) return box.CountUnseen(count);
  box.SetCount(count, true);
}
void BattleUIMgr::ClearComBoBox() {
  m_battlePanel->ComboCountBox().ClearCount();
}
void BattleUIMgr::ShowKillCountBox(int count) {
  m_battlePanel->KillCountBox().SetCount(count, true);
}
void BattleUIMgr::ShowAddAngry() {
  // The hero is replaced by -1 as it is read, so a gain is told once; a further call names no hero
  // until HandleFightPointCmd stores a new one.
  Heros().Tell(std::exchange(m_angryHero, -1), &BattleUnitUI::ShowAddAngry, m_addedAngry);
}

// --- Rounds and the player's turn.

void BattleUIMgr::HandleRoundBeginCmd(Text roundCount, int angryMax) {
  m_battlePanel->SetText("Label_CurRound", roundCount);
  m_battlePanel->Show("Round", true);
  // This also redraws the rage, and so brings out the points that SetAngryPoint has only stored.
  m_battlePanel->Skills().RefreshAngryMax(angryMax);
  // A combo doesn't carry over into the next round.
  ClearComBoBox();
}
// What its attack has gained is told when the hero is back in its place.
void BattleUIMgr::HandleFightPointCmd(bool localTeam, int fightPoint, int added, int unitID) {
  // The rage of the other side is neither shown nor remembered.
  if (!localTeam) return;
  m_battlePanel->Skills().SetAngryPoint(fightPoint);
  // A loss or no change updates the points but leaves a gain that still waits untouched. Only one
  // gain is held: if 3 and then 2 come before ShowAddAngry, 2 is told.
  if (added <= 0) return;
  m_angryHero = unitID;
  m_addedAngry = added;
}
void BattleUIMgr::SetRemainAttackTime(int time) {
  m_battlePanel->SetRemainAttackTime(time);
}
void BattleUIMgr::ShowWaiting(int id, bool show) {
  Heros().Tell(id, &BattleUnitUI::ShowWaiting, show);
}
void BattleUIMgr::ShowWaiting(List<int> idList, bool show) {
  // Each id goes through the method for a single unit above.
  for (int id : idList) ShowWaiting(id, show);
}
void BattleUIMgr::SetCurSkillHeroID(int heroID) {
  // Has to come before HandleCoolDownCmd, since the panel picks the acting hero's rounds by this
  // id; the tips use it too.
  m_battlePanel->Skills().SetCurSkillHeroID(heroID);
}
void BattleUIMgr::SetSkils(List<Skill> skills, Skill defaultSkill) {
  m_battlePanel->Skills().SetSkils(skills, defaultSkill);
}
void BattleUIMgr::SkillAvailable(Skill skill, int available) {
  m_battlePanel->Skills().SkillAvailable(skill, available);
}
void BattleUIMgr::SkillSelected(Skill skill) {
  m_battlePanel->Skills().SkillSelected(skill);
}
void BattleUIMgr::SetSkillTarget(int, int, List<Ref<GameClient::SSkillTarget>> targets) {
  // The targets alone matter here; the two unnamed numbers aren't used.
  Heros().SetSkillTarget(targets);
}
void BattleUIMgr::ClearTarget() {
  // Told to all units, so the targets set earlier needn't be listed again.
  Heros().TellAll(&BattleUnitUI::ClearTarget);
}
bool BattleUIMgr::Breaks(int unitID, int damage) const {
  return Heros().Breaks(unitID, damage);
}
int BattleUIMgr::ChosenAt(Vec3 point) const {
  return Heros().ChosenAt(point);
}
void BattleUIMgr::HandleCoolDownCmd(Map<int, Map<int, int>> roundsLeft) {
  // Both get the whole map, by unit and then by skill: the units' displays here, and the skill
  // panel below, which takes only the entry of the acting hero.
  Heros().HandleCoolDownCmd(roundsLeft);
  m_battlePanel->Skills().HandleCoolDownCmd(roundsLeft);
}
void BattleUIMgr::ShowPressArrow(Vec3 screenPos) {
  m_battlePanel->ShowPressArrow(screenPos);
}
void BattleUIMgr::HideAllSkillTips() {
  Heros().HideAllSkillTips();
}

// --- The order in which heroes act.

void BattleUIMgr::ShowLeftPanel(bool show) {
  m_battlePanel->Order().ShowLeftPanel(show);
}
void BattleUIMgr::OpenLeft(bool open, bool setScrollView) {
  m_battlePanel->Order().OpenLeft(open, setScrollView);
}
void BattleUIMgr::SetLeftBoxData(List<Ref<LeftBoxUIData>> waiting, Ref<LeftBoxUIData> current, bool showOpen,
                                 bool setwidth) {
  m_battlePanel->Order().SetLeftBoxData(waiting, current, showOpen, setwidth);
}
// Asked of the order panel each time, as no copy of the acting unit is kept here that could fall
// behind.
int BattleUIMgr::GetCurUnitId() const {
  return m_battlePanel->Order().GetCurUnitId();
}
int BattleUIMgr::GetNowUnitIndex(int unitId) const {
  return m_battlePanel->Order().GetNowUnitIndex(unitId);
}
void BattleUIMgr::MoveSpeedBox(int fromIndex, int toIndex, Ref<LeftBoxUIData> data, Callback<> finishCall) {
  // finishCall is handed on to the panel and isn't called here, so the caller shouldn't count on
  // the move being over when this returns.
  m_battlePanel->Order().MoveSpeedBox(fromIndex, toIndex, data, finishCall);
}
void BattleUIMgr::EnableSpeedScrollView(bool enable) {
  m_battlePanel->Order().EnableSpeedScrollView(enable);
}
void BattleUIMgr::ShowSelectBox(int index, bool curShow) {
  m_battlePanel->Order().ShowSelectBox(index, curShow);
}
void BattleUIMgr::HideAllSelectBox() {
  m_battlePanel->Order().HideAllSelectBox();
}
void BattleUIMgr::SetHeroSpeed(List<std::pair<int, double>> speeds) {
  Heros().SetHeroSpeed(speeds);
}
void BattleUIMgr::HideHeroSpeed() {
  // Goes to all units, whether or not they were in the list last given to SetHeroSpeed.
  Heros().TellAll(&BattleUnitUI::HideSpeed);
}
