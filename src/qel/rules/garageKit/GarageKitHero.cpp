/*
 * Prices a figure's next star from a table whose length is also the highest star.
 */
#include "qel/rules/garageKit/GarageKitHero.h"

#include "database/DataReader.h"

int GarageKitHero::getMaxStar() { return static_cast<int>(DataReader::getConfigValue("GarageKit_StarCost").size()); }

Value GarageKitHero::getCostList() const {
  // Index 0 holds the price of activation, index 1 that of the second star.
  const Value& price = DataReader::getConfigValue("GarageKit_StarCost")[_star];
  Value costs = Value::list();
  if (price["kits"].isOn()) costs.add(Value::map({{"id", _config["ItemId"]}, {"amount", price["kits"]}}));
  if (price["gold"].isOn()) costs.add(Value::map({{"id", "IR_Gold"}, {"amount", price["gold"]}}));
  return costs;
}
