#include "qel/gameplay/events/miniGame/view/GamePause.h"

#include <utility>

#include "engine/nodes/Actions.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/utils/qelAudio.h"
#include "vosk/PopupDelegate.h"

void GamePause::show(Injectable& screen, std::string_view view, const Value& data, Callback<void()> onContinue,
                     Callback<void()> onLeave) {
  PopupDelegate answers;
  answers.on("onContinue", screen.whileAlive([onContinue](const Value&) { onContinue(); }));
  answers.on("onLeave", screen.whileAlive([onLeave](const Value&) { onLeave(); }));
  screen.dispatch(PopupEvent(view, data, answers, 156));
}

void GamePause::countIn(Injectable& screen, Node* count, Callback<void()> onGo) {
  act::List steps{act::show()};
  for (const char* number : {"3", "2", "1"}) {
    steps.push_back(act::call([count, number] {
      count->setText("txt_count", number);
      GameEffects::bump(count->child("txt_count"));
      qelAudio::play("Se_Arcade_Count");
    }));
    steps.push_back(act::delay(0.7f));
  }
  steps.push_back(act::hide());
  steps.push_back(act::call(screen.whileAlive([onGo] { onGo(); })));
  count->runAction(act::sequence(std::move(steps)));
}
