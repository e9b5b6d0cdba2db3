#include "qel/gameplay/lobby/heroPoster/HeroPosterSystem.h"

#include <algorithm>

#include "foundation/TimeUtil.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterEvents.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterService.h"

namespace {

const Value& posterOf(std::string_view heroId) { return ConfigReader::getRecordById("MainCharacter", heroId); }

Vec2 toPosterPoint(const Value& point, Vec2 otherwise = {}) {
  return point ? Vec2{static_cast<float>(point["x"].asNumber()), static_cast<float>(point["y"].asNumber())} : otherwise;
}

}  // namespace

std::string HeroPosterSystem::getCurrentHeroID() const {
  if (std::string chosen = _poster.getCurrentHeroID(); !chosen.empty()) return chosen;
  for (const auto& [id, record] : ConfigReader::getDataTable("MainCharacter").entries())
    if (!record["Condition"]) return id;
  return {};
}

std::string HeroPosterSystem::getCurrentBattleModel() const {
  if (std::string chosen = _poster.getCurrentBattleModel(); !chosen.empty()) return chosen;
  return ConfigReader::getRecordById("HeroBase", getCurrentHeroID())["BattleModel"].asText();
}

std::vector<HeroPosterSystem::Choice> HeroPosterSystem::getShowList() const {
  std::vector<Choice> choices;
  for (const auto& [id, record] : ConfigReader::getDataTable("MainCharacter").entries())
    if (_heroLookups->canShowHero(id)) choices.push_back({id, _poster.getUnlockHeroList()[id].isOn()});
  std::ranges::stable_sort(choices, {}, [](const Choice& choice) { return posterOf(choice.heroId)["Order"].asInt(); });
  return choices;
}

bool HeroPosterSystem::checkFirstGetHome(bool change) { return !std::exchange(_hasBeenHome, _hasBeenHome || change); }

const Value& HeroPosterSystem::getHeroTImerById(std::string_view heroId) { return posterOf(heroId)["DefaultCV"]; }

std::string HeroPosterSystem::checkTimeInSpace(std::string_view heroId) {
  for (const Value& entry : getHeroTImerById(heroId).items())
    if (const Value& time = entry[0]["Time"];
        TimeUtil::isTimeInScope(GameServerAgent::remoteTimestamp(), time[0].text(), time[1].text()))
      return entry[0]["CV"][0].asText();
  return {};
}

int HeroPosterSystem::getCurrentHeroWordsCount() const {
  return static_cast<int>(posterOf(getCurrentHeroID())["Interactive"]["CV"].size());
}

std::string HeroPosterSystem::getCurrentHeroCv(int index) const {
  return posterOf(getCurrentHeroID())["Interactive"]["CV"][index - 1].asText();
}

std::string HeroPosterSystem::getCurrentHeroWords(int index) const {
  return posterOf(getCurrentHeroID())["Interactive"]["Bubble"][index - 1].asText();
}

const Value& HeroPosterSystem::getPhotoCfg(std::string_view heroId, std::string_view battleModel) {
  const Value& ofSkin = posterOf(heroId)["SkinID"][battleModel];
  return ofSkin ? ofSkin : posterOf(heroId)["Interactive"];
}

const Value& HeroPosterSystem::getDisplay(std::string_view heroId, std::string_view modelId) const {
  return getPhotoCfg(heroId, _heroLookups->checkHeroModelChange(heroId) ? modelId : "");
}

Vec2 HeroPosterSystem::getHeroUnlockPosById(std::string_view heroId, std::string_view modelId) const {
  return toPosterPoint(getDisplay(heroId, modelId)["UnlockPos"], {0, -300});
}

Vec2 HeroPosterSystem::getHeroLockPosById(std::string_view heroId, std::string_view modelId) const {
  return toPosterPoint(getDisplay(heroId, modelId)["LockPos"], {-50, -300});
}

float HeroPosterSystem::getHeroChooseScaleById(std::string_view heroId, std::string_view modelId) const {
  return static_cast<float>(getDisplay(heroId, modelId)["ChooseScale"].asNumber(1));
}

std::optional<Vec2> HeroPosterSystem::getHeroLittlePicPosById(std::string_view heroId, std::string_view modelId) const {
  const Value& point = getDisplay(heroId, modelId)["PhotoPos"];
  return point ? std::optional(toPosterPoint(point)) : std::nullopt;
}

std::pair<Vec2, float> HeroPosterSystem::getCurrentHeroPosAndScale(bool isSpine) const {
  const std::string heroId = getCurrentHeroID();
  const Value& record = posterOf(heroId);
  const Value& display = _heroLookups->checkHeroModelChange(heroId)
                             ? record[isSpine ? "SkinIDSpine" : "SkinID"][_heroLookups->getBattleModelByHeroId(heroId)]
                             : record[isSpine ? "InteractiveSpine" : "Interactive"];
  return {toPosterPoint(display["HeroPos"]), static_cast<float>(display["Scale"].asNumber(1))};
}

void HeroPosterSystem::requestSetNewHomePoster(std::string_view heroId, std::string_view skinId) {
  _service->setNewPoster(Value::map({{"posterId", heroId}, {"skinId", skinId}}), true,
                         onSuccess([this] { dispatch(Event(EVT_SETNEWPOSTER_SUCC)); }));
}
