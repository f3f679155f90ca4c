// The screen of the red packets: three pages, each made when it is first chosen.
#pragma once

#include "engine/base/Callback.h"
#include "game/family/packets/IFamilyRedPacket.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/ToogleInfo.h"

class FamilyRedPacketUI;
class GetRedPacketUI;
class SendRedPacketUI;
class SucceedDialogUI;
struct FamilyPacketFamilyData;
struct FamilyPacketGetData;
struct FamilyPacketSendData;
struct ItemNormalData;

class FamilyRedPacketUIMgr : public UIBase {
 public:
  explicit FamilyRedPacketUIMgr(Back<IFamilyRedPacket> system);

  void ChangeUI(PacketType type);
  void ChangeTogger(PacketType type);
  // For a page that was chosen already.
  void SetData(const Ref<FamilyPacketFamilyData>& data);
  void SetData(const Ref<FamilyPacketSendData>& data);
  void SetData(const Ref<FamilyPacketGetData>& data);
  void SetData(PacketType type, const Text& count);  // what is left today
  void ShowSucDlalog(const Text& name, const ItemNormalData& item, Callback<> overCall);
  void Destroy() override;

 private:
  void RefreshRedPoint();

  Back<IFamilyRedPacket> m_callBack;
  Ref<FamilyRedPacketUI> m_family;
  Ref<SendRedPacketUI> m_send;
  Ref<GetRedPacketUI> m_get;
  Map<PacketType, Ref<ToggerBtnHelp>> m_toggers = m_toggers.New();
  Ref<SucceedDialogUI> m_sucDialog;
};
