/*
 * Fills a text with values from one table record, using three formatters that turn a list field
 * into the value for the level.
 */
#include "qel/base/config/ConfigReader.h"

#include "qel/base/text/Strings.h"

std::string ConfigReader::getEffectDesc(std::string_view table, std::string_view desc, const RecordId& id, int level,
                                        Value style) {
  for (const auto& [key, value] : {Value::Entry{"fontName", "content"}, {"fontSize", 18}, {"fontColor", "#FFFFFF"}})
    if (!style.has(key)) style.set(key, value);
  Value formatters = Value::map({
      {"linear", Value::Function([level](const Value& list) {
         // With the list [100, 20] and level 3 this gives 100 + 2 * 20 = 140; a field that isn't a
         // list gives an empty value.
         return list.isList() ? Value(list[0].asNumber() + (level - 1) * list[1].asNumber()) : Value();
       })},
      {"fixed", Value::Function([](const Value& list) { return list[0]; })},
      {"custom", Value::Function([level](const Value& list) { return list[level - 1]; })},
  });
  return TextTemplate(Strings::get(desc, style)).stringify(getRecordById(table, id), formatters);
}
