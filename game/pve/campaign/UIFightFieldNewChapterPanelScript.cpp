/*
 * Puts up a banner with the new chapter's name and removes it 1.2 seconds after the loading screen
 * is gone, or sooner on a touch.
 */
#include "game/pve/campaign/UIFightFieldNewChapterPanelScript.h"

#include "engine/stage/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

// Its time begins when it is seen: one may come from a battle.
Task LeaveSoon(Ref<GameObject> banner) {
  Wait seen = Until([] { return !LoadingUIMgr::GetInstance()->IsSeen(); });
  co_await seen;
  banner->DestroyAfter(1.2f);
}

}  // namespace

UIFightFieldNewChapterPanelScript::UIFightFieldNewChapterPanelScript(Text chapterName)
    : m_gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldNewChapterPanel")) {
  // A template without this effect is accepted; the banner then appears without it.
  if (auto particles = GetComponentByName<Particles>(m_gameObject, "FXU_Sprite02_A")) {
    PubMethod::ChangeMaterialForParticle(particles, "FXU_Sprite02_A");
  }
  Widgets::SetText(m_gameObject, "Label_Description", chapterName);
  AddBtnMsg(m_gameObject, "Button_CloseBg", {this, &UIFightFieldNewChapterPanelScript::OnClose});
  // The task runs on the banner's own panel and holds the banner, not this script, so the
  // countdown doesn't need the script object to live on.
  m_gameObject->Get<Panel>()->StartTask(
      {m_gameObject.Get(), [banner = m_gameObject] { return LeaveSoon(banner); }});
  m_shown = m_gameObject;
}
