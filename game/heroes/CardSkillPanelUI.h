// The page of a hero's skills.
#pragma once

#include "engine/scene/GameObject.h"

// Declares the skills page, which takes its data as one record and has separate calls for a slot's
// toggle, the skill points and the particles.
class ICardInfoSystem;
struct CardSkillPanelData;

class CardSkillPanelUI : public Shared {
 public:
  CardSkillPanelUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callBack*/) {
    NotBuilt("CardSkillPanelUI");
  }
  void SetSkillPanelData(Ref<CardSkillPanelData> /*data*/) {
    NotBuilt("CardSkillPanelUI::SetSkillPanelData");
  }
  void ReworkSkillToggle(int /*slot*/) { NotBuilt("CardSkillPanelUI::ReworkSkillToggle"); }
  // Points and time both come as finished text, so the caller formats them.
  void SkillPointValue(Text /*points*/, Text /*time*/) { NotBuilt("CardSkillPanelUI::SkillPointValue"); }
  void StarUpParticle() { NotBuilt("CardSkillPanelUI::StarUpParticle"); }
  void HideParticle() { NotBuilt("CardSkillPanelUI::HideParticle"); }
  void DestroyUI() { NotBuilt("CardSkillPanelUI::DestroyUI"); }
};
