// EffectFactory: makes what shows an effect. The kinds make themselves known:
//
//   class FlashEffect : public EffectOf<FlashEffectInfo> { ... };
//   EFFECT(Flash, FlashEffect);
#pragma once

#include "abi/Types.h"
#include "game/battle/effects/EffectInfoBase.h"

class AudioEffectFactory;
class BattleHeroEntity;
class BattleUIMgr;
class PrefabEffectFactory;
class VNCameraMgr;

// Who takes part in an effect.
struct EffectCast {
  Ref<BattleHeroEntity> attacker, target;
  List<Ref<BattleHeroEntity>> targets;       // everybody who is hit; may be none
  Ref<GameClient::DamageShowData> damage{};  // for hits

  // The seats of all who are hit on the attacker's side, or on the other.
  std::vector<Vec3> SeatsOfTargets(bool onAttackersSide) const;
};

// What effects are shown with.
struct EffectStage {
  Ref<VNCameraMgr> camera;
  Ref<BattleUIMgr> ui;
  Ref<PrefabEffectFactory> prefabs;
  Ref<AudioEffectFactory> sounds;
};

class EffectBase : public Shared {
 public:
  virtual void StartEffect(double time) = 0;
  virtual void UpdateEffect(double /*time*/) {}  // each later frame, until it ends
  virtual void EndEffect() {}
  virtual Ref<EffectInfoBase> GetEffectInfo() const = 0;
};

// The base of all kinds: with a record of its own, whose times are the battle clock's.
template <class Info>
class EffectOf : public EffectBase {
 public:
  EffectOf(const EffectInfoBase& info, const EffectCast& cast, const EffectStage& stage, double since)
      : m_info(New<Info>(static_cast<const Info&>(info))), m_cast(cast), m_stage(stage) {
    m_info->Shift(since);
  }
  Ref<EffectInfoBase> GetEffectInfo() const override { return m_info; }

 protected:
  // The hero concerned, for kinds that are about one side.
  Ref<BattleHeroEntity> Side() const {
    return m_info->m_positiveHeroEffect ? m_cast.attacker : m_cast.target;
  }

  Ref<Info> m_info;
  const EffectCast m_cast;
  const EffectStage m_stage;
};

class EffectKind {
 public:
  using Make = Ref<EffectBase> (*)(const EffectInfoBase& info, const EffectCast& cast,
                                   const EffectStage& stage, double since);
  EffectKind(VNSkillEffectType type, Make make);
};
#define EFFECT(Type, Class)                                                            \
  static const EffectKind kind##Class(                                                 \
      VNSkillEffectType::Type,                                                         \
      [](const EffectInfoBase& info, const EffectCast& cast, const EffectStage& stage, \
         double since) -> Ref<EffectBase> { return New<Class>(info, cast, stage, since); })

class EffectFactory : public Shared {
 public:
  explicit EffectFactory(const EffectStage& stage) : m_stage(stage) {}
  // None for a kind that shows nothing. since: the moment from which the record's times count.
  Ref<EffectBase> CreateEffect(const Ref<EffectInfoBase>& info, const EffectCast& cast, double since) const;
  Ref<PrefabEffectFactory> GetPrefabFactory() const { return m_stage.prefabs; }
  void Uninitiate();

 private:
  EffectStage m_stage;
};
