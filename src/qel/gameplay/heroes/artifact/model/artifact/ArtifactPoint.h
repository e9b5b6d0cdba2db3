#pragma once

#include <string>

#include "foundation/Value.h"

enum class ArtifactPointShowState { kLock, kActive, kMaxLevel };

// A point of an artifact, shown as a star: a record of "ArtifactAttribute", whose effect grows with the point's level.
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
  // What the point contributes to the artifact's level.
  virtual int getSubAttrLevel() const { return _attrLevel; }
  // The sum of the point's highest levels in the earlier stages.
  int getEarlierLevels() const;
  ArtifactPointShowState getShowState() const;

  // Returns the id of the "SkillAttrEffect" that the point gives in the present stage.
  std::string getAttrEffectIdByStage() const;
  // The id of a record of "SkillAttrEffect" that names a hero and the hero's new rarity, which the point's tip shows;
  // "" for most points.
  std::string hasRareityEffect() const { return _config["RarityEffect"].asText(); }

 protected:
  Value _config, _artifactConfig;

 private:
  std::string _id;
  int _stage = 0, _attrLevel = 0;
};

// A point of a normal artifact. It has a fixed place, and begins at level 0 again in each stage.
class ArtifactPoint : public BasisArtifactPoint {
 public:
  using BasisArtifactPoint::BasisArtifactPoint;

  // The point's place, from 1.
  int getPosition() const { return _config["Position"].asInt32(); }
  int getSubAttrLevel() const override { return getEarlierLevels() + getAttrLevel(); }
};

// A point of a special artifact. The server says where it stands, and it keeps its level from stage to stage.
class ArtifactSorvanePoint : public BasisArtifactPoint {
 public:
  using BasisArtifactPoint::BasisArtifactPoint;

  std::string getArtifactId() const { return _config["Artifact"].asText(); }
  std::string getEffectId() const { return _config["Effect"][0].asText(); }
  const Value& getCost() const { return _artifactConfig["Consume"]; }
};
