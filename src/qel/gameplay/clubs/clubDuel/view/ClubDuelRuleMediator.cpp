#include "qel/gameplay/clubs/clubDuel/view/ClubDuelRuleMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/Fonts.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"

void ClubDuelRuleMediator::enterWithData(const Value&) {
  begin("Arean_Text89");
  for (const std::string section : {"1", "2", "3"}) {
    addHeadline(Strings::get("Club_ClubRule_Tiltle0" + section));
    for (const Value& key : ConfigReader::getConfigValue("Club_ClubRuleConten0" + section).items())
      addDescPanel(Strings::get(key.text(), {{"fontName", DEFAULT_TTF_FONT}}));
  }
  mapEventListener(EVT_RESET_DONE, &ClubDuelRuleMediator::refreshTimeLeft);
  refreshTimeLeft();
}

void ClubDuelRuleMediator::refreshTimeLeft() { _duelSystem->knowDuel(bind(&ClubDuelRuleMediator::showTimeLeft)); }

void ClubDuelRuleMediator::showTimeLeft() {
  if (_duelSystem->isDuelDecided() || std::exchange(_showsTimeLeft, true)) return;
  const Ref<Node> part(addPart("countdown"));
  Countdown::start(part->child<Text>("txt"), {.endsAt = _duelSystem->getFightEndTime(),
                                              .format = Strings::get("ClubPk_UI04"),
                                              .onEnd = whileAlive([this] {
                                                child<ListView>("main.ListView")->removeItem(0);
                                                _showsTimeLeft = false;
                                              })});
  auto* list = child<ListView>("main.ListView");
  list->removeItem(list->getItems().size() - 1);
  list->insertItem(part, 0);
}
