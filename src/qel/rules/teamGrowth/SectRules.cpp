/*
 * Plans the next step of the sect's catalog or of one of its arts, with its costs and what stands
 * in its way, and computes the attributes of arts. planStep hands the id to one of two planners,
 * which use the level reached as the index of the next entry in the cost lists. A blocked step
 * carries its problem along with its costs, except at the top, where only the problem is returned.
 */
#include "qel/rules/teamGrowth/SectRules.h"

#include <algorithm>

#include "database/DataReader.h"

namespace {

SectStep planCatalogStep(const Value& catalog, int64_t nowSeconds) {
  const Value& config = SectRules::getCatalogConfig();
  const int level = catalog["level"].asInt32();
  if (level >= config["CatalogLevel"].asInt()) return {.problem = SectProblem::kAtTop};
  // Level 0 means that the catalog isn't open yet, and entry 0 of the condition and cost lists
  // belongs to opening it. A catalog that still rests gets the same plan, with kResting as its
  // problem.
  return {.kind = level == 0 ? SectStep::kUnlock : SectStep::kLevel,
          .problem = catalog["cdEnd"].asInt() > nowSeconds ? SectProblem::kResting : SectProblem::kNone,
          .condition = config["CatalogCondition"][level],
          .costs = SectRules::getCostsAt(config["CatalogCost"], level)};
}

// The catalog is checked first, so kCatalogTooLow is reported when both fall short. After that,
// every posture that the art lists must have reached the one level in "PostureLevel".
SectProblem checkArtIsOpen(const Value& sect, std::string_view artId) {
  if (SectRules::getLevel(sect, SectRules::kCatalogId) < SectRules::findOpeningLevel(artId))
    return SectProblem::kCatalogTooLow;
  const Value& config = SectRules::getArtConfig(artId);
  for (const Value& postureId : config["Postures"].items())
    if (SectRules::getLevel(sect, postureId.text()) < config["PostureLevel"].asInt())
      return SectProblem::kPosturesTooLow;
  return SectProblem::kNone;
}

SectStep planArtStep(const Value& sect, std::string_view artId) {
  const Value& config = SectRules::getArtConfig(artId);
  const SectType type = SectRules::getType(artId);
  const int level = SectRules::getLevel(sect, artId), quality = sect["arts"][artId]["quality"].asInt32();
  if (level >= config["MaxLevel"].asInt()) return {.problem = SectProblem::kAtTop};

  SectStep step{.problem = checkArtIsOpen(sect, artId), .costs = SectRules::getCostsAt(config["Cost"], level)};
  // Exams are keyed by the level they lead to: at level 4 the key is "5". An exam takes precedence
  // over unlocking and quality, and keeps the costs of the level.
  if (const Value& examId = config["Exams"][std::to_string(level + 1)]) {
    step.kind = SectStep::kExam;
    step.examId = examId.asText();
  } else if (level == 0 && type != SectType::kManner) {
    // A manner at level 0 doesn't come here and keeps the step's initial kind.
    step.kind = SectStep::kUnlock;
  } else if (type == SectType::kPosture && level >= quality * SectRules::kLevelsOfAQuality) {
    // A posture's quality limits its level to `quality` times kLevelsOfAQuality. At that limit the
    // quality must rise first, and its costs replace those of the level.
    step.kind = SectStep::kQuality;
    // Going up from quality 1 reads entry 0.
    step.costs = SectRules::getCostsAt(config["QualityCost"], quality - 1);
  }
  return step;
}

}  // namespace

namespace SectRules {

const Value& getCatalogConfig() { return DataReader::requireRecordById("SectCatalog", kCatalogId); }

const Value& getArtConfig(std::string_view artId) { return DataReader::getRecordById("SectArt", artId); }

// The catalog is known by its id alone. For an art, the number in "Kind" becomes the type
// directly, so the values of SectType must keep to the table's numbers.
SectType getType(std::string_view id) {
  return id == kCatalogId ? SectType::kCatalog : static_cast<SectType>(getArtConfig(id)["Kind"].asInt());
}

std::vector<std::string> listIds() {
  std::vector<std::string> ids{std::string(kCatalogId)};
  for (const auto& [id, art] : DataReader::getDataTable("SectArt").entries()) ids.push_back(id);
  return ids;
}

// `level` is an index from 0 into each item's amounts. Items with an amount of 0 there are left
// out, so the list may be empty.
Value getCostsAt(const Value& costList, int level) {
  Value costs = Value::list();
  for (const Value& cost : costList.items())
    if (const int64_t amount = cost["amount"][level].asInt(); amount > 0)
      costs.add(Value::map({{"id", cost["id"]}, {"amount", amount}}));
  return costs;
}

// Here levels count from 1, and past the end the last entry holds: with 3 entries, level 5 reads
// the third.
const Value& getEntryAt(const Value& list, int level) {
  return list[std::min(level, static_cast<int>(list.size())) - 1];
}

int getLevel(const Value& sect, std::string_view id) {
  return (id == kCatalogId ? sect["catalog"] : sect["arts"][id])["level"].asInt32();
}

// A catalog at level 3 with arts at 2 and 4 makes 9.
int getProgress(const Value& sect) {
  int sum = getLevel(sect, kCatalogId);
  for (const auto& [id, art] : sect["arts"].entries()) sum += art["level"].asInt32();
  return sum;
}

// Postures are looked up one by one by their id, while minds and manners open as a whole kind, by
// its name under "System".
int findOpeningLevel(std::string_view artId) {
  const SectType type = getType(artId);
  const char* list = type == SectType::kPosture ? "Posture" : "System";
  const std::string_view name = type == SectType::kPosture ? artId : type == SectType::kMind ? "Mind" : "Manner";
  for (const Value& preview : getCatalogConfig()["UnlockPreview"].items())
    if (std::ranges::count(preview[list].items(), name, &Value::text) > 0) return preview["Level"].asInt32();
  // An art that no preview lists opens at catalog level 1.
  return 1;
}

SectStep planStep(const Value& sect, std::string_view id, int64_t nowSeconds) {
  return id == kCatalogId ? planCatalogStep(sect["catalog"], nowSeconds) : planArtStep(sect, id);
}

// The level scales the attributes, and the quality multiplies them by its rate, or by 1 if the
// config has no number for it.
AttrSum getArtAttributes(std::string_view artId, int level, int quality) {
  const Value& config = getArtConfig(artId);
  return AttrSum().add(config["Attr"].text(), level, getEntryAt(config["QualityRate"], quality).asNumber(1));
}

}  // namespace SectRules
