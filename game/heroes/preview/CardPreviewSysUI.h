// The screen on which heroes are previewed. It outlives a visit.
#pragma once

#include "game/heroes/skills/SkillDialog.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

// Declares the preview's screen and the plain data handed to it. The system prepares skills,
// properties and growth; the screen looks up fragments and destinies itself. Enable shows or hides
// the root without destroying it, so one object serves many visits until Destroy.
class CardPreviewSys;
class Picture;
struct CardDestinyData;
struct GameCard;

struct CardPreviewPropertyData {
  Text icon, name;
  double value = 0;
};

class CardPreviewSysUI : public Shared, public IInteractedSysUiCallback {
 public:
  explicit CardPreviewSysUI(CardPreviewSys* system);
  void Enable(bool enable) override { m_root->SetActive(enable); }
  void Destroy() override { ::Destroy(m_root); }

  void FlashTexture(Ref<Picture> texture);
  void Refresh(const Ref<GameCard>& card, const List<Ref<GameClient::SSkillData>>& skills,
               const std::vector<CardPreviewPropertyData>& properties);
  void SelectSkill(const Ref<GameClient::SSkillData>& skill, int cardId);
  struct Growth {
    float command = 0, strength = 0, intellect = 0;
  };
  void ShowProperties(const std::vector<CardPreviewPropertyData>& properties, const Growth& growth);

 private:
  // star comes from Refresh, because for a hero who isn't owned it is that of his first stars.
  void ShowLeft(const GameCard& card, int star);
  void ShowHead(const Ref<GameCard>& card, int star, const std::vector<CardPreviewPropertyData>& properties);
  void ShowDestinies(const List<Ref<CardDestinyData>>& destinies);
  void ShowSkills(const List<Ref<GameClient::SSkillData>>& skills);

  // m_properties stays null until ShowProperties first needs it, and then hangs under m_root.
  Ref<GameObject> m_root, m_properties;
  Ref<SkillDialog> m_skillDialog;
};
