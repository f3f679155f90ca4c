// CardInfoSystem: one hero of the player at a time: what he is, wears and can become. It fills the pages of
// its screen, sends what the player asks for, and shows what came of it: the page anew, the properties that
// rose, the new fighting power, the hero's pose and voice.
//
//   PubMethod::ChangeSys(New<CardInfoSysPara>(true, cardSid, static_cast<int>(CardInfoSysType::Skill)));
#pragma once

#include "abi/HeroEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/details/CardInfoSysFuncType.h"
#include "game/heroes/details/CardPropPanelData.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"
#include "game/heroes/skills/CardUnqiueSkillData.h"
#include "game/ui/dialogs/DialogTypes.h"

class CardInfoSysMainUI;
class CardMasterFragmentUI;
class CardUpgradeSys;
class FightingValueChangeUI;
class HeroFigure;
class NumLepHelper;
class OneKeyEquipSys;
struct CardDestinyData;
struct CardEquipmentData;
struct CardInfoHeroData;
struct CardInfoSysPara;
struct CardSkillData;
struct EquipmentPetData;
struct GameCard;
namespace GameClient {
enum ESkillSlot : std::int32_t;
}  // namespace GameClient

class CardInfoSystem : public SubSysBase, public ICardInfoSystem {
 public:
  CardInfoSystem() : SubSysBase(ESubSys::CARDINFO) {}
  // The properties of a hero that are shown, in order.
  static constexpr std::array<const char*, 19> m_propsInfoList = {
      "command_",         "strengh_",         "intellect_",  "hp_max_",
      "attack_[1]",       "attack_[2]",       "defence_[1]", "defence_[2]",
      "critical_",        "anti_critical_",   "hit_",        "dodge_",
      "anti_defence_[1]", "anti_defence_[2]", "state_hit_",  "state_dodge_",
      "vampire_",         "heal_effect_",     "speed_"};

  static int ShownCard();  // the hero shown now, or last
  int CardId() const { return m_cardId; }
  static void ForgetEquipment();  // which piece was chosen
  void CtrlCardInfoUI(bool isDisplay);
  Ref<FightingValueChangeUI> GetFightingValueChangeUI();
  // The experience in words, and its share of what the next level needs.
  static Text GetExpLabel(Ref<GameCard> card, float& share);

  // --- The life of a system.
  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;

  // --- What the panels ask for.
  void OnBackToLastSys() override;
  void OnToggleClick() override;
  void OnArrowClick(bool left) override;
  void OnHeroesBtn(int cardID) override;
  void OnFigure() override;
  void OnShowHeroesBtn(bool show) override;
  void OnClickRebornSys() override;
  void OnOtherGear() override;
  void Record() override;
  void Send(Text command) override;
  void OnAddPlayerExp() override;
  void OnRankUpBtn() override;
  void OnUpStarBtn() override;
  void OnSelectSkill(int skillID) override;
  void OnSkillUpgrade(Text bgName) override;
  bool OnSkillHeld() override;
  void OnUniqueLockBtn() override;
  void OnAwakeBtn() override;
  void OnAwakeUpgrade() override;
  void OnClickBackAwake() override;
  void OnOneKeyEquip() override;
  void OnClickEquipment(GameClient::EEquipIndex index) override;
  void OnClickEquipmentPet(GameClient::EPetSlot index) override;
  void OnAddDebrisBtn() override;
  void OnShowMasterFragmentUI() override;
  void OnUseMasterFragment(int count, int masterFragmentID) override;
  void OnDestinyCard(GameClient::ERewardType type, int sid) override;
  void OnShowDestinyDetail(int destinyId) override;

  void RollPower();  // from the recorded one to the present, in a window of its own

  // The piece of equipment that is chosen, and how it is to grow: they outlive the panel.
  int weaponIndex = 0;
  CardEquipType weaponIndex_0 = CardEquipType::Intensify;
  static Text RankName(int rank);

 private:
  struct SlotItem {
    int needed = 0;
    GameClient::EquipmentState state = GameClient::EquipmentState::StateError;
    Ref<GameClient::ItemData> item;
  };
  using PropertyValues = Map<Text, CardPropGroups>;

  // --- Entering and leaving.
  void ShowScreen(const CardInfoSysPara& para);
  bool IsOn(CardInfoSysFuncType page) const;
  void Refresh(int changeType = 0);  // the page that is shown
  void RefreshAll();                 // with the slots and what stands at the left
  void Fill();
  void RefreshLeft();
  Ref<GameCard> Card() const;
  int Power() const;

  // --- The hero and its figure.
  void SortRoster();
  List<Ref<CardInfoHeroData>> GetHeroesDataList() const;
  void ShowCard(int cardID);
  void EndCelebrations();
  void PlayShow();

