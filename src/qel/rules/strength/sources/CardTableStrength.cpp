#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"

namespace AttrSystemName {
constexpr std::string_view kAutoChess = "AutoChess";
}

namespace {

// A card on the card table gives its effects with its quality as their level.
void grantCardTable(const Value& player, Grants& grants) {
  for (const auto& [slotId, field] : player["fightCardTable"]["fields"].entries()) {
    const Value& card = DataReader::getRecordById("AutoChessLib", field["id"].text());
    for (const char* column : {"ChessData", "ExtraAttr"})
      for (const Value& effectId : card[column].items())
        grants.toPlayer().addEffect(effectId.text(), field["quality"].asInt32());
  }
}

}  // namespace

extern const StrengthSource kCardTableStrength{
    .name = AttrSystemName::kAutoChess, .keys = {"fightCardTable"}, .grant = grantCardTable};
