/*
 * Draws the screen above a team dungeon's map and hands clicks on runes and on the skip button to
 * m_callBack. What is shown is pushed in by the setters, while the seconds are counted here by
 * tasks that run on a widget, so an old count has to be stopped before a new one writes to the
 * same label. News runs through a fixed set of lines: ShowWarningStr closes a gap and finds a
 * place, a line's tween decides how long it stays, and its end calls OnWarningMoveFinish, which
 * lifts the lines still shown.
 */
#include "game/pve/dungeon/TeamMatchPveSysUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "game/battle/hud/BossHpUI.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/ui/Say.h"
#include "game/ui/TellSeconds.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

namespace {

// The keys are the two sprite names Show picks between for a head's background; the spelling has
// to agree in both places.
const Theme::Names dungeonNames{{"protagonist", "Row_Own"}, {"protagonist_pve_1", "Row_Off"}};

constexpr float PerMoveDelta = 50;  // between two lines of news

}  // namespace

// --- A member of the team.

TeamPvePersonBoxUI::TeamPvePersonBoxUI(Ref<GameObject> boxGO)
    : m_boxGO(boxGO),
      m_boxWidget(boxGO->Get<Widget>()),
      m_alvieRemainTime(boxGO->FindComponent<Label>("Label_AliveRemainTime")) {}

// Fills a box that may have shown someone else before. The tasks are stopped first, or the former
// player's count would go on writing into the label cleared below.
void TeamPvePersonBoxUI::Show(Ref<TeamPvePersonBoxData> data) {
  m_boxGO->SetActive(true);
  m_boxWidget->StopAllTasks();
  m_playerId = data->PlayerId;
  Widgets::SetName(m_boxGO, "Label_UserName", data->PlayerName);
  // This changes the material held by the data itself, so whatever else draws with that same
  // material changes too.
  data->Head->SetShader(data->Alive ? "Unlit/Transparent ETC Mask" : "Unlit/Transparent ETC Mask Grayed");
  auto head = m_boxGO->FindComponent<TextureWidget>("Sprite_HeadIcon");
  head->SetMainTexture(nullptr);
  head->SetMaterial(data->Head);
  m_boxGO->FindComponent<Sprite>("Sprite_HeadBackground")
      ->SetSpriteName(data->Alive ? "protagonist" : "protagonist_pve_1");
  m_alvieRemainTime->SetText("");
  SetItemList(data->ItemList);
  // Below 1, which includes the default of -1, no count starts and the label stays empty.
  if (data->RemainAliveTime >= 1) SetRemainTime(data->RemainAliveTime);
}

// The player's id stays, so GetPlayerId still tells who was shown last.
void TeamPvePersonBoxUI::Hide() {
  m_boxWidget->StopAllTasks();
  m_boxGO->SetActive(false);
}

// There are three icons: with two items the third is switched off, and a fourth item would not be
// shown.
void TeamPvePersonBoxUI::SetItemList(List<Ref<ItemNormalData>> items) {
  constexpr int runes = 3;
  for (int i = 0; i < runes; ++i) {
    auto icon = m_boxGO->FindComponent<Sprite>(Str("Sprite_ItemIcon", i).View());
    icon->Owner()->SetActive(i < items.Count());
    if (i >= items.Count()) continue;
    icon->SetAtlas(items[i]->UseAtlas);
    icon->SetSpriteName(items[i]->ItemIcon);
  }
}

// Stops no count that is already running; Show has done that before it calls this.
void TeamPvePersonBoxUI::SetRemainTime(int remainTime) {
  auto tell = [label = m_alvieRemainTime](int left) { label->SetText(Str(left)); };
  m_boxWidget->StartTask({this, [=] { return TellSeconds(remainTime, tell); }});
}

// --- A line of news.

LabelTweenPosBox::LabelTweenPosBox(Ref<GameObject> boxGO)
    : m_boxGO(boxGO), m_label(boxGO->Get<Label>()), m_tweenPos(boxGO->GetOrAdd<TweenPosition>()) {
  // Added once for the life of the line; Show only exchanges the callback that OnFinish passes on
  // to.
  m_tweenPos->AddFinished({this, &LabelTweenPosBox::OnFinish});
  boxGO->SetActive(false);
}

Text LabelTweenPosBox::GetContent() const {
  return m_label->GetText();
}
// Being active is what marks a line as taken; ShowWarningStr looks for one that isn't.
bool LabelTweenPosBox::Active() const {
  return m_boxGO->IsActive();
}

// Runs from the given place to m_targetPos, which must be set before. The tween is used again and
// again, so it is switched off while it changes and then put back to its start.
void LabelTweenPosBox::Move(Vec3 from, float seconds) {
  m_tweenPos->SetEnabled(false);
  m_tweenPos->SetFrom(from);
  m_tweenPos->SetTo(m_targetPos);
  m_tweenPos->SetDuration(seconds);
  m_tweenPos->SetAmount(0);
  m_tweenPos->PlayForward();
  m_tweenPos->ResetToBeginning();
}

