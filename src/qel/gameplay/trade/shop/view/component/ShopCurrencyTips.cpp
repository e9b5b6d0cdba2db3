#include "qel/gameplay/trade/shop/view/component/ShopCurrencyTips.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"

ShopCurrencyTips::ShopCurrencyTips(Node* node, const Options& options) : BaseWidget(node) {
  const std::string coin = ShopSystem::getShopRsShowById(options.shopId);
  const Value& item = ConfigReader::getRecordById("Item", coin);
  if (!item) return;
  setText("txt_name", RewardSystem::getNameById(coin));
  setText("txt_desc", Strings::get(item["FunctionDesc"].text()));
  std::string sources;
  for (const Value& id : item["Resource"].items())
    sources =
        Phrases::list(sources, Strings::get(ConfigReader::getDataByNameIdAndKey("ItemSource", id, "Name").text()));
  setText("txt_sources", sources.empty() ? "" : Strings::get("Shop_CoinSources", {{"sources", sources}}));
}
