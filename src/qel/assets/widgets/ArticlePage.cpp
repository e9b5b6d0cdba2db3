#include "qel/assets/widgets/ArticlePage.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"

namespace {

constexpr Color kInk{35, 46, 63};
constexpr float kFontSize = 22, kGap = 16;

}  // namespace

void showArticle(ScrollView* page, std::string_view text, const std::vector<std::string>& pictures) {
  const float width = page->getWidth();
  std::vector<Ref<Node>> parts;
  if (!text.empty()) parts.push_back(GameStyle::createRichText(text, width, kFontSize, kInk));
  for (const std::string& picture : pictures) {
    parts.push_back(make<Image>(picture));
    GameStyle::autoScaleWidgetByWidth(parts.back().get(), width, {.max = 1});
  }

  float height = 0;
  for (const Ref<Node>& part : parts) height += part->getHeight() * part->getScaleY() + kGap;
  page->removeAllChildren();
  page->setInnerContainerSize({width, std::max(page->getHeight(), height)});
  float top = page->getInnerContainerSize().height;
  for (const Ref<Node>& part : parts) {
    part->setAnchorPoint({0, 1});
    part->setPosition(0, top);
    page->addChild(part);
    top -= part->getHeight() * part->getScaleY() + kGap;
  }
  page->scrollToPercentVertical(0, 0);
}
