// BattleBossUIMgr: a boss of a battle. Its health in several bars, its states, and its skills with the rounds
// until they are ready are in a frame at the top of the screen; only numbers, texts and its bubble are at the
// boss itself.
//
// There is a layout of the frames for one, two and three bosses. Each boss fills its frame in all of them, so
// that another layout can show at any time.
#pragma once

#include "game/battle/hud/BattleUnitUI.h"

class BattleBossSkillTipsDialog;
class BossHpUI;
class Slider;
class TextureWidget;

class BattleBossUIMgr : public BattleUnitUI {
 public:
  // The layouts for one, two and three.
  using Layouts = std::array<Ref<GameObject>, 3>;

  // slotNo: as which boss it came, from 0 on. The guide hears what is pressed.
  BattleBossUIMgr(Ref<GameObject> battlePanel, const Layouts& layouts,
                  Ref<BattleBossSkillTipsDialog> skillTips, int slotNo, Callback<Ref<GameObject>> guideEvent,
                  Ref<HeroSpeakDialog> speakDialog);
  void InitiateBossUI(Ref<BattleHero> boss, Ref<Camera> gameCamera);

  void Place() override;
  void Update(double time) override;
  void RemoveHero() override;
  void SetHpShow(bool show);
  void SetHeroHp(int curHp, int totalHp) override;
  void SetDamage(int damage) override;
  bool Breaks(int damage) const override;

  void SetSkillTarget(const Ref<GameClient::SSkillTarget>& target) override;
  void ClearTarget() override;
  void SetArrowPos(bool show);
  void HandleCoolDownCmd(const Map<int, int>& leftRounds) override;
  void ShowHeroSpeak() override;

 protected:
  BattlePopups::Number NumberOf(int) const override { return BattlePopups::Number::Damage; }

 private:
  static constexpr int BOSS_SKILL_COUNT = 6;
  struct SkillSlot {
    Ref<GameObject> box;
    Ref<TextureWidget> icon;
    Ref<Slider> coolDown;
  };
  struct Frame {
    Ref<BossHpUI> hp;
    std::array<SkillSlot, BOSS_SKILL_COUNT> skills;
    std::array<Ref<GameObject>, 2> arrows;
  };
  BattleBossUIMgr(Ref<GameObject> oneTime, Ref<BattleBossSkillTipsDialog> skillTips,
                  Callback<Ref<GameObject>> guideEvent, Ref<HeroSpeakDialog> speakDialog);
  void AddFrame(const Ref<GameObject>& frame);
  void OnSkillPressed(Ref<GameObject> pressed);
  void PlaceSpeech();
  List<Ref<GameClient::SSkillData>> Skills() const;

  Ref<GameObject> m_oneTime;  // at the boss; all bosses share it
  Ref<BattleBossSkillTipsDialog> m_bossSkillTips;
  Callback<Ref<GameObject>> m_guideEvent;
  std::vector<Frame> m_frames;
};
