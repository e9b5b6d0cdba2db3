// What lies ready for the newcomer at each visit.
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

void signIn(Newcomer& me) {
  if (Node* today = me.findWith("days.*", "img_today")) me.act(*today);
  me.actOnAll("acc.btn_take", 1);
}

void emptyMailbox(Newcomer& me) {
  me.act("btn_all");
  me.act("btn_delete");
}

void takeTaskRewards(Newcomer& me) {
  for (const char* tab : {"tabs.tab_2", "tabs.tab_1"}) {
    me.tap(tab);
    me.actOnAll("list.btn_take");
  }
  me.openBoxes();
}

void eat(Newcomer& me) {
  for (int group = 1; !me.scrollTo("tabs", "tabs.FreeStamina"); ++group) me.tap(StringFormat("groups.group{}", group));
  me.tap("tabs.FreeStamina");
  me.act("btn_eat");
}

std::string findConsumable(Newcomer& me) {
  for (const std::string& id : me.system<BagSystem>().getAllEntryIds()) {
    const Value& item = ConfigReader::getRecordById("Item", id);
    if (me.count(id) > 0 && item["Page"] == "CONSUMABLE" && item["UseType"] == 2 && item["Reward"].isOn() &&
        item["UseLevel"].asInt() <= me.getLevel())
      return id;
  }
  return {};
}

// Uses up the drinks, purses and chests in the bag.
void useUpItems(Newcomer& me) {
  for (std::string id = findConsumable(me); !id.empty(); id = findConsumable(me)) {
    const int64_t held = me.count(id);
    me.tap("tabs.tab_2");
    for (int icon = 0; me.read("info.txt_name") != Item::getName(id); ++icon) me.tap(StringFormat("icon{}", icon));
    me.act("info.btn_use");
    me.tapIf("amount.btn_most");
    // A coupon lets the player choose what it gives.
    me.tapIf("choice2");
    me.act("btn_ok");
    if (me.count(id) >= held) return;
  }
}

void recover(Newcomer& me) { me.act("btn_all"); }

}  // namespace

Habits habits::ofClaiming() {
  return {
      {"signIn", signIn},       {"mail", emptyMailbox},     {"recovery", recover},
      {"events", eat, "meals"}, {"tasks", takeTaskRewards}, {"bag", useUpItems},
  };
}
