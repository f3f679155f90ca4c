// CardInfoSysMainUI: the screen of the hero information: its pages and what lies beside them. It has one of
// two forms for its whole life: with pages for growing, or with the hero's equipment.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/heroes/details/CardInfoSysFuncType.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

class CardAwakePanelUI;
class CardDestinyItemDetailUI;
class CardDestinyOnLeftUI;
class CardDestinyPanelUI;
class CardEquipPanelUI;
class CardLeftPanelUI;
class CardPetInfoOnLeftUI;
class CardPropPanelUI;
class CardPropValueEffectUI;
class CardSkillPanelUI;
class CardStarUpCheckDialog;
class CardUniqueSkillPanelUI;
class ICardInfoSystem;
class Toggle;
struct CardDestinyItemData;
struct CardDestinyItemDetailData;
struct CardInfoHeroData;
struct GameCard;

class CardInfoSysMainUI : public Shared, public IInteractedSysUiCallback {
 public:
  CardInfoSysMainUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack,
                    List<Ref<CardInfoHeroData>> heroes, CardInfoSysFuncType type);
  Ref<GameObject> GetRoot() const { return m_root; }
  void Enable(bool enable) override;
  void Destroy() override { DestroyUI(); }
  void DestroyUI();

  CardInfoSysFuncType GetFuncType() const { return m_type; }
  void SetSelectPanel(CardInfoSysFuncType type);  // asks for its contents when it wasn't shown
  void Open(CardInfoSysFuncType type);            // which are filled next

  // --- The tabs.
  void SetToggleBtnActive(List<bool> flags, int cardId);  // in the order of the pages
  void SkillPointValue(Text points, Text time, int cardId);
  void ShowSkillRedTips(int cardId);
  void RefreshUniqueSkillToogleRedTip(Ref<GameCard> card);
  void ShowUniqueSkillToogleLock(bool show);
  void EnableDestinyInfo(bool enable);

  void Setbox_bb(bool show);  // nothing else can be touched meanwhile
  void SetDestinyPanelData(List<Ref<CardDestinyItemData>> data);
  void SetDestinyInofOnLeft(List<Text> names);
  void SetDestinyDetail(Ref<CardDestinyItemDetailData> data);
  void SetAwakePanelData(Ref<GameCard> card, int awakenId);

  // --- The panels; none for those that this form lacks.
  const Ref<CardLeftPanelUI>& Left() const { return m_left; }
  const Ref<CardPropPanelUI>& Properties() const { return m_properties; }
  const Ref<CardSkillPanelUI>& Skills() const { return m_skills; }
  const Ref<CardUniqueSkillPanelUI>& UniqueSkill() const { return m_uniqueSkill; }
  const Ref<CardEquipPanelUI>& Equipment() const { return m_equipment; }
  const Ref<CardPetInfoOnLeftUI>& Pet() const { return m_pet; }
  const Ref<CardPropValueEffectUI>& Gains() const { return m_gains; }
  const Ref<CardStarUpCheckDialog>& StarQuestion() const { return m_starQuestion; }

 private:
  struct Page;
  static const Page pages[];

  void MakeEquipment();
  void MakePages();
  void MakeTab(const Page& page);
  void ShowPages(bool show);
  void SetTogglesInfo(const Page& chosen);
  void OnSelectToggle(const Page& page);
  void OnBack();
  void OnHelp();
  void ShowRedTip(CardInfoSysFuncType type, bool show);

  Ref<GameObject> m_root, m_pagesGo;
  Back<ICardInfoSystem> m_callBack;
  CardInfoSysFuncType m_type;
  Map<CardInfoSysFuncType, Ref<Toggle>> m_tabs = m_tabs.New();

  Ref<CardLeftPanelUI> m_left;
  Ref<CardPropPanelUI> m_properties;
  Ref<CardSkillPanelUI> m_skills;
  Ref<CardUniqueSkillPanelUI> m_uniqueSkill;
  Ref<CardAwakePanelUI> m_awakening;
  Ref<CardEquipPanelUI> m_equipment;
  Ref<CardPetInfoOnLeftUI> m_pet;
  Ref<CardPropValueEffectUI> m_gains;
  Ref<CardStarUpCheckDialog> m_starQuestion;
  Ref<CardDestinyPanelUI> m_destinies;
  Ref<CardDestinyOnLeftUI> m_destinyNames;
  Ref<CardDestinyItemDetailUI> m_destinyDetail;
};
