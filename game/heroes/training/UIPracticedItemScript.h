// A platform of the training ground: its stage and its hero in the scene, and the plate that floats over
// them.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/UIBase.h"

class CharacterAnimPlayer;

class UIPracticedItemScript : public UIBase {
 public:
  explicit UIPracticedItemScript(Ref<GameObject> parent);
  void Destroy() override;

  void setLocalData(Ref<GameClient::SPracticedData> row);
  Ref<GameClient::SPracticedData> getLocalData() const { return m_practicedData; }
  bool HasAvatar(const Ref<GameObject>& object) const;
  void refreshServerData();
  void refreshPlayerInfo();
  void update();

 private:
  void Show(const char* part) { m_root->Find(part)->SetActive(true); }
  void ShowPrice();
  void addRole(int card);
  void removeRole();
  void updatePos();
  void OnUnlock(Ref<GameObject>);
  void OnAdd(Ref<GameObject>);
  void OnCheck(Ref<GameObject>);

  Ref<GameClient::SPracticedData> m_practicedData;
  Ref<GameObject> m_place, m_followObj;  // in the scene: where it stands, and its stage
  Ref<CharacterAnimPlayer> m_role;
};
