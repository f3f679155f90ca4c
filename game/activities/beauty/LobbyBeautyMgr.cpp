/*
 * Lets the player visit a beauty, shake the device and receive a gift. The server's heart message
 * makes the visit available; LobbyBeautyMgr then shows a shuffled gallery, and a click there opens
 * the single view. That view greets, listens for shakes and sends their count. The answer reaches
 * OnReward, which ends the availability and has the view show the gift or allow closing. The
 * manager owns both views, and they call back to it through plain pointers.
 */
#include "game/activities/beauty/LobbyBeautyMgr.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Material.h"
#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenRotation.h"
#include "engine/ui/UICamera.h"
#include "game/activities/beauty/LobbyBeautyDataMap.h"
#include "game/activities/common/RewardIcons.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/ShakeListener.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

Ref<LobbyBeautyDataMap> Beauties() {
  return VNLocalDataManager::GetInstance()->GetLocalDataMap<LobbyBeautyDataMap>();
}

// Cuts the fraction off and falls back for anything below 1: 2.7 gives 2, while 0.9 gives the
// other value.
int SecondsOf(const char* value, int otherwise) {
  int seconds = TruncateToInt(getGlobalVar(value));
  return seconds < 1 ? otherwise : seconds;
}

}  // namespace

// --- The gallery.

class LobbyBeautyListUI : public Shared {
 public:
  explicit LobbyBeautyListUI(LobbyBeautyMgr* owner)
      : m_root(PubMethod::OnScreen("LobbySys/LobbyBeautyList")) {
    AddBtnMsg(m_root, "Button_Back", {this, [=](Ref<GameObject>) { owner->CloseLobbyBeautyDialog(); }});
    auto beauties = m_root->Find("Beautys");
    // The place among the children is what OnSelectBeauty gets, so it must match the order of the
    // ids. It is captured by value, as the loop is over when a click comes.
    for (int i = 0; i < beauties->ChildCount(); ++i) {
      auto beauty = beauties->Child(i);
      AddBtnScaleAndColor(beauty);
      AddBtnMsg(beauty, {this, [=](Ref<GameObject>) { owner->OnSelectBeauty(i); }});
    }
  }
  void Destroy() { std::exchange(m_root, nullptr)->Destroy(); }

  void SetData(const List<Ref<LobbyBeautyData>>& visitors) {
    auto beauties = m_root->Find("Beautys");
    // Stops at the shorter of the two: places without a visitor stay as they are, and visitors
    // without a place are left out.
    for (int i = 0; i < std::min(visitors.Count(), beauties->ChildCount()); ++i) {
      auto parts = visitors[i]->beautyRes.Split("|");
      auto picture = beauties->Child(i)->Get<Sprite>();
      Widgets::SetText(picture->Owner(), "Label_Name", visitors[i]->name);
      // "a|b" takes sprite a from atlas b; without the "|" the picture keeps its atlas.
      if (parts.Count() > 1) picture->SetAtlas(PubMethod::GetAtlasByAtlasName(parts[1], false, false));
      picture->SetSpriteName(parts[0]);
    }
  }

 private:
  Ref<GameObject> m_root;
};

// --- One of them: she greets, then the shakes of some seconds count, then she gives something.

class LobbyBeautySingleUI : public Shared {
 public:
  explicit LobbyBeautySingleUI(LobbyBeautyMgr* owner)
      : m_owner(owner),
        m_root(PubMethod::OnScreen("LobbySys/LobbyBeautySingle")),
        m_reward(m_root->Find("Reward_Panel")->Find("RewardItemPrefab")),
        m_shakes(m_root->GetOrAdd<ShakeListener>()) {
    AddBtnMsg(m_root, "Texture_Bg", {this, [this](Ref<GameObject>) { OnBackground(); }});
    AddBtnMsg(m_root, "Button_Back", {this, [this](Ref<GameObject>) { Hide(); }});
    m_shakes->ShakeNotify = {this, &LobbyBeautySingleUI::OnFrame};
  }
  void Destroy() { std::exchange(m_root, nullptr)->Destroy(); }

  // The view is reused for the next beauty, so whatever ShowReward switched has to be set back
  // here. Shakes don't count until the greeting is over and the timer calls Listen.
  void Show(const Ref<LobbyBeautyData>& beauty) {
    constexpr float introduction = 4;
    m_beauty = beauty;
    m_isOver = false;
    m_root->SetActive(true);
    ShowPicture(beauty->beautyRes2);
    Say(beauty->beautySay);
    m_root->Find("Button_Back")->SetActive(true);
    m_root->Find("Reward_Panel")->SetActive(false);
    m_root->Find("Sprite_Tips")->SetActive(true);
    m_root->Find("Curtain")->SetActive(true);
    ShakeTips(false);
    Play(m_root, "FXU_LobbyBeautySingle_Anim");
    Play(Curtain(), "FXU_YaoYMod_Open");
    m_introduction = TimerHelper::SetTimer({this, &LobbyBeautySingleUI::Listen}, introduction);
  }

