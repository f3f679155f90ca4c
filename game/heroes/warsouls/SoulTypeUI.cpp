/*
 * Builds the war souls' page and keeps it in step with the chosen soul and tab. Each change of
 * choice goes through Turn, which starts a new visit, cuts off what was still being shown and
 * fills the page again. Fill redraws all that depends on the choice and then the red points.
 * Requests from the info panel leave through m_click with the soul's id put in front, and the
 * effect methods are called from outside as results come in. A separate sheet, opened and closed
 * with its own clips, lists what all souls give together.
 */
#include "game/heroes/warsouls/SoulTypeUI.h"

#include <numbers>

#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/WarSoulBag.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names soulNames{
    {"awaken_1", "star"},      {"awaken_1_0", "line"},      {"awaken_2", "star"},
    {"awaken_2_0", "line"},    {"awaken_3", "star"},        {"awaken_3_0", "line"},
    {"awaken_4", "star"},      {"awaken_4_0", "line"},      {"awaken_5", "star"},
    {"awaken_5_0", "line"},    {"awaken_6", "star"},        {"awaken_6_0", "line"},
    {"awaken_0", "star_gray"}, {"awaken_0_0", "line_gray"}, {"xingxinghui", "star_gray"},
    {"txt_0", "num_0"},        {"txt_1", "num_1"},          {"txt_2", "num_2"},
    {"txt_3", "num_3"},        {"txt_4", "num_4"},          {"txt_5", "num_5"},
    {"txt_6", "num_6"},        {"txt_7", "num_7"},          {"txt_8", "num_8"},
    {"txt_9", "num_9"},        {"txt_10", "num_10"},        {"txt_11", "num_11"},
    {"spirit_gem_1", "fire"},  {"spirit_gem_2", "fire"},    {"spirit_gem_3", "fire"},
    {"spirit_gem_4", "fire"},  {"spirit_gem_5", "fire"},    {"spirit_gem_6", "fire"}};

constexpr std::pair<const char*, EWarSoulAttriType> tabs[] = {
    {"Button_Intensify", EWarSoulAttriType_Strengthen},
    {"Button_UpStar", EWarSoulAttriType_StarUp},
    {"Button_Awaken", EWarSoulAttriType_Awaken}};
// What shines behind and over each soul's picture.
constexpr const char* effects[] = {"ZuLong", "YuanFeng", "QiLin", "BaiHu", "XuanWu", "BaiZe"};
const char* EffectOf(int id) {
  // The last three digits of the id pick the effect, held within 1 to 6: 1003 gives the third,
  // QiLin, and 1009 would give the last, BaiZe, instead of reading past the array.
  return effects[std::clamp(id % 1000, 1, static_cast<int>(std::size(effects))) - 1];
}

constexpr int shownPower = 6;  // all six heroes of a line-up gain

// Lines lead from each point to the next.
void Connect(const Ref<Sprite>& line, Vec3 from, Vec3 to) {
  // The line is put halfway, turned to the angle of the way and made as wide as the way is long.
  // From (0, 0) to (30, 40) it sits at (15, 20), turned by about 53 degrees, 50 wide.
  Vec3 way = to - from;
  line->Owner()->SetLocalPosition((from + to) * 0.5f);
  line->Owner()->SetLocalEuler({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
  line->SetWidth(static_cast<int>(std::hypot(way.x, way.y)));
}

// Stars and the lines between them, as many lit as the soul was awakened; a new one flares up.
void ShowConstellation(const Ref<GameObject>& group, int id, int level, bool isNew) {
  // Children with "Line" in their name are lines, all others are points, and both keep the order
  // they have in the group. That order decides which point lights up next, so it must not be
  // changed carelessly in the prefab.
  auto points = List<Ref<Sprite>>::New(), lines = List<Ref<Sprite>>::New();
  for (auto part : group->Children())
    (part->Name().Contains("Line") ? lines : points).Add(part->Get<Sprite>());
  for (int i = 0; i < points.Count(); ++i) {
    // Number 0 stands for the unlit picture.
    points[i]->SetSpriteName(Str("awaken_", i < level ? id % 1000 : 0));
  }
  for (int i = 0; i < lines.Count(); ++i) {
    lines[i]->SetSpriteName(Str("awaken_", i < level - 1 ? id % 1000 : 0, "_0"));
    Connect(lines[i], points[i]->Owner()->LocalPosition(), points[i + 1]->Owner()->LocalPosition());
  }
  // The newest point is at level - 1, so levels outside 1 to the number of points have nothing to
  // flare up.
  if (!isNew || level < 1 || level > points.Count()) return;
  constexpr float shines = 2;
  auto shine = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_SoulType_Light_Activation",
                                              points[level - 1]->Owner());
  if (shine) shine->DestroyAfter(shines);
}

}  // namespace

