#pragma once

#include "database/DataReader.h"

// Reads the game tables for all of the client's code: by table, record id and field.
//
//   const Value& hero = ConfigReader::requireRecordById("HeroBase", heroId);
//   int64_t price = ConfigReader::getDataByNameIdAndKey("ShopGoods", goodsId, "Price").asInt();
namespace ConfigReader {

using namespace DataReader;

// Returns the text with the key `desc`, filled from a record of the table. Of a field that holds a list, the text can
// take a value that depends on the level: "${linear:Damage}" is the first number plus (level - 1) times the second,
// "${fixed:Damage}" the first number, "${custom:Damage}" the one at that level. The text may also use `fontName`,
// `fontSize` and `fontColor`, which `style` can set.
std::string getEffectDesc(std::string_view table, std::string_view desc, const RecordId& id, int level,
                          Value style = {});

}  // namespace ConfigReader
