/*
 * Converts a shown hero to and from a row in which a field is known by its position alone.
 */
#include "qel/rules/heroes/ShownHero.h"

ShownHero ShownHero::fromRow(const Value& row) {
  return {.id = row[0].asText(),
          .level = row[1].asInt32(),
          .star = row[2].asInt32(),
          .quality = row[3].asInt32(),
          .page = row[4].asInt32(),
          .souls = row[5],
          .hasFullInnerAttrs = row[6].isOn(),
          .modelId = row[7].asText()};
}

Value ShownHero::toRow() const {
  Value row = Value::list({id, level, star, quality, page, souls});
  // Both go in together, since `modelId` must stay at index 7.
  return hasFullInnerAttrs || !modelId.empty() ? row.add(hasFullInnerAttrs).add(modelId) : row;
}
