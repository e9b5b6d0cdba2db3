#include "qel/gameplay/clubs/clubDuel/view/ClubDuelRuleMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/Fonts.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"
#include "vosk/Injector.h"

void ClubDuelRuleMediator::enterWithData(const Value&) {
  begin("Arean_Text89");
  const int64_t end = getInjector()->getInstance<ClubDuelSystem>()->getFightEndTime();
  if (end > GameServerAgent::remoteTimestamp())
    Countdown::start(addPart("countdown")->child<Text>("txt"), {.endsAt = end, .format = Strings::get("ClubPk_UI04")});
  for (const std::string section : {"1", "2", "3"}) {
    addHeadline(Strings::get("Club_ClubRule_Tiltle0" + section));
    for (const Value& key : ConfigReader::getConfigValue("Club_ClubRuleConten0" + section).items())
      addDescPanel(Strings::get(key.text(), {{"fontName", DEFAULT_TTF_FONT}}));
  }
}
