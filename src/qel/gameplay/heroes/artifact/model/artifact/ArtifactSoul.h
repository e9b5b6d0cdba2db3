#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// A soul of a normal artifact: an attribute effect that counts while the player keeps the soul lit.
class ArtifactSoul {
 public:
  ArtifactSoul(std::string_view id, int position)
      : _id(id), _position(position), _config(ConfigReader::requireRecordById("ArtifactSoul", id)) {}

  void synchronize(const Value& data) {
    if (data.has("lock")) _lockState = static_cast<ArtifactSoulLockState>(data["lock"].asInt());
  }

  const std::string& getId() const { return _id; }
  // The soul's place among those of the artifact, from 1.
  int getPosition() const { return _position; }
  ArtifactSoulLockState getLockState() const { return _lockState; }
  std::string getName() const { return Strings::get(_config["Name"].text()); }
  std::string getIcon() const { return _config["Icon"].asText(); }
  std::string getEffectId() const { return _config["Effect"].asText(); }

 private:
  std::string _id;
  int _position;
  Value _config;
  ArtifactSoulLockState _lockState = ArtifactSoulLockState::kLock;
};