  void ShowReward(const Ref<PlayerReward>& reward, int times, int range) {
    // The count sent by this view decides, not the server's answer: without a counted shake she
    // keeps her first picture.
    if (m_counted < 1) {
      Say(m_beauty->beautyNoShakeSay);
      ShowPicture(m_beauty->beautyRes2);
    } else {
      auto replies = m_beauty->beautyShakeSay.Split("|");
      // Range counts from 1. With three replies, 2 and 3 pick the second and third; 1, and
      // anything out of range such as 0 or 4, gets the first.
      Say(replies[range >= 2 && range <= replies.Count() ? range - 1 : 0]);
      ShowPicture(m_beauty->beautyRes3);
    }
    m_reward.Show(PubMethod::GetItemNormalData(reward));
    m_root->Find("Sprite_Tips")->SetActive(false);
    m_root->Find("Curtain")->SetActive(false);
    m_root->Find("Button_Back")->SetActive(false);
    m_root->Find("Reward_Panel")->SetActive(true);
    m_root->Find("Crit")->SetActive(times > 1);
    // The number is part of the sprite's name, so 3 needs a sprite "vip_3".
    if (times > 1) GetComponentByName<Sprite>(m_root, "Sprite_CritNum")->SetSpriteName(Str("vip_", times));
    Play(Curtain(), "FXU_YaoYMod_Close");
    Play(m_root, "FXU_LobbyBeautySingle_Reward_Anim");
    UICamera::CancelClick();  // whoever still shakes her doesn't mean to leave
    m_isOver = true;
  }
  // For an answer without a gift: a click on the background may then close the view, though no
  // reward was shown.
  void AllowToClose() { m_isOver = true; }

 private:
  // Not the child called "Curtain", which Show and ShowReward switch on and off separately.
  Ref<GameObject> Curtain() const { return m_root->Find("FXU_YaoYMod"); }
  static void Play(const Ref<GameObject>& object, const char* clip) {
    object->Get<ClipPlayer>()->Stop();
    object->Get<ClipPlayer>()->Play(clip);
  }
  void Say(const Text& words) {
    auto label = GetComponentByName<Label>(m_root, "Label_Beauty");
    // Listen hides the label, so it has to be switched on again before she can reply.
    label->Owner()->SetActive(true);
    label->SetText(words);
  }
  void ShowPicture(const Text& name) {
    GetComponentByName<TextureWidget>(m_root, "Texture_Beauty")
        ->SetMaterial(VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(
            Str("LobbyBeautyDialog/", name)));
  }
  void ShakeTips(bool shakes) {
    // One of the two tweens runs at a time: rotation while shakes are awaited, position before
    // that.
    auto tips = m_root->Find("Sprite_Tips");
    tips->Get<TweenRotation>()->SetEnabled(shakes);
    tips->Get<TweenPosition>()->SetEnabled(!shakes);
  }

  void Listen() {
    // Clears the count of an earlier visit, which would otherwise be sent if nobody shakes this
    // time.
    m_counted = 0;
    m_shakes->StartListen(true);
    ShakeTips(true);
    m_root->Find("Label_Beauty")->SetActive(false);
  }

  // Decides frame by frame when to send. With the fallback times of 10, 3 and 5 seconds, no shake
  // by 10 sends 0. After a first shake at 4, those up to 7 count; from then on a pause of more
  // than 15 frames sends, and past 9 it is sent even if the shaking goes on. A shake at 8 neither
  // counts nor vibrates.
  void OnFrame(bool isShaken) {
    constexpr int pause = 15;  // frames
    float time = m_shakes->ListenTime();
    if (m_shakes->ShakeCount() == 0) {
      if (time >= static_cast<float>(m_wait)) Send();
      return;
    }
    if (isShaken) {
      // The later limits are measured from this moment, not from the start of listening.
      if (m_shakes->ShakeCount() == 1) m_first = time;
      if (time <= m_first + static_cast<float>(m_valid)) {
        m_counted = m_shakes->ShakeCount();
        Input::Vibrate();
      }
    }
    // Pauses within the counting time are ignored, so a player may rest and go on shaking.
    bool hasPaused = m_shakes->NoShakeCount() > pause && time > m_first + static_cast<float>(m_valid);
    if (hasPaused || time > m_first + static_cast<float>(m_total)) Send();
  }
  void Send() {
    // Listening has to end here: the limits in OnFrame stay exceeded, and another frame would send
    // the count again.
    m_shakes->ShopListen();
    VornCore::HandleGMCmd(Str("shakeReceiveReward ", m_counted));
  }

