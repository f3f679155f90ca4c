/*
 * Shows and hides a loading screen that is built at its first showing and then kept. ShowLoading
 * starts a repeating timer, whose MoveBar draws the shown progress towards the one set by
 * SetLoadingProgress, while UpdateLoading writes it to the bar and the digits. Hiding runs as a
 * task on the panel, which resumes the session's ping, lets touches through, fades the picture and
 * stops the timer. A new showing has to stop that task first, or it would hide the screen again.
 */
#include "game/ui/LoadingUIMgr.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/net/NetSession.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/LoadingTables.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr float leastShown = 0.1f, refreshSeconds = 0.1f;
constexpr float eachRefresh = 0.3f;  // of what the bar still lacks
constexpr float fadeSeconds = 0.3f;
constexpr double secondsBetweenHeroes = 0.5;
constexpr int digitCount = 3;

}  // namespace

bool LoadingUIMgr::CreateUi() {
  Ref<GameObject> camera = VornCore::GetInstance()->GetUICameraGO();
  Ref<GameObject> screen = camera ? PubMethod::GetInstanceGObyPath("FieldSys/LoadingPanel", camera) : nullptr;
  if (!screen) return false;
  screen->SetName("LoadingSystem");
  screen->ResetPlacement();
  m_panel = screen->Get<Panel>();
  m_cover = screen->Get<BoxCollider2D>();
  for (int i = 0; i < digitCount; ++i) m_digits.Add(screen->FindComponent<Sprite>(Str("Num", i)));
  m_bar = screen->FindComponent<Slider>("LoadingBar");
  m_tips = screen->FindComponent<Label>("Label_Tips");
  m_description = screen->FindComponent<Label>("Label_GeneralDescription");
  m_stars = screen->FindComponent<Grid>("Con_Stars");
  m_background = screen->FindComponent<TextureWidget>("Background");
  return true;
}

bool LoadingUIMgr::GetLoadingActive() const {
  return m_active || (IsSeen() && m_cover->IsEnabled());
}

bool LoadingUIMgr::IsSeen() const {
  return m_panel && m_panel->Owner()->IsActiveInHierarchy();
}

void LoadingUIMgr::ShowLoading(bool active, bool randomTips) {
  if (active && !m_active) {
    bool isHidden = true;  // else the player reads of a hero already
    if (m_panel) {
      isHidden = !m_panel->Owner()->IsActiveInHierarchy();
      m_panel->StopAllTasks();  // it may be about to hide
    } else if (!CreateUi()) {
      // Without a screen the flag is still kept, so GetLoadingActive reports the loading. Building
      // is tried again only after a ShowLoading(false) has cleared the flag.
      m_active = active;
      return;
    }
    // A negative time means that nothing was shown yet, which doesn't count as soon.
    bool isSoon = m_lastShowedTime >= 0 && Clock::GameTime() - m_lastShowedTime <= secondsBetweenHeroes;
    if (randomTips && isHidden && !isSoon) RandomOneTip();
    // A hidden or full bar starts again at 10 percent; one caught halfway goes on from where it
    // stands.
    if (isHidden || m_shownProgress == 1) m_shownProgress = leastShown;
    m_panel->Owner()->SetActive(true);
    m_cover->SetEnabled(true);
    TweenAlpha::Begin(m_panel->Owner(), isHidden ? 0 : fadeSeconds / 3, 1);  // it may be fading away
  }
  m_active = active;
  if (!m_panel) return;
  if (active) {
    m_startProgress = m_curProgress = leastShown;
    m_targetProgress = 1;
    SetNetSessionPause(true);
    m_lastShowedTime = Clock::GameTime();
    m_timerId = TimerHelper::SetRepeatTimer({this, &LoadingUIMgr::MoveBar}, refreshSeconds);
  } else if (m_panel->Owner()->IsActiveInHierarchy()) {
    // Lets the bar head for its end during the two frames that HideSoon waits.
    m_curProgress = m_targetProgress;
    m_panel->StartTask({this, &LoadingUIMgr::HideSoon});
  }
  UpdateLoading();
}

