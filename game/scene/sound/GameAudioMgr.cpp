/*
 * Plays effects and one music at a time from sources that hang under a listener kept over scenes.
 * Sound events arrive at HandleMessage and go on to the method for their switch. Effects get a
 * source on first use, kept by type or by path; the music has a single object that is renamed
 * after what it plays, while a repeating timer fades the old clip out and the new one in. Effects
 * and music have separate roots, so the settings can switch them apart.
 */
#include "game/scene/sound/GameAudioMgr.h"

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/ui/pubmethod/Looks.h"

namespace {

// A tick each 0.1 seconds changes the volume by 0.08, so a music at full volume needs 13 ticks,
// about 1.3 seconds, to go and as long to come.
constexpr float fadeSeconds = 0.1f, fadeStep = 0.08f;

// The defaults fit a short effect: played once, at full volume. What should go on until it is
// closed has to say so.
struct AudioInfo {
  const char* clip;
  bool loop = false;
  float volume = 1;
};

using Sounds = Map<AudioType, AudioInfo>;

const Sounds& Effects() {
  // Being in this table makes a type an effect, being in the next one makes it music; a type in
  // neither isn't played by PlaySound.
  static const Sounds effects = {{AudioType::BtnClick, {"Sound_Btn_Click"}},
                                 {AudioType::TabChange, {"Sound_TabChange"}},
                                 {AudioType::BtnClickFailed, {"Sound_Btn_ClickFailed"}},
                                 {AudioType::FightWin, {"Sound_FightWin"}},
                                 {AudioType::FightLose, {"Sound_FightLose"}},
                                 {AudioType::LevelUp, {"Sound_Level_Up"}},
                                 {AudioType::DressUpDefault, {"Sound_DressUp_Default"}},
                                 {AudioType::SkillUp, {"Sound_SkillUp"}},
                                 {AudioType::Wing_Default, {"Sound_Wing_Default"}},
                                 {AudioType::Horse_Default, {"Sound_Horse_Default"}},
                                 {AudioType::SkillWait, {"Sound_SkillWait", true}},
                                 {AudioType::CardShow, {"Sound_CardShow"}},
                                 {AudioType::CostDefault, {"Sound_Cost_Default"}},
                                 {AudioType::CostMoney, {"Sound_Cost_Money"}},
                                 {AudioType::GetReward, {"Sound_GetReward"}},
                                 {AudioType::GoForFight, {"Sound_GoForFight"}},
                                 {AudioType::UIDragFinish, {"Sound_UIDragFinish"}},
                                 {AudioType::JobDone, {"Sound_JobDone"}},
                                 {AudioType::Strengthen_Succ, {"Sound_Strengthen_Succ"}},
                                 {AudioType::Strengthen_Fail, {"Sound_Strengthen_Fail"}},
                                 {AudioType::LotteryCard_Op, {"Sound_LotteryCard_Op"}},
                                 {AudioType::LotteryCard_End, {"Sound_LotteryCard_End"}},
                                 {AudioType::LotteryCard_Fall, {"Sound_LotteryCard_Fall"}},
                                 {AudioType::UIPress, {"Sound_UIPress"}},
                                 {AudioType::Card_LevelUp, {"Sound_Card_LevelUp"}},
                                 {AudioType::Card_RankUp, {"Sound_Card_RankUp"}},
                                 {AudioType::Card_StarUp, {"Sound_Card_StarUp"}},
                                 {AudioType::Card_GetExp, {"Sound_Card_GetExp"}},
                                 {AudioType::Player_StarUp, {"Sound_Player_StarUp"}},
                                 {AudioType::Player_Star, {"Sound_Player_Star"}},
                                 {AudioType::EquipComposite, {"Sound_EquipComposite"}},
                                 {AudioType::Sound_Drum, {"Sound_Drum"}},
                                 {AudioType::Sound_RichRun, {"Sound_RichRun", true}},
                                 {AudioType::Sound_LuckyCat, {"Sound_MoneyCat"}},
                                 {AudioType::Sound_FeteStart, {"Sound_Sacrifice"}},
                                 {AudioType::Sound_Shake, {"Sound_Shake"}}};
  return effects;
}

const Sounds& Musics() {
  // BarbarianbreakOutBG and ExpeditionBG share a clip. PlayMusic compares clips and not types, so
  // going from one to the other doesn't begin the music anew.
  static const Sounds musics = {{AudioType::LoginBG, {"LoginBG", true}},
                                {AudioType::LobbyBG, {"LobbyBG", true}},
                                {AudioType::FightBG, {"FightBG", true, 0.6f}},
                                {AudioType::CreateRoleBG, {"CreateRoleBG", true}},
                                {AudioType::RewardArmyBG, {"RewardArmyBG", true}},
                                {AudioType::MineBG, {"MineBG", true}},
                                {AudioType::FightBG_Hard, {"FightBG_Hard", true}},
                                {AudioType::FightBG_Boss, {"FightBG_Boss", true}},
                                {AudioType::PVPSystemBG, {"PVPSystemBG", true}},
                                {AudioType::PeakedRingBG, {"PeakedRingBG", true}},
                                {AudioType::ExpeditionBG, {"ExpeditionBG", true}},
                                {AudioType::WDBG, {"WDBG", true}},
                                {AudioType::BarbarianbreakOutBG, {"ExpeditionBG", true}},
                                {AudioType::EBW_Pre, {"FamBigWarBG_Pre", true}},
                                {AudioType::EBW_Prepare, {"FamBigWarBG_Prepare", true}},
                                {AudioType::EBW_Battle, {"FamBigWarBG_Battle", true}},
                                {AudioType::EBW_Idle, {"FamBigWarBG_Idle", true, 0.6f}}};
  return musics;
}

bool SurvivesClear(AudioType type) {
  // The sources of these stay in m_audioObjDic through ClearSound, so they needn't be loaded again
  // for the next touch.
  return type == AudioType::BtnClick || type == AudioType::TabChange || type == AudioType::UIPress ||
         type == AudioType::GetReward;
}

// A festival may have its own.
Text ClipName(const AudioInfo& info) {
  Text festive = PubMethod::GetFestivalResByKey(info.clip);
  return festive.IsEmpty() ? Text(info.clip) : festive;
}

Ref<AudioClip> LoadClip(Text path) {
  Ref<AudioClip> clip;  // there when the call returns
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  // The callback writes to a local by reference, which holds only as long as it runs before this
  // call returns; called later, it would write to a variable that is gone.
  resources->AnsycGetResourceByPath(
      path, AssetType::AT_Audio,
      {resources.Get(), [&](Ref<Shared> asset, Values) { clip = Cast<AudioClip>(asset); }});
  return clip;
}

Ref<GameObject> MakeSource(Text name, const Ref<GameObject>& parent) {
  Ref<GameObject> object = GameObject::Create(name, parent);
  object->Add<AudioSource>();
  return object;
}

}  // namespace

