/*
 * Turns rule data into a list that holds at most one rule for each id, and looks up the rule for a
 * skill in it.
 */
#include "qel/battle/core/ai/AIConfig.h"

#include "foundation/Log.h"
#include "foundation/TextPattern.h"

std::vector<CardRule> readCardRules(const Value& rules) {
  std::vector<CardRule> result;
  for (const Value& data : rules.items()) {
    CardRule rule{
        data["id"].asText(), data["regex"].asText(), data["order"].asNumber(), data["interval"].asInt32(), {}};
    if (rule.id.empty() && rule.regex.empty()) continue;
    if (data.has("cond")) {
      std::string problem;
      rule.condition = compileExpression(data["cond"].text(), &problem);
      if (!rule.condition)
        logWarning("card rule \"{}{}\" always holds, its condition \"{}\" is wrong: {}", rule.id, rule.regex,
                   data["cond"].asText(), problem);
    }
    // A later rule for the same skill replaces the earlier one.
    if (!rule.id.empty()) std::erase_if(result, [&](const CardRule& other) { return other.id == rule.id; });
    // A replacement goes to the end: ids a, b, a leave b, a. Pattern rules all stay in data order,
    // which decides between them in `findCardRule`.
    result.push_back(std::move(rule));
  }
  return result;
}

const CardRule* findCardRule(const std::vector<CardRule>& rules, std::string_view skillId) {
  for (const CardRule& rule : rules)
    if (!rule.id.empty() && rule.id == skillId) return &rule;
  // A rule with both an id and a regex is skipped here, so its pattern is never tried.
  for (const CardRule& rule : rules)
    if (rule.id.empty() && hasPattern(skillId, rule.regex)) return &rule;
  return nullptr;
}
