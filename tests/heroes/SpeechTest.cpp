// What heroes say, and how often.
#include "engine/audio/AudioSource.h"
#include "game/config/VNLocalDataManager.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/model/CardBag.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

constexpr int guanYu = 1102, zhouTai = 1204;

class Speech : public Play {
 protected:
  Speech() { Do("hero 1102 level 1"); }
  // What he says now, if he does.
  ::Text Grow(int hero) {
    // The answer is read from what is being said after the call. A hero who is refused therefore
    // yields the words of whoever still speaks, or an empty text in silence.
    HeroSoundMgr::Yo(hero, false);
    return Said();
  }
  // GetSaid() is null while nobody speaks; the empty text lets tests compare without checking for
  // that.
  static ::Text Said() { return HeroSoundMgr::GetSaid() ? HeroSoundMgr::GetSaid()->text : ::Text(""); }
  static bool IsHeard(const char* recording) {
    // The recording's object may not exist at all, which counts as unheard just like a source that
    // has stopped.
    Ref<GameObject> voice = VornCore::GetInstance()->GetAudioMgr()->AudioRootObj()->Find(recording);
    return voice && voice->Get<AudioSource>()->IsPlaying();
  }
};

TEST_F(Speech, IsOfOneAtATimeAndNeverTheSameTwice) {
  ::Text first = Grow(guanYu);
  ASSERT_FALSE(first.IsEmpty());
  EXPECT_EQ(Grow(zhouTai), first);
  Wait(10);
  EXPECT_EQ(Said(), "");
  EXPECT_EQ(Grow(guanYu), "");     // elsewhere than on his page nobody talks all the time
  HeroSoundMgr::Yo(guanYu, true);  // as a window that only shows words
  // Ten seconds after his first words he was refused; now, after thirty, he speaks again, and the
  // call above has not cost him his turn.
  Wait(20);
  ::Text second = Grow(guanYu);
  EXPECT_FALSE(second.IsEmpty());
  EXPECT_NE(second, first);
  Wait(60);
  EXPECT_EQ(Grow(guanYu), "");  // he has said all that he has to say
  // With the 60 seconds before, 300 have passed since his second line, and the first one comes
  // round again.
  Wait(240);
  EXPECT_EQ(Grow(guanYu), first);
}

TEST_F(Speech, AnswersATouchOnHisPage) {
  PubMethod::ChangeSys(New<CardInfoSysPara>(true, guanYu, static_cast<int>(CardInfoSysType::Prop)));
  When([&] { return Shown("CardInfoLeftPanel"); });
  EXPECT_NE(Grow(guanYu), "");
  Wait(10);
  EXPECT_EQ(Grow(guanYu), "");
  // He has just kept silent when asked, so the words compared next must come from the touch.
  Tap("CardInfoLeftPanel/RenderTexture");
  EXPECT_EQ(Text("Label_HeroWords"), Said());
  Tap("Button_Right");
  EXPECT_FALSE(Shown("Label_HeroWords"));
}

TEST_F(Speech, OfWhoJoinsIsHeardAsSoonAsHeIsSeen) {
  // Somebody has to be talking already, or the silence checked inside show() would tell nothing
  // about the dialog cutting him off.
  Grow(zhouTai);
  auto card = core->card_bag_->getGameCard(guanYu);
  auto show = [&](int fragments) {
    CardShowDialog::GetInstance()->Show(card, {CardShowDialog::GetInstance().Get(), [] {}}, fragments, true);
    EXPECT_EQ(Said(), "");
    Wait(1.6);
  };
  show(0);
  EXPECT_TRUE(IsHeard("HeroVoice/Guanyu_3"));
  Wait(2.1);
  Tap("ShowHeroDialog/Btn_CloseBg");
  EXPECT_EQ(Said(), "");
  show(10);  // he was there already, and speaks before his words are read
  Wait(1.5);
  EXPECT_EQ(Said(), Text("ShowHeroDialog/Label_Word"));
  // Label and speech could agree on this line too, so it is ruled out separately for a hero who
  // was there before.
  EXPECT_NE(Text("ShowHeroDialog/Label_Word"), "関雲長だ。義のあるところに、この刃はある。");
}

TEST_F(Speech, IsReadWhereNobodyRecordedIt) {
  // The first string names the columns, the second is a row whose words exist but whose recording
  // does not.
  VNLocalDataManager::GetLocalDataMap<HeroSoundDataMap>()->SetMapCsv(
      {"resName,sound,text", "Wenyang,HeroVoice/Wenyang_1,父の仇を討つ。"});
  HeroSoundMgr::Yo("Wenyang", false);
  EXPECT_EQ(Said(), "父の仇を討つ。");
  EXPECT_FALSE(IsHeard("HeroVoice/Wenyang_1"));
  // Words without a recording still have to end by themselves.
  Wait(5);
  EXPECT_EQ(Said(), "");
}

}  // namespace
