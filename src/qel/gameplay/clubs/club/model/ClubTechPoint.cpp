#include "qel/gameplay/clubs/club/model/ClubTechPoint.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"
#include "qel/rules/club/ClubRules.h"

ClubDonationKind::ClubDonationKind(const Value& row)
    : id(row["Id"].asText()),
      picture(row["Picture"].asText()),
      memberLimit(row["MemberLimit"].asInt32()),
      type(row["Type"].asText()),
      demand(row["Demand"].asInt()),
      exp(row["Exp"].asInt()) {
  for (const Value& reward : ConfigReader::getDataByNameIdAndKey("Reward", row["Reward"], "Content").items())
    if (reward["code"].text() == CurrencyIdKind::kClub) currencyNum = reward["amount"].asInt();
}

ClubTechPoint::ClubTechPoint(const Value& row, const Value& progress)
    : id(row["Id"].asText()),
      techId(row["Tech"].asText()),
      icon(row["Icon"].asText()),
      name(Strings::get(row["Name"].text())),
      level(progress["level"].asInt32(1)),
      maxLevel(row["MaxLevel"].asInt32()),
      exp(progress["exp"].asInt()),
      neededExp(ClubRules::getNeededExp(row, level)),
      percent(level * row["Percent"].asInt()) {
  effect = Strings::get(row["Desc"].text(), {{"level", level}, {"percent", percent}});
  for (const Value& kindId : row["Donations"].items())
    donations.emplace_back(ConfigReader::requireRecordById("ClubDonation", kindId));
}
