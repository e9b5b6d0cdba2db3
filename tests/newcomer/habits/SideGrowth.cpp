// What makes all of his heroes stronger: the team's hub, the heroines and the collection.
#include "qel/base/text/Strings.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

void inlayImprints(Newcomer& me) {
  for (int slot = 1; slot <= 6; ++slot) {
    me.tap(StringFormat("point{}.slot", slot));
    if (me.hasPopup()) me.act("icon0");
    me.closePopups();
  }
  me.tap("strengthen.btn_strengthen");
  if (me.tapIf("btn_fill")) me.act("main.btn_strengthen");
}

void fillHeritageHall(Newcomer& me) {
  me.tap("card.touch");
  for (int position = 1; position <= 5; ++position) {
    if (me.read(StringFormat("positions.{}.txt_status", position)) != Strings::get("Heritage_UI1")) continue;
    me.tap(StringFormat("positions.{}.touch", position));
    me.tapIf("btn_change");
    me.act("btn_unlock");
    me.act("btn_place");
    me.goBackTo("HeritageHallView");
  }
  if (!me.find("skill.ready")) return;
  me.tap("bottom.skill");
  me.act("btn_activate") || me.act("btn_up");
}

void enrolInLeagues(Newcomer& me) {
  for (int tab = 1; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) me.actOnAll("cards.btn");
}

void studySect(Newcomer& me) {
  me.openBoxes();
  me.act("rows.btn_take") || me.act("rows.btn_go");
}

void joinStudyGroup(Newcomer& me) {
  me.tap("slot_1");
  if (!me.isOn("alertView")) me.act("list.button");
}

void raiseArtifact(Newcomer& me) {
  me.tap("main.artifacts");

  for (int steps = 0; steps < 10 && me.act("action.btn_up"); ++steps) {
    me.wait(1);
    me.act("cards.card1");
    me.closePopups();
  }
}

void tourWithHeroines(Newcomer& me) {
  me.tap("main.tours");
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
    me.tap(*me.findWith("foods.food*", "ready"));
    me.act("btn_make.button");
    me.wait(2);
    me.closePopups();
  }
  me.goBackTo("CollectionMainView");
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
      {"team.studyGroup", joinStudyGroup},    {"pellira", raiseArtifact},
      {"pellira", tourWithHeroines, "tours"}, {"pellira", raiseKid, "nursery"},
      {"collection", tendCollection},         {"collection", buildGarageKits, "garageKits", "GarageKit_System"},
  };
}