// Both roots hang under the listener, so keeping that one object over scenes keeps the sources
// made below them too.
GameAudioMgr::GameAudioMgr() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::Sound, this);
  m_listenerGo = GameObject::Create("RootListener");
  m_listenerGo->Add<AudioListener>();
  m_listenerGo->KeepOverScenes();
  m_audioRootObj = GameObject::Create("AudioSourceRoot", m_listenerGo);
  m_musicRootObj = GameObject::Create("MusicSourceRoot", m_listenerGo);
}

// --- Playing.

void GameAudioMgr::PlaySound(AudioType audioType) {
  if (Effects().Contains(audioType)) {
    PlayEffect(audioType);
  } else if (Musics().Contains(audioType)) {
    PlayMusic(audioType);
  }
}

void GameAudioMgr::PlayEffect(AudioType type) {
  const AudioInfo info = Effects()[type];
  Ref<GameObject> object = m_audioObjDic.Find(type);
  if (!object) {
    Ref<AudioClip> clip = LoadClip(ClipName(info));
    // Nothing is stored when loading fails, so the next call tries again.
    if (!clip) return;
    object = MakeSource(NameOf(type), m_audioRootObj);
    object->Get<AudioSource>()->SetClip(clip);
    object->Get<AudioSource>()->SetLooping(info.loop);
    m_audioObjDic.Set(type, object);
  }
  Ref<AudioSource> source = object->Get<AudioSource>();
  // Set on each play, which undoes what SetVloume or an event may have changed since the last one.
  source->SetVolume(info.volume);
  // The source is made even while effects are off; PlayFanfare needs it to learn how long the clip
  // is.
  if (AudioState && object->IsActiveInHierarchy()) source->Play();
}

