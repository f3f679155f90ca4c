// Line-ups of the tournament: the player's own one, whose heroes change places by dragging until the time is
// over, or somebody else's. In the elimination each hero fights in one round, in the final three together.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/tournament/ConquerRecords.h"
#include "game/pvp/tournament/IConquerSys.h"
#include "game/ui/UIBase.h"

class NormalCardHeadUI;
class ReplaceKnockoutEmbattleList;

// A hero's place in it.
class EmbattleHeroCardInfo : public Shared {
 public:
  explicit EmbattleHeroCardInfo(Ref<GameObject> panel);
  // Of that player; none for an empty place.
  void SetCardInfo(Ref<SConquerCardInfo> data, const Text& player, bool showsOutcome);

 private:
  Ref<GameObject> m_gameObject;
  Ref<NormalCardHeadUI> m_cardHead;
};

class ConquerEmbattleUI : public UIBase {
 public:
  void Show(bool self, Ref<ConquerorInfo> conquerorInfo, Ref<ConquerFormation> formation);
  bool IsOwn() const { return m_isSelf; }

 protected:
  struct Texts {
    int ofOther, won, between, lost, time;
  };
  ConquerEmbattleUI(Text path, Ref<IConquerSys> callBack, const Texts& texts);

  virtual bool ShowsOutcomes() const = 0;  // at each hero
  virtual void OnBackBtn() = 0;

  Ref<IConquerSys> m_callBack;
  Ref<ReplaceKnockoutEmbattleList> replaceFashion;

 private:
  void ShowPlayer(const ConquerorInfo& player, const List<Ref<SConquerCardInfo>>& cards);
  virtual List<Ref<SConquerCardInfo>> Counted(const List<Ref<SConquerCardInfo>>& cards) const = 0;
  virtual void ShowResults(const List<Ref<SConquerCardInfo>>&) {}
  void RefreshMatchTime();

  const Texts m_texts;
  List<Ref<EmbattleHeroCardInfo>> m_heroes = m_heroes.New();
  Timer m_matchTimeTimeId;
  bool m_isSelf = false;
};

class ConquerKnockoutEmbattleUI : public ConquerEmbattleUI {
 public:
  explicit ConquerKnockoutEmbattleUI(Ref<IConquerSys> callBack);

 private:
  bool ShowsOutcomes() const override { return true; }
  void OnBackBtn() override { m_callBack->OnBackBtn_KnockoutEmbattle(); }
  List<Ref<SConquerCardInfo>> Counted(const List<Ref<SConquerCardInfo>>& cards) const override {
    return cards;
  }
};

class ConquerFinalEightEmbattleUI : public ConquerEmbattleUI {
 public:
  explicit ConquerFinalEightEmbattleUI(Ref<IConquerSys> callBack);

 private:
  bool ShowsOutcomes() const override { return false; }
  void OnBackBtn() override { m_callBack->OnBackBtn_FinalEightEmbattle(); }
  List<Ref<SConquerCardInfo>> Counted(const List<Ref<SConquerCardInfo>>& cards) const override;
  void ShowResults(const List<Ref<SConquerCardInfo>>& cards) override;
};
