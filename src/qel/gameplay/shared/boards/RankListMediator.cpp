#include "qel/gameplay/shared/boards/RankListMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/reset/ResetEvents.h"

void RankListMediator::showContent() {
  showFrame(_content.title.empty() ? Strings::get("RankList_Title") : _content.title, _content.boards.size());
  child("main.btn_rules")->setVisible(static_cast<bool>(_content.onRules));
  ui::onTap(*this, child("main.btn_rules"), [this] { _content.onRules(); });
  _list = bindWidget<RankListWidget>("main.page");
  showTabs(_content.boards, _content.firstBoard);
  mapEventListener(EVT_RESET_DONE, &RankListMediator::readAnew);
}
