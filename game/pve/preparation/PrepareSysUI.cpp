/*
 * Fills the screen for a stage from PrepareSysUIData and passes button clicks on to PrepareSys.
 * The constructor finds and binds buttons, enemy boxes and drop boxes once; PrepareInfo can then
 * refill the same boxes for another stage. It sets texts and boxes first and fits the plates last,
 * because the fitting reads which boxes are active. Presses on enemies and drops are answered
 * here, from the data shown at that moment, with a tip that stays for a reading time after
 * release. Uninitiate ends it: the screen's objects are gone afterwards.
 */
#include "game/pve/preparation/PrepareSysUI.h"

#include "abi/ItemEnums.h"
#include "engine/draw/Painter.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "game/guide/Figures.h"
#include "game/native/config/ClientData.h"
#include "game/pve/preparation/EnemyInfoBox.h"
#include "game/pve/preparation/FieldDropInfoBox.h"
#include "game/pve/preparation/PrepareSys.h"
#include "game/pve/preparation/PrepareSysUIData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/Stars.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::Trigger;

namespace {

// The counts must match the numbered boxes of the screen. Enemies stand in ItemBoxInfo1 to
// ItemBoxInfo5, besides the first one or the boss, who has a box of his own; drops lie in
// ItemBoxInfo0 to ItemBoxInfo6. What a list holds beyond that gets no box.
constexpr int enemies = 5, drops = 7, stars = 3;
// Added to the x of the touched box to place its tip: an enemy box at 300 gets its tip at 120, a
// drop's tip keeps the x of its box.
constexpr float enemyTipsAside = -180, dropTipsAside = 0;

// The coloured light round the drawn hero is for the dark of a great skill; by day a line of ink goes round him.
std::vector<Pixel> Inked(Picture& hero) {
  constexpr int light = 7;  // so wide at most, in pixels
  const Pixel ink = Color::FromHex("0e1020");
  int width = hero.GetWidth(), height = hero.GetHeight();
  const std::vector<Pixel>& rows = hero.Rows();
  // The ink goes into a copy, so the hero's own picture keeps its colours.
  std::vector<Pixel> result = rows;
  auto isClear = [&](int x, int y) {
    // Points outside the picture don't count as clear, so a hero cut off by the border gets no
    // line along the cut. Alpha below 128 is clear, which takes in the faint part of the light.
    return x >= 0 && y >= 0 && x < width && y < height && rows[static_cast<std::size_t>(y * width + x)].a < 128;
  };
  for (int y = 0, i = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x, ++i) {
      Pixel& pixel = result[static_cast<std::size_t>(i)];
      if (pixel.a == 0) continue;
      bool isRim = isClear(x - light, y) || isClear(x + light, y) || isClear(x, y - light) ||
                   isClear(x, y + light) || isClear(x - light + 1, y - light + 1) ||
                   isClear(x + light - 1, y + light - 1) || isClear(x - light + 1, y + light - 1) ||
                   isClear(x + light - 1, y - light + 1);
      // Keeping the alpha leaves soft edges soft; only the colour changes.
      if (isRim) pixel = {ink.r, ink.g, ink.b, pixel.a};
    }
  }
  return result;
}

// They stand still, each in his own way: painted once, they cost nothing.
Ref<Picture> PaintTroop(const List<Text>& looks, bool hasBoss) {
  constexpr int width = 1240, height = 960;
  constexpr Vec3 ofBoss = {1.12f, 1.12f, 1.12f};
  constexpr struct {
    const char* state;
    float time;
  } poses[] = {{"Menace", 0.4f}, {"Stance", 0.3f}, {"Proud", 0.6f}, {"Triumph", 0.5f}, {"Idle", 0.8f}, {"Stance", 0.9f}};
  auto troop = PubMethod::GetInstanceGObyPath("PrewarSys/Troop", nullptr);
  // Place0 takes the first entry of looks, so a boss has to lead the list to be the one enlarged.
  if (hasBoss) troop->Find("Place0")->SetLocalScale(ofBoss);
  for (int i = 0; i < looks.Count(); ++i) {
    auto place = troop->Find(Str("Place", i));
    // Places are numbered without gaps; the first one missing ends the troop, and further looks
    // are not painted.
    if (!place) break;
    auto figure = PubMethod::GetInstanceGObyPath(PubMethod::GetRealModelRes(looks[i]), place);
    if (auto stance = figure->First<Animator>()) {
      // The pose goes by place and starts over after six, so a seventh figure would menace like
      // the first. Play alone would leave the figure at the start of the state; Advance takes it
      // to the chosen moment.
      stance->Play(poses[i % std::size(poses)].state);
      stance->Advance(poses[i % std::size(poses)].time);
    }
  }
  auto camera = troop->First<Camera>();
  camera->SetTargetTexture(New<Picture>(width, height));
  auto picture = New<Picture>(width, height);
  Painter::Paint(*camera->Draw(), *picture);
  // The models are needed until the camera has drawn them; from here on just the picture remains.
  troop->DestroyNow();
  return picture;
}

}  // namespace