// The line sinks from the origin of its parent to pos within four seconds, and goes when it
// arrives.
void LabelTweenPosBox::Show(Text content, Vec3 pos, Callback<> TweenFinish) {
  constexpr float seconds = 4;
  m_tweenFinishCall = TweenFinish;
  m_targetPos = pos;
  m_boxGO->SetActive(true);
  m_label->SetText(content);
  Move({}, seconds);
}

void LabelTweenPosBox::SetNewPos(Vec3 pos) {
  m_tweenPos->SetTo(pos);
  // A line already at or below its new place jumps up to it; one still above goes on sinking. With
  // the place moved from -100 to -50, a line at -70 jumps and one at -30 sinks on.
  if (pos.y >= m_boxGO->LocalPosition().y) m_boxGO->SetLocalPosition(pos);
  m_targetPos = pos;
}

// Start and end are the same here, so the line stands still and the tween only measures time:
// index 1 gives 2.5 seconds, index 3 gives 3.5. The callback of the last Show stays in force.
void LabelTweenPosBox::SetNewContent(Text content, int index) {
  constexpr float secondsOfEach = 0.5f, least = 2;
  m_boxGO->SetActive(true);
  m_label->SetText(content);
  m_boxGO->SetLocalPosition(m_targetPos);
  Move(m_targetPos, static_cast<float>(index) * secondsOfEach + least);
}

// Ends the line early without calling m_tweenFinishCall, so the other lines don't move up.
void LabelTweenPosBox::Hide() {
  m_boxGO->SetLocalPosition(m_tweenPos->GetTo());
  m_tweenPos->SetEnabled(false);
  m_boxGO->SetActive(false);
}

void LabelTweenPosBox::OnFinish() {
  // Must come before the callback, which lifts each line that is still active and would otherwise
  // lift this one too.
  Hide();
  m_tweenFinishCall();
}

// --- The screen.

TeamMatchPveSysUI::TeamMatchPveSysUI(Ref<GameObject> root, Ref<TeamMatchPveSys> callBack)
    : m_gameObject(root),
      m_panel(root->Get<Panel>()),
      m_remainTimeLabel(root->FindComponent<Label>("Label_RemainTime")),
      m_aliveRemainLabel(root->Find("Sprite_DeadBox")->FindComponent<Label>("Label_AliveRemainTime")),
      m_aliveBox(root->Find("Sprite_DeadBox")),
      m_warnBox(root->Find("WarnBox")),
      m_bossHp(New<BossHpUI>(root->Find("BossHP"))),
      m_callBack(callBack) {
  constexpr int runes = 3, members = 3;
  for (int i = 0; i < runes; ++i) {
    auto rune = New<ItemNormalUI>(root->Find(Str("Button_Item", i).View()));
    // The rune is captured as a plain pointer, so its own button doesn't hold a reference to it;
    // m_itemList keeps it alive.
    auto use = [this, rune = rune.Get()](Ref<GameObject>) {
      // A slot without data ignores the click.
      if (auto data = rune->DialogData()) m_callBack->OnItemClick(data->ItemId, data->ItemCount);
    };
    AddBtnMsg(rune->BoxGO(), {this, use});
    ShowTipsWhileHeld(rune, root, true);
    m_itemList.Add(rune);
  }
  for (int i = 0; i < members; ++i)
    m_teamList.Add(New<TeamPvePersonBoxUI>(root->Find(Str("My_Team", i).View())));
  // The order of the children becomes the order of the lines, and ShowWarningStr works out places
  // from the index.
  for (const auto& line : root->Find("ShowLabelBox")->Children())
    m_labelTweenList.Add(New<LabelTweenPosBox>(line));
  AddBtnMsg(m_warnBox, "Btn_Skip", {this, [this](Ref<GameObject>) { m_callBack->OnSkipClick(); }});
  AddBtnMsg(m_warnBox, "Sprite_CloseBtn", {this, [this](Ref<GameObject>) { m_warnBox->SetActive(false); }});
  m_aliveBox->SetActive(false);
  m_warnBox->SetActive(false);
}

void TeamMatchPveSysUI::SetItemList(List<Ref<ItemNormalData>> items) {
  for (int i = 0; i < m_itemList.Count(); ++i) {
    // Hidden first, so a slot beyond the end of the list stays empty.
    m_itemList[i]->Hide();
    if (i >= items.Count()) continue;
    m_itemList[i]->Show(items[i], "");
    m_itemList[i]->HideItemName();
  }
}

