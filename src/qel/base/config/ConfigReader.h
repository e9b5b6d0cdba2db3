#pragma once

#include "database/DataReader.h"

// The game tables, as all of the client's code reads them: by table, record id and field.
//
//   const Value& hero = ConfigReader::requireRecordById("HeroBase", heroId);
//   int64_t price = ConfigReader::getDataByNameIdAndKey("ShopGoods", goodsId, "Price").asInt();
namespace ConfigReader {

using namespace DataReader;

// The text `desc` filled from a record of the table. It may take a value at a level out of a list
// field: "${linear:Damage}" is the first number plus (level - 1) times the second, "${fixed:Damage}" the
// first, "${custom:Damage}" the one at that level. `style` holds `fontName`, `fontSize` and `fontColor`.
std::string getEffectDesc(std::string_view table, std::string_view desc, const RecordId& id, int level,
                          Value style = {});

}  // namespace ConfigReader
