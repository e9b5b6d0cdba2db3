/*
 * Sums the attributes of signet pieces and chords over all schools in the table, and gives each
 * sum to the player once at the end. The two sums stay apart because the pieces are granted under
 * another name than the chords.
 */
#include "database/DataReader.h"
#include "qel/rules/effects/AttrSum.h"
#include "qel/rules/strength/Grants.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

namespace {

// Only signet pieces in a slot count, each raised by the chord of its school's book. An awakening gives no attributes.
void grantImprints(const Value& player, Grants& grants) {
  const Value& schools = player["schoolImprint"]["schools"];
  if (schools.empty()) return;
  AttrSum pieces, chords;
  for (const auto& [id, config] : DataReader::getDataTable("NewSignetMain").entries()) {
    const int chord = schools[id]["chord"].asInt32();
    chords.add(config["ResonanceAttr"].text(), chord);
    // An empty slot yields a false value and is skipped. With a resonance rate of 0.1, a piece's
    // attributes count 1.1 times.
    for (int position = 1; position <= kSLOTMAXNUM; ++position)
      if (const Value& piece = schools[id]["schoolSignetSlots"][ImprintRules::toSlotKey(position)]["schoolSignetPiece"])
        pieces.add(ImprintRules::getPieceConfig(piece["id"].text())["SPieceAttr"].text(), piece["level"].asInt32(),
                   1 + ImprintRules::getResonanceRate(config, chord));
  }
  pieces.giveTo(grants.named(AttrSystemName::kHeroBase).toPlayer());
  chords.giveTo(grants.toPlayer());
}

}  // namespace

extern const StrengthSource kImprintStrength{
    .name = AttrSystemName::kSignetResonance, .keys = {"schoolImprint"}, .grant = grantImprints};
