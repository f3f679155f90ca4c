// SecretarySysDialog: advice on how to grow. At the left the topics, beside them what there is to do, which
// leads there at once or opens tips in detail, some with heroes to look at.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/GameObject.h"
#include "game/core/Chosen.h"
#include "game/core/TheOne.h"

class SecretaryListPanel;
class SecretaryTitleItem;
struct SecretaryData;
struct SecretaryTitleData;

class SecretarySysDialog : public Shared, public Single<SecretarySysDialog> {
 public:
  void Show();
  void Go(GameClient::ELimitSystemType system);  // where advice leads
  void Destroy();

 private:
  void AddTopic(const Ref<SecretaryData>& topic, bool isChosen);
  void ShowTopic(const Ref<SecretaryData>& topic);
  void OnAdvice(const Ref<SecretaryTitleData>& advice);

  Ref<GameObject> m_root, m_btnsGrid, m_titleGrid;
  List<Ref<SecretaryTitleItem>> m_titleItemList = List<Ref<SecretaryTitleItem>>::New();  // used again
  Ref<SecretaryListPanel> m_listPanel;
  Chosen<int> m_topic{"topic"};
  Chosen<int> m_advice{"advice"};  // whose tips are open
};
