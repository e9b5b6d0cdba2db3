#pragma once

#include <map>

#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"

// The special kind: the server places its points and offers a few to choose from, and its heroine may enter the hall.
class ArtifactSorvane : public BasisArtifact {
 public:
  explicit ArtifactSorvane(std::string_view id);
  void synchronize(const Value& data) override;
  // Both take a map from a number, from 0, to a point's id, in place of what was there.
  void syncPosList(const Value& places) { _showIds = readNumbered(places); }
  void syncRamondIds(const Value& offer) { _ramondIds = readNumbered(offer); }

  // By slot and by place in the offer, from 1.
  const std::map<int, std::string>& getShowIds() const { return _showIds; }
  const std::map<int, std::string>& getRamondIds() const { return _ramondIds; }
  // Empty for an empty slot.
  std::string getUnLockPoint(int slot) const;
  // A point without a place isn't at its top.
  bool getAllPointLvMax() const override;

  bool canHaremActived() const { return getActivateHarem() == 0; }
  bool canIntoHarem() const;

 private:
  void createPointList();
  static std::map<int, std::string> readNumbered(const Value& ids);

  std::map<int, std::string> _showIds, _ramondIds;
};
