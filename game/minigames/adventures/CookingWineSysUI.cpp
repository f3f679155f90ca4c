// Over warm wine: a hero's picture comes to light little by little, and the player finds him among nine.
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/minigames/adventures/MiniGameTables.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ItemNormalUI.h"

namespace {

constexpr int stopWine = 1898;

// Enter draws the scenes, and from then on the base's OnUpdate calls IsOver once per update, which
// also runs the clock and uncovers the picture. A scene ends by a pick or by time running out;
// both lead through DealNext, until the scenes are used up or too many have failed.
class CookingWineSysUI : public TimedMiniGame {
 public:
  CookingWineSysUI(const Text& path, EventCall callBack)
      : TimedMiniGame(path, callBack, MiniGameEventType::CookingWineItem, stopWine),
        m_target(New<ItemNormalUI>(m_root->Find("TargeItemBox"))) {
    for (auto box : m_root->Find("ItemList_9")->Children()) {
      int index = m_items.Count();
      m_items.Add(New<ItemNormalUI>(box));
      VNCommonFunc::AddBtnMsg(box, {this, [=, this] { Pick(index); }});
    }
  }

  void Enter(int, GameData) override {
    auto table = VNLocalDataManager::GetLocalDataMap<CookingWineGameMap>();
    // The first row sets the rules for the whole game; the drawn rows give only their heroes and
    // time. Without enough rows m_rules stays null, and the first IsOver then ends the game with a
    // score of 0.
    m_rules = table && table->Count() ? table->GetDataById(table->FirstId()) : nullptr;
    if (!m_rules || table->Count() < m_rules->subCount) {
      m_rules = nullptr;  // over at once
      return;
    }
    m_ids = PubMethod::GetCertainNumFromRange(m_rules->subCount, table->FirstId(), table->LastId());
    DealNext();
  }

 protected:
  bool IsOver() override {
    // m_scene counts from 1 and goes one past the end: with a subCount of 5, the DealNext after
    // the fifth scene makes it 6. The null test has to come first.
    if (!m_rules || m_scene > m_rules->subCount || m_failed >= m_rules->canLoseCount) {
      m_root->Find("TargeItemBox")->SetActive(false);
      return true;
    }
    m_timer -= Clock::Delta();
    if (m_timer < 0) {
      // Time running out costs as much as a wrong pick. If it was the last failure allowed, the
      // next call ends the game.
      ++m_failed;
      DealNext();
    } else {
      Reveal();
    }
    return false;
  }
  // Normal finds are counted on the screen but bring no score.
  int Score() const override { return m_great; }

 private:
  void DealNext() {
    if (++m_scene > m_rules->subCount) return;
    auto scene = VNLocalDataManager::GetLocalDataMap<CookingWineGameMap>()->GetDataById(m_ids[m_scene - 1]);
    m_sceneSeconds = m_timer = scene->subTime;
    // The hero in box i is itemList[i], and Pick relies on that same order. A row must therefore
    // list at least one hero for each box.
    for (int i = 0; i < m_items.Count(); ++i) Show(m_items[i], scene->itemList[i]);
    m_wanted = scene->itemList[RandomInt(0, m_items.Count())];
    m_heroes = scene->itemList;
    Show(m_target, m_wanted);
    Write();
    // With the full time left, this hides the new picture at once and not only at the next update.
    Reveal();
  }

  static void Show(const Ref<ItemNormalUI>& item, int hero) {
    item->Show(PubMethod::GetItemNormalData(GameClient::PlayerReward::Of(GameClient::ERewardType_Card, hero)),
               "");
    item->nameAndCountShow(false);
    item->HideParticleGo();
    Widgets::Show(item->BoxGO(), "FXU_Sprite_Kuang", false);  // it would lie over the face
  }

  void Write() {
    const std::pair<const char*, int> counts[] = {{"LoseCountLabel", m_rules->canLoseCount - m_failed},
                                                  {"GreatIdentify_Label", m_great},
                                                  {"NormalIdentify_Label", m_normal},
                                                  {"FallIdentify_Label", m_failed}};
    for (auto [label, count] : counts) Widgets::SetText(m_root, label, Str(std::max(count, 0)));
    Widgets::SetText(m_root, "Scene_Label", PubMethod::ConvertNumToChinese(m_scene));
  }

  // From nothing at first to all of it when the time is up.
  void Reveal() {
    constexpr float high = 150, low = 25;
    // The share of time left, 1 at the start and 0 at the end. The scroll's lower edge follows it
    // from 150 down to 25, so half the time puts it at 87.5.
    float left = Clamp01(static_cast<float>(m_timer / m_sceneSeconds));
    m_root->FindComponent<Sprite>("Sprite_Timer")->SetFill(left);
    m_root->Find("Sprite_ScrollBottom")->SetLocalPosition({0, low + (high - low) * left, 0});
    auto box = m_target->BoxGO();
    float edge = (0.5f - left) * static_cast<float>(box->Get<Widget>()->GetWidth());  // from the middle
    for (auto part : box->Children()) {
      auto sprite = part->Get<Sprite>();
      if (!sprite) continue;
      // How far the edge has passed the middle of this part. In a box 200 wide with 0.75 left, the
      // edge is at -50: a part 100 wide at x = -50 is half filled, while one at x = 50 gives -0.5
      // and is clamped to 0.
      float way = edge - part->LocalPosition().x;
      sprite->SetFill(Clamp01(way / static_cast<float>(sprite->GetWidth()) + 0.5f));
    }
  }

  void Pick(int index) {
    constexpr double quick = 0.7, toSee = 0.3;  // a part of the time, and seconds
    constexpr int great = 1900, normal = 1901, wrong = 1902;
    // m_heroes is set only by DealNext, so testing it first also covers missing rules. The other
    // tests ignore touches that come after the game is decided.
    if (!m_heroes || m_scene > m_rules->subCount || m_failed >= m_rules->canLoseCount) return;
    if (m_sceneSeconds - m_timer < toSee) return;  // meant for the heroes before
    bool isRight = m_heroes[index] == m_wanted;
    // In a scene of 20 seconds, the right hero with 15 left (0.75) is a great find, with 13 left
    // (0.65) a normal one.
    bool isGreat = isRight && static_cast<float>(m_timer / m_sceneSeconds) >= quick;
    ++(isGreat ? m_great : isRight ? m_normal : m_failed);
    Toast(Lang(isGreat ? great : isRight ? normal : wrong));
    // Must come before DealNext, which returns without writing the counts when there is no further
    // scene.
    Write();
    if (m_failed < m_rules->canLoseCount) DealNext();
  }

  Ref<ItemNormalUI> m_target;
  List<Ref<ItemNormalUI>> m_items = List<Ref<ItemNormalUI>>::New();
  Ref<CookingWineGameData> m_rules;
  List<int> m_ids, m_heroes;
  int m_scene = 0, m_wanted = 0;
  int m_great = 0, m_normal = 0, m_failed = 0;
  double m_timer = 0, m_sceneSeconds = 1;
};

// Constructing this global enters the view under its game type, so nothing else has to name the
// class.
const MiniGameView wineView(MiniGamesType::CookingWine, "MiniGamesSys/CookingWineGame",
                            &MakeMiniGame<CookingWineSysUI>);

}  // namespace
