/*
 * Keeps preferences in memory and in Settings together: reads come from memory, writes go to both.
 * The Stored fields hold their first values until Read, which ReadRecord calls for all of them
 * once the account's prefix is set. The graphics options have setters of their own, which also
 * pass the new value on to drawing; InitEffectData runs them with the stored choice or, where
 * there is none, a default, for some of them by the device's rating.
 */
#include "game/config/PreserveSetting.h"

#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/draw/Material.h"
#include "engine/stage/Particles.h"
#include "game/config/PhoneEffectLevelConfigMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/scene/camera/CameraAdapter.h"
#include "game/scene/figures/ChangeShaderControlScript.h"
#include "game/tools/Performance.h"

// --- Stored values.

template <class T>
Stored<T>::Stored(PreserveSetting& owner, const char* key, T first, Scope scope)
    : m_owner(owner), m_key(key), m_first(first), m_scope(scope), m_value(first) {}

// Built anew at each use, since the prefix changes with the account: for the user "lord7"
// FightSpeed is kept under "lord7_FightSpeed", but AudioVolume under its plain name for everyone.
template <class T>
Text Stored<T>::Key() const {
  return m_scope == Scope::Device ? Text(m_key) : Str(m_owner.m_savePre, m_key);
}

template <class T>
Stored<T>& Stored<T>::operator=(T value) {
  m_value = value;
  if constexpr (std::is_same_v<T, Text>) {
    Settings::SetText(Key(), value);
  } else {
    // A flag is stored as 1 or 0.
    Settings::SetInt(Key(), value);
  }
  return *this;
}

// Where nothing is stored the first value applies, and it isn't written.
template <class T>
void Stored<T>::Read() {
  if constexpr (std::is_same_v<T, Text>) {
    m_value = Settings::GetText(Key(), m_first);
  } else if constexpr (std::is_same_v<T, bool>) {
    m_value = Settings::GetInt(Key(), m_first) == 1;
  } else {
    m_value = Settings::GetInt(Key(), m_first);
  }
}

// The bodies of the template are in this file alone, so a Stored of another type needs a line here
// to link.
template class Stored<bool>;
template class Stored<int>;
template class Stored<Text>;

// --- The device's rating.

namespace {

struct PhoneEffectData {
  int above;  // the rating must be higher
  int roleEffectLevel, playerNum;
  bool particleEffect;
};

PhoneEffectData EffectOf(int rating) {
  // Must rise, because the last step passed wins: 2500 gives level 1, 8 players and particles. A
  // rating of exactly 2000 doesn't pass and keeps the values below.
  static const PhoneEffectData steps[] = {{2000, 1, 8, true}, {3000, 2, 10, true}, {15000, 2, 15, true}};
  PhoneEffectData effect = {0, 0, 5, false};
  for (const PhoneEffectData& step : steps) {
    if (rating > step.above) effect = step;
  }
  return effect;
}

int StoredOr(const char* key, int otherwise) {
  return Settings::GetInt(key, otherwise);
}

}  // namespace

PreserveSetting::PreserveSetting()
    : m_userName(Settings::GetText("UserName")),
      m_alreadyPreLogin(Settings::GetInt("FirstMovieBattle_") > 0),
      m_openOutLine(StoredOr("OpenOutLineEffect", 1) == 1) {
  // The battle before the first login is drawn like all others.
  Material::SetSwitch("OutLine", m_openOutLine);
}

void PreserveSetting::InitEffectData() {
  int rating = Performance::getRank();
  // While the table isn't loaded or doesn't list the model, the measured rating stands.
  if (auto phones = VNLocalDataManager::GetLocalDataMap<PhoneEffectLevelConfigMap>()) {
    if (auto phone = phones->GetEffectData(Device::Model())) rating = phone->PhonePoint;
  }
  PhoneEffectData effect = EffectOf(rating);
  LobbyPlayerNum = effect.playerNum;
  // The setter stores the value, so from the second run on it is read back and the rating no
  // longer decides it. LobbyPlayerNum follows the rating each time.
  SetOpenParticleEffect(StoredOr("OpenParticleEffect", effect.particleEffect) == 1);
  SetRoleEffectLevel(StoredOr("OpenRoleEffect", effect.roleEffectLevel));
  SetOpenCameraEffect(StoredOr("OpenCameraEffect", 0) == 1);
  SetOpenOutLine(StoredOr("OpenOutLineEffect", 1) == 1);
}