PrepareSysUI::PrepareSysUI(Ref<GameObject> preWarSysGO, Ref<PrepareSys> callBack)
    : m_preWarSysGO(preWarSysGO), m_callBack(callBack) {
  BindButtons();
  BindEnemies();
  BindDrops();
  // Hidden until asked for: the two dialogs appear through their own Show methods.
  for (const char* hidden : {"PowerRestraintInfo", "PowerIntrDialog", "ChallegeCountDialog"})
    Show(hidden, false);
  // "From that level on battlefields won with three stars can..."
  Text sweeps = WithFigures(Lang(2341));
  // The same sentence serves two places: beside the sweeps while stars are lacking, and in the
  // note shown when sweeping isn't offered.
  Widgets::SetText(m_preWarSysGO->Find("CleanUpInfo"), "isCanClean_Label", sweeps);
  Widgets::SetText(m_preWarSysGO->Find("SweepsClosed"), "Label_Closed", sweeps);
}

void PrepareSysUI::BindButtons() {
  // Read once, when the screen is built; the click handlers keep these numbers for as long as it
  // lives.
  int some = TruncateToInt(GameClient::getGlobalVar("GV_NormalSceneMopTimes_1"));
  int most = TruncateToInt(GameClient::getGlobalVar("GV_NormalSceneMopTimes_2"));
  auto bind = [this](const char* button, auto call) { AddBtnMsg(m_preWarSysGO, button, {this, call}); };
  bind("Button_Close", [this] { m_callBack->BackToLastSys(); });
  bind("Button_BuyCount", [this] { m_callBack->ShowBuyCountDialog(true); });
  bind("Button_Fight", [this] { m_callBack->ChangeToFormationSys(); });
  bind("Button_CleanOut", [this] { m_callBack->CleanOut(1); });
  bind("Button_CleanOutTimes", [this, some] { m_callBack->CleanOut(some); });
  bind("Button_CleanOutMax", [this, most] { m_callBack->CleanOut(most); });
  bind("Button_shilikezhi", [this] { m_callBack->ShowPowerDialog(true); });
  bind("closeButton", [this] { m_callBack->ShowPowerDialog(false); });
  bind("bg_Sprite", [this] { m_callBack->ShowPowerDialog(false); });
  bind("OKButton", [this] { m_callBack->ResetChallegeSuccess(); });
}

void PrepareSysUI::BindEnemies() {
  auto panel = m_preWarSysGO->Find("EnemyInfo");
  m_cardTips = New<EnemyTipsBox>(panel->Find("CardTips"));
  auto bind = [&](Text name) {
    auto box = New<EnemyInfoBox>(panel->Find(name));
    // The box is asked for its enemy at the time of the press, so the binding holds when the next
    // stage refills it.
    BindTips(box->BoxGO(), [this, box] {
      m_cardTips->Show(box->FormationInfo, box->BoxGO()->LocalPosition().x + enemyTipsAside);
    });
    return box;
  };
  m_firstInfo = bind("ItemBoxInfo0");
  for (int i = 1; i <= enemies; ++i) m_enemyInfo.Add(bind(Str("ItemBoxInfo", i)));
  m_bossInfo = bind("ItemBoxInfo_Boss");
}

void PrepareSysUI::BindDrops() {
  auto panel = m_preWarSysGO->Find("RewardInfo");
  m_dropBox = New<FieldDropInfoBox>(panel->Find("DropTips"));
  for (int i = 0; i < drops; ++i) {
    auto box = panel->Find(Str("ItemBoxInfo", i));
    m_rewardInfo.Add(New<ItemNormalUI>(box));
    BindTips(box, [this, i, box] {
      // A box may have no drop in the present list, hence the check before its index is used.
      if (i < m_dropDataList.Count())
        m_dropBox->Show(m_dropDataList[i], box->LocalPosition().x + dropTipsAside);
    });
  }
}

