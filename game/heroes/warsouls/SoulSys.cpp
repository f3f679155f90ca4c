/*
 * Turns what is asked for on the war souls' page into text commands, and plays back the answers. A
 * click reaches Request through the callback handed to the page in EnterSys; the answer comes
 * later through the ServerEvents handlers, and OnResult passes it to one of three Show methods.
 * These space their effects out with After, which drops an effect once the player has turned away.
 * OnResult shades the info panel while a result is shown, so whoever adds a path through it must
 * also see that the shade is lifted at its end.
 */
#include "game/heroes/warsouls/SoulSys.h"

#include "abi/GrowthRecords.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/warsouls/SoulSysPredefine.h"
#include "game/heroes/warsouls/SoulTypeUI.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/WarSoulBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

const Theme::Names resultNames{{"txt_shengxingchenggong", "=星上げ成功"},
                               {"txt_shengxingshibai", "=星上げ失敗"},
                               {"txt_qianghuachenggong2", "=強化成功"},
                               {"txt_qianghuashibai2", "=強化失敗"},
                               {"txt_qianghuachenggong", "=強化成功"}};

// What the player has seen of them.
const AtReLogin forget([] { SoulSysPredefine::m_uLockList.Clear(); });

}  // namespace

SoulSys::SoulSys() {
  On(ServerEvents::handleActiveWarSoulSuc, &SoulSys::OnActivated);
  On(ServerEvents::handleSetOneWarSoul, &SoulSys::OnResult);
  On(ServerEvents::HandleBuyWarSoulSuccessCmd, &SoulSys::OnBought);
}

// --- Coming and leaving.

void SoulSys::EnterSys(Ref<GameObject> playerGo, Callback<> refreshRed) {
  m_refreshRed = refreshRed;
  // Asked on every entry, also when the page is already built and is merely shown again.
  VornCore::HandleGMCmd("getAllWarSoulState");
  if (m_typeShowUI) {
    m_typeShowUI->Enable(true);
  } else {
    m_typeShowUI = New<SoulTypeUI>(playerGo, SoulTypeUI::Click(this, &SoulSys::Request));
    // The window and the banner hang under the page's root, so the page has to be built first.
    m_levUp = New<SoulLevUp>(m_typeShowUI->GetRoot());
    m_animationGo =
        PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/SoulOperationAnimation", m_typeShowUI->GetRoot());
    m_animationGo->SetActive(false);
  }
}

void SoulSys::PanelActive(bool active) {
  if (!m_typeShowUI) return;
  // After skips its action while the page is disabled, so a pending lift of the shade would be
  // lost; it is lifted here instead.
  if (!active) m_typeShowUI->GetInfo()->ShadeActive(false);  // nobody sees the end for which it waits
  m_typeShowUI->Enable(active);
}

void SoulSys::DestroySys() {
  EndTheOne<SoulSys>();
}

void SoulSys::Destroy() {
  // The member is null before the page's own Destroy runs. That call ends a running count, and a
  // callback it sets off, such as the end of ShowStrengthened, then finds no page and returns.
  if (m_typeShowUI) std::exchange(m_typeShowUI, nullptr)->Destroy();
  m_levUp = nullptr;
  m_animationGo = nullptr;
  ServerListener::Destroy();
}

bool SoulSys::CheckRed() {
  Map<int, bool> souls, actives;
  bool isRed = false;
  // Only the overall flag matters here; the two maps are filled because the call wants them, and
  // dropped.
  SoulDataHelp::GetRedPointState(souls, actives, isRed);
  return isRed;
}

// Remembers the page and its visit number now, and runs the action only if both still hold and the
// page is enabled. Started at visit 3, an action is dropped if the player picks another tab
// meanwhile, for that makes it visit 4. Needs a page: call it only where m_typeShowUI is set.
void SoulSys::After(float seconds, std::function<void()> action) {
  auto isSeen = [this, ui = m_typeShowUI, visit = m_typeShowUI->Visit()] {
    return m_typeShowUI == ui && ui->IsEnabled() && ui->Visit() == visit;
  };
  TimerHelper::SetTimer({this,
                         [=] {
                           if (isSeen()) action();
                         }},
                        seconds);
}

// --- Requests.

