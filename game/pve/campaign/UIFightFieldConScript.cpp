/*
 * Builds one chapter's stages as nodes under a shared root, which later slides in or out as one.
 * setData gives every stage its server state first, since that may create speech bubbles, and then
 * ShowPath hides the path dots lying under them.
 */
#include "game/pve/campaign/UIFightFieldConScript.h"

#include <algorithm>
#include <vector>

#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/UIFightFieldItemScript.h"
#include "game/ui/pubmethod/Templates.h"

UIFightFieldConScript::UIFightFieldConScript(Ref<GameObject> parent)
    : m_gameObject(PubMethod::GetInstanceGObyPath("FightFieldMapSys/FightFieldItemCon", parent)) {
  m_gameObject->SetLocalPosition({0, PosY, 0});
}

void UIFightFieldConScript::setData(Ref<FightFieldChapterData> chapter) {
  m_data = chapter;
  m_gameObject->FindComponent<TextureWidget>("Texture_Bg")->SetMainTexture(nullptr);
  // Nodes are added to items, not swapped for the old ones, so a filled object should not be
  // filled again.
  for (auto stage : StagesOf(chapter->id)) {
    auto node = New<UIFightFieldItemScript>(m_gameObject, stage);
    node->gameObject->SetName(Str(items.Count()));
    StageProgress progress(stage->id);
    node->setServerData(progress.open_flag, progress.field_score, progress.chest_flag);
    items.Add(node);
  }
  ShowPath();
}

void UIFightFieldConScript::ShowPath() {
  constexpr float sway = 10;  // some bubbles go up and down
  std::vector<Rect> bubbles;
  for (const auto& bubble : m_gameObject->FindAll("SpeakDialog")) {
    Rect area = Widget::BoundsOf(bubble, m_gameObject).Area();
    // The 10 units match the rise that floatThis gives a stage's floating part, so a dot stays
    // clear of the bubble at its highest too.
    area.height += sway;
    bubbles.push_back(area);
  }
  for (const auto& dot : m_gameObject->FindAll("pathPoint")) {
    Rect area = Widget::BoundsOf(dot, m_gameObject).Area();
    dot->SetActive(std::ranges::none_of(bubbles, [&](const Rect& bubble) { return bubble.Overlaps(area); }));
  }
}

void UIFightFieldConScript::Slide(float from, float to) {
  m_gameObject->SetLocalPosition({from, PosY, 0});
  TweenPosition::Begin(m_gameObject, secondsOfSlide, {to, PosY, 0});
  // Sliding to 0 means arriving, and the root stays; with any other target it is destroyed once
  // the slide ends.
  if (to) m_gameObject->DestroyAfter(secondsOfSlide);
}

void UIFightFieldConScript::destroySelf() {
  items.Clear();
  ::Destroy(m_gameObject);
}
