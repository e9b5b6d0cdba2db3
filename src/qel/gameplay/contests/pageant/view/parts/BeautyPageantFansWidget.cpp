#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantFansWidget.h"

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/model/PageantRankRecords.h"
#include "qel/utils/ShortNumber.h"

void BeautyPageantFansWidget::userInject() { ui::onTap(*this, getView(), _options.onClickFansRank); }

void BeautyPageantFansWidget::refreshHero(int rankType, const std::string& subId) {
  const RankList* fans = _rankSystem->getRankModel()->getRankListByTypeAndSubId(rankType, subId);
  for (int rank = 1; rank <= kFansRankCapacity; ++rank) {
    Node* place = child(StringFormat("fan_{}", rank));
    const auto* fan = fans->getRecordByRank<BeautyPageantFansRecord>(rank);
    place->setText("txt_score", fan ? FormatNumberToKMB(fan->getContribution().value_or(0)) : "");
    place->child("head")->removeAllChildren();
    if (fan)
      ui::putInto(place->child("head"), IconFactory::createPlayerIcon(Value::map({{"id", fan->getHeadId()}})), 0.5f);
  }
}
