/*
 * Runs the opening screen as a task on the panel above the parent: it creates the screen, starts
 * the music, waits for the clip's end or a touch, and calls back. The callback comes in every
 * case, even without a screen or a clip.
 */
#include "game/login/StartAnimationMgr.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

StartAnimationMgr::StartAnimationMgr(Ref<GameObject> parent, Callback<> finishCall)
    : m_parent(parent), m_finishCall(finishCall) {
  m_parent->InParents<Panel>()->StartTask({this, &StartAnimationMgr::DoAnimation});
}

// Without its template the start goes on at once.
Task StartAnimationMgr::DoAnimation() {
  co_await Seconds(0.01);
  Ref<GameObject> screen = PubMethod::GetInstanceGObyPath("StartPrefab/StartPrefab", m_parent);
  Ref<ClipPlayer> player = screen ? screen->Get<ClipPlayer>() : nullptr;
  VornCore::GetInstance()->GetAudioMgr()->EnableByPreserveSetting();
  PubMethod::PlaySound(AudioType::LoginBG);
  if (player && player->GetClip()) {
    VNCommonFunc::AddBtnMsg(screen, "Sprite_Ground", {this, [this] { m_isSkipped = true; }},
                            VNCommonFunc::Trigger::OnClick, AudioType::MaxCount);
    // A clip of 3 seconds begun at game time 10 ends the wait at 13, unless m_isSkipped is set
    // sooner.
    double end = Clock::GameTime() + player->GetClip()->GetLength();
    Wait seen = Until([=, this] { return m_isSkipped || Clock::GameTime() >= end; });
    co_await seen;
  }
  m_finishCall();
  // The screen outlasts the callback by a frame, covering the change to what follows. From here on
  // only the local screen is used, no member.
  co_await NextFrame();
  if (screen) screen->Destroy();
}
