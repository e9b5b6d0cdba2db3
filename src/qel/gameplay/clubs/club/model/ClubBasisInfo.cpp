/*
 * Merges partial server data into what is known of the club, and works out the values that depend
 * on more than one source. `Club` passes both the club's data and the player's part to `sync`, so
 * a field changes just when the data hold it. The level is capped by the config, and a new
 * announcement is compared with the old one before it replaces it.
 */
#include "qel/gameplay/clubs/club/model/ClubBasisInfo.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

bool isSentByServer(const Value& value) { return !value.isNothing() && value != Value(false); }

template <class Field>
void takeClubField(const Value& value, Field& field) {
  if (!isSentByServer(value)) return;
  if constexpr (std::is_same_v<Field, std::string>)
    field = value.asText();
  else
    field = static_cast<Field>(value.asInt());
}

}  // namespace

ClubBasisInfo::ClubBasisInfo()
    : _memberLimitCount(ConfigReader::getConfigValue("Club_MemberNumber").asInt32()),
      _eliteLimitCount(ConfigReader::getConfigValue("Club_ElitNumber").asInt32()),
      _dProprieterLimitCount(ConfigReader::getConfigValue("Club_Second_Number").asInt32()) {}

void ClubBasisInfo::sync(const Value& data) {
  takeClubField(data["clubName"], _name);
  _auditCondition.synchronize(data["threshold"]);
  // A false counts as not sent, so this can turn the mark on but not off. `Club::synchronize`
  // turns it off with `setHasNewApply`.
  if (isSentByServer(data["hasNewApply"])) _hasNewApply = true;
  takeClubField(data["lastRecruitTime"], _recruitTime);
  takeClubField(data["level"], _level);
  // With a `MaxLevel` of 10, a level of 12 from the server becomes 10.
  _level = std::min(
      _level, ConfigReader::getDataByNameIdAndKey("ClubTechnologyPoint", ClubRules::kLevelPoint, "MaxLevel").asInt32());
  takeClubField(data["rank"], _rank);
  takeClubField(data["presidentName"], _proprieterName);
  takeClubField(data["sendMailCount"], _sendMailCount);
  takeClubField(data["announce"], _slogan);
  takeClubField(data["headImg"], _icon);
  takeClubField(data["playerCount"], _playerCount);
  takeClubField(data["normalCount"], _memberCount);
  takeClubField(data["eliteCount"], _eliteCount);
  takeClubField(data["dProprieterCount"], _dProprieterCount);
  takeClubField(data["position"], _position);
  takeClubField(data["clubDonation"]["todayDonation"], _todayDonation);
  takeClubField(data["clubDonation"]["curRecommendedFunc"], _curRecommendedFunc);
  takeClubField(data["clubDonation"]["curRecommendedPoint"], _curRecommendedPoint);
  takeClubField(data["lastQuitTime"], _lastQuitTime);
  takeClubField(data["lastJoinTime"], _lastJoinTime);
  takeClubField(data["joinedClubCount"], _joinedClubCount);
  if (isSentByServer(data["manifesto"])) syncManifesto(data["manifesto"].asText());
  takeClubField(data["todayKickCount"], _todayKickCount);
}

void ClubBasisInfo::syncManifesto(const std::string& text) {
  // The first text after login finds `_manifesto` empty and so isn't news. The comparison must
  // come before the assignment below, which overwrites the old text.
  if (!text.empty() && !_manifesto.empty() && text != _manifesto) _manifestoM = true;
  _manifesto = text.empty() ? Strings::get("ClubBoard_Text7") : text;
}

void ClubBasisInfo::forgetClub() {
  // A new object gets the default for each field, so a field that should outlast the club must be
  // copied here.
  ClubBasisInfo fresh;
  fresh._lastQuitTime = _lastQuitTime;
  fresh._lastJoinTime = _lastJoinTime;
  fresh._joinedClubCount = _joinedClubCount;
  *this = std::move(fresh);
}

void ClubBasisInfo::setWelcome(int index, std::string ownText) {
  // Clamped before it is used as an index: presets count from 1 and the config list from 0, so an
  // index of 0 becomes 1 and reads entry 0, not -1.
  _welcomeIndex = std::clamp(index, 1, ClubRules::kOwnWelcome);
  _selfEditWelMsg = std::move(ownText);
  _welcomeMsg = _welcomeIndex == ClubRules::kOwnWelcome
                    ? _selfEditWelMsg
                    : Strings::get(ConfigReader::getConfigValue("Club_WelcomeMessage")[_welcomeIndex - 1].text());
}