void SoulSys::Request(int soul, EWarSoulAttriType step, int times, bool isCertain) {
  auto own = game_client_->war_soul_bag_->all_war_soul_.Find(soul);
  // A soul that is not in the bag can only be woken, whatever step was asked for.
  if (!own) return VornCore::HandleGMCmd(Str("activeOneWarSoul ", soul));
  // Every command for an owned soul carries the level it starts from. Ten strengthenings of soul
  // 1002 at level 14 become "strengthenWarSoul 1002 10 14". The number of times counts only for
  // plain strengthening and starring, certainty only for starring.
  int level = own->strengthen_level_, star = own->star_level_;
  switch (step) {
    case EWarSoulAttriType_Strengthen:
      return VornCore::HandleGMCmd(Str("strengthenWarSoul ", soul, " ", times, " ", level));
    case EWarSoulAttriType_StrengthenBreak:
      return VornCore::HandleGMCmd(Str("strengthenBreakWarSoul ", soul, " ", level, " 1"));
    case EWarSoulAttriType_StarUp:
      return VornCore::HandleGMCmd(
          Str("starUpOfWarSoul ", soul, " ", times, " ", star, " ", isCertain ? 1 : 0));
    case EWarSoulAttriType_StarUpBreak:
      return VornCore::HandleGMCmd(Str("starUpBreakOfWarSoul ", soul, " ", star));
    default:
      return VornCore::HandleGMCmd(Str("awakenOfWarSoul ", soul, " ", int{own->awaken_level_}));
  }
}

// --- Answers.

void SoulSys::OnBought() {
  constexpr int bought = 2288;
  Toast(bought);
}

void SoulSys::OnActivated(int soul) {
  constexpr int awake = 2285;
  // Only the opening of the lock needs the page; sound, message and guide go ahead without it.
  if (m_typeShowUI) m_typeShowUI->PlayUnLock(soul);
  PubMethod::PlaySound(AudioType::JobDone);
  Toast(awake);
  GuideSys::ExcuteNextGuide();
}

void SoulSys::OnResult(int soul, std::uint8_t type, int successes, int failures) {
  if (m_typeShowUI && m_typeShowUI->Soul() != soul)
    return m_refreshRed();  // the player has turned to another
  if (m_typeShowUI) {
    m_typeShowUI->SetRed();
    m_typeShowUI->GetInfo()->ShadeActive(true);
    bool countsUp = type == EWarSoulAttriType_Strengthen || type == EWarSoulAttriType_StrengthenBreak;
    // The two strengthening kinds keep the old numbers on the page for now, as ShowStrengthened
    // refreshes it after the count.
    if (!countsUp) m_typeShowUI->RefreshTypePanelShow();
    if (type != EWarSoulAttriType_Strengthen) {
      // What the window at its end tells must not change before.
      bool hasWindow =
          successes && (type == EWarSoulAttriType_StarUpBreak || type == EWarSoulAttriType_Awaken);
      // The shade goes after a second unless playLevUp will lift it when the window opens. Plain
      // strengthening is left out of this block because the end of its count lifts the shade.
      if (!hasWindow) After(1, [this] { m_typeShowUI->GetInfo()->ShadeActive(false); });
      if (successes) PubMethod::PlaySound(AudioType::JobDone);
    }
    if (countsUp) {
      ShowStrengthened(soul, type, successes, failures);
    } else if (type == EWarSoulAttriType_Awaken) {
      ShowAwakened(soul, successes);
    } else {
      ShowStarred(soul, type, successes, failures);
    }
  }
  bool isBreak = type == EWarSoulAttriType_StarUpBreak || type == EWarSoulAttriType_StrengthenBreak;
  // A window's guide step is taken in playLevUp, so taking it here too would move the guide on
  // twice. A failed awakening opens no window and therefore moves it on here.
  if (!isBreak && (type != EWarSoulAttriType_Awaken || !successes)) GuideSys::ExcuteNextGuide();
  m_refreshRed();
}

void SoulSys::ShowStrengthened(int soul, int type, int successes, int failures) {
  constexpr float step = 0.4f;
  // The last act, run when the count is over, or at once if nothing succeeded. It makes the
  // refresh that OnResult held back, which replaces the counted level with the plain one.
  auto end = [=, this] {
    // The count can also be ended by the page being destroyed, and by then the member is null.
    if (!m_typeShowUI) return;
    if (successes) PlayOperationAnimation(type, successes, failures);
    if (successes && type == EWarSoulAttriType_StrengthenBreak) {
      m_typeShowUI->ShowBreak();
      playLevUp(soul, type);
    }
    m_typeShowUI->RefreshTypePanelShow();
    m_typeShowUI->GetInfo()->ShadeActive(false);
  };
  m_typeShowUI->PlayImageEffect(soul);
  if (!successes) return end();
  m_typeShowUI->PlayStrengthenFxu(successes, step, {this, end}, false);
  m_typeShowUI->GetInfo()->GetOperation()->PlayAttrsUpFxu();
}