  // --- The left side and the properties.
  void SetLeftPanelData(bool toProperties);
  void ShowDestinyNames(const Ref<GameCard>& card);
  void RefreshPropDic();
  void SetPropPanelData(int changeType);
  List<Ref<CardPropInfoData>> GetPropInfoList() const;
  void SetUpPropInfo(Callback<> callback);
  void SetNumLerper();
  void OnLevelUp(int cardId);
  void OnExperience();
  void OnRefreshed(int what);

  // --- Skills.
  int SkillIn(int slot) const;
  Ref<GameClient::UnitSkill> GetUnitSkill(const Ref<GameCard>& card) const;  // the chosen one
  int GetSkillSlot(const Ref<GameCard>& card, int skillId) const;
  List<Ref<CardSkillData>> GetCardSkillData(const Ref<GameCard>& card) const;
  void SetSkillPanelData(int changeType);
  bool RaiseSkill(bool isHeld = false);  // false: it was refused, silently while held
  void FreshSkillPoint();
  void BuySkillPoints();
  void OnSkillPointsBought();
  void OnSkillLevelUp(int cardId, GameClient::ESkillSlot slot);
  Ref<CardUnqiueSkillData> GetUniqueSkillData(const Ref<GameCard>& card) const;
  void SetUniqueSkillPanelData(int changeType);

  // --- Stars, ranks, awakening, destinies.
  void ShowFragmentPath(int cardId);
  void OnStar(int cardId, std::uint8_t star);
  void ShowStarLevelUpDialog(int cardId, int star, int powerBefore);
  void OnRankUp(int cardId);
  void OnRankShown();
  void OnSkillOpen(int cardId, std::uint8_t slot);
  void OnFragmentsChanged(int cardId);
  void SetAwakePanelData(int changeType);
  void OnAwakened(int result, int cardId, int part, int level);
  void SetDestinyPanelData(int changeType);

  // --- The things that the next rank takes, equipment, pets.
  void RefreshEquipmentItemDic();
  Map<GameClient::EEquipIndex, Ref<CardEquipmentData>> GetEquipmentDataDic(int& complete) const;
  void OnSlotAnswer(DialogEventType button, Value);
  void OnDressed(Ref<FromServerData>);
  void OnDressedAll();
  void ShowDressed(const List<GameClient::EEquipIndex>& slots);
  void OnSynthesised(Ref<FromServerData>) { RefreshLeft(); }
  Ref<OneKeyEquipSys> GetOneKeyEquipUI();
  void EquipAll();
  void SetEquipPanelData(int changeType);
  void RefreshEquipment(int type, List<std::uint8_t> slots = nullptr);
  void OnEquipmentResult(int result, int type, List<std::uint8_t> slots = nullptr);
  void OnStrengthened(int result, int cardId, std::uint8_t slot, int levels);
  void OnBroken(int result, int cardId, std::uint8_t slot);
  void OnFed(int result, int cardId, std::uint8_t slot);
  void OnPieceAwakened(int result, int cardId, std::uint8_t slot);
  void OnStarDropped(int result, int cardId, std::uint8_t slot);
  void OnAllStrengthened(int result, int cardId, List<std::uint8_t> slots);
  void OnAllBroken(int result, int cardId, List<std::uint8_t> slots);
  void RefreshEquipmentPetDic();
  Ref<EquipmentPetData> PetSlot(int slot, int pid) const;
  void OnPetJoined(int cardId, int pid);
  void OnPetLeft();

  Ref<CardInfoSysPara> m_para;  // of this stay
  Ref<CardInfoSysMainUI> m_ui;
  int m_cardId = 0;
  int m_skillId = 0;
  int m_openSkillSlot = -1;  // opened by the rank that is being shown
  bool m_backClick = false;
  double m_skillPointTime = -1;

  Ref<HeroFigure> m_figure;
  Timer m_equipTimer;

  List<int> m_roster = m_roster.New();
  PropertyValues m_properties = m_properties.New(), m_oldProperties = m_oldProperties.New();
  List<Ref<CardDestinyData>> m_destinies = m_destinies.New();
  Map<GameClient::EEquipIndex, SlotItem> m_slots = m_slots.New();
  Map<GameClient::EPetSlot, Ref<EquipmentPetData>> m_pets = m_pets.New();
  GameClient::EEquipIndex m_slot = GameClient::EEquipIndex_1;  // touched last
  enum class Dressing { None, Slot, All } m_dressing = Dressing::None;
  List<GameClient::EEquipIndex> m_dressed;

  // Made when they are first needed.
  Ref<CardUpgradeSys> m_upgrade;
  Ref<FightingValueChangeUI> m_powerChange;
  Ref<OneKeyEquipSys> m_oneKeyEquip;
  Ref<CardMasterFragmentUI> m_masterFragment;
  Ref<NumLepHelper> m_powerRoll;
};
