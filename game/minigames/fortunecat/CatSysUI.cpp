// The fortune cat: twice a day its counter spins and settles on the diamonds that one wins, and one wish is
// free. It answers every request with its whole record.
#include <array>

#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameResults.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names names{
    {"cat_led_0", "lantern"}, {"cat_led_1", "coin"}, {"cat_led_2", "gem"}, {"cat_led_3", "coin"}};

// The highest digit settles after 6.5 seconds, so a spin of 7.2 leaves the whole number standing
// for 0.7 seconds before the counts change. Anyone who adds a digit or slows the counter has to
// lengthen spinTime.
constexpr int buysADay = catTurnsADay, digits = 5, lamps = 36, looks = 4, slots = 3;
constexpr double lampStep = 0.8, lightStep = 0.1, spinTime = 7.2;

// Along the top, down the right side, back along the bottom and up.
Vec3 PlaceOfLamp(int lamp) {
  // The sides meet at the corners: 13 steps of 47.5 make 617.5, and 5 steps of 50 make 250. Lamp
  // 13 is the top right corner, 18 the bottom right, 31 the bottom left. Lamp 35 ends at -50, one
  // step below lamp 0.
  constexpr float across = 47.5f, down = 50, right = 617.5f, bottom = -250;
  auto steps = [&](int from) { return static_cast<float>(lamp - from); };
  if (lamp <= 13) return {across * steps(0), 0, 0};
  if (lamp <= 18) return {right, -down * steps(13), 0};
  if (lamp <= 31) return {right - across * steps(18), bottom, 0};
  return {0, bottom + down * steps(31), 0};
}

// Runs three animations from OnUpdate, each with a clock of its own: the lamps, which go on all
// the time, the counter after a turn, and the light after a wish. The server's answers start the
// last two, and the result is known before the animation begins.
class CatSysUI : public MiniGamesSysUIBase {
 public:
  CatSysUI(const Text& path, EventCall callBack) : MiniGamesSysUIBase(path, callBack) {
    using enum MiniGameEventType;
    Ref<GameObject> wishes = m_root->Find("indian");
    // The sprites are numbered from the left and m_digits from the units, so num0 becomes
    // m_digits[4] and num4 becomes m_digits[0].
    for (int i = 0; i < digits; ++i)
      m_digits[digits - 1 - i] = GetComponentByName<Sprite>(m_root, Str("num", i));
    for (int i = 0; i < lamps; ++i) {
      m_lamps[i] = GetComponentByName<Sprite>(m_root, Str("led", i));
      m_lamps[i]->Owner()->SetLocalPosition(PlaceOfLamp(i));
    }
    // The order has to match m_rewards, as one index serves the item, its light and its reward.
    const char* places[] = {"TopSprite", "RightSprite", "LeftSprite"};
    for (int i = 0; i < slots; ++i) {
      Ref<GameObject> place = wishes->Find(places[i]);
      m_items[i] = New<ItemNormalUI>(place->Find("item"));
      m_lights[i] = place->Find("FXU_RewardItemPrefab01");
      ShowTipsWhileHeld(m_items[i], m_root);
    }
    BindEvents({{"Button_Close", NormalBtnBack}, {"Button_buy", CatBuy}, {"Button", CatWant}});
    AddBtnMsg(m_root, "Button_unbuy", {this, [] { Toast(1933); }});  // "Twice a day only. Come back tomorrow"
    AddBtnMsg(m_root, "UnWish", {this, [] { Toast(1934); }});        // "One wish a day only"
    BindHelp(m_root, "Des", "TuHaoMao");
    ShowLight(-1);
    ShowLamps();
    ShowNumber(0);
  }

  void Enter(int, GameData) override {}  // its first answer fills it

