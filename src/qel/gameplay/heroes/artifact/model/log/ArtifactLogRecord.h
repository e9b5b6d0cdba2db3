#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// A photo that the player has, a record of "ArtifactLog".
class ArtifactLogRecord {
 public:
  using ReadState = ArtifactLogRecordReadState;
  explicit ArtifactLogRecord(std::string_view id) : _id(id), _config(ConfigReader::getRecordById("ArtifactLog", id)) {}

  // Takes over the photo's data. They are ignored if `time` is missing, since the server sends a photo as a whole.
  void synchronize(const Value& data) {
    if (!data.has("time")) return;
    _time = data["time"].asInt();
    _read = static_cast<ReadState>(data["read"].asInt());
  }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  int64_t getTime() const { return _time; }
  ReadState getRead() const { return _read; }
  bool hasNewTag() const { return _read == ReadState::ReadLog; }
  // The key of the photo's name, the path of its picture, and the id of its skill.
  std::string getName() const { return _config["Name"].asText(); }
  std::string getPicture() const { return _config["Pic"].asText(); }
  std::string getAttr() const { return _config["Attr"].asText(); }

 private:
  std::string _id;
  Value _config;
  int64_t _time = 0;
  ReadState _read = ReadState::Unread;
};
