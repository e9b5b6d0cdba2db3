#include "qel/gameplay/clubs/clubDravok/model/Gems.h"

#include "qel/base/config/ConfigReader.h"

GemQuality getGemQuality(std::string_view itemId) {
  return static_cast<GemQuality>(ConfigReader::getRecordById("Item", itemId)["Quality"].asInt32());
}
