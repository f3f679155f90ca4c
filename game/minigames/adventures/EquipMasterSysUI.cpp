// A smith's covered boxes: equal pieces of equipment are to be found, two at a time.
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/TweenScale.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/minigames/adventures/MiniGameTables.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ItemNormalUI.h"

namespace {

// Box numbers start at 0, so -1 can stand for no open box.
constexpr int stopMaster = 1875, none = -1;
constexpr float turning = 0.25f;  // seconds

// Open uncovers a box and remembers it; the second one starts a timer, after which Settle clears
// the two or covers them again. m_isTurning holds off further touches between the second opening
// and Settle.
class EquipMasterSysUI : public TimedMiniGame {
 public:
  EquipMasterSysUI(const Text& path, EventCall callBack)
      : TimedMiniGame(path, callBack, MiniGameEventType::EquipItem, stopMaster),
        m_boxes(m_root->Find("ItemList")->Children()) {
    for (int i = 0; i < m_boxes.Count(); ++i) {
      VNCommonFunc::AddBtnMsg(m_boxes[i], {this, [=, this] { Open(i); }});
    }
  }

  void Enter(int, GameData) override {
    auto table = VNLocalDataManager::GetLocalDataMap<EquipMasterGameDataMap>();
    auto board = table && table->Count()
                     ? table->GetDataById(RandomInt(table->FirstId(), table->LastId() + 1))
                     : nullptr;
    // m_timer is still 0 here, so the first IsOver ends the game, and the empty m_items makes Open
    // ignore touches.
    if (!board || board->itemList.Count() != m_boxes.Count()) return;  // over at once
    m_timer = board->subTime;
    // Dealing takes items out of the list, and the table's own row must stay whole for the next
    // game.
    auto left = board->itemList.Copy();
    for (auto box : m_boxes) {
      int index = RandomInt(0, left.Count());
      auto item = New<ItemNormalUI>(box->Find("ItemBox"));
      item->Show(PubMethod::GetItemNormalData(left[index]), "");
      item->nameAndCountShow(false);
      item->EnableBoxCollider(false);
      // Kept in the order of the boxes: m_items[i] lies in m_boxes[i], which is how Open and
      // Settle compare two boxes.
      m_items.Add(left[index]);
      left.RemoveAt(index);
    }
  }

 protected:
  bool IsOver() override {
    // m_cleared counts boxes, not pairs: six pairs on twelve boxes end the game at 12, and that is
    // also the score.
    if (m_cleared == m_boxes.Count() || m_timer <= 0) return true;
    m_timer -= Clock::Delta();
    Widgets::SetText(m_root, "LeftTimeLabel", PubMethod::Span(static_cast<std::int64_t>(m_timer)));
    return false;
  }
  int Score() const override { return m_cleared; }

 private:
  void Cover(int box, bool covered) { m_boxes[box]->Find("Sprite_Mask")->SetActive(covered); }

  // For a moment only its edge is seen.
  void Turn(int box, bool covered) {
    constexpr float half = turning / 2;
    // The box narrows to nothing in 0.125 seconds, the cover is switched while it can't be seen,
    // and it widens again in another 0.125.
    TweenScale::Begin(m_boxes[box], half, {0, 1, 1});
    auto otherSide = [=, this] {
      // The game may have been closed while the timer ran.
      if (!m_root) return;
      Cover(box, covered);
      TweenScale::Begin(m_boxes[box], half, {1, 1, 1});
    };
    TimerHelper::SetTimer({this, otherSide}, half);
  }

  void Open(int box) {
    // Touching the open box again would pair it with itself, and a third box must wait until the
    // two before it are settled.
    if (m_isTurning || box == m_first || !m_items.Count()) return;
    Turn(box, false);
    if (m_first == none) {
      m_first = box;
      return;
    }
    m_isTurning = true;
    constexpr float toSee = turning, toRemember = 0.7f;
    int first = std::exchange(m_first, none);
    auto settle = [=, this] { Settle(first, box); };
    // The time counts from the start of the turn: equal items are settled after 0.25 + 0.25 = 0.5
    // seconds, unequal ones after 0.25 + 0.7 = 0.95, which leaves longer to remember them.
    TimerHelper::SetTimer({this, settle}, turning + (m_items[first] == m_items[box] ? toSee : toRemember));
  }

  void Settle(int first, int second) {
    // Released before anything else, so the next box can be opened while these two are still
    // going.
    m_isTurning = false;
    if (!m_root) return;
    bool isPair = m_items[first] == m_items[second];
    m_cleared += isPair ? 2 : 0;
    for (int box : {first, second}) isPair ? Clear(m_boxes[box]) : Turn(box, true);
  }

  // It goes in a glitter.
  void Clear(const Ref<GameObject>& box) {
    constexpr float glitter = 0.5f;
    // Switched off at once so that the box can't be opened again during the half second before it
    // disappears.
    box->Get<BoxCollider2D>()->SetEnabled(false);
    box->Find("ItemBox")->SetActive(false);
    box->Find("Change")->SetActive(true);
    TimerHelper::SetTimer({this, [box] { Widgets::SetActive(box, false); }}, glitter);
  }

  List<Ref<GameObject>> m_boxes;
  List<int> m_items = List<int>::New();
  int m_first = none, m_cleared = 0;
  bool m_isTurning = false;
  double m_timer = 0;
};

const MiniGameView masterView(MiniGamesType::EquipMaster, "MiniGamesSys/EquipMasterGame",
                              &MakeMiniGame<EquipMasterSysUI>);

}  // namespace