void GameAudioMgr::FadeMusic(float part) {
  // A fade still running would overwrite the volume at its next tick. The part is one of the
  // music's own volume: 0.5 of FightBG's 0.6 gives 0.3.
  EndMusicFade();
  SetVloume(m_curMusic, GetAudioVloume(m_curMusic) * part);
}

void GameAudioMgr::PlayFanfare(AudioType fanfare, AudioType music) {
  PlaySound(fanfare);
  // This has to come before the timer is set, because it stops whatever m_timeId holds.
  FadeMusic(0);
  Ref<GameObject> object = m_audioObjDic.Find(fanfare);
  // The music begins when the fanfare's clip is over, or without such a wait if the fanfare has no
  // source, as when its clip couldn't be loaded.
  double length = object ? object->Get<AudioSource>()->GetClip()->GetLength() : 0;
  m_timeId = TimerHelper::SetTimer({this, [=, this] { PlaySound(music); }}, length);
}

void GameAudioMgr::PlaySound(Text resPath, float volume) {
  if (resPath.IsEmpty()) return;
  Ref<GameObject> object = m_audioObjByNameDic.Find(resPath);
  if (!object) {
    Ref<AudioClip> clip = LoadClip(resPath);
    if (!clip) return;
    // The clip's own kind picks the root, and with it the settings' switch that silences it.
    object = MakeSource(resPath, clip->IsMusic() ? m_musicRootObj : m_audioRootObj);
    object->Get<AudioSource>()->SetClip(clip);
    m_audioObjByNameDic.Set(resPath, object);
  }
  // A negative volume stands for full; HandleMessage passes -1, as events by path carry none.
  object->Get<AudioSource>()->SetVolume(volume >= 0 ? volume : 1);
  if (AudioState) object->Get<AudioSource>()->Play();
}

void GameAudioMgr::PlayMusic(AudioType type) {
  // The object's name is more than a label: MusicNamed and m_lastMusic go by it, so it must be the
  // name of an AudioType.
  if (!m_musicObj) m_musicObj = MakeSource(NameOf(type), m_musicRootObj);
  const AudioInfo info = Musics()[type];
  Ref<AudioSource> source = m_musicObj->Get<AudioSource>();
  Text clip = ClipName(info);
  bool isGoing = clip == ClipName(Musics()[m_curMusic]);  // rather than making room for another
  // Both tests are needed. While A fades out for B the source still plays A: if A is asked for
  // again, the source alone would seem right, yet B would follow; if B is asked for again,
  // m_curMusic alone would seem right, though B's clip isn't in yet.
  if (isGoing && source->GetClip() && source->GetClip()->GetName() == clip && source->IsPlaying()) return;
  source->SetLooping(info.loop);
  // Read before SetName below, after which the old music's name is lost.
  m_lastMusic = AudioTypeConvert::GetAudioTyepByEnumName(m_musicObj->Name());
  m_curMusic = type;
  m_musicObj->SetName(NameOf(type));
  StartMusicFade();
}

// --- The music's fade: the old one out, then the new one in.

void GameAudioMgr::StartMusicFade() {
  EndMusicFade();
  // The fade begins at the volume heard now, so one that breaks into another doesn't jump. If
  // nothing plays there is nothing to fade out, and the first tick already brings the new clip.
  m_fadeOut = m_musicObj->Get<AudioSource>()->IsPlaying() ? GetAudioCurVloume(m_lastMusic) : 0;
  m_fadeIn = 0;
  m_timeId = TimerHelper::SetRepeatTimer({this, &GameAudioMgr::MusicFadeIn}, fadeSeconds);
}