void PrepareSysUI::BindTips(const Ref<GameObject>& box, std::function<void()> show) {
  auto press = [this, show] {
    m_touchedSince = Clock::UnscaledTime();
    // Enemies and drops have separate tips; without this, one could stay open beside the other.
    HideTips();
    show();
  };
  auto release = [this] { m_preWarSysGO->Get<Panel>()->StartTask({this, &PrepareSysUI::HideTipsWhenRead}); };
  AddBtnMsg(box, {this, press}, Trigger::OnPress);
  AddBtnMsg(box, {this, release}, Trigger::OnRelease);
}

Task PrepareSysUI::HideTipsWhenRead() {
  // The time of the press serves as its mark. Press at 10.0, release, press another at 11.0: the
  // first task wakes, finds 11.0 instead of 10.0 and leaves the newer tip open.
  double since = m_touchedSince;
  co_await TimeToRead(since);
  if (since == m_touchedSince) HideTips();
}

void PrepareSysUI::HideTips() {
  m_cardTips->Hide();
  m_dropBox->Hide();
}

void PrepareSysUI::Uninitiate() {
  // PrepareSys and this screen refer to each other; letting go here breaks the ring. Button
  // handlers go through m_callBack, so none may run after this.
  m_callBack = nullptr;
  m_preWarSysGO->DestroyNow();
}

void PrepareSysUI::Show(const char* part, bool show) {
  m_preWarSysGO->Find(part)->SetActive(show);
}

void PrepareSysUI::ShowFieldInfo(bool show) {
  Show("FieldInfo", show);
}
void PrepareSysUI::ShowPowerDialog(bool show) {
  Show("PowerIntrDialog", show);
}
void PrepareSysUI::ShowChallegeCountDialog(const ChallegeCountInfoData& data) {
  Show("ChallegeCountDialog", data.m_isShow);
  // To hide the dialog the flag is enough; the numbers are not read then.
  if (!data.m_isShow) return;
  // "Bought", "times today"
  Widgets::SetText(m_preWarSysGO, "today_count_Label", Str(Lang(2357), data.m_countNumber, Lang(2358)));
  Widgets::SetPrice(m_preWarSysGO, "gold_number_Label", GameClient::ECostType_Money, data.m_goldNumber);
}

void PrepareSysUI::PrepareInfo(Ref<PrepareSysUIData> data, bool isDouble) {
  SetSweeps(*data);
  Show("StarInfo", data->ShowStar);
  Show("EmptyBoxes", data->ShowStar);
  Show("TaleSweeps", !data->ShowStar);
  Show("SweepsClosed", !data->CanCleanOut);
  Widgets::SetSprite(m_preWarSysGO, "Sprite_Field", data->FieldPicture);
  ShowStars(m_preWarSysGO, data->StarCount);
  Widgets::SetText(m_preWarSysGO, "Label_LevelName", data->FieldName);
  constexpr int top = 280, below = 12;
  int above = data->ShowStar ? 80 : 56;  // a line tells how stars are won
  auto description = m_preWarSysGO->FindComponent<Label>("Label_Description");
  description->SetText(data->FieldDesc);
  Vec3 at = description->Owner()->LocalPosition();
  // The text starts below the title and, where stars can be won, below their line too: at 280 - 80
  // = 200, otherwise at 280 - 56 = 224.
  description->Owner()->SetLocalPosition({at.x, static_cast<float>(top - above), at.z});
  // Measured after the text is set, as the height follows from it: a description 100 high under
  // the star line gives 80 + 100 + 12 = 192.
  m_preWarSysGO->FindComponent<Sprite>("Sprite_TitleBg")->SetHeight(above + description->GetHeight() + below);
  Show("LastChallengeCost", data->ShowCostPanel);
  Widgets::SetText(m_preWarSysGO, "Label_LastChallengCount", data->ChallengeCount);
  Show("Button_BuyCount", data->ShowBuyBtn);
  Show("StrengthCost", data->PlayerPoint != 0);
  Widgets::SetText(m_preWarSysGO, "Label_Num", Str(data->PlayerPoint));
  SetEnemyInfo(data->FormationInfoList, data->FirstInfo);
  ShowOnField(data->FormationInfoList, data->FirstInfo);
  SetRewardInfo(data->DropDataList, isDouble);
  // Must follow SetEnemyInfo and SetRewardInfo, which decide the boxes that are active.
  FitPlates();
}

