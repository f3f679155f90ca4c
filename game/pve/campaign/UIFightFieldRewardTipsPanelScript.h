// Reminds the player of chests and boxes that wait in earlier chapters, and takes them all at once.
#pragma once

#include "engine/scene/GameObject.h"

class Label;
struct FightFieldChapterData;
struct FightFieldData;

class UIFightFieldRewardTipsPanelScript : public Shared {
 public:
  explicit UIFightFieldRewardTipsPanelScript(Ref<GameObject> root);
  void checkShow(Ref<FightFieldChapterData> chapter);  // counts anew what lies before it on its map
  void Destory();

 private:
  void Count(const FightFieldChapterData& chapter);

  void OnTips(Ref<GameObject>);
  void OnClose(Ref<GameObject>);
  void OnGet(Ref<GameObject>);

  Ref<GameObject> m_gameObject, m_conTips;
  Ref<Label> m_labelNumber;
  List<Ref<FightFieldChapterData>> m_chapters = List<Ref<FightFieldChapterData>>::New();  // whose chest waits
  List<Ref<FightFieldData>> m_fields = List<Ref<FightFieldData>>::New();                  // whose box waits
};