void GameAudioMgr::MusicFadeIn() {
  // Ends the timer when the music was closed or switched off in the middle of a fade; EnableMusic
  // begins a new one.
  if (!m_musicObj || !m_musicObj->IsActiveInHierarchy()) return EndMusicFade();
  Ref<AudioSource> source = m_musicObj->Get<AudioSource>();
  // From 0.2 the ticks set 0.12, 0.04 and 0; the fourth puts in the new clip and sets 0.08. The
  // clip is thus changed only when the old one can't be heard any more.
  if (m_fadeOut > 0) {
    m_fadeOut -= fadeStep;
    source->SetVolume(Clamp01(m_fadeOut));
    return;
  }
  // True on a single tick of each fade, as m_fadeIn is raised further down on the same one; so the
  // clip is loaded and started once.
  if (m_fadeIn <= 0) {
    if (Ref<AudioClip> clip = LoadClip(ClipName(Musics()[m_curMusic]))) {
      source->SetClip(clip);
      if (AudioState) source->Play();
    }
  }
  if (m_fadeIn < GetAudioVloume(m_curMusic)) {
    m_fadeIn += fadeStep;
    source->SetVolume(Clamp01(m_fadeIn));
  }
  if (m_fadeIn >= GetAudioVloume(m_curMusic)) EndMusicFade();
}

void GameAudioMgr::EndMusicFade() {
  // The same timer holds the music that PlayFanfare has waiting, so a new music or FadeMusic drops
  // that as well.
  m_timeId.Stop();
}

// --- Ending, pausing, volumes.

Ref<AudioSource> GameAudioMgr::MusicNamed(AudioType type) const {
  // One object serves for whatever music plays, so only its name tells whether it is the one
  // meant. For another type this is null, and callers leave the music alone.
  return m_musicObj && m_musicObj->Name() == NameOf(type) ? m_musicObj->Get<AudioSource>() : nullptr;
}

void GameAudioMgr::CloseSound(List<AudioType> closeAudoiList) {
  if (!closeAudoiList) return;
  for (AudioType type : closeAudoiList) {
    if (Ref<GameObject> object = m_audioObjDic.Find(type)) {
      object->Destroy();
      // Taken out of the dictionary too, so that the next PlayEffect makes a new source instead of
      // finding the destroyed one.
      m_audioObjDic.Remove(type);
    } else if (MusicNamed(type)) {
      m_musicObj->Destroy();
    }
  }
}

void GameAudioMgr::CloseSound(Text resPath) {
  // Ends at once, even in mid-clip; the next PlaySound with this path loads it anew.
  if (Ref<GameObject> object = m_audioObjByNameDic.Find(resPath)) object->Destroy();
  m_audioObjByNameDic.Remove(resPath);
}

void GameAudioMgr::ClearSound() {
  for (AudioType type : m_audioObjDic.Keys()) {
    Ref<GameObject> object = m_audioObjDic[type];
    if (SurvivesClear(type) || !object) continue;
    Ref<AudioSource> source = object->Get<AudioSource>();
    if (AudioTypeConvert::IsClearForce(type) || !source->IsPlaying()) {
      object->Destroy();
    } else {
      // Counted from now, the clip's whole length is always enough for the rest: 1 second into a
      // clip of 3 it has 2 left and is given 3. One that loops is ended by this as well.
      object->DestroyAfter(source->GetClip()->GetLength());
    }
    // Also for those still sounding: they play out on their own, and a new request gets a source
    // of its own.
    m_audioObjDic.Remove(type);
  }
  // What was begun by path isn't spared, whether effect or music.
  for (Text path : m_audioObjByNameDic.Keys()) CloseSound(path);
}

void GameAudioMgr::PauseSound(AudioType audioType) {
  if (Ref<GameObject> object = m_audioObjDic.Find(audioType)) {
    object->Get<AudioSource>()->Pause();
  } else if (Ref<AudioSource> music = MusicNamed(audioType)) {
    music->Pause();
  }
}

void GameAudioMgr::SetVloume(AudioType type, float volume) {
  // Holds only for a while: an effect gets its table's volume back when next played, and a music
  // that is fading gets the fade's at the next tick.
  if (Ref<GameObject> object = m_audioObjDic.Find(type)) {
    object->Get<AudioSource>()->SetVolume(volume);
  } else if (Ref<AudioSource> music = MusicNamed(type)) {
    music->SetVolume(volume);
  }
}

