#include "qel/gameplay/lobby/strong/model/BeStrongManager.h"

#include <algorithm>
#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

std::string BeStrong::getName() const { return Strings::get(_record["Name"].text()); }
std::string BeStrong::getDesc() const { return Strings::get(_record["Desc"].text()); }

BeStrongManager::BeStrongManager() {
  for (const auto& [id, record] : ConfigReader::getDataTable("BeStrongerMaster").entries()) {
    const BeStrong entry(record);
    if (entry.getType() == "WAY") _ways.push_back(entry);
    if (entry.getType() == "RECOMMEND") _recommendations.push_back(entry);
  }
  auto comesBefore = [](const BeStrong& a, const BeStrong& b) {
    return std::tuple(a.getOrder(), a.getId()) < std::tuple(b.getOrder(), b.getId());
  };
  std::sort(_ways.begin(), _ways.end(), comesBefore);
  std::sort(_recommendations.begin(), _recommendations.end(), comesBefore);
}