void PreserveSetting::SetOpenParticleEffect(bool open) {
  m_openParticleEffect = Particles::areShown = open;
  Settings::SetInt("OpenParticleEffect", open);
}

void PreserveSetting::SetRoleEffectLevel(int level) {
  level = Clamp(level, 0, 2);
  if (level == m_roleEffectLevel) return;
  m_roleEffectLevel = level;
  Settings::SetInt("OpenRoleEffect", level);
  const char* const switches[] = {"Role_Low", "Role_Middle", "Role_High"};
  // Turns one switch on and the other two off: level 1 leaves only Role_Middle on.
  for (int i = 0; i < 3; ++i) Material::SetSwitch(switches[i], i == level);
}

void PreserveSetting::SetOpenCameraEffect(bool open) {
  m_openCameraEffect = open;
  Settings::SetInt("OpenCameraEffect", open);
  // Comes after the field is set, so that whoever answers the event reads the new value.
  CameraAdapter::ChangeCameraEffectEvent();
}

void PreserveSetting::SetOpenOutLine(bool open) {
  // This is why the constructor sets the switch itself: with m_openOutLine already read from the
  // settings, the same value would end here.
  if (open == m_openOutLine) return;
  m_openOutLine = open;
  Settings::SetInt("OpenOutLineEffect", open);
  Material::SetSwitch("OutLine", open);
  ChangeShaderControlScript::ChangeShaderEvent();
}

// --- Accounts.

void PreserveSetting::InitAudioRecord() {
  GameAudioOpen.Read();
  GameMusicOpen.Read();
  GameVolume.Read();
}

void PreserveSetting::ReadRecord() {
  // Has to come before the reads, which build their keys from it.
  m_savePre = Str(m_userName, "_");
  InitAudioRecord();
  for (auto* number : {&FightSpeedIdx, &PetFollow, &IMaxLvExp_LV, &LordLevel}) number->Read();
  for (auto* flag :
       {&AutoFight, &SkipHeroOp4Scene, &SkipHeroOp4Other, &WorldChatOpen, &ArmyGroupChatOpen, &FriendChatOpen,
        &QueueChatOpen, &SecondWorldChatOpen, &SecondSystemChatOpen, &SecondFamilyChatOpen, &GameCBPtalkOpen,
        &BAttainMaxLvExp, &BNeedMaxLvExp, &BDataSucceedGuide}) {
    flag->Read();
  }
  for (auto* text : {&BossIntroduceRecord, &DrawnUntold, &LordName}) text->Read();
}

void PreserveSetting::SetUserName(Text userName) {
  m_userName = userName;
  // The constructor finds the name here at the next start.
  Settings::SetText("UserName", userName);
  ReadRecord();
}

// Not sound and music: whoever has silenced his device isn't startled by a new lord.
void PreserveSetting::SetToDefault() {
  FightSpeedIdx = 0;
  SkipHeroOp4Scene = false;
  SkipHeroOp4Other = true;
  AutoFight = false;
  DrawnUntold = "";
  for (auto* flag : {&WorldChatOpen, &ArmyGroupChatOpen, &FriendChatOpen, &QueueChatOpen}) *flag = true;
}

void PreserveSetting::FinishPreLogin() {
  m_alreadyPreLogin = true;
  // The flag in memory is set in any case; storage is touched only the first time.
  if (Settings::GetInt("FirstMovieBattle_") == 1) return;
  Settings::SetInt("FirstMovieBattle_", 1);
  Settings::Flush();
}

// --- A long wait for the login.

void PreserveSetting::SetLoginWait(Text openId, bool isTen, DateTime time) {
  m_LoginLongWait = isTen;
  m_LoginLongWaitTime = time;
  Settings::SetInt(Str("loginLongWaitTimes", openId), isTen);
  Settings::SetText(Str("loginLongWait_time", openId), time.ToText("yyyy/MM/dd HH:mm:ss"));
  Settings::Flush();
}

void PreserveSetting::InitLoginRecord(Text openId) {
  m_LoginLongWait = Settings::GetInt(Str("loginLongWaitTimes", openId)) == 1;
  m_LoginLongWaitTime = DateTime::Parse(Settings::GetText(Str("loginLongWait_time", openId)));
}