float GameAudioMgr::GetAudioVloume(AudioType type) const {
  // The volume meant for the type by its table, whatever its source is set to now; 1 for a type in
  // neither.
  if (Effects().Contains(type)) return Effects()[type].volume;
  return Musics().Contains(type) ? Musics()[type].volume : 1;
}

float GameAudioMgr::GetAudioCurVloume(AudioType type) const {
  Ref<GameObject> object = m_audioObjDic.Find(type);
  // Not by MusicNamed: when StartMusicFade asks for m_lastMusic, the object already bears the new
  // music's name but still has the old one's volume.
  if (!object) object = m_musicObj;
  return object ? object->Get<AudioSource>()->GetVolume() : 0;
}

bool GameAudioMgr::IsPlaying(AudioType sound) const {
  // Looks among effects begun by type only, so it is false for music and for sounds begun by path.
  Ref<GameObject> object = m_audioObjDic.Find(sound);
  return object && object->Get<AudioSource>()->IsPlaying();
}

// --- The settings' switches.

void GameAudioMgr::EnableAudio(bool enable) {
  m_audioRootObj->SetActive(enable);
  // Switched off twice, it is found no more.
  if (Ref<GameObject> inFight = enable ? nullptr : World::FindActive("AudioFactory"))
    m_audioInFightGo = inFight;
  if (m_audioInFightGo) m_audioInFightGo->SetActive(enable);
  CheckMute();
}

void GameAudioMgr::EnableMusic(bool enable) {
  // Worked out before the root is switched on, as it asks whether it was off. Enabling what is
  // already on therefore doesn't fade the music again.
  bool begins = enable && !m_musicRootObj->IsActive() && m_musicObj;
  // Silent before its root wakes, so the old clip isn't heard for a moment; StartMusicFade then
  // finds 0 to fade out and goes straight to m_curMusic.
  if (begins) m_musicObj->Get<AudioSource>()->SetVolume(0);  // another may have been chosen meanwhile
  m_musicRootObj->SetActive(enable);
  CheckMute();
  if (begins) StartMusicFade();
}

void GameAudioMgr::EnableByPreserveSetting() {
  Ref<PreserveSetting> settings = PreserveSetting::GetInstance();
  // Has to come first: the switches and the volume are read from the settings right after it.
  settings->InitAudioRecord();
  EnableAudio(settings->GameAudioOpen);
  EnableMusic(settings->GameMusicOpen);
  // The setting is a percentage: 80 becomes 0.8. It applies to the listener, on top of each
  // source's own volume.
  AudioListener::SetVolume(settings->GameVolume / 100.f);
}

void GameAudioMgr::CheckMute() {
  // The listener is paused only when both roots are off; with effects off and music on it has to
  // go on hearing.
  AudioListener::SetPaused(!m_audioRootObj->IsActive() && !m_musicRootObj->IsActive());
}

bool GameAudioMgr::HandleMessage(Ref<GameEvent> evt) {
  // False leaves other kinds of events unhandled. A Sound event counts as handled even if its
  // switch has no case below.
  if (evt->EvtType != EventMainType::Sound) return false;
  Ref<AudioEventData> data = evt->Para.As<Ref<AudioEventData>>();
  switch (data->m_audioSwitch) {
    case AudioSwitch::On:
      PlaySound(data->m_audioType);
      break;
    case AudioSwitch::Off:
      CloseSound(data->m_closeAudoiList);
      break;
    case AudioSwitch::Pause:
      PauseSound(data->m_audioType);
      break;
    case AudioSwitch::SetVolume:
      SetVloume(data->m_audioType, data->m_audioVolume);
      break;
    case AudioSwitch::ClearSound:
      ClearSound();
      break;
    case AudioSwitch::OnByPath:
      PlaySound(data->m_audioPath, -1);
      break;
    case AudioSwitch::OffByPath:
      CloseSound(data->m_audioPath);
      break;
    default:
      break;
  }
  return true;
}