  // Reads the record from the second value; an answer that is shorter or of another type is
  // ignored.
  void HandleFromServer(Values answer) override {
    if (answer.Count() < 2 || !answer[1].Is<Ref<tuhaoCatInfoAttr>>()) return;
    auto info = answer[1].As<Ref<tuhaoCatInfoAttr>>();
    switch (info->type) {
      case CatNews::State:
        return Show(info);
      case CatNews::Turned:
        // The new record is kept at once, but ShowCounts waits until Spin ends, so that the total
        // doesn't give away the win. The button stays disabled meanwhile, which keeps a second
        // turn from starting during the first.
        m_info = info;
        m_won = info->thisTimeDiamond;
        m_spin = 0;
        m_spinFrames = 0;
        return GetComponentByName<Button>(m_root, "Button_buy")->SetEnabled(false);
      case CatNews::Wished:
        return StartLight(*info);
    }
  }

  void OnUpdate() override {
    if (!m_root) return;
    if ((m_lampTime += Clock::Delta()) >= lampStep) {
      // Subtracting the step instead of setting 0 keeps the rest of the time, so the lamps don't
      // lag behind.
      m_lampTime -= lampStep;
      m_lampPhase = (m_lampPhase + 1) % looks;
      ShowLamps();
    }
    if (m_spin >= 0) Spin();
    if (!m_isFlash) return;
    // A slow frame makes up for several steps: 0.25 seconds give two and leave 0.05. m_isFlash is
    // tested again each time, because StepLight may end the run in between.
    for (m_lightTime += Clock::Delta(); m_isFlash && m_lightTime >= lightStep; m_lightTime -= lightStep)
      StepLight();
  }

 private:
  void Write(const char* label, int value) { Widgets::SetText(m_root, label, Str(value)); }

  void Show(const Ref<tuhaoCatInfoAttr>& info) {
    m_info = info;
    m_rewards = {info->firstReward, info->secondReward, info->thirdReward};
    for (int i = 0; i < slots; ++i) {
      m_items[i]->Show(PubMethod::GetItemNormalData(m_rewards[i]));
      m_items[i]->HideItemName();
    }
    Write("getMaxNum_label", info->todayMaxDiamonds);
    Write("getNextMaxNum_label", info->tommorrowMaxDiamonds);
    // A record that arrives during a spin must not wipe the turning digits.
    if (m_spin < 0) ShowNumber(0);
    ShowCounts();
    ShowWishes(info->wishTimes);
  }

  void ShowCounts() {
    int left = std::max(buysADay - m_info->todayCatTime, 0);
    Write("needNum_label", left);
    Write("haveNum_label", m_info->historicalDiamonds);
    m_root->Find("Button_buy")->SetActive(left > 0);
    m_root->Find("Button_unbuy")->SetActive(left == 0);
  }
  void ShowWishes(int made) {
    Widgets::SetText(m_root->Find("indian")->Find("center"), "num", Str(made));
    m_root->Find("Button")->SetActive(made < 1);
    m_root->Find("UnWish")->SetActive(made >= 1);
  }

  // Moves the pattern on by one lamp per phase. In phase 0 lamps 0 to 3 show looks 3, 2, 1, 0; in
  // phase 1 lamp 1 has the 3 that lamp 0 had. Adding lamps keeps the sum from going below 0, and
  // as 36 is a multiple of 4 the pattern closes without a seam.
  void ShowLamps() {
    for (int i = 0; i < lamps; ++i)
      m_lamps[i]->SetSpriteName(Str("cat_led_", (m_lampPhase + lamps - 1 - i) % looks));
  }

  // --- The counter: the units settle first, each further digit a second later.

  void ShowDigit(int place, int digit) { m_digits[place]->SetSpriteName(Str("cat_txt_", digit)); }
  // Fills up with zeros: 345 is shown as 00345.
  void ShowNumber(int number) {
    for (int i = 0; i < digits; ++i, number /= 10) ShowDigit(i, number % 10);
  }

