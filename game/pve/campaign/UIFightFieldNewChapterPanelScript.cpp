#include "game/pve/campaign/UIFightFieldNewChapterPanelScript.h"

#include "engine/stage/Particles.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

UIFightFieldNewChapterPanelScript::UIFightFieldNewChapterPanelScript(Text chapterName)
    : m_gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldNewChapterPanel")) {
  if (auto particles = GetComponentByName<Particles>(m_gameObject, "FXU_Sprite02_A")) {
    PubMethod::ChangeMaterialForParticle(particles, "FXU_Sprite02_A");
  }
  Widgets::SetText(m_gameObject, "Label_Description", chapterName);
  AddBtnMsg(m_gameObject, "Button_CloseBg", {this, &UIFightFieldNewChapterPanelScript::OnClose});
  m_gameObject->DestroyAfter(1.2f);
  m_shown = m_gameObject;
}
