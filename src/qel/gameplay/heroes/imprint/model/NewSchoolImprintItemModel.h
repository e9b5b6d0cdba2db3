#pragma once

#include "qel/gameplay/heroes/imprint/model/ImprintPoint.h"

class Player;

// The imprints of one school: a book of six slots, its chord and its awakenings. The chord is a bonus whose level
// depends on the weakest of the six pieces.
class NewSchoolImprintItemModel {
 public:
  NewSchoolImprintItemModel(std::string_view id, const Player& player);
  // Takes over the school's data. What is missing in them stays as it is.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  SchoolLockState getLockState() const { return _lockState; }
  std::string getName() const;
  std::string getLongName() const;
  int getUnlockLevel() const { return _config["UnlockLevel"].asInt32(); }
  std::string getPic() const { return _config["Pic"].asText(); }
  std::string getSectPic() const { return _config["SectPic"].asText(); }

  // The slots. Their indexes are positions in the book, from 1.
  const std::vector<ImprintPoint>& getPointList() const { return _pointList; }
  const ImprintPoint& getPoint(int index) const { return _pointList.at(static_cast<size_t>(index - 1)); }
  const ImprintPoint& getPointByPos(int pos) const { return getPoint(pos); }
  std::vector<std::string> getOwnerPieceIds() const;

  // The chord. Indexes are its levels, from 1.
  int getChord() const { return _chord; }
  int getChordMax() const { return static_cast<int>(getResonanceCond().size()); }
  // The chord that the player has already seen on the screen; `std::nullopt` before the school's first data. It falls
  // together with the chord, but only `setOldChord` raises it.
  std::optional<int> getOldChord() const { return _oldChord; }
  void setOldChord(int chord) { _oldChord = chord; }
  std::string getResonanceName() const;
  double getResonanceRate(int index) const { return ImprintRules::getResonanceRate(_config, index); }
  const Value& getResonanceCond() const { return _config["ResonanceCondition"]; }
  const Value& getResonanceCondByIndex(int index) const { return getResonanceCond()[index - 1]; }
  std::string_view getResonanceAttr() const { return _config["ResonanceAttr"].text(); }
  std::string_view getResonancePicByIndex(int index) const { return _config["ResonancePic"][index - 1].text(); }

  // Awakenings. The config for an awake level is that of the next awakening.
  int getAwakeLevel() const { return _awakeLevel; }
  const Value& getAwakeConfigByLevel(std::optional<int> awakeLevel = {}) const;
  // Returns a list of {`ItemId`, `amount`}.
  const Value& getAwakecost() const { return getAwakeConfigByLevel()["SignetAwakeConsume"]; }
  double getAwakeResonanceRate(int index) const;
  bool checkAwakeToMax() const;
  // Returns the player's level that opens the next awakening still out of reach, or `std::nullopt` if there is none.
  std::optional<int> getCanAwakePlayerLevel() const;
  // These return false and "", since awakenings have no red point and give no attribute.
  bool checkShowNeedAwake() const { return false; }
  std::string_view getAwakeResonanceAttr() const { return {}; }

 private:
  std::string _id;
  Value _config;
  const Player* _player;
  std::vector<ImprintPoint> _pointList;
  SchoolLockState _lockState = SchoolLockState::kLock;
  int _chord = 0, _awakeLevel = 0;
  std::optional<int> _oldChord;
};