SoulTypeUI::SoulTypeUI(Ref<GameObject> parent, Click click)
    : UIBase("PlayerSys/SoulSys/SoulSysPanel", parent), m_click(click) {
  // The soul is read when the click comes, not now, so one callback serves whichever soul is
  // chosen later.
  auto forward = [this](Type step, int times, bool isCertain) { m_click(m_curType, step, times, isCertain); };
  m_infoShowUI = New<SoulInfoShowUI>(m_root, SoulInfoCommonalityPanel::Click(this, forward));
  m_imageStar = New<Star>(m_root->Find("SoulTypePanel"));
  for (auto [name, tab] : tabs) {
    // The tab is copied into the handler, which outlives this loop.
    AddBtnMsg(m_root, name, {this, [this, tab = tab](Ref<GameObject>) { ChooseTab(tab); }});
  }
  AddBtnMsg(m_root, "Button_3", {this, &SoulTypeUI::OpenAttributes});
  AddBtnMsg(m_root, "Button_Introduce", {this, &SoulTypeUI::OnHelp});
  AddBtnMsg(m_root->Find("ResonancePanel"), "Sprite_BlackBg", {this, &SoulTypeUI::CloseAttributes});
  // Fill goes through m_souls, so the list is made before Fill is handed to Follow.
  AddSouls();
  Follow(m_root, {this, &SoulTypeUI::Fill});
  m_infoShowUI->GetOperation()->playStarUp();
}

void SoulTypeUI::Fill() {
  RefreshTypePanelShow();
  SetRed();
}

void SoulTypeUI::Destroy() {
  // Both calls need the info panel, so they come before the base class takes the page down.
  m_infoShowUI->GetOperation()->EndCounting();
  m_infoShowUI->ShadeActive(false);
  UIBase::Destroy();
}

void SoulTypeUI::AddSouls() {
  auto grid = m_root->Find("Souls");
  for (auto row : getWarSoulActiveAll()) {
    auto cell = PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/SoulSys_Panel_ItemBox", grid);
    auto item = New<SoulItem>(cell);
    item->SetData(row);
    m_souls.Add(item);
    // Each cell keeps its own copy of the id, so a click does not depend on the cell's place in
    // the list.
    AddBtnMsg(cell, {this, [this, id = row->id_](Ref<GameObject>) { ChooseSoul(id); }});
  }
  grid->Get<Grid>()->Reposition();
}

// Whatever a result was still showing belongs to what was looked at before.
void SoulTypeUI::Turn() {
  // Raised first: whatever SoulSys::After still has waiting now belongs to an earlier visit and is
  // dropped. The count is ended before Fill, or its next step would write the old soul's level
  // over the new one's.
  ++m_visit;
  m_infoShowUI->GetOperation()->EndCounting();
  m_infoShowUI->ShadeActive(false);
  Fill();
  m_infoShowUI->GetOperation()->playStarUp();
}