// Most places are there at once: a picture that came and went in a moment would flash.
Task LoadingUIMgr::HideSoon() {
  // A ShowLoading(true) within these frames stops the task, so the screen stays up and the ping
  // stays paused from one loading to the next.
  co_await Frames(2);
  SetNetSessionPause(false);
  m_shownProgress = 1;
  UpdateLoading();
  m_cover->SetEnabled(false);  // what was loaded can be touched
  Ref<TweenAlpha> fading = TweenAlpha::Begin(m_panel->Owner(), fadeSeconds, 0);
  // The object has to stay active until the tween is done, or the fade would be cut off.
  Wait faded = Until([=] { return !fading->IsEnabled(); });
  co_await faded;
  m_timerId.Stop();
  m_panel->Owner()->SetActive(false);
}

void LoadingUIMgr::SetNetSessionPause(bool pause) {
  if (auto session = VornCore::GetInstance()->Net()) session->PausePing(pause);
}

void LoadingUIMgr::SetLoadingProgress(float progress, bool minZero) {
  // After ShowLoading the lower bound is 0.1: a progress of 0.05 becomes 0.1, but stays 0.05 with
  // minZero. Anything above 1 becomes 1.
  m_curProgress = Clamp(progress, minZero ? 0 : m_startProgress, m_targetProgress);
  // Only a bar at or below 10 percent may follow downwards: 0.05 with minZero shows 5 percent at
  // once, while a bar at 0.4 stays there.
  if (m_shownProgress <= leastShown) m_shownProgress = std::min(m_curProgress, leastShown);
  UpdateLoading();
}

// Several steps may follow each other, each from its beginning to its end: the bar only goes on, and isn't
// full before the last of them.
void LoadingUIMgr::MoveBar() {
  // From 0.1 with 0.5 reached, one refresh gives 0.22 and the next 0.304, so the steps shrink and
  // don't pass the goal. A goal behind the bar adds 0.
  m_shownProgress += std::max(m_curProgress - m_shownProgress, 0.f) * eachRefresh;
  UpdateLoading();
}

void LoadingUIMgr::setLoadingTips(Text tip) {
  if (m_tips) m_tips->SetText(tip);
}

void LoadingUIMgr::UpdateLoading() {
  if (!m_panel) return;
  m_bar->SetValue(m_shownProgress);
  Text percent = Str(TruncateToInt(m_bar->GetValue() * 100));
  // The digits are aligned to the right: for 47 percent one is unused, so Num0 is hidden, Num1
  // gets the 4 and Num2 the 7.
  int unused = digitCount - static_cast<int>(percent.Size());
  for (int i = 0; i < digitCount; ++i) {
    m_digits[i]->Owner()->SetActive(i >= unused);
    if (i >= unused) m_digits[i]->SetSpriteName(percent.Sub(i - unused, 1));
  }
}

// --- The hero.

void LoadingUIMgr::RandomOneTip() {
  auto heroes = VNLocalDataManager::GetLocalDataMap<LoadingGeneralDataMap>();
  if (!heroes || heroes->LoadingGeneralDataList.Count() == 0) return;
  setLoadingTips(Lang(10038));  // "The realm will soon be split in three..."
  if (!m_pictures) return LoadPictures();
  int index = RandomInt(0, heroes->LoadingGeneralDataList.Count());
  auto hero = heroes->LoadingGeneralDataList[index];
  // A picture that hasn't arrived by now is asked of GetNotice instead; if that gives none, the
  // background keeps what it shows.
  if (!m_pictures.Find(index)) m_pictures.Set(index, PubMethod::GetNotice(hero->bodyTexture));
  if (auto picture = m_pictures.Find(index)) m_background->SetMainTexture(picture);
  m_description->SetText(hero->description);
  for (int i = 0; i < m_stars->Owner()->ChildCount(); ++i) {
    if (auto star = m_stars->Owner()->Find(Str("Star", i + 1))) star->SetActive(i < hero->starLevel);
  }
  m_stars->Reposition();
}

// For the next time: this one shows the screen's own picture and words.
void LoadingUIMgr::LoadPictures() {
  // Made before anything is loaded, since RandomOneTip takes an existing map as the sign that
  // loading has begun.
  m_pictures = Map<int, Ref<Picture>>::New();
  auto heroes = VNLocalDataManager::GetLocalDataMap<LoadingGeneralDataMap>()->LoadingGeneralDataList;
  for (int i = 0; i < heroes.Count(); ++i) {
    Text name = heroes[i]->bodyTexture;
    VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
        name, Str("LoadingSys/", name), AssetType::AT_Texture,
        {this, [=, this](Ref<Shared> picture) { m_pictures.Set(i, Cast<Picture>(picture)); }}, true);
  }
}
