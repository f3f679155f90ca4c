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
    : gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldNewChapterPanel")) {
  if (auto particles = GetComponentByName<Particles>(gameObject, "FXU_Sprite02_A")) {
    PubMethod::ChangeMaterialForParticle(particles, "FXU_Sprite02_A");
  }
  Widgets::SetText(gameObject, "Label_Description", chapterName);
  AddBtnMsg(gameObject, "Button_CloseBg", {this, &UIFightFieldNewChapterPanelScript::OnClose});
  gameObject->DestroyAfter(1.2f);
  m_shown = gameObject;
}