void SoulTypeUI::ChooseSoul(int id) {
  // A click on the soul already chosen must not cut short a result that is being shown.
  if (m_curType == id) return;
  m_curType = id;
  Turn();
}

void SoulTypeUI::ChooseTab(Type tab) {
  if (m_curAttriType != tab) {
    m_curAttriType = tab;
    Turn();
  }
  // The guide moves on even if this tab was open already, as the click itself is what counts.
  GuideSys::ExcuteNextGuide();
}

// --- All that depends on the chosen soul.

void SoulTypeUI::RefreshTypePanelShow() {
  if (!m_root) return;
  for (auto item : m_souls) {
    // Called at each refresh; SetOwned itself decides whether the lock may go yet.
    if (SoulDataHelp::SoulOf(item->GetId())) item->SetOwned();
    item->SetChosen(item->GetId() == m_curType);
  }
  bool isOwned = static_cast<bool>(SoulDataHelp::SoulOf(m_curType));
  ShowStars(isOwned);
  m_infoShowUI->ChangeSoul(m_curType, m_curAttriType, isOwned);
  m_root->Find("OperationGo")->SetActive(isOwned);
  for (auto [name, tab] : tabs) m_root->Find(name)->Find("Selected")->SetActive(tab == m_curAttriType);
  ShowImage(isOwned);
}

void SoulTypeUI::ShowStars(bool isOwned) {
  bool isShown = isOwned && m_curAttriType == EWarSoulAttriType_Awaken;
  Widgets::Show(m_root, "Constellation", isShown);
  // From here on the soul is owned, which the lookup below relies on.
  if (!isShown) return;
  auto row = getWarSoulAwaken(m_curType, SoulDataHelp::SoulOf(m_curType)->awaken_level_);
  int level = row ? row->display_level_ : 0;
  // What was lit is remembered each time the stars are shown, and a point flares up only if the
  // same soul has gained since. From soul 1001 at 2 points to 1001 at 3, the third flares; coming
  // from soul 1002, nothing does.
  auto [soul, before] = std::exchange(m_lit, {m_curType, level});
  ShowConstellation(m_root->Find("Constellation"), m_curType, level, soul == m_curType && level > before);
}

void SoulTypeUI::ShowImage(bool isOwned) {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  auto picture = resources->GetResourceByPath<Material>(Str("SoulSys/avatar_boss_", m_curType % 1000));
  m_root->FindComponent<TextureWidget>("SoulIcon")->SetMaterial(picture);
  m_root->Find("Sprite_Rank")->SetActive(isOwned);
  m_root->Find("Label_Level")->SetActive(isOwned);
  // The worth for one hero is multiplied by six: 250 is shown as 1500.
  GetComponentByName<UISpriteLabel>(m_root, "FightValue")
      ->SetText(Str(shownPower * getWarSoulAbility(m_curType)));
  auto row = getWarSoulActive(m_curType);
  Widgets::SetText(m_root, "Label_SoulName", row ? row->name_ : Text(""));
  m_imageStar->SetActive(isOwned);
  int aura = isOwned ? m_curType : 0;
  // The aura is rebuilt only when it changes, with 0 meaning none. Otherwise each refresh would
  // start the effect afresh.
  if (std::exchange(m_aura, aura) != aura) {
    m_root->Find("SoulAura")->DestroyChildren();
    if (isOwned)
      PubMethod::GetInstanceGObyPath(Str("ParticleUIPrefab/FXU_SoulIcon_", EffectOf(m_curType)),
                                     m_root->Find("SoulAura"));
  }
  // The rest reads the player's own record of the soul, which one still asleep does not have.
  if (!isOwned) return;
  auto soul = SoulDataHelp::SoulOf(m_curType);
  // The stored levels are keys into the tables, and what is shown comes from the row found there.
  // If there is no row, 0 is shown.
  auto awaken = getWarSoulAwaken(m_curType, soul->awaken_level_);
  GetComponentByName<Sprite>(m_root, "Sprite_Rank")
      ->SetSpriteName(Str("txt_", awaken ? awaken->display_level_ : 0));
  auto strengthen = getWarSoulStrengthen(m_curType, soul->strengthen_level_);
  SetLevChange(strengthen ? strengthen->display_level_ : 0);
  auto star = getWarSoulStar(m_curType, soul->star_level_);
  m_imageStar->SetStarCount(m_curType, star ? star->rank_ : 0, star ? star->star_ : 0);
}

