// What makes all heroes stronger: the team's hub, the heroines and the collection.
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/growth/study/StudyGroupSystem.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

void inlayImprints(Newcomer& me) {
  for (int slot = 1; slot <= 6; ++slot) {
    me.tap(StringFormat("point{}.slot", slot));
    // The icon is picked only if the tap opened a popup; otherwise the slot is left as it is.
    if (me.hasPopup()) me.act("icon0");
    me.closePopups();
  }
  me.tap("strengthen.btn_strengthen");
  if (me.tapIf("btn_fill")) me.act("main.btn_strengthen");
}

void fillHeritageHall(Newcomer& me) {
  me.tap("card.touch");
  for (int position = 1; position <= 5; ++position) {
    // The label is compared with the game's own string table, so the check follows a change of
    // wording there. Positions with another status are skipped.
    if (me.read(StringFormat("positions.{}.txt_status", position)) != Strings::get("Heritage_UI1")) continue;
    me.tap(StringFormat("positions.{}.touch", position));
    // The results of these steps are ignored, so a position that lacks one of the buttons still
    // gets the steps after it.
    me.tapIf("btn_change");
    me.act("btn_unlock");
    me.act("btn_place");
    me.goBackTo("HeritageHallView");
  }
  if (!me.find("skill.ready")) return;
  me.tap("bottom.skill");
  // The second button is tried only if the first one couldn't be used, so one visit does one of
  // the two at most.
  me.act("btn_activate") || me.act("btn_up");
}

void enrolInLeagues(Newcomer& me) {
  // The first missing number ends the loop: with tabs 1 to 3, it stops at tab_4.
  for (int tab = 1; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) me.actOnAll("cards.btn");
}

void studySect(Newcomer& me) {
  me.openBoxes();
  me.act("rows.btn_take") || me.act("rows.btn_go");
}

// Opens each place that the study notes can pay for, and puts a hero into each.
void fillStudyGroup(Newcomer& me) {
  const StudyGroupSystem& group = me.system<StudyGroupSystem>();
  // The system is asked again after each opening. If the button fails, the same place could come
  // back forever, hence the break.
  while (const std::optional<int> place = group.hasStudyGroupSlotCanUnlock())
    if (!me.act(StringFormat("slot_{}", *place))) break;
  for (int place = 1; place <= group.getStudyGroupSlotCount() && group.hasStudyGroupSlotCanJoin(); ++place) {
    if (!group.isStudyGroupSlotAvailable(place)) continue;
    me.tap(StringFormat("slot_{}", place));
    me.act("list.button");
    me.closePopups();
  }
}

void raiseArtifact(Newcomer& me) {
  // After a new stage, the button doesn't answer while a light is shown, so one failure is allowed.
  for (int steps = 0, failures = 0; steps < 20 && failures < 2; ++steps) {
    // Failures add up over all rounds, and a success doesn't reset them. If rounds 1 and 5 fail,
    // round 5 is the last.
    if (!me.act("action.btn_up")) ++failures;
    me.wait(2);
    me.act("cards.card1");
    // When an artifact is finished, the heroine's hall opens.
    me.goBackTo("ArtifactListView");
  }
  me.act("rewards.btn_claim");
  me.closePopups();
}

// Raises the artifacts of all heroines with a red point.
void raiseArtifacts(Newcomer& me) {
  me.tap("main.artifacts");
  // Names are kept instead of nodes, so each head is looked up afresh after the screens in
  // between. Heads that become marked during the second loop aren't visited.
  std::vector<std::string> marked;
  for (Node* head : me.findAll("heads.*"))
    if (Sight::isMarked(*head)) marked.push_back("heads." + head->getName());
  for (const std::string& head : marked) {
    me.tap(head);
    if (me.act("btn_unlock")) me.wait(8);
    me.closePopups();
    raiseArtifact(me);
  }
}

void tourWithHeroines(Newcomer& me) {
  me.tap("main.tours");
  // The count is checked before the button, so a fourth tour is never started.
  for (int tours = 0; tours < 3 && me.act("bar.btn_tour"); ++tours) {
    me.wait(2);
    me.act("choice.option1");
    me.closePopups();
  }
}

void raiseKid(Newcomer& me) {
  me.tap("main.nursery");
  if (!me.tapIf("row.card")) return;
  if (me.isOn("ArtifactKidNameView")) {
    me.tap("btn_dice");
    me.act("btn_sure");
  }
  me.act("kid.btn_main");
}

void tendCollection(Newcomer& me) {
  me.tap("heroes.H001");
  for (int dishes = 0; dishes < 3 && me.findWith("foods.food*", "ready"); ++dishes) {
    // The loop condition has just found this food, so the result isn't null here.
    me.tap(*me.findWith("foods.food*", "ready"));
    me.act("btn_make.button");
    me.wait(2);
    me.closePopups();
  }
  me.goBackTo("CollectionMainView");
  // Starts at the second tab and ends at the first number that can't be tapped.
  for (int tab = 2; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) {
    me.actOnAll("btn_activate");
    me.actOnAll("btn_update");
  }
}

void buildGarageKits(Newcomer& me) {
  me.tap("btn_kits");
  me.tap("list.case");
  me.tap("figures.Kit_*");
  me.act("btn_raise");
}

}  // namespace

Habits habits::ofSideGrowth() {
  return {
      {"team.imprints", inlayImprints},       {"team.heritage", fillHeritageHall},
      {"team.league", enrolInLeagues},        {"team.sect", studySect},
      {"team.studyGroup", fillStudyGroup},    {"pellira", raiseArtifacts},
      {"pellira", tourWithHeroines, "tours"}, {"pellira", raiseKid, "nursery"},
      {"collection", tendCollection},         {"collection", buildGarageKits, "garageKits", "GarageKit_System"},
  };
}
