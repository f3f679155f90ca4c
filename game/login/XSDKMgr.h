// XSDKMgr: takes what the platform SDK answers, as messages to the root object, and sends each as one
// XSDKEvent event: its kind, and the record that came with it (none when the text could not be read).
#pragma once

#include "engine/base/RecordStructs.h"
#include "engine/scene/Component.h"

namespace Xsdk {
#include "game/login/CorvelRecords.inc"
}

// Those without a message below belong to the publisher's own SDK, which this build doesn't have.
ENUM(XSDKEvent, std::int32_t, Error, TouristLoginFail, LoginRet, LoginFail, ResetPw, CheckUpdate,
     CheckUpdateFail, NoticeRet, IdfaRet, LoginOutSuc, TouristLogin, ShareRet, WakeupRet, RelationRet,
     LocationRet, ADRet, JsonData, LoginCheckWakeUp, RealNameAuth, QueryGroupEvent, CreateTLGroupEvent,
     JoinTLGroupEvent, BindUser, CheckServer, PayFinsh, ChangeServer, BindGroupEvent, QueryLumoGroupKeyEvent,
     UnbindGroupEvent, RateApp)

struct XSDKPara : Shared {
  XSDKEvent EventType;
  Value Para;
};

class XSDKMgr : public Component {
 public:
  void SendSDKEvent(XSDKEvent xsdkEvent, Value para);
  void ApplicationQuitWarning(Text warning);  // the player reads it, then the program ends

  void OnLoginSuccessNotify(Text result) { Send<Xsdk::ECorvelUser>(XSDKEvent::LoginRet, result); }
  void OnLoginFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::LoginFail); }
  void OnTouristLoginSuccessNotify(Text result) { Send<Xsdk::ECorvelUser>(XSDKEvent::TouristLogin, result); }
  void OnTouristLoginFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::TouristLoginFail); }
  void OnBindSuccessNotify(Text result) { Send<Xsdk::ECorvelUser>(XSDKEvent::BindUser, result); }
  void OnBindFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::Error); }
  void OnResetPwSuccessNotify(Text result) { Send<Xsdk::ECorvelUser>(XSDKEvent::ResetPw, result); }
  void OnResetPwFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::Error); }
  void OnCheckUpdateSuccessNotify(Text result) {
    Send<Xsdk::ECorvelVersionInfo>(XSDKEvent::CheckUpdate, result);
  }
  void OnCheckUpdateFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::CheckUpdateFail); }
  void OnPaySuccessNotify(Text result) { Send<Xsdk::ECorvelPayInfo>(XSDKEvent::PayFinsh, result); }
  void OnPayFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::Error); }
  void OnGetNoticeSuccessNotify(Text result) { Send<Xsdk::ECorvelNotice>(XSDKEvent::NoticeRet, result); }
  void OnGetNoticeFailNotify(Text result) { OnErrorNotify(result, XSDKEvent::Error); }
  void OnGetPlatformIdfaSuccess(Text idfa) { SendSDKEvent(XSDKEvent::IdfaRet, idfa); }

 private:
  template <class T>
  void Send(XSDKEvent event, const Text& json) {
    Ref<T> record;
    if (!json.IsEmpty()) Guarded("what the platform SDK answered", [&] { record = FromJson<T>(json); });
    SendSDKEvent(event, record);
  }
  void OnErrorNotify(Text result, XSDKEvent event) { Send<Xsdk::ECorvelMsgError>(event, result); }
};