  void OnBackground() {
    // Both clips must have ended, so that an early click doesn't cut off the gift's appearance.
    bool plays = m_root->Get<ClipPlayer>()->IsPlaying("FXU_LobbyBeautySingle_Reward_Anim") ||
                 Curtain()->Get<ClipPlayer>()->IsPlaying("FXU_YaoYMod_Close");
    // The last step on purpose: closing makes the manager drop its Ref to this view, so its
    // members shouldn't be used afterwards.
    if (m_isOver && !plays) m_owner->CloseLobbyBeautyDialog();
  }
  void Hide() {
    // Otherwise the greeting's timer would start listening for a view that is already hidden.
    m_introduction.Stop();
    m_shakes->ShopListen();
    m_root->SetActive(false);
  }

  LobbyBeautyMgr* m_owner;
  // Declared before m_reward and m_shakes, which the constructor looks up in it; members are
  // initialised in this order.
  Ref<GameObject> m_root;
  RewardIcon m_reward;
  Ref<ShakeListener> m_shakes;
  Ref<LobbyBeautyData> m_beauty;
  Timer m_introduction;
  int m_counted = 0;  // shakes
  float m_first = 0;  // when the first of them came, since she began to wait
  bool m_isOver = false;
  // Seconds: for a first shake, and after it for more of them and for all.
  int m_wait = SecondsOf("GV_ShakeRewardWaitTime", 10), m_valid = SecondsOf("GV_ShakeRewardValidTime", 3),
      m_total = SecondsOf("GV_ShakeRewardTotalTime", 5);
};

// --- What the server tells.

LobbyBeautyMgr::LobbyBeautyMgr() {
  On(ServerEvents::handleShakeHeartAppear, &LobbyBeautyMgr::OnHeart);
  On(ServerEvents::handleGetShakeReward, &LobbyBeautyMgr::OnReward);
  // Without the table the array stays unset, and ShowLobbyBeautyDialog then does nothing.
  if (auto beauties = Beauties()) m_beautyIdArray = beauties->GetBeautyIds();
}

void LobbyBeautyMgr::Destroy() {
  DestroyRes();
  ServerListener::Destroy();
}

void LobbyBeautyMgr::RefreshActive(bool isActive) {
  m_isActive = isActive;
}
void LobbyBeautyMgr::OnHeart() {
  RefreshActive(true);
}
void LobbyBeautyMgr::OnReward(Ref<PlayerReward> reward, std::int32_t times, std::int32_t status,
                              std::int32_t range) {
  // Any answer ends the visit, even one without a gift. This comes before the check for the view,
  // so it also holds when the player has already closed it.
  RefreshActive(false);
  if (!m_single) return;
  if (status == BeautysGift::Given) return m_single->ShowReward(reward, times, range);
  Toast(1630);  // "The reward could not be taken"
  m_single->AllowToClose();
}

// --- What the player does.

void LobbyBeautyMgr::ShowLobbyBeautyDialog() {
  if (!m_beautyIdArray) return;
  for (int i = 0; i < m_beautyIdArray.Count(); ++i)
    std::swap(m_beautyIdArray[i], m_beautyIdArray[RandomInt(0, std::max(m_beautyIdArray.Count() - 1, 1))]);
  // Built after the shuffle and in the same order as the ids, so the place clicked in the gallery
  // is also the index into m_beautyIdArray.
  auto visitors = List<Ref<LobbyBeautyData>>::New();
  for (int id : m_beautyIdArray) visitors.Add(Beauties()->GetDataById(id));
  if (!m_list) m_list = New<LobbyBeautyListUI>(this);
  m_list->SetData(visitors);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}
void LobbyBeautyMgr::OnSelectBeauty(int index) {
  // The gallery may have more places than there are ids: with three ids, clicks on places 3 and 4
  // are ignored.
  if (index >= m_beautyIdArray.Count()) return;
  if (!m_single) m_single = New<LobbyBeautySingleUI>(this);
  m_single->Show(Beauties()->GetDataById(m_beautyIdArray[index]));
}

// Leaves both members empty, so it can be called repeatedly and the next visit builds new views.
void LobbyBeautyMgr::DestroyRes() {
  if (m_list) std::exchange(m_list, nullptr)->Destroy();
  if (m_single) std::exchange(m_single, nullptr)->Destroy();
}
void LobbyBeautyMgr::CloseLobbyBeautyDialog() {
  DestroyRes();
  RefreshActive(m_isActive);
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