static Text LevelText(int level) {
  constexpr int text = 2300;
  return Lang(text, {level});
}
void SoulTypeUI::SetLevChange(int level) {
  Widgets::SetText(m_root, "Label_Level", LevelText(level));
}
void SoulTypeUI::CountLevel(int level) {
  // Coloured while the count runs; the next refresh writes the plain text through SetLevChange.
  Widgets::SetText(m_root, "Label_Level", Str("[9cf08c]", LevelText(level), "[-]"));
}

void SoulTypeUI::SetRed() {
  if (!m_root) return;
  for (auto [name, tab] : tabs) {
    // The star tab gets no red point of its own from this loop.
    if (tab == EWarSoulAttriType_StarUp) continue;
    auto step = SoulDataHelp::GetSoulDataByType(tab, m_curType, false, -1);
    bool isUp = false;
    step->GetCurTypeData(isUp);
    // A tab is marked only if the soul is owned, GetCurTypeData has set isUp, and the step can be
    // paid for.
    m_root->Find(name)
        ->Find("Sprite_Red")
        ->SetActive(SoulDataHelp::SoulOf(m_curType) && isUp && step->IsAffordable());
  }
  Map<int, bool> souls, actives;
  bool isRed = false;
  SoulDataHelp::GetRedPointState(souls, actives, isRed);
  for (auto item : m_souls) {
    int id = item->GetId();
    if (souls.Contains(id) || actives.Contains(id)) {
      // The map of souls goes before that of actives. An item found in neither keeps the mark it
      // had.
      item->SetRedPoint(souls.Contains(id) ? souls[id] : actives[id]);
    }
  }
}

// --- Effects.

void SoulTypeUI::PlayUnLock(int id) {
  if (auto item = m_souls.Find([=](auto& item) { return item->GetId() == id; })) item->UnLock();
}

void SoulTypeUI::ShowEffect(const char* effect, float seconds) {
  if (!m_root) return;
  auto shine = PubMethod::GetInstanceGObyPath(effect, m_root->Find("SoulIcon"));
  if (shine) shine->DestroyAfter(seconds);
}
void SoulTypeUI::PlayImageEffect(int id) {
  // The text is a temporary that lives until the call returns, so ShowEffect must not keep the
  // pointer for later.
  ShowEffect(Str("ParticleUIPrefab/FXU_QH_", EffectOf(id)).CStr(), 2);
}
void SoulTypeUI::PlayBreackFxu() {
  ShowEffect("ParticleUIPrefab/FXU_Breach", 1.5f);
}

void SoulTypeUI::ShowBreak() {
  if (m_root) m_root->Get<ClipPlayer>()->CrossFade("FXU_SoulSysPanel");
}

void SoulTypeUI::PlayStrengthenFxu(int cnt, float frequency, Callback<> overCall, bool isAwaken) {
  // The panel does the counting, but the level label is on this page, hence CountLevel goes along
  // as the callback.
  m_infoShowUI->GetOperation()->PlayStrengthenFxu(cnt, frequency, overCall, isAwaken,
                                                  {this, &SoulTypeUI::CountLevel});
}

// --- What all souls give together.

