/*
 * Builds a school's slots from its config and then lays the server's partial updates over them.
 * The values that the server sends, such as the chord and the awake level, are stored here, while
 * names, rates and conditions are looked up in the config when asked for. The player is consulted
 * for the level that awakenings need.
 */
#include "qel/gameplay/heroes/imprint/model/NewSchoolImprintItemModel.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/model/Player.h"

NewSchoolImprintItemModel::NewSchoolImprintItemModel(std::string_view id, const Player& player)
    : _id(id), _config(ConfigReader::requireRecordById("NewSignetMain", id)), _player(&player) {
  // The size is read before the slot is added, so the first one gets position 1.
  for (const Value& slotId : _config["Slot"].items())
    _pointList.emplace_back(slotId.text(), static_cast<int>(_pointList.size()) + 1);
}

void NewSchoolImprintItemModel::sync(const Value& data) {
  if (data["status"]) _lockState = static_cast<SchoolLockState>(data["status"].asInt());
  for (ImprintPoint& point : _pointList)
    if (const Value& slot = data["schoolSignetSlots"][ImprintRules::toSlotKey(point.getPos())]) point.sync(slot);
  if (data["chord"]) {
    _chord = data["chord"].asInt32();
    // At the first data both values are equal. Later, with 3 seen, a fall to 2 gives 2, and a rise
    // to 4 leaves 2.
    _oldChord = std::min(_chord, _oldChord.value_or(_chord));
  }
  _awakeLevel = data["awakeLevel"].asInt32(_awakeLevel);
}

std::string NewSchoolImprintItemModel::getName() const { return Strings::get(_config["Name"].text()); }
std::string NewSchoolImprintItemModel::getLongName() const { return Strings::get(_config["LongName"].text()); }
std::string NewSchoolImprintItemModel::getResonanceName() const {
  return Strings::get(_config["ResonanceName"].text());
}

std::vector<std::string> NewSchoolImprintItemModel::getOwnerPieceIds() const {
  std::vector<std::string> ids;
  for (const ImprintPoint& point : _pointList)
    if (point.hasPiece()) ids.push_back(point.getPieceId());
  return ids;
}

const Value& NewSchoolImprintItemModel::getAwakeConfigByLevel(std::optional<int> awakeLevel) const {
  return ImprintRules::getAwakeConfig(_config, awakeLevel.value_or(_awakeLevel));
}

double NewSchoolImprintItemModel::getAwakeResonanceRate(int index) const {
  // Chord levels count from 1 but the list from 0; level 0, no chord, gives 0.
  return index > 0 ? getAwakeConfigByLevel()["SignetAwakeAttr"][index - 1].asNumber() : 0;
}

bool NewSchoolImprintItemModel::checkAwakeToMax() const {
  return _awakeLevel == ConfigReader::getConfigValue("SignetAwakeMaxLv").asInt();
}

std::optional<int> NewSchoolImprintItemModel::getCanAwakePlayerLevel() const {
  // A wanted level of 0 ends the loop. If the next awakenings want 40 and 60, a player at level 50
  // gets 60.
  for (int awakeLevel = _awakeLevel; const int wanted = ImprintRules::getAwakePlayerLevel(awakeLevel); ++awakeLevel)
    if (wanted > _player->getLevel()) return wanted;
  return {};
}
