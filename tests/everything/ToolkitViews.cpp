#include "tests/everything/ViewSamples.h"

namespace {

const Value kGold = Value::map({{"code", "IR_Gold"}, {"amount", 500}});

const ViewSample kAlert("alertView", Value::map({{"title", "Leave?"},
                                                 {"content", "Your line-up isn't saved yet."},
                                                 {"sureBtn", Value::map()},
                                                 {"cancelBtn", Value::map()}}));
const ViewSample kItemTips("ItemTipsView", Value::map({{"info", Value::map({{"id", "IR_Gold"}})}}));
const ViewSample kReward("getRewardView", Value::map({{"rewards", Value::list({kGold})}}));
const ViewSample kSource("SourceView", Value::map({{"id", "IR_Gold"}, {"needNum", 3}}));

}  // namespace

static Value makeQuestionSample(QelGame&) {
  return Value::map({{"title", "Notice"}, {"content", "Leave the battle?"}, {"cancelBtn", Value::map()}});
}
static const ViewSample kBattleAlertSample("battleAlertView", makeQuestionSample);
static const ViewSample kCloseNextAlertSample("CloseNextAlertView", makeQuestionSample);
static const ViewSample kUseItemSample("AlertUseItemView",
                                       Value::map({{"itemId", "IR_Gold"}, {"title", "Use"}, {"tips", "Use it now?"}}));
static const ViewSample kRedeemSample("redeemTimesView",
                                      Value::map({{"itemId", "IR_Gold"}, {"times", Value::list({1, 10})}}));
// A page of the gallery places its rows only when it is opened.
static const MeantSo kGalleryRows("galleryView", ".page#0.#0 stands");
