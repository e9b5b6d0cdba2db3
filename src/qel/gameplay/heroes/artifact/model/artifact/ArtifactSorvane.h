#pragma once

#include <map>

#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"

// A special artifact: the server places its points and offers a few to choose from. Its heroine may enter the Hall of
// Companions.
class ArtifactSorvane : public BasisArtifact {
 public:
  explicit ArtifactSorvane(std::string_view id);
  void synchronize(const Value& data) override;
  // Replace the placed points and the offered ones. Both take a map from a number, which counts from 0, to a point's
  // id.
  void syncPosList(const Value& places) { _showIds = readNumbered(places); }
  void syncRamondIds(const Value& offer) { _ramondIds = readNumbered(offer); }

  // The ids of the placed points by slot, from 1.
  const std::map<int, std::string>& getShowIds() const { return _showIds; }
  // The ids of the offered points by their place in the offer, from 1.
  const std::map<int, std::string>& getRamondIds() const { return _ramondIds; }
  // Returns the id of the point in a slot, or "" if the slot is empty.
  std::string getUnLockPoint(int slot) const;
  // False while a point is below its highest level, and also while some point has no place yet.
  bool getAllPointLvMax() const override;

  // True until the heroine has entered the Hall of Companions.
  bool canHaremActived() const { return getActivateHarem() == 0; }
  // True if the heroine can enter the Hall of Companions now.
  bool canIntoHarem() const;

 private:
  void createPointList();
  static std::map<int, std::string> readNumbered(const Value& ids);

  std::map<int, std::string> _showIds, _ramondIds;
};
