// Four small tables: local notifications, switches, web addresses, and which features an app version and
// channel have.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct LocalPushData : Shared {
  Text key, notificationType, repeatIntervalType, fireDate, alertAction, alertBody;
};

class LocalPushDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<LocalPushData>> GetLocalPushDataList() const { return m_dataList; }

 private:
  List<Ref<LocalPushData>> m_dataList = List<Ref<LocalPushData>>::New();
};

class LocalSwitch : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

 private:
  Map<Text, Text> m_values = Map<Text, Text>::New();
};

class UrlMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Text GetUrlByKey(Text key) const { return m_urls.Find(key, ""); }

 private:
  Map<Text, Text> m_urls = Map<Text, Text>::New();
};

ENUM(EControlType, std::int32_t, ControlType_Null = 0, ControlType_Lobi = 1)

class VersionControlMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // Unknown features and versions that can't be read are shown.
  bool VersionCheckShow(EControlType contrType, Text curVersion, Text curChannel) const;

 private:
  struct Row {
    Text maxVersion = "", minVersion = "";
    List<Text> channels;
  };
  Map<EControlType, Row> m_rows = Map<EControlType, Row>::New();
};
