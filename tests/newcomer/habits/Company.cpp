// Friends, boards, and the small things at the edge of the home screen.
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

void keepFriends(Newcomer& me) {
  me.tap("tabs.3");
  if (me.getDay() <= 3) me.actOnAll("list.btn_add", 4);
  me.tap("tabs.2");
  me.act("btn_all");
}

void sayHello(Newcomer& me) {
  me.tap("ticker.list");
  me.write("bar.input", "Hello, everybody");
  me.act("btn_send");
}

void worship(Newcomer& me) { me.act("btn_worship"); }
void share(Newcomer& me) { me.act("btn_save"); }
// Plays the habits whose screens are only there to be read.
void look(Newcomer& me) { me.noteDeed(); }

}  // namespace

Habits habits::ofCompany() {
  return {
      {"friends", keepFriends}, {"", sayHello, "chat"}, {"ranks", worship},  {"share", share},
      {"news", look},           {"beStrong", look},     {"community", look}, {"setting", look},
  };
}
