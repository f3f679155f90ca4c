// PreserveSetting: the player's local preferences and one-time flags. Each is read and written like a field;
// a write is stored at once.
//
//   auto settings = PreserveSetting::GetInstance();
//   if (settings->GameAudioOpen) settings->FightSpeedIdx = 2;
//
// Most belong to the account that logged in last: they are stored under its name and read again with
// SetUserName. The graphics defaults come from a rating of the device.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "game/core/TheOne.h"

class PreserveSetting;

// One stored value: a flag, a number or a text.
template <class T>
class Stored {
 public:
  enum class Scope { Account, Device };
  Stored(PreserveSetting& owner, const char* key, T first, Scope scope = Scope::Account);

  operator T() const { return m_value; }
  T Get() const { return m_value; }
  Stored& operator=(T value);
  void Read();

 private:
  Text Key() const;

  PreserveSetting& m_owner;
  const char* m_key;
  const T m_first;
  const Scope m_scope;
  T m_value;
};

class PreserveSetting : public Shared, public LastingSingle<PreserveSetting> {
 public:
  PreserveSetting();

  void InitEffectData();  // rates the device, at each login screen
  void InitAudioRecord();
  void SetUserName(Text userName);
  Text GetUserName() const { return m_userName; }
  void ReadRecord();
  void SetToDefault();  // for a new player
  bool PreLogin() const { return m_alreadyPreLogin; }
  void FinishPreLogin();

  // --- Of the account.
  Stored<int> FightSpeedIdx{*this, "FightSpeed", 0};
  Stored<bool> AutoFight{*this, "FightAuto", false};
  Stored<bool> SkipHeroOp4Scene{*this, "SkipHeroOp_Scene", false};
  Stored<bool> SkipHeroOp4Other{*this, "SkipHeroOp_Other", true};
  Stored<Text> BossIntroduceRecord{*this, "BossHello", ""};
  Stored<int> PetFollow{*this, "PetFollow", -1};
  Stored<bool> WorldChatOpen{*this, "WorldChat", true};
  Stored<bool> ArmyGroupChatOpen{*this, "ArmyGroupChat", true};
  Stored<bool> FriendChatOpen{*this, "FriendChat", true};
  Stored<bool> QueueChatOpen{*this, "QueueChat", true};
  Stored<bool> SecondWorldChatOpen{*this, "SecondWorldChat", true};
  Stored<bool> SecondSystemChatOpen{*this, "SecondSystemChat", true};
  Stored<bool> SecondFamilyChatOpen{*this, "SecondFamilyChat", true};
  Stored<bool> GameCBPtalkOpen{*this, "CBPtalk", true};
  Stored<bool> BAttainMaxLvExp{*this, "AttainMaxLvExp", false};
  Stored<bool> BNeedMaxLvExp{*this, "NeedMaxLvExp", true};
  Stored<int> IMaxLvExp_LV{*this, "MaxLvExp_LV", 0};
  Stored<bool> BDataSucceedGuide{*this, "ArtifactOnceShow", false};
  Stored<Text> DrawnUntold{*this, "DrawnUntold", ""};  // see game/items/draws/Untold.h
  Stored<Text> LordName{*this, "LordName", ""};        // for whoever isn't logged in yet
  Stored<int> LordLevel{*this, "LordLevel", 0};

  // --- Of the device.
  Stored<bool> GameAudioOpen{*this, "AudioGameAudio", true, Stored<bool>::Scope::Device};
  Stored<bool> GameMusicOpen{*this, "AudioGameMusic", true, Stored<bool>::Scope::Device};
  Stored<int> GameVolume{*this, "AudioVolume", 100, Stored<int>::Scope::Device};  // of both, in percent
  bool OpenParticleEffect() const { return m_openParticleEffect; }
  void SetOpenParticleEffect(bool open);
  int RoleEffectLevel() const { return m_roleEffectLevel; }  // 0 to 2
  void SetRoleEffectLevel(int level);
  bool OpenCameraEffect() const { return m_openCameraEffect; }
  void SetOpenCameraEffect(bool open);
  bool OpenOutLine() const { return m_openOutLine; }
  void SetOpenOutLine(bool open);
  int LobbyPlayerNum = 5;  // how many others a shared scene asks for

  // --- In memory only.
  TimeSpan HaveARestOnPause;  // how long the application has been paused in all
  bool IsLoginToWait() const { return m_LoginLongWait; }
  DateTime LoginWaitRecordTime() const { return m_LoginLongWaitTime; }
  void SetLoginWait(Text openId, bool isTen, DateTime time);
  void InitLoginRecord(Text openId);

 private:
  template <class T>
  friend class Stored;

  Text m_userName, m_savePre;
  bool m_alreadyPreLogin = false;
  bool m_openParticleEffect = true, m_openCameraEffect = false, m_openOutLine;
  int m_roleEffectLevel = 2;
  bool m_LoginLongWait = false;
  DateTime m_LoginLongWaitTime;
};
