#pragma once

#include <string>

#include "foundation/Value.h"

enum class ArtifactPointShowState { kLock, kActive, kMaxLevel };

// One star of an artifact, a record of "ArtifactAttribute": an attribute effect that grows with its level.
class BasisArtifactPoint : public Object {
 public:
  BasisArtifactPoint(std::string_view id, const Value& artifactConfig);

  void setStage(int stage) { _stage = stage; }
  void synchronize(const Value& data) { _attrLevel = data["level"].asInt32(_attrLevel); }
  void rSetData() { _attrLevel = 0; }

  const std::string& getId() const { return _id; }
  std::string getName() const;
  std::string getDesc() const;
  std::string getIcon() const { return _config["Icon"][0].asText(); }

  int getAttrLevel() const { return _attrLevel; }
  int getShowLevel() const { return _attrLevel; }
  int getMaxLevel(int stage) const;
  int getMaxLevel() const { return getMaxLevel(_stage); }
  // Its share of the artifact's level.
  virtual int getSubAttrLevel() const { return _attrLevel; }
  // Its top levels of the stages that lie behind.
  int getEarlierLevels() const;
  ArtifactPointShowState getShowState() const;

  // Records of "SkillAttrEffect". The second only tells of a hero whose rarity rises; empty for most points.
  std::string getAttrEffectIdByStage() const;
  std::string hasRareityEffect() const { return _config["RarityEffect"].asText(); }

 protected:
  Value _config, _artifactConfig;

 private:
  std::string _id;
  int _stage = 0, _attrLevel = 0;
};

// Of a normal artifact: it has a fixed place, and starts over in each stage.
class ArtifactPoint : public BasisArtifactPoint {
 public:
  using BasisArtifactPoint::BasisArtifactPoint;

  // From 1.
  int getPosition() const { return _config["Position"].asInt32(); }
  int getSubAttrLevel() const override { return getEarlierLevels() + getAttrLevel(); }
};

// Of a special artifact: the server says where it stands, and its level runs on.
class ArtifactSorvanePoint : public BasisArtifactPoint {
 public:
  using BasisArtifactPoint::BasisArtifactPoint;

  std::string getArtifactId() const { return _config["Artifact"].asText(); }
  std::string getEffectId() const { return _config["Effect"][0].asText(); }
  const Value& getCost() const { return _artifactConfig["Consume"]; }
};
