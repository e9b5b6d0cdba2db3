/*
 * Adds up the stars of a shelf's figures and finds how many steps the sum has reached. That count
 * gives the present name, the next goal and whether the shelf is complete, so nothing derived is
 * stored and `synchronize` only has to set the stars.
 */
#include "qel/rules/garageKit/GarageKitLayer.h"

#include <algorithm>

#include "database/DataReader.h"

GarageKitLayer::GarageKitLayer(Value config) : _config(std::move(config)) {
  for (const Value& id : _config["Figures"].items())
    _figures.emplace_back(DataReader::requireRecordById("GarageKit", id));
}

void GarageKitLayer::synchronize(const Value& figures) {
  // Each call sets every figure, so `figures` has to be the whole map, not just the changes.
  for (GarageKitHero& figure : _figures) figure.setStar(figures[figure.getId()].asInt32());
}

const GarageKitHero* GarageKitLayer::getFigureById(std::string_view garageKitId) const {
  const auto found = std::ranges::find(_figures, garageKitId, &GarageKitHero::getId);
  return found == _figures.end() ? nullptr : &*found;
}

int GarageKitLayer::getCurrTotalStar() const {
  int stars = 0;
  for (const GarageKitHero& figure : _figures) stars += figure.getStar();
  return stars;
}

bool GarageKitLayer::getIsCollectAll() const { return std::ranges::all_of(_figures, &GarageKitHero::getIsActive); }
bool GarageKitLayer::getCollectionFinish() const { return std::ranges::all_of(_figures, &GarageKitHero::isMaxStar); }

size_t GarageKitLayer::countSteps(int stars) const {
  const auto isReached = [stars](const Value& step) { return stars >= step["star"].asInt(); };
  // Steps of 5, 10 and 20 stars give 2 for 12 stars. The count serves as an index too, so the
  // steps must be in rising order.
  return static_cast<size_t>(std::ranges::count_if(_config["Steps"].items(), isReached));
}

std::string_view GarageKitLayer::getCurLayerDesc() const {
  const Value& step = findStep(getCurrTotalStar());
  // Below the first step the shelf goes by its own name.
  return (step ? step["Desc"] : _config["Name"]).text();
}

int GarageKitLayer::getCurLayerEffectPointNum() const {
  const Value& steps = _config["Steps"];
  // The count of reached steps is the index of the next one: 12 stars of 5, 10 and 20 read index
  // 2, which is 20. At 25 stars the count is 3, and the limit keeps it at index 2.
  return steps[std::min(countSteps(getCurrTotalStar()), steps.size() - 1)]["star"].asInt32();
}

bool GarageKitLayer::getLayerIsMaxLv() const { return countSteps(getCurrTotalStar()) == _config["Steps"].size(); }
