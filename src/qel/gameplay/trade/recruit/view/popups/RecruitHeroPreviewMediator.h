#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class RecruitPool;

// The popup that shows what a draw may bring, in up to three tabs. Opens with these data, of which only `rewardConfig`
// is needed:
//
//   rewardConfig   all prizes: a list of {`type` "CONTENT", `content`: a `Pool` of "DrawCardContent"} and
//                  {`type` "HERO", `list` of ids}
//   newTab         the event's heroes: {`tabName`, `list` of ids}
//   proShowData    the rates: a list of {`title`, `list` of {`desc`, `num`} or of {`hero`, `rate`, `isShowUp`}}
//   tabType        the tab to begin with, from 1
class RecruitHeroPreviewMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPrizes(const Value& config);
  void showHeroes(const Value& heroIds);
  void showRates(const Value& tables);
};

// Opens the preview for a pool whose prizes all come from its content. If there are published rates, it opens at those.
void showDrawPreview(const Injectable& opener, const RecruitPool& pool, const Value& rates = {});