void SoulTypeUI::OpenAttributes(Ref<GameObject>) {
  // If the sheet is just closing, its timer would otherwise hide it again after it was reopened.
  m_closing.Stop();
  auto sheet = m_root->Find("ResonancePanel");
  sheet->SetActive(true);
  sheet->Get<ClipPlayer>()->Play("FXU_Open");
  auto table = sheet->Find("Table"), resonances = sheet->Find("Resonances");
  table->DestroyChildren();
  int shown = 0;
  auto all = SoulDataHelp::GetResonanceDataByType(EWarSoulAttriType_Max, false);
  for (auto gain : all->m_datas) {
    // The index grows only for gains that are shown, so skipped ones, of no value or no name,
    // leave no holes in the pairs.
    if (gain->attri_value_ && !getPropName(gain->attri_index_).IsEmpty()) AddAttribute(table, shown++, *gain);
  }
  resonances->DestroyChildren();
  AddResonance(resonances, EWarSoulAttriType_StrengthenResonance);
  AddResonance(resonances, EWarSoulAttriType_StarUpResonance);
  for (auto grid : {table, resonances}) grid->Get<Grid>()->Reposition();
}

// Two in a line.
void SoulTypeUI::AddAttribute(const Ref<GameObject>& table, int index, const SAttriPair& gain) {
  // An even index starts a new line and an odd one joins the last line, so five gains fill three
  // lines. This holds only if the indices come one by one from 0 into an emptied table.
  auto line = index % 2 ? table->Child(table->ChildCount() - 1)
                        : PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/AttriBig", table);
  // Every second line has a background: indices 0 and 1 have it, 2 and 3 do not, 4 and 5 do again.
  Widgets::Show(line, "Sprite_BG", index / 2 % 2 == 0);
  auto item = PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/AttriItem", line->Find("Grid"));
  Text name = getPropName(gain.attri_index_);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  // Either the map or the entry may be missing; the icon's name is then empty.
  auto icon = icons ? icons->GetPropIconData(name) : nullptr;
  Widgets::SetSprite(item, "Sprite", icon ? icon->m_icon : Text(""));
  Widgets::SetText(item, "Name", LanguageMap::Named(name));
  Widgets::SetText(item, "Value", Str(gain.attri_value_));
  line->FindComponent<Grid>("Grid")->Reposition();
}

static Text Listed(const List<Ref<SAttriPair>>& gains) {
  // Each gain brings its own wide space in front. No gains thus give an empty text, and a heading
  // can be put directly before the list.
  Text all = "";
  for (auto gain : gains)
    all = Str(all, "　", LanguageMap::Named(getPropName(gain->attri_index_)), "+", gain->attri_value_);
  return all;
}

void SoulTypeUI::AddResonance(const Ref<GameObject>& table, Type type) {
  auto data = SoulDataHelp::GetResonanceDataByType(type, false);
  auto item = PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/ResonanceItem", table);
  Widgets::SetText(item, "Label_Level", data->m_curLev);
  Widgets::SetText(item, "Label_Now", Listed(data->m_datas));
  Widgets::SetText(item, "Label_Des", data->m_des);
  // With no further stage the heading is left out too, instead of standing alone.
  Widgets::SetText(item, "Label_Next",
                   data->m_nextDatas.Count() ? Str("次の共鳴", Listed(data->m_nextDatas)) : Text(""));
}

void SoulTypeUI::CloseAttributes(Ref<GameObject>) {
  constexpr const char* closing = "FXU_Close";
  auto sheet = m_root->Find("ResonancePanel");
  auto clips = sheet->Get<ClipPlayer>();
  clips->CrossFade(closing);
  // The sheet stays active until the closing clip has played, or the clip would not be seen. The
  // timer is kept so that OpenAttributes can stop it.
  m_closing =
      TimerHelper::SetTimer({sheet.Get(), [=] { sheet->SetActive(false); }}, clips->GetLength(closing));
}

void SoulTypeUI::OnHelp(Ref<GameObject>) {
  NPCWordInstructionDialog::GetInstance()->ShowExplain("soul", nullptr);
}
