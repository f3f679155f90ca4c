// What is in a stage's box or in a chapter's chest, and the button to take it.
#pragma once

#include "abi/CommonRecords.h"
#include "engine/scene/GameObject.h"

class Button;
class Grid;
class Label;
struct FightFieldChapterData;
struct FightFieldData;
struct ItemNormalData;

class UIFightFieldRewardScript : public Shared {
 public:
  static constexpr const char* RewardItemPrefab = "SharePrefab/RewardItemPrefab";

  explicit UIFightFieldRewardScript(Ref<GameObject> root);
  void setData(Ref<FightFieldData> stage, int state);  // of its box: 0 not earned, 1 waits, 2 taken
  void setData(Ref<FightFieldChapterData> chapter, int needStar, bool getReward);  // getReward: taken already
  void Hide() { m_gameObject->SetActive(false); }
  void Destory();

 private:
  void Open(const List<Ref<GameClient::PlayerReward>>& rewards, float step, float first);
  void Tell(Text tips, bool canTake);
  void Close();

  void OnClose(Ref<GameObject>);
  void OnGet(Ref<GameObject>);
  void OnPress(Ref<GameObject> slot);
  void OnRelease(Ref<GameObject> slot);

  Ref<GameObject> m_gameObject;
  Ref<Button> m_buttonGet;
  Ref<Grid> m_conItem;
  Ref<Label> m_labelTips;
  List<Ref<ItemNormalData>> m_items = List<Ref<ItemNormalData>>::New();
  // One of them while it is open.
  Ref<FightFieldData> m_fieldData;
  Ref<FightFieldChapterData> m_chapterData;
};
