/*
 * Draws the bracket of the last eight from the match tree. show passes each match to showMatch,
 * which fills its two slots and, once there is a result, lights the winner's path and offers the
 * replay. markFighting is separate and swaps the waiting sign for the fighting sign in one round's
 * matches. Slots, lines and matches are found by names built from the match number, so the layout
 * has to use the same numbering.
 */
#include "qel/gameplay/contests/tournament/view/parts/ZyvBracketWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Motion.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

namespace {

constexpr int kMatchCount = 7;

// Matches 1 to 4 are played in round 11, 5 and 6 in round 12, and match 7, the final, in round 13.
int getRoundOfMatch(int number) { return number <= 4 ? 11 : number < kMatchCount ? 12 : 13; }

}  // namespace

void ZyvBracketWidget::show(const ZyvFight& heat) {
  for (const auto& [number, match] : heat.getFinalMatchTree().entries()) showMatch(std::string(number), match, heat);
}

void ZyvBracketWidget::markFighting(int round) {
  for (int number = 1; number <= kMatchCount; ++number) {
    if (getRoundOfMatch(number) != round) continue;
    child("match_" + std::to_string(number) + ".waiting")->setVisible(false);
    child("match_" + std::to_string(number) + ".fighting")->setVisible(true);
  }
}

void ZyvBracketWidget::showMatch(const std::string& number, const Value& match, const ZyvFight& heat) {
  const ZyvFightPlayer* attacker = heat.getPlayerFromTopEight(match["atkRid"].text());
  const ZyvFightPlayer* defender = heat.getPlayerFromTopEight(match["defRid"].text());
  // While either player is unknown, the match stays as the layout has it.
  if (!attacker || !defender) return;
  const int result = match["atkWin"].asInt32(-1);
  // The upper slot is for the winner of the match `earlier`. If that is the defender, both sides change places.
  const int earlier = Value(number).asInt32() * 2 - 9;
  // For matches 5, 6 and 7 the earlier match is 1, 3 and 5. For matches 1 to 4 the formula gives
  // -7 to -1, which are no match numbers, so nothing is swapped there.
  const Value& upperMatch = heat.getFinalMatchTree()[std::to_string(earlier)];
  const bool isSwapped = upperMatch["atkRid"] == match["defRid"] || upperMatch["defRid"] == match["defRid"];
  const std::string attackerSlot = number + (isSwapped ? "_2" : "_1"),
                    defenderSlot = number + (isSwapped ? "_1" : "_2");
  showFinalist("slot_" + attackerSlot, *attacker, result);
  showFinalist("slot_" + defenderSlot, *defender, ZyvParts::opposite(result));
  // An undecided match shows its players but gets no lit line and no replay.
  if (result < 0) return;

  // The steps are 0, 2 and 4 for the three rounds. The winner's own line takes that step and the
  // line leading out of the match the next one, so the final ends at 5.
  const int step = 2 * (getRoundOfMatch(Value(number).asInt32()) - getRoundOfMatch(1));
  lightLine("line_" + (result == 1 ? attackerSlot : defenderSlot), step);
  lightLine("line_" + number, step + 1);
  if (number == std::to_string(kMatchCount)) showChampion(result == 1 ? *attacker : *defender);
  const std::string side = (defender->getRid() == _system->getOwnRid() ? defender : attacker)->getRid();
  const Value record = Value(_options.wayBack).set("reportId", match["battleReportId"]).set("mainPlayerId", side);
  Node* look = child("match_" + number + ".btn_look");
  look->setVisible(true);
  child("match_" + number + ".waiting")->setVisible(false);
  ui::onTap(*this, look, [this, record] { _system->requestBattleRecord(record); });
}

void ZyvBracketWidget::showChampion(const ZyvFightPlayer& player) {
  showFinalist("champion", player, 1);
  ZyvParts::showMedal(child("badge"), 1, 0.6f);
  ui::putInto(child("rays"), Clip::create("rays_zyv"), 0.5f);
}

void ZyvBracketWidget::showFinalist(const std::string& slotName, const ZyvFightPlayer& player, int result) {
  Node* slot = child(slotName);
  slot->child("empty")->setVisible(false);
  Node* shown = slot->child("player");
  shown->setVisible(true);
  ZyvParts::showHead(shown->child("head"), player);
  // Only a result of 0, a loss, dims the player. Winners and players of an undecided match, with
  // -1, look the same here.
  shown->child("head")->setGray(result == 0);
  for (const char* part : {"name", "txt_combat"}) shown->child(part)->setOpacity(result == 0 ? 150 : 255);
  GameStyle::textRunHorizontalScrollAction(shown->child<Text>("name.txt_name"), player.getNickName(), true);
  shown->setText("txt_combat", std::to_string(player.getCombatSum()));
  shown->child("me")->setVisible(player.getRid() == _system->getOwnRid());
  ZyvParts::showMark(shown->child("mark"), result);
  ui::onTap(*this, slot, [this, rid = player.getRid()] {
    ZyvParts::openPlayerInfo(*this, *_system, rid, ZyvParts::kFinalInfoView);
  });
}

// Lets the line glow on and off. Lines further on follow a little later, so the light seems to run to the champion.
void ZyvBracketWidget::lightLine(const std::string& name, int step) {
  constexpr float kStepSeconds = 0.25f, kGlowSeconds = 0.3f;
  constexpr int kSteps = 6;
  Node* line = child(name);
  line->setColor({255, 210, 58});
  // Ends the glow of an earlier call, so that two loops do not work on the same line.
  line->stopAllActions();
  line->setOpacity(170);
  // The delays before and after the glow add up to six steps, so each line has a cycle of 1.5 +
  // 0.6 = 2.1 seconds and the lines keep their distance. Step 0 begins to glow at once, step 5
  // after 1.25 seconds.
  line->runAction(act::repeatForever(
      act::sequence({act::delay(kStepSeconds * static_cast<float>(step)), act::fadeTo(kGlowSeconds, 255),
                     act::fadeTo(kGlowSeconds, 170), act::delay(kStepSeconds * static_cast<float>(kSteps - step))})));
}