  // Each digit goes through three stages. The units change every frame for 2 seconds, then on
  // every twentieth frame for half a second, and stand from 2.5 on; the tens stand from 3.5, the
  // highest from 6.5. The loop divides number for turning digits as well, so that each place gets
  // its own.
  void Spin() {
    constexpr int seldom = 20;  // frames
    constexpr double first = 2, slows = 0.5;
    m_spin += Clock::Delta();
    ++m_spinFrames;
    if (m_spin >= spinTime) {
      m_spin = -1;
      ShowNumber(m_won);
      GetComponentByName<Button>(m_root, "Button_buy")->SetEnabled(true);
      return ShowCounts();
    }
    int number = m_won;
    for (int i = 0; i < digits; ++i, number /= 10) {
      if (m_spin >= i + first + slows) {
        ShowDigit(i, number % 10);
      } else if (m_spin < i + first || m_spinFrames % seldom == 0) {
        ShowDigit(i, RandomInt(0, 10));
      }
    }
  }

  // --- The wish: a light runs round the three rewards, slows down, and stops on the one that is granted.

  void ShowLight(int slot) {
    // A slot of -1 matches none and puts out all three.
    for (int i = 0; i < slots; ++i) m_lights[i]->SetActive(i == slot);
  }

  void StartLight(const tuhaoCatInfoAttr& info) {
    constexpr int rounds = 4;
    m_reward = info.currReward;
    m_steps = m_waitUntil = m_shown = m_wait = 0;
    m_isFlash = true;
    m_root->Find("Button_Close")->SetActive(false);
    for (int i = 0; i < slots; ++i) {
      bool isGranted = m_rewards && m_rewards[i]->reward_id_ == m_reward->reward_id_ &&
                       m_rewards[i]->reward_type_ == m_reward->reward_type_;
      // Four full rounds are added to the slot, which leaves the remainder by 3 unchanged: the
      // third reward, slot 2, gives 14, and 14 % 3 is 2 again.
      if (isGranted) m_stop = i + slots * rounds;
    }
    ShowWishes(info.wishTimes);
  }

  // Runs fast until one round before m_stop, then waits a step longer after each move. With m_stop
  // at 14, steps 1 to 10 move the light every time; after that it moves at steps 11, 13, 16 and
  // 20, where m_shown reaches 14. Step 25 ends the run, so the light rests on the reward for half
  // a second before the dialog opens.
  void StepLight() {
    if (++m_steps <= m_waitUntil) return;
    if (m_steps < m_stop - slots) {
      ++m_shown;
      return ShowLight(m_steps % slots);
    }
    m_waitUntil = m_steps + ++m_wait;
    if (m_shown < m_stop) return ShowLight(++m_shown % slots);
    m_isFlash = false;
    m_root->Find("Button_Close")->SetActive(true);
    ShowLight(-1);
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog({m_reward}, false);
  }

  std::array<Ref<Sprite>, digits> m_digits;  // the units first
  std::array<Ref<Sprite>, lamps> m_lamps;
  std::array<Ref<ItemNormalUI>, slots> m_items;
  std::array<Ref<GameObject>, slots> m_lights;
  Ref<tuhaoCatInfoAttr> m_info;
  List<Ref<PlayerReward>> m_rewards;  // to wish for
  int m_won = 0;                      // diamonds, by the last turn

  double m_lampTime = 0, m_lightTime = 0;
  int m_lampPhase = 0;
  double m_spin = -1;  // seconds since the counter began to spin; below 0: it doesn't
  int m_spinFrames = 0;

  bool m_isFlash = false;
  Ref<PlayerReward> m_reward;
  // m_steps counts ticks of lightStep and m_shown the moves of the light; they part once it slows
  // down. m_stop is compared with both.
  int m_steps = 0, m_waitUntil = 0, m_shown = 0, m_wait = 0, m_stop = 0;
};

const MiniGameView view(MiniGamesType::Cat, "CatSys/CatPanel", &MakeMiniGame<CatSysUI>);

}  // namespace
