#include "qel/rules/RankBands.h"

#include "database/DataReader.h"

const Value& RankBands::read(const Value& entry) {
  return entry.isMap() ? entry : DataReader::requireRecordById("RankReward", entry);
}

Value RankBands::find(const Value& bands, int64_t place) {
  for (const Value& entry : bands.items()) {
    const Value& band = read(entry);
    if (place >= band["Rank"][0].asInt() && place <= band["Rank"][1].asInt()) return band;
  }
  return {};
}
