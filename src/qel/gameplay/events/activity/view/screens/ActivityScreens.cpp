/*
 * Takes an event's screen from opening to closing: finds the event it is for, sends that event's
 * actions, fills the rule panel and runs a one-second tick. The functions keep no state of their
 * own. Those that need a system get it through the screen's injector. `find` comes first; if it
 * returns null, the caller can use `tellOver` and close, as `ActivityPopupMediator` does.
 */
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/ActivityRules.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"
#include "vosk/ViewPart.h"

BaseActivity* ActivityScreens::find(const Injectable& screen, const Value& data,
                                    const std::vector<std::string_view>& types) {
  const Ref<ActivitySystem> events = screen.getInjector()->getInstance<ActivitySystem>();
  // `activityId` wins if both keys are there: {`activityId`: 7, `id`: 9} looks up 7 and doesn't
  // try 9.
  BaseActivity* named = events->getActivityById(data[data.has("activityId") ? "activityId" : "id"].text());
  if (named && std::ranges::count(types, named->getType()) > 0) return named;
  // The order of `types` is the order of preference, as the first type with a live event ends the
  // search.
  for (std::string_view type : types)
    if (BaseActivity* running = events->getActivityByType(type)) return running;
  return nullptr;
}

void ActivityScreens::tellOver(const Injectable& screen, std::string_view textKey) {
  screen.dispatch(ShowTipEvent(textKey.empty() ? Strings::find(ActivityRules::kOver) : Strings::get(textKey)));
}

void ActivityScreens::leave(QelAreaViewMediator& screen) {
  BaseSceneMediator* scene = screen.getCurrentSceneMediator();
  // The popups go only if this screen is the scene's top view. If another view is on top, just the
  // screen itself is dismissed.
  if (scene && scene->getTopView() == screen.getView()) scene->closePopups();
  screen.dismiss();
}

void ActivityScreens::act(Injectable& screen, const BaseActivity& activity, int subCommand, Value params,
                          Callback<void(const Value&)> onDone) {
  // If this was the event's last reward, the screen may be gone when the answer comes. So the System shows the reward.
  const Ref<DevelopSystem> develop = screen.getInjector()->getInstance<DevelopSystem>();
  // Two lifetimes are at work: this callback ends with the screen, while the answer's handler ends
  // with the `DevelopSystem`, which it holds by plain pointer.
  const Callback<void(const Value&)> tellScreen = screen.whileAlive([onDone](const Value& data) { onDone(data); });
  screen.getInjector()->getInstance<ActivitySystem>()->requestDoActivity(
      activity, params.set("doActivityType", subCommand),
      develop->whileAlive([develop = develop.get(), tellScreen](const Response& response) {
        const Value& rewards = response.data[response.data.has("rewards") ? "rewards" : "reward"];
        if (!rewards.empty()) develop->showRewards(rewards);
        tellScreen(response.data);
      }));
}

// Call this once for each node, since the paragraphs are added to the list without clearing it.
void ActivityScreens::bindRulePanel(Injectable& screen, Node* rules, std::string_view configId) {
  Node* panel = rules->child("panel");
  for (const Value& key : ConfigReader::getConfigValue(configId).items()) {
    const Ref<Node> paragraph = ui::copyOf(rules->child("clone_paragraph"));
    static_cast<Text&>(*paragraph).setString(Strings::get(key.text()));
    panel->child<ListView>("list")->pushItem(paragraph);
  }
  ui::onTap(screen, rules->child("btn_rule"), [panel] { panel->setVisible(true); });
  ui::onTap(screen, panel->child("touch"), [panel] { panel->setVisible(false); });
  panel->child("touch")->setUserValue(kGoesWithBackKey, true);
}

// The first tick runs inside this call, so whatever it uses must be set up before.
void ActivityScreens::everySecond(ViewPart& screen, Callback<void()> tick) {
  screen.getView()->schedule(screen.whileAlive([tick](float) { tick(); }), 1);
  tick();
}