void TeamMatchPveSysUI::SetUpdateTeamInfo(List<Ref<TeamPvePersonBoxData>> team) {
  for (int i = 0; i < m_teamList.Count(); ++i) {
    i < team.Count() ? m_teamList[i]->Show(team[i]) : m_teamList[i]->Hide();
  }
}

// --- Times. None of these counts down to zero: what they wait for comes from the server.

void TeamMatchPveSysUI::SetRemainTime(std::int64_t totalSeconds) {
  // Only this count is stopped, by its number; the count until the player is back runs on the same
  // panel and must go on.
  m_panel->StopTask(m_remainTimeCoroutine);
  // Written at once, because the count below skips zero and would leave the old text.
  m_remainTimeLabel->SetText(PubMethod::Span(totalSeconds));
  auto tell = [label = m_remainTimeLabel](int left) {
    if (left) label->SetText(PubMethod::Span(left));
  };
  int seconds = static_cast<int>(totalSeconds);
  m_remainTimeCoroutine = m_panel->StartTask({this, [=] { return TellSeconds(seconds, tell); }});
}

void TeamMatchPveSysUI::SetAliveRemainTime(int totalSeconds) {
  // Called for its other effect, that it stops the former count; the box is shown again right
  // after.
  HideAliveBox();
  m_aliveBox->SetActive(true);
  m_aliveRemainLabel->SetText(PubMethod::Span(totalSeconds));
  auto tell = [label = m_aliveRemainLabel](int left) {
    if (left) label->SetText(Str(left, Lang(3156)));  // "s until you are back"
  };
  m_aliveCoroutine = m_panel->StartTask({this, [=] { return TellSeconds(totalSeconds, tell); }});
}
void TeamMatchPveSysUI::HideAliveBox() {
  m_panel->StopTask(m_aliveCoroutine);
  m_aliveBox->SetActive(false);
}

// --- The boss.

void TeamMatchPveSysUI::SetBossBasicData(Text name, Ref<Atlas> useAtlas, Text sprite) {
  m_bossHp->SetNameAndIcon(name, useAtlas, sprite);
}
void TeamMatchPveSysUI::InitBossHpInfo(int totalHp, int curHp, int level) {
  m_bossHp->InitData(totalHp, curHp, level);
}
void TeamMatchPveSysUI::SetHeroHp(int curHP, int totalHP) {
  m_bossHp->SetHeroHp(curHP, totalHP);
}
void TeamMatchPveSysUI::SetDamage(int damage) {
  m_bossHp->SetDamage(damage);
}
void TeamMatchPveSysUI::Update(double time) {
  m_bossHp->Update(time);
}

// --- News: a new line finds the first free place; when there is none, the oldest goes.

void TeamMatchPveSysUI::ShowWarningStr(Text content) {
  auto lines = m_labelTweenList;
  int count = lines.Count();
  // Moves texts up into a free place above them. Going upwards matters: with the first of three
  // lines free, the second moves to the first, which frees the second for the third.
  for (int k = 0; k + 1 < count; ++k) {
    if (lines[k]->Active() || !lines[k + 1]->Active()) continue;
    lines[k]->SetNewContent(lines[k + 1]->GetContent(), k + 1);
    lines[k + 1]->Hide();
  }
  int free = lines.FindIndex([](auto& line) { return !line->Active(); });
  if (free >= 0) {
    // The first line lies at -50, the third at -150.
    Vec3 place = {0, -PerMoveDelta * static_cast<float>(free + 1), 0};
    return lines[free]->Show(content, place, {this, &TeamMatchPveSysUI::OnWarningMoveFinish});
  }
  // All are taken: each line takes the text of the next before that one is overwritten, so A, B, C
  // with D coming in becomes B, C, D. Later lines get more time, so they still go one after
  // another.
  for (int k = 0; k + 1 < count; ++k) lines[k]->SetNewContent(lines[k + 1]->GetContent(), k + 1);
  if (count) lines[count - 1]->SetNewContent(content, count);
}

// Closes the place of the line that has just gone: one bound for -100 is now bound for -50.
void TeamMatchPveSysUI::OnWarningMoveFinish() {
  for (const auto& line : m_labelTweenList) {
    if (line->Active()) line->SetNewPos(line->GetTargetVector3() + Vec3{0, PerMoveDelta, 0});
  }
}

void TeamMatchPveSysUI::ShowWarningBox(Text content) {
  Widgets::SetText(m_warnBox, "Label_Content", content);
  m_warnBox->SetActive(true);
}
// Only draws the tick; the choice itself is not kept here.
void TeamMatchPveSysUI::SetSkipSelected(bool show) {
  m_warnBox->Find("Btn_Skip")->Find("Sprite_Check")->SetActive(show);
}

// The leading colons are needed, since the plain name would find this method, which takes no
// argument.
void TeamMatchPveSysUI::Destroy() {
  ::Destroy(m_gameObject);
}