void PrepareSysUI::SetSweeps(const PrepareSysUIData& data) {
  // With two stars, say, the buttons for one and for several sweeps give way to the label that
  // tells the condition. The button for the most at once follows its own flag.
  bool hasAllStars = data.StarCount == stars;
  Show("CleanUpInfo", data.CanCleanOut);
  Show("Button_CleanOut", hasAllStars);
  Show("Button_CleanOutTimes", hasAllStars);
  Show("Button_CleanOutMax", data.CleanOutMax);
  Show("isCanClean_Label", !hasAllStars);
  for (const char* button : {"Button_CleanOut", "Button_CleanOutTimes", "Button_CleanOutMax"})
    LookUsable(m_preWarSysGO->Find(button), data.SweepsAreOpen, "Btn_Quiet");
  Widgets::SetText(m_preWarSysGO, "Label_FreeCleanCount", data.CleanItemCount);
  Widgets::SetText(m_preWarSysGO->Find("Button_CleanOutTimes"), "Label", data.CleanTimesContent);
}

void PrepareSysUI::SetEnemyInfo(const List<Ref<FormationInfo>>& list, const Ref<FormationInfo>& firstInfo) {
  // Both are cleared first, since the stage before may have used the other one.
  m_bossInfo->Hide();
  m_firstInfo->Hide();
  if (firstInfo) (firstInfo->m_boss ? m_bossInfo : m_firstInfo)->Show(firstInfo);
  for (int i = 0; i < m_enemyInfo.Count(); ++i) {
    if (i < list.Count()) {
      m_enemyInfo[i]->Show(list[i]);
    } else {
      m_enemyInfo[i]->Hide();
    }
  }
}

// The first is seen as he lets loose his great skill; who isn't drawn stands there, with his men beside him.
void PrepareSysUI::ShowOnField(const List<Ref<FormationInfo>>& others, const Ref<FormationInfo>& first) {
  auto looks = List<Text>::New();
  if (first) looks.Add(first->m_model);
  for (auto enemy : others) looks.Add(enemy->m_model);
  Text all = Join(looks, " ");
  // Painting a troop is costly, so a refill with the same models in the same order, as after
  // buying challenges, keeps the picture.
  if (std::exchange(m_onField, all) == all) return;
  auto drawn = first ? PubMethod::GetCutIn(first->m_model) : nullptr;
  Show("Texture_Lord", drawn != nullptr);
  Show("Texture_Troop", !drawn);
  auto show = [this](const char* where, const Ref<Picture>& picture) {
    m_preWarSysGO->FindComponent<TextureWidget>(where)->SetMainTexture(picture);
  };
  if (!drawn) return show("Texture_Troop", PaintTroop(looks, first && first->m_boss));
  auto inked = [drawn] { return Inked(*drawn); };  // once somebody looks, and other threads have read him
  show("Texture_Lord", New<Picture>(drawn->GetWidth(), drawn->GetHeight(), inked));
}

// Enemies and drops lie on plates only as wide as they need, so that whoever waits on the field is seen whole.
void PrepareSysUI::FitPlates() {
  constexpr float margin = 60;  // from the middle of the last one to its plate's edge
  constexpr float widest = 560;
  for (const char* name : {"EnemyInfo", "RewardInfo"}) {
    auto part = m_preWarSysGO->Find(name);
    float last = 0;
    for (auto box : part->Children()) {
      if (box->IsActive() && box->Name().StartsWith("ItemBoxInfo"))
        last = std::max(last, box->LocalPosition().x);
    }
    // Without an active box last stays 0, and the part vanishes with its title and plate.
    part->SetActive(last > 0);
    part->First<Sprite>()->SetWidth(static_cast<int>(last + margin));
    // Shrinks, never enlarges: a last box at 640 needs a plate of 700, scaled by 560 / 700 = 0.8;
    // one at 440 needs 500 and keeps its size.
    float scale = std::min(widest / (last + margin), 1.f);
    part->SetLocalScale({scale, scale, 1});
  }
}

void PrepareSysUI::SetRewardInfo(const List<Ref<DropTipsInfoData>>& list, bool isDouble) {
  // Kept for the tips: box i explains entry i of this list, so it must change together with the
  // icons.
  m_dropDataList = list;
  for (int i = 0; i < m_rewardInfo.Count(); ++i) {
    auto icon = m_rewardInfo[i];
    if (i >= list.Count()) {
      icon->Hide();
      continue;
    }
    icon->Show(list[i]->NormalData);
    icon->ShowDoubleTips(isDouble);
  }
}
