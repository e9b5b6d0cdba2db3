#include "qel/battle/view/cards/BattleCardWidget.h"

#include "qel/base/config/ConfigReader.h"

std::string_view BattleCardWidget::starPicture(int number, int innerAttrPage, bool isFull) {
  static const int64_t kLastPage = ConfigReader::getConfigValue("Hero_InnerAttr_MaxPage").asInt();
  const bool isAdvanced = number < innerAttrPage || (innerAttrPage == kLastPage && isFull);
  return isAdvanced ? "zd_card_star_red.png" : "zd_xingxign2.png";
}
