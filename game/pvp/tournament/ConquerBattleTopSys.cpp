/*
 * Fills and updates the one bar that shows both teams of a battle, up to three heroes each. Show
 * gets the bar from TheOne, reads the heroes of a field and hands each list with a player's name
 * to a Side. After that each HeroFailed moves its Side on by one hero, in the order in which Fill
 * set them out, so Show has to come first.
 */
#include "game/pvp/tournament/ConquerBattleTopSys.h"

#include <array>

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Label.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using Heroes = List<Ref<GameClient::SCardDisplayInfo>>;

namespace {

constexpr int headsOfSide = 3;

class Side {
 public:
  Side(const Ref<GameObject>& bar, const char* name) : m_texts(bar->Find(Str(name, "Challenger"))) {
    for (int i = 0; i < headsOfSide; ++i) m_heads[i] = New<NormalCardHeadUI>(bar->Find(Str(name, i + 1)));
  }

  // One alone stands in the middle.
  void Fill(const Heroes& heroes, const Text& player) {
    m_count = heroes.Count();
    for (int i = 0; i < headsOfSide; ++i) {
      // With a single hero First is 1: head 0 looks for hero -1 and head 2 for hero 1, both out of
      // range and so without data, and head 1 gets hero 0.
      int hero = i - First();
      m_heads[i]->SetData(hero >= 0 && hero < m_count ? HeadOf(heroes[hero]) : nullptr, false);
      m_heads[i]->HideName();
      m_heads[i]->BoxGO()->Find("Sprite_Cross")->SetActive(false);
    }
    Widgets::SetText(m_texts, "Label_Name", TextLayout::Literal(player));
    ShowCount();
  }

  void Lose() {
    // m_fallen goes up after it is read: with three heroes the first call marks head 0 and leaves
    // m_fallen at 1, so ShowCount writes 2/3.
    int fallen = First() + m_fallen++;
    // Calls beyond the last head still count but touch no head, as the array ends there.
    if (fallen < headsOfSide) {
      auto head = m_heads[fallen];
      head->SetGray();
      head->HideStar();
      head->HideLevel();
      head->BoxGO()->Find("Sprite_Cross")->SetActive(true);
    }
    ShowCount();
  }

 private:
  int First() const { return m_count == 1 ? 1 : 0; }
  void ShowCount() { Widgets::SetText(m_texts, "Label_Queue", Str(m_fallen + 1, "/", m_count)); }
  static Ref<NormalCardHeadData> HeadOf(const Ref<GameClient::SCardDisplayInfo>& hero) {
    return PubMethod::GetNormalCardHeadData(GameClient::getCardData(hero->card_sid_), hero->star_,
                                            hero->rank_, hero->level_);
  }

  Ref<GameObject> m_texts;
  std::array<Ref<NormalCardHeadUI>, headsOfSide> m_heads;
  int m_count = 0, m_fallen = 0;
};

struct Bar : Shared {
  Bar()
      : root(PubMethod::OnScreen("ConquerSys/ConquerBattleTop")),
        sides{Side(root, "Left"), Side(root, "Right")} {}

  // The :: is needed, as the plain name would find this method.
  void Destroy() { ::Destroy(root); }

  // Has to stay before sides: members are built in the order of their declaration, and both sides
  // look for their parts below root.
  Ref<GameObject> root;
  std::array<Side, 2> sides;
};

// None while there is no such battle.
Ref<Bar> TheBar() {
  return PlaceOfTheOne<Bar>();
}

}  // namespace

bool ConquerBattleTopSys::IsShown() {
  return TheBar() != nullptr;
}
void ConquerBattleTopSys::ShowPanel(bool show) {
  if (TheBar()) TheBar()->root->SetActive(show);
}

// Heroes change sides with the field, names don't.
void ConquerBattleTopSys::Show(int fieldId) {
  auto bar = TheOne<Bar>();
  auto own = Heroes::New(), others = Heroes::New();
  GameClient::getPvpFieldCardsReplay(fieldId, own, others);
  if (VornCore::InverseTeamPosition) std::swap(own, others);
  int side = 0;
  for (const Heroes& heroes : {own, others}) {
    auto player = GameClient::getPvpPlayersReplay(side);
    bar->sides[side++].Fill(heroes, player ? player->playerName_ : Text(""));
  }
}

void ConquerBattleTopSys::HeroFailed(int fighter_index) {
  if (TheBar() && (fighter_index == 0 || fighter_index == 1)) TheBar()->sides[fighter_index].Lose();
}

void ConquerBattleTopSys::Destroy() {
  EndTheOne<Bar>();
}