void SoulSys::ShowStarred(int soul, int type, int successes, int failures) {
  constexpr float shines = 3;
  auto operation = m_typeShowUI->GetInfo()->GetOperation();
  operation->PlayUpStarFxu();
  // The stars shine for three seconds before anything tells the outcome. After a successful star
  // break the window follows one second later, so four seconds after the answer. The inner After
  // takes the visit number anew, but it is only reached if the outer one was still valid.
  After(shines, [=, this] {
    if (successes) operation->PlayAttrsUpFxu();
    if (successes && type == EWarSoulAttriType_StarUpBreak) {
      m_typeShowUI->ShowBreak();
      After(1, [=, this] { playLevUp(soul, type); });
    }
    operation->playStarUp();
    PlayOperationAnimation(type, successes, failures);
  });
}

void SoulSys::ShowAwakened(int soul, int successes) {
  constexpr float breaksFor = 0.5f;
  m_typeShowUI->PlayBreackFxu();
  // A failure shows just the burst; the timer in OnResult lifts the shade.
  if (!successes) return;
  After(breaksFor, [=, this] {
    // No callback at the end of the count: the window is opened by the timer below, a second and a
    // half after the answer.
    m_typeShowUI->PlayStrengthenFxu(successes, SoulSysPredefine::m_oneKeyUpLveFrequency, nullptr, true);
    m_typeShowUI->GetInfo()->GetOperation()->PlayAttrsUpFxu();
    After(1, [=, this] { playLevUp(soul, EWarSoulAttriType_Awaken); });
  });
}

void SoulSys::playLevUp(int soul, int type) {
  m_levUp->UpLev(soul, type);
  m_typeShowUI->GetInfo()->ShadeActive(false);
  GuideSys::ExcuteNextGuide();
}

void SoulSys::PlayOperationAnimation(int type, int successes, int failures) {
  constexpr int summary = 2284, strengthened = 2286, starred = 324;
  bool isStar = type == EWarSoulAttriType_StarUp, isStrengthen = type == EWarSoulAttriType_Strengthen;
  // Breaks and awakenings have no banner, so callers may pass any type.
  if (!isStar && !isStrengthen) return;
  const char* titles[] = {"txt_qianghuashibai2", "txt_qianghuachenggong2", "txt_shengxingshibai",
                          "txt_shengxingchenggong"};
  // Starring starts at index 2, and success adds 1: starring with 3 successes gives 3, the last
  // title. One success among ten tries already counts as success.
  VNCommonFunc::GetComponentByName<Sprite>(m_animationGo, "Sprite")
      ->SetSpriteName(titles[(isStar ? 2 : 0) + (successes > 0 ? 1 : 0)]);
  m_animationGo->SetActive(true);
  m_animationGo->Get<ClipPlayer>()->Play(successes ? "FXU_HeChengChengGongAnim" : "FXU_QiangHuaShiBaiAnim");
  // The summary needs more than one try: 3 successes and 2 failures read as 5 tries.
  bool isSeveral = successes + failures > 1;
  auto sum = m_animationGo->Find("MuiltyStrengthGo");
  sum->SetActive(isSeveral);
  if (isSeveral) {
    sum->Get<ClipPlayer>()->Play("FXU_ShowResult");
    Widgets::SetText(
        m_animationGo, "Label_Content",
        Lang(summary, {Lang(isStar ? starred : strengthened), successes + failures, successes, failures}));
  }
  PubMethod::PlaySound(successes ? AudioType::Strengthen_Succ : AudioType::Strengthen_Fail);
  // Holds the banner itself and tests it, because it may have been destroyed with the page before
  // the time is up.
  auto hide = [banner = m_animationGo] {
    if (banner) banner->SetActive(false);
  };
  m_bannerTimer = TimerHelper::SetTimer({this, hide}, isSeveral ? 2.f : 1.f);
}
